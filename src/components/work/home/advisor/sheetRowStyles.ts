import { StyleSheet } from 'react-native';

import { colors, spacing } from '@/components/ui';

/** A record in the sheet behind a tile: its texts, then its amount or its button. */
export const sheetRowStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  texts: { flex: 1, gap: 3 },
  negative: { color: colors.accent },
});
