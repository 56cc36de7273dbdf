// Changes whose reply may get lost: the lists tell whether they were made.
import { sendOnce, watchList } from '@/lib/http/sendOnce';
import * as classesApi from '@/lib/work/facades/classesApi';
import * as coursesApi from '@/lib/work/facades/coursesApi';

import type { ClassCreateBody } from './classForm';
import type { CourseBody } from './courseForm';
import { COURSE_STATE } from './labels';

const findClass = async (id: number) => (await classesApi.list()).find((row) => row.id === id);

export async function sendNewClass(body: ClassCreateBody) {
  const findNew = await watchList(classesApi.list);
  return sendOnce(classesApi.create(body), () => findNew(({ name }) => name === body.name));
}

export const sendClassStatus = (id: number, status: number) =>
  sendOnce(classesApi.update(id, { status }), async () => (await findClass(id))?.status === status);

export const sendClassRemoval = (id: number) =>
  sendOnce(classesApi.remove(id), async () => !(await findClass(id)));

export async function sendNewCourse(body: CourseBody) {
  const findNew = await watchList(() => coursesApi.list());
  return sendOnce(coursesApi.create(body), () => findNew(({ name }) => name === body.name));
}

export const sendCourseRemoval = (id: number) =>
  sendOnce(coursesApi.remove(id), async () =>
    (await coursesApi.list(COURSE_STATE.deleted)).some((course) => course.id === id),
  );
