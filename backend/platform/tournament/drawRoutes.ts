/*
 * Shows a tournament's draw, group standings, order of play, schedule and players, and lets a
 * member claim a player. Nearly everything shown is worked out on request from matches and
 * entries: matchToWire is the common shape, and the order and the schedule both start from
 * dayOfPlay, which picks a day and sorts its matches. Claiming is the one route that changes a
 * record.
 */
import { dateTimeText, hhmm, minutesOf, today, weekdayOf } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import {
  feederOf,
  groupOf,
  hasGivenUp,
  isBye,
  matches,
  matchesIn,
  matchesOf,
  meetingsOf,
  nextOf,
  placingOf,
  progressOf,
  RANK_RULE,
  startOf,
  widthOf,
  type Match,
  type Meeting,
  type Slot,
} from './matches.ts';
import {
  entries,
  entriesIn,
  entriesOf,
  events,
  isApproved,
  playerNameOf,
  tournaments,
  type Entry,
  type TournamentEvent,
} from './records.ts';
import { mentions } from './search.ts';
import { distinct, STAGE_LABEL, stagesToWire } from './wire.ts';

const MATCH_STATUS = { pending: 1, ongoing: 2, finished: 3 };
const LAST_LISTED_PLACING = 5;

/**
 * Group 1 gives A, as 65 is its character code. Group 0 would give @, so callers rule it out
 * first.
 */
const groupLetter = (groupNo: number) => String.fromCharCode(64 + groupNo);

/**
 * Width 1 reads 决赛 and 2 reads 半决赛; a larger one falls off the list, so 4 reads 1/4决赛.
 */
function roundLabelOf({ event, stage, round }: Match): string {
  if (stage === 'group') return `小组第${round}轮`;
  const width = widthOf(event, round);
  return ['决赛', '半决赛'][width - 1] ?? `1/${width}决赛`;
}

/** A court's first match has a time; the others follow the one before, or wait after a gap. */
function timeToWire({ event, slot }: Match) {
  // A match without a slot sends no time fields at all.
  if (!slot) return {};
  const { day, court, seq } = slot;
  const place = { match_date: day, court_no: court, court_seq: seq };
  if (seq === 1) return { ...place, start_at: dateTimeText(startOf(event, slot)) };
  // Looks for the match just before on the same day and court: seq 3 follows if seq 2 exists. With
  // a gap there is nothing to follow, so the match gets an earliest time instead.
  const follows = matchesOf(event.tournament).some(
    (other) => other.slot?.day === day && other.slot.court === court && other.slot.seq === seq - 1,
  );
  return follows
    ? { ...place, follows_prev: true }
    : { ...place, not_before: hhmm(minutesOf(startOf(event, slot))) };
}

/**
 * With no entry, a bye reads 轮空, while an opponent not yet known stays blank.
 */
function sideToWire(match: Match, side: 'a' | 'b', entry: Entry | null) {
  if (!entry) return { [`side_${side}_name`]: isBye(match) ? '轮空' : '' };
  return {
    [`side_${side}_player_id`]: entry.id,
    [`side_${side}_name`]: playerNameOf(entry),
    [`side_${side}_affiliation`]: entry.entrant.school,
    [`side_${side}_seed`]: entry.lot.seed,
    [`side_${side}_draw_no`]: entry.lot.drawNo,
  };
}

/**
 * For the neighbouring matches, 0 means there is none, so clients need no null check.
 */
function matchToWire(match: Match) {
  const { state, players, sets, winnerSide, walkover } = progressOf(match);
  return {
    match_id: match.id,
    event_id: match.event.id,
    event_name: match.event.name,
    stage: match.stage,
    stage_label: STAGE_LABEL[match.stage],
    round: match.round,
    round_label: roundLabelOf(match),
    group_no: match.groupNo,
    seq: match.seq,
    ...sideToWire(match, 'a', players[0]),
    ...sideToWire(match, 'b', players[1]),
    set_scores: sets.map(([a, b]) => ({ a, b })),
    winner_side: winnerSide,
    walkover,
    bye: isBye(match),
    status: MATCH_STATUS[state],
    ...timeToWire(match),
    next_match_id: nextOf(match)?.id ?? 0,
    prev_match_a_id: feederOf(match.sources[0])?.id ?? 0,
    prev_match_b_id: feederOf(match.sources[1])?.id ?? 0,
  };
}

const isFinished = (match: Match) => progressOf(match).state === 'finished';

/**
 * Stays empty until somebody is placed first, even if lower places are already settled. After
 * sorting, looking at the first row is enough to tell.
 */
function ranksToWire(event: TournamentEvent) {
  const placed = entriesIn(event)
    .map((entry) => ({
      rank: placingOf(entry),
      name: playerNameOf(entry),
      affiliation: entry.entrant.school,
    }))
    .filter(({ rank }) => rank > 0 && rank <= LAST_LISTED_PLACING)
    .sort((a, b) => a.rank - b.rank);
  return placed[0]?.rank === 1 ? placed : [];
}

/**
 * No meeting means the cell where a player's row crosses their own column. An undecided match
 * gives only its id.
 */
function cellToWire(meeting?: Meeting) {
  if (!meeting) return { self_cell: true };
  const { match, won, sets, walkover } = meeting;
  if (won === null) return { match_id: match.id };
  // Sets of 6:4, 3:6 and 6:2 give 2:1, seen from the row's player. On a walkover, words take the
  // place of the score.
  const setsWon = sets.filter(([own, other]) => own > other).length;
  const score = walkover ? (won ? '对手弃赛' : '弃赛') : `${setsWon}:${sets.length - setsWon}`;
  return { match_id: match.id, score, win: won ? 1 : 2 };
}

/**
 * Columns follow the same order as rows, so the header A2 is the player tagged A2 in the second
 * row. A player who has given up gets rank 0 instead of a place.
 */
function groupToWire(event: TournamentEvent, groupNo: number) {
  const { rows } = groupOf(event, groupNo);
  const headers = rows.map((_, line) => `${groupLetter(groupNo)}${line + 1}`);
  return {
    group_no: groupNo,
    group_name: `${groupLetter(groupNo)}组`,
    rank_rule: RANK_RULE,
    headers,
    rows: rows.map(({ entry, meetings, wins, losses, place }, line) => ({
      player_id: entry.id,
      tag: headers[line],
      name: playerNameOf(entry),
      affiliation: entry.entrant.school,
      cells: rows.map((column) => cellToWire(meetings.find(({ opponent }) => opponent === column.entry))),
      wins,
      losses,
      rank: hasGivenUp(entry) ? 0 : place,
    })),
  };
}

/**
 * Matches that have no slot yet are left out of the player's list.
 */
const playerToWire = (entry: Entry) => ({
  player_id: entry.id,
  event_id: entry.event.id,
  event_name: entry.event.name,
  name: playerNameOf(entry),
  affiliation: entry.entrant.school,
  seed: entry.lot.seed,
  draw_no: entry.lot.drawNo,
  group_tag: entry.lot.groupNo ? `${groupLetter(entry.lot.groupNo)}组` : '',
  rank: placingOf(entry),
  matches: meetingsOf(entry).flatMap(({ match }) => (match.slot ? matchToWire(match) : [])),
});

/**
 * The event must belong to the tournament in the path, so an event id from another one is refused.
 */
const eventOf = (call: Call) =>
  events.need(call.int('event_id'), ({ tournament }) => tournament.id === call.int('id'));

/** The day asked for; else today, the next day of play, or the last. */
function dayOfPlay(call: Call) {
  const all = matchesOf(tournaments.need(call.int('id'))).filter(
    (match): match is Match & { slot: Slot } => match.slot !== null,
  );
  // Days are compared as they stand, so their text has to sort in order of date.
  const dates = distinct(all.map(({ slot }) => slot.day)).sort();
  // With play on the 1st and 3rd, asking on the 2nd gives the 3rd, and so does asking on the 5th.
  // Without any scheduled match the date is empty.
  const date = call.text('date') || (dates.find((day) => day >= today()) ?? dates.at(-1) ?? '');
  // The sort by seq matters to the schedule, which reads its number of rows from the last match.
  const played = all.filter(({ slot }) => slot.day === date).sort((a, b) => a.slot.seq - b.slot.seq);
  return { dates, date, played, courts: distinct(played.map(({ slot }) => slot.court)).sort() };
}

export const drawRoutes: Routes = {
  'GET /v1/platform/tournament/:id/draw'(call) {
    const event = eventOf(call);
    const all = matchesIn(event);
    // Without a stage in the request, the stage of the event's first match is shown.
    const stage = all.filter((match) => match.stage === (call.text('stage') || all[0]?.stage));
    // Defaults to the round of the first unfinished match, or to the last match's round once all
    // are finished. This relies on matches coming in order of play.
    const round = call.int('round') || (stage.find((match) => !isFinished(match)) ?? stage.at(-1))?.round;
    return {
      event_id: event.id,
      event_name: event.name,
      format_desc: event.formatDesc,
      stages: stagesToWire(event),
      rounds: all
        .filter(({ seq }) => seq === 1)
        .map((first) => ({
          stage: first.stage,
          stage_label: STAGE_LABEL[first.stage],
          round: first.round,
          round_label: roundLabelOf(first),
          count: all.filter((match) => match.stage === first.stage && match.round === first.round).length,
        })),
      matches: stage.filter((match) => match.round === round).map(matchToWire),
      ranks: ranksToWire(event),
    };
  },
  'GET /v1/platform/tournament/:id/standings'(call) {
    const event = eventOf(call);
    // Drops the group number 0, which has no letter.
    const groupNos = distinct(matchesIn(event).map(({ groupNo }) => groupNo)).filter(Boolean);
    return {
      event_id: event.id,
      event_name: event.name,
      groups: groupNos.map((no) => groupToWire(event, no)),
    };
  },
  'GET /v1/platform/tournament/match/:id': (call) => matchToWire(matches.need(call.int('id'))),

  'GET /v1/platform/tournament/:id/order'(call) {
    const { dates, date, played, courts } = dayOfPlay(call);
    // Falls back to the day's first court, or to an empty text on a day without matches.
    const court = call.text('court') || (courts[0] ?? '');
    // Any status but 'finished' asks for unfinished matches, so those under way are listed with
    // those still to come.
    const wanted = (match: Match) =>
      !call.has('status') || isFinished(match) === (call.text('status') === 'finished');
    return {
      dates,
      date,
      courts,
      court,
      matches: played.filter((match) => match.slot.court === court && wanted(match)).map(matchToWire),
      day_index: dates.indexOf(date) + 1,
      weekday_text: date && `周${'日一二三四五六'[weekdayOf(date)] ?? ''}`,
    };
  },
  'GET /v1/platform/tournament/:id/schedule'(call) {
    const { dates, date, played, courts } = dayOfPlay(call);
    // The highest seq on any court that day, which gives all columns the same length.
    const maxSeq = played.at(-1)?.slot.seq ?? 0;
    const slotToWire = (court: string, seq: number) => {
      // A court with nothing at this seq gets a filler with match_id 0, so the rows line up across
      // courts.
      const match = played.find(({ slot }) => slot.court === court && slot.seq === seq);
      return match ? matchToWire(match) : { match_id: 0, court_seq: seq };
    };
    const columns = courts.map((court) => ({
      court_no: court,
      slots: Array.from({ length: maxSeq }, (_, index) => slotToWire(court, index + 1)),
    }));
    return { dates, date, max_seq: maxSeq, columns };
  },

  'GET /v1/platform/tournament/:id/players'(call) {
    const players = entriesOf(tournaments.need(call.int('id'))).filter(isApproved);
    return {
      items: players.filter((entry) => mentions(call.text('keyword'), playerNameOf(entry))).map(playerToWire),
    };
  },
  'POST /v1/platform/tournament/players/:id/bind'(call) {
    const member = requireMember(call);
    const entry = entries.need(call.int('id'));
    // The entry must carry the member's own phone and be either unclaimed or already theirs, so
    // claiming twice is no error.
    if (entry.entrant.phone !== member.phone || (entry.playerId ?? member.id) !== member.id) {
      refuse('只能认领用本人手机号报名的选手');
    }
    entries.update(entry, { playerId: member.id });
  },
};
