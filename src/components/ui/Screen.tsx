import { use, useState, type ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, spacing } from '@/lib/theme/tokens';

import { AboveBar, RaisedTabContext, useBottomInset } from './bottomInset';
import { PressShield } from './PressShield';
import { columnFrame, listColumn, readableColumn } from './readable';
import { ReloadScope, type RefreshProps } from './refresh';
import { RefreshArea, type RefreshAreaProps } from './RefreshArea';

interface ScreenProps extends RefreshProps {
  header?: ReactNode;
  /** Stays in place below the body: a `BottomBar`. */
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
  // Measured, since a footer may draw nothing for a while, for example until something is picked.
  const [footerDrawn, setFooterDrawn] = useState(true);

  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.fill, { backgroundColor: background }]}>
      <ReloadScope>
        {header}
        <AboveBar when={!!footer && footerDrawn}>
          <View style={[styles.fill, columnFrame]}>
            {scroll ? (
              <RefreshArea
                {...scrollProps}
                refreshing={refreshing}
                onRefresh={onRefresh}
                contentContainerStyle={[styles.page, !fullWidth && readableColumn, contentStyle]}
              >
                {children}
              </RefreshArea>
            ) : (
              <View style={[styles.fill, !fullWidth && listColumn, contentStyle]}>{children}</View>
            )}
          </View>
        </AboveBar>
      </ReloadScope>
      {!!footer && (
        <View onLayout={(event) => setFooterDrawn(event.nativeEvent.layout.height > 0)}>{footer}</View>
      )}
    </KeyboardAvoidingView>
  );
}

interface BottomBarProps {
  /** Puts its children side by side, such as a price and a button. */
  row?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export function BottomBar({ row, style, children }: BottomBarProps) {
  const inset = useBottomInset() + use(RaisedTabContext);
  return (
    <View style={[styles.bar, { paddingBottom: inset }]}>
      <View style={[styles.barContent, readableColumn, row && styles.row, style]}>
        <PressShield>{children}</PressShield>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flexGrow: 1, gap: spacing.md, padding: spacing.lg, paddingBottom: spacing.xxl },
  bar: {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
  barContent: { gap: spacing.md, paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center' },
});
