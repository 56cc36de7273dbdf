/*
 * Holds the decisions behind the desk's payment screen: which kind of order it is, what the staff
 * member may do with it, whether a chosen way of paying is complete, and how button, quote and
 * countdown read. A `PayWay` is the value that most of these checks share. The error functions
 * return the first fault as text, and an empty string lets the payment go on.
 */
import { pad2 } from '@/lib/format/time';
import { qs } from '@/lib/http/qs';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import { canWorkAction, spaceActions, type MaybeAccess } from '@/lib/work/core/permissions';
import { readMoment } from '@/lib/work/kit/dates';
import { centsWithUnit } from '@/lib/work/kit/money';
import type { Portal } from '@/lib/workSession/workspaces';

import { isOnlineChannel } from './channels';
import type { CardQuote, PayKind } from './types';

export { routeId as payRouteId } from '@/lib/read/ids';

export const PAY_KIND_LABEL: Record<PayKind, string> = {
  space: '场地预约',
  play: '约球报名',
  schedule: '课程报名',
};

type RouteValue = string | readonly string[] | undefined;

/**
 * A route value may be a list, of which the first entry counts: ['play', 'schedule'] gives 'play'.
 * A missing or unknown value falls back to 'space'.
 */
export function payKindOf(value: RouteValue): PayKind {
  const [kind] = [value].flat();
  return kind === 'play' || kind === 'schedule' ? kind : 'space';
}

/** The address of the desk's screen for an order. `batch` starts it with the weekly booking's orders merged. */
export const orderPayPath = (
  kind: PayKind,
  orderId: number,
  { batch, playTypeId }: { batch?: boolean; playTypeId?: number | null } = {},
) => `/work/sales/order-pay${qs({ kind, orderId, batch: batch ? 1 : null, playTypeId })}`;

/** The page on which the customer pays an order alone. */
export const orderSharePage = (orderId: number) => `/v1/platform/share/page/order/${orderId}`;

/**
 * The coach portal shuts off collecting and cancelling for courses, whatever the access grants.
 * The discount right does not depend on the kind, and managers have it without the permission.
 */
export function payRights(kind: PayKind, access: MaybeAccess, portal: Portal | null) {
  const can = (key: string, code: string) => canWorkAction(access, key, [code]);
  const byKind = {
    space: spaceActions(access),
    play: {
      collect: can('plays.play_enroll', 'play:enroll'),
      cancel: can('orders.cancel', 'finance:order:cancel'),
    },
    schedule: {
      collect: portal !== 'coach' && can('schedules.edu_schedule_enroll', 'edu:schedule:enroll'),
      cancel: portal !== 'coach' && can('schedules.edu_schedule_cancel', 'edu:schedule:cancel'),
    },
  };
  const { collect, cancel } = byKind[kind];
  return {
    collect,
    cancel,
    discount: !!access?.isManager || can('space_orders.space_discount', 'space:discount'),
  };
}

/**
 * A null id means that the way is picked but its payment type or card is not; `missingChoice`
 * turns that into a message.
 */
export type PayWay =
  | { type: 'channel'; paymentTypeId: number | null; channel: string }
  | { type: 'card'; cardId: number | null }
  /** One code through a union channel; null until one of several is picked. */
  | { type: 'union'; paymentTypeId: number | null }
  /** The courts are held, and the customer pays at the store. */
  | { type: 'arrival' };

export const canMergeBatch = (kind: PayKind, pendingCount = 0) => kind === 'space' && pendingCount > 1;

/**
 * A union way counts as a code even before its payment type is picked.
 */
export const showsCode = (way: PayWay | null) =>
  way?.type === 'union' || (way?.type === 'channel' && isOnlineChannel(way.channel));

/**
 * Arrival needs no further choice, so it passes all three checks and gives an empty string.
 */
function missingChoice(way: PayWay | null): string {
  if (!way || (way.type === 'channel' && !way.paymentTypeId)) return '请选择收款方式';
  if (way.type === 'card' && !way.cardId) return '请选择支付会员卡';
  return way.type === 'union' && !way.paymentTypeId ? '请选择扫码收款方式' : '';
}

/**
 * An offer that was changed but not applied is reported first, and a missing screenshot only once
 * the way itself is complete.
 */
export function payWayError(way: PayWay | null, { offerDirty = false, voucherMissing = false }): string {
  if (offerDirty) return '优惠改过了还没应用，请先点「应用」或关掉使用优惠';
  return missingChoice(way) || (voucherMissing ? '请上传到账截图凭证' : '');
}

/**
 * Codes and arrival are refused before the choice is checked, so an unfinished union way gets the
 * merging message rather than a request to pick a type.
 */
export function mergeWayError(way: PayWay | null): string {
  if (showsCode(way)) return '扫码支付不能合并收款，请关掉「合并收款」后逐笔出码，或改用线下方式 / 会员卡';
  if (way?.type === 'arrival') return '到店支付不能合并，请关掉「合并收款」后逐笔操作';
  return missingChoice(way);
}

export function payButtonText(way: PayWay | null): string {
  if (way?.type === 'arrival') return '确定，到店支付';
  return showsCode(way) ? '生成收款码' : '立即支付';
}

export function cardQuoteText(quote?: CardQuote | null): string {
  if (!quote) return '';
  if (quote.itemType === ITEM_TYPE.count) return `${quote.consumeCount} 次`;
  return quote.itemType === ITEM_TYPE.amount ? centsWithUnit(quote.consumeWorth) : '期限卡有效期内不另扣';
}

/** "01:02:05". Empty without a readable expiry. */
export function orderCountdownText(expiresAt: string | number | null | undefined, now: number): string {
  const expiry = expiresAt ? readMoment(expiresAt) : null;
  if (!expiry) return '';
  // Rounding down makes half a second past the expiry -1, which reads as expired at once; exactly
  // at the expiry it still shows 00:00:00. Hours are not wrapped into days, so 90000 seconds give
  // 25:00:00.
  const seconds = Math.floor((expiry.getTime() - now) / 1000);
  if (seconds < 0) return '订单已经过期';
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(pad2).join(':');
}
