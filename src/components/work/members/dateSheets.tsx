/*
 * Sheets for choosing one day or a range of days, passed around as text. Each exported sheet wraps
 * a body component that keeps the current pick in its own state, so tapping days in a calendar
 * does not touch the caller's value. When the body confirms, the wrapper first hands the result to
 * the caller and then closes the sheet. The body is keyed by the value it was given, so a changed
 * value remounts it and replaces the old pick.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { MonthGrid, Sheet, spacing, textStyles } from '@/components/ui';
import { RangeCalendar, RangeShortcuts, ymd } from '@/components/work/kit';
import { monthOf } from '@/lib/format/calendar';
import { parseDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { useToday } from '@/lib/load/useNow';

import { ResetAndConfirm } from './ResetAndConfirm';

interface DateSheetProps {
  visible: boolean;
  title: string;
  onClose: () => void;
}

/** Days are "YYYY-MM-DD", or empty for none. */
interface DayChoice {
  value: string;
  min?: string;
  /** Adds a button that confirms no day. */
  optional?: boolean;
  onConfirm: (day: string) => void;
}

interface RangeChoice {
  start: string;
  end: string;
  onConfirm: (start: string, end: string) => void;
}

export function MemberDateSheet({ visible, title, onClose, onConfirm, ...day }: DateSheetProps & DayChoice) {
  function confirm(picked: string) {
    onConfirm(picked);
    onClose();
  }
  return (
    <Sheet visible={visible} title={title} onClose={onClose}>
      <DayBody key={day.value} {...day} onConfirm={confirm} />
    </Sheet>
  );
}

function DayBody({ value, min = '', optional, onConfirm }: DayChoice) {
  const today = ymd(useToday());
  const [picked, setPicked] = useState(value);
  // The first month shown is that of the given day, or else of the later of min and today: with no
  // value, min "2025-03-10" and today "2025-01-05", the grid opens on March 2025. Comparing with >
  // works because this text form sorts in date order. serverDate() steps in when the text cannot
  // be parsed as a day.
  const [month, setMonth] = useState(() =>
    monthOf(parseDay(value || (min > today ? min : today)) ?? serverDate()),
  );
  return (
    <View style={styles.body}>
      <MonthGrid
        yearArrows
        month={month}
        onMonthChange={setMonth}
        selected={picked}
        today={today}
        isDisabled={(day) => day < min}
        onPick={setPicked}
      />
      <Text style={styles.hint}>{picked ? `已选 ${picked}` : '请点选日期'}</Text>
      <ResetAndConfirm
        resetTitle="清空"
        disabled={!picked}
        onReset={optional ? () => onConfirm('') : undefined}
        onConfirm={() => onConfirm(picked)}
      />
    </View>
  );
}

export function MemberDateRangeSheet(props: DateSheetProps & RangeChoice) {
  const { visible, title, start, end, onClose, onConfirm } = props;
  function confirm(from: string, to: string) {
    onConfirm(from, to);
    onClose();
  }
  return (
    <Sheet visible={visible} title={title} maxHeightRatio={0.9} onClose={onClose}>
      <RangeBody key={`${start} ${end}`} start={start} end={end} onConfirm={confirm} />
    </Sheet>
  );
}

/**
 * A shortcut confirms its range at once, while calendar taps only update the local state until the
 * button is pressed. A start with no end is confirmed as a single day: "2025-05-03" alone is
 * reported as both start and end.
 */
function RangeBody({ onConfirm, ...given }: RangeChoice) {
  const [{ start, end }, setDays] = useState(given);
  return (
    <View style={styles.body}>
      <RangeShortcuts start={start} end={end} onPick={(range) => onConfirm(range.start, range.end)} />
      <RangeCalendar
        singleTap
        start={start}
        end={end}
        onChange={(from, to) => setDays({ start: from, end: to })}
      />
      <ResetAndConfirm
        resetTitle="清空"
        disabled={!start}
        onReset={() => onConfirm('', '')}
        onConfirm={() => onConfirm(start, end || start)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  hint: { ...textStyles.captionMuted, textAlign: 'center' },
});
