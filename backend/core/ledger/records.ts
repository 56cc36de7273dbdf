// The ledger's three tables and what can be read off them. Money is in cents; staff are named by their ids.

import { Table } from '../table.ts';
import type { Channel } from './paymentTypes.ts';

export type OrderState = 'unpaid' | 'paid' | 'cancelled' | 'refunded';

/** The line of business under which the reports count an order. */
export type Line = 'edu' | 'space' | 'play' | 'tournament' | 'other';

/** Whose sale an order is. */
export interface Credit {
  storeId: number;
  advisorId: number | null;
  coachId: number | null;
  /** The sales channel through which the customer came. */
  channelId: number | null;
  /** Where the invite that led to the order was shared. */
  shareChannel: string | null;
  /** The customer had bought nothing from the business before; for a card, no card. */
  isNew: boolean;
}

export interface Order<Detail = unknown, Buyer extends number | null = number | null> {
  id: number;
  no: string;
  kind: string;
  /** Null when the money is a member's or an independent coach's: the store is then only the place. */
  line: Line | null;
  state: OrderState;
  /** Null for a walk-in customer. */
  memberId: Buyer;
  /** 0 for an order without a line, so that no business's staff find it. */
  businessId: number;
  storeId: number;
  title: string;
  /** The list price. */
  amount: number;
  coupon: { id: number; name: string; worth: number } | null;
  /** Taken off by staff. It and a coupon replace each other. */
  discount: number;
  /** Shared by the orders of one weekly booking. */
  batchId: number | null;
  createdAt: number;
  /** Null when the member ordered. */
  createdBy: number | null;
  remark: string;
  payBy: number;
  paysAtStore: boolean;
  /** When what was bought takes place; null for goods and cards. */
  period: { startsAt: number; endsAt: number } | null;
  /** The earliest start that it ever had, once it was moved. */
  firstStart?: number;
  /** For seats in a lesson or play: what a card that counts uses or lessons is charged by. */
  usage: { seats: number; lessonUnits: number } | null;
  /** Set when the member has to confirm on site that they came. */
  handIn: { by: number; at: number | null } | null;
  credit: Credit;
  detail: Detail;
}

export type MemberOrder<Detail = unknown> = Order<Detail, number>;

export interface CardCharge {
  cardId: number;
  itemType: number;
  /** Cents, uses or lessons by the item type; nothing off a time card. */
  worth: number;
  /** The share of the card's price that this worth stands for. */
  value: number;
}

export interface Attachment {
  name: string;
  url: string;
}

export interface PaymentReview {
  state: 'pending' | 'confirmed' | 'rejected';
  /** Who may decide; when empty, anybody with the right. */
  reviewerIds: number[];
  by: number | null;
  at: number | null;
  remark: string;
  attachments: Attachment[];
}

/** One attempt to pay an order. Of an order's attempts at most one is ever paid. */
export interface Payment {
  id: number;
  orderId: number;
  state: 'waiting' | 'paid' | 'closed';
  typeId: number | null;
  /** As the type was called then. */
  typeName: string;
  channel: Channel | 'card' | 'free';
  /** The company that received the money; null when no business did. */
  sellerId: number | null;
  /** The money that changes hands: 0 when a card pays. */
  cash: number;
  /** What the channel keeps of it. */
  fee: number;
  card: CardCharge | null;
  txnNo: string;
  remark: string;
  /** Pictures that show the money received. */
  vouchers: string[];
  takenBy: number | null;
  /** Only staff say that the money came: whatever the channel, it counts as offline. */
  byHand?: boolean;
  /** Null unless it was taken offline. */
  review: PaymentReview | null;
  createdAt: number;
  paidAt: number | null;
}

export type PaidPayment = Payment & { paidAt: number };

/** The stages that a refund passes in this order. It may begin at any of them. */
export type RefundStage = 'store' | 'finance' | 'processing' | 'done';

export interface RefundReview {
  approved: boolean;
  by: number | null;
  at: number;
  remark: string;
}

/** Back the way it came, or only recorded because it was paid back by hand. */
export type RefundMethod = { via: 'original' } | { via: 'offline'; channel: string; day: string };

/** How a card stood when a part of it was handed back. */
interface CardSnapshot {
  cardId: number;
  worth: number;
  worthLeft: number;
  valueLeft: number;
  penaltyRate: number;
}

export interface Refund {
  id: number;
  orderId: number;
  paymentId: number;
  stage: RefundStage | 'refused' | 'failed' | 'withdrawn';
  kind: 'actual' | 'special' | 'none' | 'transfer_stadium' | 'transfer_project';
  /** What goes back. A card's charge is no money: it returns to the card when its order is refunded. */
  amount: number;
  /** What the business keeps. */
  fee: number;
  /** What is taken off the card of `snapshot`. */
  worth: number;
  snapshot: CardSnapshot | null;
  path: 'original' | 'bank';
  bank: Record<'accountName' | 'phone' | 'bankName' | 'bankBranch' | 'bankAccount', string> | null;
  reason: string;
  attachments: Attachment[];
  /** Null when the member asked. */
  appliedBy: number | null;
  askedAt: number;
  storeReview: RefundReview | null;
  financeReview: RefundReview | null;
  method: RefundMethod | null;
  /** Why the payout failed. */
  failure: string;
  /** When the payout arrived or failed. */
  completedAt: number | null;
}

export const orders = new Table<Order>('订单不存在', 5001);
export const payments = new Table<Payment>('支付记录不存在', 7001);
export const refunds = new Table<Refund>('退款记录不存在', 9001);

const ordersByMember = orders.index((order) => order.memberId);
const ordersByBatch = orders.index((order) => order.batchId);
const paymentsByOrder = payments.index((payment) => payment.orderId);
const refundsByOrder = refunds.index((refund) => refund.orderId);

export const ordersOfMember = (memberId: number) => ordersByMember(memberId) as MemberOrder[];

export const orderOfMember = (orderId: number, memberId: number) =>
  orders.need(orderId, (order) => order.memberId === memberId) as MemberOrder;

/** An unpaid or paid order holds what it bought; any other has let it go. */
export const isLive = (order: Order) => order.state === 'unpaid' || order.state === 'paid';

export const offerOn = (order: Pick<Order, 'coupon' | 'discount'>) => order.coupon?.worth ?? order.discount;

export const amountDue = (order: Order) => Math.max(0, order.amount - offerOn(order));

/** What is still to be paid of the order's batch. An order outside any is a batch of one. */
export const unpaidOfBatch = (order: Order) =>
  (order.batchId === null ? [order] : ordersByBatch(order.batchId)).filter(({ state }) => state === 'unpaid');

export const isPaid = (payment: Payment): payment is PaidPayment => payment.state === 'paid';

export const attemptsOf = (order: Order) => paymentsByOrder(order.id);

/** The attempt that succeeded. It stays paid when the order is refunded. */
export const paymentOf = (order: Order) => attemptsOf(order).find(isPaid);

/** The attempt that finance found never to have arrived. */
export const rejectedPaymentOf = (order: Order) =>
  attemptsOf(order).find(({ review }) => review?.state === 'rejected');

/** What the order came to: what was due, unless finance found that another amount had arrived. */
export function amountCharged(order: Order): number {
  const payment = paymentOf(order);
  return payment?.review ? payment.cash : amountDue(order);
}

export const awaitsReview = (payment: Payment) => payment.review?.state === 'pending';

export const refundsOf = (order: Order) => refundsByOrder(order.id);

/** It waits for the business: after a payout that failed, for finance to try again. */
export const isInReview = ({ stage }: Refund) =>
  stage === 'store' || stage === 'finance' || stage === 'failed';

export const isOpen = (refund: Refund) => isInReview(refund) || refund.stage === 'processing';

export const openRefundOf = (order: Order) => refundsOf(order).find(isOpen);

/** Whether the member gets the money. */
export const paysOut = ({ kind }: Pick<Refund, 'kind'>) => kind === 'actual' || kind === 'special';

/** A transfer leaves the store too: it comes in again where it pays for something new. */
export const leavesStore = ({ kind }: Pick<Refund, 'kind'>) => kind !== 'none';

export const doneRefundsOf = (order: Order) => refundsOf(order).filter(({ stage }) => stage === 'done');

/** The order's money that has not been given back. */
export const refundableOf = (order: Order) =>
  doneRefundsOf(order).reduce((left, { amount }) => left - amount, paymentOf(order)?.cash ?? 0);
