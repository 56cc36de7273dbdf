import { StyleSheet } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';

export const financeStyles = StyleSheet.create({
  card: { padding: spacing.md, borderRadius: radius.lg, backgroundColor: colors.surface },
  strong: { fontSize: 14, lineHeight: 20, fontWeight: font.weight.semibold, color: colors.ink },
  line: { ...textStyles.captionMuted, lineHeight: 18 },
});
