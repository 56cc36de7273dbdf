import { DAY_MS } from '@/lib/format/time';

import { parseDeadline } from './countdown';
import { ORDER, type PlatformOrder, type PlatformOrderDetail } from './types';

export type AnyOrder = PlatformOrder | PlatformOrderDetail;

/** What stands beside an order: a note on where it is, and what can be done with it, the main action last. */
export interface OrderOffer<Action> {
  note?: string;
  actions: Action[];
}

export type RowAction = 'cancel' | 'pay' | 'refund' | 'redeem' | 'invoice' | 'delete';
export type BarAction = 'cancel' | 'pay' | 'refund' | 'redeem' | 'transfer' | 'withdraw';

const REFUNDABLE_TYPES = new Set(['space', 'schedule', 'group_play']);

const isUnpaid = (order: AnyOrder) => order.status === ORDER.unpaid;

export const isPaid = (order: AnyOrder) => order.status === ORDER.paid;

/** A lesson's card deduction is not in its order: it has to be asked of the store. */
export const hasStoreDeduction = (order: AnyOrder) => order.orderType === 'schedule' && order.saasOrderId > 0;

export const payDeadlineOf = (order: AnyOrder) => (isUnpaid(order) ? order.expiredAt : '');

const when = <Action extends string>(allowed: boolean | undefined, action: Action) =>
  allowed ? [action] : [];

function invoiceNote(order: PlatformOrder): string | undefined {
  if (order.invoiceStatus === 2) return '已开票';
  if (order.invoiceStatus === 1) return '开票申请中';
  if (order.refundPending) return '退款处理中';
  if (order.invoiceable) return undefined;
  return order.cardItemType > 0 || order.spaceDeduction ? '会员卡抵扣，无需开票' : '暂不支持开票';
}

/** The completed tab offers no refund, since only an order's detail says whether the store still accepts one. */
export function rowOffer(order: PlatformOrder, completedTab: boolean): OrderOffer<RowAction> {
  const refund = when(
    isPaid(order) && !order.used && !order.refundPending && REFUNDABLE_TYPES.has(order.orderType),
    'refund',
  );
  if (completedTab) return { note: invoiceNote(order), actions: [] };
  if (isUnpaid(order)) return { actions: ['cancel', 'pay'] };
  if (order.needRedeem) return { actions: [...refund, 'redeem'] };
  if (isPaid(order) && order.refundPending) {
    return { note: order.refundReview ? '退款等商家审核' : '退款处理中', actions: [] };
  }
  const afterSale = [...when(order.invoiceable, 'invoice'), ...refund];
  if (afterSale.length > 0) return { actions: afterSale };
  const isOver = order.status === ORDER.cancelled || order.status === ORDER.refunded;
  return { actions: when(isOver, 'delete') };
}

export function barOffer(order: PlatformOrderDetail): OrderOffer<BarAction> {
  const refund = when(
    isPaid(order) && REFUNDABLE_TYPES.has(order.orderType) && order.canRefund !== false,
    'refund',
  );
  if (isUnpaid(order)) return { actions: ['cancel', 'pay'] };
  if (order.needRedeem) return { actions: [...refund, 'redeem'] };
  if (!isPaid(order)) return { actions: [] };
  if (order.refundPending) {
    const note = order.refundReview ? '退款等商家审核，通过后原路退回' : '退款处理中，几分钟内原路退回';
    return { note, actions: [] };
  }
  if (order.transfer?.matched) return { note: '已有人接手，等对方付款', actions: [] };
  if (order.transfer) return { note: '代卖中，等有人接手', actions: ['withdraw'] };
  return { actions: [...refund, ...when(order.canTransfer, 'transfer')] };
}

/** The visit is over and can no longer be refunded here: complaints are for the store to deal with. */
export const isSettled = (order: PlatformOrderDetail) =>
  isPaid(order) && REFUNDABLE_TYPES.has(order.orderType) && order.canRefund === false && !order.refundPending;

/** Days left to confirm the visit, where a day that has begun counts; null without a deadline. */
export function redeemDaysLeft(order: AnyOrder, now: number): number | null {
  const deadline = parseDeadline(order.redeemDeadline);
  return order.needRedeem && deadline > 0 ? Math.ceil((deadline - now) / DAY_MS) : null;
}

export function redeemHint(daysLeft: number): string {
  if (daysLeft <= 0) return '请尽快确认兑换';
  return daysLeft <= 3 ? `仅剩 ${daysLeft} 天，请尽快确认` : `请在 ${daysLeft} 天内确认`;
}

export function redeemNotice(daysLeft: number | null): string {
  const deadline = daysLeft === null ? '' : `请在 ${Math.max(1, daysLeft)} 天内确认。`;
  return `到店消费后请点「确认兑换」完成核销。${deadline}行程有变可按场馆规则申请取消退款。`;
}
