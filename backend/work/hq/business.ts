// A business's money: in a range of days, since its first day, and held against its orders.

import { DAY, dayOf, isoText, momentOf, today } from '../../core/clock.ts';
import { amountCharged, type Line } from '../../core/ledger.ts';
import { staffName, storeIdsOf } from '../../core/staff.ts';
import { sumOf, totalOf } from '../../core/sums.ts';
import { requireRight } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { orderFields, orderTypeOf } from '../finance/orderWire.ts';
import { paidBack, receipts, recognised, type Figure, type Span } from '../reports/figures.ts';
import { rowsBy } from '../reports/grouping.ts';
import { isCardSale } from '../reports/sales.ts';

/**
 * One row of the report for each, in this order, even when a line has no figures.
 */
const LINES: readonly Line[] = ['edu', 'space', 'play', 'tournament', 'other'];
const MOST_LARGE_ORDERS = 50;

/**
 * The one check in front of each report here and of the membership fees. It also returns who is
 * acting, from which the all-time reports take their stores.
 */
export const requireBusinessViewer = (call: Call) =>
  requireRight(call, 'report_business.view /finance?tab=r', 'report:business:view');

/**
 * Spread into rows, so its two keys must not clash with others in the same row.
 */
export const tally = (some: readonly { amount: number }[]) => ({ count: some.length, amount: totalOf(some) });

export const largestFirst = (a: { amount: number }, b: { amount: number }) => b.amount - a.amount;

/**
 * Net can be negative, when more was paid back in the span than came in.
 */
function cashOf(cameIn: Figure[], wentBack: Figure[]) {
  const revenue = totalOf(cameIn);
  const refund = totalOf(wentBack);
  return { revenue, refund, net: revenue - refund };
}

/** The same number of days, ending on the day before. Nothing comes before an open range. */
function spanBefore({ storeIds, from, to }: Span): Span {
  // With no stores, both sums for the earlier span are zero, which changeOf turns into null.
  if (!from || !to) return { storeIds: [], from, to };
  const last = momentOf(from) - DAY;
  // Both ends of a span are included. From the 8th to the 14th, last is the 7th and the difference
  // is six days, so the earlier span runs from the 1st to the 7th.
  return { storeIds, from: dayOf(last - (momentOf(to) - momentOf(from))), to: dayOf(last) };
}

/** In percent, to one decimal. There is no change against nothing. */
const changeOf = (current: number, before: number) =>
  before === 0 ? null : Math.round(((current - before) * 1000) / Math.abs(before)) / 10;

/**
 * The count and amount are what came in before refunds, while card and retail are both net. With a
 * net of 900 and card sales of 600 after refunds, retail is 300.
 */
function lineRow(type: Line, ...figures: [cameIn: Figure[], wentBack: Figure[], earned: Figure[]]) {
  // The defaults are there for the type: map over the tuple gives a plain array, though all three
  // lists are passed.
  const [cameIn = [], wentBack = [], earned = []] = figures.map((all) =>
    all.filter(({ order }) => order.line === type),
  );
  const { refund, net } = cashOf(cameIn, wentBack);
  const card = cashOf(cameIn.filter(isCardSale), wentBack.filter(isCardSale)).net;
  return { type, ...tally(cameIn), refund, net, card, retail: net - card, consume: totalOf(earned) };
}

/**
 * Reads the three kinds of figures once and derives each breakdown from them, so the parts agree
 * with the totals. The breakdowns by order type and by day use receipts alone and do not show
 * refunds.
 */
export function businessReport(call: Call) {
  requireBusinessViewer(call);
  const span = scopeOf(call, { to: today() });
  const cameIn = receipts(span);
  const wentBack = paidBack(span);
  const earned = recognised(span);
  const cash = cashOf(cameIn, wentBack);
  // The earlier span goes through the same sums as the current one. Revenue of 10000 after 8000 is
  // reported as a change of 25.
  const before = cashOf(receipts(spanBefore(span)), paidBack(spanBefore(span)));
  return {
    ...cash,
    compare: {
      revenue: changeOf(cash.revenue, before.revenue),
      refund: changeOf(cash.refund, before.refund),
      net: changeOf(cash.net, before.net),
    },
    receiptCount: cameIn.length,
    consumeTotal: totalOf(earned),
    byBusinessLine: LINES.map((line) => lineRow(line, cameIn, wentBack, earned)),
    byOrderType: rowsBy(
      cameIn,
      ({ order }) => orderTypeOf(order),
      (type, some) => ({ type, ...tally(some) }),
    ).sort(largestFirst),
    byDate: rowsBy(
      cameIn,
      ({ day }) => day,
      (date, some) => ({ date, ...tally(some) }),
    ).sort((a, b) => b.date.localeCompare(a.date)),
  };
}

/**
 * Ranks single receipts by their amount and leaves out orders that are no longer in the state
 * "paid". The limit is held between 1 and 50: a limit of 0 gives one row, 200 gives fifty.
 */
export function largeOrders(call: Call) {
  requireBusinessViewer(call);
  return receipts(scopeOf(call))
    .filter(({ order }) => order.state === 'paid')
    .sort(largestFirst)
    .slice(0, Math.min(Math.max(1, call.int('limit', 10)), MOST_LARGE_ORDERS))
    .map(({ order, amount }) => ({
      ...orderFields(order),
      id: order.id,
      title: order.title,
      amount,
      advisorName: staffName(order.credit.advisorId),
      createdAt: isoText(order.createdAt),
    }));
}

const allTime = (storeIds: number[]): Span => ({ storeIds, from: null, to: null });

/**
 * The ranking of stores goes by revenue before refunds, so its order can differ from one by net
 * revenue.
 */
export function allTimeTotals(call: Call) {
  const span = allTime(requireBusinessViewer(call).storeIds);
  const cameIn = receipts(span);
  const { revenue, net } = cashOf(cameIn, paidBack(span));
  return {
    totalRevenue: revenue,
    netRevenue: net,
    paidOrderCount: cameIn.length,
    stadiumRanking: rowsBy(
      cameIn,
      ({ order }) => order.storeId,
      (stadiumId, some) => ({ stadiumId, orderCount: some.length, revenue: totalOf(some) }),
    ).sort((a, b) => b.revenue - a.revenue),
  };
}

/** The books agree when each order came to what was received for it. The channels' fees never reach the account. */
export function reconciliation(call: Call) {
  // The stores come from the staff member's own record, not from the stores that the check
  // returned, as in allTimeTotals.
  const span = allTime(storeIdsOf(requireBusinessViewer(call).staff));
  const cameIn = receipts(span);
  // Without receipts the books count as balanced. For receipts of 10000, refunds of 2000 and fees
  // of 60, the balance is 7940; a refund does not bring its fee back.
  return {
    balanced: cameIn.every(({ order, amount }) => amountCharged(order) === amount),
    merchantBalance: cashOf(cameIn, paidBack(span)).net - sumOf(cameIn, ({ payment }) => payment.fee),
  };
}
