/*
 * Talks to the general receipt routes: lists types and receipts, creates, revokes and collects a
 * receipt, and fetches a fixed QR code and payment options. Replies that callers use go through
 * the parsers in types. The calls that change a receipt also pass a value from
 * seenOn('general-receipts').
 */
import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';
import type { RangeQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';

import { parsePaymentType } from '../types';
import {
  parseFixedQr,
  parseGeneralReceipt,
  parseGeneralType,
  parseNewReceipt,
  type FixedQrBody,
  type GeneralReceiptBody,
  type OfflineCollection,
} from './types';

interface GeneralReceiptQuery extends RangeQuery {
  generalTypeId?: number;
  advisorId?: number;
  /** A receipt's number. */
  keyword?: string;
}

const RECEIPTS = '/api/finance/general-receipts';
/** Only named, since the list opens with today's receipts. */
const seenInList = () => ({ seenIn: seenOn('general-receipts').seenIn });

export const generalTypes = () => workHttp.getAll('/api/finance/general-types', parseGeneralType);

export const generalReceipts = (query: GeneralReceiptQuery) =>
  workHttp.getAll(RECEIPTS, parseGeneralReceipt, query);

/** No route answers one receipt: it is looked for by its number. */
export async function findReceipt(id: number, receiptNo: string) {
  // The keyword search may return several receipts, so the id decides. No dates are sent, which
  // keeps the search from being tied to a range by this call.
  const receipt = (await generalReceipts({ keyword: receiptNo })).find((each) => each.id === id);
  if (!receipt) throw new Error('收款单不存在，或不在当前门店');
  return receipt;
}

/**
 * Passes on the whole seenOn result, while revoking and collecting pass only its seenIn.
 */
export const createGeneralReceipt = async (body: GeneralReceiptBody) =>
  parseNewReceipt(record(await workHttp.post(RECEIPTS, body, seenOn('general-receipts'))));

/** Revokes a receipt; for one that was paid, the backend files a refund instead. */
export async function cancelGeneralReceipt(id: number, reason?: string) {
  // An empty reason is left out of the body and not sent as empty text.
  const reply = await workHttp.post(`${RECEIPTS}/${id}/cancel`, reason ? { reason } : {}, seenInList());
  // Either action means that a refund was filed; any other reply, one without an action included,
  // counts as a plain revocation.
  return { refundRequested: ['refund_requested', 'refund_pending'].includes(text(record(reply).action)) };
}

export const generalFixedQr = async (body: FixedQrBody) =>
  parseFixedQr(record(await workHttp.ask(`${RECEIPTS}/fixed-qr`, body)));

export const generalPaymentOptions = (stadiumId?: number | null) =>
  workHttp.getAll(`${RECEIPTS}/payment-options`, parsePaymentType, { stadiumId });

export const collectGeneralReceipt = (id: number, body: OfflineCollection) =>
  workHttp.post(`${RECEIPTS}/${id}/collect`, body, seenInList());
