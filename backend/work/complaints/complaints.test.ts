/*
 * Runs the complaint routes through staff connections and checks who can read what, then how
 * handling steps are stored. Requests go in over `connectStaff`, while results are read back
 * straight from the records with `stepsOf` and `complaints.need`. The second test builds its own
 * reply and marking on a complaint, and its later edits depend on those steps.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { complaints, stepsOf } from '../../platform/support/complaints.ts';
import { connectStaff } from '../../testing/connect.ts';
import { COMPLAINT } from './cast.ts';

const { advisor, coach, manager } = PEOPLE;

test('coaches and advisors read only what is about themselves', async () => {
  for (const [reader, kinds] of [
    [coach, ['coach']],
    [advisor, ['advisor']],
    [manager, ['advisor', 'coach', 'company', 'stadium']],
  ] as const) {
    const list = await connectStaff(reader)<{ type: string }[]>('GET /api/crm/complaints');
    assert.deepEqual([...new Set(list.map(({ type }) => type))].sort(), kinds);
  }
  // The waiting complaint is not about this coach, so it is refused as not existing.
  await assert.rejects(connectStaff(coach)(`GET /api/crm/complaints/${COMPLAINT.waiting}`), /不存在/);
});

test('an edit keeps the status, and replaces pictures only when they are sent', async () => {
  const id = COMPLAINT.waiting;
  const office = connectStaff(manager);
  const process = (body: object) => office(`POST /api/crm/complaints/${id}/process`, body);
  await process({ action: '回复', content: '明天换灯', imgs: ['/a.png'], status: 2 });
  await process({ status: 3 });
  // Status 3 is already set and there is no reply, so this call must add no third step.
  await process({ status: 3 });
  const [reply, marking, repeated] = stepsOf(id);
  assert.deepEqual([marking?.action, repeated], ['标记为已经处理', undefined]);

  const edit = (stepId = 0, more = {}) =>
    office(`PATCH /api/crm/complaints/${id}/processes/${stepId}`, { content: '灯已换好', ...more });
  // Without `imgs` the picture stays; the empty list sent next removes it.
  await edit(reply?.id);
  assert.deepEqual(reply?.images, ['/a.png']);
  await edit(reply?.id, { imgs: [] });
  assert.deepEqual([reply?.images, complaints.need(id).status], [[], 3]);
  // A marking has no content, so it cannot be edited; the next step belongs to another complaint.
  await assert.rejects(edit(marking?.id), /不存在/);
  await assert.rejects(edit(stepsOf(COMPLAINT.followedUp)[0]?.id), /不存在/);
});
