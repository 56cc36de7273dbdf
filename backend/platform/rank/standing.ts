/*
 * Sums up a member's current level and match record, for the boards, the member's own card and the
 * survey.
 */
import { sumOf } from '../../core/sums.ts';
import { careerOf, playedBy, type Played } from '../athlete/career.ts';
import { LEVEL_STAGE, levelOf } from './levels.ts';

const CALIBRATING_MATCHES = 3;

export function tally(played: Played[]) {
  const wins = played.filter(({ won }) => won).length;
  // Dividing by 1 when there are no matches gives 0 and not NaN. Two wins in three matches are 67.
  return { matches: played.length, wins, winRate: Math.round((wins * 100) / (played.length || 1)) };
}

/** A member's level (0 for none) and record. The first matches played at a level confirm it. */
export function standingOf(memberId: number) {
  const { level = 0, stage = 0, at = Infinity } = levelOf(memberId) ?? {};
  const played = playedBy(memberId);
  // Only matches after the latest assessment count, so a new one starts the count again. Without
  // an assessment `at` is Infinity, no match is later and the stage stays 0.
  const isCalibrated = played.filter((match) => match.at > at).length >= CALIBRATING_MATCHES;
  return {
    level,
    stage: isCalibrated ? LEVEL_STAGE.calibrated : stage,
    points: sumOf(careerOf(memberId).results, ({ points }) => points),
    played: played.length,
    winRate: tally(played).winRate,
  };
}
