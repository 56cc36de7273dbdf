import { StyleSheet } from 'react-native';

import { spacing } from '@/components/ui';

export const sheetStyles = StyleSheet.create({
  stack: { gap: spacing.md },
  /** Controls side by side, each of which `fill`s its share. */
  pair: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
  start: { alignSelf: 'flex-start' },
});
