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
const seenInList = () => seenOn('general-receipts');

export const generalTypes = () => workHttp.getAll('/api/finance/general-types', parseGeneralType);

export const generalReceipts = (query: GeneralReceiptQuery) =>
  workHttp.getAll(RECEIPTS, parseGeneralReceipt, query);

export const createGeneralReceipt = async (body: GeneralReceiptBody) =>
  parseNewReceipt(record(await workHttp.post(RECEIPTS, body, seenInList())));

/** The action is "refund_requested" or "refund_pending" when a refund was asked for instead. */
export async function cancelGeneralReceipt(id: number, reason?: string) {
  const reply = await workHttp.post(`${RECEIPTS}/${id}/cancel`, reason ? { reason } : {}, seenInList());
  return { action: text(record(reply).action) };
}

export const generalFixedQr = async (body: FixedQrBody) =>
  parseFixedQr(record(await workHttp.ask(`${RECEIPTS}/fixed-qr`, body)));

export const generalPaymentOptions = (stadiumId?: number | null) =>
  workHttp.getAll(`${RECEIPTS}/payment-options`, parsePaymentType, { stadiumId });

export const collectGeneralReceipt = (id: number, body: OfflineCollection) =>
  workHttp.post(`${RECEIPTS}/${id}/collect`, body, seenInList());
