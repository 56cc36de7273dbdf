import { qs } from '@/lib/http/qs';
import { setHandoff } from '@/lib/navigation/handoff';
import { numberOrNull } from '@/lib/read/fields';

import type { ChatTarget } from './types';

export function targetKey({
  role,
  businessId = 0,
  stadiumId = 0,
  peerMemberId = 0,
  coachId = 0,
}: ChatTarget) {
  if (role === 'business') return `business:${businessId}:${stadiumId}`;
  return role === 'member' ? `member:${peerMemberId}` : `coach:${coachId}`;
}

/** Hands over the name of someone to talk to. Answers the address of the chat with them. */
export function handOverChat(target: ChatTarget, name: string): string {
  setHandoff(`chat:${targetKey(target)}`, { name });
  const { role, businessId, stadiumId, peerMemberId, coachId } = target;
  return `/chat${qs({ role, businessId, stadiumId, peerId: peerMemberId, coachId })}`;
}

/** Whom the parameters of that address name. */
export function targetOfParams(params: Partial<Record<string, string>>): ChatTarget {
  const id = (name: string) => numberOrNull(params[name]) ?? undefined;
  const role = params.role || 'business';
  return {
    role: role === 'business' || role === 'coach' ? role : 'member',
    businessId: id('businessId'),
    stadiumId: id('stadiumId'),
    peerMemberId: id('peerId'),
    coachId: id('coachId'),
  };
}
