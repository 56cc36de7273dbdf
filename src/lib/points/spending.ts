import { useState } from 'react';

import { createSignal } from '@/lib/load/signal';
import { useReload } from '@/lib/load/useReload';

export const pointsSpent = createSignal();

/** For a screen that stays open, beneath or beside a redemption, with the old points or stock on it. */
export function useOnPointsSpent(reload: () => unknown): void {
  const [heard, setHeard] = useState(false);
  function onSpent() {
    setHeard(true);
    reload();
  }
  // Both come back when the cash part is left unpaid, and nothing announces that.
  useReload(onSpent, { reloadOn: pointsSpent, reloadOnFocus: heard });
}
