/*
 * Drives the support routes as members and staff over the seeded data. The first test takes one
 * pending ticket through refused access, an answer, a resolution and its closing, so each step
 * relies on the state left by those before it. The second files a complaint at two stores and
 * looks in the inbox of whoever should hear of it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { staffOf } from '../../core/staff.ts';
import { inboxOf } from '../../core/staffNotices.ts';
import { connect, connectStaff } from '../../testing/connect.ts';
import { TICKET } from './cast.ts';

const OWN = `/v1/platform/support/tickets/${TICKET.pending}`;
const STAFF = `/api/support/tickets/${TICKET.pending}`;

test('a ticket is its reporter’s and the handlers’, and each side hears of what the other does', async () => {
  const reporter = connect(PEOPLE.regular);
  const handler = connectStaff(PEOPLE.operations);
  const unread = async () => (await reporter<{ unread: number }>('GET /v1/platform/support/unread')).unread;
  await assert.rejects(connect(PEOPLE.rival)(`GET ${OWN}`), /反馈不存在/);
  await assert.rejects(connectStaff(PEOPLE.coach)(`POST ${STAFF}/status`, { status: 4 }), /反馈不存在/);
  // Only a resolved ticket can be reopened, and this one is still pending.
  await assert.rejects(reporter(`POST ${OWN}/reopen`), /不能这样操作/);

  const before = await unread();
  await handler(`POST ${STAFF}/messages`, { content: '已排期' });
  await handler(`POST ${STAFF}/status`, { status: 3 });
  // The reply and the change of status add two entries, but unread counts tickets, so it grows by
  // 1.
  assert.equal(await unread(), before + 1);
  const { ticket } = await reporter<{ ticket: object }>(`GET ${OWN}`);
  assert.partialDeepStrictEqual(ticket, { status: 3, handlerName: PEOPLE.operations.name, canReopen: true });
  // Fetching the ticket above marked it seen, which brings the count back.
  assert.equal(await unread(), before);

  await reporter(`POST ${OWN}/close`);
  await assert.rejects(handler(`POST ${STAFF}/messages`, { content: '还在吗' }), /已关闭/);
});

test('a complaint reaches the store manager, or the owner where there is none', async () => {
  const { manager, twoBusinesses } = PEOPLE;
  for (const [storeId, reader] of [
    [STORE.chaoyang, staffOf(manager)],
    [STORE.fengtai, staffOf(twoBusinesses, BUSINESS.feiyu)],
  ] as const) {
    const complaint = { stadium_id: storeId, complaint_type: 1, content: `${storeId} 号店的灯坏了` };
    await connect(PEOPLE.regular)('POST /v1/platform/other/complaint/add', complaint);
    assert.equal(inboxOf(reader)[0]?.content, complaint.content);
  }
});
