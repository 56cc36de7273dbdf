import { useLastAnswer } from '@/lib/load/useLastAnswer';
import * as storeApi from '@/lib/work/facades/storeApi';

import type { StaffDirectoryEntry } from './types';

/** The workspaces that would have no store with this role and these stores. */
export const useStoreGapPreview = (staff: StaffDirectoryEntry | null, role: string, stadiumScope: number[]) =>
  useLastAnswer(
    staff && staff.role !== 'owner' ? { id: staff.id, role, stadiumScope } : null,
    ({ id, ...next }) => storeApi.staffStoreGaps(id, next),
  );
