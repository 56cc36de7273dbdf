/*
 * Builds the paths of the class and course screens from ids; creating and editing share one path,
 * and the id in the query tells them apart.
 */
import { qs } from '@/lib/http/qs';
import { NEW_PLAN } from '@/lib/work/plans/links';

import type { NextTask } from './tasks';

export const CLASS_TASKS = '/work/store/class-tasks';
export const NEW_CLASS = '/work/store/class-edit';
export const NEW_COURSE = '/work/store/course-edit';

export const newClassHref = (stadiumId: number | null) => NEW_CLASS + qs({ stadiumId });

export const classHref = (id: number) => `/work/store/class-detail?id=${id}`;

export const classEditHref = (id: number) => `${NEW_CLASS}?id=${id}`;

export const courseHref = (id: number) => `/work/store/course-detail?id=${id}`;

export const courseEditHref = (id: number) => `${NEW_COURSE}?id=${id}`;

/**
 * Only an open task adds its date. For the other kinds the address carries just the class, and the
 * date is left out.
 */
export const planFormHref = (classId: number, next: NextTask) =>
  `${NEW_PLAN}?mode=plan&classId=${classId}${next.kind === 'open' ? `&date=${next.task.scheduleDate}` : ''}`;
