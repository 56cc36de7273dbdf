// A payment and a refund as rows of their lists.
import { joined } from '@/lib/format/text';
import { colors } from '@/lib/theme/tokens';
import { refundKindText } from '@/lib/work/approvals/refundKinds';
import { PAYMENT_STATUS } from '@/lib/work/core/labels';
import { STATUS_TINT } from '@/lib/work/kit/statusTint';
import { maskPhone } from '@/lib/work/leads/phone';

import {
  amountText,
  awaitsReview,
  orderTypeText,
  paymentChannelLabel,
  paymentOrderTypeText,
  paymentStateText,
  REFUND,
  refundReviewText,
  refundStateKey,
  refundStateText,
  reviewText,
} from './labels';
import type { FinancePayment } from './payment';
import type { FinanceRefund } from './refund';

/**
 * A refusal and a failed payout share a tint, so only the pill's text tells them apart.
 */
const REFUND_TINTS = {
  apply: STATUS_TINT.pending,
  agree: STATUS_TINT.done,
  disagree: STATUS_TINT.failed,
  fail: STATUS_TINT.failed,
};

/**
 * The part that both kinds of row share. The type's text is passed in because payments and refunds
 * derive it from different fields.
 */
const recordFields = (record: FinancePayment | FinanceRefund, typeText: string) => ({
  title: record.orderTitle || '—',
  code: `#${record.id}`,
  left: [
    typeText,
    `金额：${amountText(record.amount)}`,
    joined([record.memberName, maskPhone(record.memberPhone)], ' '),
  ],
});

/**
 * Amber is for what still waits. A rejected payment review is a decision as well and takes teal,
 * like an accepted one.
 */
const reviewPill = (text: string, waits: boolean) => ({ text, tint: waits ? colors.amber : colors.teal });

/**
 * The second pill appears only when the review status has a text, so a payment that needs no
 * review carries just its payment state. An unknown payment status falls back to the secondary
 * ink.
 */
export function paymentRow(payment: FinancePayment, withStore: boolean) {
  const review = reviewText(payment.reviewStatus);
  return {
    ...recordFields(payment, paymentOrderTypeText(payment)),
    right: [
      payment.paymentTypeName || paymentChannelLabel(payment.provider),
      withStore ? payment.stadiumName : '',
    ],
    pills: [
      {
        text: paymentStateText(payment.status),
        tint: PAYMENT_STATUS[payment.status]?.tint ?? colors.inkSecondary,
      },
      ...(review ? [reviewPill(review, awaitsReview(payment))] : []),
    ],
  };
}

/**
 * Unlike a payment, a refund always has two pills: status 4 shows 申请中 with 待审核, status 2 shows 同意
 * with 已审核. The refund's own type comes before that of its order.
 */
export const refundRow = (refund: FinanceRefund, withStore: boolean) => ({
  ...recordFields(refund, orderTypeText(refund.refundType || refund.orderType)),
  right: [
    refund.reason,
    refund.requestedPayout ? `退款路径：${refundKindText(refund)}` : '',
    withStore ? refund.stadiumName : '',
  ],
  pills: [
    { text: refundStateText(refund), tint: REFUND_TINTS[refundStateKey(refund)] },
    reviewPill(refundReviewText(refund), refund.status === REFUND.awaitingReview),
  ],
});
