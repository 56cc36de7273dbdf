import { setIconBadge } from '@/lib/device/iconBadge';
import { forgetMemberBelongings } from '@/lib/session/signOut';

import { useChatBadge } from './badge';

jest.mock('@/lib/device/iconBadge', () => ({ setIconBadge: jest.fn() }));

test('notifications outlast a start without unread messages, but not the sign-out', async () => {
  useChatBadge.getState().setUnreadCount(0);
  expect(setIconBadge).not.toHaveBeenCalled();
  useChatBadge.getState().setUnreadCount(3);
  expect(setIconBadge).toHaveBeenLastCalledWith(3);
  await forgetMemberBelongings();
  expect(setIconBadge).toHaveBeenLastCalledWith(0);
});
