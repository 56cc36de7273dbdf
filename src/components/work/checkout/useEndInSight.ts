import { useEffect, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** For a page that asks more at its end once a way to pay is chosen: scrolls there after each new `choice`. */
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
