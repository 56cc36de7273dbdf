import { StyleSheet, Text } from 'react-native';

import { colors, textStyles } from '@/components/ui';
import { pickedCountText } from '@/lib/work/kit/options';

export function PickedCount({ count, unit, active }: { count: number; unit?: string; active?: boolean }) {
  const text = pickedCountText(count, unit);
  if (!text) return null;
  return (
    <Text numberOfLines={1} style={[styles.count, active && styles.active]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  count: { ...textStyles.captionFaint, flexShrink: 0, fontVariant: ['tabular-nums'] },
  active: { color: colors.primary },
});
