import { StyleSheet } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';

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
  label: { ...textStyles.detailMuted, maxWidth: '45%' },
  star: { color: colors.accent },
  value: textStyles.body,
  suffix: textStyles.detailMuted,
  // Told apart at a glance: dark text in a box can be edited, grey text in a box cannot for now,
  // and what never can has next to no box.
  editableLabel: { fontWeight: font.weight.semibold, color: colors.ink },
  disabled: { opacity: 0.6, backgroundColor: colors.borderStrong },
  disabledValue: { color: colors.inkSecondary },
  readonly: { opacity: 0.7, backgroundColor: colors.bg },
});
