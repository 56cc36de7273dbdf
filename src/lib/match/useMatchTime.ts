import { useComingDay } from '@/lib/load/useComingDay';
import { useToday } from '@/lib/load/useNow';

import { formatDateValue, getDateStripOptions } from './dates';
import { formatHour, type HourWindow } from './hours';
import { useHourWindow } from './useHourWindow';

/**
 * The day and the hours of a matching form: the props of their controls, and what they ask of a search. It begins with
 * the `asked` day if that is on offer, else with today.
 */
export function useMatchTime(initialHours: HourWindow, asked?: string) {
  const today = useToday();
  const options = getDateStripOptions(today);
  const proposed = options.find(({ value }) => value === asked)?.value ?? formatDateValue(today);
  const [date, setDate] = useComingDay(proposed);
  const hours = useHourWindow(date, initialHours);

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
