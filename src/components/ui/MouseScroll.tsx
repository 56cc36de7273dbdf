import { View } from 'react-native';

import type { MouseScrollProps } from './MouseScroll.types';

/** A finger needs no help to scroll sideways. */
export function MouseScroll({ style, children }: MouseScrollProps) {
  return <View style={style}>{children}</View>;
}
