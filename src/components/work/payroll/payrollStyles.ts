import { StyleSheet } from 'react-native';

import { colors, font, spacing, textStyles } from '@/components/ui';

export const payrollStyles = StyleSheet.create({
  stack: { gap: spacing.md },
  column: { flex: 1, gap: 2 },
  net: { ...textStyles.figure, fontVariant: ['tabular-nums'] },
  amount: { ...textStyles.subtitle, fontVariant: ['tabular-nums'] },
  strong: { color: colors.ink, fontWeight: font.weight.bold, fontVariant: ['tabular-nums'] },
  warning: { color: colors.accent },
});
