/*
 * Lists, for write routes under /api/schedules, one person named as `by`, another as `notBy`, and
 * the ids that fill in the request. Most routes share one of four entries. Where a route needs
 * another person or other ids, it spreads the shared entry and replaces just that field.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { lessons } from '../../platform/course/records.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import type { Guards } from '../../testing/guards.ts';
import { PLAN, STUDENT } from './cast.ts';

const { academic, advisor, coach } = PEOPLE;

/**
 * Looked up while the module loads, so the completed lesson must be on record by then. If nobody
 * is enrolled in it, `id` becomes undefined and the failure shows up only where the id is used.
 */
const seat = { id: enrolledIn(lessons.need(PLAN.completed))[0]?.id };

const teaching = { by: coach, notBy: advisor, values: { id: PLAN.completed } };
const managing = { by: academic, notBy: coach, values: { id: PLAN.completed } };
const serving = { by: advisor, notBy: coach, values: seat };
const planning = { by: academic, notBy: advisor, values: { stadiumId: STORE.chaoyang } };

export const GUARDS: Guards = {
  'POST /api/schedules': planning,
  'POST /api/schedules/copy-week': { ...planning, notBy: coach },
  'PATCH /api/schedules/:id': managing,
  'POST /api/schedules/:id/copy': managing,
  'POST /api/schedules/:id/cancel': managing,
  'POST /api/schedules/:id/status': teaching,
  'POST /api/schedules/:id/batch-sign': teaching,
  'POST /api/schedules/:id/enroll': {
    ...serving,
    values: { id: PLAN.cancelled, memberId: STUDENT.seated.id },
  },
  'POST /api/schedules/enrollments/:id/sign': { ...teaching, values: seat },
  'POST /api/schedules/enrollments/:id/cancel': serving,
  'POST /api/schedules/enrollments/:id/cancel-request': serving,
  'POST /api/schedules/enrollments/:id/transfer': serving,
  'POST /api/schedules/enrollments/:id/transfer-cancel': serving,
};
