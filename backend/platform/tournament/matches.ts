// Draws, tables, orders of play and placings are all read from one set of matches. Nobody keeps score here:
// a match plays itself out while the clock passes its slot, and always the same way.

import { MINUTE, momentOf, now } from '../../core/clock.ts';
import { openRefundOf } from '../../core/ledger.ts';
import { sumOf } from '../../core/sums.ts';
import { Table } from '../../core/table.ts';
import {
  endOf,
  entriesIn,
  entriesOfPlayer,
  eventsOf,
  holdsPlace,
  openingOf,
  type Entry,
  type Tournament,
  type TournamentEvent,
} from './records.ts';

/** Who takes a side: somebody drawn into it, a match's winner, a place in a group, or nobody (a bye). */
export type Source = { entry: Entry } | { winnerOf: Match } | { groupNo: number; place: number } | null;

export interface Slot {
  day: string;
  court: string;
  /** Its place in the court's day, from 1. */
  seq: number;
}

export interface Match {
  id: number;
  event: TournamentEvent;
  stage: 'group' | 'main';
  round: number;
  /** 0 in the knockout. */
  groupNo: number;
  /** Its place in its round, from 1. */
  seq: number;
  sources: [Source, Source];
  /** A bye has none. */
  slot: Slot | null;
  /** The side that does not turn up. */
  walkover: 0 | 1 | 2;
}

interface Progress extends Pick<Match, 'walkover'> {
  state: 'pending' | 'ongoing' | 'finished';
  players: [Entry | null, Entry | null];
  sets: [a: number, b: number][];
  winnerSide: 0 | 1 | 2;
}

export const matches = new Table<Match>('场次不存在');

const matchesByEvent = matches.index((match) => match.event.id);

export const matchesIn = (event: TournamentEvent) => matchesByEvent(event.id);
export const matchesOf = (tournament: Tournament) => eventsOf(tournament).flatMap(matchesIn);

const FIRST_SERVE = 9 * 60;
const SLOT_TIME = 90 * MINUTE;
/** The rest of a slot is a break. */
const SHARE_PLAYED = 17 / 18;

/** The matches of a store's tournament share its few hours. */
function slotTimeOf({ tournament }: TournamentEvent): number {
  if (!tournament.sitting) return SLOT_TIME;
  const slots = Math.max(...matchesOf(tournament).map(({ slot }) => slot?.seq ?? 1));
  return (endOf(tournament) - openingOf(tournament)) / slots;
}

export function startOf(event: TournamentEvent, { day, seq }: Slot): number {
  const first = event.tournament.sitting ? openingOf(event.tournament) : momentOf(day, FIRST_SERVE);
  return first + (seq - 1) * slotTimeOf(event);
}

export const isBye = ({ sources }: Match) => sources.includes(null);

export const feederOf = (source: Source) => (source && 'winnerOf' in source ? source.winnerOf : undefined);

export const nextOf = (match: Match) =>
  matchesIn(match.event).find(({ sources }) => sources.some((source) => feederOf(source) === match));

/** One of `count` values, scattered over the matches. */
const roll = (match: Match, salt: number, count: number) =>
  Math.floor(Math.abs(Math.sin(match.id * 12.9898 + salt * 78.233)) * 43_758) % count;

const SET_SCORES = [[6, 1], [6, 2], [6, 3], [6, 3], [6, 4], [6, 4], [7, 5], [7, 6]] as const; // prettier-ignore

/** Best of three, or a single set in a store's tournament. The better seed wins three matches in four. */
function finalScoreOf(match: Match, a: Entry, b: Entry): Pick<Progress, 'sets' | 'winnerSide'> {
  const favoursA = (a.lot.seed || Infinity) <= (b.lot.seed || Infinity);
  const winsA = roll(match, 0, 4) === 0 ? !favoursA : favoursA;
  const wonByWinner = [[true, true], [true, false, true], [true, true], [false, true, true]][roll(match, 1, 4)] ?? []; // prettier-ignore
  const sets = (match.event.tournament.sitting ? [true] : wonByWinner).map((won, set): [number, number] => {
    const [more, fewer] = SET_SCORES[roll(match, 2 + set, SET_SCORES.length)] ?? SET_SCORES[0];
    return won === winsA ? [more, fewer] : [fewer, more];
  });
  return { sets, winnerSide: winsA ? 1 : 2 };
}

/** The score after this share of the match. */
function scoreAfter(sets: Progress['sets'], share: number): Progress['sets'] {
  const played = share * sets.length;
  return sets.slice(0, Math.floor(played) + 1).map(([a, b], set) => {
    const done = Math.min(1, played - set);
    return [Math.floor(a * done), Math.floor(b * done)];
  });
}

function playerFrom(event: TournamentEvent, source: Source): Entry | null {
  if (!source) return null;
  if ('entry' in source) return source.entry;
  if ('winnerOf' in source) return winnerOf(progressOf(source.winnerOf));
  const { rows, complete } = groupOf(event, source.groupNo);
  return (complete && rows.find(({ place }) => place === source.place)?.entry) || null;
}

/** Whose entry is cancelled gives up their matches, unless its refund is refused. */
export const hasGivenUp = (entry: Entry) =>
  !holdsPlace(entry) || (entry.order !== null && openRefundOf(entry.order) !== undefined);

export function progressOf(match: Match): Progress {
  const { event, sources, slot } = match;
  const a = playerFrom(event, sources[0]);
  const b = playerFrom(event, sources[1]);
  const open: Progress = { state: 'pending', players: [a, b], sets: [], winnerSide: 0, walkover: 0 };
  if (isBye(match)) return { ...open, state: 'finished', winnerSide: a ? 1 : 2 };

  const share = slot ? (now() - startOf(event, slot)) / (slotTimeOf(event) * SHARE_PLAYED) : -1;
  if (!a || !b || share < 0 || event.tournament.cancelled) return open;
  const walkover = match.walkover || (hasGivenUp(a) ? 1 : hasGivenUp(b) ? 2 : 0);
  if (walkover) return { ...open, state: 'finished', winnerSide: walkover === 1 ? 2 : 1, walkover };
  const result = finalScoreOf(match, a, b);
  if (share < 1) return { ...open, state: 'ongoing', sets: scoreAfter(result.sets, share) };
  return { ...open, ...result, state: 'finished' };
}

const winnerOf = ({ players, winnerSide }: Progress) => players[winnerSide - 1] ?? null;

/** One of a player's matches, from their side: their own games come first. */
export interface Meeting extends Pick<Progress, 'sets' | 'walkover'> {
  match: Match;
  opponent: Entry | null;
  /** Null until it is over. */
  won: boolean | null;
}

export function meetingsOf(entry: Entry, among = matchesIn(entry.event)): Meeting[] {
  return among.flatMap((match) => {
    const progress = progressOf(match);
    const side = progress.players.indexOf(entry);
    if (side < 0) return [];
    return {
      match,
      opponent: progress.players[1 - side] ?? null,
      won: progress.state === 'finished' ? winnerOf(progress) === entry : null,
      walkover: progress.walkover,
      sets: progress.sets.map(([a, b]): [number, number] => (side === 0 ? [a, b] : [b, a])),
    };
  });
}

export const RANK_RULE = '胜场数，其次净胜局';

/** A group's players in the order of the draw. Nobody has a place before the first result. */
export function groupOf(event: TournamentEvent, groupNo: number) {
  const own = matchesIn(event).filter((match) => match.groupNo === groupNo);
  const rows = entriesIn(event)
    .filter(({ lot }) => lot.groupNo === groupNo)
    .sort((a, b) => a.lot.drawNo - b.lot.drawNo)
    .map((entry) => {
      const meetings = meetingsOf(entry, own);
      const over = meetings.filter(({ won }) => won !== null);
      const wins = over.filter(({ won }) => won).length;
      const games = sumOf(
        over.flatMap(({ sets }) => sets),
        ([won, lost]) => won - lost,
      );
      return { entry, meetings, wins, losses: over.length - wins, games };
    });
  const ranked = rows.some(({ wins }) => wins > 0)
    ? rows.toSorted((a, b) => b.wins - a.wins || b.games - a.games)
    : [];
  return {
    rows: rows.map((row) => ({ ...row, place: ranked.indexOf(row) + 1 })),
    complete: sumOf(rows, ({ wins }) => wins) === own.length,
  };
}

/** How many matches the knockout has in this round. */
export const widthOf = (event: TournamentEvent, round: number) =>
  matchesIn(event).filter((match) => match.stage === 'main' && match.round === round).length;

/** A player's final placing, 0 while they are still in or if they gave up. Those who go out in one round share theirs. */
export function placingOf(entry: Entry): number {
  if (hasGivenUp(entry)) return 0;
  const { event, lot } = entry;
  const last = meetingsOf(entry).at(-1);
  if (!last || last.won === null) return 0;
  if (last.match.stage === 'group') {
    const { rows, complete } = groupOf(event, lot.groupNo);
    if (!complete) return 0;
    const width = widthOf(event, 1);
    // Where no knockout follows, the table decides.
    return width > 0 ? width * 2 + 1 : (rows.find((row) => row.entry === entry)?.place ?? 0);
  }
  return last.won ? 1 : widthOf(event, last.match.round) + 1;
}

/** What a member has achieved in each draw that they were in, the latest first. */
export const resultsOf = (memberId: number) =>
  entriesOfPlayer(memberId)
    .filter((entry) => entry.lot.drawNo > 0 && !hasGivenUp(entry))
    .sort((a, b) => b.event.tournament.days[0].localeCompare(a.event.tournament.days[0]))
    .map((entry) => {
      const played = meetingsOf(entry).filter(({ match, won }) => won !== null && !isBye(match));
      const wins = played.filter(({ won }) => won).length;
      return { entry, placing: placingOf(entry), wins, losses: played.length - wins };
    });
