import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, font, radius, spacing } from '@/components/ui';
import { workTabBadge } from '@/lib/work/home/tabs';

export function CountBadge({ count, style }: { count?: number; style?: StyleProp<ViewStyle> }) {
  const text = workTabBadge(count);
  if (!text) return null;
  return (
    <View style={[styles.badge, style]}>
      <Text numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    minWidth: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.xs,
    borderRadius: radius.pill,
    backgroundColor: colors.accent,
  },
  text: { fontSize: 10, fontWeight: font.weight.bold, color: colors.white },
});
