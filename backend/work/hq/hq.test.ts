/*
 * Calls the money reports as different members of staff, over seeded data that the tests share and
 * partly change. Where a test books a cost or extends a card, it compares readings around the
 * change or looks for the new row, so most checks do not depend on the seeded amounts. The others
 * hold the reports to their own rules: access, comparison of ranges, paging and separation of
 * businesses.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { thisMonth, today } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { sumOf } from '../../core/sums.ts';
import { heldCards, PAID_TYPE } from '../../platform/cards/records.ts';
import { valueOf } from '../../platform/cards/standing.ts';
import { extendCard } from '../../platform/cards/validity.ts';
import { connectStaff } from '../../testing/connect.ts';
import { HELD } from '../cards/cast.ts';
import { bookCosts } from '../finance/costs.ts';

type Figures = Record<string, number>;

/**
 * Shared by the tests below; the other people connect where they are needed.
 */
const owner = connectStaff(PEOPLE.owner);

test('the figures are kept from those without the right, and bad periods are refused', async () => {
  const { academic, advisor, coach, finance, hr, manager } = PEOPLE;
  for (const [person, path, status] of [
    [academic, 'reports/business', 403],
    [advisor, 'reports/high-value', 403],
    [coach, 'reports/member-spend-ranking', 403],
    [hr, 'finance/dashboard', 403],
    [academic, 'finance/reconcile', 403],
    [advisor, 'finance/membership-fees', 403],
    [finance, 'finance/stadium-report', 403],
    [manager, 'workbench/finance-today', 403],
    [hr, 'schedules/daily-overview', 403],
    [manager, 'finance/stadium-report?period=2026-13', 400],
    [manager, 'finance/stadium-report?startPeriod=2026-05&period=2026-04', 400],
    [manager, 'finance/stadium-report?startPeriod=1026-01', 400],
  ] as const) {
    // The path is passed as the message, so a failure names the route that let the call through.
    await assert.rejects(connectStaff(person)(`GET /api/${path}`), { status }, path);
  }
});

test('a range is compared with as many days before it, and not with nothing', async () => {
  const report = (from: number, to: number) =>
    owner<{ revenue: number; compare: Figures }>(
      `GET /api/reports/business?dateStart=${today(from)}&dateEnd=${today(to)}`,
    );
  // Both ends count, so each of the two ranges has seven days and they do not overlap.
  const week = await report(-6, 0);
  const before = await report(-13, -7);
  // Equals the report's own formula as long as the earlier revenue is above zero: 1100 after 1000
  // gives 10.
  assert.equal(week.compare.revenue, Math.round((week.revenue / before.revenue - 1) * 1000) / 10);
  // The range is so long that the one before it holds no revenue, and the change must be null, not
  // a division by zero.
  assert.equal((await report(-900, 0)).compare.revenue, null);
});

test('a cost lowers the profit of its own store and month, and the lines add up', async () => {
  // Counts months backwards: 1 is last month, 0 the current one.
  const totals = async (storeId: number, back: number) =>
    (
      await owner<{ totals: Figures }>(
        `GET /api/finance/stadium-report?stadiumId=${storeId}&period=${thisMonth(-back)}`,
      )
    ).totals;
  const read = () =>
    Promise.all([totals(STORE.haidian, 1), totals(STORE.haidian, 0), totals(STORE.chaoyang, 1)]);
  // The first reading is the store and month about to be charged. The others, the same store this
  // month and another store last month, must come out unchanged.
  const [before, ...others] = await read();
  bookCosts('a test', [
    { storeId: STORE.haidian, period: thisMonth(-1), kind: 'management', amount: 12_345 },
  ]);
  const [after, ...othersAfter] = await read();

  assert.equal(after.storeProfit, (before.storeProfit ?? 0) - 12_345);
  assert.deepEqual(othersAfter, others);
  // The cost is booked as "management", which the report counts under otherCost. A kind of cost
  // that belonged to none of these lines would break the sum.
  const lines = ['laborTotal', 'rent', 'operation', 'otherCost', 'marketing'];
  assert.equal(
    sumOf(lines, (line) => after[line] ?? 0),
    after.storeCost,
  );
});

test("an extension that a card pays for is listed at that worth's share of its price", async () => {
  const card = heldCards.need(HELD.stored);
  const amount = valueOf(card, 20_000);
  const by = staffOf(PEOPLE.manager).id;
  // The worth is given in hundredths, so 20_000 is listed as 200 元. The amount is what that worth
  // cost by the card's price.
  extendCard(card, 45, { paidType: PAID_TYPE.fromValue, paidWorth: 20_000, paidAmount: amount }, by);
  // An extension without a fee must not appear in the list.
  extendCard(card, 7, {}, by);
  assert.partialDeepStrictEqual(await owner(`GET /api/finance/membership-fees?pageSize=1&date=${today()}`), {
    list: [{ amount, paidWorth: 200, unit: '元', extensionDays: 45, source: '人工延期' }],
  });
});

test("the ranking runs on over its pages, keeps to its threshold, and is one business's own", async () => {
  type Ranking = {
    list: Record<'rank' | 'netAmount' | 'memberId', number>[];
    total: number;
    summary: Figures;
  };
  const ranking = (query: string, call = owner) =>
    call<Ranking>(`GET /api/reports/member-spend-ranking?${query}`);
  // The page is large enough to hold the whole ranking, so the amounts can be checked against the
  // summary and used as the reference for the smaller pages.
  const { list, total, summary } = await ranking('minAmount=1000000&pageSize=1000');
  const amounts = list.map(({ netAmount }) => netAmount);

  assert.deepEqual(
    amounts,
    amounts.filter((cents) => cents >= 1_000_000).toSorted((a, b) => b - a),
  );
  // reduce has no starting value and throws on an empty list, so the seeded data must have members
  // above the threshold.
  assert.partialDeepStrictEqual(summary, { memberCount: total, netAmount: amounts.reduce((a, b) => a + b) });
  // The rows include their rank, so this also proves that the second page goes on with rank 3 and
  // does not start again at 1.
  assert.deepEqual((await ranking('minAmount=1000000&page=2&pageSize=2')).list, list.slice(2, 4));
  assert.equal((await ranking(`minAmount=10000000&dateStart=${today().slice(0, 4)}-01-01`)).total, 2);
  // Signed in to another business and naming a store of the first, this person must find nobody.
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  assert.equal((await ranking(`stadiumId=${STORE.chaoyang}`, stranger)).total, 0);
});
