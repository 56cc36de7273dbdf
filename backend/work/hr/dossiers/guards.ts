import { PEOPLE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';

/** 晨光体育's academic affairs, the sixth to be hired. */
const EMPLOYEE = 506;

export const GUARDS: Guards = {
  'PATCH /api/hr/employees/:id/tags': { by: PEOPLE.hr, notBy: PEOPLE.manager, values: { id: EMPLOYEE } },
};
