/*
 * Maps each planning screen of the work app to the account that opens it and, where one is needed,
 * the plan it shows.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { PLAN } from '../../../backend/work/plans/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { academic, advisor, coach } = PEOPLE;

/**
 * `params` fills the `[id]` in a path; `schedule-edit` has no such slot, and the walks pass its id
 * in the query.
 */
export const SCREENS: Screens = {
  '/work/coach/schedules': { as: coach },
  '/work/sales/schedules': { as: advisor },
  '/work/store/schedules': { as: academic },
  '/work/coach/schedule/[id]': { as: coach, params: { id: PLAN.camp } },
  '/work/sales/schedule/[id]': { as: advisor, params: { id: PLAN.completed } },
  '/work/store/schedule/[id]': { as: academic, params: { id: PLAN.awaited } },
  '/work/store/schedule-new': { as: academic },
  '/work/store/schedule-edit': { as: academic, params: { id: PLAN.short } },
  '/work/store/schedule-calendar': { as: academic },
  '/work/store/lesson-records': { as: academic },
  '/work/store/waitlist': { as: academic },
};
