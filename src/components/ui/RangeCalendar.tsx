import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { monthOf } from '@/lib/format/calendar';
import { rangeTapHint, tapRangeDay, twoTapDay, twoTapHint, type DaySpan } from '@/lib/format/daySpan';
import { localDay, parseDay } from '@/lib/format/time';
import { useToday } from '@/lib/load/useNow';
import { textStyles } from '@/lib/theme/textStyles';

import { MonthGrid } from './MonthGrid';

interface RangeCalendarProps extends DaySpan {
  onChange: (start: string, end: string) => void;
  /** With it, the first tap already gives a range of one day. Otherwise the end is empty until the second. */
  singleTap?: boolean;
  maxDate?: string;
  /** A day of the month on which it opens without a `start`. */
  near?: string;
}

/** Opens on the month of `start` and stays where the arrows put it: mount it anew to start over. */
export function RangeCalendar({ start, end, near = '', onChange, singleTap, maxDate }: RangeCalendarProps) {
  const today = useToday();
  const [month, setMonth] = useState(monthOf(parseDay(start || near) ?? today));
  const [anchor, setAnchor] = useState('');
  // Two quick taps can both arrive before the next render.
  const latestAnchor = useRef('');

  function tapOnce(day: string) {
    const next = tapRangeDay(latestAnchor.current, day);
    latestAnchor.current = next.anchor;
    setAnchor(next.anchor);
    return next;
  }

  function tap(day: string) {
    const next = singleTap ? tapOnce(day) : twoTapDay({ start, end }, day);
    onChange(next.start, next.end);
  }

  return (
    <View>
      <MonthGrid
        yearArrows
        month={month}
        onMonthChange={setMonth}
        selected={start}
        rangeEnd={end}
        today={localDay(today)}
        isDisabled={(day) => !!maxDate && day > maxDate}
        onPick={tap}
      />
      <Text style={styles.hint}>
        {singleTap ? rangeTapHint(start, end, anchor) : twoTapHint({ start, end })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  hint: { ...textStyles.captionFaint, lineHeight: 18, textAlign: 'center' },
});
