// Taking somebody off a lesson: at once, or late and then only with a manager's leave.

import { HOUR, now } from '../../core/clock.ts';
import { openRefundOf, paymentOf } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import type { Acting } from '../../http/rights.ts';
import { checkNotOver } from '../../platform/course/planning.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { orderOf, type Enrollment } from '../../platform/signup/records.ts';
import { dismiss } from '../../platform/signup/sessions.ts';
import { titleOf } from '../../platform/signup/signups.ts';
import { fileApproval, isWaiting, type WorkApproval } from '../approvals/workApprovals.ts';
import { attendeeNameOf } from './wire.ts';

const CANCEL_HOURS = 2;

type Seat = Enrollment<Lesson>;

const decidesLateCancels = (role: Staff['role']) => role === 'manager' || role === 'owner';

function cashPaidFor(seat: Seat): number {
  const order = orderOf(seat);
  return (order?.state === 'paid' && paymentOf(order)?.cash) || 0;
}

/** Refuses a seat that cannot be cancelled. Answers whether a card has paid for it. */
function checkCancellable(seat: Seat): boolean {
  if (seat.state === 'cancelled') refuse('该报名已取消');
  if (seat.rollCall?.answer === 'present') refuse('已点到的报名不能取消，请先撤销点到');
  const order = orderOf(seat);
  if (seat.state === 'waiting' || order?.state === 'unpaid') return false;
  checkNotOver(seat.session);
  const payment = order && paymentOf(order);
  if (order && openRefundOf(order)) refuse('该报名正在退款，退款完成后自动取消');
  if (payment?.cash) refuse('已付款报名不可直接取消，请先发起退款');
  return Boolean(payment?.card);
}

export function cancelSeat({ role, staff }: Acting, seat: Seat, reason: string): void {
  const isLate = now() > seat.session.startsAt - CANCEL_HOURS * HOUR;
  if (checkCancellable(seat) && isLate && !decidesLateCancels(role)) {
    refuse(`仅可在开课前 ${CANCEL_HOURS} 小时以上取消，已超过后台允许取消的时限`);
  }
  dismiss(seat, { staffId: staff.id, remark: reason || '门店取消报名' });
}

/** The lesson may be over before it is decided: an approval still gives the card its units back. */
export function requestCancel({ staff }: Acting, seat: Seat, reason: string): WorkApproval {
  checkCancellable(seat);
  if (!reason) refuse('请填写取消原因');
  const topic = `seat ${seat.id}`;
  if (isWaiting(topic)) refuse('已提交过取消申请，请等待店长审批');
  const approval = fileApproval(
    staff,
    {
      type: 'enrollment_cancel',
      title: `取消${attendeeNameOf(seat)}的报名`,
      content: `${titleOf(seat.session)}\n原因：${reason}`,
      storeId: seat.session.storeId,
      topic,
    },
    {
      // Money that came in meanwhile goes back by a refund.
      basis: () => cashPaidFor(seat),
      checkApproval() {
        if (seat.rollCall?.answer === 'present') {
          refuse('学员已签到，不能再取消报名。请拒绝这项申请；没有来过的，请先更正点到');
        }
      },
      onApproved: (by) => seat.state === 'cancelled' || dismiss(seat, { staffId: by.id, remark: reason }),
    },
  );
  logOperation('enrollment', seat.id, 'cancelRequest', { staffId: staff.id, remark: reason });
  return approval;
}
