/*
 * Holds the layout and text styles that match cards share, so a change here shows in each card
 * that imports them.
 */
import { StyleSheet } from 'react-native';

import { colors, font, spacing, textStyles } from '@/components/ui';

/**
 * The weights and colours come after the spread because the later key wins. `name` and `note` may
 * shrink, so a long text is cut instead of pushing its neighbours out.
 */
export const cardStyles = StyleSheet.create({
  body: { gap: spacing.sm, padding: spacing.md },
  row: { flexDirection: 'row', gap: spacing.md },
  column: { flex: 1, gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  fill: { flex: 1 },
  pressed: { opacity: 0.8 },
  name: { ...textStyles.title, flexShrink: 1 },
  note: { ...textStyles.captionMuted, flexShrink: 1 },
  score: { ...textStyles.caption, fontWeight: font.weight.bold, color: colors.rating },
  price: { ...textStyles.title, fontWeight: font.weight.heavy, color: colors.accent },
  unit: { ...textStyles.microFaint, fontWeight: font.weight.regular },
});
