/*
 * Names for each route somebody who may call it and somebody who may not, with the values that the
 * call needs.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { COURSE } from '../../platform/course/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { CLASS } from './cast.ts';

const { manager, academic, advisor, configured } = PEOPLE;

/**
 * The academic stands on both sides: refused for changes to courses and classes, but allowed to
 * handle the tasks below.
 */
const managing = { by: manager, notBy: academic };
const course = { ...managing, values: { id: COURSE.taster } };
const fixedClass = { ...managing, values: { id: CLASS.stopped.id } };
const task = { by: academic, notBy: advisor, values: { id: 1 } };
/**
 * Classes and recommendations read a single `stadiumId`, whereas a course takes the list
 * `stadiumIds`.
 */
const inStore = { stadiumId: STORE.chaoyang };

export const GUARDS: Guards = {
  'POST /api/courses': { ...managing, values: { stadiumIds: [STORE.chaoyang] } },
  'PATCH /api/courses/:id': course,
  'DELETE /api/courses/:id': course,
  'POST /api/courses/:id/restore': course,
  'POST /api/classes': { ...managing, values: inStore },
  'PATCH /api/classes/:id': fixedClass,
  'DELETE /api/classes/:id': fixedClass,
  'POST /api/classes/tasks/:id/open': task,
  'POST /api/classes/tasks/:id/order': task,
  'POST /api/classes/tasks/:id/cancel': task,
  'POST /api/schedules/coach-recommendations': { by: manager, notBy: configured, values: inStore },
};
