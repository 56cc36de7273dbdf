/*
 * Checks that a notice sent to one post can be neither opened nor cleared from the same person's
 * post in another business.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { staffOf } from '../../core/staff.ts';
import { connectStaff } from '../../testing/connect.ts';
import { notifyStaff } from '../../core/staffNotices.ts';

test("a notice is one post's own, even where the same person holds another", async () => {
  const { twoBusinesses } = PEOPLE;
  const { id } = notifyStaff(staffOf(twoBusinesses, BUSINESS.feiyu), { title: '交接', content: '' });
  const here = connectStaff(twoBusinesses, { businessId: BUSINESS.feiyu });
  const elsewhere = connectStaff(twoBusinesses, { businessId: BUSINESS.chenguang, storeId: STORE.wangjing });
  // Relies on the inbox listing the newest first, so the notice just sent leads the unread ones.
  const newestUnread = async () =>
    (await here<{ list: { id: number }[] }>('GET /api/notifications/inbox?readStatus=unread')).list[0]?.id;

  await assert.rejects(elsewhere(`POST /api/notifications/${id}/read`), { status: 404 });
  // Clears the other post's inbox only; the notice here must still be unread afterwards.
  await elsewhere('POST /api/notifications/read-all');
  assert.equal(await newestUnread(), id);

  await here(`POST /api/notifications/${id}/read`);
  // Once read, it no longer leads the unread list.
  assert.notEqual(await newestUnread(), id);
});
