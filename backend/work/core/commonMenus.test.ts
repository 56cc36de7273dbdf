/*
 * Checks that a common menu belongs to a single post and that refused saves change nothing. The
 * same person is connected through two businesses, and the first post's saved list is compared
 * again at the end.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE } from '../../core/cast.ts';
import { staffOf } from '../../core/staff.ts';
import { connectStaff } from '../../testing/connect.ts';

const GET = 'GET /api/staff/me/common-menu';
const PUT = 'PUT /api/staff/me/common-menu';

test("a list is one post's own, and a refused save leaves it as it was", async () => {
  const own = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.chenguang });
  const otherPost = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  const staffId = staffOf(PEOPLE.twoBusinesses, BUSINESS.chenguang).id;
  await own(PUT, { workspace: 'manager', keys: ['spaces'] });

  // The `staffId` in the query is ignored: the other post gets its own, still empty, menu.
  assert.deepEqual(await otherPost(`${GET}?staffId=${staffId}`), { workspaces: {} });
  // This writes the manager's own list, despite the `staffId` in the body.
  await connectStaff(PEOPLE.manager)(PUT, { staffId, workspace: 'manager', keys: [] });
  for (const [body, status] of [
    [{ workspace: 'owner', keys: [] }, 403],
    [{ workspace: 'manager', keys: [7] }, 400],
    [{ workspace: 'manager' }, 400],
  ] as const) {
    await assert.rejects(own(PUT, body), { status });
  }
  assert.deepEqual(await own(GET), { workspaces: { manager: ['spaces'] } });
});
