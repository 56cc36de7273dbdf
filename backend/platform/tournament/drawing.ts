// Making an event's draw, and putting its matches on courts.

import { matches, matchesIn, matchesOf, type Match, type Source } from './matches.ts';
import type { Entry, TournamentEvent } from './records.ts';

type Pairing = Pick<Match, 'stage' | 'round' | 'groupNo' | 'seq' | 'sources'>;

const addMatch = (event: TournamentEvent, pairing: Pairing) =>
  matches.add({ ...pairing, event, slot: null, walkover: 0 });

/** The ranks down a bracket of this size, such that the best meet last: 1, 4, 3, 2. */
function bracketOrder(size: number): number[] {
  if (size <= 1) return [1];
  return bracketOrder(size / 2).flatMap((rank, index) =>
    index % 2 === 0 ? [rank, size + 1 - rank] : [size + 1 - rank, rank],
  );
}

function addKnockout(event: TournamentEvent, lines: Source[], round = 1): void {
  if (lines.length < 2) return;
  const winners = Array.from({ length: lines.length / 2 }, (_, index): Source => {
    const sources: Match['sources'] = [lines[index * 2] ?? null, lines[index * 2 + 1] ?? null];
    return { winnerOf: addMatch(event, { stage: 'main', round, groupNo: 0, seq: index + 1, sources }) };
  });
  addKnockout(event, winners, round + 1);
}

/** The players come strongest first. A quarter of the lines are seeds, who get the byes. */
export function drawKnockout(event: TournamentEvent, players: Entry[]): void {
  const size = 2 ** Math.ceil(Math.log2(players.length));
  const lines = bracketOrder(size).map((rank, line): Source => {
    const entry = players[rank - 1];
    if (!entry) return null;
    entry.lot = { drawNo: line + 1, seed: rank <= size / 4 ? rank : 0, groupNo: 0 };
    return { entry };
  });
  addKnockout(event, lines);
}

const GROUP_OF_RANK = [1, 2, 2, 1, 1, 2, 2, 1];
// prettier-ignore
const ROUNDS_OF_FOUR = [[[0, 3], [1, 2]], [[0, 2], [1, 3]], [[0, 1], [2, 3]]] as const;

/** Everybody meets everybody in a group of up to four. The first two of two groups cross over into the semi-finals. */
export function playInGroups(event: TournamentEvent, groups: Entry[][]): void {
  groups.forEach((group, index) => {
    const groupNo = index + 1;
    group.forEach((entry, line) => {
      entry.lot = { drawNo: index * 4 + line + 1, seed: 0, groupNo };
    });
    const rounds = ROUNDS_OF_FOUR.map((pairs) =>
      pairs.flatMap(([one, other]): [Match['sources']] | [] => {
        const [a, b] = [group[one], group[other]];
        return a && b ? [[{ entry: a }, { entry: b }]] : [];
      }),
    ).filter((pairings) => pairings.length > 0);
    rounds.forEach((pairings, round) =>
      pairings.forEach((sources, line) => {
        const place = { round: round + 1, groupNo, seq: index * 2 + line + 1 };
        addMatch(event, { stage: 'group', ...place, sources });
      }),
    );
  });
  if (groups.length < 2) return;
  const qualifier = (groupNo: number, place: number) => ({ groupNo, place });
  addKnockout(event, [qualifier(1, 1), qualifier(2, 2), qualifier(1, 2), qualifier(2, 1)]);
}

/** Eight players, strongest first, in two groups of four that the two best lead. */
export function drawGroups(event: TournamentEvent, players: Entry[]): void {
  const groups = [1, 2].map((groupNo) => players.filter((_, rank) => GROUP_OF_RANK[rank] === groupNo));
  playInGroups(event, groups);
  groups.forEach(([leader], index) => leader && (leader.lot.seed = index + 1));
}

/**
 * Spreads the event's rounds over the tournament's days, the final on the last. Each match takes the earliest
 * free slot after the round before it.
 */
export function scheduleMatches(event: TournamentEvent, courts: string[]): void {
  const { tournament } = event;
  const rounds = [...Map.groupBy(matchesIn(event), ({ stage, round }) => `${stage} ${round}`).values()];
  const slots = matchesOf(tournament).flatMap(({ slot }) => slot ?? []);
  const freeCourt = (day: string, seq: number) =>
    courts.find(
      (court) => !slots.some((slot) => slot.day === day && slot.seq === seq && slot.court === court),
    );

  let last = { day: '', seq: 0 };
  rounds.forEach((round, index) => {
    const day = tournament.days[Math.ceil(((index + 1) * tournament.days.length) / rounds.length) - 1] ?? '';
    let seq = day === last.day ? last.seq + 1 : 1;
    for (const match of round.filter(({ sources }) => !sources.includes(null))) {
      let court;
      while (!(court = freeCourt(day, seq))) seq += 1;
      match.slot = { day, court, seq };
      slots.push(match.slot);
    }
    last = { day, seq };
  });
}
