import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppHeader, colors, RefreshArea, spacing, useKeyboardVisible } from '@/components/ui';
import { DISMISS_ON_DRAG } from '@/lib/device/keyboard';

interface WorkScreenProps {
  title?: string;
  subtitle?: string;
  right?: ReactNode;
  /** Stands in place of the standard header. */
  header?: ReactNode;
  children?: ReactNode;
  onRefresh?: () => void;
  refreshing?: boolean;
  /** The children fill the body as they are: for a screen that brings its own list. */
  raw?: boolean;
  footer?: ReactNode;
}

/** The frame of every staff screen: header, body and footer bar, all above the keyboard. */
export function WorkScreen(props: WorkScreenProps) {
  const { title, subtitle, right, header, children, onRefresh, refreshing = false, raw, footer } = props;
  const { bottom } = useSafeAreaInsets();
  const safeBottom = useKeyboardVisible() ? 0 : bottom;

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.page}>
      {header ?? <AppHeader compact back title={title} subtitle={subtitle} right={right} />}
      {raw ? (
        <View style={styles.fill}>{children}</View>
      ) : (
        <RefreshArea
          onRefresh={onRefresh}
          refreshing={refreshing}
          keyboardDismissMode={DISMISS_ON_DRAG}
          contentContainerStyle={[styles.content, { paddingBottom: safeBottom + spacing.lg }]}
        >
          {children}
        </RefreshArea>
      )}
      {!!footer && <View style={[styles.footer, { paddingBottom: safeBottom + spacing.sm }]}>{footer}</View>}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.bg },
  fill: { flex: 1 },
  content: { padding: spacing.md, gap: 10 },
  footer: {
    paddingTop: spacing.sm,
    paddingHorizontal: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
});
