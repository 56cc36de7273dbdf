import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';

import type { RowsProps } from './Rows.types';

export function Rows<T>({ listRef, ...rows }: RowsProps<T>) {
  const list = useRef<FlashListRef<T>>(null);
  useImperativeHandle(listRef, () => ({
    scrollToOffset: (to) => list.current?.scrollToOffset(to),
    scrollToEnd: (how) => list.current?.scrollToEnd(how),
  }));

  // Without a row the list never says that its end is in sight, yet a later page may have some.
  const reachEnd = useEffectEvent(() => rows.onEndReached?.());
  useEffect(() => {
    if (rows.data.length === 0) reachEnd();
  }, [rows.data]);

  // Left on, the list would hold its place when a refresh puts new rows on top, and hide them.
  // An inverted one does hold it, unless it rests at its first row.
  return (
    <FlashList
      ref={list}
      keyboardShouldPersistTaps="handled"
      maintainVisibleContentPosition={rows.inverted ? { autoscrollToTopThreshold: 80 } : { disabled: true }}
      {...rows}
    />
  );
}
