import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { levelOf, levelText } from './levels.ts';
import { seedLevels } from './seed.ts';
import { surveyRoutes } from './survey.ts';

export const rank: Subject = {
  seed: seedLevels,
  routes: {
    ...surveyRoutes,

    'GET /v1/platform/tournament/level/me'(call) {
      const standing = levelOf(requireMember(call).id);
      return { level: standing ? levelText(standing.level) : '', level_stage: standing?.stage ?? 0 };
    },
  },
};
