/*
 * Places orders, changes their price or pay deadline while they are unpaid, and cancels them. A
 * kind registered through `defineOrderKind` places its orders through `placeOrder`, which stores
 * the order, queues its closing and only then tells the kind's listeners. Price changes and
 * cancellation share `closeAttempts`, so that a waiting payment does not outlive the amount or the
 * order it was opened for.
 */
import { dayOf, MINUTE, now } from '../clock.ts';
import { openMemberFile } from '../memberFiles.ts';
import { at } from '../queue.ts';
import { refuse } from '../refusal.ts';
import { stores } from '../stores.ts';
import { kinds, tell, type CancelReason, type KindRules } from './kinds.ts';
import {
  amountDue,
  attemptsOf,
  isLive,
  orders,
  ordersOfMember,
  payments,
  type Credit,
  type Order,
} from './records.ts';

export const PAY_WINDOW = 10 * MINUTE;

type Needed = 'memberId' | 'storeId' | 'title' | 'amount' | 'detail';
type Optional =
  | 'id'
  | 'line'
  | 'discount'
  | 'batchId'
  | 'createdBy'
  | 'remark'
  | 'payBy'
  | 'paysAtStore'
  | 'period'
  | 'usage'
  | 'handIn';

export type OrderDraft<Detail, Buyer extends number | null = number> = Pick<Order<Detail, Buyer>, Needed> &
  Partial<Pick<Order, Optional>> & { credit?: Partial<Credit> };

let lastBatchId = 0;

export const newBatchId = () => (lastBatchId += 1);

/**
 * Only an order still in state `paid` counts, so someone whose earlier orders were all refunded or
 * cancelled is new again. A walk-in customer is never new.
 */
const isNewCustomer = (memberId: number | null, businessId: number) =>
  memberId !== null &&
  !ordersOfMember(memberId).some((order) => order.businessId === businessId && order.state === 'paid');

function placeOrder(kind: string, line: Order['line'], draft: OrderDraft<unknown, number | null>): Order {
  const { memberId, storeId, credit } = draft;
  const businessId = line === null ? 0 : stores.need(storeId).businessId;
  const id = draft.id ?? orders.nextId;
  const createdAt = now();
  // The number pads the id to six digits: 5001 ends it as 005001, and a longer id is kept whole.
  const order = orders.adopt({
    id,
    no: `RV${dayOf(createdAt).replaceAll('-', '')}${String(id).padStart(6, '0')}`,
    kind,
    line,
    state: 'unpaid',
    memberId,
    businessId,
    storeId,
    title: draft.title,
    amount: draft.amount,
    coupon: null,
    discount: draft.discount ?? 0,
    batchId: draft.batchId ?? null,
    createdAt,
    createdBy: draft.createdBy ?? null,
    remark: draft.remark ?? '',
    payBy: draft.payBy ?? createdAt + PAY_WINDOW,
    paysAtStore: draft.paysAtStore ?? false,
    period: draft.period ?? null,
    usage: draft.usage ?? null,
    handIn: draft.handIn ?? null,
    credit: {
      storeId: credit?.storeId ?? storeId,
      advisorId: credit?.advisorId ?? null,
      coachId: credit?.coachId ?? null,
      channelId: credit?.channelId ?? null,
      shareChannel: credit?.shareChannel ?? null,
      isNew: credit?.isNew ?? isNewCustomer(memberId, businessId),
    },
    detail: draft.detail,
  });
  // The member file gets the credit as stored, with its defaults filled in. Walk-in orders and
  // orders without a line open none.
  if (memberId !== null && line !== null) {
    const { advisorId, coachId, channelId } = order.credit;
    openMemberFile(memberId, storeId, { advisorId, coachId, channelId });
  }
  closeWhenDue(order);
  tell(order, (listener) => listener.onPlaced?.(order));
  return order;
}

const ordersByKind = orders.index((order) => order.kind);

/**
 * Registers a kind of order and answers the typed way to place and read orders of it.
 * A kind that walk-in customers may buy has `number | null` for its buyer.
 */
export function defineOrderKind<Detail, Buyer extends number | null = number>(
  kind: string,
  rules: KindRules<Detail, Buyer>,
) {
  type Own = Order<Detail, Buyer>;
  kinds.set(kind, rules);
  // Both casts to `Own` rest on the kind string alone, so two definitions under one name would
  // read each other's orders.
  const is = (order: Order): order is Own => order.kind === kind;
  const all = () => ordersByKind(kind) as Own[];
  return {
    is,
    all,
    live: () => all().filter(isLive),
    /** Like `Table.index`, over the orders of this kind in any state. */
    index: <Key extends string | number>(keyOf: (order: Own) => Key | null) =>
      orders.index((order) => (is(order) ? keyOf(order) : null)) as (key: Key) => Own[],
    place(draft: OrderDraft<Detail, Buyer>): Own {
      // Null is a real choice of line, so only `undefined` falls back to the kind's own; `??`
      // would lose that difference.
      return placeOrder(kind, draft.line === undefined ? rules.line : draft.line, draft) as Own;
    },
  };
}

function checkUnpaid(order: Order): void {
  if (order.state !== 'unpaid') refuse('订单已支付或已关闭');
}

export function setPayDeadline(order: Order, payBy: number, { paysAtStore = order.paysAtStore } = {}): void {
  checkUnpaid(order);
  orders.update(order, { payBy, paysAtStore });
  closeWhenDue(order);
}

function closeWhenDue(order: Order): void {
  const { payBy } = order;
  // Timers are not taken back when the deadline moves. If it goes from 12:00 to 12:30, the 12:00
  // timer finds another `payBy` and does nothing, and the one queued by `setPayDeadline` closes
  // the order.
  at(payBy, () => order.state === 'unpaid' && order.payBy === payBy && closeOrder(order, 'timed-out'));
}

export function closeAttempts(order: Order): void {
  for (const attempt of attemptsOf(order)) {
    if (attempt.state === 'waiting') payments.update(attempt, { state: 'closed' });
  }
}

/** A code that was shown for the old price can no longer be paid. */
function reprice(order: Order, offer: Partial<Pick<Order, 'coupon' | 'discount'>>): void {
  checkUnpaid(order);
  // Has to be read before the update. Swapping a discount of 2000 for a coupon worth 2000 on 10000
  // leaves 8000 due, so waiting attempts stay open.
  const before = amountDue(order);
  orders.update(order, offer);
  if (amountDue(order) !== before) closeAttempts(order);
}

/**
 * Removing the coupon leaves the discount as it is.
 */
export const setCoupon = (order: Order, coupon: Order['coupon']) =>
  reprice(order, coupon ? { coupon, discount: 0 } : { coupon });

/** 0 takes the discount away. */
export function setDiscount(order: Order, discount: number): void {
  if (!Number.isInteger(discount) || discount < 0) refuse('优惠金额不正确');
  // With an amount of 5000, 4999 passes and 5000 is refused. Zero skips this check, so it also
  // works on an order that costs nothing.
  if (discount > 0 && discount >= order.amount) refuse('优惠金额要小于应收金额');
  reprice(order, discount > 0 ? { discount, coupon: null } : { discount });
}

/**
 * Does not check the state itself: `rejectPayment` closes a paid order through it, while the timer
 * and `cancelOrder` first make sure that the order is unpaid.
 */
export function closeOrder(order: Order, why: CancelReason): void {
  orders.update(order, { state: 'cancelled' });
  closeAttempts(order);
  tell(order, (listener) => listener.onCancelled?.(order, why));
}

export function cancelOrder(order: Order): void {
  if (order.state !== 'unpaid') refuse('当前订单状态不能取消');
  closeOrder(order, 'cancelled');
}
