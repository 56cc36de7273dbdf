// Members by how much they have played this week or month, up to and including today.

import { monthDay, thisMonth, today, weekdayOf } from '../../core/clock.ts';
import { members, publicMembers, type Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import { Table } from '../../core/table.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { doneBy, type ActivityKind } from './activity.ts';

/**
 * Points for each single activity: two courses and a tournament make 2 + 2 + 6 = 10.
 */
const POINTS: Record<ActivityKind, number> = { course: 2, space: 2, play: 3, tournament: 6 };
const ROWS_SHOWN = 50;

const likes = new Table<{ id: number; period: string; fromId: number; toId: number }>('记录不存在');
/**
 * One key for the period and the member liked. Weeks are named by a full date and months without a
 * day, so likes for a week and for a month never share a key.
 */
const likesByRow = likes.index(({ period, toId }) => `${period} ${toId}`);
const likesOf = (period: string, toId: number) => likesByRow(`${period} ${toId}`);

/** A month is named "2026-05", a week by its Monday. */
export function currentPeriod(type: string) {
  if (type === 'month') {
    const name = thisMonth();
    return { type, name, from: `${name}-01`, text: `${name.slice(0, 4)}年${Number(name.slice(5))}月` };
  }
  // Sunday is 0, so adding 6 modulo 7 counts the days since Monday: Wednesday (3) gives 2 and
  // Sunday gives 6. Any type other than "month" ends up here and is treated as a week.
  const sinceMonday = (weekdayOf(today()) + 6) % 7;
  const from = today(-sinceMonday);
  const to = today(6 - sinceMonday);
  return { type: 'week', name: from, from, text: `${monthDay(from)} - ${monthDay(to)}` };
}

/**
 * Two activities on one day both score but make a single active day: a course and a play on the
 * same date give 5 points and 1 day.
 */
function standingOf({ id, nickname, avatar }: Member, from: string) {
  const done = doneBy(id, from);
  const count = (kind: ActivityKind) => done.filter((activity) => activity.kind === kind).length;
  return {
    member_id: id,
    nickname,
    avatar,
    score: sumOf(done, ({ kind }) => POINTS[kind]),
    active_days: new Set(done.map(({ day }) => day)).size,
    course_count: count('course'),
    space_count: count('space'),
    group_play_count: count('play'),
    tournament_count: count('tournament'),
  };
}

/**
 * The viewer's row is kept even with a score of 0, so that `me` can show it. Such a row sorts
 * behind all that score and is filtered out of `items` again. Ranks are set before the list is
 * cut, so `me` has the true rank even beyond the last row shown.
 */
function sportRank(call: Call) {
  const viewer = optionalMember(call);
  const period = currentPeriod(call.text('period_type'));
  const rows = publicMembers()
    .map((member) => standingOf(member, period.from))
    .filter(({ score, member_id }) => score > 0 || member_id === viewer?.id)
    .sort((a, b) => b.score - a.score || b.active_days - a.active_days)
    .map((standing, index) => {
      // Likes are looked up by the name of the period, so each new week or month starts from none.
      const received = likesOf(period.name, standing.member_id);
      return {
        ...standing,
        rank: index + 1,
        like_count: received.length,
        liked_by_me: received.some(({ fromId }) => fromId === viewer?.id),
        is_me: standing.member_id === viewer?.id,
      };
    });
  return {
    period: period.name,
    period_type: period.type,
    period_text: period.text,
    items: rows.filter(({ score }) => score > 0).slice(0, ROWS_SHOWN),
    me: rows.find((row) => row.is_me) ?? null,
  };
}

/**
 * A second call by the same member takes the like back, which keeps it to one like for each pair
 * in a period. The count is read after the change. Nothing is checked here: the route has to rule
 * out likes for oneself and for past periods before it calls.
 */
export function toggleRankLike(period: string, fromId: number, toId: number) {
  const standing = likesOf(period, toId).find((like) => like.fromId === fromId);
  if (standing) likes.remove(standing.id);
  else likes.add({ period, fromId, toId });
  return { liked: !standing, like_count: likesOf(period, toId).length };
}

export const sportRankRoutes: Routes = {
  'GET /v1/platform/sport-rank': sportRank,

  'POST /v1/platform/sport-rank/:id/like'(call) {
    const fromId = requireMember(call).id;
    const toId = members.need(call.int('id')).id;
    if (toId === fromId) refuse('不能给自己点赞');
    const period = currentPeriod(call.text('period_type')).name;
    // The caller sends the period that they were looking at. If a new one has begun since, the
    // like is refused and does not slip onto the new board.
    if (call.text('period') !== period) refuse('这一期榜单已经结束');
    return toggleRankLike(period, fromId, toId);
  },
};
