import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';

import { useLatest } from './useLatest';

/** Calls back whenever the screen is shown again, but not when it is first shown. */
export function useRefocus(onRefocus: () => void): void {
  const run = useLatest(onRefocus);
  const wasLeft = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (wasLeft.current) run();
      return () => {
        wasLeft.current = true;
      };
    }, [run]),
  );
}
