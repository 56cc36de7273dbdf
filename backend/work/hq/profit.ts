// What a store has earned in some months, less what it cost.

import { isDay, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { toHundredths, totalOf } from '../../core/sums.ts';
import { requireRight } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { costsOf, LABOR_KINDS, type CostKind } from '../finance/costs.ts';
import { paidBack, receipts, recognised, type Figure } from '../reports/figures.ts';
import { isCardSale } from '../reports/sales.ts';
import { spanOfMonth } from '../targets/progress.ts';

const MOST_MONTHS = 36;

/** Earned when it is paid. Cards, lessons, courts and plays earn on the day of their use. */
const isOtherIncome = (figure: Figure) =>
  !isCardSale(figure) && (figure.order.line === 'tournament' || figure.order.line === 'other');

/** Months are "YYYY-MM". */
export function profitOf(storeIds: number[], months: string[]) {
  // Turns each month into a span and adds up the figures of all months and stores. Income is what
  // was used plus the other income less its refunds; netRevenue is cash and takes no part in the
  // profit. With 80000 used, 20000 of other income and 70000 of costs, the profit is 30000 and the
  // margin 30.
  const spans = months.map((month) => spanOfMonth(storeIds, month));
  const cameIn = spans.flatMap(receipts);
  const wentBack = spans.flatMap(paidBack);
  const costs = storeIds.flatMap((storeId) => months.flatMap((month) => costsOf(storeId, month)));
  const cost = (...kinds: CostKind[]) => totalOf(costs.filter(({ kind }) => kinds.includes(kind)));

  const consume = totalOf(spans.flatMap(recognised));
  const otherIncome = totalOf(cameIn.filter(isOtherIncome)) - totalOf(wentBack.filter(isOtherIncome));
  const income = consume + otherIncome;
  const storeProfit = income - totalOf(costs);
  return {
    storeProfit,
    storeMargin: income > 0 ? toHundredths((storeProfit * 100) / income) : 0,
    consume,
    otherIncome,
    netRevenue: totalOf(cameIn) - totalOf(wentBack),
    storeCost: totalOf(costs),
    laborTotal: cost(...LABOR_KINDS),
    laborCoach: cost('labor_coach'),
    laborSales: cost('labor_sales'),
    laborManager: cost('labor_manager'),
    laborOperations: cost('labor_operations'),
    rent: cost('rent'),
    operation: cost('operation'),
    otherCost: cost('management', 'other_cost'),
    marketing: cost('marketing'),
  };
}

/**
 * Without a start it covers one month, and without any period the current one.
 */
function monthsAsked(call: Call): string[] {
  const last = call.text('period') || today().slice(0, 7);
  const first = call.text('startPeriod') || last;
  if (!isDay(`${first}-01`) || !isDay(`${last}-01`)) refuse('月份格式不正确');
  // Comparing as text is right here, because both have passed the check as zero-padded "YYYY-MM".
  if (first > last) refuse('开始月份不能晚于结束月份');

  const months: string[] = [];
  // A bare "YYYY-MM" is read as the first of the month in UTC, and the steps and the output stay
  // in UTC. Starting from the first, no step can skip a short month.
  for (const day = new Date(first); day <= new Date(last); day.setUTCMonth(day.getUTCMonth() + 1)) {
    // Checked before adding, so 36 months pass and the 37th is refused. It also ends the loop
    // early for a start centuries back.
    if (months.length === MOST_MONTHS) refuse('月份范围不能超过三年');
    months.push(day.toISOString().slice(0, 7));
  }
  return months;
}

export function profitReport(call: Call) {
  const { storeIds } = requireRight(call, 'stadium_finance.view');
  const months = monthsAsked(call);
  // The totals are worked out afresh over all stores, since the margins of the rows cannot be
  // added up.
  return {
    rows: storeIds.map((id) => ({ stadiumId: id, name: stores.need(id).name, ...profitOf([id], months) })),
    totals: profitOf(storeIds, months),
  };
}
