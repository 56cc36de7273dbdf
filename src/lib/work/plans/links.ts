import { qs } from '@/lib/http/qs';
import { portalBase } from '@/lib/work/core/portalPaths';
import type { Portal } from '@/lib/workSession/workspaces';

import type { TeachingPlan } from './types';

export const NEW_PLAN = '/work/store/schedule-new';
export const PLAN_CALENDAR = '/work/store/schedule-calendar';
export const LESSON_RECORDS = '/work/store/lesson-records';
export const WAITLIST = '/work/store/waitlist';

/** The customer for whom a trial is to be booked, as far as the previous screen knows them. */
type Prospect = Partial<Record<'customerId' | 'phone', string>>;

export const planHref = (portal: Portal | null, id: number) => `${portalBase(portal)}/schedule/${id}`;

/** For the store and the day that are in view. */
export const newPlanHref = (params: { mode?: 'plan'; stadiumId?: number; date?: string }) =>
  NEW_PLAN + qs(params);

export const planEditHref = (id: number) => `/work/store/schedule-edit?id=${id}`;

export function trialBookHref(portal: Portal | null, id: number, prospect: Prospect = {}): string {
  const handedOn = (['customerId', 'phone'] as const).map((key) =>
    prospect[key] ? `&${key}=${encodeURIComponent(prospect[key])}` : '',
  );
  return `${portalBase(portal)}/trial-book?scheduleId=${id}${handedOn.join('')}`;
}

export const feedbackHref = (id: number) => `/work/coach/growth/${id}`;

export const feedbackListHref = (planId: number) => `/work/coach/growth?scheduleId=${planId}`;

/** Where a plan's detail leads. */
export function planLinks({ id, date }: TeachingPlan) {
  const scope = `?scheduleId=${id}&date=${date}`;
  return {
    edit: planEditHref(id),
    records: LESSON_RECORDS + scope,
    waitlist: WAITLIST + scope,
    trials: `/work/coach/trials?scheduleId=${id}`,
    feedback: feedbackListHref(id),
  };
}
