import { create } from 'zustand';

import { setIconBadge } from '@/lib/device/iconBadge';
import { notifications } from '@/lib/device/notifications';
import { record, text } from '@/lib/read/fields';
import { onSignOut } from '@/lib/session/signOut';

interface ChatBadge {
  unreadCount: number;
  setUnreadCount(unreadCount: number): void;
}

/** Unread chat messages of the signed-in member: the messages tab writes it, the tab bar and the app's icon show it. */
export const useChatBadge = create<ChatBadge>((set) => ({
  unreadCount: 0,
  setUnreadCount: (unreadCount) => set({ unreadCount }),
}));

const opensChat = (data: unknown) => /^\/chat\b/.test(text(record(data).url));

// For 0 a phone clears away all notifications, tonight's lesson with them.
useChatBadge.subscribe(({ unreadCount }, before) => {
  if (unreadCount === before.unreadCount) return;
  if (unreadCount > 0) void setIconBadge(unreadCount);
  else void notifications.dismiss(opensChat).catch(() => {});
});

onSignOut(() => {
  useChatBadge.getState().setUnreadCount(0);
  // The notifications are the member's.
  void setIconBadge(0);
});
