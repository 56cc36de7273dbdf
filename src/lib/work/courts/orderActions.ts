// What staff may do with a booking.
import { FREE_CANCEL_HOURS } from '@/lib/orders/labels';
import { ORDER } from '@/lib/orders/types';
import type { spaceActions } from '@/lib/work/core/permissions';
import { formatCents } from '@/lib/work/kit/money';

import type { SlotKey } from './api';
import { type RefundOutcome, type SpaceOrder } from './order';
import { customerName } from './orderDetail';
import { priceOfAll, slotKey } from './selection';
import { SLOT, type SpaceResourceDetail, type SpaceSlot } from './types';

export type SpaceActionTarget = ReturnType<typeof actionTarget>;

/**
 * Flattens the booking to what the action screens need. `paid` uses the payment's amount, and the
 * order's cash amount only when that is null, so a payment of 0 stays 0.
 */
export const actionTarget = (booking: SpaceOrder) => ({
  orderId: booking.order.id,
  orderStatus: booking.order.status,
  due: booking.order.cashAmount,
  paid: booking.payment?.amount ?? booking.order.cashAmount,
  memberName: customerName(booking),
  paymentId: booking.payment?.id ?? null,
  cardName: booking.card?.name ?? null,
  canCancel: booking.canCancel,
  canRequestRefund: booking.canRequestRefund,
  pendingRefund: booking.pendingRefund,
});

const holdsCourts = (status: number) => status === ORDER.unpaid || status === ORDER.paid;

/**
 * Paying depends on the order status alone; cancelling and refunding need both the booking's flag
 * and the staff right. A refund also needs a payment id and no refund already pending. The note is
 * filled when none of these applies, and it ignores `change`.
 */
export function offeredActions(target: SpaceActionTarget, rights: ReturnType<typeof spaceActions>) {
  const { orderStatus, canCancel, canRequestRefund, paymentId, pendingRefund } = target;
  const pay = orderStatus === ORDER.unpaid;
  const cancel = rights.cancel && canCancel;
  const refund = rights.refund && canRequestRefund && paymentId !== null && !pendingRefund;
  const excuse =
    canCancel || canRequestRefund
      ? '当前工作端没有取消 / 退款权限，请联系店长处理'
      : '该订单当前不可取消或退款（可能已取消，或已有退款申请在处理中）';
  return {
    pay,
    cancel,
    refund,
    change: rights.cancel && holdsCourts(orderStatus),
    note: pay || cancel || refund || pendingRefund ? '' : excuse,
  };
}

/**
 * A note of spaces counts as none, and the reason then stands alone.
 */
export const refundReasonText = (reason: string, note: string) =>
  note.trim() ? `${reason}：${note.trim()}` : reason;

export function refundOutcomeText({
  autoApproved,
  failed,
  amount,
}: RefundOutcome): [title: string, message: string] {
  if (autoApproved) return ['已退款', `${formatCents(amount)} 已原路退回，订场已取消、场地已释放。`];
  if (failed) return ['退款没有成功', '渠道退款失败，请到「退款审核」里查看原因后重试。'];
  return [
    '退款申请已提交',
    `开场前 ${FREE_CANCEL_HOURS} 小时以内或特殊原因（下雨、场地维护、客户投诉）需要店长审批，审批通过后原路退回、订场自动取消。可在「退款审核」里处理。`,
  ];
}

/** The change of courts, with the chosen slots of the target day. */
export function changePlan(
  { relatedResources: own }: SpaceResourceDetail,
  slots: readonly SpaceSlot[],
  tapped: readonly SlotKey[],
) {
  const isOwn = (key: SlotKey) => own.some(({ id }) => id === key);
  // The booking's own slots stay candidates although they are taken, so staff can keep some and
  // move the rest.
  const candidates = slots.filter(
    (slot) => slot.status === SLOT.free || slot.status === SLOT.past || isOwn(slotKey(slot)),
  );
  // A slot that was taken meanwhile is chosen no longer.
  const chosen = tapped.filter((key) => candidates.some((slot) => slotKey(slot) === key));
  // An own slot that has passed is not counted as a later entry, since it was already booked.
  const isPast = (slot: SpaceSlot) => slot.status === SLOT.past && !isOwn(slotKey(slot));
  const before = priceOfAll(own);
  const after = priceOfAll(candidates.filter((slot) => chosen.includes(slotKey(slot))));
  const isComplete = chosen.length === own.length;
  const pastCount = candidates.filter((slot) => isPast(slot) && chosen.includes(slotKey(slot))).length;
  // Prices are compared once as many slots are chosen as the booking has. From 10000 to 12000
  // cents, a difference of 2000 has to be paid, and saving is blocked; a cheaper choice is blocked
  // in the same way.
  const isPriceBlocked = isComplete && after !== before;
  const verdict = isPriceBlocked
    ? `，需${after > before ? '补' : '退'}差价 ${formatCents(Math.abs(after - before))}，请先联系前台处理差价，当前不能直接换场。`
    : '，无价格差额。';
  // A Set keeps the order of first appearance, so courts follow the order of the slots passed in.
  const spaceIds = new Set(candidates.map(({ spaceId }) => spaceId));
  // Saving needs the full number of slots, an equal price and at least one slot that is not the
  // booking's own. `every` is true for an empty list, so a booking without slots cannot be saved
  // either.
  return {
    chosen,
    courts: [...spaceIds].map((spaceId) => ({
      spaceId,
      // Past slots come last, since they are chosen only to record a booking afterwards.
      candidates: candidates
        .filter((slot) => slot.spaceId === spaceId)
        .sort((a, b) => Number(isPast(a)) - Number(isPast(b))),
    })),
    slotNote: (slot: SpaceSlot) => (isOwn(slotKey(slot)) ? '（原时段）' : isPast(slot) ? '（已过）' : ''),
    countText: `${chosen.length}/${own.length}${pastCount > 0 ? `，含补录 ${pastCount}` : ''}`,
    isPriceBlocked,
    priceText: isComplete ? `原时段 ${formatCents(before)} · 新时段 ${formatCents(after)}${verdict}` : '',
    canSave: isComplete && !isPriceBlocked && !chosen.every(isOwn),
  };
}
