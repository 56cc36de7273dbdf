import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import { useStadiumNames } from '@/lib/work/kit/reportOptions';

/** A plan names its store by id, and may be opened before any screen has asked for the stores. */
export function useStoreNames(): Map<number, string> {
  useStadiumsLoad();
  return useStadiumNames();
}
