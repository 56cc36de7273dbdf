import { useEffect, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';

import { useAssistant } from '@/lib/assistant/store';

const STREAM_SCROLL_GAP_MS = 120;

/** The ref of a scroll view that follows the conversation's end. */
export function useFollowEnd() {
  const scroller = useRef<ScrollViewInstance>(null);

  useEffect(() => {
    let streamScrolledAt = 0;
    return useAssistant.subscribe(({ messages, busy, openId }, before) => {
      if (messages === before.messages && busy === before.busy) return;
      if (openId !== null) {
        if (Date.now() - streamScrolledAt <= STREAM_SCROLL_GAP_MS) return;
        streamScrolledAt = Date.now();
      }
      // A conversation that was just loaded jumps to its end without an animation.
      requestAnimationFrame(() => scroller.current?.scrollToEnd({ animated: busy || before.busy }));
    });
  }, []);

  return scroller;
}
