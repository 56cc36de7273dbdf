import { EndlessList } from './EndlessList';
import { PagedList } from './PagedList';
import type { WorkListProps } from './types';

/** The workbench's list: one page at a time with a `pageSize`, else growing as it is scrolled. */
export function WorkList<T>({ pageSize = 0, ...list }: WorkListProps<T>) {
  return pageSize > 0 ? <PagedList {...list} pageSize={pageSize} /> : <EndlessList {...list} />;
}
