import { useState } from 'react';

import { useToday } from '@/lib/load/useNow';

import { quickRanges, rangeOn, type DateRange, type RangeFamily } from './ranges';

/** A screen stays open for days: "today" and "this month" move on with the date, while picked days stay. */
export function useRange(initial: () => DateRange, family: RangeFamily = quickRanges) {
  const [chosen, choose] = useState(initial);
  return [rangeOn(useToday(), chosen, family), choose] as const;
}

/** The same for a range that is held among other choices. */
export function useRangeFilter<T extends { range: DateRange }>(initial: () => T, family?: RangeFamily) {
  const [chosen, choose] = useState(initial);
  return [{ ...chosen, range: rangeOn(useToday(), chosen.range, family) }, choose] as const;
}
