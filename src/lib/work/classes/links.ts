import { hasRoute } from '@/lib/navigation/routes';

import type { NextTask } from './tasks';

export const CLASS_TASKS = '/work/store/class-tasks';
export const NEW_CLASS = '/work/store/class-edit';
export const NEW_COURSE = '/work/store/course-edit';

const PLAN_FORM = '/work/store/schedule-new';

export const classHref = (id: number) => `/work/store/class-detail?id=${id}`;

export const classEditHref = (id: number) => `${NEW_CLASS}?id=${id}`;

export const courseHref = (id: number) => `/work/store/course-detail?id=${id}`;

export const courseEditHref = (id: number) => `${NEW_COURSE}?id=${id}`;

export const planHref = (id: number) => `/work/store/schedule/${id}`;

export const hasPlanForm = () => hasRoute(PLAN_FORM);

export const planFormHref = (classId: number, next: NextTask) =>
  `${PLAN_FORM}?mode=plan&classId=${classId}${next.kind === 'open' ? `&date=${next.task.scheduleDate}` : ''}`;
