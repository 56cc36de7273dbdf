import { StyleSheet } from 'react-native';

import { colors, radius, shadow, spacing, textStyles } from '@/components/ui';

/** Each tone's fill and the ink that reads on it. */
export const HR_TONES = {
  neutral: { fill: colors.surfaceAlt, ink: colors.inkSecondary },
  blue: { fill: colors.primarySoft, ink: colors.primary },
  green: { fill: '#E8F6EF', ink: '#17734C' },
  orange: { fill: '#FFF3E2', ink: '#925A12' },
  red: { fill: '#FDECEF', ink: '#B42342' },
} as const;

/** The blocks and texts of the workflow screens, for the panels here and for the screens' own content. */
export const blockStyles = StyleSheet.create({
  card: {
    ...shadow.card,
    gap: 10,
    padding: 14,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  inset: { gap: spacing.sm, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.md },
  title: { ...textStyles.title, lineHeight: 21 },
  body: { fontSize: 14, lineHeight: 22, color: colors.ink },
  muted: { ...textStyles.captionMuted, lineHeight: 18 },
  divider: { gap: spacing.sm, paddingTop: 10, borderTopWidth: 1, borderTopColor: colors.border },
});
