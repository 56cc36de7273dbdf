import { useState } from 'react';

import { chinaDay } from '@/lib/format/time';
import { useNow } from '@/lib/load/useNow';
import { isMonth } from '@/lib/work/core/workflow';

/**
 * A month as "YYYY-MM", until another is chosen: the one that the screen's address names, or else the backend's present
 * one, which the first reply may correct.
 */
export function useMonth(named = '') {
  const [chosen, choose] = useState(isMonth(named) ? named : undefined);
  const now = useNow();
  return [chosen ?? chinaDay(now).slice(0, 7), choose] as const;
}
