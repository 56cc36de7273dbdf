// Changes whose reply may get lost: the lists tell whether they were made.
import { sendOnce } from '@/lib/http/sendOnce';
import * as classesApi from '@/lib/work/facades/classesApi';
import * as coursesApi from '@/lib/work/facades/coursesApi';

import type { ClassCreateBody } from './classForm';
import type { CourseBody } from './courseForm';
import { COURSE_STATE } from './labels';

const findClass = async (id: number) => (await classesApi.list()).find((row) => row.id === id);

export const sendNewClass = (body: ClassCreateBody) =>
  sendOnce(classesApi.create(body), async () =>
    (await classesApi.list()).findLast(
      ({ name, stadiumId, startDate, startMin }) =>
        name === body.name &&
        stadiumId === body.stadiumId &&
        startDate === body.startDate &&
        startMin === body.startMin,
    ),
  );

export const sendClassStatus = (id: number, status: number) =>
  sendOnce(classesApi.update(id, { status }), async () => (await findClass(id))?.status === status);

export const sendClassRemoval = (id: number) =>
  sendOnce(classesApi.remove(id), async () => !(await findClass(id)));

export const sendNewCourse = (body: CourseBody) =>
  sendOnce(coursesApi.create(body), async () =>
    (await coursesApi.list()).some(
      ({ name, status, stadiumIds, courseCount, price }) =>
        status !== COURSE_STATE.deleted &&
        name === body.name &&
        courseCount === body.courseCount &&
        price === body.price &&
        body.stadiumIds?.some((id) => stadiumIds.includes(id)),
    ),
  );

export const sendCourseRemoval = (id: number) =>
  sendOnce(coursesApi.remove(id), async () =>
    (await coursesApi.list(COURSE_STATE.deleted)).some((course) => course.id === id),
  );
