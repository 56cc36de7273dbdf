import { joined } from '@/lib/format/text';
import { chinaMoment, hhmmToMin } from '@/lib/format/time';

import { feeText, UGC_STATUS_TEXT, vacancyText } from './labels';
import { USER_PLAY_STATUS, type UserGroupPlay } from './types';

export const isCancelled = (play: UserGroupPlay) => play.status === USER_PLAY_STATUS.cancelled;

/** The member created or joined it, and it was not called off. */
export const isOwnPlay = (play: UserGroupPlay) => !isCancelled(play) && (play.isCreator || play.isJoined);

/** A moment that cannot be read has not passed. */
const hasPassed = (moment: string, now: Date) =>
  chinaMoment(moment.slice(0, 10), hhmmToMin(moment.slice(11, 16)) ?? NaN) <= now.getTime();

export const hasEnded = ({ endAt }: Pick<UserGroupPlay, 'endAt'>, now: Date) => hasPassed(endAt, now);

/** Why nobody can join or leave any more; empty while it lies ahead. */
export function closedText(play: UserGroupPlay, now: Date): string {
  if (isCancelled(play)) return '已取消';
  if (hasEnded(play, now)) return '已结束';
  return hasPassed(play.startAt, now) ? '已开始' : '';
}

/** Whether it still looks for players, and what its lists say of that. */
export function vacancy(play: UserGroupPlay, now: Date) {
  const closed = closedText(play, now);
  return { isShort: play.missingCount > 0 && !closed, text: vacancyText(play.missingCount, closed) };
}

/** Those that the member runs and that lie ahead. */
export const hostedPlays = (plays: readonly UserGroupPlay[], now: Date) =>
  plays.filter((play) => play.isCreator && !closedText(play, now));

export const joinedParticipants = (play: UserGroupPlay) =>
  play.participants.filter(({ status }) => status === 1);

/** Who is in it, and how many more places are held for somebody who has yet to pay. */
export function signedUpText(play: UserGroupPlay): string {
  const players = joinedParticipants(play).length;
  const unpaid = play.feeMode === 'free' ? 0 : play.currentPlayers - players;
  return joined([`已报名 ${players} 人`, unpaid > 0 && `另有 ${unpaid} 人待支付`]);
}

/** What the button of a member's play says and does. */
export function userPlayButton(
  play: UserGroupPlay,
  now: Date,
): { label: string; action?: 'join' | 'pay' | 'cancel' } {
  const closed = closedText(play, now);
  if (closed) return { label: closed };
  if (play.isCreator) return { label: '取消球局', action: 'cancel' };
  if (play.isJoined) return { label: '取消报名', action: 'cancel' };
  // The order that is named may have run out. Who is let in again gets the order to pay, old or new.
  if (play.viewerPaymentRequired) return { label: '继续支付', action: play.canJoin ? 'join' : 'pay' };
  if (!play.canJoin) return { label: UGC_STATUS_TEXT[play.status] ?? '不可报名' };
  return { label: play.feeMode === 'free' ? '报名加入' : `报名加入 · ${feeText(play)}`, action: 'join' };
}

/** The text beside that button: the fee for members who would have to pay it, else the state. */
export const userPlayOffer = (play: UserGroupPlay, now: Date) =>
  play.feeMode !== 'free' && ['join', 'pay'].includes(userPlayButton(play, now).action ?? '')
    ? { isFee: true, text: feeText(play), note: '报名费用' }
    : {
        isFee: false,
        text: closedText(play, now) || (UGC_STATUS_TEXT[play.status] ?? ''),
        note: `${play.minPlayers} 人成行`,
      };
