import type { PressableStateCallbackType, StyleProp, ViewStyle } from 'react-native';

/** For the `style` of a `Pressable` whose own fill cannot change: it shows the touch by fading. */
export const dimmedWhenPressed =
  (style?: StyleProp<ViewStyle>) =>
  ({ pressed }: PressableStateCallbackType): StyleProp<ViewStyle> =>
    pressed ? [style, { opacity: 0.5 }] : style;
