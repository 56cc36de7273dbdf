import { create } from 'zustand';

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

onSignOut(() => useChatBadge.getState().setUnreadCount(0));
