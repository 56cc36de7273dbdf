// The ledger knows no subject. Subjects tell it how their orders behave, and it tells them what happened.

import type { Line, Order, Refund, RefundStage } from './records.ts';

export type CancelReason = 'cancelled' | 'timed-out' | 'rejected';

/** Each is called once the step has been taken, and so must not refuse. */
export interface OrderHooks<O> {
  onPlaced?(order: O): void;
  /** Also for money that finance has yet to find: from here on the order holds its court or seat. */
  onPaid?(order: O): void;
  /** The money is certain: right after `onPaid`, or once an offline payment has passed its review. */
  onConfirmed?(order: O): void;
  /** An order that was `rejected` had been paid. */
  onCancelled?(order: O, why: CancelReason): void;
  /** For every refund that is done. After one in part the order is still paid. */
  onRefunded?(order: O, refund: Refund): void;
  /** The refund now waits for the store or for finance: called for each of the two, and when a payout has failed. */
  onRefundWaits?(order: O, refund: Refund): void;
  /** The store or finance has said no, and the order stands as it was. */
  onRefundRefused?(order: O, refund: Refund): void;
  /** The store or finance is about to say yes, perhaps to a refund that was refused before. May refuse. */
  beforeRefundApproved?(order: O, refund: Refund): void;
}

export interface KindRules<Detail, Buyer extends number | null = number> extends OrderHooks<
  Order<Detail, Buyer>
> {
  /** The business line of its orders, unless an order is placed with another. */
  line: Line | null;
  /** The type that members are told, where it is that of another kind. */
  type?: string;
  /** The kind's own fields in the member's order detail. */
  describe?(order: Order<Detail, Buyer>): Record<string, unknown>;
  /** Fields that stand beside `detail`, at the top of the order, such as `can_transfer` and `transfer`. */
  topFields?(order: Order<Detail, Buyer>): Record<string, unknown>;
  /** Each court with its own hours, where they differ from the order's period. */
  ownHours?(order: Order<Detail, Buyer>): string | undefined;
  /** Whether what it pays for was ended before its time. */
  endedEarly?(order: Order<Detail, Buyer>): boolean;
  /** May refuse a payment. */
  beforePay?(order: Order<Detail, Buyer>): void;
  /** Its amount is booked when it is paid, so the review cannot correct it. */
  fixedAmount?: boolean;
  /** How a refund that the member asks for now begins; may refuse. Without it, the kind is not refunded online. */
  refundStage?(order: Order<Detail, Buyer>): RefundStage;
  /** Whether the buyer keeps something after this refund. Without an answer they do while money is left. */
  leavesRest?(order: Order<Detail, Buyer>, refund: Refund): boolean | undefined;
}

export const kinds = new Map<string, KindRules<unknown, number | null>>();
const watchers: OrderHooks<Order>[] = [];

export function rulesOf(order: Order): KindRules<unknown, number | null> {
  const rules = kinds.get(order.kind);
  if (!rules) throw new Error(`No subject defines orders of kind ${order.kind}`);
  return rules;
}

/** For a subject that follows orders of kinds not its own. It hears of a step after the order's own subject. */
export function watchLedger(hooks: OrderHooks<Order>): void {
  watchers.push(hooks);
}

/** The order's own subject first, then those that watch. */
export function tell(order: Order, news: (listener: OrderHooks<Order>) => void): void {
  news(rulesOf(order));
  watchers.forEach(news);
}
