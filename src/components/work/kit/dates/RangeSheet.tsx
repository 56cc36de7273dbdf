import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Button, RangeCalendar, Sheet } from '@/components/ui';
import type { DaySpan } from '@/lib/format/daySpan';
import { rangeConfirmText, validDateRange, type DateRange, type RangeFamily } from '@/lib/work/kit/ranges';
import type { Pending } from '@/lib/work/kit/usePending';

import { dateStyles } from './dateStyles';
import { RangeShortcuts } from './RangeShortcuts';

interface RangeSheetProps {
  pending: Pending<DaySpan>;
  title: string;
  /** Gets the days that the calendar confirmed, and those of a shortcut unless `onShortcut` does. */
  onPick: (days: DaySpan) => void;
  onShortcut?: (shortcut: DateRange) => void;
  family?: RangeFamily;
  maxDate?: string;
  /** The button's title while there is nothing to confirm. */
  emptyText?: string;
  maxHeightRatio?: number;
  /** Drawn above the shortcuts. */
  leading?: ReactNode;
  /** Drawn under the confirm button. */
  extraButton?: ReactNode;
}

/** The sheet of every date filter: a shortcut reports at once, the calendar once it is confirmed. */
export function RangeSheet(props: RangeSheetProps) {
  const { pending, title, onPick, onShortcut, family, maxDate, emptyText = '请选择日期' } = props;
  const { start, end } = pending.choice;
  const valid = validDateRange(start, end);

  function pickShortcut(shortcut: DateRange) {
    pending.close();
    if (onShortcut) onShortcut(shortcut);
    else onPick({ start: shortcut.start, end: shortcut.end });
  }

  function confirm() {
    pending.close();
    onPick({ start, end });
  }

  return (
    <Sheet
      visible={pending.visible}
      title={title}
      maxHeightRatio={props.maxHeightRatio}
      onClose={pending.close}
      footer={
        <View style={dateStyles.buttons}>
          <Button
            fullWidth
            title={valid ? rangeConfirmText(start, end) : emptyText}
            disabled={!valid}
            onPress={confirm}
          />
          {props.extraButton}
        </View>
      }
    >
      <View style={dateStyles.body}>
        {props.leading}
        <RangeShortcuts start={start} end={end} family={family} maxDate={maxDate} onPick={pickShortcut} />
        <RangeCalendar
          singleTap
          start={start}
          end={end}
          maxDate={maxDate}
          onChange={(from, to) => pending.setChoice({ start: from, end: to })}
        />
      </View>
    </Sheet>
  );
}
