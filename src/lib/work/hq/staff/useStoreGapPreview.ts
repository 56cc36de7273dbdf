import { useEffect, useState } from 'react';

import * as storeApi from '@/lib/work/facades/storeApi';

import type { StaffDirectoryEntry, StoreGapPreview } from './types';

const WAIT_MS = 300;

/** What this role and these stores would leave without a store. An answer stays until the next; a failure clears it. */
export function useStoreGapPreview(staff: StaffDirectoryEntry | null, role: string, stadiumScope: number[]) {
  const [preview, setPreview] = useState<StoreGapPreview | null>(null);
  const id = staff && staff.role !== 'owner' ? staff.id : null;

  useEffect(() => {
    if (id === null) return;
    let isCurrent = true;
    const timer = setTimeout(async () => {
      const answer = await storeApi.staffStoreGaps(id, { role, stadiumScope }).catch(() => null);
      if (isCurrent) setPreview(answer);
    }, WAIT_MS);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [id, role, stadiumScope]);

  return preview;
}
