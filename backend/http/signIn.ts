import { members, type Member } from '../core/people.ts';
import { refuse } from '../core/refusal.ts';
import { memberSessions } from '../core/tokens.ts';
import type { Call } from './subject.ts';

export function requireMember(call: Call): Member {
  return members.get(memberSessions.ownerOf(call.bearerToken) ?? 0) ?? refuse('请先登录', 401);
}

/** For routes that guests may call too. A token that has run out is still a 401, so that the app renews it. */
export const optionalMember = (call: Call): Member | null => (call.bearerToken ? requireMember(call) : null);
