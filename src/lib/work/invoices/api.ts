/*
 * Wraps the invoice endpoints for finance and member cards as typed functions over workHttp. The
 * reads pass their replies through parsers from types, so callers work with parsed values and not
 * raw JSON. A request is filed with applyInvoice and then settled by id through confirmInvoice or
 * rejectInvoice, which share the options built by decided.
 */
import { workHttp, workQs, type PagedList } from '@/lib/http/workClient';
import { num, record, rows } from '@/lib/read/fields';
import type { PageQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';

import type { InvoiceQuery } from './filters';
import type { InvoiceBody } from './form';
import {
  parseCardInvoiceInfo,
  parseInvoiceReceipt,
  parseInvoiceRequest,
  parseListedInvoice,
  parseInvoiceSummary,
  parseTitleSuggestion,
  type ListedInvoice,
} from './types';

export interface InvoiceConfirmation {
  /** The picture of the issued invoice, inline. */
  invoiceUrl: string;
  invoiceDate: string;
  invoiceNo?: string;
  sellerId?: number;
  /**
   * Sent even when false, whereas titleConfirmed and ignoreQuota are either true or left out.
   */
  orderAssociationConfirmed: boolean;
  titleConfirmed?: true;
  ignoreQuota?: true;
  invoiceRemark?: string;
}

const INVOICES = '/api/finance/invoices';

/**
 * A function, so that each confirmation or rejection gets a fresh options object.
 */
const decided = () => ({ repeatable: true, ...seenOn('invoices') });

export const cardInvoicePayments = (cardId: number) =>
  workHttp.getOne(`/api/cards/member-cards/${cardId}/invoice-payments`, parseCardInvoiceInfo);

export const cardInvoice = (cardId: number, invoiceId: number) =>
  workHttp.getOne(`/api/cards/member-cards/${cardId}/invoices/${invoiceId}`, parseInvoiceRequest);

export const paymentInvoicePayments = (paymentIds: number | string) =>
  workHttp.getOne(`${INVOICES}/payment-progress`, parseCardInvoiceInfo, { paymentIds });

/**
 * Not marked repeatable, unlike the decisions below: the advice sends the user to check the detail
 * page before filing again.
 */
export const applyInvoice = async (body: InvoiceBody) =>
  parseInvoiceReceipt(
    record(
      await workHttp.post(INVOICES, body, {
        advice: '请先看看详情页的「发票」一栏，再决定是否重新提交。',
      }),
    ),
  );

export const titleSuggestions = (query: Partial<InvoiceQuery>) =>
  workHttp.getAll(`${INVOICES}/title-suggestions`, parseTitleSuggestion, query);

/**
 * The list and its total sit side by side in the reply, so they are read separately: each row goes
 * through parseListedInvoice and the total through num.
 */
export async function invoices(query: InvoiceQuery & PageQuery): Promise<PagedList<ListedInvoice>> {
  const reply = record(await workHttp.get(INVOICES + workQs(query)));
  return { list: rows(reply, 'list', 'rows').map(parseListedInvoice), total: num(reply.total) };
}

export const invoiceSummary = (query: InvoiceQuery | { month: string }) =>
  workHttp.getOne(`${INVOICES}/summary`, parseInvoiceSummary, query);

export const invoice = (id: number) => workHttp.getOne(`${INVOICES}/${id}`, parseInvoiceRequest);

/**
 * The id in the path says everything, so the body is empty.
 */
export const urgeInvoice = (id: number) =>
  workHttp.post(`${INVOICES}/${id}/urge`, {}, { repeatable: 'by hand' });

export const confirmInvoice = (id: number, body: InvoiceConfirmation) =>
  workHttp.post(`${INVOICES}/${id}/confirm`, body, decided());

export const rejectInvoice = (id: number, reason: string) =>
  workHttp.post(`${INVOICES}/${id}/reject`, { reason }, decided());

/** A null quota removes the month's own setting. */
export const setInvoiceQuota = (sellerId: number, quota: number | null, month: string) =>
  workHttp.put(`/api/finance/sellers/${sellerId}/invoice-quota`, { quota, month });
