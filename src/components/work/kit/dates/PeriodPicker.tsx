import { useState } from 'react';
import { View } from 'react-native';

import { Chip, RangeCalendar } from '@/components/ui';
import { NO_DAYS } from '@/lib/format/daySpan';
import {
  markedDays,
  withEndToggled,
  withTappedDays,
  type PeriodDraft,
  type PeriodEnd,
  type PeriodRules,
} from '@/lib/work/kit/period';

import { dateStyles } from './dateStyles';
import { RangeShortcuts } from './RangeShortcuts';
import { TimeRow } from './TimeRow';

interface PeriodPickerProps extends PeriodRules {
  draft: PeriodDraft;
  onChange: (draft: PeriodDraft) => void;
  maxDate?: string;
  /** Called when a clock unfolds at the end of the sheet, which on a phone is out of sight. */
  onClockShown: () => void;
}

const ENDS = [
  ['start', '开始'],
  ['end', '结束'],
] as const;

/** The body of `RangeField`'s sheet. */
export function PeriodPicker({ draft, onChange, time, openEnded, maxDate, onClockShown }: PeriodPickerProps) {
  const [clock, setClock] = useState<PeriodEnd | null>(null);
  // A new key gives a new calendar. It opens on the shortcut's month, and does not wait for the second day of a range.
  const [calendarKey, setCalendarKey] = useState(0);

  return (
    <View style={dateStyles.body}>
      <RangeShortcuts
        {...(draft.open ? NO_DAYS : draft.days)}
        maxDate={maxDate}
        onPick={({ start, end }) => {
          onChange({ ...draft, days: { start, end }, open: null });
          setCalendarKey(calendarKey + 1);
        }}
      />
      <RangeCalendar
        key={calendarKey}
        singleTap
        {...markedDays(draft)}
        maxDate={maxDate}
        onChange={(start, end) => onChange(withTappedDays(draft, { start, end }))}
      />
      {openEnded && (
        <View style={dateStyles.toolbar}>
          {ENDS.map(([end, name]) => (
            <Chip
              key={end}
              checkbox
              size="sm"
              label={`${name}不限`}
              selected={draft.open === end}
              onPress={() => onChange(withEndToggled(draft, end))}
            />
          ))}
        </View>
      )}
      {time &&
        ENDS.map(([end, name]) => (
          <TimeRow
            key={end}
            label={`${name}时间`}
            time={draft.open === end ? null : draft.times[end]}
            expanded={clock === end}
            onClockShown={onClockShown}
            onToggle={() => setClock(clock === end ? null : end)}
            onChange={(picked) => onChange({ ...draft, times: { ...draft.times, [end]: picked } })}
          />
        ))}
    </View>
  );
}
