import { PEOPLE, STORE } from '../../backend/core/cast.ts';
import { MEMBER_PLAY, STORE_PLAY } from '../../backend/platform/groupplay/cast.ts';
import type { Screens } from '../testing/examples.ts';

const as = PEOPLE.regular;

export const SCREENS: Screens = {
  '/ai/group': { as },
  '/ai/match': { as },
  '/ai/match-search': { as },
  '/groupplay/[id]': { as, params: { id: STORE_PLAY.open, sid: STORE.chaoyang } },
  '/usergroup': { as },
  '/usergroup/[id]': { as, params: { id: MEMBER_PLAY.regularsOwn } },
};
