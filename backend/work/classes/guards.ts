import { PEOPLE, STORE } from '../../core/cast.ts';
import { COURSE } from '../../platform/course/cast.ts';
import type { Guards } from '../../testing/guards.ts';

const { manager, academic } = PEOPLE;

const managing = { by: manager, notBy: academic };
const course = { ...managing, values: { id: COURSE.taster } };

export const GUARDS: Guards = {
  'POST /api/courses': { ...managing, values: { stadiumIds: [STORE.chaoyang] } },
  'PATCH /api/courses/:id': course,
  'DELETE /api/courses/:id': course,
  'POST /api/courses/:id/restore': course,
};
