import { create } from 'zustand';

import { setIconBadge } from '@/lib/device/iconBadge';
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

// On a phone 0 also clears away all notifications, so the 0 that every start begins with is not passed on.
useChatBadge.subscribe(({ unreadCount }, before) => {
  if (unreadCount !== before.unreadCount) void setIconBadge(unreadCount);
});

onSignOut(() => {
  useChatBadge.getState().setUnreadCount(0);
  // The notifications are the member's.
  void setIconBadge(0);
});
