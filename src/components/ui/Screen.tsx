import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardVisible } from '@/lib/device/keyboard';
import { colors, spacing } from '@/lib/theme/tokens';

import type { RefreshProps } from './refresh';
import { RefreshArea, type RefreshAreaProps } from './RefreshArea';

/** The widest that a column of content gets on a wide window. */
export const READABLE_WIDTH = 720;

export interface ScreenProps extends RefreshProps {
  header?: ReactNode;
  /** Stays put under the body: a `BottomBar`. */
  footer?: ReactNode;
  /** A scrolling body with the page's padding and gaps. Without it the body is a bare box, for a list. */
  scroll?: boolean;
  /** For the scroll view: a ref, `useKeyboardReveal`'s props. */
  scrollProps?: RefreshAreaProps;
  /** Lets the body take the whole width of a wide window. */
  fullWidth?: boolean;
  background?: string;
  contentStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The frame of a member's page. */
export function Screen({
  header,
  footer,
  scroll,
  scrollProps,
  refreshing,
  onRefresh,
  fullWidth,
  background = colors.bg,
  contentStyle,
  children,
}: ScreenProps) {
  const insets = useSafeAreaInsets();
  const width = !fullWidth && styles.readable;
  const end = { paddingBottom: spacing.xxl + (footer ? 0 : insets.bottom) };

  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.fill, { backgroundColor: background }]}>
      {header}
      {scroll ? (
        <RefreshArea
          {...scrollProps}
          refreshing={refreshing}
          onRefresh={onRefresh}
          contentContainerStyle={[styles.page, width, end, contentStyle]}
        >
          {children}
        </RefreshArea>
      ) : (
        <View style={[styles.fill, width, contentStyle]}>{children}</View>
      )}
      {footer}
    </KeyboardAvoidingView>
  );
}

interface BottomBarProps {
  /** Sets its children side by side, as a price and a button. */
  row?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function BottomBar({ row, style, children }: BottomBarProps) {
  const insets = useSafeAreaInsets();
  const keyboardVisible = useKeyboardVisible();
  return (
    <View style={[styles.bar, { paddingBottom: keyboardVisible ? 0 : insets.bottom }]}>
      <View style={[styles.barContent, styles.readable, row && styles.row, style]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  readable: { width: '100%', maxWidth: READABLE_WIDTH, alignSelf: 'center' },
  page: { flexGrow: 1, gap: spacing.md, padding: spacing.lg },
  bar: {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
  barContent: { gap: spacing.md, paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center' },
});
