import { StyleSheet } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';

export const formStyles = StyleSheet.create({
  field: { gap: 6 },
  /** `card` is for rows in a card, and `box` for other content in one. */
  card: { paddingHorizontal: spacing.lg },
  box: { gap: 6, padding: spacing.lg },
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  textArea: {
    ...textStyles.detail,
    minHeight: 64,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
    textAlignVertical: 'top',
  },
});
