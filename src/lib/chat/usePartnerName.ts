import { getCoachDetail } from '@/lib/coach/api';
import { getCommunityMember } from '@/lib/community/memberApi';
import { useLoad } from '@/lib/load/useLoad';
import { takeHandoff } from '@/lib/navigation/handoff';
import { getStadiumDetail } from '@/lib/venue/api';

import { getCachedConversations } from './api';
import { targetKey } from './target';
import type { ChatTarget } from './types';

async function readName(target: ChatTarget): Promise<string> {
  const { role, stadiumId, peerMemberId = 0, coachId = 0 } = target;
  const known = (await getCachedConversations()).find((row) => targetKey(row) === targetKey(target));
  if (known) return known.name;
  if (role === 'member') return (await getCommunityMember(peerMemberId)).nickname;
  if (role === 'coach') return (await getCoachDetail(coachId)).nickname;
  return stadiumId ? (await getStadiumDetail(stadiumId)).name : '';
}

/** The name of the person one is talking to, from the inbox or from their own page. */
export const usePartnerName = (target: ChatTarget) =>
  useLoad(() => readName(target), [targetKey(target)], {
    initial: () => takeHandoff<{ name: string }>(`chat:${targetKey(target)}`)?.name,
    reloadOnFocus: false,
  }).data || '聊天';
