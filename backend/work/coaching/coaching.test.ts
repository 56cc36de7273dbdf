/*
 * Checks feedback, roll call and reviews by calling the routes as a coach or a manager, and
 * drafting by calling `composeFrom` directly. The cases rely on seeded records, found by the ids
 * in the cast files or by searching the tables. Refusals are matched by their message, so
 * rewording one breaks its test.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, type Person } from '../../core/cast.ts';
import { lessons } from '../../platform/course/records.ts';
import { lessonReviews } from '../../platform/course/reviews.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { SIGN_STATUS } from '../../platform/signup/records.ts';
import { growthOf, growthRecords, growthTemplates } from '../../platform/training/records.ts';
import { connectStaff } from '../../testing/connect.ts';
import { phoneOf } from '../members/records.ts';
import { PLAN } from '../plans/cast.ts';
import { fileOfSeat } from '../plans/wire.ts';
import { GROWTH, REVIEW } from './cast.ts';
import { composeFrom } from './drafting.ts';

const { coach, manager } = PEOPLE;

test('a feedback moves only along its states, and only the store returns it', async () => {
  const move = (by: Person, id: number, status: number) =>
    connectStaff(by)(`POST /api/growth/records/${id}/status`, { status });
  // Each row is a move that must fail: who tries it, on which feedback, to which status, and the
  // message expected.
  for (const [by, id, status, refusal] of [
    [coach, GROWTH.empty, 2, /请填写「整体表现」/],
    [coach, GROWTH.begun, 3, /当前待编写/],
    [coach, GROWTH.submitted, 4, /只有门店可以退回/],
    [manager, GROWTH.returned, 3, /当前已驳回/],
    [manager, GROWTH.published, 3, /当前已发布/],
  ] as const) {
    await assert.rejects(move(by, id, status), refusal);
  }
  // A published feedback blocks a second one for the same seat, and cannot be edited until it is
  // withdrawn.
  const { seat } = growthRecords.need(GROWTH.published);
  const write = connectStaff(coach);
  await assert.rejects(write('POST /api/growth/records', { scheduleOrderId: seat.id }), /已有教学反馈/);
  await assert.rejects(write(`PATCH /api/growth/records/${GROWTH.published}`, { body: [] }), /请先撤回/);
});

test('correcting the roll call after the lesson also changes who gets feedback', async () => {
  const seat = enrolledIn(lessons.need(PLAN.completed)).find(({ rollCall }) => rollCall?.answer === 'absent');
  // The order matters: marking the student present creates the draft, and marking them absent
  // again must take it away.
  for (const [answer, state] of [
    ['present', 'draft'],
    ['absent', undefined],
  ] as const) {
    const body = { signStatus: SIGN_STATUS[answer] };
    await connectStaff(manager)(`POST /api/schedules/enrollments/${seat?.id}/sign`, body);
    // If no absent seat was found, this compares undefined with 'draft' and fails instead of
    // passing unnoticed.
    assert.equal(seat && growthOf(seat)?.state, state);
  }
});

test('a draft says what the notes say', () => {
  const template = growthTemplates.find(({ name }) => name === '私教课反馈')!;
  // The third case has the word for focus in a negative phrase, so `Focus` must stay empty; the
  // fourth has it as praise.
  for (const [notes, expected] of [
    ['练了正手。下一步练发球。', { Skills: ['正手'], Summary: '练了正手。', NextGoal: '下一步练发球。' }],
    ['反手还不错，比上次稳定', { Content: '4', Ability: { backhand: 8 }, Progress: '比上次稳定。' }],
    ['发球偏慢，失误多，不够专注', { Content: '2', Ability: { serve: 6 }, Focus: '' }],
    ['全程很专注', { Focus: '专注' }],
  ] as const) {
    // Only the listed fields are compared, and the notes serve as the failure message.
    assert.partialDeepStrictEqual(Object.fromEntries(composeFrom(notes, template)), expected, notes);
  }
});

test('a review gives its writer away only as far as it may', async () => {
  type Row = { id: number; memberPhone?: string };
  const list = (query = '') => connectStaff(manager)<Row[]>(`GET /api/crm/reviews?${query}`);
  const one = (by: Person, id: number) => connectStaff(by)<Row>(`GET /api/crm/reviews/${id}`);

  const named = phoneOf(fileOfSeat(lessonReviews.need(REVIEW.fiveStars).seat));
  // The search takes the full number, but the row shows it masked. An empty result becomes '' and
  // fails the match.
  assert.match((await list(`keyword=${named}`))[0]?.memberPhone ?? '', /^\d{3}\*{4}\d{4}$/);
  assert.equal((await one(manager, REVIEW.fiveStars)).memberPhone, named);
  assert.notEqual((await one(coach, REVIEW.fiveStars)).memberPhone, named);

  const { id, seat } = lessonReviews.find((review) => review.anonymous && review.id > REVIEW.fiveStars)!;
  // Field names are checked, not values: even an empty member field or a lesson id must not be
  // sent.
  const told = Object.keys(await one(manager, id));
  assert.deepEqual(
    told.filter((key) => /^member|^scheduleId/.test(key)),
    [],
  );
  // Searching for the writer's own number may find other reviews, but not the anonymous one.
  assert.ok((await list(`keyword=${phoneOf(fileOfSeat(seat))}`)).every((row) => row.id !== id));
});

test('a coach can reply only to reviews of five stars', async () => {
  const reply = (by: Person) =>
    connectStaff(by)(`POST /api/crm/reviews/${REVIEW.threeStars}/reply`, { reply: '会多分一组' });
  // The coach tries first, on a review that has no reply yet, so the refusal comes from the
  // rating.
  await assert.rejects(reply(coach), /由门店统一回复/);
  assert.partialDeepStrictEqual(await reply(manager), { reply: '会多分一组', handleStatus: 3 });
});
