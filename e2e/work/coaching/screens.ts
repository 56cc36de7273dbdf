/*
 * Lists five coaching routes, opened as the coach except for the reviews, which the manager opens;
 * the single growth record also needs an id.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { GROWTH } from '../../../backend/work/coaching/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/coach/coach-stats': { as: PEOPLE.coach },
  '/work/coach/review': { as: PEOPLE.coach },
  '/work/coach/growth': { as: PEOPLE.coach },
  '/work/coach/growth/[id]': { as: PEOPLE.coach, params: { id: GROWTH.submitted } },
  '/work/coach/reviews': { as: PEOPLE.manager },
};
