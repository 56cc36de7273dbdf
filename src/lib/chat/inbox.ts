import { createSignal } from '@/lib/load/signal';

import type { ChatConversation, ChatRole, HiddenConversations } from './types';

/** The member has sent, recalled or deleted something. */
export const conversationsChanged = createSignal();

export const ROLE_LABELS: Record<ChatRole, string> = { business: '商家', coach: '教练', member: '球友' };

/** A hidden conversation comes back with the next newer message. */
export const visibleConversations = (all: readonly ChatConversation[], hidden: HiddenConversations) =>
  all.filter(({ key, lastAt }) => !hidden[key] || lastAt > hidden[key]);

/** "MM-DD HH:MM" */
export const conversationTime = (lastAt: string) => lastAt.slice(5, 16).replace('T', ' ');
