import { useState } from 'react';

import { chinaDay } from '@/lib/format/time';
import { useNow } from '@/lib/load/useNow';

/** A month as "YYYY-MM": the backend's present one, which the first reply may correct, until another is chosen. */
export function useMonth(initial?: string) {
  const [chosen, choose] = useState(initial);
  const now = useNow();
  return [chosen ?? chinaDay(now).slice(0, 7), choose] as const;
}
