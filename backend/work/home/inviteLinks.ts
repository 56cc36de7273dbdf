import { now } from '../../core/clock.ts';
import { signInvite, type InviteTarget } from '../../platform/share/invites.ts';
import { freeOf, takesSignups } from '../../platform/signup/places.ts';
import type { Session } from '../../platform/signup/records.ts';

export const hasVacancy = (session: Session) =>
  takesSignups(session) && now() < session.startsAt && freeOf(session) > 0;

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
