/*
 * Sets the stores' monthly targets beside what was reached, and lets the owner workspace change
 * them. Reading builds a row for each store through figuresOf, then runs it once more over all the
 * stores together for the company. Writing checks workspace, store and month, and turns down a
 * carried target, before the old one is replaced.
 */
import { MOST_CENTS } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import type { Workspace } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { sumOf, totalOf } from '../../core/sums.ts';
import { requireStaff, requireStore } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { profitOf } from '../hq/profit.ts';
import { netReceipts } from '../reports/figures.ts';
import { netSalesByAdvisor } from '../reports/sales.ts';
import { monthIn, rateOf, spanOfMonth, timeThrough } from './progress.ts';
import { salesTargetsAt } from './salesTargets.ts';
import { setStoreTarget, storeTargetOf } from './storeTargets.ts';

const READERS: readonly Workspace[] = ['owner', 'finance', 'manager'];

const NOTES = [
  '营收为收款减退款，与营业日报的实际营收一致；确消按上课、用场和约球的日期统计。',
  '门店利润 = 确消 − 可控成本，不含赛事、商品等其他收入；工资确认、单据入账后才计入成本。',
  '销售目标汇总只统计店长已分配目标的销售。',
];

/** A planned loss is met when the loss is no greater. */
const profitRateOf = (actual: number, target: number) =>
  target < 0 ? rateOf(actual - 2 * target, -target) : rateOf(actual, target);

/**
 * Starts from the targets, not from the sales, so an advisor without a target is missing from both
 * the sold and the planned side and the rate compares like with like.
 */
function salesAt(storeId: number, month: string) {
  const sold = netSalesByAdvisor(spanOfMonth([storeId], month));
  return salesTargetsAt(storeId, month).map((target) => ({
    ...target,
    sold: sold.get(target.advisorId) ?? 0,
  }));
}

/**
 * Rates are taken from sums, not averaged over stores: 100 of 100 in one store and 0 of 300 in
 * another make 25 percent, not 50.
 */
function figuresOf(storeIds: number[], month: string) {
  const targets = storeIds.flatMap((id) => storeTargetOf(id, month) ?? []);
  const aim = (key: 'revenue' | 'consume' | 'profit') => sumOf(targets, (target) => target[key]);
  const revenue = netReceipts(spanOfMonth(storeIds, month));
  const { consume, storeCost, laborTotal, rent, operation, marketing, otherCost } = profitOf(storeIds, [
    month,
  ]);
  const profit = consume - storeCost;
  // An advisor with targets at two stores gives two rows. Both amounts are added, while
  // salesPeople counts the advisor once.
  const sales = storeIds.flatMap((id) => salesAt(id, month));
  const salesActual = sumOf(sales, ({ sold }) => sold);
  const salesTarget = totalOf(sales);
  return {
    revenue,
    revenueTarget: aim('revenue'),
    revenueRate: rateOf(revenue, aim('revenue')),
    consume,
    consumeTarget: aim('consume'),
    consumeRate: rateOf(consume, aim('consume')),
    profit,
    profitTarget: aim('profit'),
    profitRate: profitRateOf(profit, aim('profit')),
    cost: { total: storeCost, labor: laborTotal, rent, operation: operation + marketing, other: otherCost },
    salesActual,
    salesTarget,
    salesRate: rateOf(salesActual, salesTarget),
    salesPeople: new Set(sales.map(({ advisorId }) => advisorId)).size,
  };
}

/**
 * A field left out counts as 0, which stands for not set. `least` is lowered for profit alone, the
 * one target that may be negative.
 */
function centsIn(call: Call, name: string, least = 0): number {
  const cents = call.has(name) ? call.number(name, NaN) : 0;
  return Number.isInteger(cents) && least <= cents && cents <= MOST_CENTS ? cents : refuse('目标金额不正确');
}

export function storeTargets(call: Call) {
  const { workspace, storeIds } = requireStaff(call);
  if (!READERS.includes(workspace)) refuse('没有操作权限', 403);
  const month = monthIn(call);
  // A closed store stays in the list only while it has a target, receipts or a profit or loss in
  // that month.
  const rows = storeIds
    .map((id) => ({
      stadiumId: id,
      name: stores.need(id).name,
      hasTarget: !!storeTargetOf(id, month),
      ...figuresOf([id], month),
    }))
    .filter((row) => !stores.need(row.stadiumId).closed || row.hasTarget || row.revenue || row.profit);
  return {
    month,
    ...timeThrough(spanOfMonth(storeIds, month)),
    company: {
      ...figuresOf(storeIds, month),
      storeCount: rows.length,
      storesWithTarget: rows.filter(({ hasTarget }) => hasTarget).length,
    },
    stores: rows,
    notes: NOTES,
  };
}

export const storeTargetRoutes: Routes = {
  'GET /api/workbench/store-targets': storeTargets,

  'PUT /api/workbench/store-targets'(call) {
    const acting = requireStaff(call);
    if (acting.workspace !== 'owner') refuse('仅企业管理层可设置目标', 403);
    const storeId = requireStore(acting, call.int('stadiumId')).id;
    const month = monthIn(call);
    // setStoreTarget removes the stored row before adding the new one, and the one built here has
    // no `carried`, so going on would lose the figures that came with it.
    if (storeTargetOf(storeId, month)?.carried) refuse('历史目标只读，不能修改');
    // The three values replace the whole target: sending only a revenue clears the other two, and
    // sending none removes the target.
    setStoreTarget({
      storeId,
      month,
      revenue: centsIn(call, 'revenueTarget'),
      consume: centsIn(call, 'consumeTarget'),
      profit: centsIn(call, 'profitTarget', -MOST_CENTS),
    });
  },
};
