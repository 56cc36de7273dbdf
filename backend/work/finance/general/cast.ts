// 晨光体育's types, and receipts at 朝阳公园店 by name.

export const GENERAL_TYPE = {
  /** ¥80, which may be changed. */
  stringing: 31,
  /** ¥30, fixed. */
  racketHire: 32,
  /** No price. */
  drinks: 33,
  /** ¥600, fixed. */
  locker: 34,
  stopped: 35,
} as const;

/** Of today, unless it says otherwise. */
export const RECEIPT = {
  waiting: 1901,
  /** By WeChat. */
  paid: 1902,
  /** Of last month, entered by hand. */
  byHand: 1903,
} as const;

export const receiptNoOf = (id: number) => `SK${String(id).padStart(8, '0')}`;
