// What must add up across the subjects, checked through the routes: on the seed, and again after a day's business.

import assert from 'node:assert/strict';
import { describe, test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from './core/cast.ts';
import { MINUTE, monthsAgo, moveClock, today } from './core/clock.ts';
import { confirmPayment, paymentTypeFor, payOrder, refundOrder } from './core/ledger.ts';
import { memberByPhone } from './core/people.ts';
import { isActive, staffMembers, staffOf, storeIdsOf } from './core/staff.ts';
import { storesOf } from './core/stores.ts';
import { courtIdOf } from './platform/booking/cast.ts';
import { courts } from './platform/booking/records.ts';
import { orderCard } from './platform/cards/buying.ts';
import { CARD_TYPE } from './platform/cards/cast.ts';
import { cardTypes } from './platform/cards/records.ts';
import { LESSON } from './platform/course/cast.ts';
import { STORE_PLAY } from './platform/groupplay/cast.ts';
import { INVOICE_TYPE } from './platform/invoice/records.ts';
import { requestInvoice } from './platform/invoice/rules.ts';
import { connect, connectStaff } from './testing/connect.ts';
import { HELD, HOLDER } from './work/cards/cast.ts';
import { MEMBER } from './work/members/cast.ts';
import { PLAY_ENROLLMENT } from './work/plays/cast.ts';
import { paidBack, receipts, recognised, totalOf, type Figure } from './work/reports/figures.ts';
import { isPerformance } from './work/reports/sales.ts';

type Caller = ReturnType<typeof connectStaff>;
type Row = { id: number; amount?: number; refundKind?: string };

/** Signs in for each call, since these tests move the clock. */
const owner: ReturnType<typeof connect> = (route, body) => connectStaff(PEOPLE.owner)(route, body);
const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });

async function rowsOf(call: Caller, path: string, query = ''): Promise<Row[]> {
  const reply = await call<Row[] | { list: Row[] }>(`GET ${path}?pageSize=100000&${query}`);
  return Array.isArray(reply) ? reply : reply.list;
}

const sumOf = (rows: Row[]) => rows.reduce((sum, { amount = 0 }) => sum + amount, 0);

const idsOf = (rows: Row[]) => rows.map(({ id }) => id).toSorted((a, b) => a - b);

/** Three cards sold for cash: one still waits for review, one for its invoice, and one is refunded in part. */
function doBusiness(): void {
  const type = cardTypes.need(CARD_TYPE.courtValue);
  const tender = { method: 'desk', typeId: paymentTypeFor(BUSINESS.chenguang, 'cash').id } as const;
  const sell = () => {
    const { order } = orderCard(PEOPLE.newcomer.id, type, type.items[0] ?? assert.fail('no size'));
    return { order, payment: payOrder(order, tender) };
  };
  const [, invoiced, refunded] = [sell(), sell(), sell()];
  for (const { payment } of [invoiced, refunded]) confirmPayment(payment, { by: staffOf(PEOPLE.finance).id });
  const purchaser = { personal: true, title: PEOPLE.newcomer.name, taxNo: '' };
  requestInvoice([invoiced.payment], { type: INVOICE_TYPE.ordinary, purchaser, goodsName: '场地租赁' });
  refundOrder(refunded.order, '多收了', 'done', { amount: 5000 });
}

type Figures = Record<string, number>;
type Daily = { rows: Figures[]; totals: { total: number; values: Figures } };

const fieldSum = (rows: Figures[], field: string) => rows.reduce((sum, row) => sum + (row[field] ?? 0), 0);

const daysQuery = (days: number) => `dateStart=${today(1 - days)}&dateEnd=${today()}`;

const dailyReport = (call: Caller, type: string, query: string) =>
  call<Daily>(`GET /api/finance/daily-report?type=${type}&includeFee=true&${query}`);

type Business = Record<'revenue' | 'refund' | 'net' | 'receiptCount' | 'consumeTotal', number> &
  Record<'byBusinessLine' | 'byOrderType' | 'byDate', Figures[]>;

const businessReport = (call: Caller, query: string) => call<Business>(`GET /api/reports/business?${query}`);

const rowsOfReport = async (call: Caller, name: string, query: string) =>
  (await call<{ rows: Figures[] }>(`GET /api/reports/${name}?${query}`)).rows;

function reportSums(): void {
  const scopes = [
    daysQuery(1),
    daysQuery(800),
    `${daysQuery(45)}&stadiumId=${STORE.chaoyang},${STORE.wangjing}`,
  ];

  test('the daily report is the payment records, however it is split', async () => {
    for (const query of scopes) {
      const { rows, totals } = await dailyReport(owner, 'payment', query);
      assert.ok(totals.total > 0, query);
      assert.equal(sumOf(await rowsOf(owner, '/api/finance/payments', query)), totals.total, query);
      assert.equal(fieldSum(rows, 'total'), totals.total);
      const byLine = Object.entries(totals.values).map(([key, amount]) => ({ id: 0, key, amount }));
      assert.equal(sumOf(byLine), totals.total);

      const ofCards = sumOf(byLine.filter(({ key }) => key.endsWith('_card')));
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

  test('its refunds are those that were paid out, by the day of their completion', async () => {
    for (const query of scopes) {
      const done = await rowsOf(
        owner,
        '/api/finance/refunds',
        `${query}&dateBasis=completed&statusGroup=success`,
      );
      const paidOut = done.filter(({ refundKind }) => refundKind === 'actual' || refundKind === 'special');
      assert.equal((await dailyReport(owner, 'refund', query)).totals.total, sumOf(paidOut), query);
    }
  });

  test('the lesson, court and play reports together are all that was earned', async () => {
    const storeIds = storesOf(BUSINESS.chenguang).map(({ id }) => id);
    let earned = 0;
    for (const name of ['edu', 'space', 'play']) {
      const { total, byCoach, ...splits } = await owner<Record<string, Figures[]> & { total: Figures }>(
        `GET /api/reports/${name}?${daysQuery(45)}`,
      );
      for (const [split, rows] of Object.entries(name === 'edu' ? { ...splits, byCoach } : splits))
        assert.equal(fieldSum(rows ?? [], 'amount'), total.amount, `${name} ${split}`);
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
      for (const split of [lines, report.byOrderType, report.byDate])
        assert.deepEqual([fieldSum(split, 'amount'), fieldSum(split, 'count')], [revenue, receiptCount]);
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
    const month = monthsAgo(0);
    const { revenue, consumeTotal } = await businessReport(owner, `dateStart=${month}-01&dateEnd=${today()}`);
    const board = await owner<Board>(`GET /api/workbench/store-targets?month=${month}`);
    for (const rows of [[board.company], board.stores])
      assert.deepEqual([fieldSum(rows, 'revenue'), fieldSum(rows, 'consume')], [revenue, consumeTotal]);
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
    const query = `dateStart=${monthsAgo(2)}-01&dateEnd=${today()}`;
    const { consumeTotal, net, byBusinessLine } = await businessReport(owner, query);
    const reports = await Promise.all(
      ['edu', 'space', 'play'].map((name) => owner<{ total: Row }>(`GET /api/reports/${name}?${query}`)),
    );
    assert.equal(sumOf(reports.map(({ total }) => total)), consumeTotal);
    assert.equal(fieldSum(byBusinessLine, 'consume'), consumeTotal);
    assert.partialDeepStrictEqual(
      await owner(`GET /api/finance/stadium-report?startPeriod=${monthsAgo(2)}`),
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

function homeSums(): void {
  type Results = Figures & Record<'businessSales' | 'businessNetSales', Figures> & { byStadium: Figures[] };
  type Day = { sections: { key: string; value: number }[]; monthlyTargets: Figures[] };
  const [advisor, coach, hr] = [
    connectStaff(PEOPLE.advisor),
    connectStaff(PEOPLE.coach),
    connectStaff(PEOPLE.hr),
  ];
  const resultsOf = async (call: Caller, query: string) =>
    (await call<[Results]>(`GET /api/reports/advisor?${query}`))[0];
  const lengthOf = async (call: Caller, path: string, query = '') => (await rowsOf(call, path, query)).length;
  const addUp = (figures: Figures) => Object.values(figures).reduce((sum, amount) => sum + amount, 0);

  test("advisors' net sales and the unassigned are the business's, but for counter receipts, goods and group buys", async () => {
    const sellers = staffMembers.where(
      (staff) => staff.businessId === BUSINESS.chenguang && isActive(staff) && storeIdsOf(staff).length > 0,
    );
    const storeIds = storesOf(BUSINESS.chenguang).map(({ id }) => id);
    // Those who can no longer sign in are counted with the unassigned.
    const isNobodys = (figure: Figure) =>
      !isPerformance(figure) || !sellers.some(({ id }) => id === figure.order.credit.advisorId);
    for (const days of [1, 45, 800]) {
      const span = { storeIds, from: today(1 - days), to: today() };
      let sum = totalOf(receipts(span).filter(isNobodys)) - totalOf(paidBack(span).filter(isNobodys));
      for (const { phone, businessId } of sellers) {
        const seller = connectStaff({ ...PEOPLE.advisor, phone }, { businessId });
        sum += (await resultsOf(seller, daysQuery(days))).netSales ?? NaN;
      }
      assert.equal(sum, (await owner(`GET /api/reports/business?${daysQuery(days)}`)).net, `${days} days`);
    }
  });

  test('an advisor has one figure on home, review and target, and each amount is the sum of its detail', async () => {
    const month = `dateStart=${monthsAgo(0)}-01&dateEnd=${today()}`;
    const { monthlyTargets } = await advisor<Day>(`GET /api/reports/sales-today`);
    const board = await owner<Figures[]>(
      `GET /api/workbench/sales-targets?stadiumId=${STORE.chaoyang}&month=${monthsAgo(0)}`,
    );
    const { byStadium, advisorId } = await resultsOf(advisor, month);
    const netSales = byStadium.find(({ stadiumId }) => stadiumId === STORE.chaoyang)?.netSales ?? 0;
    assert.deepEqual(
      [monthlyTargets[0]?.completedAmount, board.find((row) => row.advisorId === advisorId)?.actualAmount],
      [netSales, netSales],
    );

    const results = await resultsOf(advisor, daysQuery(800));
    const { card: _, ...retail } = results.businessSales;
    const amounts = {
      sales: results.salesAmount,
      card: results.cardSales,
      retail: addUp(retail),
      refund: 0 - Number(results.totalRefundAmount),
    };
    for (const [kind, amount] of Object.entries(amounts))
      assert.equal(
        sumOf(await rowsOf(advisor, '/api/reports/advisor-detail', `kind=${kind}&${daysQuery(800)}`)),
        amount,
        kind,
      );
    assert.deepEqual(
      [addUp(results.businessNetSales), fieldSum(results.byStadium, 'netSales')],
      [results.netSales, results.netSales],
    );
  });

  test("a coach's review and statistics agree", async () => {
    const byCoach = async (query: string) =>
      (await coach<{ byCoach: [Figures] }>(`GET /api/reports/coach?${daysQuery(45)}&${query}`)).byCoach[0];
    const { laborSessions: sessions, laborHours = 0, attendees, revenue } = await byCoach('workbench=1');
    assert.partialDeepStrictEqual(await byCoach(''), {
      sessions,
      durationMin: Math.round(laborHours * 60),
      attendees,
      revenue,
    });
  });

  test('what waits on the homes of advisor, coach and HR is what their lists hold', async () => {
    const { sections } = await advisor<Day>('GET /api/reports/sales-today');
    const { workbench } = await coach<{ workbench: Record<'tasks' | 'today', Figures> }>(
      `GET /api/reports/coach?workbench=1&${daysQuery(1)}`,
    );
    const { counts } = await hr<{ counts: Figures }>('GET /api/workbench/hr-today');
    const hiringIn = async (status: number) =>
      Number((await hr(`GET /api/hiring-requests/page?status=${status}`)).total);

    assert.partialDeepStrictEqual(Object.fromEntries(sections.map(({ key, value }) => [key, value])), {
      feedback: await lengthOf(advisor, '/api/trials', 'lifecycle=completed'),
      followups: await lengthOf(advisor, '/api/crm/customers/todo'),
      refunds: await lengthOf(advisor, '/api/cards/member-cards', 'status=6'),
    });
    assert.partialDeepStrictEqual(workbench, {
      tasks: {
        feedback: await lengthOf(coach, '/api/trials', 'todo=feedback'),
        growth: await lengthOf(coach, '/api/growth/records', 'todo=writing'),
        overdueTrials: await lengthOf(coach, '/api/trials', `lifecycle=booked&dateEnd=${today(-1)}`),
      },
      today: {
        lessons: await lengthOf(coach, '/api/schedules', `status=1,2,3&${daysQuery(1)}`),
        trials: await lengthOf(coach, '/api/trials', `lifecycle=booked&${daysQuery(1)}`),
      },
    });
    assert.equal(counts.hiring, (await hiringIn(1)) + (await hiringIn(2)));
  });
}

function sums(): void {
  reportSums();
  homeSums();

  test('each waiting count is the length of the list that it opens', async () => {
    const manager = connectStaff(PEOPLE.manager, { storeId: STORE.chaoyang });
    for (const call of [owner, connectStaff(PEOPLE.finance), manager]) {
      const payments = await rowsOf(call, '/api/finance/payments', 'reviewStatus=1');
      assert.ok(payments.length > 0);
      assert.partialDeepStrictEqual(await call('GET /api/finance/payments/pending-count'), {
        pending: payments.length,
        amount: sumOf(payments),
      });

      for (const query of ['status=1', 'status=1&handler=me']) {
        const invoices = await rowsOf(call, '/api/finance/invoices', query);
        const { total } = await call(`GET /api/finance/invoices/summary?${query}`);
        assert.deepEqual(total, { count: invoices.length, amount: sumOf(invoices) });
      }

      const unread = await rowsOf(call, '/api/notifications/inbox', 'readStatus=unread');
      assert.deepEqual(await call('GET /api/notifications/unread-count'), { unread: unread.length });
    }
  });

  test("finance's work of the day and a store's lessons count the lists that they open", async () => {
    const finance = connectStaff(PEOPLE.finance);
    const { items } = await finance<{ items: { key: string; count: number }[] }>(
      'GET /api/workbench/finance-today',
    );
    for (const [key, path, query] of [
      ['review', '/api/finance/payments', 'reviewStatus=1'],
      ['refund', '/api/finance/refunds', 'status=4'],
      ['cardOps', '/api/cards/operations', 'status=1'],
      ['approval', '/api/approvals', 'scope=all&status=1&type=payment'],
      ['invoice', '/api/finance/invoices', 'status=1'],
    ] as const)
      assert.equal(
        items.find((item) => item.key === key)?.count,
        (await rowsOf(finance, path, query)).length,
        key,
      );

    const manager = connectStaff(PEOPLE.manager, { storeId: STORE.chaoyang });
    const days = `dateStart=${today()}&dateEnd=${today(3)}`;
    const lessons = await manager<Figures[]>(`GET /api/schedules?${days}`);
    const held = lessons.filter(({ status }) => status !== -1);
    assert.partialDeepStrictEqual(await manager(`GET /api/schedules/daily-overview?${days}`), {
      scheduleCount: lessons.length,
      enrolledCount: fieldSum(held, 'useCount'),
      vacancyCount: fieldSum(held, 'surplusCount'),
      riskCancelCount: (await rowsOf(manager, '/api/schedules', `${days}&enrollmentFilter=risk`)).length,
      alternateCount: (await rowsOf(manager, '/api/schedules/waitlist', `${days}&status=2`)).length,
    });
  });

  test('stores sum to their business, and another business sees none of it', async () => {
    const storeIds = storesOf(BUSINESS.chenguang).map(({ id }) => id);
    const lists = [
      '/api/finance/payments',
      '/api/finance/refunds',
      '/api/finance/invoices',
      '/api/cards/member-cards',
      '/api/cards/operations',
    ];
    for (const path of lists) {
      const all = await rowsOf(owner, path);
      const byStore = await Promise.all(storeIds.map((id) => rowsOf(owner, path, `stadiumId=${id}`)));
      assert.ok(all.length > 0, path);
      assert.deepEqual(idsOf(byStore.flat()), idsOf(all), path);

      const seen = [
        ...(await rowsOf(stranger, path)),
        ...(await rowsOf(stranger, path, `stadiumId=${storeIds}`)),
      ];
      assert.ok(new Set(idsOf(seen)).isDisjointFrom(new Set(idsOf(all))), path);
    }
  });
}

describe('on the seed', sums);

describe('after sales, reviews and a refund', () => {
  test.before(doBusiness);
  sums();
});

test('a cell is free to members exactly when staff see it free', async () => {
  const chenguang = connectStaff(PEOPLE.owner);
  const feiyu = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  type Slot = { id: number; spaceId: number; startMin: number; status: number; price: number };
  type Cells = {
    spaces: { space_id: number }[];
    resources: { time: number; status: number; worth: number }[][];
  };

  /** The slots that are free on both sides. */
  async function compare(desk: typeof chenguang, storeId: number, date: string) {
    const slots = await desk<Slot[]>(`GET /api/spaces/availability?stadiumId=${storeId}&date=${date}`);
    const { spaces, resources } = await connect()<Cells>(
      `GET /v1/platform/space/resources?stadium_id=${storeId}&date=${date}`,
    );
    // The members' app greys out what has passed by itself. An offline court is let only at the desk.
    const free = slots.filter(
      ({ status, spaceId }) => [1, 6].includes(status) && courts.need(spaceId).online,
    );
    assert.deepEqual(
      resources.flatMap((cells, column) =>
        cells
          .filter(({ status }) => status === 1)
          .map(({ time, worth }) => [spaces[column]?.space_id, time, worth]),
      ),
      free.map(({ spaceId, startMin, price }) => [spaceId, startMin, price]),
      `store ${storeId} on ${date}`,
    );
    return free;
  }

  for (const days of [0, 1, 2, 6]) {
    for (const storeId of [STORE.chaoyang, STORE.haidian, STORE.wangjing])
      await compare(chenguang, storeId, today(days));
    await compare(feiyu, STORE.tongzhou, today(days));
  }

  const date = today(3);
  const [booked, ...rest] = await compare(chenguang, STORE.chaoyang, date);
  const resourceIds = [booked?.id];
  const { orders } = await chenguang<{ orders: [{ id: number }] }>('POST /api/spaces/bookings-multi', {
    resourceIds,
    memberId: MEMBER.cardless.id,
  });
  assert.deepEqual(await compare(chenguang, STORE.chaoyang, date), rest);
  await chenguang(`POST /api/spaces/orders/${orders[0].id}/cancel`, { remark: '订错了' });
  assert.deepEqual(await compare(chenguang, STORE.chaoyang, date), [booked, ...rest]);

  // The full court lies over the first two half courts.
  const before = await compare(feiyu, STORE.tongzhou, date);
  await feiyu('POST /api/spaces/lock', {
    date,
    slots: [{ spaceId: courtIdOf(STORE.tongzhou, 4), startMin: 600 }],
    remark: '包场',
  });
  assert.equal((await compare(feiyu, STORE.tongzhou, date)).length, before.length - 3);
});

test('a play has the same places, waitlist and state on both sides', async () => {
  const desk = connectStaff(PEOPLE.owner);

  async function compare() {
    const plays = await desk<Figures[]>(`GET /api/plays?dateStart=${today(-1)}&dateEnd=${today(3)}`);
    assert.ok(plays.length > 0);
    for (const { id, useCount, totalCount, alternateCount, status } of plays) {
      const { play } = await connect()<{ play: Figures }>(`GET /v1/platform/group_play/${id}`);
      const waiting = (await desk<Figures[]>(`GET /api/plays/${id}/orders`)).filter(
        (row) => row.status === 2,
      );
      assert.deepEqual(
        [play.use_count, play.max_count, play.alternate_count, play.play_status, waiting.length],
        [useCount, totalCount, alternateCount, status, alternateCount],
        `play ${id}`,
      );
    }
  }

  await compare();
  await desk(`POST /api/plays/${STORE_PLAY.open}/enroll`, { memberId: MEMBER.cardless.id });
  const wait = { stadium_id: STORE.chaoyang, play_id: STORE_PLAY.waitlist, is_alternate: true };
  await connect(PEOPLE.newcomer)('POST /v1/platform/group_play/book', wait);
  await desk(`POST /api/plays/orders/${PLAY_ENROLLMENT.online}/transfer`);
  await compare();
  moveClock(31 * MINUTE);
  await compare();
});

test('a lesson has the same places, courts and state on both sides', async () => {
  const desk = connectStaff(PEOPLE.owner);
  type Plan = Record<string, number | string>;

  async function compare() {
    const plans = await desk<Plan[]>(`GET /api/schedules?dateStart=${today(-1)}&dateEnd=${today(3)}`);
    assert.ok(plans.length > 0);
    for (const { id, useCount, surplusCount, totalCount, spaceName, status, participantCount } of plans) {
      const seen = await connect()<Plan>(`GET /v1/platform/schedule/${id}`);
      const seats = await desk<Plan[]>(`GET /api/schedules/${id}/enrollments`);
      const listed = seats.filter((seat) => seat.status === 1 || seat.status === 4);
      assert.deepEqual(
        [
          seen.use_count,
          seen.surplus_count,
          seen.total_count,
          seen.space_name,
          seen.schedule_status,
          listed.length,
        ],
        [useCount, surplusCount, totalCount, spaceName, status, participantCount],
        `lesson ${id}`,
      );
    }
  }

  await compare();
  await desk(`POST /api/schedules/${LESSON.open}/enroll`, {
    memberId: MEMBER.cardless.id,
    payMethod: 'cash',
  });
  await connect(PEOPLE.newcomer)('POST /v1/platform/schedule/book', { schedule_id: LESSON.lastPlace });
  await compare();
  moveClock(31 * MINUTE);
  await compare();
});

type CardRow = Record<
  'id' | 'stadiumId' | 'memberId' | 'status' | 'worth' | 'surplusWorth' | 'surplusAmount' | 'salesAmount',
  number
> & {
  memberPhone: string;
  expireAt: string | null;
};

const cardsListed = async (query: string) =>
  (await owner<{ list: CardRow[] }>(`GET /api/cards/member-cards?pageSize=400&${query}`)).list;

async function checkCardsReadAlike(query: string) {
  for (const card of await cardsListed(query)) {
    const account = memberByPhone(card.memberPhone);
    if (!account) continue;
    const holder = connect({ ...HOLDER, id: account.id });
    assert.partialDeepStrictEqual(
      await holder(`GET /v1/platform/card/${card.id}?stadium_id=${card.stadiumId}`),
      {
        card_status: card.status,
        worth: card.worth,
        surplus_worth: card.surplusWorth,
        expired_time: card.expireAt?.slice(0, 10) ?? '未激活/永久',
      },
    );
  }
}

test('a card reads the same on both sides, and its price is used, refunded, moved or left', async () => {
  await checkCardsReadAlike('');

  const cardId = HELD.stored;
  const file = (type: string, args: object) =>
    owner('POST /api/cards/operations', { cardId, type, args, remark: '对账' });
  const [own] = await cardsListed(`keyword=${HOLDER.phone}`);
  const target = { targetCardTypeId: 1301, targetWorth: 5, targetAmount: 70_000, expiredAt: today(90) };
  await file('transfer', { toMemberId: own?.memberId, originalWorth: 77_777, ...target });
  const quote = await owner(`GET /api/cards/${cardId}/refund-options?refundWorth=33333`);
  await file('refund', {
    refundWorth: 33_333,
    refundAmount: quote.ruleRefundAmount,
    expectedOriginalAmount: quote.originalAmount,
    expectedRuleRefundAmount: quote.ruleRefundAmount,
    refundPath: 'original',
  });
  const refunds = await owner<{ list: { id: number }[] }>(`GET /api/finance/refunds?keyword=${HOLDER.phone}`);
  await owner(`POST /api/finance/refunds/${refunds.list[0]?.id}/approve`, { method: 1 });
  moveClock(3 * MINUTE);
  await checkCardsReadAlike(`keyword=${HOLDER.phone}`);

  const { card } = await owner<{ card: CardRow }>(`GET /api/cards/member-cards/${cardId}`);
  const uses = await owner<Record<'orderStatus' | 'amount', number>[]>(
    `GET /api/cards/consume-logs?cardId=${cardId}`,
  );
  const operations = await owner<{ payload: { originalAmount?: number } }[]>(
    `GET /api/cards/operations?cardId=${cardId}&status=2`,
  );
  const gone = [
    ...uses.filter(({ orderStatus }) => orderStatus === 2).map(({ amount }) => amount),
    ...operations.map(({ payload }) => payload.originalAmount ?? 0),
  ];
  assert.equal(
    gone.reduce((sum, cents) => sum + cents, card.surplusAmount),
    card.salesAmount,
  );
});
