import { useImperativeHandle, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { colors, SlidingBody, SlidingHead, useSlide } from '@/components/ui';
import { centringOffset, TIME_COLUMN_WIDTH } from '@/lib/booking/grid';

import { HEAD_HEIGHT, type GridScrollerProps } from './GridScroller.types';

export function GridScroller({ ref, head, side, width, children }: GridScrollerProps) {
  const slide = useSlide();
  const down = useRef<ComponentRef<typeof ScrollView>>(null);
  const across = useRef<ComponentRef<typeof ScrollView>>(null);
  const viewport = useRef({ width: 0, height: 0 });
  const dragged = useRef(false);

  useImperativeHandle(ref, () => ({
    centreOn({ x, y }) {
      if (dragged.current) return;
      const seen = viewport.current;
      if (x !== null) across.current?.scrollTo({ x: centringOffset(x, seen.width - TIME_COLUMN_WIDTH) });
      if (y !== null) down.current?.scrollTo({ y: centringOffset(y, seen.height) });
    },
  }));

  function noteDrag() {
    dragged.current = true;
  }

  return (
    <View style={[styles.frame, { maxWidth: TIME_COLUMN_WIDTH + width }]}>
      <SlidingHead slide={slide} style={styles.head}>
        <View style={{ width }}>{head}</View>
      </SlidingHead>
      <ScrollView
        ref={down}
        onScrollBeginDrag={noteDrag}
        contentContainerStyle={styles.body}
        onLayout={(event) => {
          viewport.current = event.nativeEvent.layout;
        }}
      >
        {side}
        <SlidingBody ref={across} slide={slide} onScrollBeginDrag={noteDrag}>
          <View style={{ width }}>{children}</View>
        </SlidingBody>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, width: '100%', alignSelf: 'center' },
  head: {
    height: HEAD_HEIGHT,
    marginLeft: TIME_COLUMN_WIDTH,
    pointerEvents: 'none',
    backgroundColor: colors.surface,
  },
  body: { flexDirection: 'row' },
});
