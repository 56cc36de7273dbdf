import { useState } from 'react';

import { MonthGrid, type MonthGridProps } from '@/components/ui';
import { monthOf } from '@/lib/format/calendar';
import { parseDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';

type DayCalendarProps = Pick<MonthGridProps, 'selected' | 'today' | 'firstWeekday' | 'monthText' | 'onPick'>;

/** Picks one day; opens on its month, or on the current one. */
export function DayCalendar(props: DayCalendarProps) {
  const [month, setMonth] = useState(() => monthOf(parseDay(props.selected ?? '') ?? serverDate()));
  return <MonthGrid {...props} month={month} onMonthChange={setMonth} />;
}
