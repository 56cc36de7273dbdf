/*
 * Holds one shared style sheet built from the kit's colours, fonts and spacing; name copies the
 * body text style and then overrides its weight.
 */
import { StyleSheet } from 'react-native';

import { colors, font, spacing } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';

export const documentStyles = StyleSheet.create({
  stack: { gap: spacing.md },
  amount: { fontSize: font.size.xl, fontWeight: font.weight.bold, color: colors.ink },
  name: { ...blockStyles.body, fontWeight: font.weight.semibold },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
  grow: { flexGrow: 1 },
});
