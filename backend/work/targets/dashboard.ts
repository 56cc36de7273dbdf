// The stores' monthly targets of a month, a quarter or a year, added up by store or by region.

import { isDay, isoText, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers } from '../../core/staff.ts';
import { regions, stores } from '../../core/stores.ts';
import { sumOf, totalOf } from '../../core/sums.ts';
import { requireRight } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { storeName } from '../reports/cards.ts';
import { netReceipts, recognised } from '../reports/figures.ts';
import { rowsBy } from '../reports/grouping.ts';
import { rateOf, spanOfMonth, timeThrough } from './progress.ts';
import { storeTargetOf, type StoreTarget } from './storeTargets.ts';

/** Of "2025-03", "2025-Q1" or "2025". */
function monthsOf(period: string): string[] {
  // Adding a first day lets isDay judge the month: "2025-02" passes, while "2025-13" fails here,
  // fails the pattern below as well and is refused.
  if (isDay(`${period}-01`)) return [period];
  const [, year, quarter] = /^(\d{4})(?:-Q([1-4]))?$/.exec(period) ?? refuse('周期格式不正确');
  const months = Array.from({ length: 12 }, (_, index) => `${year}-${String(index + 1).padStart(2, '0')}`);
  // Quarter 2 slices from 2 * 3 - 3 = 3 up to 6, which is April to June; without a quarter all
  // twelve months stay.
  return quarter ? months.slice(Number(quarter) * 3 - 3, Number(quarter) * 3) : months;
}

function managerNameAt(storeId: number): string | undefined {
  const managers = staffMembers.where(
    (staff) => staff.role === 'manager' && isActive(staff) && staff.storeIds?.includes(storeId),
  );
  // A manager may look after several stores. The one who lists this store first goes before the
  // others, and failing that the first one found is named.
  return (managers.find((staff) => staff.storeIds?.[0] === storeId) ?? managers[0])?.name;
}

/**
 * A carried target keeps the figures saved with it, since those are what it had reached elsewhere.
 * Any other is measured afresh from receipts and recognised income on each request.
 */
function withProgress(target: StoreTarget) {
  const span = spanOfMonth([target.storeId], target.month);
  const reached = target.carried ?? { revenue: netReceipts(span), consume: totalOf(recognised(span)) };
  return { ...target, span, reached };
}

type Progress = ReturnType<typeof withProgress>;

/** `combo` holds what is reached against what is due by today. */
function sideOf(targets: Progress[], key: 'revenue' | 'consume') {
  const goal = sumOf(targets, (target) => target[key]);
  const done = sumOf(targets, ({ reached }) => reached[key]);
  // Each month is weighed by its own share of days passed: a past month is due in full, a coming
  // one not at all. A goal of 3,000,000 on day 15 of 30 makes 1,500,000 due, so 1,200,000 done
  // gives a combo of 80.
  const due = sumOf(targets, (target) => (target[key] * timeThrough(target.span).timeProgress) / 100);
  return {
    goal,
    done,
    rate: rateOf(done, goal) ?? 0,
    combo: rateOf(done, due) ?? 0,
    rest: Math.max(0, goal - done),
  };
}

const entryOf = (target: Progress) => ({
  id: target.id,
  name: storeName(target.storeId),
  period: target.month,
  rate: sideOf([target], 'revenue').rate,
  consumeRate: sideOf([target], 'consume').rate,
  responsibleName: managerNameAt(target.storeId),
});

/** A card covers the months that have a target, the earliest of which comes first. */
function cardOf(targets: Progress[]) {
  const revenue = sideOf(targets, 'revenue');
  const consume = sideOf(targets, 'consume');
  const own = targets.filter((each) => !each.carried);
  const carried = targets.filter((each) => each.carried);
  // The first and last targets bound the card, so the list must arrive with its months ascending.
  const startDate = targets[0]?.span.from ?? '';
  const endDate = targets.at(-1)?.span.to ?? '';
  // Time runs unbroken between those bounds: with targets in January and March only, the days of
  // February count too.
  const { timeProgress, totalDays, elapsedDays } = timeThrough({ from: startDate, to: endDate });
  return {
    startDate,
    endDate,
    updatedAt: own.length > 0 ? isoText(now()) : undefined,
    updatedText: carried.at(-1)?.carried?.savedAt,
    historicalCount: carried.length,
    nativeCount: own.length,
    metric: 'revenue',
    actual: revenue.done,
    target: revenue.goal,
    rate: revenue.rate,
    comboRate: revenue.combo,
    toBeCompleted: revenue.rest,
    consumeActual: consume.done,
    consumeTarget: consume.goal,
    consumeRate: consume.rate,
    consumeComboRate: consume.combo,
    consumeToBeCompleted: consume.rest,
    timeProgress,
    remainDays: totalDays - elapsedDays,
    targets: own.map(entryOf),
    historicalTargets: carried.map(entryOf),
  };
}

function storeCards(targets: Progress[]) {
  return rowsBy(
    targets,
    ({ storeId }) => storeId,
    (id, own) => ({
      key: `stadium-${id}`,
      name: storeName(id),
      responsibleName: managerNameAt(id),
      ...cardOf(own),
    }),
  );
}

function regionCards(targets: Progress[]) {
  // Stores whose region is not found gather under undefined and yield an empty list, which flat()
  // drops, so they appear on no card.
  return rowsBy(
    targets,
    ({ storeId }) => regions.get(stores.need(storeId).regionId ?? 0),
    (region, own) => (region ? { key: `group-${region.id}`, name: region.name, ...cardOf(own) } : []),
  ).flat();
}

export function targetDashboard(call: Call) {
  const { storeIds } = requireRight(call, 'report_targets.view', 'report:target:edit');
  // Months form the outer loop, which gives every store and region its targets in the order cardOf
  // relies on. A store without a target in a month adds nothing.
  const targets = monthsOf(call.text('period'))
    .flatMap((month) => storeIds.flatMap((id) => storeTargetOf(id, month) ?? []))
    .map(withProgress);
  return { cards: call.text('board') === 'group' ? regionCards(targets) : storeCards(targets) };
}
