// A court booking as staff see it.
import {
  num,
  numberOrNull,
  oneFlag,
  positiveOrNull,
  record,
  recordOrNull,
  records,
  strictFlag,
  text,
  type Raw,
} from '@/lib/read/fields';

export const PENDING_REFUND = { payingBack: 1, failed: 3, inReview: 4 } as const;

/**
 * Taken from the parser's result, so the type follows when a field is added there.
 */
export type DueFields = ReturnType<typeof parseDue>;

/**
 * bookingDueAmount may be null while the others are plain numbers, so its readers must handle that
 * case.
 */
const parseDue = (raw: Raw) => ({
  amount: num(raw.amount),
  bookingDueAmount: numberOrNull(raw.bookingDueAmount),
  consumeCount: num(raw.consumeCount),
  consumeWorth: num(raw.consumeWorth),
});

/**
 * Shared by the full booking and the list row, which gives both the same head fields. It expects a
 * flat object: parseSpaceOrder hands it the nested `order`, parseSpaceOrderRow the row itself.
 */
const parseHead = (raw: Raw) => ({
  id: num(raw.id),
  orderNo: text(raw.orderNo),
  title: text(raw.title),
  status: num(raw.status),
  isArrivalPay: oneFlag(raw.isArrivalPay),
  createdAt: text(raw.createdAt),
  ...parseDue(raw),
});

/**
 * couponId is null when there is no coupon, and offerText relies on that to choose between coupon
 * and manual discount. The two paid amounts may be null as well.
 */
const parseOrder = (raw: Raw) => ({
  ...parseHead(raw),
  arrivalPayExpireAt: text(raw.arrivalPayExpireAt),
  stadiumId: num(raw.stadiumId),
  memberId: num(raw.memberId),
  cashAmount: num(raw.cashAmount),
  actualPaidAmount: numberOrNull(raw.actualPaidAmount),
  paidAmount: numberOrNull(raw.paidAmount),
  amountStatus: text(raw.amountStatus),
  couponId: positiveOrNull(raw.couponId),
  couponDiscountAmount: num(raw.couponDiscountAmount),
  manualDiscountAmount: num(raw.manualDiscountAmount),
});

/**
 * The booking's own field may be null; this is the type once that has been ruled out.
 */
export type SpacePendingRefund = NonNullable<SpaceOrder['pendingRefund']>;

export type SpaceOrder = ReturnType<typeof parseSpaceOrder>;

/**
 * Member, stadium, payment, card and pendingRefund may each be null, so readers need `?.` or a
 * check, while order and resources can be read directly. The three `can` flags come from the
 * response and speak of the booking; offeredActions combines cancel and refund with the rights of
 * the staff member.
 */
export const parseSpaceOrder = (raw: Raw) => ({
  order: parseOrder(record(raw.order)),
  member: recordOrNull(raw.member, (member) => ({
    id: num(member.id),
    name: text(member.name),
    phone: text(member.phone),
    remark: text(member.remark),
  })),
  stadium: recordOrNull(raw.stadium, (stadium) => ({ name: text(stadium.name) })),
  resources: records(raw.resources).map((slot) => ({
    id: positiveOrNull(slot.id),
    date: text(slot.date),
    spaceName: text(slot.spaceName),
    startMin: num(slot.startMin),
    timeText: text(slot.timeText),
  })),
  /** One day, or several joined by "、". */
  resourceDate: text(raw.resourceDate),
  bookingContent: text(raw.bookingContent),
  bookingTimeText: text(raw.bookingTimeText),
  payment: recordOrNull(raw.payment, (payment) => ({
    id: positiveOrNull(payment.id),
    amount: numberOrNull(payment.amount),
    status: num(payment.status),
    provider: text(payment.provider),
    paymentTypeNameSnapshot: text(payment.paymentTypeNameSnapshot),
    /** Milliseconds, or a time as text. */
    paidAt: text(payment.paidAt),
    reviewRemark: text(payment.reviewRemark),
  })),
  card: recordOrNull(raw.card, (card) => ({ name: text(card.name), itemType: num(card.itemType) })),
  canCancel: strictFlag(raw.canCancel),
  canRequestRefund: strictFlag(raw.canRequestRefund),
  canArrivalPay: strictFlag(raw.canArrivalPay),
  pendingRefund: recordOrNull(raw.pendingRefund, (refund) => ({
    id: num(refund.id),
    amount: num(refund.amount),
    status: num(refund.status),
    reason: text(refund.reason),
  })),
  payExpiresAt: text(raw.payExpiresAt),
  batchPendingCount: num(raw.batchPendingCount),
  batchPendingCashAmount: num(raw.batchPendingCashAmount),
  paymentRemark: text(raw.paymentRemark),
  orderRemark: text(raw.orderRemark),
});

export type SpaceOrderRow = ReturnType<typeof parseSpaceOrderRow>;

/**
 * Here the member and stadium are flat text fields, not nested records, so customerName, which
 * reads `member`, does not apply to a row.
 */
export const parseSpaceOrderRow = (raw: Raw) => ({
  ...parseHead(raw),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  cardId: positiveOrNull(raw.cardId),
  cardItemType: num(raw.cardItemType),
  bookingContent: text(raw.bookingContent),
  resourceDate: text(raw.resourceDate),
  stadiumName: text(raw.stadiumName),
});

export type SpaceOrderLog = ReturnType<typeof parseSpaceOrderLog>;

/**
 * `detail` is kept unparsed, so whoever reads it must convert each field. noteParts does so by
 * action: `before` and `after` are amounts for a discount but text for a change of courts.
 */
export const parseSpaceOrderLog = (raw: Raw) => ({
  id: num(raw.id),
  action: text(raw.action),
  /** Its fields depend on the action. */
  detail: record(raw.detail),
  staffName: text(raw.staffName),
  createdAt: text(raw.createdAt),
});

/**
 * refundOutcomeText tests autoApproved before failed, so approval decides the message if both are
 * set.
 */
export type RefundOutcome = ReturnType<typeof parseRefundOutcome>;

/** With neither flag set, the request waits for approval. */
export const parseRefundOutcome = (raw: Raw) => ({
  autoApproved: strictFlag(raw.autoApproved),
  failed: strictFlag(raw.failed),
  amount: num(raw.amount),
});
