// The filters that the plan list and the calendar share. A status filter is codes joined by commas; empty is all.
import { toggleValue } from '@/lib/format/toggleValue';
import type { Portal } from '@/lib/workSession/workspaces';

import { COACH_STATUS_FILTERS, SCHEDULE_STATUS_FILTERS, type PLAN_KINDS } from './labels';
import { PLAN_STATUS } from './types';

export type PlanKind = (typeof PLAN_KINDS)[number]['key'];

export type EnrollmentFilter = 'enrolled' | 'risk';

export type PlanFilterKey = 'classId' | 'courseId' | 'coachId' | 'spaceId';

/** Ids joined by commas, in the order in which they were picked. A key without a choice is absent. */
export type PlanFilterValue = Partial<Record<PlanFilterKey, string>>;

/**
 * The codes of open and in class. A coach's single chip for the two writes this same text.
 */
export const UPCOMING = '1,2';

/**
 * An empty filter gives an empty list: filter(Boolean) drops the empty piece first, as Number('')
 * would turn it into code 0.
 */
export const numbersIn = (joined = '') => joined.split(',').filter(Boolean).map(Number);

/**
 * The coach's chips treat open and in class as one, so code 2 is read as 1: '1,2,3' becomes [1, 1,
 * 3]. The duplicate does no harm, because chosenOf only asks whether a code is included.
 */
const coachCodesIn = (filter: string) =>
  numbersIn(filter).map((code) => (code === PLAN_STATUS.inClass ? PLAN_STATUS.open : code));

/**
 * The result follows the table, not the order of the clicks, and drops codes that the table lacks.
 */
const chosenOf = (table: typeof SCHEDULE_STATUS_FILTERS, codes: number[]) =>
  table.filter(({ code }) => codes.includes(code));

const labelOf = (table: typeof SCHEDULE_STATUS_FILTERS, codes: number[]) =>
  codes.length === 0
    ? '全部状态'
    : chosenOf(table, codes)
        .map(({ label }) => label)
        .join('、');

export const toggleStatusFilter = (filter: string, code: number) =>
  chosenOf(SCHEDULE_STATUS_FILTERS, toggleValue(numbersIn(filter), code))
    .map((entry) => entry.code)
    .join(',');

export const statusFilterLabel = (filter: string) => labelOf(SCHEDULE_STATUS_FILTERS, numbersIn(filter));

/**
 * Switching the open chip moves both codes together: '' becomes '1,2', and '1,2,3' becomes '3'.
 */
export const toggleCoachStatusFilter = (filter: string, code: number) =>
  chosenOf(COACH_STATUS_FILTERS, toggleValue(coachCodesIn(filter), code))
    .map((entry) => (entry.code === PLAN_STATUS.open ? UPCOMING : entry.code))
    .join(',');

export const coachStatusFilterLabel = (filter: string) => labelOf(COACH_STATUS_FILTERS, coachCodesIn(filter));

export function planFilterKeys(portal: Portal | null): PlanFilterKey[] {
  if (portal === 'store' || portal === 'hq') return ['classId', 'courseId', 'coachId', 'spaceId'];
  return portal === 'sales' ? ['courseId', 'coachId'] : [];
}

export const planKindParam = (kind: PlanKind) => (({ all: undefined, private: 1, group: 2 }) as const)[kind];

/**
 * Dates compare as text, which works for year-month-day. A range that ends today still counts as
 * upcoming; a coach starts with all statuses.
 */
export function defaultPlanStatus(portal: Portal | null, rangeEnd: string, today: string): string {
  if (portal === 'coach') return '';
  return rangeEnd < today ? String(PLAN_STATUS.completed) : UPCOMING;
}

export function withChoice(
  value: PlanFilterValue,
  key: PlanFilterKey,
  ids: readonly number[],
): PlanFilterValue {
  // Taking the key out first leaves it absent when no ids are given, instead of keeping an empty
  // text.
  const { [key]: _before, ...others } = value;
  return ids.length > 0 ? { ...others, [key]: ids.join(',') } : others;
}

/** Classes and courts belong to a store. */
export const withoutStoreChoices = (value: PlanFilterValue) =>
  withChoice(withChoice(value, 'classId', []), 'spaceId', []);
