/*
 * Renders the form that locks the court slots picked on the grid, either for the grid's own day or
 * through a batch request when the batch fields are set to multiple. WithSelection hands over the
 * selection, and the form keeps the remark, the batch settings and a finished flag as its own
 * state. Submitting tests the right to lock, then the fields, and only then sends a request.
 * Success shows a message, clears the shared selection and goes back to the grid.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { BareInput, Button, showAlert } from '@/components/ui';
import { formStyles } from '@/components/work/courts/formStyles';
import { SpaceBatchFields } from '@/components/work/courts/SpaceBatchFields';
import { SpaceFormLabel } from '@/components/work/courts/SpaceFormLabel';
import { SpaceSlotDetailList } from '@/components/work/courts/SpaceSlotDetailList';
import { backToGrid, WithSelection } from '@/components/work/courts/WithSelection';
import { WorkScreen } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { spaceActions } from '@/lib/work/core/permissions';
import { batchPayload, emptyBatch, lockBatchResultText, lockError } from '@/lib/work/courts/batch';
import { lockBody } from '@/lib/work/courts/bookingForm';
import { REMARK_MAX } from '@/lib/work/courts/orderTexts';
import { clearSpaceSelection, type SpaceSelection } from '@/lib/work/courts/selection';
import type { LockBatchResult } from '@/lib/work/courts/types';
import * as businessApi from '@/lib/work/facades/businessApi';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '场地锁定';

export default function SpaceLockScreen() {
  return (
    <WithSelection title={TITLE} advice="回到场地资源页，点选要锁定的时段后再点「锁定选中」">
      {(selection) => <LockForm selection={selection} />}
    </WithSelection>
  );
}

function LockForm({ selection }: { selection: SpaceSelection }) {
  const rights = spaceActions(useWorkStore((s) => s.access));
  const [remark, setRemark] = useState('');
  const [batch, setBatch] = useState(emptyBatch);
  const [finished, setFinished] = useState(false);
  const { busy, run } = useAction();

  // Null comes from the single-day request, which maps its answer to null and so has no details to
  // show.
  function tell(result: LockBatchResult | null) {
    // For null the optional chain gives undefined, which is not 0, so a single-day lock gets the
    // success title. A batch that comes back with an empty locked list gets the other one.
    const title = result?.locked.length === 0 ? '没有锁定任何时段' : '操作成功';
    return showAlert(title, result ? lockBatchResultText(result) : '', [{ text: '好' }]);
  }

  function leave() {
    // Keeps the confirm button disabled once the lock is made, so a further press can't send it
    // again while the screen is closing.
    setFinished(true);
    clearSpaceSelection();
    backToGrid();
  }

  function submit() {
    if (!rights.lock) return void showAlert('没有锁场权限', '请联系管理员为当前工作端授权场地锁定');
    const fault = lockError({ remark, slotCount: selection.slots.length, batch });
    if (fault) return void showAlert(fault);
    // Spread last into either request, so its values win over a key of the same name from the
    // batch payload or the date.
    const body = lockBody(selection, remark);
    void run({
      request: () =>
        batch.multiple
          ? businessApi.lockSpacesBatch({ ...batchPayload(batch), ...body })
          : businessApi.lockSpaces({ date: selection.day, ...body }).then(() => null),
      onMade: tell,
      onDone: leave,
      onError: '锁定失败',
    });
  }

  return (
    <WorkScreen
      title={TITLE}
      footer={<Button title="确定" fullWidth loading={busy} disabled={finished} onPress={submit} />}
    >
      <View style={formStyles.field}>
        <SpaceFormLabel text="备注" required />
        <BareInput
          multiline
          aria-label="锁定备注"
          placeholder="请填写锁定备注"
          maxLength={REMARK_MAX}
          editable={!busy}
          value={remark}
          onChangeText={setRemark}
          style={formStyles.textArea}
        />
      </View>
      <SpaceBatchFields kind="lock" day={selection.day} value={batch} onChange={setBatch} disabled={busy} />
      <SpaceSlotDetailList selection={selection} dated={!batch.multiple} />
    </WorkScreen>
  );
}
