import { useState } from 'react';

import { liftWindow, minStartHourFor, type HourWindow } from './hours';
import { useToday } from '@/lib/load/useNow';

/** The hours of a matching form for its chosen day, as the props of `AITimeRange`. They never begin in the past. */
export function useHourWindow(day: string, initial: HourWindow) {
  const [held, setHeld] = useState(initial);
  const minStartHour = minStartHourFor(day, useToday());
  const hours = liftWindow(held, minStartHour);
  const [startHour, endHour] = hours;
  if (startHour !== held[0]) setHeld(hours);

  return {
    startHour,
    endHour,
    minStartHour,
    onChange: (start: number, end: number) => setHeld([start, end]),
  };
}
