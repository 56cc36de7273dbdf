import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../support/examples.ts';

export const SCREENS: Screens = {
  '/work': { as: PEOPLE.manager },
  '/work/common-menu': { as: PEOPLE.owner },
  '/work/me': { as: PEOPLE.coach },
  '/work/notifications': { as: PEOPLE.advisor },
};
