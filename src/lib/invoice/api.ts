import { dayOfSeconds } from '@/lib/format/time';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { ApiError } from '@/lib/http/refusal';
import { SEEN_IN_ORDERS } from '@/lib/orders/seen';
import { num, record, rows, text, type Raw } from '@/lib/read/fields';

import { INVOICE_STATUS_TEXT } from './labels';
import {
  INVOICE_TYPE,
  type PaidRecord,
  type PlatformInvoiceRecord,
  type PlatformInvoiceRequest,
} from './types';

const BASE = '/v1/platform/payment_record';
const PAID = 3;

export async function listPaidRecords(stadiumId: number, offset = 0): Promise<PaidRecord[]> {
  const reply = await http.ask(`${BASE}/list`, {
    stadium_id: stadiumId,
    payment_state: PAID,
    offset,
    number: 30,
  });
  return rows(reply, 'payment', 'list')
    .map((raw) => ({
      paymentId: num(raw.payment_id),
      name: text(raw.payment_name, '消费'),
      amount: num(raw.payment_amount),
      timeText: dayOfSeconds(num(raw.c_time)),
    }))
    .filter(({ paymentId }) => paymentId > 0);
}

function parseInvoice(raw: Raw, askedPaymentId: number): PlatformInvoiceRecord | null {
  const invoiceId = num(raw.invoice_id ?? raw.id);
  if (!invoiceId) return null;
  const status = num(raw.invoice_status ?? raw.status);
  return {
    invoiceId,
    paymentId: num(raw.payment_id ?? raw.paymentId, askedPaymentId),
    status,
    statusText: INVOICE_STATUS_TEXT[status] ?? '',
    invoiceType: num(raw.invoice_type ?? raw.invoiceType, INVOICE_TYPE.ordinary),
    purchaserName: text(raw.purchaser_name ?? raw.title),
    invoiceNo: text(raw.invoice_no ?? raw.invoiceNo),
    invoiceDate: text(raw.invoice_date ?? raw.invoiceDate),
    titleNeedsReview: Boolean(raw.titleNeedsReview),
  };
}

export async function getInvoiceByPayment(
  stadiumId: number,
  paymentId: number,
): Promise<PlatformInvoiceRecord | null> {
  try {
    const reply = record(
      await http.get(`${BASE}/invoice/get${qs({ stadium_id: stadiumId, payment_id: paymentId })}`),
    );
    return parseInvoice(record(reply.invoice ?? reply), paymentId);
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) return null;
    throw error;
  }
}

/** `titleNeedsReview`: the title differs from earlier invoices, so the merchant's finance staff check it first. */
export async function applyInvoice(request: PlatformInvoiceRequest): Promise<{ titleNeedsReview: boolean }> {
  const { paymentIds = [] } = request;
  const body = {
    stadium_id: request.stadiumId,
    ...(paymentIds.length > 1 ? { payment_ids: paymentIds } : { payment_id: request.paymentId }),
    invoice_type: request.invoiceType,
    purchaser_name: request.purchaserName,
    purchaser_number: request.purchaserNumber ?? '',
    purchaser_addr: request.purchaserAddr ?? '',
    purchaser_tel: request.purchaserTel ?? '',
    purchaser_bank: request.purchaserBank ?? '',
    purchaser_bank_no: request.purchaserBankNo ?? '',
    goods_name: request.goodsName ?? '',
    total_price: request.totalPrice,
    remark: request.remark ?? '',
    receiver_email: request.receiverEmail ?? '',
    receiver_phone: request.receiverPhone ?? '',
    title_type: request.titleType,
  };
  const form = qs({ sid: request.stadiumId, paymentId: request.paymentId, amount: request.totalPrice });
  const seen =
    paymentIds.length > 1 ? SEEN_IN_ORDERS : { seenIn: '申请开票', seenAt: `/invoice/apply${form}` as const };
  const reply = await http.post(`${BASE}/invoice/apply`, body, seen);
  return { titleNeedsReview: Boolean(record(reply).titleNeedsReview) };
}
