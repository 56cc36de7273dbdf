// Invoices as the staff routes send them. Money is in cents; a missing text is empty.
import type { InvoiceTitleMismatch } from '@/lib/invoice/party';
import {
  num,
  numberOrNull,
  record,
  recordOrNull,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { sentMoment } from '@/lib/work/kit/dates';

/** Undefined when the reply lacks it; null when the reply says that there is none. */
const reported = <T>(value: unknown, parse: (raw: Raw) => T) =>
  value === undefined ? undefined : recordOrNull(value, parse);

export type InvoiceablePayment = ReturnType<typeof parseInvoiceablePayment>;

export const parseInvoiceablePayment = (raw: Raw) => ({
  paymentId: num(raw.paymentId),
  memberId: numberOrNull(raw.memberId),
  amount: num(raw.amount),
  invoiceableAmount: num(raw.invoiceableAmount),
  refundedAmount: num(raw.refundedAmount),
  /** Why it cannot be invoiced. */
  block: text(raw.block) || null,
  /** Its latest application. */
  invoice: recordOrNull(raw.invoice, (invoice) => ({
    id: num(invoice.id),
    status: num(invoice.status),
    amount: num(invoice.amount),
    title: text(invoice.title),
    invoiceDate: text(invoice.invoiceDate),
    rejectReason: text(invoice.rejectReason),
  })),
  title: text(raw.title),
  kind: text(raw.kind),
  paymentTypeName: text(raw.paymentTypeName),
  provider: text(raw.provider),
  paidAt: sentMoment(raw.paidAt),
  /** Set when it paid for the card that a renewal replaced. */
  originCardName: text(raw.originCardName),
  cardCount: num(raw.cardCount),
  sellerName: text(raw.sellerName),
  regionName: text(raw.regionName),
  stadiumName: text(raw.stadiumName),
});

export type CardInvoiceInfo = ReturnType<typeof parseCardInvoiceInfo>;

export const parseCardInvoiceInfo = (raw: Raw) => ({
  payments: records(raw.payments).map(parseInvoiceablePayment),
  /** Payments that other stores took. */
  hiddenCount: num(raw.hiddenCount),
});

export type InvoiceReceipt = ReturnType<typeof parseInvoiceReceipt>;

export const parseInvoiceReceipt = (raw: Raw) => ({
  reviewerName: text(raw.reviewerName),
  titleNeedsReview: strictFlag(raw.titleNeedsReview),
});

export type InvoiceTitleSuggestion = ReturnType<typeof parseTitleSuggestion>;

export const parseTitleSuggestion = (raw: Raw) => ({
  title: text(raw.title),
  taxNo: text(raw.taxNo),
  count: num(raw.count),
});

export type InvoiceFlowStep = ReturnType<typeof parseFlowStep>;

const parseFlowStep = (raw: Raw) => ({
  key: text(raw.key),
  title: text(raw.title),
  state: text(raw.state),
  who: text(raw.who),
  at: sentMoment(raw.at),
  note: text(raw.note),
  events: records(raw.events).map((event) => ({ at: sentMoment(event.at), text: text(event.text) })),
});

export type InvoiceMergeItem = ReturnType<typeof parseMergeItem>;

const parseMergeItem = (raw: Raw) => ({
  orderId: numberOrNull(raw.orderId),
  orderNo: text(raw.orderNo),
  orderTitle: text(raw.orderTitle),
  stadiumName: text(raw.stadiumName),
  businessDate: text(raw.businessDate),
  paidAt: sentMoment(raw.paidAt),
  amount: num(raw.amount),
});

export type InvoiceOrder = ReturnType<typeof parseOrder>;

const parseOrder = (raw: Raw) => ({
  title: text(raw.title),
  amount: numberOrNull(raw.amount),
  orderNo: text(raw.orderNo),
  orderType: text(raw.orderType),
  status: numberOrNull(raw.status),
  stadiumName: text(raw.stadiumName),
  createdAt: sentMoment(raw.createdAt),
  businessDate: text(raw.businessDate),
});

export type InvoicePayment = ReturnType<typeof parsePayment>;

const parsePayment = (raw: Raw) => ({
  id: numberOrNull(raw.id),
  amount: numberOrNull(raw.amount),
  status: numberOrNull(raw.status),
  paymentTypeName: text(raw.paymentTypeName),
  provider: text(raw.provider),
  paidAt: sentMoment(raw.paidAt),
  providerTxnId: text(raw.providerTxnId),
  refundedAmount: num(raw.refundedAmount),
});

const parseSeller = (raw: Raw) => ({
  id: numberOrNull(raw.id),
  name: text(raw.name),
  taxNo: text(raw.taxNo),
  address: text(raw.address),
  bankName: text(raw.bankName),
  account: text(raw.account),
});

const parseTitleCheck = (raw: Raw) => ({
  mismatch: recordOrNull(raw.mismatch, ({ titles, taxNos }): InvoiceTitleMismatch => ({
    historyTitles: texts(titles),
    historyTaxNos: texts(taxNos),
  })),
  error: text(raw.error),
});

export type ListedInvoice = ReturnType<typeof parseListedInvoice>;

export const parseListedInvoice = (raw: Raw) => ({
  id: num(raw.id),
  /** 1 applied for, 2 issued, 3 rejected. */
  status: num(raw.status),
  createdAt: text(raw.createdAt),
  amount: numberOrNull(raw.amount),
  mergeCount: num(raw.mergeCount),
  invoiceType: text(raw.invoiceType),
  title: text(raw.title),
  taxNo: text(raw.taxNo),
  goodsName: text(raw.goodsName),
  sellerId: numberOrNull(raw.sellerId),
  sellerName: text(raw.sellerName),
  /** Who holds it now, and what they are to do. */
  flowNode: recordOrNull(raw.flowNode, (node) => ({ handler: text(node.handler), text: text(node.text) })),
  reviewerId: numberOrNull(raw.reviewerId),
  reviewerName: text(raw.reviewerName),
  reviewerUnavailable: strictFlag(raw.reviewerUnavailable),
  unavailableReviewerName: text(raw.unavailableReviewerName),
  rejectReason: text(raw.rejectReason),
  invoiceNo: text(raw.invoiceNo),
  invoiceDate: text(raw.invoiceDate),
});

export type InvoiceRequest = ReturnType<typeof parseInvoiceRequest>;

export const parseInvoiceRequest = (raw: Raw) => ({
  ...parseListedInvoice(raw),
  byMember: raw.applySource === 'member',
  appliedByName: text(raw.appliedByName),
  member: { name: text(record(raw.member).name), phone: text(record(raw.member).phone) },
  order: reported(raw.order, parseOrder),
  payment: reported(raw.payment, parsePayment),
  mergeItems: records(raw.mergeItems).map(parseMergeItem),

  regPhone: text(raw.regPhone),
  regAddress: text(raw.regAddress),
  bankName: text(raw.bankName),
  bankAccount: text(raw.bankAccount),
  remark: text(raw.remark),
  receiverName: text(raw.receiverName),
  receiverEmail: text(raw.receiverEmail),
  receiverPhone: text(raw.receiverPhone),
  seller: parseSeller(record(raw.seller)),

  progress: records(raw.progress).map(parseFlowStep),
  handlingBlock: text(raw.handlingBlock),
  selfReviewBlocked: strictFlag(raw.selfReviewBlocked),
  requiresOrderReview: strictFlag(raw.requiresOrderReview),
  titleCheck: parseTitleCheck(record(raw.titleCheck)),

  invoiceRemark: text(raw.invoiceRemark),
  invoiceCode: text(raw.invoiceCode),
  checkCode: text(raw.checkCode),
  /** Null when the backend does not list them. */
  invoiceFiles: Array.isArray(raw.invoiceFiles)
    ? records(raw.invoiceFiles).map((file) => ({ name: text(file.name), url: text(file.url) }))
    : null,
  invoiceUrl: text(raw.invoiceUrl),
});

export type SellerInvoiceQuota = ReturnType<typeof parseSellerQuota>;

const parseSellerQuota = (raw: Raw) => ({
  sellerId: num(raw.sellerId),
  name: text(raw.name),
  enabled: num(raw.status) === 1,
  /** 0 means no limit. */
  quota: Math.max(0, num(raw.quota)),
  /** "month" when it was set for this very month, "carry" when for an earlier one. */
  quotaSource: text(raw.quotaSource) || 'default',
  issued: num(raw.issued),
  pending: num(raw.pending),
  remaining: numberOrNull(raw.remaining),
  exceeded: strictFlag(raw.exceeded),
});

const parseTotal = (raw: Raw) => ({ count: num(raw.count), amount: num(raw.amount) });

export type InvoiceSellerTotal = ReturnType<typeof parseSellerTotal>;

const parseSellerTotal = (raw: Raw) => ({
  ...parseTotal(raw),
  sellerId: numberOrNull(raw.sellerId),
  name: text(raw.name),
});

export type InvoiceSummary = ReturnType<typeof parseInvoiceSummary>;

export const parseInvoiceSummary = (raw: Raw) => ({
  total: parseTotal(record(raw.total)),
  sellerTotals: records(raw.sellerTotals).map(parseSellerTotal),
  sellers: records(raw.sellers).map(parseSellerQuota),
  quotaVisible: strictFlag(raw.quotaVisible),
});

/** Names a seller by the list of sellers, else by the name that the record carries. */
export type SellerLabel = (sellerId: number | null, name?: string) => string;
