import { useState } from 'react';

import { quickRanges, type DateRange } from '@/lib/work/kit/ranges';
import { useToday } from '@/lib/load/useNow';

/** A home stays open for days: "today" and "this month" move on with the date, while a custom range stays. */
export function useHomeRange(initial: () => DateRange) {
  const [chosen, choose] = useState(initial);
  const range = quickRanges(useToday()).find(({ key }) => key === chosen.key) ?? chosen;
  return [range, choose] as const;
}
