import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { levelOf, levelText } from './levels.ts';
import { seedLevels } from './seed.ts';
import { seedRankLikes } from './seedLikes.ts';
import { sportRankRoutes } from './sportRank.ts';
import { surveyRoutes } from './survey.ts';
import { venueBoardRoutes } from './venueBoards.ts';

export const rank: Subject = {
  seed() {
    seedLevels();
    seedRankLikes();
  },
  routes: {
    ...surveyRoutes,
    ...venueBoardRoutes,
    ...sportRankRoutes,

    'GET /v1/platform/tournament/level/me'(call) {
      const standing = levelOf(requireMember(call).id);
      return { level: standing ? levelText(standing.level) : '', level_stage: standing?.stage ?? 0 };
    },
  },
};
