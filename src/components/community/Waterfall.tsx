import { startTransition, useDeferredValue, useRef, useState, type ReactNode, type RefObject } from 'react';
import {
  ActivityIndicator,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type ScrollViewInstance,
} from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { colors, ownLayer, RefreshArea, spacing, textStyles, type RefreshAreaProps } from '@/components/ui';
import { columnSlice, masonryColumns, splitMasonry } from '@/lib/community/masonry';
import { useLatest } from '@/lib/load/useLatest';

const GAP = spacing.sm;

export interface WaterfallProps<T> extends Pick<
  RefreshAreaProps,
  'refreshing' | 'onRefresh' | 'contentContainerStyle'
> {
  items: readonly T[];
  keyOf: (item: T) => string | number;
  /** An estimate, which decides on the card's column. */
  heightOf: (item: T, width: number) => number;
  /** A card keeps the room below it by its own margin. */
  renderItem: (item: T, width: number) => ReactNode;
  sideInset?: number;
  header?: ReactNode;
  footer?: ReactNode;
  /** Called again and again while the end is less than `endDistance` away. */
  onNearEnd?: () => unknown;
  endDistance?: number;
  /** Called whenever the reader presses or scrolls. */
  onTouch?: () => unknown;
}

/** Cards in as many columns as the frame has room for. Only those near the screen are drawn. */
export function Waterfall<T>({
  items,
  keyOf,
  heightOf,
  renderItem,
  sideInset = spacing.md,
  header,
  footer,
  onNearEnd,
  endDistance = 500,
  onTouch,
  ...area
}: WaterfallProps<T>) {
  const screen = useWindowDimensions().height;
  const { count, colWidth } = masonryColumns(useSafeAreaFrame().width, sideInset, GAP);
  // A page that arrives while someone scrolls is drawn between the frames, not in one of them.
  const drawnItems = useDeferredValue(items);
  const columns = splitMasonry(drawnItems, count, (item) => heightOf(item, colWidth));
  // The footer changes together with the cards: before the last ones are drawn, "没有更多了" would be untrue.
  const shownFooter = useDeferredValue(footer);

  // The true heights of the cards: one that is no longer drawn leaves a gap of that height, so that nothing jumps.
  const measured = useRef({ offset: 0, header: 0, cards: new Map<string, number>() });
  // Until the first scroll one screen less is drawn, so that the page opens sooner.
  const [drawn, setDrawn] = useState({ top: -screen, heights: new Map<string, number>() });
  const drawnSoon = useRef(drawn.top);
  const idOf = (item: T) => `${keyOf(item)}@${colWidth}`;
  const roomOf = (item: T) => drawn.heights.get(idOf(item)) ?? heightOf(item, colWidth) + GAP;

  // When a pane opens beside the cards they flow into fewer columns. The reader stays among the same ones.
  const scroller = useRef<ScrollViewInstance>(null);
  const place = useRef({ count, share: 0 });
  function keepPlace(contentHeight: number) {
    if (place.current.count === count || contentHeight === 0) return;
    place.current.count = count;
    scroller.current?.scrollTo({ y: place.current.share * contentHeight, animated: false });
  }

  // Waits until all cards are drawn, since before that the end only seems near. It reads the latest render, because
  // the scroll view takes up a new handler while that is still being drawn.
  const watchEnd = useLatest((contentHeight: number) => {
    if (drawnItems !== items) return;
    if (contentHeight > 0 && measured.current.offset + screen >= contentHeight - endDistance) onNearEnd?.();
  });

  return (
    <RefreshArea
      {...area}
      ref={scroller}
      scrollEventThrottle={50}
      onContentSizeChange={(_, height) => {
        keepPlace(height);
        watchEnd(height);
      }}
      onScroll={({ nativeEvent: { contentOffset, contentSize } }) => {
        if (contentOffset.y !== measured.current.offset) onTouch?.();
        measured.current.offset = contentOffset.y;
        if (place.current.count === count) place.current.share = contentOffset.y / (contentSize.height || 1);
        // The drawn stretch moves half a screen at a time: cards cost less in a batch than one in every frame.
        const step = screen / 2;
        const top = Math.max(0, Math.floor((contentOffset.y - measured.current.header) / step) * step);
        if (top !== drawnSoon.current) {
          drawnSoon.current = top;
          startTransition(() => setDrawn({ top, heights: new Map(measured.current.cards) }));
        }
        watchEnd(contentSize.height);
      }}
    >
      <View onLayout={({ nativeEvent }) => void (measured.current.header = nativeEvent.layout.height)}>
        {header}
      </View>
      <View
        onStartShouldSetResponderCapture={() => {
          onTouch?.();
          return false;
        }}
        style={[styles.columns, { paddingHorizontal: sideInset }]}
      >
        {columns.map((column, position) => {
          const { above, near, below } = columnSlice(
            column,
            roomOf,
            drawn.top - screen,
            drawn.top + 3 * screen,
          );
          return (
            <View key={position} style={{ width: colWidth, paddingTop: above, paddingBottom: below }}>
              {near.map((item) => (
                <Cell
                  key={keyOf(item)}
                  id={idOf(item)}
                  item={item}
                  width={colWidth}
                  measured={measured}
                  draw={renderItem}
                />
              ))}
            </View>
          );
        })}
      </View>
      {shownFooter}
    </RefreshArea>
  );
}

interface CellProps<T> {
  id: string;
  item: T;
  width: number;
  measured: RefObject<{ cards: Map<string, number> }>;
  draw: WaterfallProps<T>['renderItem'];
}

// A component of its own, so that the compiler can skip unchanged cards: every step asks for all of them again.
function Cell<T>({ id, item, width, measured, draw }: CellProps<T>) {
  return (
    <View
      style={ownLayer}
      onLayout={({ nativeEvent: { layout } }) => {
        if (layout.height > 0) measured.current.cards.set(id, layout.height);
      }}
    >
      {draw(item, width)}
    </View>
  );
}

interface WaterfallEndProps {
  hasMore: boolean;
  loadingMore: boolean;
  loadMore: () => unknown;
}

/** Equally high in all its states: a change of height would ask for a failed page again and again. */
export function WaterfallEnd({ hasMore, loadingMore, loadMore }: WaterfallEndProps) {
  return (
    <Pressable
      role={hasMore ? 'button' : undefined}
      disabled={!hasMore}
      onPress={() => loadMore()}
      style={styles.end}
    >
      {loadingMore ? (
        <ActivityIndicator aria-label="加载中" color={colors.primary} />
      ) : (
        <Text style={textStyles.captionFaint}>{hasMore ? '上拉加载更多' : '没有更多了'}</Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', alignItems: 'flex-start', gap: GAP },
  end: { height: 48, alignItems: 'center', justifyContent: 'center' },
});
