import { useLoad } from './useLoad';
import type { LoadKey } from './usePerKey';

/** The name that a record bears. An address is anybody's word: the name `given` there only fills the wait. */
export function useNameOf(read: () => Promise<string>, key: LoadKey, given = ''): string {
  const { data, missing } = useLoad(read, key, { reloadOnFocus: false });
  return data ?? (missing ? '' : given);
}
