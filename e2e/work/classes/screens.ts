/*
 * Lists seven course and class routes of the store, all opened as the manager; the pages about a
 * single course or class also get its id, while the lists need no parameters.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { COURSE } from '../../../backend/platform/course/cast.ts';
import { CLASS } from '../../../backend/work/classes/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const as = PEOPLE.manager;

export const SCREENS: Screens = {
  '/work/store/courses': { as },
  '/work/store/course-detail': { as, params: { id: COURSE.beginners } },
  '/work/store/course-edit': { as, params: { id: COURSE.beginners } },
  '/work/store/classes': { as },
  '/work/store/class-detail': { as, params: { id: CLASS.intensive.id } },
  '/work/store/class-edit': { as, params: { id: CLASS.intensive.id } },
  '/work/store/class-tasks': { as },
};
