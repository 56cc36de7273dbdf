import { records, type Raw } from '@/lib/read/fields';

import type {
  CourtColumn,
  DrawRank,
  DrawRound,
  SetScore,
  StandingCell,
  StandingGroup,
  StandingRow,
  TournamentDraw,
  TournamentMatch,
  TournamentOrderOfPlay,
  TournamentPlayer,
  TournamentSchedule,
  TournamentStandings,
} from './drawTypes';
import { asNumber, asText, asTexts, parseStage } from './parse';

const parseSet = (raw: Raw): SetScore => ({
  a: asNumber(raw.a),
  b: asNumber(raw.b),
});

export const parseMatch = (raw: Raw): TournamentMatch => ({
  matchId: asNumber(raw.match_id),
  eventId: asNumber(raw.event_id),
  eventName: asText(raw.event_name),
  stage: asText(raw.stage),
  stageLabel: asText(raw.stage_label),
  round: asNumber(raw.round),
  roundLabel: asText(raw.round_label),
  groupNo: asNumber(raw.group_no),
  seq: asNumber(raw.seq),
  sideAPlayerId: asNumber(raw.side_a_player_id),
  sideBPlayerId: asNumber(raw.side_b_player_id),
  sideAName: asText(raw.side_a_name),
  sideBName: asText(raw.side_b_name),
  sideAAffiliation: asText(raw.side_a_affiliation),
  sideBAffiliation: asText(raw.side_b_affiliation),
  sideASeed: asNumber(raw.side_a_seed),
  sideBSeed: asNumber(raw.side_b_seed),
  sideADrawNo: asNumber(raw.side_a_draw_no),
  sideBDrawNo: asNumber(raw.side_b_draw_no),
  setScores: records(raw.set_scores).map(parseSet),
  winnerSide: asNumber(raw.winner_side),
  walkover: asNumber(raw.walkover),
  bye: Boolean(raw.bye),
  status: asNumber(raw.status),
  matchDate: asText(raw.match_date),
  courtNo: asText(raw.court_no),
  courtSeq: asNumber(raw.court_seq),
  startAt: asText(raw.start_at),
  notBefore: asText(raw.not_before),
  followsPrev: Boolean(raw.follows_prev),
  nextMatchId: asNumber(raw.next_match_id),
  prevMatchAId: asNumber(raw.prev_match_a_id),
  prevMatchBId: asNumber(raw.prev_match_b_id),
});

const parseRound = (raw: Raw): DrawRound => ({
  stage: asText(raw.stage),
  stageLabel: asText(raw.stage_label),
  round: asNumber(raw.round),
  roundLabel: asText(raw.round_label),
  count: asNumber(raw.count),
});

const parseRank = (raw: Raw): DrawRank => ({
  rank: asNumber(raw.rank),
  name: asText(raw.name),
  affiliation: asText(raw.affiliation),
});

export const parseDraw = (raw: Raw): TournamentDraw => ({
  eventId: asNumber(raw.event_id),
  eventName: asText(raw.event_name),
  formatDesc: asText(raw.format_desc),
  stages: records(raw.stages).map(parseStage),
  rounds: records(raw.rounds).map(parseRound),
  matches: records(raw.matches).map(parseMatch),
  ranks: records(raw.ranks).map(parseRank),
});

const parseCell = (raw: Raw): StandingCell => ({
  score: asText(raw.score),
  win: asNumber(raw.win),
  matchId: asNumber(raw.match_id),
  selfCell: Boolean(raw.self_cell),
});

const parseRow = (raw: Raw): StandingRow => ({
  playerId: asNumber(raw.player_id),
  tag: asText(raw.tag),
  name: asText(raw.name),
  affiliation: asText(raw.affiliation),
  cells: records(raw.cells).map(parseCell),
  wins: asNumber(raw.wins),
  losses: asNumber(raw.losses),
  rank: asNumber(raw.rank),
});

const parseGroup = (raw: Raw): StandingGroup => ({
  groupNo: asNumber(raw.group_no),
  groupName: asText(raw.group_name),
  rankRule: asText(raw.rank_rule),
  headers: asTexts(raw.headers),
  rows: records(raw.rows).map(parseRow),
});

export const parseStandings = (raw: Raw): TournamentStandings => ({
  eventId: asNumber(raw.event_id),
  eventName: asText(raw.event_name),
  groups: records(raw.groups).map(parseGroup),
});

export const parseOrderOfPlay = (raw: Raw): TournamentOrderOfPlay => ({
  dates: asTexts(raw.dates),
  date: asText(raw.date),
  courts: asTexts(raw.courts),
  court: asText(raw.court),
  matches: records(raw.matches).map(parseMatch),
  dayIndex: asNumber(raw.day_index),
  weekdayText: asText(raw.weekday_text),
});

const parseColumn = (raw: Raw): CourtColumn => ({
  courtNo: asText(raw.court_no),
  slots: records(raw.slots).map(parseMatch),
});

export const parseSchedule = (raw: Raw): TournamentSchedule => ({
  dates: asTexts(raw.dates),
  date: asText(raw.date),
  maxSeq: asNumber(raw.max_seq),
  columns: records(raw.columns).map(parseColumn),
});

export const parsePlayer = (raw: Raw): TournamentPlayer => ({
  playerId: asNumber(raw.player_id),
  eventId: asNumber(raw.event_id),
  eventName: asText(raw.event_name),
  name: asText(raw.name),
  affiliation: asText(raw.affiliation),
  seed: asNumber(raw.seed),
  drawNo: asNumber(raw.draw_no),
  groupTag: asText(raw.group_tag),
  rank: asNumber(raw.rank),
  matches: records(raw.matches).map(parseMatch),
});
