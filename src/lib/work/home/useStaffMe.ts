import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/** A new `reloadKey` loads the profile again, and the old one is shown meanwhile. */
export const useStaffMe = (reloadKey = 0) =>
  useWorkQuery(workbenchApi.staffMe, [], { cached: true, reloadKey });
