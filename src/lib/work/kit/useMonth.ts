import { useState } from 'react';

import { chinaDay } from '@/lib/format/time';
import { useOpenedAt } from '@/lib/load/useNow';
import { isMonth } from '@/lib/work/core/workflow';

import { shiftMonth } from './monthText';

/**
 * The chosen month as "YYYY-MM". It starts as the month in the screen's address, or else `ahead` months from the
 * backend's current one. It does not move on at midnight, because what is being filled in belongs to the month that was
 * read.
 */
export function useMonth(named = '', ahead = 0) {
  const [chosen, choose] = useState(isMonth(named) ? named : undefined);
  const openedAt = useOpenedAt();
  return [chosen ?? shiftMonth(chinaDay(openedAt).slice(0, 7), ahead), choose] as const;
}
