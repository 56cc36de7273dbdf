import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { useLatest } from '@/lib/load/useLatest';

import type { SlidingBodyProps, SlidingHeadProps } from './sliding.types';

type Slide = Animated.Value;

/**
 * Joins the heads of a wide grid to its columns: both take it. A grid that will scroll by itself must give its first
 * position, because a press is looked up where the heads were first drawn, or scrolled to by hand.
 */
export const useSlide = (start = () => 0): Slide => useState(() => new Animated.Value(start()))[0];

/** The native driver moves it, so it follows the finger even when the script is busy. */
export function SlidingHead({ slide, style, children }: SlidingHeadProps<Slide>) {
  const [translateX] = useState(() => Animated.multiply(slide, -1));
  return (
    <View style={[styles.head, style]}>
      <Animated.View style={[styles.row, { transform: [{ translateX }] }]}>{children}</Animated.View>
    </View>
  );
}

export function SlidingBody({ slide, onSlide, ...scroll }: SlidingBodyProps<Slide>) {
  const report = useLatest((x: number) => onSlide?.(x));
  const [onScroll] = useState(() =>
    Animated.event<{ contentOffset: { x: number } }>([{ nativeEvent: { contentOffset: { x: slide } } }], {
      useNativeDriver: true,
      listener: ({ nativeEvent }) => report(nativeEvent.contentOffset.x),
    }),
  );
  return (
    <Animated.ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      {...scroll}
      onScroll={onScroll}
    />
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', overflow: 'hidden' },
  row: { flexDirection: 'row' },
});
