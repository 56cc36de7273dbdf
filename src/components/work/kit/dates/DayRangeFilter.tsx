/*
 * Filters by one day, a span or all dates, with a button, links and a strip of days that all act
 * on the same `value`. The strip and the link to today report a single day directly, while the
 * button opens a sheet for a span. The caller holds the value, and null stands for all dates.
 */
import { startTransition, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing, TextAction } from '@/components/ui';
import { NO_DAYS } from '@/lib/format/daySpan';
import { addDays, ymd } from '@/lib/work/kit/dates';
import { customRange, dayRange, rangeText, type DateRange } from '@/lib/work/kit/ranges';
import { useToday } from '@/lib/load/useNow';
import { usePending } from '@/lib/work/kit/usePending';

import { DateButton } from './DateButton';
import { dateStyles } from './dateStyles';
import { DayStrip } from './DayStrip';
import { RangeSheet } from './RangeSheet';

interface DayRangeFilterProps {
  /** Null: all dates. */
  value: DateRange | null;
  /**
   * Equal start and end are reported as a `dayRange`, so one day picked in the sheet has the same
   * form as one picked in the strip.
   */
  onChange: (range: DateRange) => void;
  /** Offers the way back to all dates. */
  onClear?: () => void;
  /**
   * Starts the strip one day before today; the link to today is not affected.
   */
  fromYesterday?: boolean;
  days?: number;
  /**
   * Stands first in the toolbar and switches the links to shorter labels; their accessibility
   * labels stay in full.
   */
  leading?: ReactNode;
}

export function DayRangeFilter({
  value,
  onChange,
  onClear,
  fromYesterday,
  days,
  leading,
}: DayRangeFilterProps) {
  const now = useToday();
  // Serves as the target of the link to today and as the sheet's starting days when `value` is
  // null.
  const today = dayRange(ymd(now));
  const pending = usePending(NO_DAYS);
  const shownDays = rangeText(value, '全部日期');
  // Empty for all dates and for longer spans. From the 10th to the 10th gives the 10th, so its
  // cell is lit; from the 10th to the 12th gives an empty string, so no cell is lit and the link
  // to today stays enabled.
  const singleDay = value && value.start === value.end ? value.start : '';

  return (
    <View style={dateStyles.body}>
      <View style={[dateStyles.toolbar, styles.wrapping]}>
        {leading}
        <DateButton
          accessibilityLabel={`选择日期，当前${shownDays}`}
          text={shownDays}
          onPress={() => pending.open(value ?? today)}
          style={styles.button}
        />
        <View style={styles.links}>
          {onClear && (
            <TextAction
              label={leading ? '全部' : '全部日期'}
              accessibilityLabel="全部日期"
              disabled={!value}
              onPress={() => onClear()}
            />
          )}
          <TextAction
            label={leading ? '今天' : '回到今天'}
            accessibilityLabel="回到今天"
            disabled={singleDay === today.start}
            onPress={() => onChange(today)}
          />
        </View>
      </View>
      <DayStrip
        value={singleDay}
        days={days}
        from={fromYesterday ? addDays(now, -1) : now}
        onChange={(day) => onChange(dayRange(day))}
      />
      <RangeSheet
        pending={pending}
        title="选择日期"
        // The sheet closes before the list behind it is rebuilt.
        onPick={({ start, end }) =>
          startTransition(() => onChange(start === end ? dayRange(start) : customRange(start, end)))
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // A long store name and a span do not fit one line of a phone, and the days must stay readable.
  wrapping: { flexWrap: 'wrap' },
  button: { flexGrow: 1, flexShrink: 1 },
  links: { flexDirection: 'row', gap: spacing.md },
});
