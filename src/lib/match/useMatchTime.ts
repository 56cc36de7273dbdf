import { useComingDay } from '@/lib/load/useComingDay';
import { useToday } from '@/lib/load/useNow';

import { formatDateValue, getDateStripOptions } from './dates';
import { formatHour, type HourWindow } from './hours';
import { useHourWindow } from './useHourWindow';

/** The day and the hours of a matching form: the props of their controls, and what they ask of a search. */
export function useMatchTime(initialHours: HourWindow) {
  const today = useToday();
  const [date, setDate] = useComingDay(formatDateValue(today));
  const hours = useHourWindow(date, initialHours);

  const options = getDateStripOptions(today);
  const timeStart = formatHour(hours.startHour);
  const timeEnd = formatHour(hours.endHour);
  return {
    days: { value: date, options, onChange: setDate },
    hours,
    query: { date, timeStart, timeEnd },
    /** "3/7 18:00–21:00" */
    text: `${options.find(({ value }) => value === date)?.secondary} ${timeStart}–${timeEnd}`,
  };
}
