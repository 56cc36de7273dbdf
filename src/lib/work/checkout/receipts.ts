// Printing an order's receipt on one of the store's printers.
import { num, numberOrNull, optionalFlag, text, type Raw } from '@/lib/read/fields';

/** The id that goes with a kind is the order's, but a general receipt's and a member card's own. */
export type ReceiptKind = 'play' | 'schedule' | 'space' | 'general' | 'card';

export type ReceiptPrinter = ReturnType<typeof parsePrinter>;

export const parsePrinter = (raw: Raw) => ({ id: num(raw.id), name: text(raw.name) });

type PrintReply = ReturnType<typeof parsePrintReply>;

export const parsePrintReply = (raw: Raw) => ({
  /** False: the task is recorded, but the printer is not connected yet. */
  providerConfigured: optionalFlag(raw.providerConfigured),
  status: numberOrNull(raw.status),
  message: text(raw.message),
});

const PRINTED = 2;

export const receiptPrinterStorageKey = (businessId?: number | null, stadiumId?: number | null) =>
  `work_receipt_printer:${businessId ?? 0}:${stadiumId ?? 0}`;

export function parseRememberedPrinter(stored?: string | null): number | null {
  const id = Number(stored);
  return Number.isSafeInteger(id) && id > 0 ? id : null;
}

export const defaultReceiptPrinter = (
  printers: readonly Pick<ReceiptPrinter, 'id'>[] | null | undefined,
  rememberedId: number | null,
) => printers?.find(({ id }) => id === rememberedId)?.id ?? null;

/** General receipts count their statuses from 0, orders from 1. */
export function receiptPrintable(kind: ReceiptKind, status?: number | null) {
  const unpaid = kind === 'general' ? 0 : 1;
  return { show: status === unpaid || status === unpaid + 1, pending: status === unpaid };
}

export function receiptPrintNotice(reply?: Partial<PrintReply> | null): { title: string; text: string } {
  if (reply?.providerConfigured === false) {
    return {
      title: '还打印不出来',
      text: '打印任务已经记下，但这家门店的小票打印机还没接好，请联系管理员在网页后台「智能设备」里检查打印机。',
    };
  }
  if (reply?.status === PRINTED) return { title: '已打印', text: '小票已经发到打印机。' };
  return { title: '已发送', text: reply?.message || '打印任务已发送，请留意打印机出纸。' };
}
