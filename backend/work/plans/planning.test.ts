/*
 * Tests making, moving, copying and staffing lesson plans through the staff routes, reading the
 * records directly where an answer does not show the effect. `planOn` builds a valid plan, and
 * each test changes only the fields it is about. All tests share one set of records and one clock,
 * so they mostly work on days of their own. Order matters too: one test closes a coach's account,
 * and the last one moves the clock.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, HOUR, momentOf, moveClock, today } from '../../core/clock.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { noticesOf } from '../../core/memberNotices.ts';
import { staffOf } from '../../core/staff.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { CARD } from '../../platform/cards/cast.ts';
import { COURSE, LESSON } from '../../platform/course/cast.ts';
import { lessons } from '../../platform/course/records.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { connectStaff } from '../../testing/connect.ts';
import { CLASS } from '../classes/cast.ts';
import { classes, tasksOf } from '../classes/records.ts';
import { closeAccount } from '../hq/staff/accounts.ts';
import { PLAN, STUDENT } from './cast.ts';

type Row = Record<string, unknown>;

const { academic, coach, regular, withPayslip } = PEOPLE;
/**
 * Sends as the academic, who plans the lessons in most tests.
 */
const desk = <T = Row>(route: string, body?: object) => connectStaff(academic)<T>(route, body);

const coachId = staffOf(coach).id;
/**
 * Can be given lessons only until the test that closes this account.
 */
const otherCoachId = staffOf(withPayslip).id;
/**
 * Requests name students by this file's id, not by the person's own id. It is undefined if the
 * file does not exist.
 */
const regularsFile = fileOf(regular.id, 1)?.id;
/**
 * Carries both a picked court and a typed place, since a plan is expected to keep the two side by
 * side.
 */
const court = { spaceInfo: [{ spaceId: courtIdOf(STORE.chaoyang, 3) }], spaceName: '练习墙' };

/**
 * Gives a plan `day` days from today, from minute 600 to 660, that is 10:00 to 11:00. `more` is
 * spread last and can override anything, even `date`. No court is set, so by default only the
 * coach can clash.
 */
const planOn = (day: number, more = {}) => ({
  stadiumId: STORE.chaoyang,
  courseId: COURSE.beginners,
  name: '周末加课',
  date: today(day),
  startMin: 600,
  endMin: 660,
  totalCount: 2,
  consumeCount: '1',
  coachCount: '1',
  price: 20_000,
  coachIds: [coachId],
  ...more,
});

/**
 * The answer holds an id as well as `studentErrors`: a student who is turned away does not stop
 * the plan.
 */
const create = (day: number, more = {}) =>
  desk<{ id: number; studentErrors: Row[] }>('POST /api/schedules', planOn(day, more));

test('a plan that cannot take place is refused in words', async () => {
  const ofClass = { classId: CLASS.intensive.id, courseId: classes.need(CLASS.intensive.id).course.id };
  // The first two cases run into this plan.
  await create(60, court);
  // Each case breaks one rule and stays clear of the others. The first overlaps 10:00 to 11:00 by
  // half an hour with the same coach; the second changes the coach, so that only the court can
  // clash. The third uses 05:00 to keep clear of other hours, leaving the class's own lesson that
  // day as the reason.
  const cases: [day: number, object, RegExp][] = [
    [60, { startMin: 630, endMin: 690 }, /教练时间冲突.*周末加课/],
    [60, { ...court, coachIds: [otherCoachId] }, /场地冲突/],
    [2, { ...ofClass, startMin: 300, endMin: 360 }, /已经开过课/],
    [-1, {}, /过去的日期/],
    [61, { date: '2030-02-30' }, /日期不正确/],
    [61, { courseId: 6 }, /不在本门店/],
    [61, { spaceInfo: [{ spaceId: courtIdOf(STORE.haidian, 1) }] }, /不存在/],
  ];
  for (const [day, more, words] of cases) await assert.rejects(create(day, more), words);
});

// Covers the three ways to a second lesson: creating (tested above), moving and copying.
test('a class has one lesson a day, however the second would come about', async () => {
  const ofClass = { classId: CLASS.intensive.id, courseId: classes.need(CLASS.intensive.id).course.id };
  // At 05:00, while the next plan is at 10:00. The hours never overlap, so the refusals below can
  // come only from the rule of one lesson a day.
  await create(70, { ...ofClass, startMin: 300, endMin: 360 });
  const { id } = await create(71, ofClass);
  await assert.rejects(desk(`PATCH /api/schedules/${id}`, { date: today(70) }), /已经开过课/);
  await assert.rejects(desk(`POST /api/schedules/${id}/copy`, { dates: [today(70)] }), /已经开过课/);
});

test('a student who cannot be seated is named, and the others follow the plan when it moves', async () => {
  // The first student is expected back as an error, while the second gets the seat.
  const students = [STUDENT.seated.id, regularsFile].map((memberId) => ({ memberId, cardId: CARD.lessons }));
  const { id, studentErrors } = await create(62, { ...court, students });
  assert.deepEqual(
    studentErrors.map(({ memberId }) => memberId),
    [STUDENT.seated.id],
  );

  // Sends nothing but the date; time, court, typed place and students must survive the move.
  await desk(`PATCH /api/schedules/${id}`, { date: today(63) });
  const lesson = lessons.need(id);
  assert.deepEqual([lesson.courtIds.length, lesson.typedPlace], [1, '练习墙']);
  // The period stored with the order must move along with the lesson: now day 63, minute 600.
  assert.deepEqual(
    enrolledIn(lesson).map((seat) => orderOf(seat)?.period?.startsAt),
    [momentOf(today(63), 600)],
  );
  assert.ok(noticesOf(regular.id, 'system').some(({ content }) => content.includes(`时间改为 ${today(63)}`)));
  // Same coach, court and hour on the day just left. This would be refused if the move still held
  // the old slot.
  await create(62, court);

  // Searches by file, card, first day and status together; exactly the moved lesson should remain.
  const query = `memberId=${regularsFile}&cardId=${CARD.lessons}&dateStart=${today(63)}&status=2`;
  const { list } = await desk<{ list: Row[] }>(`GET /api/schedules/records?${query}`);
  assert.deepEqual(
    list.map(({ scheduleId }) => scheduleId),
    [id],
  );
});

test('a change keeps those who are in, and a coach changes no coaches', async () => {
  // These three would take something from people already in: their places, the price in units they
  // agreed to, or their wait.
  await assert.rejects(desk(`PATCH /api/schedules/${PLAN.camp}`, { totalCount: 39 }), /同时在场人数/);
  await assert.rejects(desk(`PATCH /api/schedules/${PLAN.camp}`, { consumeCount: '3' }), /课时消耗不能修改/);
  await assert.rejects(desk(`PATCH /api/schedules/${PLAN.awaited}`, { isAlternate: false }), /不能关闭候补/);
  // The request succeeds, but only the name is taken over: the lesson keeps its two coaches
  // although one was sent.
  await connectStaff(coach)(`PATCH /api/schedules/${PLAN.empty}`, { name: '晨训', coachIds: [coachId] });
  assert.deepEqual([lessons.need(PLAN.empty).name, lessons.need(PLAN.empty).coachIds.length], ['晨训', 2]);
});

// Only naming a coach anew is checked against departure; a change that leaves the coaches out
// passes.
test('a coach who has left stays in a lesson until replaced, and gets no new one', async () => {
  const { id } = await create(64, { coachIds: [otherCoachId] });
  closeAccount(staffOf(withPayslip), 'left');
  await desk(`PATCH /api/schedules/${id}`, { coachCount: '2' });
  await assert.rejects(create(65, { coachIds: [otherCoachId] }), /已离职/);
  await desk(`PATCH /api/schedules/${id}`, { coachIds: [coachId] });
  // Once replaced, the departed coach cannot be put back.
  await assert.rejects(desk(`PATCH /api/schedules/${id}`, { coachIds: [otherCoachId] }), /已离职/);
});

test('a week is copied once, without the lesson that would clash', async () => {
  // Copies the seven days from `day` to the seven days after them.
  const copy = (day: number) =>
    desk('POST /api/schedules/copy-week', { stadiumId: STORE.chaoyang, dateStart: today(day) });
  // Days 800 and 806 are the first and last of one span, so both ends are tested. Their copies
  // land on 807 and 813.
  await create(800);
  await create(806);
  assert.deepEqual(await copy(800), { copied: 2, skipped: 0, failures: [] });
  // The copies are recognised and counted as skipped, not as failures.
  assert.deepEqual(await copy(800), { copied: 0, skipped: 2, failures: [] });
  // Day 820 is where the copy of day 813 would land. The other name keeps this plan from counting
  // as that copy, so the shared coach makes it a clash, while 807 still goes to 814.
  await create(820, { name: '另一节课' });
  const { copied, failures } = await copy(807);
  assert.equal(copied, 1);
  assert.match(String(failures), /^周末加课（.* 10:00）：教练时间冲突/);

  // The class's meeting on day 8 is called off, so its lesson of day 1 cannot be copied there.
  const [holiday] = tasksOf(CLASS.intensive.id).filter(({ day }) => day === today(8));
  await desk(`POST /api/classes/tasks/${holiday?.id}/cancel`);
  assert.match(
    String((await copy(1)).failures),
    new RegExp(`${CLASS.intensive.name}（.*）：这个班级在 ${today(8)} 已取消开课`),
  );
});

test('a busy coach is not recommended, unless it is by the plan that is edited', async () => {
  const isBusy = async (more = {}) => {
    const { candidates, recommendedIds } = await desk<{ candidates: Row[]; recommendedIds: number[] }>(
      'POST /api/schedules/coach-recommendations',
      planOn(1, more),
    );
    // Holds for every answer: whoever has a conflict is listed but not recommended.
    assert.ok(candidates.every(({ id, conflict }) => !conflict || !recommendedIds.includes(Number(id))));
    return candidates.find(({ id }) => id === coachId)?.conflict;
  };
  // Tomorrow at 10:00 the coach has `LESSON.open`. Leaving that lesson out, as when it is being
  // edited, frees the coach.
  assert.deepEqual([await isBusy(), await isBusy({ excludeScheduleId: LESSON.open })], [true, false]);
});

test("a coach's month turns orange at 90 hours, and red above 120", async () => {
  // Keeps year and month with the trailing dash, so a two-digit day completes the date.
  const month = today(1200).slice(0, 8);
  // From minute 420 to 1320 is 900 minutes, or 15 hours.
  const longDay = (day: number) => ({ date: month + day, startMin: 420, endMin: 1320 });
  const levels = [];
  // Starts at 10 so that no day needs a leading zero.
  for (let day = 10; day < 19; day += 1) {
    const { candidates } = await desk<{ candidates: { id: number; months: Row[] }[] }>(
      'POST /api/schedules/coach-recommendations',
      planOn(0, longDay(day)),
    );
    // Read before the day is created, so the level already includes the proposed lesson. The fifth
    // reading is 4 * 15 + 15 = 75 hours and normal, the sixth is 90 and orange, the eighth is 120
    // and still orange, and the ninth is 135 and red.
    levels.push(candidates.find(({ id }) => id === coachId)?.months[0]?.level);
    await create(0, longDay(day));
  }
  assert.deepEqual(levels.slice(4), ['normal', 'orange', 'orange', 'orange', 'red']);
});

test('a wait moves with its lesson, and then runs out', async () => {
  // Taken before the move, because the original start is needed below.
  const { startsAt } = lessons.need(PLAN.awaited);
  const waits = async (days = '') =>
    (await desk<Row[]>(`GET /api/schedules/waitlist?keyword=${STUDENT.waiting.phone}${days}`)).map(
      ({ status, autoPromotionExpired }) => [status, autoPromotionExpired],
    );
  await desk(`PATCH /api/schedules/${PLAN.awaited}`, { date: today(3), startMin: 1320, endMin: 1380 });
  // Now it is the original start. Had the wait not followed the lesson to its new day, it would
  // have run out here.
  moveClock(startsAt - Date.now());
  assert.deepEqual(await waits(`&dateStart=${today()}`), [[2, false]]);
  // Status 2 turns to 3 once the wait has run out.
  moveClock(DAY + HOUR / 2);
  assert.deepEqual(await waits(), [[3, true]]);
  assert.deepEqual(await waits(`&dateStart=${today()}`), [], 'a home counts only who still waits');
});
