/*
 * Reads payments and their reference lists from the finance routes and sends the reviewer's
 * decisions. Reads hand the client a parser, so callers receive typed records and not raw answers.
 * The two decisions post a body and share one set of options.
 */
import { workHttp } from '@/lib/http/workClient';
import type { DateBasis, PageQuery, RangeQuery, StoreQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';
import { ATTACHMENT_READ_TIMEOUT_MS } from '@/lib/work/kit/attachments';

import { parseInvoiceFiles } from './details';
import {
  parsePayment,
  parsePaymentDetail,
  parsePendingPayments,
  parseReviewOptions,
  type PaymentRejection,
  type PaymentReview,
} from './payment';
import { parseMethodName, parsePaymentType } from './types';

export interface PaymentQuery extends RangeQuery, PageQuery {
  /**
   * Left undefined for the legacy basis, which is never sent by name.
   */
  dateBasis?: DateBasis;
  advisorId?: number;
  paymentTypeId?: number;
  provider?: string;
  /**
   * May hold several names joined by commas; paymentQuery then leaves out the single method.
   */
  methodName?: string;
  reviewStatus?: string;
  keyword?: string;
  cardKind?: string;
  orderType?: string;
  orderTypes?: string;
  status?: string;
}

const PAYMENTS = '/api/finance/payments';

/**
 * A function, so that seenOn runs at each decision and not once when the module loads.
 */
const decided = () => ({ repeatable: true, ...seenOn('payments', 'store-payments') });

export const payments = (query: PaymentQuery) => workHttp.getList(PAYMENTS, parsePayment, query);

export const paymentInfo = (id: number) => workHttp.getOne(`${PAYMENTS}/${id}/info`, parsePaymentDetail);

/** The same record, with time for its inline pictures to arrive. */
export const paymentInfoWithFiles = (id: number) =>
  workHttp.getOne(
    `${PAYMENTS}/${id}/info`,
    parsePaymentDetail,
    {},
    { timeoutMs: ATTACHMENT_READ_TIMEOUT_MS },
  );

/**
 * Takes the invoice's id, not the payment's: invoices have a route outside the payments path.
 */
export const invoiceFiles = (invoiceId: number) =>
  workHttp.getOne(`/api/finance/invoices/${invoiceId}`, parseInvoiceFiles);

export const paymentsPendingCount = (query?: StoreQuery) =>
  workHttp.getOne(`${PAYMENTS}/pending-count`, parsePendingPayments, query);

export const paymentReviewOptions = (id: number) =>
  workHttp.getOne(`${PAYMENTS}/${id}/review-options`, parseReviewOptions);

/**
 * The body comes from reviewBody, where undefined marks a value that the reviewer left as it was.
 */
export const reviewPayment = (id: number, body: PaymentReview) =>
  workHttp.post(`${PAYMENTS}/${id}/review`, body, decided());

export const rejectPaymentReview = (id: number, body: PaymentRejection) =>
  workHttp.post(`${PAYMENTS}/${id}/reject-review`, body, decided());

export const paymentTypeOptions = () =>
  workHttp.getAll('/api/finance/payment-type-options', parsePaymentType);

export const paymentMethodNames = () => workHttp.getAll('/api/finance/payment-method-names', parseMethodName);
