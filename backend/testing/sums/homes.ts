// The figures of a person's home are those of their review, target and lists.

import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { thisMonth, today } from '../../core/clock.ts';
import { isActive, staffMembers, storeIdsOf } from '../../core/staff.ts';
import { storesOf } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import { paidBack, receipts, type Figure } from '../../work/reports/figures.ts';
import { isPerformance } from '../../work/reports/sales.ts';
import { connectStaff } from '../connect.ts';
import { type Caller, owner, rowsOf, type Figures, fieldSum, daysQuery } from './asking.ts';

export function homeSums(): void {
  type Results = Figures & Record<'businessSales' | 'businessNetSales', Figures> & { byStadium: Figures[] };
  type Day = { sections: { key: string; value: number }[]; monthlyTargets: Figures[] };
  const advisor = connectStaff(PEOPLE.advisor);
  const coach = connectStaff(PEOPLE.coach);
  const hr = connectStaff(PEOPLE.hr);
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
    const month = `dateStart=${thisMonth()}-01&dateEnd=${today()}`;
    const { monthlyTargets } = await advisor<Day>(`GET /api/reports/sales-today`);
    const board = await owner<Figures[]>(
      `GET /api/workbench/sales-targets?stadiumId=${STORE.chaoyang}&month=${thisMonth()}`,
    );
    const { byStadium, advisorId } = await resultsOf(advisor, month);
    const netSales = byStadium.find(({ stadiumId }) => stadiumId === STORE.chaoyang)?.netSales ?? 0;
    assert.deepEqual(
      [monthlyTargets[0]?.completedAmount, board.find((row) => row.advisorId === advisorId)?.actualAmount],
      [netSales, netSales],
    );

    const results = await resultsOf(advisor, daysQuery(800));
    const { card, ...retail } = results.businessSales;
    assert.equal(card, results.cardSales);
    const amounts = {
      sales: results.salesAmount,
      card: results.cardSales,
      retail: addUp(retail),
      refund: 0 - Number(results.totalRefundAmount),
    };
    for (const [kind, amount] of Object.entries(amounts)) {
      assert.equal(
        totalOf(await rowsOf(advisor, '/api/reports/advisor-detail', `kind=${kind}&${daysQuery(800)}`)),
        amount,
        kind,
      );
    }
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
    assert.equal(counts.hiring, (await hiringIn(1)) + (await hiringIn(2)) + (await hiringIn(5)));
  });
}
