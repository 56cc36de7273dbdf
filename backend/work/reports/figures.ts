// The four kinds of money that reports and dashboards add up. They read the ledger through these alone, so they agree.

import { DAY, dayOf, momentOf, today } from '../../core/clock.ts';
import {
  classOf,
  isPaid,
  leavesStore,
  orders,
  paymentOf,
  payments,
  refundableOf,
  refunds,
  type Order,
  type PaidPayment,
  type Payment,
  type Refund,
} from '../../core/ledger.ts';
import { stores, storesOf } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import type { Table } from '../../core/table.ts';
import type { Scope } from '../../http/scope.ts';
import { heldCards, type HeldCard } from '../../platform/cards/records.ts';
import { CARD_STATUS, statusOf, valueLeftOf } from '../../platform/cards/standing.ts';
import { hasBegun } from '../../platform/orders/wire.ts';

/** Some stores, and the days from one to another; null leaves that end open. */
export interface Span extends Pick<Scope, 'storeIds' | 'from' | 'to'> {
  /** Leaves the other orders out. */
  wants?: (order: Order) => boolean;
}

/** So many cents of an order, and the day on which they count. */
export interface Figure {
  order: Order;
  payment: Payment;
  day: string;
  amount: number;
}

/** Beyond this, walking the days costs more than reading all that a store has. */
const MOST_DAYS_TO_WALK = 400;

/** `countsAt` answers the moment at which a row counts, or null for one that never does. */
function byStoreAndDay<Row extends { id: number }>(
  table: Table<Row>,
  orderOf: (row: Row) => Order,
  countsAt: (row: Row) => number | null,
) {
  function placeOf(row: Row) {
    const moment = countsAt(row);
    if (moment === null) return null;
    const { line, storeId } = orderOf(row);
    return line === null ? null : { storeId, day: dayOf(moment) };
  }
  const ofStore = table.index((row) => placeOf(row)?.storeId);
  const ofDay = table.index((row) => {
    const place = placeOf(row);
    return place && `${place.storeId} ${place.day}`;
  });

  /** The store's rows from one midnight to the end of another day, each with its day. */
  function* within(storeId: number, first: number, last: number): Generator<[Row, day: string]> {
    if (last - first > MOST_DAYS_TO_WALK * DAY) {
      for (const row of ofStore(storeId)) {
        const moment = countsAt(row) ?? NaN;
        if (first <= moment && moment < last + DAY) yield [row, dayOf(moment)];
      }
      return;
    }
    for (let midnight = first; midnight <= last; midnight += DAY) {
      const day = dayOf(midnight);
      for (const row of ofDay(`${storeId} ${day}`)) yield [row, day];
    }
  }

  return <Found>(span: Span, read: (row: Row, day: string) => Found | null): Found[] => {
    const { storeIds, from, to, wants } = span;
    const first = from ? momentOf(from) : -Infinity;
    const last = to ? momentOf(to) : Infinity;
    const found: Found[] = [];
    for (const storeId of storeIds) {
      for (const [row, day] of within(storeId, first, last)) {
        const figure = !wants || wants(orderOf(row)) ? read(row, day) : null;
        if (figure) found.push(figure);
      }
    }
    return found;
  };
}

const orderOf = ({ orderId }: Payment | Refund) => orders.need(orderId);

// What a card pays is no receipt: that money came in when the card was sold.
const paymentsIn = byStoreAndDay(payments, orderOf, (payment) =>
  isPaid(payment) && classOf(payment) ? payment.paidAt : null,
);

/** Money that came in, by the day of its payment and with the channel's fee. It stays when it is refunded. */
export const receipts = (span: Span) =>
  paymentsIn<Figure & { payment: PaidPayment }>(span, (payment, day) => ({
    order: orderOf(payment),
    payment: payment as PaidPayment,
    day,
    amount: payment.cash,
  }));

const refundsIn = byStoreAndDay(refunds, orderOf, (refund) =>
  refund.stage === 'done' && leavesStore(refund) && refund.amount > 0 ? refund.completedAt : null,
);

/** Money that went back or to another store, by the day on which it arrived. */
export const paidBack = (span: Span) =>
  refundsIn<Figure & { refund: Refund }>(span, (refund, day) => ({
    order: orderOf(refund),
    payment: payments.need(refund.paymentId),
    refund,
    day,
    amount: refund.amount,
  }));

/** What a store earns by selling, and its targets are held against. */
export const netReceipts = (span: Span) => totalOf(receipts(span)) - totalOf(paidBack(span));

const VISITS = ['schedule', 'space', 'group_play'];

const visitsIn = byStoreAndDay(
  orders,
  (order) => order,
  ({ kind, state, period }) => (state === 'paid' && period && VISITS.includes(kind) ? period.startsAt : null),
);

/** What lessons, courts and plays that have begun earned, in cash that was kept or in a card's value, by the day of use. */
export const recognised = (span: Span) =>
  visitsIn<Figure>({ ...span, to: span.to && span.to < today() ? span.to : today() }, (order, day) => {
    const payment = hasBegun(order) && paymentOf(order);
    return payment ? { order, payment, day, amount: payment.card?.value ?? refundableOf(order) } : null;
  });

const cardsAt = heldCards.index((card) => card.storeId);

export interface Balance {
  card: HeldCard;
  isExpired: boolean;
  amount: number;
}

/** The value that is left now on the stores' valid and expired cards. */
export const unused = ({ storeIds }: Pick<Span, 'storeIds'>): Balance[] =>
  storeIds.flatMap(cardsAt).flatMap((card) => {
    const status = statusOf(card);
    const amount = status === CARD_STATUS.inUse || status === CARD_STATUS.expired ? valueLeftOf(card) : 0;
    return amount > 0 ? { card, isExpired: status === CARD_STATUS.expired, amount } : [];
  });

/** For sales figures: what these stores get the credit for, wherever in the business the money was taken. */
export function credited<Found extends Figure>(read: (span: Span) => Found[], span: Span): Found[] {
  const [anyId] = span.storeIds;
  const storeIds = anyId ? storesOf(stores.need(anyId).businessId).map(({ id }) => id) : [];
  const wants = (order: Order) =>
    span.storeIds.includes(order.credit.storeId) && (!span.wants || span.wants(order));
  return read({ ...span, storeIds, wants });
}
