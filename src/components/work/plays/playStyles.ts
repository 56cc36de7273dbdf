import { StyleSheet } from 'react-native';

import { spacing, textStyles } from '@/components/ui';

/** What the cards of plays, enrollments and waits have in common. */
export const playStyles = StyleSheet.create({
  card: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
  grow: { flex: 1 },
  filters: { gap: spacing.sm },
});
