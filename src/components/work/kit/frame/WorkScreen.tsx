import type { ReactNode, Ref } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, type ScrollViewInstance } from 'react-native';

import {
  AppHeader,
  BackKey,
  colors,
  columnFrame,
  listColumn,
  PressShield,
  readableColumn,
  RefreshArea,
  ReloadScope,
  spacing,
  useBottomInset,
  useLeavesBare,
} from '@/components/ui';
import { DISMISS_ON_DRAG } from '@/lib/device/keyboard';

interface WorkScreenProps {
  title?: string;
  subtitle?: string;
  right?: ReactNode;
  /** For a screen in steps: what its arrow and the back key do in place of leaving it. */
  onBack?: () => void;
  /** Stands in place of the standard header. */
  header?: ReactNode;
  children?: ReactNode;
  onRefresh?: () => void;
  refreshing?: boolean;
  /** The children fill the body as they are: for a screen that brings its own list. */
  raw?: boolean;
  /** Body and footer take the whole width of a wide window: for a grid, a calendar, a table. */
  fullWidth?: boolean;
  footer?: ReactNode;
  bodyRef?: Ref<ScrollViewInstance>;
}

/** The frame of every staff screen: header, body and footer bar, all above the keyboard. */
export function WorkScreen({
  title,
  subtitle,
  right,
  onBack,
  header,
  children,
  onRefresh,
  refreshing,
  raw,
  fullWidth,
  footer,
  bodyRef,
}: WorkScreenProps) {
  const inset = useBottomInset();
  const width = !fullWidth && readableColumn;
  // One step back uncovers the step before, whose arrow leaves the screen.
  useLeavesBare(!!onBack);

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.page}>
      <ReloadScope>
        {header ?? <AppHeader compact back title={title} subtitle={subtitle} right={right} onBack={onBack} />}
        {onBack && <BackKey onPress={onBack} />}
        <View style={[styles.fill, columnFrame]}>
          {raw ? (
            <View style={[styles.fill, !fullWidth && listColumn]}>{children}</View>
          ) : (
            <RefreshArea
              ref={bodyRef}
              onRefresh={onRefresh}
              refreshing={refreshing}
              keyboardDismissMode={DISMISS_ON_DRAG}
              contentContainerStyle={[styles.content, width]}
            >
              {children}
            </RefreshArea>
          )}
        </View>
      </ReloadScope>
      {!!footer && (
        <View style={[styles.bar, { paddingBottom: inset }]}>
          <View style={[styles.footer, width]}>
            <PressShield>{footer}</PressShield>
          </View>
        </View>
      )}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.bg },
  fill: { flex: 1 },
  content: { padding: spacing.md, paddingBottom: spacing.lg, gap: 10 },
  footer: { gap: spacing.sm, paddingVertical: spacing.sm, paddingHorizontal: spacing.md },
  bar: {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
});
