import { getCoachDetail } from '@/lib/coach/api';
import { getCommunityMember } from '@/lib/community/memberApi';
import { useNameOf } from '@/lib/load/useNameOf';
import { getStadiumDetail } from '@/lib/venue/api';

import { targetKey } from './target';
import type { ChatTarget } from './types';

async function readName({ role, name, stadiumId, peerMemberId = 0, coachId = 0 }: ChatTarget) {
  if (role === 'member') return (await getCommunityMember(peerMemberId)).nickname;
  if (role === 'coach') return (await getCoachDetail(coachId)).nickname;
  // A business may talk for no store in particular.
  return stadiumId ? (await getStadiumDetail(stadiumId)).name : name;
}

/** Whom one is talking to, by their own page: in a stranger's link they can call themselves anything. */
export const usePartnerName = (target: ChatTarget) =>
  useNameOf(() => readName(target), [targetKey(target)], target.name) || '聊天';
