/*
 * A form field for a first and a last day, chosen in a sheet by calendar or shortcut. Both ways
 * only change the draft in `pending`; the form hears of it through the confirm button. The field
 * itself shows a span only when both its days are set.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Button, RangeCalendar, Sheet } from '@/components/ui';
import { NO_DAYS, type DaySpan } from '@/lib/format/daySpan';
import { usePending } from '@/lib/work/kit/usePending';

import { FormPickerField, withoutStar } from '../formPickers';
import { dateStyles } from './dateStyles';
import { RangeShortcuts } from './RangeShortcuts';

interface DateRangeFieldProps extends DaySpan {
  /** A trailing "*" marks the field as required. */
  label?: string;
  placeholder?: string;
  /**
   * Called with both days filled in, never with half a span.
   */
  onChange: (start: string, end: string) => void;
}

/** A form's first and last day. Unlike in a filter, a shortcut too waits for the confirm button. */
export function DateRangeField(props: DateRangeFieldProps) {
  const { label = '', start, end, placeholder = '请选择开始和结束日期', onChange } = props;
  const pending = usePending<DaySpan>(NO_DAYS);
  // Used as the calendar's React key: raising it from 0 to 1 mounts a new calendar, which drops
  // any state kept from the earlier days.
  const [calendarKey, setCalendarKey] = useState(0);
  const complete = !!pending.choice.start && !!pending.choice.end;

  // Serves the opening of the sheet and the shortcuts inside it, since both replace the whole
  // span. Picks in the calendar use `setChoice` instead, because a new key between the first and
  // the second pick would restart it.
  function startFrom(days: DaySpan) {
    pending.open({ start: days.start, end: days.end });
    setCalendarKey(calendarKey + 1);
  }

  function confirm() {
    onChange(pending.choice.start, pending.choice.end);
    pending.close();
  }

  return (
    <>
      <FormPickerField
        label={label}
        value={start && end ? `${start} 至 ${end}` : ''}
        placeholder={placeholder}
        onPress={() => startFrom({ start, end })}
      />
      <Sheet
        visible={pending.visible}
        title={withoutStar(label) || '选择日期'}
        maxHeightRatio={0.86}
        onClose={pending.close}
        footer={
          <Button
            fullWidth
            title={complete ? '确定' : '请选完开始和结束日期'}
            disabled={!complete}
            onPress={confirm}
          />
        }
      >
        <View style={dateStyles.body}>
          <RangeShortcuts {...pending.choice} onPick={startFrom} />
          <RangeCalendar
            key={calendarKey}
            {...pending.choice}
            onChange={(from, to) => pending.setChoice({ start: from, end: to })}
          />
        </View>
      </Sheet>
    </>
  );
}
