/*
 * Turns raw purchases and inventory tasks into the shapes that the supplies calls return and the
 * supplies rules read.
 */
import { num, parseNamed, strictFlag, text, type Raw } from '@/lib/read/fields';

export type HrPurchase = ReturnType<typeof parsePurchase>;

/**
 * The status is a number matched against the codes in the rules; the amount is in cents.
 */
export const parsePurchase = (raw: Raw) => ({
  id: num(raw.id),
  status: num(raw.status),
  quantity: num(raw.quantity),
  received: num(raw.received),
  amount: num(raw.amount),
  reason: text(raw.reason),
  /** The approver's. */
  remark: text(raw.remark),
});

export type InventoryTask = ReturnType<typeof parseInventoryTask>;

/**
 * lowStock and countDue are read as sent and not worked out from stock and minimum, so the filters
 * follow the backend.
 */
export const parseInventoryTask = (raw: Raw) => ({
  ...parseNamed(raw),
  stock: num(raw.stock),
  unit: text(raw.unit),
  minimum: num(raw.minimum),
  lowStock: strictFlag(raw.lowStock),
  countDue: strictFlag(raw.countDue),
  lastCountAt: text(raw.lastCountAt),
});
