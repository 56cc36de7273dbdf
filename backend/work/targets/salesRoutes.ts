/*
 * Lets managers and owners read and set what each advisor is to sell at one store in one month.
 * Both routes pass the same check of role, month and store and work from the same list of sellers,
 * so a target can be set for exactly those whom the reading shows.
 */
import { MOST_CENTS } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import { requireStaff, requireStore } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { netSalesByAdvisor } from '../reports/sales.ts';
import { monthIn, rateOf, spanOfMonth } from './progress.ts';
import { salesTargetOf, sellersAt, setSalesTarget } from './salesTargets.ts';

function storeAndMonthIn(call: Call) {
  const acting = requireStaff(call);
  if (acting.role !== 'manager' && acting.role !== 'owner') refuse('只有店长可以分配销售目标', 403);
  const month = monthIn(call);
  return { storeId: requireStore(acting, call.int('stadiumId')).id, month };
}

export const salesTargetRoutes: Routes = {
  'GET /api/workbench/sales-targets'(call) {
    const { storeId, month } = storeAndMonthIn(call);
    const sold = netSalesByAdvisor(spanOfMonth([storeId], month));
    return sellersAt(storeId, month).map(({ id, name }) => {
      // Without a target, undefined falls to rateOf's default of 0 and the rate is null. A target
      // of 0 is shown as 0 but has no rate either.
      const target = salesTargetOf(storeId, id, month)?.amount;
      const actualAmount = sold.get(id) ?? 0;
      return {
        advisorId: id,
        name,
        targetAmount: target ?? null,
        actualAmount,
        rate: rateOf(actualAmount, target),
      };
    });
  },

  'PUT /api/workbench/sales-targets'(call) {
    const { storeId, month } = storeAndMonthIn(call);
    const advisor =
      sellersAt(storeId, month).find(({ id }) => id === call.int('advisorId')) ??
      refuse('该销售不负责本门店');
    const amount = call.number('targetAmount', NaN);
    // The NaN fallback fails the integer test, so it is refused instead of passing as a target of
    // 0.
    if (!Number.isInteger(amount) || amount < 0 || amount > MOST_CENTS) refuse('目标金额不正确');
    setSalesTarget({ storeId, advisorId: advisor.id, month, amount });
  },
};
