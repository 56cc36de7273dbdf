import { useState } from 'react';

import { requestId } from '@/lib/work/core/workflow';

/**
 * A form and its request key. Sent again unchanged it is a repeat, which the backend carries out only once;
 * every edit makes it a new request.
 */
export function useKeyedDraft<Draft extends object>(
  initial: Draft | (() => Draft),
  drawKey: () => string = requestId,
) {
  const [draft, setDraft] = useState(initial);
  const [requestKey, setRequestKey] = useState(drawKey);

  function edit(changes: Partial<Draft>) {
    setDraft((held) => ({ ...held, ...changes }));
    setRequestKey(drawKey());
  }

  return { draft, requestKey, edit };
}
