import { formatCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { capitalCode, joined } from '@/lib/format/text';

import type { PaymentCard, PaymentInfo, PaymentQuote, PayMethod } from './types';

/** With less time than this, the order could close while the member is inside WeChat. */
export const WECHAT_MIN_LEFT_MS = 15_000;

const COUPON_CODE_LENGTH = 32;

export const cleanCouponCode = (typed: string) =>
  capitalCode(typed)
    .replace(/[^A-Z0-9]/g, '')
    .slice(0, COUPON_CODE_LENGTH);

/** Only a booked court is reserved by the payment. */
export const payTip = ({ orderType }: PaymentInfo) =>
  `${!orderType || orderType === 'space' ? '支付成功后场地即为你锁定，' : ''}退款请按场馆规则办理。`;

export const amountBeforeCoupon = (info: PaymentInfo) => info.amount + info.couponWorth;

export const cardAmountText = (value: number, unit: string) =>
  ['次', '课时', '天'].includes(unit) ? `${formatNumber(value)} ${unit}` : formatCents(value);

/** How much an order takes off a card of uses, lessons or days is the backend's to decide. */
export function cardUsable(card: PaymentCard, amount: number, quote?: PaymentQuote): boolean {
  if (card.unit !== '元') return card.balance > 0;
  return card.balance >= (quote?.unit === '元' ? quote.actualWorth : amount);
}

export const defaultPayMethod = (info: PaymentInfo): PayMethod =>
  info.cards.find((card) => cardUsable(card, info.amount))?.cardId ?? 'wechat';

/** What a payment would take off a card. */
export function chargeLines(card: PaymentCard, { actualWorth, couponWorth, unit }: PaymentQuote): string[] {
  const left = card.balance - actualWorth;
  const charge = joined([
    `本单扣 ${cardAmountText(actualWorth, unit)}`,
    left >= 0 && `付后剩 ${cardAmountText(left, unit)}`,
  ]);
  return couponWorth > 0 ? [charge, `已享优惠 ${cardAmountText(couponWorth, unit)}`] : [charge];
}

export interface PayAttempt {
  /** Infinity without a deadline. */
  leftMs: number;
  amount: number;
  /** None for WeChat. */
  card?: PaymentCard;
  quote?: PaymentQuote;
  wechatEnabled: boolean;
}

/** Why this payment must not begin; null when it may. */
export function payObstacle({ leftMs, amount, card, quote, wechatEnabled }: PayAttempt) {
  if (leftMs <= 0) return { title: '订单已超时', message: '超过支付时限，订单已自动取消，请重新预订。' };
  if (card) {
    return cardUsable(card, amount, quote)
      ? null
      : { title: '余额不足', message: '该会员卡余额不足以支付本订单。' };
  }
  if (leftMs < WECHAT_MIN_LEFT_MS) {
    return {
      title: '支付时间不足',
      message: '剩余支付时间不足，付款完成时订单可能已被取消。请返回重新预订。',
    };
  }
  if (wechatEnabled) return null;
  return {
    title: '微信支付',
    message: '微信支付需配置 AppID 并重新构建（详见 src/lib/wechat）。当前请选择会员卡/余额支付。',
  };
}
