import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { hrApi } from '../hrApi';
import { noticeApi } from './api';
import type { Audience } from './form';

const readWhen = (enabled: boolean, name: string) => ({ enabled, cacheKey: `app/work/hr/notices:${name}` });

/** The people of all stores come in one request, so that picking asks for nothing. */
export function useAudience(enabled: boolean) {
  const stores = useWorkQuery(hrApi.ownCampuses, [], readWhen(enabled, 'campuses'));
  const everyone = useWorkQuery(hrApi.noticeEveryone, [], readWhen(enabled, 'everyone'));
  const ids = (stores.data ?? []).map(({ id }) => id).join(',');
  const people = useWorkQuery(() => noticeApi.people(ids), [ids], readWhen(enabled && ids !== '', 'people'));
  const audience: Audience = {
    stores: stores.data ?? [],
    people: people.data ?? [],
    allStaffCount: everyone.data?.count ?? 0,
  };
  return { stores, people, everyone, audience };
}
