import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/** A new `reloadKey` asks again behind the profile that is shown. */
export const useStaffMe = (reloadKey = 0) =>
  useWorkQuery(workbenchApi.staffMe, [], { cached: true, reloadKey });
