import { useReload } from '@/lib/load/useReload';
import { allCardsOf } from '@/lib/work/cards/allCardsOf';
import { cardsChanged } from '@/lib/work/cards/api';
import type { HistoryScope } from '@/lib/work/cards/types';
import * as membersApi from '@/lib/work/facades/membersApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { membersChanged } from './api';

const CACHED = { cached: true };

export type MemberFile = ReturnType<typeof useMemberFile>;

/** Everything that is kept about one member. Each part loads, and fails, by itself. */
export function useMemberFile(id: number, historyScope: HistoryScope) {
  const loads = {
    member: useWorkQuery(membersApi.findMember, [id], CACHED),
    cards: useWorkQuery(allCardsOf, [id, historyScope], CACHED),
    usage: useWorkQuery(salesApi.consumeLogs, [{ memberId: id, historyScope }], CACHED),
    tags: useWorkQuery(membersApi.memberTags, [id], CACHED),
    follows: useWorkQuery(membersApi.memberFollows, [id], CACHED),
    logs: useWorkQuery(membersApi.memberLogs, [id], CACHED),
  };
  const refresh = () => Object.values(loads).forEach((load) => void load.refresh());

  // A merge adds cards and follow-ups, and every change adds a line to the log.
  useReload(refresh, { reloadOn: [membersChanged, cardsChanged] });

  const { data, loading, error } = loads.member;
  return { ...loads, refresh, isGone: !data && !loading && !error };
}
