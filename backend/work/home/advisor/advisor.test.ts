/*
 * Checks the figures and waiting lists on an advisor's home page, and who may see them. Sales are
 * set up directly in the ledger and then read back through the API, as the person concerned.
 * Orders from the seed and from earlier tests remain, so most figures are compared before and
 * after a step. A new card order is credited to the advisor and stays unpaid until a test pays it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { DAY, now, today } from '../../../core/clock.ts';
import { orders, paymentTypeFor, payOrder, refundOrder } from '../../../core/ledger.ts';
import { staffOf } from '../../../core/staff.ts';
import { sumOf } from '../../../core/sums.ts';
import { orderCard, topUp } from '../../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../../platform/cards/cast.ts';
import { cardTypes, heldCards, ITEM_TYPE } from '../../../platform/cards/records.ts';
import { expiryOf } from '../../../platform/cards/standing.ts';
import { issueContract, signContract } from '../../../platform/esign/contracts.ts';
import { MEMBERSHIP_CONTRACT } from '../../../platform/esign/templates.ts';
import { connect, connectStaff } from '../../../testing/connect.ts';

type Figures = Record<string, number>;
type Row = { id: number; amount: number; saleKind: string; shareUrl: string; count: number };
type Section = { key: string; value: number; rows: Row[] };

const advisor = connectStaff(PEOPLE.advisor);
const TODAY = `dateStart=${today()}&dateEnd=${today()}`;

/**
 * Fails with the section's key when it is absent, so that a missing section is not mistaken for an
 * empty one.
 */
async function sectionOf(wanted: string, call = advisor) {
  const { sections } = await call<{ sections: Section[] }>('GET /api/reports/sales-today');
  return sections.find(({ key }) => key === wanted) ?? assert.fail(wanted);
}

const resultsToday = async () => (await advisor<[Figures]>(`GET /api/reports/advisor?${TODAY}`))[0];

/**
 * The credit is set by hand because the order is placed directly, without a staff member acting.
 */
function cardOrder() {
  const type = cardTypes.need(CARD_TYPE.courtValue);
  const { order } = orderCard(PEOPLE.newcomer.id, type, type.items[0] ?? assert.fail('no size'));
  order.credit.advisorId = staffOf(PEOPLE.advisor).id;
  return order;
}

test("a sale and its partial refund move the day's figures, each under its kind", async () => {
  const before = await resultsToday();
  const order = cardOrder();
  payOrder(order, { method: 'desk', typeId: paymentTypeFor(BUSINESS.chenguang, 'wechat').id });
  // Only 5000 of the price goes back, so the sale itself must still count.
  refundOrder(order, '多收了', 'done', { amount: 5000 });

  const after = await resultsToday();
  // Gross sales rise by the full price and refunds by 5000, so net sales rise by the difference.
  // Card sales are net as well, while the card count still rises by 1.
  assert.deepEqual(
    ['netSales', 'salesAmount', 'totalRefundAmount', 'cardSales', 'cardCount'].map(
      (key) => Number(after[key]) - Number(before[key]),
    ),
    [order.amount - 5000, order.amount, 5000, order.amount - 5000, 1],
  );
  const { value, rows } = await sectionOf('sales');
  assert.equal(value, after.netSales);
  // The refund is a row of its own with a negative amount; the sale's row keeps the full price.
  assert.equal(rows.find(({ saleKind }) => saleKind === 'refund')?.amount, -5000);
  assert.ok(rows.some(({ saleKind, amount }) => saleKind === 'new' && amount === order.amount));
});

test('a member who has topped up is no renewal to sell, also while finance looks for the money', async () => {
  // Picks a value card that does not expire within 60 days, or at all, so that nearing expiry is
  // not what lists it and a top-up can take it off.
  const isLow = ({ id }: Row) => {
    const card = heldCards.need(id);
    return card.terms.itemType === ITEM_TYPE.value && (expiryOf(card) ?? Infinity) > now() + 60 * DAY;
  };
  const waiting = async () => (await sectionOf('renewal')).rows;
  const row = (await waiting()).find(isLow) ?? assert.fail('no value card runs low');
  const typeId = paymentTypeFor(BUSINESS.chenguang, 'cash').id;
  topUp(heldCards.need(row.id), 10_000_000, 0, { method: 'desk', typeId });
  // The list is read again straight after the top-up, with no step in between to confirm the
  // money.
  assert.ok(!(await waiting()).some(({ id }) => id === row.id));
});

test('a forwarded link credits what is booked through it', async () => {
  const [lesson] = (await sectionOf('courses')).rows;
  // Late in the evening nothing is left to forward.
  if (!lesson) return;
  // The link's query is passed on unchanged as booking fields, so the test holds whatever names
  // the link uses for the credit.
  const query = new URLSearchParams(lesson.shareUrl.split('?')[1]);
  await connect(PEOPLE.newcomer)('POST /v1/platform/schedule/book', {
    schedule_id: lesson.id,
    ...Object.fromEntries(query),
  });
  // The booking has just placed its order, so that order is the last in the ledger.
  assert.equal(orders.all().at(-1)?.credit.advisorId, staffOf(PEOPLE.advisor).id);
  // One place fewer is left to fill. A lesson that has dropped off the list counts as 0, which
  // fits a count that went from 1 to 0.
  assert.equal(
    (await sectionOf('courses')).rows.find(({ id }) => id === lesson.id)?.count ?? 0,
    lesson.count - 1,
  );
});

test('a contract waits on its own advisor, who alone gets its link, until the customer signs', async () => {
  // The contract belongs to an order credited to the advisor, which is what ties it to them.
  const contract = issueContract(cardOrder(), { ...MEMBERSHIP_CONTRACT, handwritten: false });
  const waits = async (call = advisor) =>
    (await sectionOf('contracts', call)).rows.some(({ id }) => id === contract.id);
  const tokenFor = async (call = advisor) =>
    (await call(`GET /api/esign/contracts/${contract.id}`)).publicToken;

  // The manager asks from the advisor workspace too, so the difference comes from whose contract
  // it is and not from the page.
  assert.deepEqual(
    [await waits(), await waits(connectStaff(PEOPLE.manager, { workspace: 'advisor' }))],
    [true, false],
  );
  // The owner can open the contract, but the answer leaves out the token that the link needs.
  assert.deepEqual(
    [await tokenFor(), await tokenFor(connectStaff(PEOPLE.owner))],
    [contract.token, undefined],
  );
  signContract(contract, '');
  // Signing takes the contract off the list and withdraws the token even from its own advisor.
  assert.deepEqual([await waits(), await tokenFor()], [false, undefined]);
});

test("nobody reads another's results, and academic staff review their own", async () => {
  const academic = connectStaff(PEOPLE.academic, { storeId: STORE.chaoyang });
  const asked = `advisorId=${staffOf(PEOPLE.advisor).id}`;
  // The advisor's id in the query is overridden, not refused: the answer is the academic's own
  // row.
  assert.partialDeepStrictEqual(await academic(`GET /api/reports/advisor?${asked}`), [
    { advisorId: staffOf(PEOPLE.academic).id },
  ]);
  // Asking with the advisor's id must give the same detail as asking without it.
  assert.deepEqual(
    await academic(`GET /api/reports/advisor-detail?kind=sales&${asked}`),
    await academic('GET /api/reports/advisor-detail?kind=sales'),
  );
  // The customer dashboard answers differently: the foreign id yields a total of 0.
  assert.equal(
    (await academic(`GET /api/crm/customers/dashboard?start=${today(-90)}&end=${today()}&${asked}`)).total,
    0,
  );
  // These reports are closed to academic staff altogether, so the call itself must be rejected.
  for (const route of ['reports/sales-today', 'reports/coach?workbench=1', 'workbench/hr-today']) {
    await assert.rejects(academic(`GET /api/${route}`), /没有操作权限/, route);
  }
});

test("a sale at another store is its advisor's, but not in a store's own results", async () => {
  const netSalesOf = async (person: typeof PEOPLE.advisor) =>
    Number((await connectStaff(person)<[Figures]>(`GET /api/reports/advisor?${TODAY}`))[0].netSales);
  // A row names who is credited, the store of the sale, and whether that person's net sales should
  // move. The academic appears with both stores, which shows that the store decides.
  for (const [person, storeId, counts] of [
    [PEOPLE.advisor, STORE.wangjing, true],
    [PEOPLE.academic, STORE.wangjing, false],
    [PEOPLE.academic, STORE.chaoyang, true],
  ] as const) {
    const before = await netSalesOf(person);
    const order = cardOrder();
    // Replaces the advisor set by `cardOrder`, and must come before payment so that the sale is
    // booked under this credit.
    Object.assign(order.credit, { advisorId: staffOf(person).id, storeId });
    payOrder(order, { method: 'desk', typeId: paymentTypeFor(BUSINESS.chenguang, 'wechat').id });
    assert.equal((await netSalesOf(person)) - before, counts ? order.amount : 0);
  }
});

test('a score is the sum of its parts, and the better score has the better place', async () => {
  type Standing = { role: string; score: number; rank: number; total: number; parts: Figures[] };
  const rolesOf = async (person: typeof PEOPLE.coach, days = `dateStart=${today(-29)}&dateEnd=${today()}`) =>
    (
      await connectStaff(person)<{ mine: { roles: Standing[] } }>(
        `GET /api/staff/me/performance-ranking?${days}`,
      )
    ).mine.roles;

  for (const [role, ...people] of [
    ['sales', PEOPLE.advisor, PEOPLE.manager],
    ['coach', PEOPLE.coach, PEOPLE.withPayslip],
  ] as const) {
    // Each person is expected to hold one role, so flattening leaves one standing for each of the
    // two.
    const [one, other] = (await Promise.all(people.map((person) => rolesOf(person)))).flat();
    assert.ok(one?.role === role && other?.role === role && one.score > 0 && one.score <= 100);
    // The tolerance allows for rounding in the parts.
    assert.ok(Math.abs(sumOf(one.parts, ({ points = 0 }) => points) - one.score) < 0.01);
    // A higher score must go with a lower rank number. Scores of 80 and 70 at places 2 and 5 give
    // the sign 1 on both sides; equal scores give 0 and so need equal places. Both must also be
    // ranked among the same total.
    assert.deepEqual(
      [Math.sign(one.score - other.score), one.total],
      [Math.sign(other.rank - one.rank), other.total],
    );
  }
  // Someone without a ranked role gets an empty list, not an error.
  assert.deepEqual(await rolesOf(PEOPLE.hr), []);
  // A day without results keeps the coach in the ranking, with a score of 0.
  assert.partialDeepStrictEqual(await rolesOf(PEOPLE.coach, 'date=2001-01-01'), [{ score: 0, rank: 7 }]);
});
