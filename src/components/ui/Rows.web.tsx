import {
  Fragment,
  startTransition,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
  type CSSProperties,
} from 'react';
import { flushSync } from 'react-dom';
import { ScrollView, type ScrollViewInstance } from 'react-native';

import { reachesEdges } from './readable';
import type { RowsProps } from './Rows.types';
import { useKeyScroll } from './useKeyScroll';

/** The rows that are drawn at once. Each time the last one comes near, as many again are added in the background. */
const FIRST_ROWS = 5;
/** How far ahead rows are drawn, in heights of the list. */
const DRAWN_AHEAD = 3;

/**
 * Rows that were drawn stay in the page, so that scrolling runs no code. `FlashList` would draw every row once its
 * screen is hidden; `FlatList` measures each row, draws ten in one frame, and adds 14 kB.
 */
export function Rows<T>({
  listRef,
  role,
  data,
  renderItem,
  keyExtractor,
  numColumns = 1,
  inverted = false,
  contentContainerStyle,
  onScrollBeginDrag,
  ListHeaderComponent,
  ListFooterComponent,
  ListEmptyComponent,
  ItemSeparatorComponent: Separator,
  onEndReached,
  onEndReachedThreshold = 2,
  scrollEventThrottle = 50,
  ...scroll
}: RowsProps<T>) {
  const keyScroll = useKeyScroll();
  const scroller = useRef<ScrollViewInstance>(null);
  const rows = useRef<HTMLDivElement>(null);
  const end = useRef<HTMLDivElement>(null);
  const isEmpty = data.length === 0;
  const [drawn, setDrawn] = useState(FIRST_ROWS);
  if (isEmpty && drawn > FIRST_ROWS) setDrawn(FIRST_ROWS);
  const allDrawn = drawn >= data.length;
  const ahead = allDrawn ? onEndReachedThreshold : DRAWN_AHEAD;

  const reachEnd = useEffectEvent(() => {
    if (allDrawn) onEndReached?.();
    else startTransition(() => setDrawn(2 * drawn));
  });
  // Observed anew when the data change: a new page may be too short to move the end out of sight.
  useEffect(() => {
    if (!end.current) return;
    const near = new IntersectionObserver(
      (entries) => {
        if (entries.at(-1)?.isIntersecting) reachEnd();
      },
      // In a browser a scroll view's ref is its element.
      { root: scroller.current as unknown as Element, rootMargin: `${ahead * 100}% 0px` },
    );
    near.observe(end.current);
    return () => near.disconnect();
  }, [data, drawn, ahead]);

  useImperativeHandle(listRef, () => ({
    scrollToOffset: ({ offset, animated }) =>
      scroller.current?.scrollTo({ y: inverted ? -offset : offset, animated }),
    scrollToIndex({ index }) {
      flushSync(() => setDrawn(data.length));
      rows.current?.children[inverted ? data.length - 1 - index : index]?.scrollIntoView();
    },
    scrollToEnd: (how) => scroller.current?.scrollToEnd(how),
  }));

  const cells = data.slice(0, drawn).map((item, index) => (
    <div
      key={keyExtractor(item, index)}
      style={{ ...COLUMN, width: numColumns > 1 ? `${100 / numColumns}%` : undefined }}
    >
      {renderItem({ item, index })}
      {Separator && index < data.length - 1 && <Separator />}
    </div>
  ));
  const parts = [
    <div key="head" style={COLUMN}>
      {ListHeaderComponent}
    </div>,
    <Fragment key="empty">{isEmpty && ListEmptyComponent}</Fragment>,
    <div key="rows" ref={rows} role={isEmpty ? undefined : role} style={numColumns > 1 ? GRID : COLUMN}>
      {inverted ? cells.reverse() : cells}
    </div>,
    <div key="end" ref={end} style={COLUMN}>
      {ListFooterComponent}
    </div>,
  ];

  return (
    <ScrollView
      {...keyScroll}
      ref={scroller}
      scrollEventThrottle={scrollEventThrottle}
      onTouchMove={onScrollBeginDrag}
      style={[reachesEdges, inverted && FROM_BOTTOM]}
      contentContainerStyle={[contentContainerStyle, inverted && AT_BOTTOM]}
      {...scroll}
    >
      {inverted ? parts.reverse() : parts}
    </ScrollView>
  );
}

const COLUMN: CSSProperties = { display: 'flex', flexDirection: 'column', flexShrink: 0 };
// A browser scrolls a reversed column from its bottom, so nothing jumps as it grows. Its content is in reading order.
const FROM_BOTTOM = { flexDirection: 'column-reverse' } as const;
const AT_BOTTOM = { justifyContent: 'flex-end' } as const;
const GRID: CSSProperties = { display: 'flex', flexWrap: 'wrap', flexShrink: 0 };
