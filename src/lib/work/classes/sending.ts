// Changes whose reply may get lost: the lists tell whether they were made.
import { sendNew, sendOnce } from '@/lib/http/sendOnce';
import * as classesApi from '@/lib/work/facades/classesApi';
import * as coursesApi from '@/lib/work/facades/coursesApi';

import type { ClassCreateBody } from './classForm';
import type { CourseBody } from './courseForm';
import { COURSE_STATE } from './labels';

/**
 * Fetches the whole class list and searches it by id. Undefined means that the class is not in
 * that list, which `sendClassRemoval` takes as proof of the removal.
 */
const findClass = async (id: number) => (await classesApi.classes()).find((row) => row.id === id);

/**
 * The new row is recognised by an exact match of its name, so the name sent must be the one that
 * the list gives back; `termsBody` trims it beforehand.
 */
export function sendNewClass(body: ClassCreateBody) {
  return sendNew(
    classesApi.classes,
    () => classesApi.createClass(body),
    (added) => added.find(({ name }) => name === body.name),
  );
}

export const sendClassStatus = (id: number, status: number) =>
  sendOnce(
    () => classesApi.updateClass(id, { status }),
    async () => (await findClass(id))?.status === status,
  );

export const sendClassRemoval = (id: number) =>
  sendOnce(
    () => classesApi.removeClass(id),
    async () => !(await findClass(id)),
  );

export function sendNewCourse(body: CourseBody) {
  return sendNew(
    () => coursesApi.courses(),
    () => coursesApi.createCourse(body),
    (added) => added.find(({ name }) => name === body.name),
  );
}

/**
 * Unlike a class, a removed course is not proved by its absence: it has to appear in the list of
 * deleted courses.
 */
export const sendCourseRemoval = (id: number) =>
  sendOnce(
    () => coursesApi.removeCourse(id),
    async () => (await coursesApi.courses(COURSE_STATE.deleted)).some((course) => course.id === id),
  );
