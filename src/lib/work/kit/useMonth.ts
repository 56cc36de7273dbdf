import { useState } from 'react';

import { chinaDay } from '@/lib/format/time';
import { useOpenedAt } from '@/lib/load/useNow';
import { isMonth } from '@/lib/work/core/workflow';

/**
 * A month as "YYYY-MM", until another is chosen: the one that the screen's address names, or else the backend's on
 * opening. Midnight leaves it alone: what is being filled in belongs to the month that was read.
 */
export function useMonth(named = '') {
  const [chosen, choose] = useState(isMonth(named) ? named : undefined);
  const openedAt = useOpenedAt();
  return [chosen ?? chinaDay(openedAt).slice(0, 7), choose] as const;
}
