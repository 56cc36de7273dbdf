/*
 * Offers the fixed light durations as chips and reports the minutes of the one tapped. The caller
 * keeps the choice; with `value` null or left out, no chip is selected.
 */
import { StyleSheet, View } from 'react-native';

import { Chip, spacing } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { LIGHT_DELAY_MINUTES } from '@/lib/work/courts/lights';

/** For how long a light is switched on. */
export function DelayChips({ value, onPick }: { value?: number | null; onPick: (minutes: number) => void }) {
  return (
    <View style={styles.chips}>
      {LIGHT_DELAY_MINUTES.map((minutes) => (
        <View key={minutes} style={styles.third}>
          <Chip
            label={`${formatNumber(minutes)}分钟`}
            selected={minutes === value}
            onPress={() => onPick(minutes)}
          />
        </View>
      ))}
    </View>
  );
}

/**
 * Three chips of 30% share a row and grow to fill it, as a fourth would make 120%. The gaps must
 * fit in the remaining 10%.
 */
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginVertical: spacing.sm },
  third: { flexBasis: '30%', flexGrow: 1 },
});
