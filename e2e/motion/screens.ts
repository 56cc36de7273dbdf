/*
 * Lists the motion routes with the member who opens them and, for the report and the questions,
 * the id of the latest analysis.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import { ANALYSIS } from '../../backend/platform/motion/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/motion': { as: PEOPLE.regular },
  '/motion/[id]': { as: PEOPLE.regular, params: { id: ANALYSIS.latest } },
  '/motion/ask': { as: PEOPLE.regular, params: { id: ANALYSIS.latest } },
  '/motion/growth': { as: PEOPLE.regular },
  '/motion/new': { as: PEOPLE.regular },
  '/motion/profiles': { as: PEOPLE.regular },
};
