import { StyleSheet, View } from 'react-native';

import { colors, Icon } from '@/components/ui';
import { clamp } from '@/lib/format/number';
import { num } from '@/lib/read/fields';

export function Stars({ value, size = 14 }: { value?: number | null; size?: number }) {
  const filled = clamp(Math.round(num(value)), 0, 5);
  return (
    <View accessible role="img" aria-label={`${filled} 星`} style={styles.row}>
      {[1, 2, 3, 4, 5].map((star) => (
        <Icon
          key={star}
          name={star <= filled ? 'star' : 'star-outline'}
          size={size}
          color={star <= filled ? colors.star : colors.inkDisabled}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2 },
});
