/*
 * Lets a signed-in member claim an invite link, and gives developers a lever that signs such
 * links. A claim passes through sign-in, then the token check, then the record of claims, and last
 * the watchers that other modules register.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { MINUTE, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Levers, Routes } from '../../http/subject.ts';
import { staffMembers } from '../../core/staff.ts';
import { claimWatchers, INVITE_TYPES, inviteClaims, readInvite, signInvite } from './invites.ts';

export const inviteRoutes: Routes = {
  'POST /v1/platform/share/claim'(call) {
    const memberId = requireMember(call).id;
    const token = call.text('invite_token');
    // Refuses a bad or expired token before anything is stored, even one this member claimed
    // earlier.
    const invite = readInvite(token);
    // A repeat by the same member ends quietly, so watchers run once per member and token.
    if (inviteClaims.find((claim) => claim.memberId === memberId && claim.token === token)) return;
    inviteClaims.add({ memberId, token, claimedAt: now() });
    for (const watcher of claimWatchers) watcher(memberId, invite);
  },
};

export const inviteLevers: Levers = {
  'advisor-invites': {
    about:
      'The seeded advisor, or the staff member `advisorId`, shares a link to the "venue", "course" or "group-play" `id` of a store, good for `minutes`. Answers the token: open any address of the app with ?invite_token=<token>.',
    example: { type: 'venue', stadiumId: STORE.chaoyang, minutes: 60 },
    pull(input) {
      const type = INVITE_TYPES.find((known) => known === input.text('type', 'venue'));
      const stadiumId = input.int('stadiumId', STORE.chaoyang);
      const advisor = staffMembers.find((staff) => staff.phone === PEOPLE.advisor.phone);
      // Without an `id` the store's own is used, which is what a venue invite expects.
      return signInvite(
        { type: type ?? refuse('邀约类型不正确'), stadiumId, id: input.int('id', stadiumId) },
        input.int('advisorId', advisor?.id),
        input.int('minutes', 60) * MINUTE,
      );
    },
  },
};
