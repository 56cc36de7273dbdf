// Taking somebody off a lesson: at once, or late and then only with a manager's leave.

import { HOUR, now } from '../../core/clock.ts';
import { openRefundOf, paymentOf } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, storeIdsOf, type Staff } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { Table } from '../../core/table.ts';
import type { Acting } from '../../http/rights.ts';
import { checkNotOver } from '../../platform/course/planning.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { orderOf, type Enrollment } from '../../platform/signup/records.ts';
import { dismiss } from '../../platform/signup/sessions.ts';
import { titleOf } from '../../platform/signup/signups.ts';
import { attendeeNameOf } from './wire.ts';

const CANCEL_HOURS = 2;

type Seat = Enrollment<Lesson>;

export interface CancelRequest {
  id: number;
  seat: Seat;
  reason: string;
  appliedBy: number;
  createdAt: number;
  state: 'pending' | 'approved' | 'refused';
}

export const cancelRequests = new Table<CancelRequest>('申请不存在');

const requestsOfSeat = cancelRequests.index(({ seat }) => seat.id);

const decidesLateCancels = (role: Staff['role']) => role === 'manager' || role === 'owner';

/** Answers whether something was taken off a card for it. */
function checkCancellable(seat: Seat): boolean {
  if (seat.state === 'cancelled') refuse('该报名已取消');
  const order = orderOf(seat);
  if (seat.state === 'waiting' || order?.state === 'unpaid') return false;
  checkNotOver(seat.session);
  if (seat.rollCall) refuse('已点到的报名不能取消，请先撤销点到');
  const payment = order && paymentOf(order);
  if (order && openRefundOf(order)) refuse('该报名正在退款，退款完成后自动取消');
  if (payment?.cash) refuse('已付款报名不可直接取消，请先发起退款');
  return Boolean(payment?.card);
}

export function cancelSeat({ role, staff }: Acting, seat: Seat, reason: string): void {
  const isLate = now() > seat.session.startsAt - CANCEL_HOURS * HOUR;
  if (checkCancellable(seat) && isLate && !decidesLateCancels(role))
    refuse(`仅可在开课前 ${CANCEL_HOURS} 小时以上取消，已超过后台允许取消的时限`);
  dismiss(seat, { staffId: staff.id, remark: reason || '门店取消报名' });
}

export function requestCancel({ staff }: Acting, seat: Seat, reason: string): CancelRequest {
  checkCancellable(seat);
  if (!reason) refuse('请填写取消原因');
  if (requestsOfSeat(seat.id).some(({ state }) => state === 'pending'))
    refuse('已提交过取消申请，请等待店长审批');
  logOperation('enrollment', seat.id, 'cancelRequest', { staffId: staff.id, remark: reason });
  const deciders = staffMembers.where(
    (other) =>
      isActive(other) && decidesLateCancels(other.role) && storeIdsOf(other).includes(seat.session.storeId),
  );
  for (const decider of deciders) {
    notifyStaff(decider, {
      title: '取消报名待审批',
      content: `${staff.name}申请取消${attendeeNameOf(seat)}在 ${titleOf(seat.session)}的报名：${reason}`,
      path: '/approvals',
    });
  }
  return cancelRequests.add({ seat, reason, appliedBy: staff.id, createdAt: now(), state: 'pending' });
}

/** The lesson may be over by now: an approval still gives the card its units back. */
export function decideCancelRequest(request: CancelRequest, approved: boolean, staffId?: number): void {
  const { seat, reason, appliedBy } = request;
  if (request.state !== 'pending') refuse('该申请已处理');
  request.state = approved ? 'approved' : 'refused';
  if (approved && seat.state !== 'cancelled') dismiss(seat, { staffId, remark: reason });
  notifyStaff(staffMembers.need(appliedBy), {
    title: approved ? '取消报名已通过' : '取消报名未通过',
    content: `${attendeeNameOf(seat)}在 ${titleOf(seat.session)}的报名${approved ? '已取消' : '保持不变'}。`,
    path: '/approvals?tab=mine',
  });
}
