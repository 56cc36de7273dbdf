// The targets of the seeded months, sized from what was sold in them.

import { monthsAgo, today } from '../../core/clock.ts';
import { scatter } from '../../core/scatter.ts';
import type { Store } from '../../core/stores.ts';
import { netSalesByAdvisor } from '../reports/sales.ts';
import { spanOfMonth } from './progress.ts';
import { advisorsAt, setSalesTarget } from './salesTargets.ts';

const MONTHS = 4;
const ROUND_SUM = 500_000;

/** Next month has no targets yet. The last 30 days stand for this one, which may be only hours old. */
export function afterHistory({ id: storeId }: Store): void {
  for (let back = 0; back < MONTHS; back += 1) {
    const month = monthsAgo(back);
    const sold = netSalesByAdvisor(
      back > 0 ? spanOfMonth([storeId], month) : { storeIds: [storeId], from: today(-29), to: today() },
    );
    for (const { id: advisorId } of advisorsAt(storeId)) {
      const expected = (sold.get(advisorId) ?? 0) * (0.85 + 0.4 * scatter(advisorId + back * 7));
      if (expected > 0)
        setSalesTarget({ storeId, advisorId, month, amount: Math.ceil(expected / ROUND_SUM) * ROUND_SUM });
    }
  }
}
