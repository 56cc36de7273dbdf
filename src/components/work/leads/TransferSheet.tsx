/*
 * Transfers a set of selected leads to one advisor. Opening the sheet loads the enabled advisors,
 * and a pick is stored as an id that is looked up in that list again on each render. Confirming
 * sends all the ids in one request, then clears the pick, closes the sheet and notifies the
 * caller.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Button, LoadFace, Sheet, showAlert } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import * as salesApi from '@/lib/work/facades/salesApi';
import * as storeApi from '@/lib/work/facades/storeApi';
import { leadsChanged } from '@/lib/work/leads/api';

import { AdvisorChips } from './AdvisorChips';
import { formStyles } from './formStyles';

interface TransferSheetProps {
  visible: boolean;
  ids: number[];
  onTransferred: () => void;
  onClose: () => void;
}

/**
 * Drops disabled staff and shows the phone for anyone without a name. It uses nothing from the
 * component, so it can stand outside and stay the same function between renders.
 */
const getCandidates = async () =>
  (await storeApi.staff({ dimension: 'advisor' }))
    .filter(({ enabled }) => enabled)
    .map(({ id, name, phone }) => ({ id, name: name || phone }));

export function TransferSheet({ visible, ids, onTransferred, onClose }: TransferSheetProps) {
  // Enabled only while the sheet is visible, so a hidden sheet does not ask for the staff.
  const candidates = useLoad(getCandidates, [], { enabled: visible });
  const [advisorId, setAdvisorId] = useState<number | null>(null);
  const action = useAction();
  // Undefined while nothing is picked, while the list is missing, or if the picked id is not in
  // it. Each case disables the confirm button and makes transfer do nothing.
  const advisor = candidates.data?.find(({ id }) => id === advisorId);
  const count = formatNumber(ids.length);

  const transfer = () =>
    advisor &&
    action.run({
      request: () => salesApi.transferCustomers(ids, advisor.id),
      announces: leadsChanged,
      onError: '转让失败',
      onMade: () => void showAlert('已转让', `${count} 条客资已转给 ${advisor.name || '该销售'}`),
      onDone() {
        // The component can stay mounted while hidden, so the pick is reset here; otherwise the
        // next set of leads would open with this advisor already chosen.
        setAdvisorId(null);
        onClose();
        onTransferred();
      },
    });

  return (
    <Sheet
      visible={visible}
      placement="center"
      title={`转让 ${count} 条客资`}
      onClose={onClose}
      footer={
        <Button fullWidth title="确认转让" disabled={!advisor} loading={action.busy} onPress={transfer} />
      }
    >
      <View style={formStyles.fields}>
        <Hint lines={0}>转给下面这位销售，归属门店保持不变；转让后原跟进人不再看到这些客资。</Hint>
        {visible && (
          <LoadFace load={candidates}>
            {(advisors) =>
              advisors.length > 0 ? (
                <AdvisorChips advisors={advisors} value={advisorId} onChange={setAdvisorId} />
              ) : (
                <Hint>没有可选的销售，请先在「成员管理」里开通销售工作台</Hint>
              )
            }
          </LoadFace>
        )}
      </View>
    </Sheet>
  );
}
