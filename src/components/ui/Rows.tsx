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
  // By default, the list would keep its position when a refresh puts new rows on top, and so hide them. An inverted
  // list does keep it, unless it is at its first row. Its scroll bar is hidden, since it would be on the left.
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
