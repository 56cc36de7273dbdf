import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppHeader, colors, readableColumn, spacing, type AppHeaderProps } from '@/components/ui';

/** A header and whatever stays in place below it, on the same white background. */
export function TopBar({ children, ...header }: AppHeaderProps & { children: ReactNode }) {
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

const styles = StyleSheet.create({
  top: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  search: { marginTop: -spacing.md, paddingHorizontal: spacing.lg },
});
