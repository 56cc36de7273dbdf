// What happens to a session as a whole: its waitlist closes, or it is called off.

import {
  isInReview,
  openRefundOf,
  refundableOf,
  refundAtOnce,
  unreviewedStage,
  withdrawRefund,
} from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { isAnnounced } from '../orders/notices.ts';
import { enrolledIn, queueOf } from './places.ts';
import { offersIn, orderOf, type Enrollment, type Session } from './records.ts';
import { cancelEnrollment, titleOf } from './signups.ts';

export interface Cause {
  staffId?: number;
  remark: string;
}

export function tellEnrolled(enrollment: Enrollment, title: string, news: string): void {
  // The member's waitlist drops a wait that was cancelled.
  const isListed = enrollment.wait && enrollment.state !== 'cancelled';
  const waits = isListed ? `/alternate?sid=${enrollment.session.storeId}` : undefined;
  notifyMember(enrollment.memberId, {
    title,
    content: `${titleOf(enrollment.session)}${news}`,
    link: enrollment.orderId ? `/orders/${enrollment.orderId}` : waits,
  });
}

/** For a session that no longer takes sign-ups: nobody is left waiting for a place that cannot come. */
export function dismissQueue(session: Session, cause: Cause): void {
  for (const waiter of queueOf(session)) {
    cancelEnrollment(waiter, cause);
    tellEnrolled(waiter, '候补已结束', `候补未成功：${cause.remark}。候补期间没有扣费。`);
  }
}

/** Answers whether the money has yet to arrive. */
function giveBack(enrollment: Enrollment, cause: Cause): boolean {
  const order = orderOf(enrollment);
  if (order?.state !== 'paid') {
    cancelEnrollment(enrollment, cause);
    return false;
  }
  // What was asked for could still be refused by the store, and may be only a part.
  const asked = openRefundOf(order);
  const goesOn = asked?.stage === unreviewedStage(order) && asked.amount === refundableOf(order);
  if (asked && isInReview(asked) && !goesOn) withdrawRefund(asked);
  if (!openRefundOf(order)) refundAtOnce(order, cause.remark, { appliedBy: cause.staffId });
  return openRefundOf(order) !== undefined;
}

/** The store ends one enrollment, whatever the time: what was paid goes back, and the member is told. */
export function dismiss(enrollment: Enrollment, cause: Cause): void {
  const waited = enrollment.state === 'waiting';
  const order = orderOf(enrollment);
  const money = order?.state === 'paid' && order.amount > 0 ? '已支付的费用将退回。' : '';
  // A trial was announced as soon as it was booked.
  const isUnknown = order?.state === 'unpaid' && !isAnnounced(order) && !enrollment.trial;
  giveBack(enrollment, cause);
  if (isUnknown) return;
  tellEnrolled(
    enrollment,
    waited ? '候补已取消' : '报名已取消',
    `${waited ? '候补' : '报名'}已由门店取消。${money}`,
  );
}

/** Cancels the session, gives back what was paid and tells everybody. Answers how many refunds are still open. */
export function callOff(session: Session, title: string, cause: Cause): number {
  session.state = 'cancelled';
  for (const offer of offersIn(session)) offer.withdrawn ||= offer.seller.state === 'enrolled';
  dismissQueue(session, cause);
  return enrolledIn(session).filter((enrollment) => {
    const order = orderOf(enrollment);
    const money = order?.state === 'paid' && order.amount > 0 ? '已支付的费用将退回。' : '';
    tellEnrolled(enrollment, title, `已取消：${cause.remark}。${money}`);
    return giveBack(enrollment, cause);
  }).length;
}
