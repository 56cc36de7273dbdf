/*
 * Bundles the seed, the four route tables and a lever that fills a week into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { fillWeek } from './busyWeek.ts';
import { enrollmentRoutes } from './enrollmentRoutes.ts';
import { formRoutes } from './formRoutes.ts';
import { planRoutes } from './planRoutes.ts';
import { recordRoutes } from './recordRoutes.ts';
import { seed } from './seed.ts';

/**
 * If two tables held the same route, the later one would win.
 */
export const workPlans: Subject = {
  seed,
  routes: { ...enrollmentRoutes, ...planRoutes, ...formRoutes, ...recordRoutes },
  levers: {
    'week-fills-with-plans': {
      about: '朝阳公园店 plans 150 lessons for the seven days from `monday` on.',
      pull: (input) => fillWeek(input.text('monday')),
    },
  },
};
