import { StyleSheet } from 'react-native';

import { colors, font, radius, spacing } from '@/components/ui';

export const financeStyles = StyleSheet.create({
  card: { padding: spacing.md, borderRadius: radius.lg, backgroundColor: colors.surface },
  strong: { fontSize: 14, lineHeight: 20, fontWeight: font.weight.semibold, color: colors.ink },
  line: { fontSize: font.size.sm, lineHeight: 18, color: colors.inkSecondary },
});
