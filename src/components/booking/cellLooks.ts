import { StyleSheet } from 'react-native';

import { colors, font } from '@/components/ui';

export const cellLooks = StyleSheet.create({
  selected: { backgroundColor: colors.primary, borderColor: colors.primary, color: colors.white },
  mine: { backgroundColor: colors.amber, borderColor: colors.amber },
  free: { backgroundColor: '#E9F9EF', borderColor: '#BBE9CC', color: '#16A34A' },
  taken: {
    backgroundColor: colors.surfaceAlt,
    borderColor: colors.surfaceAlt,
    color: colors.inkTertiary,
    fontWeight: font.weight.regular,
  },
});
