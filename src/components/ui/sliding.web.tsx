import { useRef, type RefObject } from 'react';
import { ScrollView, type ScrollViewInstance } from 'react-native';

import { SideScroller } from './SideScroller';
import type { SlidingBodyProps, SlidingHeadProps } from './sliding.types';

type Slide = RefObject<ScrollViewInstance | null>;

export const useSlide = (_start?: () => number): Slide => useRef(null);

export const SlidingHead = ({ slide, style, children }: SlidingHeadProps<Slide>) => (
  <ScrollView
    ref={slide}
    horizontal
    scrollEnabled={false}
    showsHorizontalScrollIndicator={false}
    style={style}
  >
    {children}
  </ScrollView>
);

export const SlidingBody = ({ slide, onSlide, ...scroll }: SlidingBodyProps<Slide>) => (
  <SideScroller
    scrollEventThrottle={16}
    {...scroll}
    onScroll={({ nativeEvent: { contentOffset } }) => {
      onSlide?.(contentOffset.x);
      slide.current?.scrollTo({ x: contentOffset.x, animated: false });
    }}
  />
);
