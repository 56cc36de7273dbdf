import type { ComponentPropsWithRef, ReactNode } from 'react';
import type { ScrollView, StyleProp, ViewStyle } from 'react-native';

export interface SlidingHeadProps<Slide> {
  slide: Slide;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export interface SlidingBodyProps<Slide> extends Omit<ComponentPropsWithRef<typeof ScrollView>, 'onScroll'> {
  slide: Slide;
  onSlide?: (x: number) => void;
}
