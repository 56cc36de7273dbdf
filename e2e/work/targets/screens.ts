import { PEOPLE } from '../../../backend/core/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/store/sales-targets': { as: PEOPLE.manager },
  '/work/hq/store-targets': { as: PEOPLE.owner },
  '/work/performance-targets': { as: PEOPLE.owner },
};
