/*
 * Asks for a remark and then cancels one waitlist place, leaving the form to the shared remark
 * sheet and the request, its plansChanged announcement and the error text to useAction.
 */
import { useAction } from '@/lib/load/useAction';
import * as coachApi from '@/lib/work/facades/coachApi';
import { plansChanged } from '@/lib/work/plans/api';
import { cancelWaitTip } from '@/lib/work/plans/recordRules';

import { ScheduleRemarkSheet } from './ScheduleRemarkSheet';

interface CancelWaitSheetProps {
  entry: { id: number; scheduleId: number; scheduleName: string };
  member: string;
  onDone: () => void;
  onClose: () => void;
}

/** Takes a member off a waitlist, from a list that spans several plans. */
export function CancelWaitSheet({ entry, member, onDone, onClose }: CancelWaitSheetProps) {
  const { run } = useAction();
  // Runs on confirm with the remark the sheet collected. The request goes by entry.id;
  // scheduleName serves only the tip.
  const cancel = (remark: string) =>
    run({
      request: () => coachApi.cancelEnrollment(entry.id, remark),
      announces: plansChanged,
      onDone,
      onError: '操作失败',
    });

  return (
    <ScheduleRemarkSheet
      visible
      title="取消候补"
      tip={cancelWaitTip(member, entry.scheduleName)}
      confirmText="确定取消候补"
      onClose={onClose}
      onConfirm={cancel}
    />
  );
}
