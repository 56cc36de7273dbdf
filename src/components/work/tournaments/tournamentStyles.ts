import { StyleSheet } from 'react-native';

import { spacing } from '@/components/ui';

export const tournamentStyles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  pair: { flexDirection: 'row', gap: spacing.lg },
  grow: { flex: 1, minWidth: 0 },
  fields: { gap: spacing.lg },
  field: { gap: spacing.sm },
  list: { padding: spacing.md },
  listHeader: { gap: spacing.sm, marginBottom: 10 },
  // High enough for all of the default rules on a phone.
  rules: { minHeight: 210 },
});
