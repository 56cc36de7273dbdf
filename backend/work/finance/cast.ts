// The seeded payments and refunds by name. Unless it says otherwise: at 朝阳公园店, and what waits came in today.

import { PEOPLE, type Person } from '../../core/cast.ts';

/** Sold all the cards here. */
export const ADVISOR = PEOPLE.withNotices;

const customer = (id: number, name: string, gender: 1 | 2, phone: string): Person => ({
  id,
  name,
  gender,
  phone,
  about: 'customer of the front desk',
});

export const CUSTOMER = {
  /** Bought lesson hours with `PAYMENT.transfer`. */
  transferring: customer(661, '沈嘉禾', 2, '13911620457'),
  /** Bought court uses with `PAYMENT.neverCame`. */
  unlucky: customer(662, '顾明远', 1, '13601083392'),
  company: customer(663, '陆承宇', 1, '18610257746'),
  rainedOut: customer(664, '方若琳', 2, '15801394428'),
  movingAway: customer(665, '程思齐', 1, '13520716605'),
  injured: customer(666, '邵雨桐', 2, '18501267713'),
  weekly: customer(667, '严立新', 1, '13701158829'),
  parent: customer(668, '温子晴', 2, '15210943361'),
} as const;

export const PAYMENT = {
  /** ¥4,080 by bank transfer, with a voucher; waits for review. */
  transfer: 6001,
  /** ¥1,380 by bank transfer; waits for review. */
  neverCame: 6002,
  /** Into the group's account, which only finance may confirm; waits for review. */
  forFinanceOnly: 6003,
  /** Cash for a court at 中关村店; waits for review. */
  cashElsewhere: 6004,
  confirmed: 6005,
  rejected: 6006,
  /** By Alipay, for a card that is in use and invoiced. */
  invoiced: 6007,
} as const;

export const REFUND = {
  /** A court paid by WeChat. */
  atStore: 8001,
  /** A court paid in cash; the store has passed it. */
  ofCash: 8002,
  /** Part of a stored-value card, within the rule; waits for finance. */
  ofCard: 8003,
  /** Waits for finance, to be paid into a bank account. */
  toBank: 8004,
  /** Waits for finance, and pays nothing out. */
  noPayout: 8005,
  /** Arrives two minutes after the start. */
  processing: 8006,
  failed: 8007,
  refused: 8008,
  done: 8009,
} as const;
