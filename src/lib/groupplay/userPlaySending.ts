// The changes of a member's play. Where only the reply was lost, the play tells what came of them.

import { holdSender } from '@/lib/http/sender';
import { sendNew, sendOnce } from '@/lib/http/sendOnce';
import { serverDate } from '@/lib/http/serverClock';

import { hostedPlays } from './rules';
import type { GroupPlayCreateRequest, GroupPlayInviteResult, UserGroupPlay } from './types';
import {
  createGroupPlay,
  getUserGroupPlay,
  inviteToUserGroupPlay,
  joinUserGroupPlay,
  listGroupPlayInvites,
  listUserGroupPlays,
} from './userPlayApi';

/**
 * The title is needed beside the id because it goes into the message sent with a join or an
 * invitation.
 */
type NamedPlay = Pick<UserGroupPlay, 'id' | 'title'>;

/** Answers the new play's id. */
export async function publishGroupPlay(form: GroupPlayCreateRequest): Promise<number> {
  const { playId } = await sendNew(
    async () => {
      // The first ten characters of the start are its date: '2025-06-02 18:00' asks for
      // '2025-06-02'.
      const { items } = await listUserGroupPlays({ mode: 'mine', date: form.start_at.slice(0, 10) });
      return hostedPlays(items, serverDate());
    },
    () => createGroupPlay(form),
    (added) => {
      // Plays are matched by exact title. Without a match this answers undefined rather than
      // another play's id.
      const made = added.find(({ title }) => title === form.title);
      return made && { playId: made.id };
    },
  );
  return playId;
}

export function joinPlay({ id, title }: NamedPlay): Promise<{ needPay: boolean; orderId: number }> {
  // A place that still awaits payment counts as found too, since its order shows that the join
  // arrived.
  async function find() {
    const { isJoined, viewerPaymentRequired, viewerPlatformOrderId: orderId } = await getUserGroupPlay(id);
    const needPay = viewerPaymentRequired && orderId > 0;
    return (isJoined || needPay) && { needPay, orderId };
  }
  return sendOnce(() => joinUserGroupPlay(id, `报名「${title}」`), find);
}

/** What is left for today is unknown where the reply was lost. */
export type InviteOutcome = Pick<GroupPlayInviteResult, 'invited'> & { remainingToday: number | null };

export async function inviteBuddy({ id, title }: NamedPlay, buddyId: number): Promise<InviteOutcome> {
  const checkSender = holdSender();
  const isInvited = async () => (await listGroupPlayInvites(id)).some(({ memberId }) => memberId === buddyId);
  // A failed lookup counts as not invited, so it does not stop the invitation.
  const before = await isInvited().catch(() => false);
  checkSender();
  // After a lost reply, wasInvited is what the first press saw. The second press already finds the
  // buddy listed, yet must still report 1 for a new invitation.
  return sendOnce(
    () => inviteToUserGroupPlay(id, [buddyId], `一起来打「${title}」`),
    async (wasInvited) => (await isInvited()) && { invited: wasInvited ? 0 : 1, remainingToday: null },
    before,
  );
}
