import type { TournamentStage } from './types';

/** The games of each side. */
export interface SetScore {
  a: number;
  b: number;
}

/** An id, a seed or a number of 0 is none. A side that is still open has no name. */
export interface TournamentMatch {
  matchId: number;
  eventId: number;
  eventName: string;
  stage: string;
  stageLabel: string;
  round: number;
  roundLabel: string;
  groupNo: number;
  seq: number;
  sideAPlayerId: number;
  sideBPlayerId: number;
  sideAName: string;
  sideBName: string;
  sideAAffiliation: string;
  sideBAffiliation: string;
  sideASeed: number;
  sideBSeed: number;
  sideADrawNo: number;
  sideBDrawNo: number;
  setScores: SetScore[];
  /** 1 side A, 2 side B */
  winnerSide: number;
  /** The side that withdrew. */
  walkover: number;
  bye: boolean;
  status: number;
  matchDate: string;
  courtNo: string;
  /** Its place in its court's day. */
  courtSeq: number;
  /** "YYYY-MM-DD HH:MM:SS" */
  startAt: string;
  notBefore: string;
  followsPrev: boolean;
  nextMatchId: number;
  prevMatchAId: number;
  prevMatchBId: number;
}

export interface DrawRound {
  stage: string;
  stageLabel: string;
  round: number;
  roundLabel: string;
  count: number;
}

export interface DrawRank {
  rank: number;
  name: string;
  affiliation: string;
}

export interface TournamentDraw {
  eventId: number;
  eventName: string;
  formatDesc: string;
  stages: TournamentStage[];
  /** Of every stage. */
  rounds: DrawRound[];
  /** Of the round asked for. */
  matches: TournamentMatch[];
  ranks: DrawRank[];
}

export interface StandingCell {
  score: string;
  /** 1 the row's player won, 2 lost */
  win: number;
  matchId: number;
  selfCell: boolean;
}

export interface StandingRow {
  playerId: number;
  tag: string;
  name: string;
  affiliation: string;
  cells: StandingCell[];
  wins: number;
  losses: number;
  rank: number;
}

export interface StandingGroup {
  groupNo: number;
  groupName: string;
  rankRule: string;
  headers: string[];
  rows: StandingRow[];
}

export interface TournamentStandings {
  eventId: number;
  eventName: string;
  groups: StandingGroup[];
}

/** One day on one court. The backend picks either when none is asked for. */
export interface TournamentOrderOfPlay {
  dates: string[];
  date: string;
  courts: string[];
  court: string;
  matches: TournamentMatch[];
  dayIndex: number;
  weekdayText: string;
}

export interface CourtColumn {
  courtNo: string;
  /** One without a match id is empty. */
  slots: TournamentMatch[];
}

export interface TournamentSchedule {
  dates: string[];
  date: string;
  maxSeq: number;
  columns: CourtColumn[];
}

export interface TournamentPlayer {
  playerId: number;
  eventId: number;
  eventName: string;
  name: string;
  affiliation: string;
  seed: number;
  drawNo: number;
  groupTag: string;
  rank: number;
  matches: TournamentMatch[];
}
