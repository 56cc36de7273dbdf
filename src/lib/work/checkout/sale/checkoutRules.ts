// Collecting the order of a card that was sold. Money is in cents.
import { MINUTE_MS } from '@/lib/format/time';
import { ORDER } from '@/lib/orders/types';
import { readMoment, type SentMoment } from '@/lib/work/kit/dates';
import { centsWithUnit, formatCents } from '@/lib/work/kit/money';

import { isOnlineChannel, isVoucherChannel } from '../channels';
import { manualOfferAmount } from '../offers';
import { type CardPayDiscount, type PaymentType } from '../types';

export const ORDER_STATUS_TEXT: Record<number, string> = {
  1: '待支付',
  2: '已支付',
  3: '已取消',
  4: '已退款',
  5: '候补中',
  6: '部分退款',
};

/**
 * Stands in for the payment window when no readable expiry was sent.
 */
export const ORDER_PAY_MINUTES = 60;

const NOT_FOR_CARDS = 3;

/** A top-up only registers money that has come in, so it shows no WeChat code. */
export const cardPaymentOptions = (types: readonly PaymentType[], mode: 'sell' | 'recharge') =>
  types.filter(
    ({ status, channel }) => status !== NOT_FOR_CARDS && (mode === 'sell' || channel !== 'wechat'),
  );

/**
 * Without a type there is nothing to ask for, so the answer is false.
 */
export const needsPaySerial = (type?: Pick<PaymentType, 'channel'> | null) =>
  !!type && type.channel !== 'wechat' && type.channel !== 'cash';

/** A card that costs nothing needs no payment type. */
export function cardCheckoutSelection(
  order: { status: number | null; cashAmount: number } | null | undefined,
  types: readonly PaymentType[],
  wantedId?: number | null,
) {
  // A missing order is not free, because undefined is not 0, and its missing status also keeps
  // `canCheck` false.
  const isFree = order?.cashAmount === 0;
  // The wanted id is looked up among the types allowed for cards. An id that is not among them
  // leaves nothing selected, and an order that costs something then cannot be checked out.
  const way = isFree ? undefined : cardPaymentOptions(types, 'sell').find(({ id }) => id === wantedId);
  const online = isOnlineChannel(way?.channel);
  return {
    selected: way?.id,
    online,
    canCheck: order?.status === ORDER.unpaid && (isFree || !!way),
    voucherRequired: !!way && !online && way.channel !== 'cash',
  };
}

export const wayLabel = ({ name, channel }: PaymentType) =>
  isOnlineChannel(channel) ? `${name}（扫码支付）` : name;

/**
 * The voucher channel is tested first, so it keeps its own title even when the amount is 0.
 */
export function confirmTitle(way: PaymentType | undefined, cashAmount: number): string {
  if (isVoucherChannel(way?.channel)) return '扫码或输入券码';
  return cashAmount === 0 ? '完成零元办卡' : '登记已收到的线下款项';
}

/**
 * A missing or unreadable moment becomes undefined, so that callers can fall back with `??`.
 */
const msOf = (moment?: SentMoment) => (moment ? readMoment(moment)?.getTime() : undefined);

/**
 * The sent expiry wins; otherwise the deadline is 60 minutes after creation, and null when neither
 * moment can be read.
 */
export function payDeadline(createdAt: SentMoment, expiresAt?: SentMoment): number | null {
  const created = msOf(createdAt);
  return msOf(expiresAt) ?? (created === undefined ? null : created + ORDER_PAY_MINUTES * MINUTE_MS);
}

/**
 * Created at 10:00 and expiring at 10:30 gives 30. An unreadable creation time makes the
 * difference NaN, which fails the test for above 0 like a negative window does, and the usual 60
 * minutes are returned.
 */
export function payWindowMinutes(createdAt: SentMoment, expiresAt?: SentMoment): number {
  const window = (payDeadline(createdAt, expiresAt) ?? NaN) - (msOf(createdAt) ?? NaN);
  const minutes = Math.round(window / MINUTE_MS);
  return minutes > 0 ? minutes : ORDER_PAY_MINUTES;
}

/**
 * 120 reads as 2 小时, while 90 and exactly 60 stay in minutes.
 */
export const payWindowText = (minutes: number) =>
  minutes > 60 && minutes % 60 === 0 ? `${minutes / 60} 小时` : `${minutes} 分钟`;

/** An amount off, or the percentage that is paid. */
export type DiscountMode = 'reduce' | 'rate';

export const cardPayDiscountAmount = (mode: DiscountMode, typed: string, base: number) =>
  manualOfferAmount(mode, typed, base);

export function cardPayDiscountError(
  mode: DiscountMode,
  typed: string,
  { baseAmount, minAmount }: Pick<CardPayDiscount, 'baseAmount' | 'minAmount'>,
): string {
  const amount = cardPayDiscountAmount(mode, typed, baseAmount);
  // In 'reduce' mode both null and 0 count as nothing entered. In 'rate' mode null is a wrong
  // number, but 0 passes as a rate that takes nothing off.
  if (!amount && mode === 'reduce') return '请输入优惠金额';
  if (amount === null) return '折扣请填 1 到 100 之间的数（按百分之几收款）';
  if (amount === 0) return '';
  // The discount must leave something to pay, even where the card has no minimum.
  if (amount >= baseAmount) return `优惠金额要小于应收 ${centsWithUnit(baseAmount)}`;
  if (baseAmount - amount >= minAmount) return '';
  // With a base of 10000, a minimum of 8000 and 3000 off, 7000 would be too low and the message
  // offers 2000. A base already below the minimum offers 0 rather than a negative amount.
  const room = Math.max(0, baseAmount - minAmount);
  return `这张卡的成交价不能低于 ${centsWithUnit(minAmount)}，最多再优惠 ${centsWithUnit(room)}`;
}

export function discountNote({ baseAmount, minAmount }: CardPayDiscount): string {
  const floor = minAmount > 0 ? `，成交价不能低于 ${formatCents(minAmount)}` : '';
  return `从 ${formatCents(baseAmount)} 起算${floor}。只能在合同签署前调整：应用后订单应收、会员卡成交价会一起改，还没签的合同按新金额重新生成。`;
}

/**
 * The sentence about dead signing links appears only when contracts were made anew.
 */
export function discountDoneText(reply: { cashAmount: number; regeneratedContracts: boolean }): string {
  const contracts = reply.regeneratedContracts
    ? '合同已按新金额重新生成，之前发给客户的签署链接已经失效，请让客户用下面新的合同重新签署。'
    : '';
  return `现在应收 ${formatCents(reply.cashAmount)}。${contracts}`;
}
