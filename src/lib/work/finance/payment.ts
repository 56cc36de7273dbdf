// Payments as the finance routes send them. Money is in cents; a missing text is empty.
import {
  num,
  numberOrNull,
  numbers,
  record,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import type { FinanceLogEntry } from '@/lib/work/kit/financeLogs';

import { parseFinanceCard, parseFinanceInvoice } from './details';
import { parseEvidenceFiles, type EvidenceFile } from './evidence';

/** All but the first two are sent only when the reviewer changed them. */
export interface PaymentReview {
  remark: string;
  attachments: EvidenceFile[];
  /**
   * In cents; undefined when it equals the payment's amount.
   */
  amount?: number;
  paymentTypeId?: number;
  sellerId?: number;
  /**
   * Takes the place of the type and the seller when the review options are not at hand; reviewBody
   * never sets it together with them.
   */
  provider?: string;
}

export interface PaymentRejection {
  reason: string;
  attachments: EvidenceFile[];
}

/**
 * Derived from the parser, so a field added there is part of the type at once.
 */
export type FinancePayment = ReturnType<typeof parsePayment>;

/**
 * The record as the lists use it. parsePaymentDetail spreads it into its own result, so a change
 * here reaches the detail screen too.
 */
export const parsePayment = (raw: Raw) => ({
  id: num(raw.id),
  orderTitle: text(raw.orderTitle),
  orderType: text(raw.orderType),
  cardKind: text(raw.cardKind),
  amount: num(raw.amount),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  paymentTypeName: text(raw.paymentTypeName),
  /** The channel's key. */
  provider: text(raw.provider),
  stadiumName: text(raw.stadiumName),
  /** 1 waiting for payment, 2 paid, 3 refunded, 4 cancelled. */
  status: num(raw.status),
  /** 1 awaiting review, 2 reviewed, 3 rejected; any other needs no review. */
  reviewStatus: num(raw.reviewStatus),
  reviewStaffIds: numbers(raw.reviewStaffIds),
});

/**
 * The channel tells the two shapes apart. The const assertions keep it a literal type, so a check
 * of the channel gives the caller access to the fields of that shape.
 */
function parseGateway(raw: Raw) {
  const { channel } = raw;
  const outTradeNo = text(raw.outTradeNo);
  if (channel === 'wechat') {
    return {
      channel,
      outTradeNo,
      transactionId: text(raw.transactionId),
      totalFee: numberOrNull(raw.totalFee),
      tradeStateDesc: text(raw.tradeStateDesc),
    } as const;
  }
  if (channel === 'alipay') {
    return {
      channel,
      outTradeNo,
      tradeNo: text(raw.tradeNo),
      totalAmount: numberOrNull(raw.totalAmount),
      tradeStatus: text(raw.tradeStatus),
    } as const;
  }
  // Any other channel, or none, has no gateway record to show.
  return null;
}

/**
 * The detail is passed on unparsed, so whoever displays it has to check its shape.
 */
const parseLogEntry = (raw: Raw): FinanceLogEntry => ({
  id: text(raw.id),
  action: text(raw.action),
  operatorName: text(raw.operatorName),
  detail: raw.detail,
  createdAt: text(raw.createdAt),
});

export type PaymentDetail = ReturnType<typeof parsePaymentDetail>;

/**
 * Adds to the list record what only the detail screen needs. The name snapshot makes the result
 * fit for paymentMethodText, which a plain list record is not. The refunds carry just an id and an
 * amount; the full refund has a parser of its own.
 */
export const parsePaymentDetail = (raw: Raw) => ({
  ...parsePayment(raw),
  orderNo: text(raw.orderNo),
  orderId: numberOrNull(raw.orderId),
  advisorName: text(raw.advisorName),
  paidAt: text(raw.paidAt),
  /** The payment type's name on the day of the payment. */
  paymentTypeNameSnapshot: text(raw.paymentTypeNameSnapshot),
  reviewRemark: text(raw.reviewRemark),
  reviewAttachments: parseEvidenceFiles(raw.reviewAttachments),
  voucherImages: texts(raw.voucherImages),
  cards: records(raw.cards).map(parseFinanceCard),
  invoices: records(raw.invoices).map(parseFinanceInvoice),
  refunds: records(raw.refunds).map((refund) => ({ id: num(refund.id), amount: num(refund.amount) })),
  operationLogs: records(raw.operationLogs).map(parseLogEntry),
  gateway: parseGateway(record(raw.gateway)),
});

export type PendingPaymentSummary = ReturnType<typeof parsePendingPayments>;

/** The payments that await review. */
export const parsePendingPayments = (raw: Raw) => ({
  pending: num(raw.pending),
  amount: num(raw.amount),
  channels: records(raw.channels).map((channel) => ({
    name: text(channel.name),
    count: num(channel.count),
    amount: num(channel.amount),
  })),
});

export type PaymentReviewOptions = ReturnType<typeof parseReviewOptions>;

/**
 * The ids under current may be null, for a payment that has no type or seller on record;
 * methodChoices and chosenIn handle that case. A method with a sellerId is bound to that seller,
 * which takes the choice of seller away from the reviewer. For enabled and amountEditable only an
 * explicit false counts, so an answer that leaves them out gives an enabled seller and an editable
 * amount.
 */
export function parseReviewOptions(raw: Raw) {
  const { paymentTypeId, sellerId, provider } = record(raw.current);
  return {
    current: {
      paymentTypeId: numberOrNull(paymentTypeId),
      sellerId: numberOrNull(sellerId),
      provider: text(provider),
    },
    methods: records(raw.methods).map((method) => ({
      id: num(method.id),
      name: text(method.name),
      channel: text(method.channel),
      sellerId: numberOrNull(method.sellerId),
    })),
    sellers: records(raw.sellers).map((seller) => ({
      id: num(seller.id),
      name: text(seller.name),
      storeSeller: strictFlag(seller.storeSeller),
      enabled: seller.enabled !== false,
    })),
    sellerChannels: texts(raw.sellerChannels),
    /** False when the amount was booked at collection. */
    amountEditable: raw.amountEditable !== false,
  };
}
