/*
 * Pairs the route patterns of the tournament screens with the person who opens them and the
 * parameters they need. The ids are taken from the backend's cast rather than written here.
 */
import { PEOPLE } from '../../backend/core/cast.ts';
import { EVENT, TOURNAMENT } from '../../backend/platform/tournament/cast.ts';
import type { Screens } from '../testing/examples.ts';

/**
 * Shared by all entries below, so changing it changes who opens the whole table.
 */
const as = PEOPLE.regular;

/**
 * The organize routes take an `id` although their paths have no `[id]` segment, and `event_id` is
 * likewise an extra parameter.
 */
export const SCREENS: Screens = {
  '/tournament': { as },
  '/tournament/[id]': { as, params: { id: TOURNAMENT.open } },
  '/tournament/[id]/draw': { as, params: { id: TOURNAMENT.ongoing } },
  '/tournament/[id]/entry': { as, params: { id: TOURNAMENT.open, event_id: EVENT.mixed } },
  '/tournament/[id]/order': { as, params: { id: TOURNAMENT.ongoing } },
  '/tournament/[id]/partners': { as, params: { id: TOURNAMENT.open } },
  '/tournament/[id]/players': { as, params: { id: TOURNAMENT.ongoing } },
  '/tournament/[id]/schedule': { as, params: { id: TOURNAMENT.ongoing } },
  '/tournament/[id]/signup': { as, params: { id: TOURNAMENT.open } },
  '/tournament/calendar': { as },
  '/tournament/entrants': { as },
  '/tournament/my': { as },
  '/tournament/organize': { as },
  '/tournament/organize/edit': { as, params: { id: TOURNAMENT.regulars } },
  '/tournament/organize/entries': { as, params: { id: TOURNAMENT.regulars } },
};
