/*
 * Names, for each posting route of HR notices, the person it answers to, one it turns away, and
 * the ids the call carries.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { HR_NOTICE } from '../cast.ts';

const byHr = { by: PEOPLE.hr, notBy: PEOPLE.manager };

export const GUARDS: Guards = {
  'POST /api/hr/notices': { ...byHr, values: { stadiumIds: [STORE.chaoyang] } },
  'POST /api/hr/notices/:id/remind': { ...byHr, values: { id: HR_NOTICE.checkUp } },
  'POST /api/hr/notices/draft': { ...byHr, values: {}, anyBusiness: true },
};
