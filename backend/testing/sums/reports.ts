// Reports, head office's figures and targets tell of the same money.

import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, STORE } from '../../core/cast.ts';
import { thisMonth, today } from '../../core/clock.ts';
import { storesOf } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import { recognised } from '../../work/reports/figures.ts';
import {
  type Caller,
  type Row,
  owner,
  stranger,
  rowsOf,
  type Figures,
  fieldSum,
  daysQuery,
  dailyReport,
  businessReport,
  rowsOfReport,
} from './asking.ts';

export function reportSums(): void {
  const scopes = [
    daysQuery(1),
    daysQuery(800),
    `${daysQuery(45)}&stadiumId=${STORE.chaoyang},${STORE.wangjing}`,
  ];

  test('the daily report is the payment records, however it is split', async () => {
    for (const query of scopes) {
      const { rows, totals } = await dailyReport(owner, 'payment', query);
      assert.ok(totals.total > 0, query);
      assert.equal(totalOf(await rowsOf(owner, '/api/finance/payments', query)), totals.total, query);
      assert.equal(fieldSum(rows, 'total'), totals.total);
      const byLine = Object.entries(totals.values).map(([key, amount]) => ({ id: 0, key, amount }));
      assert.equal(totalOf(byLine), totals.total);

      const ofCards = totalOf(byLine.filter(({ key }) => key.endsWith('_card')));
      for (const dim of ['stadium', 'advisor', 'day']) {
        assert.equal(
          fieldSum(await rowsOfReport(owner, 'card-sales', `${query}&dim=${dim}`), 'totalAmount'),
          ofCards,
        );
        const performance = await rowsOfReport(owner, 'advisor-performance', `${query}&dim=${dim}`);
        assert.equal(fieldSum(performance, 'memberAmount'), ofCards);
      }
    }
  });

  test('its refunds are those that took money out of the store, by the day of their completion', async () => {
    for (const query of scopes) {
      const done = await rowsOf(
        owner,
        '/api/finance/refunds',
        `${query}&dateBasis=completed&statusGroup=success`,
      );
      const paidOut = done.filter(({ refundKind }) => refundKind !== 'none');
      assert.equal((await dailyReport(owner, 'refund', query)).totals.total, totalOf(paidOut), query);
    }
  });

  test('the lesson, court and play reports together are all that was earned', async () => {
    const storeIds = storesOf(BUSINESS.chenguang).map(({ id }) => id);
    let earned = 0;
    for (const name of ['edu', 'space', 'play']) {
      const { total, byCoach, ...splits } = await owner<Record<string, Figures[]> & { total: Figures }>(
        `GET /api/reports/${name}?${daysQuery(45)}`,
      );
      for (const [split, rows] of Object.entries(name === 'edu' ? { ...splits, byCoach } : splits)) {
        assert.equal(fieldSum(rows ?? [], 'amount'), total.amount, `${name} ${split}`);
      }
      earned += total.amount ?? 0;
    }
    assert.equal(earned, totalOf(recognised({ storeIds, from: today(-44), to: today() })));
  });

  test("head office's figures are the daily report's, however they are split", async () => {
    for (const query of scopes) {
      const report = await businessReport(owner, query);
      const { revenue, refund, net, receiptCount, byBusinessLine: lines } = report;
      assert.equal(revenue, (await dailyReport(owner, 'payment', query)).totals.total, query);
      assert.equal(refund, (await dailyReport(owner, 'refund', query)).totals.total, query);
      assert.equal(receiptCount, (await rowsOf(owner, '/api/finance/payments', query)).length);
      for (const split of [lines, report.byOrderType, report.byDate]) {
        assert.deepEqual([fieldSum(split, 'amount'), fieldSum(split, 'count')], [revenue, receiptCount]);
      }
      assert.deepEqual(
        [revenue - refund, fieldSum(lines, 'net'), fieldSum(lines, 'card') + fieldSum(lines, 'retail')],
        [net, net, net],
      );
    }
    const { revenue, net } = await businessReport(owner, daysQuery(800));
    assert.partialDeepStrictEqual(await owner('GET /api/finance/dashboard'), {
      totalRevenue: revenue,
      netRevenue: net,
    });
    assert.partialDeepStrictEqual(await owner('GET /api/finance/reconcile'), { balanced: true });
  });

  test("the stores' targets are held against the reports' revenue and earnings, and the advisors' sales", async () => {
    type Board = { company: Figures; stores: Figures[] };
    const month = thisMonth();
    const { net, consumeTotal } = await businessReport(owner, `dateStart=${month}-01&dateEnd=${today()}`);
    const board = await owner<Board>(`GET /api/workbench/store-targets?month=${month}`);
    for (const rows of [[board.company], board.stores]) {
      assert.deepEqual([fieldSum(rows, 'revenue'), fieldSum(rows, 'consume')], [net, consumeTotal]);
    }
    for (const by of ['stadium', 'group']) {
      const { cards } = await owner<{ cards: Figures[] }>(
        `GET /api/reports/targets/dashboard?board=${by}&period=${month}`,
      );
      const aimed = board.stores.filter(({ hasTarget }) => hasTarget);
      assert.deepEqual(
        ['actual', 'target', 'consumeActual'].map((field) => fieldSum(cards, field)),
        ['revenue', 'revenueTarget', 'consume'].map((field) => fieldSum(aimed, field)),
      );
    }
    for (const { stadiumId, salesActual, salesTarget } of board.stores) {
      const advisors = await owner<Figures[]>(
        `GET /api/workbench/sales-targets?stadiumId=${stadiumId}&month=${month}`,
      );
      const aimed = advisors.filter(({ targetAmount }) => targetAmount !== null);
      assert.deepEqual(
        [salesActual, salesTarget],
        [fieldSum(aimed, 'actualAmount'), fieldSum(aimed, 'targetAmount')],
      );
    }
  });

  test("the channels' sales are the card report's", async () => {
    const { channels, total } = await owner<{ channels: Figures[]; total: Figures }>(
      `GET /api/operations/channel-performance?from=${today(-44)}&to=${today()}`,
    );
    const sold = fieldSum(
      await rowsOfReport(owner, 'card-sales', `${daysQuery(45)}&dim=stadium`),
      'totalAmount',
    );
    assert.deepEqual([total.salesAmount, fieldSum(channels, 'salesAmount')], [sold, sold]);
  });

  test("head office's figures and the stores' profit count the same earnings", async () => {
    const query = `dateStart=${thisMonth(-2)}-01&dateEnd=${today()}`;
    const { consumeTotal, net, byBusinessLine } = await businessReport(owner, query);
    const reports = await Promise.all(
      ['edu', 'space', 'play'].map((name) => owner<{ total: Row }>(`GET /api/reports/${name}?${query}`)),
    );
    assert.equal(totalOf(reports.map(({ total }) => total)), consumeTotal);
    assert.equal(fieldSum(byBusinessLine, 'consume'), consumeTotal);
    assert.partialDeepStrictEqual(
      await owner(`GET /api/finance/stadium-report?startPeriod=${thisMonth(-2)}`),
      {
        totals: { consume: consumeTotal, netRevenue: net },
      },
    );
  });

  test('what is left on valid and expired cards is the pending report', async () => {
    const { list: cards } = await owner<{ list: Figures[] }>('GET /api/cards/member-cards?pageSize=100000');
    const leftOn = (wanted: number) =>
      fieldSum(
        cards.filter(({ status }) => status === wanted),
        'surplusAmount',
      );
    for (const dim of ['sellerPayment', 'paymentStadium', 'consumeStadium', 'advisor']) {
      const rows = await rowsOfReport(owner, 'pending-cards', `dim=${dim}`);
      assert.deepEqual(
        [fieldSum(rows, 'totalWaitAmount'), fieldSum(rows, 'totalExpiredAmount')],
        [leftOn(2), leftOn(5)],
        dim,
      );
    }
  });

  test("the stores' reports sum to their business's, and are blank to another", async () => {
    const storeIds = storesOf(BUSINESS.chenguang).map(({ id }) => id);
    const totalIn = (name: string) => async (call: Caller, query: string) =>
      (await call<{ total: Row }>(`GET /api/reports/${name}?${query}`)).total.amount ?? 0;
    const rowSumIn = (name: string, field: string) => async (call: Caller, query: string) =>
      fieldSum(await rowsOfReport(call, name, `${query}&dim=advisor`), field);
    const partOf = (path: string, part: string, field: string) => async (call: Caller, query: string) =>
      (await call<Record<string, Figures>>(`GET /api/${path}?${query}`))[part]?.[field] ?? assert.fail(path);
    const figures = [
      async (call: Caller, query: string) => (await businessReport(call, query)).net,
      partOf('finance/stadium-report', 'totals', 'storeProfit'),
      partOf('finance/membership-fees', 'summary', 'amount'),
      async (call: Caller, query: string) => (await dailyReport(call, 'payment', query)).totals.total,
      ...['edu', 'space', 'play', 'general'].map(totalIn),
      rowSumIn('card-sales', 'totalAmount'),
      rowSumIn('advisor-performance', 'spaceRetailAmount'),
      rowSumIn('pending-cards', 'totalWaitAmount'),
    ];
    for (const figure of figures) {
      let sum = 0;
      for (const id of storeIds) sum += await figure(owner, `${daysQuery(45)}&stadiumId=${id}`);
      assert.equal(sum, await figure(owner, daysQuery(45)));
      assert.equal(await figure(stranger, `${daysQuery(45)}&stadiumId=${storeIds}`), 0);
    }
  });
}
