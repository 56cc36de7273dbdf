import { useCallback, useRef } from 'react';

import { useLatest } from './useLatest';
import { useShownEffect } from './useShownEffect';

/** Calls back whenever the screen is shown again, but not when it is first shown. */
export function useRefocus(onRefocus: () => void): void {
  const run = useLatest(onRefocus);
  const wasLeft = useRef(false);
  useShownEffect(
    useCallback(() => {
      if (wasLeft.current) run();
      return () => {
        wasLeft.current = true;
      };
    }, [run]),
  );
}
