/*
 * Joins the route tables of the survey and the boards into one subject and seeds levels and likes.
 * Were two tables to share a route, the one spread later would win.
 */
import type { Subject } from '../../http/subject.ts';
import { levelBoardRoutes } from './levelBoards.ts';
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
    ...levelBoardRoutes,
  },
};
