import { StyleSheet } from 'react-native';

import { spacing } from '@/components/ui';

export const dateStyles = StyleSheet.create({
  body: { gap: spacing.sm },
  buttons: { gap: spacing.xs },
  toolbar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
});
