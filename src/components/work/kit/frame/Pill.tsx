import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing } from '@/components/ui';

/** A small tag in a #RRGGBB tint. A `StatusPill` can be spread into it. */
export function Pill({ text, tint = colors.inkSecondary }: { text: string; tint?: string }) {
  return (
    <View style={[styles.pill, { backgroundColor: `${tint}1F` }]}>
      <Text style={[styles.text, { color: tint }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexShrink: 1,
    minHeight: 22,
    justifyContent: 'center',
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderRadius: radius.pill,
  },
  text: { fontSize: font.size.xs, fontWeight: font.weight.semibold, textAlign: 'center' },
});
