import {
  Fragment,
  startTransition,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
  type CSSProperties,
  type ReactNode,
  type RefObject,
} from 'react';
import { ScrollView, type ScrollViewInstance } from 'react-native';

import type { RowsProps } from './Rows.types';
import { useKeyScroll } from './useKeyScroll';

/** Lines drawn at once: at first, whenever the end of what is drawn is in sight, and ahead of that. */
const BATCH = { first: 5, inSight: 10, ahead: 5 };
/** In heights of the list: how far ahead lines are drawn, and how far away they are kept. */
const SCREENS = { drawn: 3, kept: 6 };
/** On average, in an inverted list. */
const LINES_A_BLOCK = 13;

/**
 * Draws its lines a few at a time as they come near, and leaves gaps for those far away. The browser
 * says when, so scrolling itself runs no code. `FlashList` draws every row once its screen is hidden;
 * `FlatList` measures each row, draws ten in one frame, and weighs 14 kB.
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
  const end = useRef<HTMLDivElement>(null);
  const lineCount = Math.ceil(data.length / numColumns);
  const [drawn, setDrawn] = useState(BATCH.first);
  if (drawn > Math.max(lineCount, BATCH.first)) setDrawn(Math.max(lineCount, BATCH.first));
  const allDrawn = drawn >= lineCount;

  const reachEnd = useEffectEvent(() => onEndReached?.());
  // New data ask for the end anew: a page may add too little to move it.
  useEffect(
    () =>
      watchEnd(end.current, scroller, allDrawn ? onEndReachedThreshold : SCREENS.drawn, (inSight) => {
        if (allDrawn) reachEnd();
        else if (inSight) setDrawn(drawn + BATCH.inSight);
        else startTransition(() => setDrawn(drawn + BATCH.ahead));
      }),
    [data, allDrawn, drawn, onEndReachedThreshold],
  );

  const [jump, setJump] = useState<{ index?: number; animated?: boolean }>();
  useImperativeHandle(listRef, () => ({
    scrollToOffset: ({ offset, animated }) =>
      scroller.current?.scrollTo({ y: inverted ? -offset : offset, animated }),
    scrollToIndex(to) {
      setDrawn(Infinity);
      setJump(to);
    },
    scrollToEnd(how) {
      setDrawn(Infinity);
      setJump({ ...how });
    },
  }));
  useEffect(() => {
    if (!jump) return;
    const { index, animated } = jump;
    if (index === undefined) return scroller.current?.scrollToEnd(jump);
    const line = end.current?.previousElementSibling?.children[Math.floor(index / numColumns)];
    if (line instanceof HTMLElement) scroller.current?.scrollTo({ y: line.offsetTop, animated });
  }, [jump, numColumns]);

  const itemsOf = (line: number) => data.slice(line * numColumns, (line + 1) * numColumns);
  const keys = Array.from({ length: lineCount }, (_, line) =>
    itemsOf(line)
      .map((item, at) => keyExtractor(item, line * numColumns + at))
      .join(),
  );
  const blocks = inverted ? blocksOf(keys) : null;

  const drawLines = (from: number, to: number) =>
    keys.slice(from, Math.min(to, drawn)).map((key, offset) => {
      const start = (from + offset) * numColumns;
      return (
        <Line key={key} scroller={scroller}>
          <div style={numColumns > 1 ? ROW : COLUMN}>
            {itemsOf(from + offset).map((item, at) => (
              <Fragment key={keyExtractor(item, start + at)}>
                {renderItem({ item, index: start + at })}
              </Fragment>
            ))}
          </div>
          {Separator && start + numColumns < data.length && <Separator />}
        </Line>
      );
    });

  return (
    <ScrollView
      {...keyScroll}
      ref={scroller}
      scrollEventThrottle={scrollEventThrottle}
      onTouchMove={onScrollBeginDrag}
      style={inverted && UPWARDS}
      contentContainerStyle={[contentContainerStyle, inverted && UPWARDS]}
      {...scroll}
    >
      <div style={COLUMN}>{ListHeaderComponent}</div>
      {lineCount === 0 && ListEmptyComponent}
      <div role={lineCount > 0 ? role : undefined} style={BOXLESS}>
        {blocks
          ? blocks
              .filter(({ from }) => from < drawn)
              .map(({ key, from, to }) => (
                <Line key={key} scroller={scroller}>
                  <div style={{ ...COLUMN, ...UPWARDS }}>{drawLines(from, to)}</div>
                </Line>
              ))
          : drawLines(0, lineCount)}
      </div>
      <div ref={end} style={COLUMN}>
        {ListFooterComponent}
      </div>
    </ScrollView>
  );
}

/**
 * Every line of a reversed column moves when one is added on top, so they are laid out, and left out, in
 * blocks. A line's own key says whether a block ends with it: new first lines then leave the other blocks alone.
 */
function blocksOf(keys: readonly string[]) {
  const blocks: { key: string; from: number; to: number }[] = [];
  let from = 0;
  keys.forEach((key, line) => {
    const hash = [...key].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 9973, 0);
    if (hash % LINES_A_BLOCK !== 0) return;
    blocks.push({ key, from, to: line + 1 });
    from = line + 1;
  });
  return [...blocks, { key: '', from, to: keys.length }];
}

type Scroller = RefObject<ScrollViewInstance | null>;

function Line({ scroller, children }: { scroller: Scroller; children: ReactNode }) {
  const line = useRef<HTMLDivElement>(null);
  const [gap, setGap] = useState<number>();

  useEffect(() => {
    const observer = observerIn(scroller, SCREENS.kept, ({ isIntersecting, boundingClientRect: box }) => {
      // Beneath another screen nothing has a size, and nothing is near.
      if (box.width > 0) setGap(isIntersecting ? undefined : box.height);
    });
    if (line.current) observer.observe(line.current);
    return () => observer.disconnect();
  }, [scroller]);

  return (
    <div ref={line} style={{ ...COLUMN, height: gap }}>
      {gap === undefined && children}
    </div>
  );
}

/** Calls when `end` comes within so many screens, and again when the content changes its height meanwhile. */
function watchEnd(
  end: Element | null,
  scroller: Scroller,
  screens: number,
  onNear: (inSight: boolean) => void,
) {
  if (!end?.parentElement) return undefined;
  const near = observerIn(scroller, screens, ({ isIntersecting, boundingClientRect: box }) => {
    if (isIntersecting) onNear(box.top < window.innerHeight && box.bottom >= 0);
  });
  const resized = new ResizeObserver(() => {
    near.unobserve(end);
    near.observe(end);
  });
  resized.observe(end.parentElement);
  return () => {
    near.disconnect();
    resized.disconnect();
  };
}

function observerIn(
  scroller: Scroller,
  screens: number,
  onChange: (entry: IntersectionObserverEntry) => void,
) {
  return new IntersectionObserver((entries) => entries.slice(-1).forEach(onChange), {
    // In a browser a scroll view's ref is its element.
    root: scroller.current instanceof Element ? scroller.current : null,
    rootMargin: `${screens * 100}% 0px`,
  });
}

const COLUMN: CSSProperties = { display: 'flex', flexDirection: 'column', flexShrink: 0 };
// A browser scrolls a reversed column from its bottom, so nothing is flipped and nothing jumps as it grows.
const UPWARDS = { flexDirection: 'column-reverse' } as const;
const ROW: CSSProperties = { display: 'flex' };
/** Its children are laid out as its parent's. */
const BOXLESS: CSSProperties = { display: 'contents' };
