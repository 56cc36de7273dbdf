// How money movements read on the finance screens.
import { centsWithUnit } from '@/lib/work/kit/money';

import type { GeneralReceipt } from './general/types';
import type { FinancePayment } from './payment';
import type { FinanceRefund } from './refund';

type Key = string | null | undefined;
/**
 * A code may be a number or its text. The lookups below pass it through Number, where null becomes
 * 0 and undefined NaN; neither is a key, so both end in the default text.
 */
type Code = number | string | null | undefined;

const CHANNEL_LABELS = new Map(
  Object.entries({
    wechat: '微信支付',
    wechat_offline: '微信支付（记账）',
    alipay: '支付宝支付',
    meituan: '美团 / 大众点评',
    douyin: '抖音',
    cash: '现金支付',
    bank: '对公转账',
    voucher: '验券支付',
    pos: 'POS机刷卡支付',
    offline: '线下收款',
    other: '其他',
    icbc: '工商银行',
    union: '银联',
    card: '会员卡',
    free: '无需支付',
    mock: '模拟支付',
    platform: '平台支付',
    csbank: '长沙银行',
    transfer_stadium: '转店',
    transfer_project: '转项目',
    arrears: '欠费挂帐',
    qrcode: '收款码',
    huifu: '汇付',
    // Partner venues that settle for the business.
    partner_binhe: '滨河体育中心',
    partner_xishan: '西山全民健身馆',
    partner_xueyuan: '学院路体育馆',
  }),
);

/** In the order in which the filters offer them. */
export const ORDER_TYPE_LABELS: ReadonlyMap<string, string> = new Map(
  Object.entries({
    schedule: '培训预订',
    space: '场地预订',
    play: '约球消费',
    goods: '货物购买',
    edu_card: '培训会员卡',
    space_card: '场地会员卡',
    play_card: '约球会员卡',
    card: '会员卡',
    groupbuy: '团购',
    common_card: '通用会员卡',
    general: '通用收款',
    tournament: '赛事报名',
  }),
);

/** Empty for an amount that is missing. */
export const amountText = (cents: number | null | undefined) => (cents == null ? '' : centsWithUnit(cents));

/**
 * A key that the map lacks is shown as it stands, so a new channel remains visible. The fallback
 * is for a missing or empty key only.
 */
export const paymentChannelLabel = (key: Key, fallback = '未记录') =>
  key ? (CHANNEL_LABELS.get(key) ?? key) : fallback;

/**
 * The parsers turn a missing name into an empty text, which is why these steps use || and not ??.
 */
export const paymentMethodText = (
  payment: Record<'paymentTypeName' | 'paymentTypeNameSnapshot' | 'provider', string>,
) => payment.paymentTypeName || payment.paymentTypeNameSnapshot || paymentChannelLabel(payment.provider);

export const orderTypeText = (key: Key) => (key ? (ORDER_TYPE_LABELS.get(key) ?? key) : '—');

/**
 * The card kind is the more exact of the two: edu_card with order type card reads 培训会员卡, not 会员卡.
 */
export const paymentOrderTypeText = (payment: Partial<Pick<FinancePayment, 'cardKind' | 'orderType'>>) =>
  orderTypeText(payment.cardKind || payment.orderType);

export const paymentStateText = (status: Code) =>
  ({ 1: '等待支付', 2: '支付成功', 3: '已退款', 4: '已取消' })[Number(status)] ?? '未知';

/**
 * These codes must agree with the keys in reviewText. The awaiting code also serves, as text, in
 * the payment list's filter.
 */
export const REVIEW = { awaiting: 1, confirmed: 2, rejected: 3 } as const;

export const isPaid = ({ status }: Pick<FinancePayment, 'status'>) => status === 2;

export const awaitsReview = ({ reviewStatus }: Pick<FinancePayment, 'reviewStatus'>) =>
  reviewStatus === REVIEW.awaiting;

/** Empty for a payment that needs no review. */
export const reviewText = (reviewStatus: number | null | undefined) =>
  ({ 1: '待审核', 2: '已审核', 3: '已驳回' })[reviewStatus ?? 0] ?? '';

/**
 * The keys are the states that refundStateKey returns, and the refund list's tints are keyed by
 * them too, so a new state needs an entry in both.
 */
export const REFUND_STATE_LABELS = { apply: '申请中', agree: '同意', disagree: '不同意', fail: '退款失败' };

type RefundStateKey = keyof typeof REFUND_STATE_LABELS;

/**
 * The numbers do not follow the course of a refund: awaiting review (4) comes before paying out
 * (1). Compare them by name, never by size.
 */
export const REFUND = { payingOut: 1, paidOut: 2, refusedOrFailed: 3, awaitingReview: 4 } as const;

type RefundOutcome = Pick<FinanceRefund, 'status' | 'result'>;

/** A refusal and a failed payout share a status; only the result's words tell them apart. */
export function refundStateKey({ status, result }: RefundOutcome): RefundStateKey {
  if (status === REFUND.paidOut) return 'agree';
  // Awaiting review, being paid out and any unknown status all read as applied for.
  if (status !== REFUND.refusedOrFailed) return 'apply';
  // The wording must match exactly; any other result, an empty one included, counts as a failed
  // payout.
  return result === '拒绝退款' ? 'disagree' : 'fail';
}

export const refundStateText = (refund: RefundOutcome) => REFUND_STATE_LABELS[refundStateKey(refund)];

/**
 * Every status but 4 reads as reviewed, so a refund that is still being paid out does too.
 */
export const refundReviewText = ({ status }: Pick<FinanceRefund, 'status'>) =>
  status === REFUND.awaitingReview ? '待审核' : '已审核';

type ReceiptState = Pick<GeneralReceipt, 'status' | 'paymentId' | 'refundStatus'>;

/**
 * The cancelled status covers a revoked receipt, a rejected payment and a finished refund. The
 * payment id and the refund status tell them apart.
 */
export const RECEIPT = { waiting: 0, paid: 1, cancelled: 2 } as const;

/** Whether finance rejected the payment. Nothing else cancels a paid receipt without a refund. */
export const wasRejected = ({ status, paymentId, refundStatus }: ReceiptState) =>
  status === RECEIPT.cancelled && !!paymentId && refundStatus !== REFUND.paidOut;

export function generalStatusText(receipt: ReceiptState): string {
  const { status, paymentId } = receipt;
  if (status === RECEIPT.waiting) return '等待确认';
  if (status === RECEIPT.paid) return '成功';
  // With payment 5 and refund status 2 this reads 已退款. The same receipt with no refund status was
  // rejected and reads 取消, as does one without a payment.
  if (status === RECEIPT.cancelled) return paymentId && !wasRejected(receipt) ? '已退款' : '取消';
  return '未知';
}

/**
 * Callers take the empty text as the sign to show no progress at all.
 */
export const refundProgressText = (refundStatus: Code) =>
  ({ 1: '退款处理中', 2: '退款成功', 3: '退款失败 / 驳回', 4: '退款待审核' })[Number(refundStatus)] ?? '';
