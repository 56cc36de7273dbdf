import { createContext, use, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardVisible } from '@/lib/device/keyboard';

export const AboveBarContext = createContext(false);

/** The room that a `BottomBar` leaves under its controls for the tab that rises above the tab bar. */
export const RaisedTabContext = createContext(0);

/** For the content above a footer or a tab bar that keeps clear of the system's bar by itself. */
export function AboveBar({ when = true, children }: { when?: boolean; children: ReactNode }) {
  return <AboveBarContext value={use(AboveBarContext) || when}>{children}</AboveBarContext>;
}

/** How much of the bottom of this area lies under the system's bar. */
export function useBottomInset(): number {
  const { bottom } = useSafeAreaInsets();
  const aboveBar = use(AboveBarContext);
  const keyboardVisible = useKeyboardVisible();
  return aboveBar || keyboardVisible ? 0 : bottom;
}

/** The style of scrolling content with more space at its end, so that the end is not hidden under the system's bar. */
export function useClearEnd(content: StyleProp<ViewStyle>): StyleProp<ViewStyle> {
  const inset = useBottomInset();
  if (inset === 0) return content;
  const { paddingBottom, paddingVertical, padding } = StyleSheet.flatten(content) ?? {};
  return [content, { paddingBottom: Number(paddingBottom ?? paddingVertical ?? padding ?? 0) + inset }];
}
