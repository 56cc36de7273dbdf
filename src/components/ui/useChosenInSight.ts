import { useEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollViewInstance } from 'react-native';

/** The space before the chosen item, so that it is near the middle of a phone. */
const LEAD_IN = 130;

/** Keeps the chosen item of a row in sight: `row` is the scroller's ref, `place` an item's `onLayout`. */
export function useChosenInSight<Value>(chosen: Value) {
  const row = useRef<ScrollViewInstance>(null);
  const starts = useRef(new Map<Value, number>());

  function show(start: number, animated: boolean) {
    row.current?.scrollTo({ x: Math.max(0, start - LEAD_IN), animated });
  }

  useEffect(() => {
    const start = starts.current.get(chosen);
    if (start !== undefined) show(start, true);
  }, [chosen]);

  const place = (value: Value) => (event: LayoutChangeEvent) => {
    const start = event.nativeEvent.layout.x;
    if (value === chosen && !starts.current.has(value)) show(start, false);
    starts.current.set(value, start);
  };

  return { row, place };
}
