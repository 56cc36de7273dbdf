import { useState } from 'react';

import { chinaDay } from '@/lib/format/time';
import { useOpenedAt } from '@/lib/load/useNow';
import { isMonth } from '@/lib/work/core/workflow';

/**
 * The chosen month as "YYYY-MM". It starts as the month in the screen's address, or else as the backend's current one.
 * It does not move on at midnight, because what is being filled in belongs to the month that was read.
 */
export function useMonth(named = '') {
  const [chosen, choose] = useState(isMonth(named) ? named : undefined);
  const openedAt = useOpenedAt();
  return [chosen ?? chinaDay(openedAt).slice(0, 7), choose] as const;
}
