/*
 * Turns the cached staff query into picker options, which stay empty until data arrives; someone
 * without a name is labelled by id.
 */
import * as cccApi from '@/lib/work/facades/cccApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/** The staff as an editor's picker offers them. */
export function useCallStaff(enabled = true) {
  const { data, error } = useWorkQuery(cccApi.staff, [], { cached: true, enabled });
  return {
    options: (data ?? []).map(({ id, name }) => ({ value: id, label: name || `员工 #${id}` })),
    error,
  };
}

export type CallStaff = ReturnType<typeof useCallStaff>;
