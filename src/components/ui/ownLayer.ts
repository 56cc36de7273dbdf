import { Platform, type ViewStyle } from 'react-native';

/** For the cells of a long feed: a browser paints each one once, and not again when its neighbours come and go. */
export const ownLayer =
  Platform.OS === 'web' ? ({ willChange: 'transform', contain: 'content' } as ViewStyle) : undefined;
