/*
 * Decides which tournaments a query finds and in what order. searchTournaments keeps those that
 * isAskedFor accepts, which checks the status and the plain fields, asks suits about the events
 * and mentions about the keyword. It then notes pin and status once for each and sorts by them.
 * Nothing is changed here, and mentions also serves the calendar and the partner board.
 */
import { isCitySearched } from '../../http/distance.ts';
import type { Input } from '../../http/Input.ts';
import {
  AUDIENCE,
  entriesOf,
  eventsOf,
  followOf,
  isApproved,
  playerNameOf,
  TOURNAMENT_STATUS,
  tournaments,
  tournamentStatusOf,
  type Tournament,
  type TournamentEvent,
} from './records.ts';

const { signup, signupEnd, drawing, ongoing, finished, cancelled } = TOURNAMENT_STATUS;

/**
 * The position in the list is the rank. A status missing from it would get -1 from indexOf and
 * sort ahead of the others.
 */
const RECOMMENDED_FIRST: number[] = [signup, ongoing, drawing, signupEnd, finished, cancelled];
/**
 * An unknown tab yields undefined, which isAskedFor treats as no status asked for.
 */
const STATUS_OF_TAB: Record<string, number> = { signup, finished };

/** Whether the texts hold every word that is looked for. */
export function mentions(keyword: string, ...texts: string[]): boolean {
  // Words contain no whitespace, so the line break keeps one from matching across two texts,
  // though different words may match in different texts. An empty keyword splits into one empty
  // word, which matches anything.
  const known = texts.join('\n').toLowerCase();
  return keyword
    .toLowerCase()
    .split(/\s+/)
    .every((word) => known.includes(word));
}

/** The query's ratings are in hundredths. */
function suits({ category, genderLimit, levels: [min, max] }: TournamentEvent, query: Input): boolean {
  // Levels are in tenths, hence the factor of 10. Levels of 25 to 35 become 250 to 350 and suit a
  // query from 300 to 400, because overlapping is enough. A maximum of 0 is no limit.
  return (
    (!query.has('category') || category === query.int('category')) &&
    (!query.has('gender_limit') || genderLimit === query.int('gender_limit')) &&
    (max === 0 || max * 10 >= query.int('rating_min')) &&
    min * 10 <= query.int('rating_max', Infinity)
  );
}

function isAskedFor(tournament: Tournament, query: Input): boolean {
  const { title, seriesCode, seriesName, sportId, audience, place } = tournament;
  const allows = (name: string, value: string | number) =>
    !query.has(name) || query.text(name) === `${value}`;
  const status = tournamentStatusOf(tournament);
  const wanted = query.int('status') || STATUS_OF_TAB[query.text('tab')];
  // With no status asked for, all but cancelled ones qualify. One single event must meet the event
  // conditions together, and a tournament without events is never found.
  return (
    (wanted ? status === wanted : status !== cancelled) &&
    allows('series_code', seriesCode) &&
    allows('sport_type_id', sportId) &&
    isCitySearched(query, place.cityCode) &&
    // What is open to all is no children's tournament.
    allows('audience_type', audience || AUDIENCE.adult) &&
    eventsOf(tournament).some((event) => suits(event, query)) &&
    mentions(
      query.text('keyword'),
      title,
      seriesName,
      place.address,
      ...entriesOf(tournament).filter(isApproved).map(playerNameOf),
    )
  );
}

/** The member's pinned ones first; then by status, and the nearer to today the earlier. */
export function searchTournaments(query: Input, memberId?: number): Tournament[] {
  // Each key counts only where the earlier ones tie. Start days ascend, except among finished
  // tournaments, where the sign is turned to put the latest first.
  return tournaments
    .where((tournament) => isAskedFor(tournament, query))
    .map((tournament) => ({
      tournament,
      pinned: Number(followOf(tournament, memberId)?.pinned ?? false),
      status: tournamentStatusOf(tournament),
    }))
    .sort(
      (a, b) =>
        b.pinned - a.pinned ||
        RECOMMENDED_FIRST.indexOf(a.status) - RECOMMENDED_FIRST.indexOf(b.status) ||
        a.tournament.days[0].localeCompare(b.tournament.days[0]) * (a.status === finished ? -1 : 1),
    )
    .map(({ tournament }) => tournament);
}
