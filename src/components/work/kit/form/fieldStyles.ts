import { StyleSheet } from 'react-native';

import { colors, font, radius, spacing } from '@/components/ui';

export const fieldStyles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 42,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  block: { gap: 6 },
  label: { maxWidth: '45%', fontSize: font.size.md, color: colors.inkSecondary },
  star: { color: colors.accent },
  value: { fontSize: font.size.base, color: colors.ink },
  suffix: { fontSize: font.size.md, color: colors.inkSecondary },
  disabled: { opacity: 0.6 },
  readonly: { opacity: 0.7 },
});
