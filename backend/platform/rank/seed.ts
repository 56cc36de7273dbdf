import { daysAgo } from '../../core/clock.ts';
import { TENNIS } from '../../core/sports.ts';
import { playersOf, sportOf } from '../buddy/records.ts';
import { assessLevel, LEVEL_STAGE } from './levels.ts';

/** Tennis players stand at the level that they give themselves. Every third has only just risen to it. */
export function seedLevels(): void {
  for (const memberId of playersOf(TENNIS)) {
    const { ntrp = 0, years = 0 } = sportOf(memberId, TENNIS) ?? {};
    if (years === 0) continue;
    const hasRisen = memberId % 3 === 2;
    const stage = years >= 4 ? LEVEL_STAGE.judged : LEVEL_STAGE.selfAssessed;
    daysAgo(60 + (memberId % 40), () => assessLevel(memberId, hasRisen ? ntrp - 5 : ntrp, stage));
    if (hasRisen) daysAgo(memberId % 11, () => assessLevel(memberId, ntrp, LEVEL_STAGE.judged));
  }
}
