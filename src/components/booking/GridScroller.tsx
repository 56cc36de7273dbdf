import { useImperativeHandle, useRef, useState, type ComponentRef } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';

import { colors } from '@/components/ui';
import { centringOffset, TIME_COLUMN_WIDTH } from '@/lib/booking/grid';

import { HEAD_HEIGHT, type GridScrollerProps } from './GridScroller.types';

/** The head is moved by the native driver, so it keeps up with the finger however busy the script is. */
export function GridScroller({ ref, head, side, width, children }: GridScrollerProps) {
  const down = useRef<ComponentRef<typeof ScrollView>>(null);
  const across = useRef<ComponentRef<typeof ScrollView>>(null);
  const viewport = useRef({ width: 0, height: 0 });
  const dragged = useRef(false);

  const [{ onScroll, translateX }] = useState(() => {
    const x = new Animated.Value(0);
    return {
      onScroll: Animated.event([{ nativeEvent: { contentOffset: { x } } }], { useNativeDriver: true }),
      translateX: Animated.multiply(x, -1),
    };
  });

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
      <View style={styles.head}>
        <Animated.View style={{ width, transform: [{ translateX }] }}>{head}</Animated.View>
      </View>
      <ScrollView
        ref={down}
        onScrollBeginDrag={noteDrag}
        contentContainerStyle={styles.body}
        onLayout={(event) => {
          viewport.current = event.nativeEvent.layout;
        }}
      >
        {side}
        <Animated.ScrollView
          ref={across}
          horizontal
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={onScroll}
          onScrollBeginDrag={noteDrag}
        >
          <View style={{ width }}>{children}</View>
        </Animated.ScrollView>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, width: '100%', alignSelf: 'center' },
  head: {
    height: HEAD_HEIGHT,
    marginLeft: TIME_COLUMN_WIDTH,
    overflow: 'hidden',
    pointerEvents: 'none',
    backgroundColor: colors.surface,
  },
  body: { flexDirection: 'row' },
});
