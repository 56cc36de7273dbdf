/*
 * Hands one lead to another advisor. The choice lives in pending, owned by the caller, and the
 * advisors come from the shared lookups. Confirming checks the choice, sends the request through
 * action, then closes the sheet and tells the caller.
 */
import { View } from 'react-native';

import { Button, Loading, RetryLine, Sheet, showAlert } from '@/components/ui';
import { FieldLabel, Hint, type Pending } from '@/components/work/kit';
import type { Action } from '@/lib/load/useAction';
import * as salesApi from '@/lib/work/facades/salesApi';
import { leadsChanged } from '@/lib/work/leads/api';
import { NO_ADVISORS } from '@/lib/work/leads/labels';
import type { Customer } from '@/lib/work/leads/types';
import type { CustomerLookups } from '@/lib/work/leads/useCustomerLookups';

import { AdvisorChips } from './AdvisorChips';
import { formStyles } from './formStyles';

interface DistributeSheetProps {
  lead: Customer;
  /** The advisor who is to take it over. */
  pending: Pending<number | null>;
  lookups: CustomerLookups;
  action: Action;
  onDistributed: () => void;
}

export function DistributeSheet({ lead, pending, lookups, action, onDistributed }: DistributeSheetProps) {
  const { advisors, advisorsLoading, advisorsError, refresh } = lookups;

  function submitDistribute() {
    // Held in a constant so that the request and the success message use the advisor chosen at the
    // press, even if the choice changes while the request runs.
    const advisorId = pending.choice;
    // The confirm button stays enabled without a choice, so this check is what stops an empty
    // request.
    if (!advisorId) return showAlert('请选择跟进人');
    return action.run({
      request: () => salesApi.distributeCustomer(lead.id, advisorId),
      announces: leadsChanged,
      onError: '分配失败',
      onMade: () => void showAlert('分配成功', `已分配给 ${lookups.advisorName(advisorId) || '该销售'}`),
      onDone() {
        pending.close();
        onDistributed();
      },
    });
  }

  // Called only when the list of advisors is empty. Loading is tested first, so a retry shows the
  // spinner and not the error before it.
  function noAdvisors() {
    if (advisorsLoading) return <Loading />;
    return advisorsError ? <RetryLine error={advisorsError} onRetry={refresh} /> : <Hint>{NO_ADVISORS}</Hint>;
  }
  // Advisors already at hand stay on show even if a later refresh fails, since the list's length
  // is tested before the error. The lead's present advisor is left out: from ids 3, 5 and 8 with a
  // lead of advisor 5, the chips offer 3 and 8.
  return (
    <Sheet
      visible={pending.visible}
      placement="center"
      title="客资分配"
      onClose={pending.close}
      footer={<Button fullWidth title="确定" loading={action.busy} onPress={submitDistribute} />}
    >
      <View style={formStyles.fields}>
        <FieldLabel text="跟进人" />
        {advisors.length > 0 ? (
          <AdvisorChips
            advisors={advisors.filter(({ id }) => id !== lead.advisorId)}
            emptyText="没有其他可以分配的销售"
            value={pending.choice}
            onChange={pending.setChoice}
          />
        ) : (
          noAdvisors()
        )}
        <Hint lines={0}>分配后这条客资（连同已建的会员和会员卡）归新的跟进人，原跟进人不再看到。</Hint>
      </View>
    </Sheet>
  );
}
