import { signInvite, type InviteTarget } from '../../platform/share/invites.ts';
import type { Session } from '../../platform/signup/records.ts';

/** The share page, with a token that credits the sender with what is booked through it. */
export function inviteUrlOf(target: InviteTarget & { channel?: string }, senderId: number): string {
  const query = new URLSearchParams({
    stadium_id: String(target.stadiumId),
    invite_token: signInvite(target, senderId),
  });
  return `/v1/platform/share/page/${target.type}/${target.id}?${query}`;
}

export const sessionInviteUrlOf = ({ kind, id, storeId }: Session, senderId: number) =>
  inviteUrlOf({ type: kind === 'schedule' ? 'course' : 'group-play', id, stadiumId: storeId }, senderId);
