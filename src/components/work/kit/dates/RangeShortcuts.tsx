import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Chip, spacing } from '@/components/ui';
import { sameDays, type DaySpan } from '@/lib/format/daySpan';
import { useToday } from '@/lib/load/useNow';
import { standardRanges, type DateRange, type RangeFamily } from '@/lib/work/kit/ranges';

interface RangeShortcutsProps extends DaySpan {
  onPick: (range: DateRange) => void;
  maxDate?: string;
  /** The standard ranges unless given. */
  family?: RangeFamily;
  style?: StyleProp<ViewStyle>;
}

export function RangeShortcuts({ start, end, onPick, maxDate, family, style }: RangeShortcutsProps) {
  const ranges = (family ?? standardRanges)(useToday(), maxDate);
  return (
    <View role="group" aria-label="快捷日期" style={[styles.row, style]}>
      {ranges.map((range) => (
        <Chip
          key={range.key}
          size="sm"
          label={range.label}
          selected={sameDays(range, { start, end })}
          onPress={() => onPick(range)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
