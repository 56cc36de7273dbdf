import { useEffect } from 'react';

import { alertError } from '@/lib/dialog/alerts';
import { sumOf } from '@/lib/format/number';
import { useLoad } from '@/lib/load/useLoad';
import { getNotificationSummary } from '@/lib/notifications/api';
import { emptyNotificationSummary } from '@/lib/notifications/parse';
import { useAuthStore } from '@/lib/session/authStore';

import {
  clearChatHistory,
  getCachedConversations,
  getConversations,
  getHiddenConversations,
  hideConversation,
} from './api';
import { useChatBadge } from './badge';
import { conversationsChanged, visibleConversations } from './inbox';
import type { ChatConversation } from './types';

async function loadInbox() {
  const [conversations, summary] = await Promise.all([getConversations(), getNotificationSummary()]);
  return { conversations, summary };
}

async function loadStored() {
  const [conversations, hidden] = await Promise.all([getCachedConversations(), getHiddenConversations()]);
  return { conversations, hidden };
}

/** What the messages tab shows. It keeps the tab's badge at the unread count of the visible conversations. */
export function useInbox() {
  const userId = useAuthStore((state) => state.user?.userId);
  const enabled = userId !== undefined;
  const stored = useLoad(loadStored, [userId], { enabled });
  const fresh = useLoad(loadInbox, [userId], {
    enabled,
    reloadOn: conversationsChanged,
  });

  const conversations = stored.data
    ? visibleConversations((fresh.data ?? stored.data).conversations, stored.data.hidden)
    : [];
  const unread = sumOf(conversations, (row) => Math.max(0, row.unread));
  useEffect(() => useChatBadge.getState().setUnreadCount(unread), [unread]);

  /** At once, before the backend has caught up. */
  function countAsRead({ key }: ChatConversation) {
    const read = <T extends { conversations: ChatConversation[] }>(held: T | null) =>
      held && {
        ...held,
        conversations: held.conversations.map((row) => (row.key === key ? { ...row, unread: 0 } : row)),
      };
    stored.setData(read);
    if (fresh.data) fresh.setData(read);
  }

  async function doHide({ key, lastAt }: ChatConversation) {
    await hideConversation(key, lastAt);
    stored.setData((held) => held && { ...held, hidden: { ...held.hidden, [key]: lastAt } });
  }

  const clear = (conversation: ChatConversation) =>
    clearChatHistory(conversation).then(
      () => doHide(conversation),
      (error: unknown) => alertError('删除失败', error, '请重试'),
    );

  return {
    signedIn: enabled,
    conversations,
    summary: fresh.data?.summary ?? emptyNotificationSummary(),
    loading: stored.loading || fresh.loading,
    failed: fresh.data === null && fresh.error !== '',
    refreshing: fresh.refreshing,
    refresh: fresh.refresh,
    countAsRead,
    doHide,
    clear,
  };
}
