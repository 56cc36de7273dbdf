import { formatCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';

import { ORDER, type PlatformOrder, type PlatformOrderDetail, type SpaceDeduction } from './types';

export interface OrderAmountText {
  mainText: string;
  noteText: string;
}

export interface FeeRow {
  label: string;
  value: string;
  /** The money that the member really paid. */
  highlight?: boolean;
}

const TIME_CARD = 3;
const TIME_CARD_NOTE = '时间卡支付';

const COURT_WORDS = { unit: '次', countNote: '次卡支付', price: '场地原价', deduction: '场地卡抵扣' };
const OTHER_WORDS = { unit: '次', countNote: '次卡支付', price: '订单金额', deduction: '会员卡抵扣' };
const LESSON_WORDS = { unit: '课时', countNote: '课时卡支付', price: '课程原价', deduction: '课时抵扣' };

function wordsOf(orderType: string) {
  if (orderType === 'space') return COURT_WORDS;
  return orderType === 'schedule' || orderType === '' ? LESSON_WORDS : OTHER_WORDS;
}

/** Money taken off a card gets words of its own, being neither a lesson nor a use of a court card. */
const deductionLabel = (words: typeof OTHER_WORDS, { consumeCount }: SpaceDeduction) =>
  consumeCount > 0 || words === OTHER_WORDS ? words.deduction : '储值卡抵扣';

const tookSomething = (deduction: SpaceDeduction) => deduction.consumeCount > 0 || deduction.consumeWorth > 0;

const deductedText = ({ consumeCount, consumeWorth }: SpaceDeduction, unit: string) =>
  consumeCount > 0 ? `${formatNumber(consumeCount)} ${unit}` : formatCents(consumeWorth);

const paidByTimeCard = (amount: number, dayCardPrice: number | null) =>
  (dayCardPrice ?? 0) > 0 && amount <= 0;

/** The list price of an order that a time card paid, from which nothing is deducted. */
export const dayCardPriceOf = (cardItemType: number, listPrice: number) =>
  cardItemType === TIME_CARD ? listPrice : null;

/** Without a text while the deduction is not known yet. */
export function orderAmountView(
  amount: number,
  deduction: SpaceDeduction | null | undefined,
  dayCardPrice: number | null,
  orderType: string,
): OrderAmountText {
  if (paidByTimeCard(amount, dayCardPrice)) {
    return { mainText: formatCents(dayCardPrice), noteText: TIME_CARD_NOTE };
  }
  if (deduction === undefined) return { mainText: '', noteText: '' };
  if (!deduction || !tookSomething(deduction)) return { mainText: formatCents(amount), noteText: '' };

  const words = wordsOf(orderType);
  const deducted = deductedText(deduction, words.unit);
  if (deduction.cashAmount > 0) {
    const cash = formatCents(deduction.cashAmount);
    return { mainText: cash, noteText: `抵扣 ${deducted} + 现金 ${cash}` };
  }
  if (deduction.consumeCount <= 0) return { mainText: deducted, noteText: '储值卡支付' };
  return words === LESSON_WORDS && deduction.originalAmount > 0
    ? { mainText: formatCents(deduction.originalAmount), noteText: `${words.countNote} · 扣 ${deducted}` }
    : { mainText: deducted, noteText: words.countNote };
}

/** What an order came to: money, or what was taken off a card. */
export function orderSumText(order: PlatformOrder | PlatformOrderDetail): string {
  const { spaceDeduction, cardItemType, orderType } = order;
  const [paid, listPrice] =
    'actualAmount' in order ? [order.actualAmount, order.amount] : [order.amount, order.originalAmount];
  return orderAmountView(paid, spaceDeduction, dayCardPriceOf(cardItemType, listPrice), orderType).mainText;
}

const AMOUNT_LABEL: Record<number, string> = { [ORDER.unpaid]: '应付金额', [ORDER.cancelled]: '订单金额' };

export function orderFeeRows(
  orderType: string,
  amount: number,
  deduction: SpaceDeduction | null | undefined,
  dayCardPrice: number | null,
  status: number,
): FeeRow[] {
  const words = wordsOf(orderType);
  if (deduction === undefined) return [{ label: words.price, value: '' }];
  if (deduction && tookSomething(deduction)) {
    const { originalAmount, consumeCount, consumeWorth, cashAmount } = deduction;
    const cash = { label: '现金实付', value: formatCents(cashAmount), highlight: true };
    // What a coupon or a member's price took off. Unknown where uses or lessons were deducted: they have no price.
    const saved = consumeCount > 0 ? 0 : originalAmount - consumeWorth - cashAmount;
    return [
      { label: words.price, value: formatCents(originalAmount || amount) },
      ...(saved > 0 ? [{ label: '优惠', value: formatCents(-saved) }] : []),
      { label: deductionLabel(words, deduction), value: deductedText(deduction, words.unit) },
      ...(cashAmount > 0 ? [cash] : []),
    ];
  }
  if (paidByTimeCard(amount, dayCardPrice)) {
    return [
      { label: words.price, value: formatCents(dayCardPrice) },
      { label: '支付方式', value: TIME_CARD_NOTE },
    ];
  }
  return [{ label: AMOUNT_LABEL[status] ?? '实付金额', value: formatCents(amount), highlight: true }];
}
