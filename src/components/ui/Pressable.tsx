import type { ComponentPropsWithRef, ReactNode } from 'react';
import { Platform, Pressable as NativePressable, View, type PressableProps } from 'react-native';

type Props = Omit<ComponentPropsWithRef<typeof NativePressable>, 'children'> & { children?: ReactNode };

/** React Native's, with a `hitSlop` that also widens what can be pressed in a browser. */
export function Pressable({ children, ...press }: Props) {
  return (
    <NativePressable {...press}>
      {Platform.OS === 'web' && <Reach slop={press.hitSlop} />}
      {children}
    </NativePressable>
  );
}

/** Lies below the control's content and reaches beyond it, without taking any room. */
function Reach({ slop }: { slop: PressableProps['hitSlop'] }) {
  if (!slop) return null;
  const {
    top = 0,
    bottom = 0,
    left = 0,
    right = 0,
  } = typeof slop === 'number' ? { top: slop, bottom: slop, left: slop, right: slop } : slop;
  return <View style={{ position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right }} />;
}
