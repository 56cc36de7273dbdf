import { useEffect, useState } from 'react';

import { MINUTE_MS } from '@/lib/format/time';
import { startPolling } from '@/lib/load/usePolling';
import { useWorkStore } from '@/lib/workSession/workStore';

interface Options {
  /** Whether the rows are those of the portal, or the staff member's in any portal. */
  perPortal: boolean;
  /** What a failed request does to the rows that are held. */
  onFailure: 'clear' | 'keep';
  /** Asks again at once whenever this changes. */
  restartOn?: unknown;
}

/**
 * The rows that wait for the signed-in staff member, loaded at once and then every minute. `context` names whose rows
 * they are: those of another business or person are never returned.
 */
export function usePolledRows<Row>(load: () => Promise<Row[]>, { perPortal, onFailure, restartOn }: Options) {
  const businessId = useWorkStore((s) => s.businessId);
  const staffId = useWorkStore((s) => s.access?.staffId);
  const portal = useWorkStore((s) => s.portal);
  const context = [businessId, staffId, ...(perPortal ? [portal] : [])].join(':');
  const known = Boolean(businessId && staffId);
  const [held, setHeld] = useState<{ context: string; rows: Row[] }>({ context: '', rows: [] });

  useEffect(() => {
    if (!known || !portal) return;
    let stopped = false;
    async function poll() {
      const rows = await load().catch(() => (onFailure === 'clear' ? [] : null));
      if (rows && !stopped) setHeld({ context, rows });
    }
    const stop = startPolling(poll, MINUTE_MS, true);
    return () => {
      stopped = true;
      stop();
    };
  }, [context, known, load, onFailure, portal, restartOn]);

  return { context, rows: held.context === context ? held.rows : [] };
}
