import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useImperativeHandle, useRef } from 'react';

import type { RowsProps } from './Rows.types';

export function Rows<T>({ listRef, ...rows }: RowsProps<T>) {
  const list = useRef<FlashListRef<T>>(null);
  useImperativeHandle(listRef, () => ({
    scrollToOffset: (to) => list.current?.scrollToOffset(to),
    scrollToIndex: (to) => void list.current?.scrollToIndex(to),
    scrollToEnd: (how) => list.current?.scrollToEnd(how),
  }));
  // Left on, the list would hold its place when a refresh puts new rows on top, and hide them.
  // An inverted one does hold it, unless it rests at its first row. Its scroll bar would stand on the left.
  return (
    <FlashList
      ref={list}
      showsVerticalScrollIndicator={!rows.inverted}
      keyboardShouldPersistTaps="handled"
      maintainVisibleContentPosition={rows.inverted ? { autoscrollToTopThreshold: 80 } : { disabled: true }}
      {...rows}
    />
  );
}
