// What the plan list is filtered by, and how one filter moves another.
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { storeParam } from '@/lib/work/core/portalPaths';
import { isYmd, ymd } from '@/lib/work/kit/dates';
import { comingWeekRange, dayRange, todayRange, type DateRange } from '@/lib/work/kit/ranges';
import type { Portal } from '@/lib/workSession/workspaces';

import type { PlanQuery } from './api';
import { COACH_STATUS_FILTERS, SCHEDULE_STATUS_FILTERS } from './labels';
import {
  coachStatusFilterLabel,
  defaultPlanStatus,
  numbersIn,
  planKindParam,
  statusFilterLabel,
  toggleCoachStatusFilter,
  toggleStatusFilter,
  UPCOMING,
  type EnrollmentFilter,
  type PlanFilterValue,
  type PlanKind,
} from './listRules';
import { mergesUpcoming } from './rules';
import { PLAN_STATUS } from './types';

export interface PlanListView {
  choices: PlanFilterValue;
  kind: PlanKind;
  range: DateRange;
  /**
   * Codes joined by commas; empty stands for all statuses, not for none.
   */
  status: string;
  /** The status follows the range until it is chosen by hand. */
  autoStatus: boolean;
  signups?: EnrollmentFilter;
  /** Used only while a plan is being picked for a trial. */
  pickDay: string;
  onlyForTrial: boolean;
}

export const SIGNUP_FILTER_TEXT = { enrolled: '已有报名', risk: '差人开课' } as const;

/**
 * The date counts only for the first three cases, and a malformed one falls back to today.
 * "unsigned" covers the coming week whatever the date says, and an unknown focus shows today's
 * upcoming plans.
 */
function focusedOn(
  focus: string,
  date: string,
  now: Date,
): Pick<PlanListView, 'range' | 'status' | 'signups'> {
  const range = isYmd(date) ? dayRange(date) : todayRange(now);
  switch (focus) {
    case 'today':
      return { range, status: '' };
    case 'enrolled':
      return { range, status: '', signups: 'enrolled' };
    case 'risk':
      return { range, status: UPCOMING, signups: 'risk' };
    case 'unsigned':
      return { range: comingWeekRange(now), status: '' };
    default:
      return { range: todayRange(now), status: UPCOMING };
  }
}

/**
 * Opening with a focus switches autoStatus off, so a later change of range keeps the status that
 * came with the focus. Without one, the status is the default for today and goes on following the
 * range.
 */
export function firstView(
  portal: Portal | null,
  { focus, date = '' }: { focus?: string; date?: string },
  now: Date,
): PlanListView {
  const today = ymd(now);
  return {
    ...(focus
      ? focusedOn(focus, date, now)
      : { range: todayRange(now), status: defaultPlanStatus(portal, today, today) }),
    autoStatus: !focus,
    choices: {},
    kind: 'all',
    pickDay: today,
    onlyForTrial: true,
  };
}

export function withRange(
  view: PlanListView,
  range: DateRange,
  portal: Portal | null,
  today: string,
): PlanListView {
  // With autoStatus on, moving the store's list from today to yesterday turns '1,2' into '3', and
  // moving back restores '1,2'. The filter "risk" holds the status still, since it needs open
  // plans.
  const follows = view.autoStatus && view.signups !== 'risk';
  return { ...view, range, status: follows ? defaultPlanStatus(portal, range.end, today) : view.status };
}

/** A status without open plans also drops the filter "risk", since only open plans can be short of people. */
export function withStatus(view: PlanListView, status: string): PlanListView {
  // An empty status includes open plans, so it must not count as hiding them. '3' hides them;
  // '1,2' does not.
  const hidesOpen = status !== '' && !numbersIn(status).includes(PLAN_STATUS.open);
  return {
    ...view,
    status,
    autoStatus: false,
    signups: hidesOpen && view.signups === 'risk' ? undefined : view.signups,
  };
}

/**
 * "risk" goes through withStatus to force '1,2' and to switch autoStatus off, and signups is set
 * after that. Taking "risk" away later leaves both as they are.
 */
export const withSignups = (view: PlanListView, signups?: EnrollmentFilter): PlanListView =>
  signups === 'risk' ? { ...withStatus(view, UPCOMING), signups } : { ...view, signups };

/**
 * The three belong together: the coach's toggle writes '1,2' for one chip, and only the coach's
 * label folds that pair back into one name.
 */
export const statusChipsOf = (portal: Portal | null) =>
  mergesUpcoming(portal)
    ? { table: COACH_STATUS_FILTERS, toggle: toggleCoachStatusFilter, label: coachStatusFilterLabel }
    : { table: SCHEDULE_STATUS_FILTERS, toggle: toggleStatusFilter, label: statusFilterLabel };

/** The status stands last: a phone may cut it off, and it mostly follows from the date. */
export const filterLabel = ({ status, signups }: PlanListView, portal: Portal | null) =>
  (signups ? `${SIGNUP_FILTER_TEXT[signups]} · ` : '') + statusChipsOf(portal).label(status);

/**
 * While picking, the day comes from pickDay and the status is open alone; range, status and
 * signups of the view are left out, though the view still holds them. Store, choices and kind
 * apply in both cases.
 */
export function planListQuery(
  view: PlanListView,
  portal: Portal | null,
  storeId: number | null,
  picking: boolean,
): PlanQuery {
  const { range, status, signups, pickDay, onlyForTrial } = view;
  return {
    ...(picking
      ? { date: pickDay, status: String(PLAN_STATUS.open), availableForTrial: onlyForTrial ? 1 : undefined }
      : { dateStart: range.start, dateEnd: range.end, status, enrollmentFilter: signups }),
    stadiumId: storeParam(portal, storeId),
    ...view.choices,
    isPrivate: planKindParam(view.kind),
  };
}

export function emptyListTexts(
  view: PlanListView,
  access: MaybeAccess,
  portal: Portal | null,
  picking: boolean,
) {
  // The test for every id is also true for an empty list, so a salesperson without stores gets
  // this text. When access or its list is absent, the result is undefined and the ordinary texts
  // follow.
  if (portal === 'sales' && access?.stadiumIds?.every((id) => id <= 0)) {
    return {
      emptyTitle: '还没有可选的门店',
      emptyText:
        '你的销售岗位还没有分配负责门店。请企业管理员在电脑端「员工与权限」里给你的销售岗位添加门店。',
    };
  }
  if (!picking) return { emptyTitle: `${view.range.label}没有排课`, emptyText: '换个日期或状态再看看' };
  return {
    emptyTitle: '这天没有可预约体验的课',
    emptyText:
      portal === 'sales' ? '换一天看看；需要新开私教课请联系教务' : '可让教务 / 店长在网页后台新开一节私教课',
  };
}
