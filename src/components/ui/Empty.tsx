/*
 * Draws the centred columns that stand where content would be: a message with an icon, or a
 * spinner. Both start from the `column` style, which grows into free space and keeps a least
 * height of 200. The message also shrinks where `useCompact` says so, while the spinner does not
 * look at it.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, spacing } from '@/lib/theme/tokens';

import { useCompact } from './density';
import { Icon } from './Icon';

export interface EmptyProps {
  icon?: IconName;
  title: string;
  text?: string;
  /** What to do about it: a button under the texts. */
  children?: ReactNode;
}

export function Empty({ icon = 'sparkles-outline', title, text, children }: EmptyProps) {
  const compact = useCompact();
  // `!!` turns a missing or empty text into `false`, since React Native does not accept a bare
  // string inside a `View`.
  return (
    <View style={[styles.column, compact && styles.columnCompact]}>
      <Icon name={icon} size={compact ? 30 : 40} color={colors.inkTertiary} />
      <Text style={[styles.title, compact && styles.titleCompact]}>{title}</Text>
      {!!text && <Text style={styles.text}>{text}</Text>}
      {!!children && <View style={styles.action}>{children}</View>}
    </View>
  );
}

export function Loading({ text }: { text?: string }) {
  return (
    <View style={styles.column}>
      <ActivityIndicator aria-label="加载中" color={colors.primary} />
      {!!text && <Text style={styles.text}>{text}</Text>}
    </View>
  );
}

/**
 * The compact styles come later in their arrays, so they win: 120 replaces 200, while `flexGrow`
 * and the centring stay.
 */
const styles = StyleSheet.create({
  column: {
    flexGrow: 1,
    minHeight: 200,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    padding: spacing.xxl,
  },
  columnCompact: { minHeight: 120, gap: 6, padding: spacing.lg },
  title: { ...textStyles.heading, textAlign: 'center' },
  titleCompact: { fontSize: font.size.base, fontWeight: font.weight.semibold },
  text: { ...textStyles.detailFaint, lineHeight: 19, textAlign: 'center' },
  action: { marginTop: spacing.sm },
});
