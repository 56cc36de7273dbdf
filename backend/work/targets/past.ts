// The targets of the seeded months, sized from what was sold in them.

import { thisMonth, today } from '../../core/clock.ts';
import { scatter } from '../../core/scatter.ts';
import type { Store } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import { costsOf } from '../finance/costs.ts';
import { netReceipts, recognised } from '../reports/figures.ts';
import { netSalesByAdvisor } from '../reports/sales.ts';
import { spanOfMonth } from './progress.ts';
import { advisorsAt, setSalesTarget } from './salesTargets.ts';
import { setStoreTarget } from './storeTargets.ts';

const MONTHS = 4;
/** The months before those were kept on the earlier platform. */
const CARRIED_MONTHS = 2;
const ROUND_SUM = 500_000;

/**
 * At the default step 1,234,567 becomes 1,500,000. A negative sum moves towards zero: -150,000 at
 * a step of 100,000 becomes -100,000.
 */
const roundUp = (cents: number, step = ROUND_SUM) => Math.ceil(cents / step) * step;

/** The last 30 days stand for this month, which may be only hours old. */
export const sampleOf = (storeId: number, back: number) =>
  back > 0
    ? spanOfMonth([storeId], thisMonth(-back))
    : { storeIds: [storeId], from: today(-29), to: today() };

function aimAdvisors(storeId: number, back: number): void {
  const sold = netSalesByAdvisor(sampleOf(storeId, back));
  for (const { id: advisorId } of advisorsAt(storeId)) {
    // The scatter depends on advisor and month alone, so seeding again gives the same factor. An
    // advisor with no sales, or with more paid back than received, gets no target.
    const expected = (sold.get(advisorId) ?? 0) * (0.85 + 0.4 * scatter(advisorId + back * 7));
    if (expected > 0) {
      setSalesTarget({ storeId, advisorId, month: thisMonth(-back), amount: roundUp(expected) });
    }
  }
}

function aimStore(storeId: number, back: number): void {
  const month = thisMonth(-back);
  // Months 4 and 5 back take their sample from month 3 back, so a carried target is sized from a
  // month other than its own.
  const sample = sampleOf(storeId, Math.min(back, MONTHS - 1));
  // Each stream number draws separately, which keeps revenue and consumption from moving in step.
  const luck = (stream: number) => 0.88 + 0.3 * scatter(storeId * 13 + back * 7 + stream);
  const revenue = roundUp(netReceipts(sample) * luck(0));
  const consume = roundUp(totalOf(recognised(sample)) * luck(1), ROUND_SUM / 5);
  if (back < MONTHS) {
    const costs = totalOf(costsOf(storeId, month));
    return setStoreTarget({
      storeId,
      month,
      revenue,
      consume,
      profit: roundUp(consume - costs, ROUND_SUM / 5),
    });
  }
  // What was reached is scattered around the target itself, and the saving is dated to the first
  // of the following month.
  const carried = {
    revenue: roundUp(revenue * (luck(2) - 0.12), 100),
    consume: roundUp(consume * (luck(3) - 0.12), 100),
    savedAt: `${thisMonth(1 - back)}-01 02:00`,
  };
  setStoreTarget({ storeId, month, revenue, consume, profit: 0, carried });
}

/** Next month has no targets yet. */
export function afterHistory({ id }: Store): void {
  // The carried months get store targets only; advisors have none there.
  for (let back = 0; back < MONTHS; back += 1) aimAdvisors(id, back);
  for (let back = 0; back < MONTHS + CARRIED_MONTHS; back += 1) aimStore(id, back);
}
