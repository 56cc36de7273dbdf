import { useEffect, useRef } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';

import { useLatest } from '@/lib/load/useLatest';

const HOLD_MS = 250;
/** A finger that travels further before the hold is over wants to scroll. */
const HOLD_SLOP = 10;

interface DragListeners {
  onStart(): void;
  onMove(dy: number): void;
  /** Called when the finger is lifted or the gesture is taken away, but only after a start. */
  onEnd(): void;
}

/** The props of a view that can be dragged up and down once a finger has rested on it. */
export function useHoldToDrag({ onStart, onMove, onEnd }: DragListeners): ViewProps {
  const start = useLatest(onStart);
  const touch = useRef({ startY: 0, dragging: false });
  const hold = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(hold.current), []);

  function end() {
    clearTimeout(hold.current);
    if (touch.current.dragging) onEnd();
    touch.current.dragging = false;
  }

  return {
    onStartShouldSetResponder: () => true,
    onResponderGrant({ nativeEvent }: GestureResponderEvent) {
      touch.current.startY = nativeEvent.pageY;
      hold.current = setTimeout(() => {
        touch.current.dragging = true;
        start();
      }, HOLD_MS);
    },
    onResponderMove({ nativeEvent }: GestureResponderEvent) {
      const dy = nativeEvent.pageY - touch.current.startY;
      if (touch.current.dragging) onMove(dy);
      else if (Math.abs(dy) > HOLD_SLOP) clearTimeout(hold.current);
    },
    onResponderTerminationRequest: () => !touch.current.dragging,
    onResponderRelease: end,
    onResponderTerminate: end,
  };
}
