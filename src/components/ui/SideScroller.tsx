import type { ComponentPropsWithRef } from 'react';
import { ScrollView } from 'react-native';

import { MouseScroll } from './MouseScroll';
import { useKeyScroll } from './useKeyScroll';

export interface SideScrollerProps extends ComponentPropsWithRef<typeof ScrollView> {
  /** Room before the first and after the last item, for a row that runs from edge to edge. */
  inset?: number;
  /** Room between the items. */
  gap?: number;
  /** Whether a mouse gets an arrow at each end. It can always drag. */
  arrows?: boolean;
  /** Told where a swipe has come to rest. */
  onSettle?: (offset: number) => void;
}

/** Whatever scrolls sideways, by finger or by mouse: a rail of cards, or with `pagingEnabled` a gallery. */
export function SideScroller({
  inset,
  gap,
  arrows = true,
  onSettle,
  style,
  contentContainerStyle,
  ...scroll
}: SideScrollerProps) {
  const keyScroll = useKeyScroll();
  return (
    <MouseScroll paged={scroll.pagingEnabled} arrows={arrows} onSettle={onSettle} style={style}>
      <ScrollView
        {...keyScroll}
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        onMomentumScrollEnd={({ nativeEvent }) => onSettle?.(nativeEvent.contentOffset.x)}
        {...scroll}
        contentContainerStyle={[{ gap, paddingHorizontal: inset }, contentContainerStyle]}
      />
    </MouseScroll>
  );
}
