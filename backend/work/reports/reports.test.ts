/*
 * These tests check the reports from both ends: staff of various roles call the endpoints, and the
 * ledger figures are read directly after orders, payments and refunds are made. They share one set
 * of demo data and one clock, which two of the tests move forward. Amounts are therefore compared
 * with a starting figure or looked up on a day far ahead, and days needed later are kept before
 * the clock moves.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { momentOf, moveClock, now, thisMonth, today } from '../../core/clock.ts';
import { paymentTypeFor, payOrder, refundOrder, rejectPayment, sellerOfStore } from '../../core/ledger.ts';
import { staffOf } from '../../core/staff.ts';
import { sumOf, totalOf } from '../../core/sums.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes, type CardItem } from '../../platform/cards/records.ts';
import { COURSE } from '../../platform/course/cast.ts';
import { placeLesson } from '../../platform/course/planning.ts';
import { courses } from '../../platform/course/records.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { callRoll, placeEnrollment } from '../../platform/signup/signups.ts';
import { connectStaff } from '../../testing/connect.ts';
import { PLAN_COURSE } from '../plans/cast.ts';
import { paidBack, receipts, recognised } from './figures.ts';

type Row = Record<string, number>;
type Reply = Record<'rows' | 'byCoach' | 'advisorRanking', Row[]> & Record<'total' | 'totals', Row>;

const { owner, finance, operations, manager, academic, advisor, coach, hr, configured } = PEOPLE;
/**
 * The range is fixed when the module loads, so moving the clock in a test does not shift it.
 */
const DAYS = `dateStart=${today(-100)}&dateEnd=${today()}`;
const advisorId = staffOf(advisor).id;
const coachId = staffOf(coach).id;

const ask = (person: Person, path: string, query = '') =>
  connectStaff(person)<Reply>(`GET /api/${path}?${query}`);

test('a report is read only with its right', async () => {
  const readers: [string, Person[], Person[]][] = [
    ['finance/daily-report', [finance, academic], [operations, advisor, coach]],
    ['reports/card', [manager, academic, advisor], [coach, hr, configured]],
    ['reports/coach', [coach, academic], [advisor, hr]],
    ['reports/edu', [academic, finance], [advisor, coach]],
    ['reports/space', [academic, operations], [advisor]],
    ['reports/advisor-performance', [owner, operations], [academic, advisor]],
    ['reports/pending-cards', [finance], [academic, advisor]],
    ['reports/general', [operations], [academic]],
    ['crm/customers/dashboard', [manager, operations, academic, advisor], [coach, hr]],
    ['workbench/sales-targets', [manager, owner], [advisor, academic, finance]],
  ];
  // One query serves all the paths and carries what several of them need. Without a valid `dim`,
  // for example, `dimensionAsked` would refuse a reader who does hold the right.
  const query = `dim=advisor&stadiumId=${STORE.chaoyang}&month=${thisMonth()}`;
  for (const [path, allowed, refused] of readers) {
    // For allowed readers it is enough that the call does not reject; the content is left to the
    // other tests.
    for (const person of allowed) await ask(person, path, query);
    for (const person of refused) {
      // The status is checked, so a refusal for a bad parameter does not pass as a missing right.
      // The message names the path and the person, since the loop covers many pairs.
      await assert.rejects(ask(person, path, query), { status: 403 }, `${path}: ${person.about}`);
    }
  }
});

// The query asks for the manager's figures and for coach 0. The lists must hold exactly the
// caller's own id, which shows both that the request is overruled and that no colleague's row
// slips in.
test('advisors and coaches see their own figures, whomever they ask for', async () => {
  const others = `${DAYS}&advisorId=${staffOf(manager).id}&coachId=0&dim=advisor`;
  const idsIn = (rows: Row[], field: string) => rows.map((row) => row[field]);
  assert.deepEqual(idsIn((await ask(advisor, 'reports/card-sales', others)).rows, 'dim'), [advisorId]);
  assert.deepEqual(
    idsIn((await ask(advisor, 'crm/customers/dashboard', others)).advisorRanking, 'advisorId'),
    [advisorId],
  );
  assert.deepEqual(idsIn((await ask(coach, 'reports/coach', others)).byCoach, 'coachId'), [coachId]);
});

test('every filter narrows its report, and leaves something', async () => {
  // Rows may lack a field that nothing added to, as `amountsOf` leaves it out, so a missing one
  // counts as 0.
  const sum = (list: 'rows' | 'byCoach', field: string) => (reply: Reply) =>
    sumOf(reply[list], (row) => row[field] ?? 0);
  const store = `stadiumId=${STORE.haidian}`;
  const recent = `dateStart=${today(-30)}`;
  const lessonCard = cardTypes.need(CARD_TYPE.lessons);
  // The three filters narrow by category, by card package and by a single item of it. The ids come
  // from the demo card type.
  const ofCards = ['category=2', `cardPackageId=${lessonCard.id}`, `cardTypeId=${lessonCard.items[0]?.id}`];
  // prettier-ignore
  const reports: [string, (reply: Reply) => number | undefined, string[]][] = [
    ['finance/daily-report', ({ totals }) => totals.total, [`sellerId=${sellerOfStore(STORE.haidian).id}`, `advisorId=${advisorId}`, `coachId=${coachId}`, 'includeFee=false']],
    ['reports/card-sales', sum('rows', 'totalAmount'), ofCards],
    ['reports/pending-cards', sum('rows', 'totalWaitAmount'), [...ofCards, `expireStart=${today(200)}`, `expireEnd=${today(200)}`]],
    ['reports/edu', ({ total }) => total.amount, [`courseIds=${COURSE.beginners},${COURSE.doubles}`]],
    ['reports/space', ({ total }) => total.amount, []],
    ['reports/play', ({ total }) => total.amount, []],
    ['reports/general', ({ total }) => total.amount, []],
    ['reports/coach', sum('byCoach', 'revenue'), [`courseId=${COURSE.beginners}`]],
    ['reports/advisor-performance', sum('rows', 'memberAmount'), [`advisorId=${advisorId}`, 'memberName=王', 'memberPhone=135']],
    ['crm/customers/dashboard', ({ total }) => Number(total), []],
  ];
  for (const [path, figureOf, filters] of reports) {
    const figure = async (filter: string) => {
      const query = new URLSearchParams(`dim=advisor&${DAYS}`);
      // `set` replaces a parameter of the same name. The later `dateStart` of `recent` thus takes
      // the place of the one in `DAYS` instead of standing beside it.
      new URLSearchParams(filter).forEach((value, name) => query.set(name, value));
      return figureOf(await ask(owner, path, `${query}`)) ?? 0;
    };
    const all = await figure('');
    for (const filter of [store, recent, ...filters]) {
      const some = await figure(filter);
      // Both bounds are strict. A filter that is ignored gives `some` equal to `all`, and one that
      // matches nothing gives 0; either fails. The demo data must therefore hold matching and
      // other rows for each filter.
      assert.ok(0 < some && some < all, `${path}?${filter}: ${some} of ${all}`);
    }
  }

  const pending = async (statuses: string) =>
    Object.keys((await ask(owner, 'reports/pending-cards', `dim=advisor&cardStatuses=${statuses}`)).totals);
  // Only field names are compared here: status 5 may yield nothing but expired fields, and
  // statuses 1, 3 and 4 yield no totals at all.
  assert.ok((await pending('5')).every((field) => field.includes('Expired')));
  assert.deepEqual(await pending('1,3,4'), []);
});

// Two orders of the same card are paid on one day. One payment is then rejected and vanishes from
// that day; the other is partly refunded a day later and keeps its full amount on the first day.
test('money counts on its own day: when it came, when it went back, and never when it was rejected', () => {
  const type = cardTypes.need(CARD_TYPE.courtValue);
  const item = type.items[0] as CardItem;
  const tender = { method: 'desk', typeId: paymentTypeFor(BUSINESS.chenguang, 'cash').id } as const;
  const spanOf = (day: string) => ({ storeIds: [type.storeId], from: day, to: day });
  const figures = (day: string) => [totalOf(receipts(spanOf(day))), totalOf(paidBack(spanOf(day)))] as const;
  const first = today();
  // The demo data may already have money on this day, so later figures are compared with these.
  const [came, went] = figures(today());

  const [kept, rejected] = [1, 2].map(() => orderCard(PEOPLE.newcomer.id, type, item).order);
  assert.ok(kept && rejected);
  payOrder(kept, { method: 'wechat' });
  const doubtful = payOrder(rejected, tender);
  // The desk payment counts from the moment it is made, hence twice the price. After the rejection
  // only one price remains.
  assert.deepEqual(figures(first), [came + 2 * item.price, went]);
  rejectPayment(doubtful, { by: staffOf(finance).id });

  // The clock goes just past the next midnight, so the refund falls on a new day. That day has no
  // receipts, which is why the last check can expect exactly 0 and 5000.
  moveClock(momentOf(today(1)) - now() + 1000);
  refundOrder(kept, '多收了', 'done', { amount: 5000 });
  assert.deepEqual(figures(first), [came + item.price, went]);
  assert.deepEqual(figures(today()), [0, 5000]);
});

test('two coaches each get the whole of a lesson, and half of those who came', async () => {
  // The lesson lies 40 days ahead, clear of the money of the other tests. Its times are minutes of
  // the day: 690 less 600 gives the 90 minutes expected below.
  const day = today(40);
  const period = { startsAt: momentOf(day, 600), endsAt: momentOf(day, 690) };
  const coachIds = [coachId, staffOf(PEOPLE.withPayslip).id];
  const course = courses.need(PLAN_COURSE.private);
  const lesson = placeLesson({
    ...period,
    course,
    storeId: STORE.chaoyang,
    places: 4,
    price: 10_001,
    coachIds,
  });
  // Both members pay, but only the first seat is kept for the roll call. The second stays without
  // an answer and stands for the one who did not come.
  const [present] = [PEOPLE.newcomer, PEOPLE.regular].map(({ id }) => {
    const seat = placeEnrollment(lesson, { memberId: id });
    payOrder(orderOf(seat) ?? assert.fail('no order'), { method: 'wechat' });
    return seat;
  });
  // `recognised` stops at today, so paid lessons that still lie ahead have earned nothing.
  assert.deepEqual(recognised({ storeIds: [STORE.chaoyang], from: day, to: day }), []);

  // The clock is put exactly at the start of the lesson, which is enough for it to count as begun.
  moveClock(period.startsAt - now());
  callRoll(present ?? assert.fail('no seat'), 'present');
  const query = `date=${day}&courseId=${course.id}&courseIds=${course.id}`;
  const share = {
    sessions: 1,
    durationMin: 90,
    coachHours: 1,
    attendees: 0.5,
    consumeCount: 0.5,
    attendanceRate: 50,
  };
  // Coaches share only the seat that was attended. Its price of 10001 does not halve evenly, so
  // the first gets 5001 and the second 5000, as `centsShare` splits it. One of two members came,
  // which makes the rate 50 and gives each coach half an attendee.
  assert.partialDeepStrictEqual((await ask(owner, 'reports/coach', query)).byCoach, [
    { ...share, revenue: 5001 },
    { ...share, revenue: 5000 },
  ]);
  // The seat of the one who stayed away is earned all the same.
  assert.partialDeepStrictEqual((await ask(owner, 'reports/edu', query)).total, {
    guestAmount: 20_002,
    units: 2,
  });
});

test('a sales target is set for an advisor of the store, in whole cents', async () => {
  const target = { stadiumId: STORE.chaoyang, advisorId, month: thisMonth(1), targetAmount: 7 };
  const save = (changes: object) =>
    connectStaff(manager)('PUT /api/workbench/sales-targets', { ...target, ...changes });
  // Each case spoils one field of a valid target.
  for (const [changes, refusal] of [
    [{ advisorId: coachId }, /不负责本门店/],
    [{ stadiumId: STORE.wangjing }, /无权操作该门店/],
    [{ month: '2026-13' }, /月份/],
    [{ targetAmount: -1 }, /金额/],
    [{ targetAmount: 0.5 }, /金额/],
  ] as const) {
    // Matching the message makes sure that the refusal concerns the spoiled field and not another
    // rule.
    await assert.rejects(save(changes), refusal);
  }

  await save({});
  // Saving again for the same advisor and month replaces the 7, and 0 is accepted as a target.
  // With nothing to divide by, the rate is null, and next month has no receipts yet.
  await save({ targetAmount: 0 });
  const rows = await ask(
    manager,
    'workbench/sales-targets',
    `stadiumId=${STORE.chaoyang}&month=${target.month}`,
  );
  assert.partialDeepStrictEqual(rows, [{ advisorId, targetAmount: 0, actualAmount: 0, rate: null }]);
});
