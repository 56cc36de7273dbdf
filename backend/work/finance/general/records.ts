// General receipts: money for something that is no booking and no card.

import { DAY, dayOf, now } from '../../../core/clock.ts';
import { defineOrderKind, type Order } from '../../../core/ledger.ts';
import { Table } from '../../../core/table.ts';
import { receiptNoOf } from './cast.ts';

export interface GeneralType {
  id: number;
  businessId: number;
  name: string;
  /** 0 for none. */
  price: number;
  priceIsFixed: boolean;
  enabled: boolean;
}

export interface GeneralReceipt {
  id: number;
  no: string;
  storeId: number;
  /** Null when a fixed code without a type was paid. */
  typeId: number | null;
  title: string;
  amount: number;
  memberId: number | null;
  advisorId: number | null;
  remark: string;
  createdBy: number | null;
  createdAt: number;
  /** Its state is the order's. An old record that was entered by hand has none, and can only be `revoked`. */
  order: Order | null;
  revoked: boolean;
}

export type ReceiptDraft = Pick<GeneralReceipt, 'storeId' | 'typeId' | 'title' | 'amount'> &
  Partial<Pick<GeneralReceipt, 'id' | 'memberId' | 'advisorId' | 'remark' | 'createdBy'>>;

/** Nothing is held for it, so it may wait. */
const PAY_WINDOW = 365 * DAY;

export const generalTypes = new Table<GeneralType>('收款类别不存在或已停用', 31);
export const generalReceipts = new Table<GeneralReceipt>('收款单不存在', 2001);

export const generalTypesOf = generalTypes.index(({ businessId }) => businessId);
export const receiptsNumbered = generalReceipts.index(({ no }) => no);

const receiptsByDay = generalReceipts.index(({ storeId, createdAt }) => `${storeId} ${dayOf(createdAt)}`);

export const receiptsOn = (storeId: number, day: string) => receiptsByDay(`${storeId} ${day}`);

export const generalOrders = defineOrderKind<{ typeId: number | null }, number | null>('general', {
  line: 'other',
});

/** Without an order. */
export function recordByHand(draft: ReceiptDraft): GeneralReceipt {
  const blank = { memberId: null, advisorId: null, remark: '', createdBy: null };
  const receipt = generalReceipts.add({
    ...blank,
    ...draft,
    no: '',
    createdAt: now(),
    order: null,
    revoked: false,
  });
  return generalReceipts.update(receipt, { no: receiptNoOf(receipt.id) });
}

/** Unchecked. */
export function placeGeneralReceipt(draft: ReceiptDraft): GeneralReceipt & { order: Order } {
  const receipt = recordByHand(draft);
  const { storeId, typeId, title, amount, memberId, advisorId, remark, createdBy } = receipt;
  const order = generalOrders.place({
    storeId,
    title,
    amount,
    memberId,
    remark,
    createdBy,
    credit: { advisorId },
    payBy: now() + PAY_WINDOW,
    detail: { typeId },
  });
  return Object.assign(receipt, { order });
}
