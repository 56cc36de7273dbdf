/*
 * Follows one invitation from the advisor's link to the customer's booking. Each step needs the
 * one before: the link supplies the query, claiming it creates the lead, and booking with the same
 * query puts advisor and channel on the order.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { ordersOfMember } from '../../core/ledger.ts';
import { staffOf } from '../../core/staff.ts';
import { LESSON } from '../../platform/course/cast.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { liveLeadOf } from '../leads/records.ts';

test('a customer who follows a tracked link becomes its sender’s lead, and their sign-up is credited to sender and channel', async () => {
  const advisor = connectStaff(PEOPLE.advisor);
  const lesson = { type: 'course', id: LESSON.open, stadiumId: STORE.chaoyang, channel: 'douyin' };
  // An id that matches no lesson at the store must be refused before a link is made.
  await assert.rejects(advisor('POST /api/workbench/invite-link', { ...lesson, id: 1 }), /课程不存在/);

  const { url } = await advisor<{ url: string }>('POST /api/workbench/invite-link', lesson);
  // The link is relative, so its query is split off by hand, as `new URL` would need a base.
  const query = Object.fromEntries(new URLSearchParams(url.split('?')[1]));
  await connect(PEOPLE.newcomer)('POST /v1/platform/share/claim', query);
  assert.equal(liveLeadOf(BUSINESS.chenguang, PEOPLE.newcomer.phone)?.advisorId, staffOf(PEOPLE.advisor).id);
  await connect(PEOPLE.newcomer)('POST /v1/platform/schedule/book', { ...query, schedule_id: LESSON.open });

  const credit = ordersOfMember(PEOPLE.newcomer.id)[0]?.credit;
  assert.deepEqual([credit?.advisorId, credit?.shareChannel], [staffOf(PEOPLE.advisor).id, 'douyin']);
});
