/*
 * Lists for two card routes who should be let in, who should be turned away, and the values to
 * call them with.
 */
import { PEOPLE } from '../../core/cast.ts';
import { CARD } from '../../platform/cards/cast.ts';
import type { Guards } from '../../testing/guards.ts';

const { manager, coach, advisor } = PEOPLE;

export const GUARDS: Guards = {
  'POST /api/cards/operations': { by: manager, notBy: coach, values: { type: 'limit', cardId: CARD.gold } },
  'POST /api/cards/member-cards/:id/switch': { by: manager, notBy: advisor, values: { id: CARD.gold } },
};
