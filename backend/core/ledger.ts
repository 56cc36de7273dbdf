// Every purchase is an order of some kind. What holds a court, a place or stock, what a card has left and
// what a report adds up are all read from these three tables.

import { dayOf, HOUR, MINUTE, now } from './clock.ts';
import { openMemberFile } from './memberFiles.ts';
import { at } from './queue.ts';
import { refuse } from './refusal.ts';
import { stores } from './stores.ts';
import { Table } from './table.ts';

export type OrderState = 'unpaid' | 'paid' | 'cancelled' | 'refunded';

export interface Order<Detail = unknown> {
  id: number;
  no: string;
  kind: string;
  state: OrderState;
  memberId: number;
  businessId: number;
  storeId: number;
  title: string;
  /** The list price in cents. */
  amount: number;
  coupon: { id: number; name: string; worth: number } | null;
  createdAt: number;
  payBy: number;
  /** When what was bought takes place; null for goods and cards. */
  period: { startsAt: number; endsAt: number } | null;
  /** Set when the member has to confirm on site that they came. */
  redemption: { by: number; at: number | null } | null;
  /** The advisor whose invite led to the order. */
  advisorId: number | null;
  detail: Detail;
}

/** What was taken off a member card: cents, uses or lessons by its item type; nothing off a time card. */
export interface CardCharge {
  cardId: number;
  itemType: number;
  worth: number;
}

export type Tender = { method: 'wechat' | 'offline' | 'free' } | { method: 'card'; card: CardCharge };

export interface Payment {
  id: number;
  orderId: number;
  method: Tender['method'];
  /** The money that changed hands, in cents: 0 when a card paid. */
  cash: number;
  card: CardCharge | null;
  paidAt: number;
}

export type RefundStage = 'review' | 'processing' | 'done';

export interface Refund {
  id: number;
  orderId: number;
  stage: RefundStage | 'refused';
  reason: string;
  askedAt: number;
  changedAt: number;
}

/** What a subject says about its kind of order. A hook that refuses stops the step. */
export interface KindRules<Detail> {
  /** The kind's own fields in the member's order detail. */
  describe?(order: Order<Detail>): Record<string, unknown>;
  /** Fields that stand beside `detail`, at the top of the order, such as `can_transfer` and `transfer`. */
  topFields?(order: Order<Detail>): Record<string, unknown>;
  /** How a refund that the member asks for now begins. Without it, the kind is not refunded online. */
  refundStage?(order: Order<Detail>): RefundStage;
  beforePay?(order: Order<Detail>): void;
  onPaid?(order: Order<Detail>): void;
  onCancelled?(order: Order<Detail>, why: 'cancelled' | 'timed-out'): void;
  onRefunded?(order: Order<Detail>): void;
}

export type OrderDraft<Detail> = Pick<Order<Detail>, 'memberId' | 'storeId' | 'title' | 'amount' | 'detail'> &
  Partial<Pick<Order, 'id' | 'payBy' | 'period' | 'redemption' | 'advisorId'>>;

export const PAY_WINDOW = 10 * MINUTE;
const PAYOUT_TIME = 2 * MINUTE;

export const orders = new Table<Order>('订单不存在', 5001);
export const payments = new Table<Payment>('支付记录不存在', 7001);
export const refunds = new Table<Refund>('退款记录不存在', 9001);

const kinds = new Map<string, KindRules<unknown>>();

export const refundWatchers: (() => void)[] = [];

export const rulesOf = (order: Order): KindRules<unknown> => kinds.get(order.kind) ?? {};

/** An unpaid or paid order holds what it bought; any other has let it go. */
export const isLive = (order: Order) => order.state === 'unpaid' || order.state === 'paid';

export const amountDue = (order: Order) => Math.max(0, order.amount - (order.coupon?.worth ?? 0));

export const paymentOf = (order: Order) => payments.find((payment) => payment.orderId === order.id);

export const openRefundOf = (order: Order) =>
  refunds.find(
    ({ orderId, stage }) => orderId === order.id && (stage === 'review' || stage === 'processing'),
  );

export const orderOfMember = (orderId: number, memberId: number) =>
  orders.need(orderId, (order) => order.memberId === memberId);

/** Registers a kind of order and answers the typed way to place and read orders of it. */
export function defineOrderKind<Detail>(kind: string, rules: KindRules<Detail>) {
  kinds.set(kind, rules);
  const is = (order: Order): order is Order<Detail> => order.kind === kind;
  return {
    is,
    all: () => orders.all().filter(is),
    live: () => orders.all().filter(is).filter(isLive),
    place(draft: OrderDraft<Detail>): Order<Detail> {
      const order = orders.add({
        kind,
        no: '',
        state: 'unpaid',
        businessId: stores.need(draft.storeId).businessId,
        coupon: null,
        createdAt: now(),
        payBy: now() + PAY_WINDOW,
        period: null,
        redemption: null,
        advisorId: null,
        ...draft,
      });
      order.no = `RV${dayOf(order.createdAt).replaceAll('-', '')}${String(order.id).padStart(6, '0')}`;
      openMemberFile(order.memberId, order.storeId, { advisorId: order.advisorId });
      setPayDeadline(order, order.payBy);
      return order as Order<Detail>;
    },
  };
}

export function setPayDeadline(order: Order, payBy: number): void {
  order.payBy = payBy;
  at(payBy, () => order.state === 'unpaid' && order.payBy === payBy && cancelOrder(order, 'timed-out'));
}

/** Refuses unless the order could be paid right now. */
export function checkPayable(order: Order): void {
  if (order.state === 'paid') refuse('订单已支付，请勿重复支付');
  if (order.state !== 'unpaid') refuse('订单已关闭，请重新下单');
  rulesOf(order).beforePay?.(order);
}

export function payOrder(order: Order, tender: Tender): Payment {
  checkPayable(order);
  const card = tender.method === 'card' ? tender.card : null;
  const cash = card || tender.method === 'free' ? 0 : amountDue(order);
  const payment = payments.add({ orderId: order.id, method: tender.method, cash, card, paidAt: now() });
  order.state = 'paid';
  rulesOf(order).onPaid?.(order);
  return payment;
}

export function cancelOrder(order: Order, why: 'cancelled' | 'timed-out' = 'cancelled'): void {
  if (order.state !== 'unpaid') refuse('当前订单状态不能取消');
  order.state = 'cancelled';
  rulesOf(order).onCancelled?.(order, why);
}

/** Begins a refund: at the stage that the kind's rules give a member, unless the store names one. */
export function refundOrder(order: Order, reason: string, stage?: RefundStage): Refund {
  if (order.state !== 'paid') refuse('当前订单状态不能退款');
  if (openRefundOf(order)) refuse('退款申请已提交，请勿重复申请');
  const first =
    stage ?? rulesOf(order).refundStage?.(order) ?? refuse('该订单不支持线上退款，请联系场馆处理');
  const refund = refunds.add({ orderId: order.id, stage: first, reason, askedAt: now(), changedAt: now() });
  moveRefund(refund, first);
  return refund;
}

export function reviewRefund(refund: Refund, approved: boolean): void {
  if (refund.stage !== 'review') refuse('该退款已处理');
  moveRefund(refund, approved ? 'done' : 'refused');
}

function moveRefund(refund: Refund, stage: Refund['stage']) {
  refund.stage = stage;
  refund.changedAt = now();
  if (stage === 'processing') at(now() + PAYOUT_TIME, () => moveRefund(refund, 'done'));
  if (stage !== 'done') return;
  const order = orders.need(refund.orderId);
  order.state = 'refunded';
  rulesOf(order).onRefunded?.(order);
  for (const watcher of refundWatchers) watcher();
}

/** The rule for anything with a start: automatic up to a day before it, reviewed after that, then closed. */
export function refundStageByStart(order: Order): RefundStage {
  const left = (order.period?.startsAt ?? Infinity) - now();
  if (left <= 0 || order.redemption?.at) refuse('已超过可取消时间');
  if (left < 24 * HOUR) return 'review';
  return paymentOf(order)?.cash ? 'processing' : 'done';
}
