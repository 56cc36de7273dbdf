// A player's past and present, read from the tournaments' entries and matches.

import { TENNIS } from '../../core/sports.ts';
import { stores } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import { levelOf } from '../rank/levels.ts';
import { hasGivenUp, meetingsOf, resultsOf, startOf, widthOf } from '../tournament/matches.ts';
import {
  ENTRY_STATUS,
  entriesOfPlayer,
  entryStatusOf,
  TOURNAMENT_STATUS,
  tournamentStatusOf,
  type Entry,
} from '../tournament/records.ts';

/** There is a fourth place only in a group that no knockout follows. */
const PLACES = ['冠军', '亚军', '季军', '第四名'];
const PODIUM_POINTS = [100, 70, 45];

const ENTRY_PROGRESS: Record<number, string> = {
  [ENTRY_STATUS.pendingPay]: '待支付',
  [ENTRY_STATUS.pendingReview]: '待审核',
  [ENTRY_STATUS.approved]: '报名成功',
};

const counts = ({ event: { tournament } }: Entry) => tournament.sportId === TENNIS && !tournament.cancelled;

const tennisResultsOf = (memberId: number) => resultsOf(memberId).filter(({ entry }) => counts(entry));

const named = ({ id, event }: Entry) => ({ entryId: id, title: event.tournament.title, group: event.name });

function toResult({ entry, placing, wins }: ReturnType<typeof resultsOf>[number]) {
  const { days, storeId } = entry.event.tournament;
  const leftInGroup = widthOf(entry.event, 1) > 0 && meetingsOf(entry).at(-1)?.match.stage === 'group';
  return {
    ...named(entry),
    date: days[0],
    place: leftInGroup ? Math.max(4, placing) : placing,
    placementLabel: leftInGroup ? '小组赛' : (PLACES[placing - 1] ?? `${(placing - 1) * 2} 强`),
    points: (!leftInGroup && PODIUM_POINTS[placing - 1]) || 10 + 5 * wins,
    /** Null for a tournament that a member runs. */
    businessId: storeId === null ? null : stores.need(storeId).businessId,
  };
}

export type Result = ReturnType<typeof toResult>;

/** Empty once the tournament is over without a result. */
function progressLabelOf(entry: Entry): string {
  const status = tournamentStatusOf(entry.event.tournament);
  if (status === TOURNAMENT_STATUS.finished) return '';
  if (entry.lot.drawNo === 0) return ENTRY_PROGRESS[entryStatusOf(entry)] ?? '';
  return status === TOURNAMENT_STATUS.ongoing ? '比赛进行中' : '已抽签';
}

/** The results, the latest first, and the entries that have none yet. */
export function careerOf(memberId: number) {
  const placed = tennisResultsOf(memberId).filter(({ placing }) => placing > 0);
  const open = entriesOfPlayer(memberId).filter(
    (entry) => counts(entry) && !hasGivenUp(entry) && !placed.some((result) => result.entry === entry),
  );
  return {
    results: placed.map(toResult),
    entries: open.map((entry) => ({ ...named(entry), progressLabel: progressLabelOf(entry) })),
  };
}

export interface Played {
  at: number;
  won: boolean;
}

/** The player's finished matches. A bye has no slot, and is none. */
export const playedBy = (memberId: number): Played[] =>
  entriesOfPlayer(memberId)
    .filter((entry) => counts(entry) && !hasGivenUp(entry))
    .flatMap((entry) => meetingsOf(entry))
    .flatMap(({ match: { event, slot }, won }) =>
      slot && won !== null ? { at: startOf(event, slot), won } : [],
    );

/** In hundredths: the player's level, moved a little by every match. 0 before the first. */
export function ratingOf(memberId: number) {
  const results = tennisResultsOf(memberId);
  const matches = sumOf(results, ({ wins, losses }) => wins + losses);
  const moved = sumOf(results, ({ wins, losses }) => 4 * wins - 3 * losses);
  return { rating: matches > 0 ? (levelOf(memberId)?.level ?? 25) * 10 + moved : 0, matches };
}
