/*
 * Starts four overlapping hides on a list of 499: the second 601 and the 0 write nothing, and at
 * 501 ids the oldest, 1, drops out.
 */
import { storage } from '@/lib/device/storage';

import { getHiddenOrders, hideOrder } from './hidden';

jest.mock('@/lib/session/authStore', () => ({ currentUserId: () => 7 }));

test('hides that overlap lose no id, and the oldest fall out', async () => {
  const earlier = Array.from({ length: 499 }, (_, index) => 499 - index);
  await storage.setJson('orders:hidden:7', earlier);

  await Promise.all([601, 602, 601, 0].map(hideOrder));

  expect(await getHiddenOrders()).toEqual([602, 601, ...earlier.slice(0, -1)]);
});
