// What was charged for an enrollment, in one line and in full.
import { formatNumber, type Numeric } from '@/lib/format/number';
import { joined, yesOrNo } from '@/lib/format/text';
import { ORDER } from '@/lib/orders/types';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import { formatCents } from '@/lib/work/kit/money';

import { logTime as detailTime } from './detailRules';
import { minToHm, SIGN_STATUS } from './labels';
import { type PlanEnrollment, type TeachingPlan } from './types';

/**
 * Numbered differently from the payment statuses below: 3 is a cancelled order here but a refunded
 * payment there. A code must be looked up in its own table.
 */
export const ENROLLMENT_ORDER_STATUS_TEXT: Record<number, string> = {
  1: '待支付',
  2: '已支付',
  3: '已取消',
  4: '退款中',
  5: '已退款',
  6: '部分退款',
};

export const ENROLLMENT_PAYMENT_STATUS_TEXT: Record<number, string> = {
  1: '等待支付',
  2: '支付成功',
  3: '已退款',
  4: '已取消',
};

/**
 * A source that is not listed gives undefined, and `section` then leaves the row out.
 */
export const PAID_AMOUNT_SOURCE_TEXT: Record<string, string> = {
  card_consume_log: '按会员卡实际成本折算',
  payment: '按支付记录',
  order_cash: '按订单应付现金',
  none: '未支付',
};

/**
 * Used as the row's key in the view and exported, so code that looks the row up by its label stays
 * in step when the wording changes.
 */
export const PHONE_ROW = '电话';
export const PAYMENT_SECTION = '扣课与付款';

/** Orders from the earlier platform have numbers that begin with this. */
const IMPORTED = 'vexr:';

export const detailCount = (count: Numeric) => formatNumber(count);

/**
 * Skips zeros where `??` would keep them: for 0 and 1.5 it gives 1.5. With nothing above zero it
 * gives 0.
 */
const firstAboveZero = (...counts: number[]) => counts.find((count) => count > 0) ?? 0;

/**
 * An unknown flag becomes false, which `section` drops, while a known "no" still gets its row.
 */
const answerIfKnown = (flag: boolean | undefined) => flag !== undefined && yesOrNo(flag);

/**
 * What the card lost, worded by the kind of card: money, nothing for a time card, or lesson units.
 */
function deductionText({
  cardId,
  cardItemType,
  consumeCount,
  consumeWorth,
  dueAmount,
}: PlanEnrollment): string {
  // Without a card both the deduction row and its part of the summary disappear.
  if (!cardId) return '';
  if (cardItemType === ITEM_TYPE.amount) return formatCents(consumeWorth);
  if (cardItemType === ITEM_TYPE.days) return '时间卡，有效期内不扣课时';
  // For a card of unknown kind the units decide: 2 units read "2 课时", while 0 units show the
  // worth, or the amount due if the worth is null.
  return cardItemType === ITEM_TYPE.count || consumeCount > 0
    ? `${detailCount(consumeCount)} 课时`
    : formatCents(consumeWorth ?? dueAmount);
}

/**
 * The prefix of an imported number is cut off and a note in full-width brackets follows. The row
 * for the order id splits at that bracket, so keep the two alike. Without a number the id stands
 * in: order 812 shows "812", and the separate id row is then left out as a duplicate.
 */
function orderNumberText({ orderNo, orderId }: PlanEnrollment): string {
  if (orderNo.startsWith(IMPORTED)) return `${orderNo.slice(IMPORTED.length)}（Vexra迁入）`;
  return orderNo || String(orderId ?? '');
}

/** A row without a value is left out. */
export const section = (title: string, rows: Record<string, string | number | false | null | undefined>) => ({
  title,
  rows: Object.entries(rows).flatMap(([label, value]) => (value ? { label, value: String(value) } : [])),
});

/**
 * Builds the full view by listing every possible row and letting `section` drop the empty ones.
 * Sections left without rows are removed at the end, so the caller cannot count on a fixed number
 * of them.
 */
export function enrollmentDetailView(
  enrollment: PlanEnrollment,
  plan: TeachingPlan,
  { stadiumName }: { stadiumName?: string } = {},
) {
  const { orderId, cardId, paymentId, memberName, orderTitle, dueAmount, paidAmount } = enrollment;
  const deduction = deductionText(enrollment);
  // The enrollment's own units come first, and the plan's serve only if those are 0. The row also
  // requires an order.
  const units = firstAboveZero(enrollment.consumeCount, plan.consumeCount);
  const orderNumber = orderNumberText(enrollment);
  const created = detailTime(enrollment.orderCreatedAt);
  // Compared with the creation time as formatted text, so a change that leaves both texts equal
  // gets no row.
  const updated = detailTime(enrollment.orderUpdatedAt);
  // Read only if no card was used: a payment id then means that the money has come in through the
  // cashier.
  const byCashier = paymentId ? '收银支付' : '待收款';

  const sections = [
    section('上课信息', {
      教学计划: plan.name || '—',
      上课时间: `${plan.date} ${minToHm(plan.startMin)}–${minToHm(plan.endMin)}`,
      门店: stadiumName,
      开课场地: plan.spaceName,
      教练: plan.coachName,
      上课人: enrollment.traineeName || memberName,
      会员: memberName,
      [PHONE_ROW]: enrollment.memberPhone,
      消耗课时: orderId && units && detailCount(units),
      是否为私教: answerIfKnown(plan.isPrivate),
      是否为体验: answerIfKnown(enrollment.isTrial),
      点到状态: SIGN_STATUS[enrollment.signStatus]?.text,
    }),
    section(PAYMENT_SECTION, {
      收款方式: cardId ? '会员卡' : byCashier,
      会员卡: cardId && (enrollment.cardName || '会员卡'),
      本次扣除: deduction,
      订单原价: formatCents(dueAmount),
      实付金额: formatCents(paidAmount),
      实付金额算法: PAID_AMOUNT_SOURCE_TEXT[enrollment.paidAmountSource],
      支付时间: detailTime(enrollment.paidAt),
      支付状态: paymentId && ENROLLMENT_PAYMENT_STATUS_TEXT[enrollment.paymentStatus],
      支付备注: enrollment.paymentRemark,
    }),
    section('订单信息', {
      订单内容: orderTitle !== plan.name && orderTitle,
      订单编号: orderNumber,
      订单备注: enrollment.orderRemark,
      创建时间: created,
      最后更新: updated !== created && updated,
      '订单 ID': String(orderId) !== orderNumber.split('（')[0] && orderId,
      '支付 ID': paymentId,
      '会员卡 ID': cardId,
    }),
  ];
  return {
    paid: formatCents(paidAmount),
    status: ENROLLMENT_ORDER_STATUS_TEXT[enrollment.orderStatus ?? 0] ?? '',
    summary: joined([deduction && `扣 ${deduction}`, `原价 ${formatCents(dueAmount)}`]),
    sections: sections.filter(({ rows }) => rows.length > 0),
  };
}

/**
 * Expects an enrollment with a card. Unlike `deductionText`, it words a time card as one use and
 * shows any unknown kind in lesson units, even when they are 0.
 */
function takenOffCard({ cardItemType, consumeWorth, consumeCount }: PlanEnrollment): string {
  if (cardItemType === ITEM_TYPE.amount) return `扣储值 ${formatCents(consumeWorth)}`;
  return cardItemType === ITEM_TYPE.days ? '扣权益 1 次' : `扣 ${detailCount(consumeCount)} 课时`;
}

/**
 * The order of the checks matters. An unpaid order shows what is owed, and a cancelled one shows
 * no charge, even if a card is set. Other statuses, refunds among them, go on to the text of the
 * charge. A cash amount of 0 is kept, since only null falls back to the amount due.
 */
function chargeText(enrollment: PlanEnrollment, planUnits: number): string {
  const { orderStatus, cashAmount, dueAmount, paidAmount } = enrollment;
  if (orderStatus === ORDER.unpaid) return `待支付 ${formatCents(cashAmount ?? dueAmount)}`;
  if (orderStatus === ORDER.cancelled) return '订单已取消';
  if (enrollment.cardId) return `${takenOffCard(enrollment)} · 销卡 ${formatCents(paidAmount)}`;
  return `单次购买 ${detailCount(firstAboveZero(enrollment.consumeCount, planUnits, 1))} 课时 · 实付 ${formatCents(paidAmount)}`;
}

/**
 * Without an order only a trial has anything to say, and a trial amount of 0 is worded as not
 * recorded. `planUnits` matters only for a purchase without a card, where 0 units on both sides
 * end up as 1.
 */
export function enrollmentDeductionLine(enrollment: PlanEnrollment, planUnits = 0): string {
  const { orderId, isTrial, trialAmount } = enrollment;
  if (orderId) return (isTrial ? '体验 · ' : '') + chargeText(enrollment, planUnits);
  if (!isTrial) return '';
  return trialAmount > 0 ? `体验 · 体验金额 ${formatCents(trialAmount)}` : '体验 · 未登记体验金额';
}
