/*
 * Maps the community routes to who opens them and to the parameters they need. An id fills the
 * path of a member's page, while a post takes it as a query.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import { POST } from '../../backend/platform/community/cast.ts';
import type { Screens } from '../testing/examples.ts';

export const SCREENS: Screens = {
  '/discover': { as: PEOPLE.regular },
  '/post': { as: PEOPLE.regular, params: { id: POST.nightGame } },
  '/member/[id]': { as: PEOPLE.regular, params: { id: 108 } },
  '/search': { as: null, params: { q: '网球' } },
  '/publish': { as: PEOPLE.regular },
  '/drafts': { as: PEOPLE.regular },
  '/my-posts': { as: PEOPLE.regular },
};
