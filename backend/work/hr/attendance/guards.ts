/*
 * Declares that HR may settle a shift's attendance and a manager may not.
 */
import { PEOPLE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { SHIFT } from '../cast.ts';

export const GUARDS: Guards = {
  'POST /api/hr/attendance/:id': { by: PEOPLE.hr, notBy: PEOPLE.manager, values: { id: SHIFT.late } },
};
