/*
 * Exercises the targets through their routes, as an owner who sets them and a manager who reads
 * them. The tests share the seeded data: the first takes back the target it sets, and the last
 * closes an account without reopening it, so a test added after it would find that advisor gone.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { thisMonth } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { sumOf } from '../../core/sums.ts';
import { connectStaff } from '../../testing/connect.ts';
import { closeAccount } from '../hq/staff/accounts.ts';

type Figures = Record<string, number>;

const owner = connectStaff(PEOPLE.owner);
const manager = connectStaff(PEOPLE.manager);

const set = (month: string, targets: Figures) =>
  owner('PUT /api/workbench/store-targets', { stadiumId: STORE.chaoyang, month, ...targets });

const cardsOf = async (period: string) =>
  (await manager<{ cards: Figures[] }>(`GET /api/reports/targets/dashboard?board=stadium&period=${period}`))
    .cards;

test("a store's target reaches its manager, a planned loss has a rate, and zeros take it back", async () => {
  // Next month has no seeded target, so whatever is seen there was set by this test.
  const month = thisMonth(1);
  const seen = async () =>
    (await manager<{ stores: Figures[] }>(`GET /api/workbench/store-targets?month=${month}`)).stores;

  await assert.rejects(set(month, { revenueTarget: -1 }), /金额不正确/);
  await set(month, { revenueTarget: 100, profitTarget: -1_000_000_000 });
  const [row, ...others] = await seen();
  // Nothing is received yet against 100, hence a rate of 0; consumption was left out, so its
  // target is 0 and its rate null.
  assert.partialDeepStrictEqual(
    [row, others.length],
    [{ hasTarget: true, revenueRate: 0, consumeRate: null }, 0],
  );
  // With a planned loss of 1,000,000,000, a profit of 0 would give 200 percent; any smaller loss
  // stays above 100.
  assert.ok((row?.profitRate ?? 0) > 100);
  // In a month that has not begun nothing is due, and the combo falls back to 0.
  assert.partialDeepStrictEqual(await cardsOf(month), [{ target: 100, timeProgress: 0, comboRate: 0 }]);

  await set(month, {});
  assert.partialDeepStrictEqual(await seen(), [{ hasTarget: false }]);
  assert.deepEqual(await cardsOf(month), []);
});

test('a year is its quarters, and what came from the earlier platform stays as it is', async () => {
  // Four months back is the latest of the carried months.
  const month = thisMonth(-4);
  const year = month.slice(0, 4);
  const quarters = (await Promise.all([1, 2, 3, 4].map((quarter) => cardsOf(`${year}-Q${quarter}`)))).flat();
  const [whole] = await cardsOf(year);
  // Only amounts and counts can be added up over quarters; rates cannot. A quarter without targets
  // has no card and adds nothing.
  for (const field of ['actual', 'target', 'consumeActual', 'historicalCount']) {
    assert.equal(
      sumOf(quarters, (card) => card[field] ?? 0),
      whole?.[field],
      field,
    );
  }

  assert.partialDeepStrictEqual(await cardsOf(month), [
    { historicalCount: 1, nativeCount: 0, remainDays: 0 },
  ]);
  await assert.rejects(set(month, { revenueTarget: 100 }), /只读/);
});

test('the target of an advisor who left still counts in both lists', async () => {
  const month = thisMonth();
  const query = `month=${month}&stadiumId=${STORE.chaoyang}`;
  const before = await manager<Figures[]>(`GET /api/workbench/sales-targets?${query}`);
  closeAccount(staffOf(PEOPLE.advisor), 'left');
  const rows = await manager<Figures[]>(`GET /api/workbench/sales-targets?${query}`);
  const { stores } = await manager<{ stores: Figures[] }>(`GET /api/workbench/store-targets?month=${month}`);
  // The advisor no longer passes as active but stays listed through this month's target.
  assert.equal(rows.length, before.length);
  assert.equal(
    sumOf(rows, ({ targetAmount }) => targetAmount ?? 0),
    stores[0]?.salesTarget,
  );
});
