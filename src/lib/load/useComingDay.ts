import { useState } from 'react';

import { localDay } from '@/lib/format/time';

import { useToday } from './useNow';

/** A day from today on, or none: the proposed one until another is chosen. One that has passed gives way to today. */
export function useComingDay<T extends string | undefined>(proposed: T) {
  const [chosen, choose] = useState<T>();
  const today = localDay(useToday());
  const day = chosen ?? proposed;
  return [day && day < today ? today : day, choose] as const;
}
