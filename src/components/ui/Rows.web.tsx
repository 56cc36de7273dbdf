import { useImperativeHandle, useRef } from 'react';
import { FlatList } from 'react-native';

import type { RowsProps } from './Rows.types';

// Not FlashList: in a browser it draws every row as soon as its screen is hidden.
export function Rows<T>({ listRef, ...rows }: RowsProps<T>) {
  const list = useRef<FlatList<T>>(null);
  useImperativeHandle(listRef, () => ({
    scrollToOffset: (to) => list.current?.scrollToOffset(to),
    scrollToEnd: (how) => list.current?.scrollToEnd(how),
  }));
  return (
    <FlatList
      key={rows.numColumns}
      ref={list}
      windowSize={7}
      // About a screenful of cards; the list adds what else fits once it knows its height.
      initialNumToRender={5}
      {...rows}
    />
  );
}
