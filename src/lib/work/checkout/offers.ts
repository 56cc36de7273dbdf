// What the desk may take off an order: an amount, a rate, or one of the member's coupons.
import { centsToPlainInput, isYuanText, toCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { readMoment } from '@/lib/work/kit/dates';
import { centsWithUnit } from '@/lib/work/kit/money';

import type { OrderCoupon, PayKind, WorkOrder } from './types';

type OfferMode = 'reduce' | 'rate' | 'coupon';

export const OFFER_MODE_LABEL: Record<OfferMode, string> = { reduce: '立减', rate: '折扣', coupon: '优惠券' };

const RATE_COUPON = 2;

type Priced = Pick<WorkOrder, 'cashAmount' | 'manualDiscountAmount' | 'couponDiscountAmount' | 'couponId'>;

/** What is due before any offer. Every offer is measured against it. */
export const offerBaseAmount = (order: Priced) =>
  order.cashAmount + order.manualDiscountAmount + order.couponDiscountAmount;

export const offerModes = (mayDiscount: boolean): OfferMode[] =>
  mayDiscount ? ['reduce', 'rate', 'coupon'] : ['coupon'];

/** Cents off, or null when the text does not suit the mode. A rate is the percentage that is paid. */
export function manualOfferAmount(mode: OfferMode, typed: string, base: number): number | null {
  if (mode === 'reduce') return isYuanText(typed) ? toCents(Number(typed)) : null;
  const rate = Number(typed);
  if (!(rate >= 1 && rate <= 100)) return null;
  // The tolerance keeps the rounding error in 100 − 16.4 from costing a cent.
  return Math.floor((base * (100 - rate)) / 100 + 1e-6);
}

export function offerError(mode: OfferMode, typed: string, base: number, couponId?: number | null): string {
  if (mode === 'coupon') return couponId ? '' : '请选择优惠券';
  const amount = manualOfferAmount(mode, typed, base);
  if (amount === null) {
    return mode === 'rate' ? '折扣请填 1 到 100 之间的数（按百分之几收款）' : '请输入优惠金额';
  }
  if (amount === 0 || amount < base) return '';
  return mode === 'rate' ? '折扣后金额必须大于 0' : `优惠金额要小于应收 ${centsWithUnit(base)}`;
}

interface CouponSetting {
  kind: PayKind;
  stadiumId: number | null;
  base: number;
  now: number;
}

/** A start that cannot be read does not block; an expiry that cannot be read does. */
export const couponUsable = (coupon: OrderCoupon, { kind, stadiumId, base, now }: CouponSetting) =>
  (!coupon.orderType || coupon.orderType === kind) &&
  (coupon.stadiumId <= 0 || coupon.stadiumId === stadiumId) &&
  coupon.minAmount <= base &&
  (readMoment(coupon.effectiveAt)?.getTime() ?? now) <= now &&
  (!coupon.expireAt || (readMoment(coupon.expireAt)?.getTime() ?? now) > now);

const inYuan = (cents: number) => formatNumber(Math.round(cents) / 100);

export function couponLabel({ discountType, value, minAmount }: OrderCoupon): string {
  const threshold = minAmount > 0 ? `满${inYuan(minAmount)}` : '';
  if (discountType !== RATE_COUPON) return `${threshold}减${inYuan(value)}`;
  return `${formatNumber(value / 10, { maxDigits: 1 })}折${threshold && ` · ${threshold}可用`}`;
}

export const holdsOffer = (order: Priced) => !!order.couponId || order.manualDiscountAmount > 0;

/** The order stores a rate only as the amount that it took off, so it is shown as an amount. */
export function appliedOfferText(order: Priced): string {
  if (order.couponId) return `优惠券 -${centsWithUnit(order.couponDiscountAmount)}`;
  return order.manualDiscountAmount > 0 ? `立减${centsWithUnit(order.manualDiscountAmount)}` : '';
}

export interface OfferDraft {
  on: boolean;
  mode: OfferMode;
  typed: string;
  couponId: number | null;
}

/** Changes whenever the order's offer does. */
export const offerKey = (order: WorkOrder) =>
  [order.id, order.couponId, order.manualDiscountAmount].join(':');

export const offerDraftOf = (order: Priced, mayDiscount: boolean): OfferDraft => ({
  on: holdsOffer(order),
  mode: order.couponId || !mayDiscount ? 'coupon' : 'reduce',
  typed: order.manualDiscountAmount > 0 ? centsToPlainInput(order.manualDiscountAmount) : '',
  couponId: order.couponId,
});

export const draftDiscount = ({ mode, typed }: OfferDraft, order: Priced) =>
  mode === 'coupon' ? null : manualOfferAmount(mode, typed, offerBaseAmount(order));

/** Whether the offer in the editor differs from the order's. */
export function isOfferDirty(draft: OfferDraft, order: Priced): boolean {
  if (!draft.on) return holdsOffer(order);
  if (draft.mode === 'coupon') return draft.couponId !== order.couponId;
  const typed = draft.typed.trim() ? draftDiscount(draft, order) : 0;
  return typed !== order.manualDiscountAmount || !!order.couponId;
}
