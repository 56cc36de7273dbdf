/*
 * Turns ledger refunds into the shapes that finance's clients receive. The detail spreads the list
 * row and adds the method, the review, the invoices and the calculation, so a change to the row
 * shows in both. Stages are reduced to a few status numbers, and the result text and the store's
 * review carry what that reduction loses. Orders, payments and cards are looked up by id on each
 * call.
 */
import { isoText, isoTextOrNull } from '../../core/clock.ts';
import { isOpen, orders, payments, paysOut, type CardCharge, type Refund } from '../../core/ledger.ts';
import { staffName } from '../../core/staff.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { worthText } from '../cards/plan.ts';
import {
  calculationToWire,
  cardKindOf,
  exceedsRule,
  invoicesToWire,
  orderFields,
  orderTypeOf,
} from './orderWire.ts';
import { providerOf, typeNameOf } from './paymentWire.ts';

/** A refund that was withdrawn is not shown to finance. */
export const REFUND_STATUS: Partial<Record<Refund['stage'], number>> = {
  store: 4,
  finance: 4,
  processing: 1,
  done: 2,
  refused: 3,
  failed: 3,
};

/** Whether finance finds it among those to review. A payout that failed stands with what was refused. */
export const isToReview = ({ stage }: Refund) => REFUND_STATUS[stage] === REFUND_STATUS.finance;

/**
 * Used in both directions: refundRoutes reads these numbers from a call, and the detail sends them
 * back. The keys must match the ledger's values of via, which index this table.
 */
export const METHOD = { original: 1, offline: 2 } as const;

/** A store's refusal is the last word, so it stands where the review of finance would. */
export const lastReviewOf = ({ financeReview, storeReview }: Refund) =>
  financeReview ?? (storeReview?.approved === false ? storeReview : null);

/**
 * The no-break space keeps the worth on the same line as the word before it.
 */
function whatGoesBack(cardId: number, worth: number): string {
  const card = heldCards.need(cardId);
  return `${card.terms.name} 退\u00a0${worthText(card, worth)}`;
}

/**
 * A card payment returns as worth on that card. A worth of 0 leaves just the card's name in the
 * sentence.
 */
function givenBack({ cardId, worth }: CardCharge): string {
  const card = heldCards.need(cardId);
  return `退回会员卡「${card.terms.name}」${worth > 0 ? worthText(card, worth) : ''}，不退现金`;
}

/**
 * The order of the tests matters: a refusal wins over the card wording, and the card wording over
 * the plain success text. A refund without a card that is neither refused nor done falls through
 * to its failure text.
 */
function resultOf(refund: Refund): string {
  // The app tells a refusal from a failed payout by these very words.
  if (refund.stage === 'refused') return '拒绝退款';
  // The amount is cash, and so 0 for a card: this tells the reviewers what they give back.
  const { card } = payments.need(refund.paymentId);
  if (card && isOpen(refund)) return `通过后${givenBack(card)}`;
  if (card && refund.stage === 'done') return `已${givenBack(card)}`;
  // Done does not imply that money moved: a refund that pays nothing out is reported as merely
  // registered.
  if (refund.stage === 'done') return paysOut(refund) ? '退款成功' : '已登记，无需打款';
  return refund.failure;
}

/**
 * Null and pending differ. Without a review, the store stage means one is awaited, while at any
 * other stage the store has given none.
 */
function storeReviewToWire({ stage, storeReview }: Refund) {
  if (!storeReview) return stage === 'store' ? { pending: true } : null;
  const { approved, by, at, remark } = storeReview;
  return { pending: false, approve: approved, name: staffName(by), at: isoText(at), remark };
}

/**
 * Sent in full only for refunds with a card snapshot. The route is none when nothing is paid out,
 * company for the bank path, and original otherwise.
 */
function requestedPayoutOf(refund: Refund) {
  const route = refund.path === 'bank' ? 'company' : 'original';
  return refund.snapshot && { kind: refund.kind, route: paysOut(refund) ? route : 'none' };
}

export function refundToWire(refund: Refund) {
  const order = orders.need(refund.orderId);
  const payment = payments.need(refund.paymentId);
  // The card title is spread after the order's fields, so it replaces an orderTitle that came from
  // them.
  return {
    id: refund.id,
    ...orderFields(order),
    ...(refund.snapshot && { orderTitle: whatGoesBack(refund.snapshot.cardId, refund.worth) }),
    refundType: cardKindOf(order) || orderTypeOf(order),
    status: REFUND_STATUS[refund.stage],
    result: resultOf(refund),
    amount: refund.amount,
    reason: refund.reason,
    createdAt: isoText(refund.askedAt),
    refundKind: refund.kind,
    requestedPayout: requestedPayoutOf(refund),
    paymentId: payment.id,
    paymentAmount: payment.cash,
    paymentTypeName: typeNameOf(payment),
    paymentProvider: providerOf(payment),
    managerReview: storeReviewToWire(refund),
    reviewedByName: staffName(lastReviewOf(refund)?.by),
  };
}

/**
 * Without a review the remark is an empty text and the time null, so both keys are always present.
 * The channel and date appear for an offline method only.
 */
export function refundDetailToWire(refund: Refund) {
  const { method } = refund;
  const review = lastReviewOf(refund);
  return {
    ...refundToWire(refund),
    refundPath: refund.path,
    handlingFee: refund.fee,
    appliedBy: refund.appliedBy,
    applicantName: staffName(refund.appliedBy),
    applyAttachments: refund.attachments,
    method: method && METHOD[method.via],
    ...(method?.via === 'offline' && { refundChannel: method.channel, refundDate: method.day }),
    auditRemark: review?.remark ?? '',
    reviewedAt: isoTextOrNull(review?.at),
    completedAt: isoTextOrNull(refund.completedAt),
    invoices: invoicesToWire(payments.need(refund.paymentId)),
    refundCalculation: calculationToWire(refund),
    exceedsRule: exceedsRule(refund),
  };
}
