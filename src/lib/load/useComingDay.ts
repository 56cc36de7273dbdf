import { useState } from 'react';

import { localDay } from '@/lib/format/time';

import { useToday } from './useNow';

/** The chosen day, at first the proposed one. A day that has passed is replaced by today. */
export function useComingDay<T extends string | undefined>(proposed: T) {
  const [chosen, choose] = useState<T>();
  const today = localDay(useToday());
  const day = chosen ?? proposed;
  return [day && day < today ? today : day, choose] as const;
}
