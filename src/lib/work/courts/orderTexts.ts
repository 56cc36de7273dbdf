/*
 * Turns the money, counts and status codes of court orders into the Chinese texts that staff read,
 * and prepares the order list's filter and the cancel remark. Nothing here loads, sends or stores
 * anything. Texts for cards branch on the item type first, because the same number means cents,
 * days or uses depending on it. Checks and optional texts answer an empty string when there is
 * nothing to say, so callers can test the result directly.
 */
import { awaitedText } from '@/lib/cards/labels';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { toggleValue } from '@/lib/format/toggleValue';
import { ORDER } from '@/lib/orders/types';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import { formatCents } from '@/lib/work/kit/money';

import { type DueFields, type SpaceOrder } from './order';
import type { SpacePaymentCard } from './types';

/**
 * Payment statuses, not order statuses: orderPaidText counts a payment's amount as received only
 * under these.
 */
const PAID_PAYMENT = [2, 3];

export const REMARK_MAX = 255;

interface Batched {
  order: { status: number; cashAmount: number };
  batchPendingCount?: number;
  batchPendingCashAmount?: number;
}

/** Whether other orders of the same weekly booking wait for payment. The count includes an unpaid order itself. */
export const leavesUnpaid = ({ order, batchPendingCount = 0 }: Batched) =>
  batchPendingCount > (order.status === ORDER.unpaid ? 1 : 0);

/**
 * Neither field has a default here. restOfBatchText calls it only after leavesUnpaid has found a
 * count above zero.
 */
export const batchUnpaidText = ({ batchPendingCount, batchPendingCashAmount }: Batched) =>
  `${formatNumber(batchPendingCount)} 笔 · 合计 ${formatCents(batchPendingCashAmount)}`;

/** For whoever gets the link to pay the order. It pays none of the others. */
export const restOfBatchText = (booking: Batched) =>
  leavesUnpaid(booking)
    ? `链接只付这一笔；本次定场待付 ${batchUnpaidText(booking)}，其余请到「我的订单」逐笔支付`
    : '';

export const ORDER_STATUS_FILTERS = [
  { value: 1, label: '待支付' },
  { value: 2, label: '已支付' },
  { value: 3, label: '已取消' },
  { value: 4, label: '已退款' },
  { value: 6, label: '部分退款' },
];

/**
 * Ascending, as toggleStatus keeps it, so the first request carries "1,2".
 */
export const DEFAULT_ORDER_STATUSES = [1, 2];

/**
 * Sorted by number, so that the same choice gives the same parameter whatever the order of taps:
 * adding 1 to [2, 4] gives [1, 2, 4].
 */
export const toggleStatus = (statuses: readonly number[], status: number) =>
  toggleValue(statuses, status).sort((a, b) => a - b);

/**
 * With no status chosen the joined text is empty and becomes undefined.
 */
export const statusesParam = (statuses: readonly number[]) => statuses.join(',') || undefined;

/**
 * A string of digits is read as milliseconds since 1970, since Date would not parse it as such:
 * "1735689600000" gives 2025-01-01T00:00:00.000Z. Other strings go to Date unchanged.
 */
export function isoTime(value: number | string | null | undefined): string {
  // Compared with null and '' rather than by truthiness, so 0 still counts as a time.
  if (value == null || value === '') return '';
  const date = new Date(typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value);
  // toISOString throws on an invalid date, hence the check first.
  return Number.isNaN(date.getTime()) ? '' : date.toISOString();
}

/**
 * Blanks at either end count neither as a remark nor towards the limit.
 */
export function cancelRemarkError(remark: string): string {
  if (!remark.trim()) return '请输入备注';
  return remark.trim().length > REMARK_MAX ? '取消备注最多 255 个字' : '';
}

/** `itemType` is that of the card which paid, if one did. */
export function orderDueText(order: DueFields, itemType?: number): string {
  if (itemType === ITEM_TYPE.count) return `${formatNumber(order.consumeCount)} 次`;
  if (itemType === ITEM_TYPE.amount) return formatCents(order.consumeWorth);
  if (itemType === ITEM_TYPE.days) return '有效期内';
  return formatCents(order.bookingDueAmount ?? order.amount);
}

export function orderPaidText(
  order: Pick<SpaceOrder['order'], 'status' | 'actualPaidAmount' | 'paidAmount' | 'amountStatus'>,
  payment: { status: number; amount: number | null } | null,
): string {
  const received = payment && PAID_PAYMENT.includes(payment.status) ? payment.amount : null;
  // Only null or undefined moves on to the next source, so a recorded 0 is shown as zero. The
  // payment's own amount comes last.
  const paid = order.actualPaidAmount ?? order.paidAmount ?? received;
  if (paid === null) return order.status === ORDER.unpaid ? formatCents(0) : '待核对';
  return `${formatCents(paid)}${order.amountStatus === 'needs_review' ? ' · 待核对' : ''}`;
}

export function spaceCardText({
  itemType,
  surplusWorth,
  awaitedWorth,
}: Omit<SpacePaymentCard, 'id' | 'name'>): string {
  if (itemType === ITEM_TYPE.amount) {
    return joined([`余额 ${formatCents(surplusWorth)}`, awaitedText(awaitedWorth)]);
  }
  // Days are rounded to whole ones, so 29.6 reads as 30; uses below are shown as they come.
  if (itemType === ITEM_TYPE.days) return `剩余 ${formatNumber(Math.round(surplusWorth))} 天`;
  return `剩余 ${formatNumber(surplusWorth)} 次`;
}
