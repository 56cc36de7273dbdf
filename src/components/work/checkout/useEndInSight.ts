import { useEffect, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';

/**
 * Scrolls to the end of a page after each new `choice`, for pages that show more fields there once a way to pay is
 * chosen.
 */
export function useEndInSight(choice: unknown) {
  const body = useRef<ScrollViewInstance>(null);
  const shown = useRef(choice);

  useEffect(() => {
    if (choice === shown.current) return;
    shown.current = choice;
    if (choice !== null) body.current?.scrollToEnd();
  }, [choice]);

  return body;
}
