// A creator's invitations to their play. An invitation holds no place: it is accepted by joining in time.

import { dayOf, now, today } from '../../core/clock.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import { areEstranged } from '../community/relations.ts';
import { obstacleTo, playerIdsOf, tellAbout, titleOf, type MemberPlay } from './memberPlays.ts';

/**
 * Per creator and day, over all of their plays together.
 */
const DAILY_INVITATIONS = 10;

export interface Invitation {
  id: number;
  play: MemberPlay;
  /**
   * The invitee; the one who invites is the play's creator.
   */
  memberId: number;
  /** They joined, and left again. */
  declined: boolean;
  /**
   * Also decides which day's allowance the invitation counts against.
   */
  createdAt: number;
}

const invitations = new Table<Invitation>('邀请不存在');

export const invitationsTo = invitations.index(({ play }) => play.id);

/**
 * The key must be put together exactly as in `invitationsLeftToday`, creator first and then the
 * day.
 */
const sentOnDay = invitations.index(({ play, createdAt }) => `${play.creatorId} ${dayOf(createdAt)}`);

export const invitationsLeftToday = (creatorId: number) =>
  DAILY_INVITATIONS - sentOnDay(`${creatorId} ${today()}`).length;

const invitationOf = (play: MemberPlay, memberId: number) =>
  invitationsTo(play.id).find((invitation) => invitation.memberId === memberId);

/**
 * Refuses at the first obstacle. The creator's own checks come before `obstacleTo`, whose wording
 * speaks to the one who joins.
 */
function checkInvitee(play: MemberPlay, memberId: number): void {
  if (memberId === play.creatorId) refuse('不能邀请自己');
  if (members.need(memberId).closed) refuse('该用户已注销');
  if (areEstranged(play.creatorId, memberId)) refuse('暂时无法邀请这位球友');
  if (playerIdsOf(play).includes(memberId)) refuse('对方已经在这个球局里了');
  // Also stops invitations to a play that is full, cancelled or past its deadline.
  const obstacle = obstacleTo(play, members.need(memberId));
  if (obstacle) refuse(obstacle);
}

/** Invites all or nobody, and answers how many had not been invited before. */
export function invite(play: MemberPlay, memberIds: number[], message: string): number {
  if (memberIds.length === 0) refuse('请选择要邀请的球友');
  const newIds = memberIds.filter((id) => !invitationOf(play, id));
  // Everybody is checked before anything is stored or sent; one refusal in the loop below would
  // leave the earlier ones invited.
  for (const id of newIds) checkInvitee(play, id);
  // Only new ids count, so repeating an old invitation is accepted even with none left. With 9
  // left, 10 new ones are all refused.
  if (newIds.length > invitationsLeftToday(play.creatorId)) refuse('今天的邀请次数已用完，明天再试吧');

  const news = `${members.need(play.creatorId).nickname} 邀请你加入 ${titleOf(play)}`;
  for (const memberId of newIds) {
    invitations.add({ play, memberId, declined: false, createdAt: now() });
    tellAbout(play, memberId, '球局邀请', message ? `${news}：${message}` : `${news}。`);
  }
  return newIds.length;
}

/**
 * The invitation is kept, so a later one to the same member counts as already sent. Does nothing
 * for a member who was not invited.
 */
export function noteLeaving(play: MemberPlay, memberId: number): void {
  const invitation = invitationOf(play, memberId);
  if (invitation) invitation.declined = true;
}
