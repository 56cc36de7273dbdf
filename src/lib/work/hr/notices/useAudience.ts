import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { hrApi } from '../hrApi';
import { noticeApi } from './api';
import type { Audience } from './form';

const readWhen = (enabled: boolean) => ({ enabled, cached: true });

/** The people of all stores come in one request, so that picking a store needs none. */
export function useAudience(enabled: boolean) {
  const stores = useWorkQuery(hrApi.ownCampuses, [], readWhen(enabled));
  const everyone = useWorkQuery(hrApi.noticeEveryone, [], readWhen(enabled));
  const ids = (stores.data ?? []).map(({ id }) => id).join(',');
  const people = useWorkQuery(noticeApi.people, [ids], readWhen(enabled && ids !== ''));
  const audience: Audience = {
    stores: stores.data ?? [],
    people: people.data ?? [],
    allStaffCount: everyone.data?.count ?? 0,
  };
  return { stores, people, everyone, audience };
}
