import { useCallback, useEffect, useState } from 'react';

import { usePolling } from '@/lib/load/usePolling';
import { useShownEffect } from '@/lib/load/useShownEffect';

import { Conversation } from './Conversation';
import type { ChatTarget } from './types';

const POLL_MS = 5000;

/** Keeps one chat up to date while it is shown. Another target needs another component. */
export function useConversation(target: ChatTarget): Conversation {
  const [conversation] = useState(() => new Conversation(target));
  useEffect(() => void conversation.showStored(), [conversation]);
  useShownEffect(useCallback(() => conversation.watch(), [conversation]));
  usePolling(() => conversation.readNewest(), POLL_MS, { immediate: true });
  return conversation;
}
