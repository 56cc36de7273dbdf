/*
 * Plays the life of weekly classes through the staff routes, with a look into the records for
 * cards, seats and notices. The tests share one set of records and one clock, so each new class
 * takes an hour that the others leave free. Most of them compare the statuses of a class's tasks,
 * in the order of their days. The last test moves the clock 18 days on and has to stay last, since
 * the days of the others count from today.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, moveClock, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { fileOf, memberFiles } from '../../core/memberFiles.ts';
import { memberNotices } from '../../core/memberNotices.ts';
import { staffOf } from '../../core/staff.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD, CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes, heldCards, type CardItem } from '../../platform/cards/records.ts';
import { balanceOf, usesOf } from '../../platform/cards/standing.ts';
import { COURSE } from '../../platform/course/cast.ts';
import { copyOf, openLesson } from '../../platform/course/planning.ts';
import { lessons } from '../../platform/course/records.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { dismiss } from '../../platform/signup/sessions.ts';
import { connectStaff } from '../../testing/connect.ts';
import { CATALOG_COURSE, CLASS, LAPSING } from './cast.ts';
import { TASK_STATUS, type classToWire, type taskToWire } from './wire.ts';

type Task = ReturnType<typeof taskToWire>;

/**
 * Everything goes through the manager's connection unless a test connects somebody else.
 */
const manager = <T = Record<string, unknown>>(route: string, body?: object) =>
  connectStaff(PEOPLE.manager)<T>(route, body);

const { waiting, created, locked, cancelled, error, warning } = TASK_STATUS;
const coachId = staffOf(PEOPLE.coach).id;
const regular = { memberId: fileOf(PEOPLE.regular.id, 1)?.id, cardId: CARD.lessons };

/** Daily for three days, from the twentieth day on. Every test takes an hour of its own. */
const classAt = (hour: number, more: object = {}) => ({
  stadiumId: STORE.chaoyang,
  courseId: COURSE.beginners,
  name: `${hour} 点班`,
  startDate: today(20),
  endDate: today(22),
  weeks: [1, 2, 3, 4, 5, 6, 7],
  startMin: hour * 60,
  endMin: hour * 60 + 60,
  totalNumber: 4,
  consumeCount: '1.5',
  coachCount: '1',
  price: 20_000,
  coachIds: [coachId],
  ...more,
});

const create = async (body: object) =>
  (await manager<ReturnType<typeof classToWire>>('POST /api/classes', body)).id;
const tasksOf = (classId: number) => manager<Task[]>(`GET /api/classes/tasks?classId=${classId}`);
const statusesOf = async (classId: number) => (await tasksOf(classId)).map(({ status }) => status);
/**
 * The task may be undefined so that `tasks[0]` can be passed as it is; a missing one then fails at
 * the route.
 */
const act = (task: Task | undefined, deed: string) => manager(`POST /api/classes/tasks/${task?.id}/${deed}`);
const hoursLeft = () => balanceOf(heldCards.need(CARD.lessons));

test('a day that is opened and enrolled twice has one lesson, and charges the card once', async () => {
  const id = await create(classAt(8, { memberCards: [regular] }));
  const [task] = await tasksOf(id);
  const before = hoursLeft();
  // Both requests are sent at once, as by a double click, and must name the same lesson.
  const [opened, again] = await Promise.all([act(task, 'open'), act(task, 'open')]);
  assert.deepEqual(opened, again);
  // The second answer also counts one enrolled student, so the counts tell who is in the lesson
  // and not who was added by this call. The balance below proves the single charge.
  for (const result of await Promise.all([act(task, 'order'), act(task, 'order')])) {
    assert.deepEqual(result, { enrolled: 1, pendingConfirm: 0, pendingPayment: 0, errors: [] });
  }
  // 1.5 is the `consumeCount` of `classAt`, charged for one student on one day.
  assert.equal(hoursLeft(), before - 1.5);
  assert.deepEqual(await statusesOf(id), [locked, waiting, waiting]);

  await assert.rejects(act(task, 'cancel'), /请先取消报名/);
  const lesson = lessons.need(Number(opened.scheduleId));
  // Dismissing the student gives the 1.5 back. Enrolling the day again must leave the balance
  // there.
  for (const seat of enrolledIn(lesson)) dismiss(seat, { remark: '请假' });
  await act(task, 'order');
  assert.equal(hoursLeft(), before, 'a student who left is not enrolled again');

  // Cancelling the lesson carries over to its task, yet the day can be opened again and then gets
  // a new lesson.
  await manager(`POST /api/schedules/${lesson.id}/cancel`, { remark: '下雨' });
  assert.deepEqual(await statusesOf(id), [cancelled, waiting, waiting]);
  assert.notEqual((await act(task, 'open')).scheduleId, lesson.id);
});

test('a student whose card cannot pay is named, and a clash is kept on the task', async () => {
  // The class began before today, so earlier days are cut off to make index 0 today and index 1
  // tomorrow.
  const coming = (await tasksOf(CLASS.intensive.id)).filter(({ scheduleDate }) => scheduleDate >= today());
  assert.deepEqual(coming.map(({ status }) => status).slice(0, 5), [
    locked,
    warning,
    created,
    cancelled,
    waiting,
  ]);
  // Tomorrow is the first day that her card no longer covers. The refusal comes back in `errors`,
  // and the request itself succeeds.
  assert.deepEqual(await act(coming[1], 'order'), {
    enrolled: 0,
    pendingConfirm: 0,
    pendingPayment: 0,
    errors: [`${LAPSING.name}：该会员卡到使用那天已过期`],
  });
  const type = cardTypes.need(CARD_TYPE.lessons);
  // The class still names her old card. Paying for a new one is enough for the second try, without
  // a change to the class.
  const next = orderCard(memberFiles.need(LAPSING.id).memberId, type, type.items[0] as CardItem);
  payOrder(next.order, { method: 'wechat' });
  assert.deepEqual(await act(coming[1], 'order'), {
    enrolled: 1,
    pendingConfirm: 0,
    pendingPayment: 0,
    errors: [],
  });
  assert.equal(usesOf(next.card).length, 1, 'her next card pays');
  // A lesson cannot be read without its store.
  const asked = memberNotices.where(({ title }) => title === '订阅的班级已开课').at(-1);
  assert.equal(asked?.link, `/course/${coming[1]?.scheduleId}?sid=${STORE.chaoyang}`);

  // The coach has a lesson at this hour tomorrow. That does not stop the class from being created,
  // because only other classes are checked then; it shows when the day is opened, and the task
  // keeps the error.
  const clashing = classAt(10, { startDate: today(1), endDate: today(1) });
  const { candidates } = await manager<{ candidates: { id: number; conflict: boolean }[] }>(
    'POST /api/schedules/coach-recommendations',
    { ...clashing, date: clashing.startDate },
  );
  assert.equal(candidates.find(({ id }) => id === coachId)?.conflict, true);
  const id = await create(clashing);
  await assert.rejects(act((await tasksOf(id))[0], 'open'), /教练时间冲突/);
  assert.deepEqual(await statusesOf(id), [error]);
});

test('the tasks follow the class, but those with a lesson stay, and those that were called off', async () => {
  const id = await create(classAt(9));
  const change = (body: object) => manager(`PATCH /api/classes/${id}`, body);
  const lesson = lessons.need(Number((await act((await tasksOf(id))[0], 'open')).scheduleId));
  // A lesson made by hand on the second day, at the same hour, is taken as that day's lesson.
  openLesson(copyOf(lesson, lesson.startsAt + DAY, coachId));
  assert.deepEqual(
    await statusesOf(id),
    [created, created, waiting],
    'a plan made by hand takes over its day',
  );

  // The first two days keep their tasks because they have lessons. The third was only waiting and
  // disappears, and the two new days are added: 2 + 2 = 4.
  await change({ startDate: today(23), endDate: today(24) });
  assert.deepEqual(await statusesOf(id), [created, created, waiting, waiting]);

  // Also once days that were changed by mistake are put right.
  await act((await tasksOf(id))[2], 'cancel');
  // The day that was called off falls out of the dates and comes back with the next change. It
  // must still be cancelled and not wait again.
  await change({ startDate: today(24) });
  await change({ startDate: today(23) });
  assert.deepEqual(await statusesOf(id), [created, created, cancelled, waiting]);
  // Stopping the class removes the day that was waiting, and starting it again brings the day
  // back. Deleting the class instead leaves that day as cancelled.
  await change({ status: 2 });
  assert.deepEqual(await statusesOf(id), [created, created, cancelled]);
  await change({ status: 1 });
  await manager(`DELETE /api/classes/${id}`);
  assert.deepEqual(await statusesOf(id), [created, created, cancelled, cancelled]);
  await assert.rejects(act((await tasksOf(id))[3], 'open'), /班级已删除/);
});

test('a class is refused when it is sent twice, or names what is not its own', async () => {
  await create(classAt(12));
  // The first body repeats the class above. The others use a free hour, so that each can fail only
  // for the fault it names.
  const refused: [object, RegExp][] = [
    [classAt(12), /已排给班级「12 点班」/],
    [classAt(13, { memberCards: [{ ...regular, cardId: CARD.rival }] }), /会员卡不存在/],
    [classAt(13, { spaceInfo: [{ spaceId: 201 }] }), /场地/],
    [classAt(13, { courseId: CATALOG_COURSE.stopped }), /课程已停开/],
  ];
  for (const [body, words] of refused) await assert.rejects(create(body), words);
});

test('one store cannot change a shared course, and a change keeps what it does not name', async () => {
  const path = `/api/courses/${CATALOG_COURSE.shared}`;
  await assert.rejects(manager(`PATCH ${path}`, { price: 1 }), /不只在你负责的门店/);
  const owner = connectStaff(PEOPLE.owner);
  // Comparing the whole course shows that a change of the price leaves the description and all
  // other fields as they were.
  const before = await owner(`GET ${path}`);
  assert.deepEqual(await owner(`PATCH ${path}`, { price: 1 }), { ...before, price: 1 });
});

test('an automatic class opens and enrolls each day when its time has come, and not before', async () => {
  const id = await create(classAt(15, { openMode: 2, beforeTime: 0, memberCards: [regular] }));
  // The lead is 3 days and 15 hours. A lesson at 15:00 on day 20 is therefore due at the very
  // start of day 17, the next on day 18 and the last on day 19.
  await manager(`PATCH /api/classes/${id}`, { beforeTime: 3 * 1440 + 15 * 60 });
  // Day 16 is before all three, at whatever hour the test runs.
  moveClock(16 * DAY);
  assert.deepEqual(await statusesOf(id), [waiting, waiting, waiting]);
  // Now it is day 18, so two days are due and the third is not. Reading the tasks is enough to see
  // them opened.
  moveClock(2 * DAY);
  assert.deepEqual(await statusesOf(id), [locked, locked, waiting]);
});
