// The invoices and cards that the details of payments and refunds carry. Money is in cents.
import {
  firstText,
  isRecord,
  num,
  numberOrNull,
  record,
  records,
  strictFlag,
  text,
  type Raw,
} from '@/lib/read/fields';

import { parseEvidenceFiles } from './evidence';

export type FinanceInvoice = ReturnType<typeof parseFinanceInvoice>;

export const parseFinanceInvoice = (raw: Raw) => ({
  id: num(raw.id),
  goodsName: text(raw.goodsName),
  amount: numberOrNull(raw.amount),
  invoiceType: text(raw.invoiceType),
  title: text(raw.title),
  taxNo: text(raw.taxNo),
  /** 1 applied for, 2 issued, 3 rejected. */
  status: num(raw.status),
  invoiceNo: text(raw.invoiceNo),
  rejectReason: text(raw.rejectReason),
});

export const parseInvoiceFiles = (raw: Raw) => ({
  invoiceFiles: parseEvidenceFiles(raw.invoiceFiles),
  /** The only file of older invoices. */
  invoiceUrl: text(raw.invoiceUrl),
});

export type FinanceCard = ReturnType<typeof parseFinanceCard>;

/** Its quantities are in its own unit: lessons or times, yuan, or days. */
export const parseFinanceCard = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  status: numberOrNull(raw.status),
  itemType: num(raw.itemType),
  isGift: strictFlag(raw.isGift),
  salesAmount: numberOrNull(raw.salesAmount),
  surplusAmount: numberOrNull(raw.surplusAmount),
  surplusWorth: numberOrNull(raw.surplusWorth),
  worth: numberOrNull(raw.worth),
  giveWorth: num(raw.giveWorth),
  refundedWorth: num(raw.refundedWorth),
  /** Null when an earlier refund made it impossible to know; undefined when the reply lacks it. */
  purchaseWorth: raw.purchaseWorth === undefined ? undefined : numberOrNull(raw.purchaseWorth),
  buyAt: firstText(raw.buyAt, raw.createdAt),
  usage: records(raw.usage).map((use) => ({
    createdAt: text(use.createdAt),
    title: text(use.title),
    worth: numberOrNull(use.worth),
    amount: numberOrNull(use.amount),
    cancelled: num(use.orderStatus) === 3,
  })),
});

export type RefundCalculation = NonNullable<ReturnType<typeof parseRefundCalculation>>;

export function parseRefundCalculation(raw: unknown) {
  if (!isRecord(raw)) return null;
  const snapshot = record(raw.snapshot);
  const source = record(snapshot.sourceCardSnapshot);
  return {
    card: parseFinanceCard(record(raw.card)),
    hasSnapshot: strictFlag(raw.hasSnapshot),
    /** The quantity handed back, and its value. */
    originalWorth: numberOrNull(snapshot.originalWorth),
    originalAmount: numberOrNull(snapshot.originalAmount),
    penaltyRate: num(snapshot.penaltyRate, 0.2),
    /** The card as it stood at the application. */
    source: {
      worth: numberOrNull(source.worth),
      surplusWorth: numberOrNull(source.surplusWorth),
      surplusAmount: numberOrNull(source.surplusAmount),
    },
    memberCards: Array.isArray(raw.memberCards) ? records(raw.memberCards).map(parseFinanceCard) : null,
  };
}
