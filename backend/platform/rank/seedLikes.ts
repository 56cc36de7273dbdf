import { CROWD } from '../../core/cast.ts';
import { currentPeriod, toggleRankLike } from './sportRank.ts';

/** The crowd has cheered each other on: more over the month than in this week. */
export function seedRankLikes(): void {
  for (const [type, most] of Object.entries({ month: 13, week: 5 })) {
    const period = currentPeriod(type).name;
    for (const { id } of CROWD) {
      const fans = CROWD.filter((fan) => fan.id !== id).slice(0, (id * 7) % most);
      for (const fan of fans) toggleRankLike(period, fan.id, id);
    }
  }
}
