import { StyleSheet } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';

export const hrFieldStyles = StyleSheet.create({
  field: { gap: 6 },
  label: { ...textStyles.detailMuted, fontWeight: font.weight.medium },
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
