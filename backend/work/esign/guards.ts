/*
 * Pairs each of two writing routes with someone allowed to call it, someone who is not, and a
 * seeded id.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { CONTRACT, TEMPLATE } from './cast.ts';

const { coach, manager, owner } = PEOPLE;

export const GUARDS: Guards = {
  'PATCH /api/esign/templates/:id': { by: owner, notBy: manager, values: { id: TEMPLATE.junior } },
  'POST /api/esign/contracts/:id/sign': { by: manager, notBy: coach, values: { id: CONTRACT.toSeal } },
};
