// The changes of a member's play. Where only the reply was lost, the play tells what came of them.

import { sendNew, sendOnce } from '@/lib/http/sendOnce';
import { serverDate } from '@/lib/http/serverClock';

import { hostedPlays } from './rules';
import type { GroupPlayCreateRequest, UserGroupPlay } from './types';
import {
  createGroupPlay,
  getUserGroupPlay,
  inviteToUserGroupPlay,
  joinUserGroupPlay,
  listGroupPlayInvites,
  listUserGroupPlays,
} from './userPlayApi';

type NamedPlay = Pick<UserGroupPlay, 'id' | 'title'>;

/** Answers the new play's id. */
export async function publishGroupPlay(form: GroupPlayCreateRequest): Promise<number> {
  const { playId } = await sendNew(
    async () => {
      const { items } = await listUserGroupPlays({ mode: 'mine', date: form.start_at.slice(0, 10) });
      return hostedPlays(items, serverDate());
    },
    () => createGroupPlay(form),
    (added) => {
      const made = added.find(({ title }) => title === form.title);
      return made && { playId: made.id };
    },
  );
  return playId;
}

export function joinPlay({ id, title }: NamedPlay): Promise<{ needPay: boolean; orderId: number }> {
  async function find() {
    const { isJoined, viewerPaymentRequired, viewerPlatformOrderId: orderId } = await getUserGroupPlay(id);
    const needPay = viewerPaymentRequired && orderId > 0;
    return (isJoined || needPay) && { needPay, orderId };
  }
  return sendOnce(() => joinUserGroupPlay(id, `报名「${title}」`), find);
}

/** An invitation that is only found afterwards counts as an earlier one: what is left for today is unknown. */
export function inviteBuddy({ id, title }: NamedPlay, buddyId: number) {
  async function find() {
    const items = await listGroupPlayInvites(id);
    const isInvited = items.some(({ memberId }) => memberId === buddyId);
    return isInvited && { invited: 0, alreadyInvited: 1, remainingToday: 0, items };
  }
  return sendOnce(() => inviteToUserGroupPlay(id, [buddyId], `一起来打「${title}」`), find);
}
