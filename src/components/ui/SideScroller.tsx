import type { ComponentPropsWithRef } from 'react';
import { Platform, ScrollView, View, type ViewStyle } from 'react-native';

import { colors } from '@/lib/theme/tokens';

import { useKeyScroll } from './useKeyScroll';

/** A mouse wheel only goes up and down, so with a mouse this bar is the only way to scroll sideways. */
export const HAS_SIDE_BAR = Platform.OS === 'web' && matchMedia('(hover: hover)').matches;
const barLook = { scrollbarWidth: 'thin', scrollbarColor: `${colors.borderStrong} transparent` } as ViewStyle;

export interface SideScrollerProps extends ComponentPropsWithRef<typeof ScrollView> {
  /** Room before the first and after the last item, for a row that runs from edge to edge. */
  inset?: number;
  /** Room between the items. */
  gap?: number;
}

/** Everything that scrolls sideways: a row of cards, or with `pagingEnabled` a gallery. */
export function SideScroller({ inset, gap, style, contentContainerStyle, ...scroll }: SideScrollerProps) {
  const keyScroll = useKeyScroll();
  return (
    <View style={style}>
      <ScrollView
        {...keyScroll}
        horizontal
        showsHorizontalScrollIndicator={HAS_SIDE_BAR}
        keyboardShouldPersistTaps="handled"
        {...scroll}
        style={HAS_SIDE_BAR && barLook}
        contentContainerStyle={[{ gap, paddingHorizontal: inset }, contentContainerStyle]}
      />
    </View>
  );
}
