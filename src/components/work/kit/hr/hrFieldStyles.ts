import { StyleSheet } from 'react-native';

import { colors, font, radius, spacing } from '@/components/ui';

export const hrFieldStyles = StyleSheet.create({
  field: { gap: 6 },
  label: { fontSize: font.size.md, fontWeight: font.weight.medium, color: colors.inkSecondary },
  box: {
    minHeight: 42,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  text: { fontSize: 14, color: colors.ink },
});
