/*
 * Holds the layout styles shared by the invoice sheets for stacked content and button rows.
 */
import { StyleSheet } from 'react-native';

import { spacing } from '@/components/ui';

export const invoiceStyles = StyleSheet.create({
  stack: { gap: spacing.md },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
  grow: { flexGrow: 1, flexShrink: 1 },
  wider: { flex: 2 },
});
