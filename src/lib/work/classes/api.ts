import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { isRecord, num, parseNamed, record, records } from '@/lib/read/fields';
import type { PageQuery, RangeQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';
import { schedules } from '@/lib/work/plans/api';
import type { TeachingPlan } from '@/lib/work/plans/types';

import type { ClassCreateBody, ClassUpdateBody, ConflictQuery } from './classForm';
import type { CourseBody } from './courseForm';
import {
  normalizeClassRow,
  normalizeCourseRow,
  parseClassTask,
  parseOrderResult,
  parseSubscription,
} from './types';

const PLANS_PER_PAGE = 100;

/** A class day was opened, enrolled or cancelled. */
export const tasksChanged = createSignal();

/** Without a status, those in every state. The rows lack the long description. */
export const courses = (status?: number | null) =>
  workHttp.getAll('/api/courses', normalizeCourseRow, { lite: 1, status });

export const activeCourses = () => courses(1);

export async function course(id: number) {
  const reply = await workHttp.get(`/api/courses/${id}`);
  return isRecord(reply) ? normalizeCourseRow(reply) : null;
}

export const createCourse = (body: CourseBody) =>
  workHttp.post('/api/courses', body, seenOn('course-manage'));

export const updateCourse = (id: number, body: Partial<CourseBody>) =>
  workHttp.patch(`/api/courses/${id}`, body);

export const removeCourse = (id: number) => workHttp.del(`/api/courses/${id}`);

export const restoreCourse = (id: number) =>
  workHttp.post(`/api/courses/${id}/restore`, {}, { repeatable: true, sets: `/api/courses/${id}` });

export const classes = () => workHttp.getAll('/api/classes', normalizeClassRow);

export const createClass = async (body: ClassCreateBody) =>
  parseNamed(record(await workHttp.post('/api/classes', body, seenOn('classes'))));

export const updateClass = (id: number, body: ClassUpdateBody | { status: number }) =>
  workHttp.patch(`/api/classes/${id}`, body);

export const removeClass = (id: number) => workHttp.del(`/api/classes/${id}`);

export const classTasks = (classId: number) =>
  workHttp.getAll('/api/classes/tasks', parseClassTask, { classId });

export const tasksPage = (query: RangeQuery & PageQuery & { status?: string }) =>
  workHttp.getList('/api/classes/tasks', parseClassTask, query);

const setsTask = (id: number) => ({ repeatable: true, sets: `class day ${id}` });

export async function openTask(id: number) {
  const reply = await workHttp.post(`/api/classes/tasks/${id}/open`, {}, setsTask(id));
  return { scheduleId: num(record(reply).scheduleId) };
}

/** Its answer counts only those whom this very request enrolled. */
export const orderTask = async (id: number) =>
  parseOrderResult(
    record(
      await workHttp.post(
        `/api/classes/tasks/${id}/order`,
        {},
        { repeatable: 'by hand', ...seenOn('class-tasks', 'classes') },
      ),
    ),
  );

export const cancelTask = (id: number) => workHttp.post(`/api/classes/tasks/${id}/cancel`, {}, setsTask(id));

/** The active ones; without a class, those of every class. */
export const subscriptions = (classId?: number) =>
  workHttp.getAll('/api/class-subscriptions', parseSubscription, { classId, status: 1 });

/** The coaches who already teach at that time. */
export async function coachConflicts(query: ConflictQuery) {
  const reply = await workHttp.ask('/api/schedules/coach-recommendations', query);
  return records(record(reply).candidates).flatMap(({ id, conflict }) => (conflict ? num(id) : []));
}

/** Every plan of the class, the latest first. */
export async function classSchedules(classId: number): Promise<TeachingPlan[]> {
  const plans: TeachingPlan[] = [];
  for (let page = 1; ; page += 1) {
    const { list, total } = await schedules({ classId: String(classId), page, pageSize: PLANS_PER_PAGE });
    plans.push(...list);
    if (list.length === 0 || plans.length >= total) break;
  }
  return plans.sort((a, b) => b.date.localeCompare(a.date) || b.startMin - a.startMin);
}
