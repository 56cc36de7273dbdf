import type { LoadKey } from '@/lib/load/usePerKey';
import { useWorkQuery, type WorkQueryOptions } from '@/lib/workSession/useWorkQuery';

/** A figure on a home. The screens that it opens change what it counts, so it is read again on the way back. */
export function useHomeQuery<T>(request: () => Promise<T>, deps: LoadKey, options: WorkQueryOptions) {
  const query = useWorkQuery(request, deps, options);
  return query;
}
