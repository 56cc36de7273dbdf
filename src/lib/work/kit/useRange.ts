import { useState } from 'react';

import { useToday } from '@/lib/load/useNow';

import { quickRanges, rangeOn, type DateRange, type RangeFamily } from './ranges';

/** A screen stays open for days: "today" and "this month" move on with the date, while picked days stay. */
export function useRange(initial: (now: Date) => DateRange, family: RangeFamily = quickRanges) {
  const today = useToday();
  const [chosen, choose] = useState(() => initial(today));
  return [rangeOn(today, chosen, family), choose] as const;
}

/** The same for a range that is held among other choices. */
export function useRangeFilter<T extends { range: DateRange }>(
  initial: (now: Date) => T,
  family?: RangeFamily,
) {
  const today = useToday();
  const [chosen, choose] = useState(() => initial(today));
  return [{ ...chosen, range: rangeOn(today, chosen.range, family) }, choose] as const;
}
