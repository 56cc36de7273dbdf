import { create } from 'zustand';

import { notifications } from '@/lib/device/notifications';
import { record, text } from '@/lib/read/fields';
import { onSignOut } from '@/lib/session/signOut';

interface ChatBadge {
  unreadCount: number;
  setUnreadCount(unreadCount: number): void;
}

/** Unread chat messages of the signed-in member: the messages tab writes it, the tab bar shows it. */
export const useChatBadge = create<ChatBadge>((set) => ({
  unreadCount: 0,
  setUnreadCount: (unreadCount) => set({ unreadCount }),
}));

const opensChat = (data: unknown) => /^\/chat\b/.test(text(record(data).url));

// Notifications that came in the background stay in the tray, since the system shows them without their data.
useChatBadge.subscribe(({ unreadCount }, before) => {
  if (unreadCount === 0 && before.unreadCount > 0) void notifications.dismiss(opensChat).catch(() => {});
});

onSignOut(() => {
  useChatBadge.getState().setUnreadCount(0);
  // The other notifications are the member's too.
  void notifications.dismiss(() => true).catch(() => {});
});
