/*
 * Reshapes match and round records for display. A match holds its two sides in parallel A and B
 * fields; here they become two objects of one shape, so that one piece of code can draw either.
 * Rounds are reduced to one per stage.
 */
import type { DrawRound, TournamentMatch } from './drawTypes';
import { MatchStatus } from './types';

export interface MatchSide {
  playerId: number;
  name: string;
  affiliation: string;
  seed: number;
  drawNo: number;
  /** Its games, set by set. */
  scores: number[];
  won: boolean;
  /** The other side won. */
  dim: boolean;
}

/**
 * Side A comes first. While winnerSide is neither 1 nor 2, `won` and `dim` are false for both
 * sides, so neither stands out.
 */
export const sidesOf = (match: TournamentMatch): [MatchSide, MatchSide] => [
  {
    playerId: match.sideAPlayerId,
    name: match.sideAName,
    affiliation: match.sideAAffiliation,
    seed: match.sideASeed,
    drawNo: match.sideADrawNo,
    scores: match.setScores.map(({ a }) => a),
    won: match.winnerSide === 1,
    dim: match.winnerSide === 2,
  },
  {
    playerId: match.sideBPlayerId,
    name: match.sideBName,
    affiliation: match.sideBAffiliation,
    seed: match.sideBSeed,
    drawNo: match.sideBDrawNo,
    scores: match.setScores.map(({ b }) => b),
    won: match.winnerSide === 2,
    dim: match.winnerSide === 1,
  },
];

export const isLive = ({ status }: TournamentMatch) => status === MatchStatus.Ongoing;

/** Each stage, represented by its first round. */
export const stagesOf = (rounds: readonly DrawRound[]) =>
  rounds.filter((round) => round === rounds.find(({ stage }) => stage === round.stage));
