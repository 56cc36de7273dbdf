import { useWorkScopeKey } from '@/lib/workSession/useWorkScope';

import { EndlessList } from './EndlessList';
import { PagedList } from './PagedList';
import type { WorkListProps } from './types';

/** The workbench's list: one page at a time with a `pageSize`, else growing as it is scrolled. */
export function WorkList<T>({ pageSize = 0, filters = [], ...rest }: WorkListProps<T>) {
  const list = { ...rest, filters: [useWorkScopeKey(), ...filters] };
  return pageSize > 0 ? <PagedList {...list} pageSize={pageSize} /> : <EndlessList {...list} />;
}
