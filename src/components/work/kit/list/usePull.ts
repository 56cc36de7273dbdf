import { useState } from 'react';

import { usePerKey, type LoadKey } from '@/lib/load/usePerKey';

/** A pull starts a list anew like a new `key` does, and its indicator belongs to the key that was pulled. */
export function usePull(key: LoadKey) {
  const current = usePerKey(key, () => Symbol());
  const [pull, setPull] = useState<{ key: symbol } | null>(null);
  const pulled = pull?.key === current;
  return { start: pulled ? pull : current, pulled, refresh: () => setPull({ key: current }) };
}
