import { StyleSheet, Text } from 'react-native';

import { colors, font, radius, spacing, textStyles, tintBg } from '@/components/ui';

export function OrderTag({ label, tint = colors.primary }: { label: string; tint?: string }) {
  return <Text style={[styles.tag, { color: tint, backgroundColor: tintBg(tint) }]}>{label}</Text>;
}

const styles = StyleSheet.create({
  tag: {
    ...textStyles.tag,
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radius.sm,
    fontWeight: font.weight.bold,
  },
});
