/*
 * Pairs the writing routes for HR cases with one person under `by` and another under `notBy`.
 * Actions and attachments use the same transfer case.
 */
import { PEOPLE } from '../../../core/cast.ts';
import { staffOf } from '../../../core/staff.ts';
import type { Guards } from '../../../testing/guards.ts';
import { HR_CASE } from '../cast.ts';

const { hr, manager, coach } = PEOPLE;
const id = HR_CASE.transfer;

export const GUARDS: Guards = {
  'POST /api/hr/cases': { by: hr, notBy: manager, values: { staffId: staffOf(coach).id } },
  'POST /api/hr/cases/:id/actions': { by: hr, notBy: manager, values: { id, action: 'apply' } },
  'POST /api/hr/cases/:id/attachments': { by: hr, notBy: coach, values: { id } },
};
