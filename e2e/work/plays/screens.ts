import { PEOPLE, STORE } from '../../../backend/core/cast.ts';
import { today } from '../../../backend/core/clock.ts';
import { PLAY, PLAY_ENROLLMENT } from '../../../backend/work/plays/cast.ts';
import type { Screens } from '../../testing/examples.ts';

const { academic, advisor, manager } = PEOPLE;
const inTwoDays = { date: today(2), stadiumId: STORE.chaoyang };

export const SCREENS: Screens = {
  '/work/sales/plays': { as: manager },
  '/work/sales/play-detail': { as: academic, params: { id: PLAY.queued, ...inTwoDays } },
  '/work/sales/play-book': { as: advisor, params: { id: PLAY.queued, ...inTwoDays } },
  '/work/sales/play-order': {
    as: academic,
    params: { id: PLAY_ENROLLMENT.online, playId: PLAY.queued, ...inTwoDays },
  },
  '/work/sales/play-orders': { as: academic },
  '/work/sales/play-waitlist': { as: academic },
  '/work/store/play-new': { as: manager },
  '/work/store/play-edit': {
    as: manager,
    params: { id: PLAY.empty, date: today(6), stadiumId: STORE.chaoyang },
  },
};
