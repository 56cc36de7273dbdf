import { DAY, now } from '../../core/clock.ts';
import type { Credit } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { readSigned, sign } from '../../core/signature.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import type { Input } from '../../http/Input.ts';

export const INVITE_TYPES = ['venue', 'course', 'group-play'] as const;

export interface InviteTarget {
  type: (typeof INVITE_TYPES)[number];
  stadiumId: number;
  /** The course session, the group play, or for a venue the store itself. */
  id: number;
}

interface Invite extends InviteTarget {
  businessId: number;
  advisorId: number;
  /** Where the link was shared. */
  channel: string | null;
  expires: number;
}

/** Who has followed which advisor's link. */
export const inviteClaims = new Table<{ id: number; memberId: number; token: string; claimedAt: number }>(
  '邀约记录不存在',
);

export const claimWatchers: ((memberId: number, invite: Invite) => void)[] = [];

export function signInvite(
  target: InviteTarget & { channel?: string },
  advisorId: number,
  lifeMs = 7 * DAY,
): string {
  const { businessId } = stores.need(target.stadiumId);
  return sign({ channel: null, ...target, businessId, advisorId, expires: now() + lifeMs } satisfies Invite);
}

// Every refusal here says "邀约": by that word the app knows to book again without the invite.
export function readInvite(token: string): Invite {
  const invite = readSigned<Invite>(token);
  if (!invite?.advisorId) refuse('邀约链接无效');
  return invite.expires > now() ? invite : refuse('邀约已过期');
}

/** For booking routes: whose sale it is by the `invite_token` that came with the call, if one came. */
export function creditOfInvite(call: Input, { type, stadiumId, id }: InviteTarget): Partial<Credit> {
  if (!call.has('invite_token')) return {};
  const invite = readInvite(call.text('invite_token'));
  const isForThis = invite.type === type && invite.stadiumId === stadiumId && invite.id === id;
  return isForThis
    ? { advisorId: invite.advisorId, shareChannel: invite.channel }
    : refuse('邀约与所预订的内容不符');
}
