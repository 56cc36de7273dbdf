/*
 * Lists head office's finance and profit screens by address, each with the person it is opened as.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/hq/finance': { as: PEOPLE.finance },
  '/work/hq/member-spend': { as: PEOPLE.owner },
  '/work/hq/membership-fees': { as: PEOPLE.finance },
  '/work/store/store-profit': { as: PEOPLE.owner },
};
