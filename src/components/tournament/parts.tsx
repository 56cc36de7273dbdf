/*
 * Small layout pieces for tournament screens: a header with content fixed below it, a row for a
 * search box, and a refund warning. They keep no state and draw what they are given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  AppHeader,
  colors,
  Icon,
  radius,
  readableColumn,
  spacing,
  textStyles,
  type AppHeaderProps,
} from '@/components/ui';
import { TONES } from '@/lib/tournament/labels';

/** A header, and on its white whatever stays put under it. */
export function TopBar({ children, ...header }: AppHeaderProps & { children: ReactNode }) {
  // The header's props are spread last, so a caller can override `back` and `borderless`. The
  // background and the bottom border span the full width, while the children keep to the readable
  // column.
  return (
    <View style={styles.top}>
      <AppHeader back borderless {...header} />
      <View style={readableColumn}>{children}</View>
    </View>
  );
}

/** Sets a search box in line with the page, close under the header. */
export function SearchRow({ children }: { children: ReactNode }) {
  return <View style={styles.search}>{children}</View>;
}

/**
 * An empty note draws nothing, so callers can pass it without checking.
 */
export function RefundNote({ note }: { note: string }) {
  if (!note) return null;
  return (
    <View style={styles.warning}>
      <Icon name="alert-circle-outline" size={18} color={TONES.alert.fg} />
      <Text style={styles.warningText}>{note}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  top: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  search: { marginTop: -spacing.md, paddingHorizontal: spacing.lg },
  warning: {
    flexDirection: 'row',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: TONES.alert.bg,
  },
  warningText: { ...textStyles.detail, flex: 1, lineHeight: 19, color: TONES.alert.fg },
});
