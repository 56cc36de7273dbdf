/*
 * Replaces the notification tray with three entries and checks which of them the badge picks for
 * dismissal.
 */
import { notifications } from '@/lib/device/notifications';
import { forgetMemberBelongings } from '@/lib/session/signOut';

import { useChatBadge } from './badge';

test('reading the last message takes only the chat out of the tray; signing out empties it', async () => {
  const tray = ['/chat?role=coach&coachId=3', '/orders/7', undefined];
  const dismissed: unknown[][] = [];
  jest.spyOn(notifications, 'dismiss').mockImplementation(async (picks) => {
    dismissed.push(tray.filter((url) => picks({ url })));
  });

  // The count must first rise, since only a drop from above zero to zero dismisses anything.
  useChatBadge.getState().setUnreadCount(3);
  useChatBadge.getState().setUnreadCount(0);
  expect(dismissed).toEqual([['/chat?role=coach&coachId=3']]);

  await forgetMemberBelongings();
  expect(dismissed.at(-1)).toEqual(tray);
});
