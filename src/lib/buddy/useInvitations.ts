/*
 * Lets a member invite suggested partners to a play, and tells a screen how far each invitation
 * has got. `invite` first loads the given play or the member's own plays, then checks for room or
 * asks which play is meant, and both ways end in `doInvite`. The ids of invited buddies live in
 * the hook's state, so `stateOf` forgets them when the screen closes.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { alertError, showAlert, type AlertButton } from '@/lib/dialog/alerts';
import { hostedPlays, vacancy } from '@/lib/groupplay/rules';
import type { GroupPlayInviteResult, UserGroupPlay } from '@/lib/groupplay/types';
import { getUserGroupPlay, inviteToUserGroupPlay, listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { serverDate } from '@/lib/http/serverClock';
import { useAction } from '@/lib/load/useAction';
import { requireAuth } from '@/lib/session/authStore';

import type { BallBuddy } from './types';

export type InviteState = 'open' | 'preparing' | 'invited';

const OFFERED_PLAYS = 3;
const CANCEL: AlertButton = { text: '取消', style: 'cancel' };

/** Adds the time if several plays have the same proposed title. */
const nameAmong = (plays: UserGroupPlay[], { id, title, startAt }: UserGroupPlay) =>
  plays.some((other) => other.id !== id && other.title === title)
    ? `${title} ${startAt.slice(5, 16)}`
    : title;

/**
 * An `invited` count of 0 means this buddy had an invitation before, which is told as such and not
 * as an error.
 */
function tellResult(
  { invited, remainingToday }: GroupPlayInviteResult,
  play: UserGroupPlay,
  { nickname }: BallBuddy,
) {
  const buttons = [
    { text: '知道了' },
    { text: '查看球局', onPress: () => router.push(`/usergroup/${play.id}`) },
  ];
  if (invited <= 0) {
    return showAlert('已邀请过', `之前已经邀请过「${nickname}」了，不用重复邀请。`, buttons);
  }
  const lines = [
    `已邀请「${nickname}」加入「${play.title}」。`,
    '对方可以选择不回应；名额先到先得，谁先报名成功算谁的。',
    `今天还可邀请 ${remainingToday} 人。`,
  ];
  return showAlert('邀请已发出', lines.join('\n'), buttons);
}

/**
 * Invites buddies to this play, or else to one of the member's own, and remembers whom for as long as the screen is
 * open.
 */
export function useInvitations(playId: number) {
  const action = useAction();
  const [invitedIds, setInvitedIds] = useState<readonly number[]>([]);

  // The error handler is the second argument of `then`, so it answers for the failed request and
  // not for a failure while the result is told.
  function doInvite(play: UserGroupPlay, buddy: BallBuddy) {
    inviteToUserGroupPlay(play.id, [buddy.memberId], `一起来打「${play.title}」`).then(
      (result) => {
        // Also reached when the buddy had been invited earlier, so the state becomes 'invited'
        // either way. The updater form keeps ids that other invitations added in the meantime.
        setInvitedIds((ids) => [...ids, buddy.memberId]);
        return tellResult(result, play, buddy);
      },
      (error) => alertError('邀请失败', error),
    );
  }

  // A play opened by its id may have filled up or started, so its vacancy is checked on fresh
  // data, by the server's clock.
  function inviteTo(play: UserGroupPlay, buddy: BallBuddy) {
    const { isShort, text } = vacancy(play, serverDate());
    if (isShort) doInvite(play, buddy);
    else void showAlert('邀请没有发出', `「${play.title}」${text}。`);
  }

  // Without a play that has room it offers to start one, with a single one it invites at once, and
  // with several it asks.
  function choosePlay(hosted: UserGroupPlay[], buddy: BallBuddy) {
    const plays = hosted.filter(({ missingCount }) => missingCount > 0);
    const [first, second] = plays;
    if (!first) {
      const start = { text: '去发起', onPress: () => router.push('/ai/group') };
      const title = hosted.length > 0 ? '你的球局都满员了' : '你还没有球局';
      void showAlert(title, '先发起一个球局，才能邀请球友加入。', [CANCEL, start]);
    } else if (second) {
      // Titles are compared among all plays with room, not just the three offered. A shared title
      // gets characters 5 to 15 of the start: "2026-05-18 19:30:00" adds "05-18 19:30".
      const choices = plays
        .slice(0, OFFERED_PLAYS)
        .map((play) => ({ text: nameAmong(plays, play), onPress: () => doInvite(play, buddy) }));
      void showAlert('邀请加入哪个球局？', `将邀请「${buddy.nickname}」`, [...choices, CANCEL]);
    } else {
      doInvite(first, buddy);
    }
  }

  function invite(buddy: BallBuddy) {
    if (!requireAuth()) return;
    // A `playId` of 0 means that the screen belongs to no particular play.
    if (playId) {
      // The member id serves as the action's name, by which `stateOf` finds the buddy whose play
      // is being loaded.
      return void action.run({
        name: buddy.memberId,
        request: () => getUserGroupPlay(playId),
        onDone: (play) => inviteTo(play, buddy),
        onError: '邀请失败',
      });
    }
    void action.run({
      name: buddy.memberId,
      request: () => listUserGroupPlays({ mode: 'mine', page: 1 }),
      onDone: ({ items }) => choosePlay(hostedPlays(items, serverDate()), buddy),
      onError: '邀请失败',
    });
  }

  function stateOf({ memberId }: BallBuddy): InviteState {
    if (invitedIds.includes(memberId)) return 'invited';
    return action.running === memberId ? 'preparing' : 'open';
  }

  return { invite, stateOf };
}
