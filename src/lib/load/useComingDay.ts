import { useState } from 'react';

import { localDay } from '@/lib/format/time';

import { useToday } from './useNow';

/** A day from today on, or none. One that has passed since it was chosen gives way to today. */
export function useComingDay<T extends string | undefined>(initial: T | (() => T)) {
  const [chosen, choose] = useState(initial);
  const today = localDay(useToday());
  return [chosen && chosen < today ? today : chosen, choose] as const;
}
