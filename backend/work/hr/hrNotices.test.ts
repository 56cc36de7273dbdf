/*
 * Checks over HTTP that a notice waiting for confirmation leaves the list through a valid answer
 * by its recipient, and through nothing else tried here.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { connectStaff } from '../../testing/connect.ts';

test('only the answer of its recipient takes a notice off the list', async () => {
  const recipient = connectStaff(PEOPLE.withNotices);
  const waiting = async () =>
    (await recipient<{ id: number }[]>('GET /api/notifications/must-confirm')).map(({ id }) => id);
  // The comparisons below rely on the seed giving this person exactly two waiting notices.
  const [first, second] = await waiting();

  await recipient('POST /api/notifications/read-all', {});
  // Another person's notice is answered with 404, as if it did not exist.
  await assert.rejects(connectStaff(PEOPLE.hr)(`POST /api/notifications/${first}/confirm`, {}), {
    status: 404,
  });
  await assert.rejects(recipient(`POST /api/notifications/${first}/feedback`, { content: ' ' }), {
    status: 400,
  });
  // Reading all, the stranger's attempt and the blank feedback have left both in place and in
  // order.
  assert.deepEqual(await waiting(), [first, second]);

  await recipient(`POST /api/notifications/${first}/confirm`, {});
  assert.deepEqual(await waiting(), [second]);
});
