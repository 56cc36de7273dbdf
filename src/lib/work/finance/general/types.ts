// General receipts: money collected for something that is no booking and no card. Money is in cents.
import { num, numberOrNull, oneFlag, record, text, type Raw } from '@/lib/read/fields';

export interface GeneralReceiptBody {
  generalTypeId: number;
  title: string;
  amount: number;
  advisorId?: number;
  stadiumId?: number;
  memberId?: number;
  remark?: string;
}

export interface FixedQrBody {
  generalTypeId?: number;
  advisorId?: number;
  stadiumId?: number;
}

export interface OfflineCollection {
  paymentTypeId: number;
  sellerId?: number;
  remark?: string;
  voucherImages: string[];
}

export type GeneralType = ReturnType<typeof parseGeneralType>;

export const parseGeneralType = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  enabled: oneFlag(raw.status),
  price: num(raw.price),
  allowEditPrice: oneFlag(raw.allowEditPrice),
});

export type GeneralReceipt = ReturnType<typeof parseGeneralReceipt>;

export const parseGeneralReceipt = (raw: Raw) => ({
  id: num(raw.id),
  receiptNo: text(raw.receiptNo),
  title: text(raw.title),
  amount: num(raw.amount),
  /** 0 waiting for payment, 1 paid, 2 cancelled or, with a payment, refunded; -1 when the backend does not say. */
  status: num(raw.status, -1),
  /** Old records entered by hand have neither payment nor order. */
  paymentId: numberOrNull(raw.paymentId),
  orderId: numberOrNull(raw.orderId),
  refundStatus: numberOrNull(raw.refundStatus),
  generalTypeId: numberOrNull(raw.generalTypeId),
  generalTypeName: text(raw.generalTypeName),
  memberId: numberOrNull(raw.memberId),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  stadiumId: numberOrNull(raw.stadiumId),
  advisorId: numberOrNull(raw.advisorId),
  createdBy: numberOrNull(raw.createdBy),
  remark: text(raw.remark),
  createdAt: text(raw.createdAt),
});

/** A receipt that was just made names its order in a record of its own. */
export function parseNewReceipt(raw: Raw): GeneralReceipt {
  const order = record(raw.order);
  return parseGeneralReceipt({ ...raw, orderId: order.id ?? order.orderId ?? raw.orderId });
}

export type FixedCollectionCode = ReturnType<typeof parseFixedQr>;

export const parseFixedQr = (raw: Raw) => ({
  paymentUrl: text(raw.paymentUrl),
  /** Empty from a server that cannot draw the code. */
  dataUri: text(raw.dataUri),
});
