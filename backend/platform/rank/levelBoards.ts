/*
 * Ranks members on boards for overall level, progress, matches played and lessons taken. A query
 * names the board and a month; rankOnBoard builds an entry for each candidate, drops those whose
 * first figure is not above 0 and sorts the rest. The leaderboard route then numbers the entries
 * and cuts the list, so ranks exist only from there on.
 */
import { DAY, dayOf, HOUR, isDay, momentOf, now, thisMonth } from '../../core/clock.ts';
import { publicMembers, type Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { sumOf } from '../../core/sums.ts';
import type { Input } from '../../http/Input.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Routes } from '../../http/subject.ts';
import { playedBy } from '../athlete/career.ts';
import { lessonsTakenBy } from './activity.ts';
import { LEVEL_STAGE, levelOf, levelText } from './levels.ts';
import { standingOf, tally } from './standing.ts';

export const ROWS_SHOWN = 100;

interface Month {
  from: number;
  to: number;
}

/** What a board says of a member, and the figures that rank them, the weightiest first. With 0 there, they are not on it. */
type Board = (memberId: number, month: Month) => { shown: object; rankedBy: number[] };

/**
 * The end is left out, so the first moment of the next month belongs to that month alone.
 */
const isIn = ({ from, to }: Month, moment: number) => moment >= from && moment < to;

const BOARDS: Record<string, Board> = {
  // Leaves the month aside: this board shows the standing as it is now, whichever month is asked
  // for.
  overall(memberId) {
    const { level, points, played, winRate } = standingOf(memberId);
    return {
      shown: { level: levelText(level), points, played, winRate },
      rankedBy: [level, points, winRate],
    };
  },

  improve(memberId, { from, to }) {
    // A member without a level by the start of the month has nothing to compare with and stays off
    // the board. Going from 25 to 30 tenths is a gain of 0.5; an unchanged or lower level gives 0
    // or less and is dropped as well.
    const before = levelOf(memberId, from);
    const after = levelOf(memberId, to);
    // A bolder answer to the survey is no progress.
    if (!before || !after || after.stage === LEVEL_STAGE.selfAssessed) return { shown: {}, rankedBy: [0] };
    const gain = (after.level - before.level) / 10;
    return { shown: { level: levelText(after.level), gain }, rankedBy: [gain, after.level] };
  },

  active(memberId, month) {
    const shown = tally(playedBy(memberId).filter(({ at }) => isIn(month, at)));
    return { shown, rankedBy: [shown.matches, shown.wins] };
  },

  practice(memberId, month) {
    const taken = lessonsTakenBy(memberId).filter(({ startsAt }) => isIn(month, startsAt));
    // A lesson counts in full in the month in which it starts. One of 90 minutes adds 1.5 hours.
    const hours = sumOf(taken, ({ startsAt, endsAt }) => endsAt - startsAt) / HOUR;
    return { shown: { lessons: taken.length, hours }, rankedBy: [taken.length, hours] };
  },
};

/** Of "YYYY-MM", as far as it has passed. */
function monthOf(name: string): Month {
  if (!isDay(`${name}-01`)) refuse('月份格式不正确');
  const from = momentOf(`${name}-01`);
  // The first plus 31 days always lands in the next month: from 2026-02-01 it is 2026-03-04, cut
  // to "2026-03". In the current month now() is earlier and wins. A month still to come ends
  // before it begins, so no moment falls in it.
  return { from, to: Math.min(now(), momentOf(`${dayOf(from + 31 * DAY).slice(0, 7)}-01`)) };
}

/**
 * The first figures that differ decide. For [35, 100, 60] against [35, 80, 90] the differences are
 * 0, -20 and 30, so -20 puts the first one ahead and the win rate is not considered.
 */
const highestFirst = (a: number[], b: number[]) =>
  a.map((figure, index) => (b[index] ?? 0) - figure).find(Boolean) ?? 0;

/** Those of the candidates who are on the board that the query names, in its order. */
export function rankOnBoard(query: Input, candidates: Member[]) {
  const kind = query.text('kind');
  // hasOwn keeps out names that every object inherits, such as "toString", which would otherwise
  // be taken for a board.
  const board = (Object.hasOwn(BOARDS, kind) && BOARDS[kind]) || refuse('榜单不存在', 404);
  const month = monthOf(query.text('month') || thisMonth());
  return candidates
    .map((member) => ({ member, ...board(member.id, month) }))
    .filter(({ rankedBy: [first = 0] }) => first > 0)
    .sort((a, b) => highestFirst(a.rankedBy, b.rankedBy));
}

export const levelBoardRoutes: Routes = {
  'GET /v1/platform/tournament/level/me'(call) {
    const { level, stage, points, played, winRate } = standingOf(requireMember(call).id);
    return { level: level ? levelText(level) : '', level_stage: stage, points, played, win_rate: winRate };
  },

  'GET /v1/platform/tournament/level/leaderboard'(call) {
    const viewer = optionalMember(call);
    const items = rankOnBoard(call, publicMembers()).map(({ member, shown }, index) => ({
      memberId: member.id,
      rank: index + 1,
      name: member.nickname,
      is_me: member.id === viewer?.id,
      ...shown,
    }));
    // Ranks are given before the cut, so a viewer in place 140 follows the hundred rows with rank
    // 140.
    return { items: items.filter(({ rank, is_me }) => rank <= ROWS_SHOWN || is_me) };
  },
};
