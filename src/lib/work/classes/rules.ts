/*
 * Holds the rules for listing, counting, naming and changing classes and courses. The functions
 * are pure: they take rows, filters and access as arguments and return new values without changing
 * their input. For the list, rows pass through filterClasses, then sortClasses, then pageOf, in
 * that order, since paging first would filter and sort only one page. Weekdays are read through
 * classWeeks throughout, so that text, filter and order agree.
 */
import { joined } from '@/lib/format/text';
import { timeSpanText } from '@/lib/format/time';
import { canWorkAction, isConfigured, workCan, type MaybeAccess } from '@/lib/work/core/permissions';
import type { NamedOption } from '@/lib/work/kit/options';
import { pageCountOf } from '@/lib/work/kit/paging';
import type { Portal } from '@/lib/workSession/workspaces';

import { CLASS_STATUS, weeksText, type NumberOption } from './labels';
import { idArray, type ClassMemberCard, type ClassSpace, type FixedClass } from './types';

export const CLASS_PAGE_SIZE = 10;

export const isEnabled = ({ status }: Pick<FixedClass, 'status'>) => status === CLASS_STATUS.enabled;

export const sortedWeeks = (weeks: readonly number[]) => [...new Set(weeks)].sort((a, b) => a - b);

/**
 * The list wins, and the single week counts only when the list is empty. From 2, 1, 2, 9 the 9 is
 * dropped, and the rest becomes 1, 2.
 */
export const classWeeks = ({ weeks, week }: Pick<FixedClass, 'weeks' | 'week'>) =>
  sortedWeeks(idArray(weeks.length > 0 ? weeks : [week]).filter((weekday) => weekday <= 7));

export const classTimeText = (row: FixedClass) =>
  `${weeksText(classWeeks(row))} ${timeSpanText(row.startMin, row.endMin)}`.trim();

/** Counts the coaches, since their names come with another list, which may be late or fail. Empty without coaches. */
export const coachCountText = ({ coachIds }: FixedClass) =>
  coachIds.length > 0 ? `${coachIds.length} 位教练` : '';

export const classSpaceText = ({ spaceInfo }: FixedClass) =>
  joined(spaceInfo?.map(({ spaceName }) => spaceName) ?? [], '、');

/**
 * A place without a name shows its id, and one with neither gives an empty text.
 */
export const spaceLabel = ({ spaceId, spaceName }: ClassSpace) =>
  spaceName || (spaceId > 0 ? `场地 ${spaceId}` : '');

export const coachLabel = ({ id, name }: NamedOption) => name || `教练 ${id}`;

/**
 * Keeps the order of coachIds, not that of the staff list. An id that the staff list lacks yields
 * undefined for joined.
 */
export const coachNamesText = (coachIds: readonly number[], staff: readonly NamedOption[]) =>
  joined(
    coachIds.map((id) => staff.find((coach) => coach.id === id)?.name),
    '、',
  );

/** Somebody who is a fixed student and subscribes with the same card counts once. */
export function classMemberCount(
  students: readonly ClassMemberCard[],
  subscriptions: readonly ClassMemberCard[],
): number {
  // Both ids must match, so the same member with another card is counted again.
  const isStudent = ({ memberId, cardId }: ClassMemberCard) =>
    students.some((student) => student.memberId === memberId && student.cardId === cardId);
  // Repeats within one list are not merged; only subscriptions that match a student are left out.
  return students.length + subscriptions.filter((subscription) => !isStudent(subscription)).length;
}

export function classSpaceOptions(classes: readonly FixedClass[]): NumberOption[] {
  // Collects each court once, and the first label met for an id stays, even if a later class names
  // it differently.
  const labels = new Map<number, string>();
  for (const space of classes.flatMap(({ spaceInfo }) => spaceInfo ?? [])) {
    if (space.spaceId > 0 && !labels.has(space.spaceId)) labels.set(space.spaceId, spaceLabel(space));
  }
  // Sorted by label under Chinese collation, since the order of first appearance would depend on
  // the classes.
  return [...labels]
    .map(([value, label]) => ({ value, label }))
    .sort((a, b) => a.label.localeCompare(b.label, 'zh-CN'));
}

export interface ClassFilter {
  keyword: string;
  week: number | null;
  courseId: number | null;
  coachId: number | null;
  spaceId: number | null;
  /** Empty for all. */
  openModes: number[];
}

export const EMPTY_CLASS_FILTER: ClassFilter = {
  keyword: '',
  week: null,
  courseId: null,
  coachId: null,
  spaceId: null,
  openModes: [],
};

/**
 * The rest object takes in every remaining field and expects null for unset. A new id filter is
 * covered without a change here, but a new text or list would need its own check, as it is not
 * null even when empty.
 */
export const isFiltering = ({ keyword, openModes, ...ids }: ClassFilter) =>
  keyword.trim() !== '' || openModes.length > 0 || Object.values(ids).some((id) => id !== null);

export function filterClasses(classes: readonly FixedClass[], filter: ClassFilter): FixedClass[] {
  const { week, courseId, coachId, spaceId, openModes } = filter;
  // A blank keyword becomes an empty string, which every name includes, so it filters nothing.
  const keyword = filter.keyword.trim().toLowerCase();
  // The conditions are combined with and. Under a court filter a class without spaceInfo drops
  // out, because the optional call gives undefined.
  return classes.filter(
    (row) =>
      row.name.toLowerCase().includes(keyword) &&
      (week === null || classWeeks(row).includes(week)) &&
      (courseId === null || row.courseId === courseId) &&
      (coachId === null || row.coachIds.includes(coachId)) &&
      (spaceId === null || row.spaceInfo?.some((space) => space.spaceId === spaceId)) &&
      (openModes.length === 0 || openModes.includes(row.openMode)),
  );
}

/** In the order of a week's timetable, or of one weekday's. */
export function sortClasses(classes: readonly FixedClass[], week: number | null = null): FixedClass[] {
  // With a weekday given, all rows get the same value and the start time decides. A class without
  // weekdays gets 8 and so follows Sunday, 7.
  const firstDay = (row: FixedClass) => week ?? classWeeks(row)[0] ?? 8;
  // Sorts a copy, as sort works in place. The id settles equal times, so the order stays the same
  // between loads.
  return [...classes].sort((a, b) => firstDay(a) - firstDay(b) || a.startMin - b.startMin || a.id - b.id);
}

/** A page beyond the end is the last one. */
export function pageOf<T>(all: readonly T[], asked: number, size = CLASS_PAGE_SIZE) {
  const pageCount = pageCountOf(all.length, size);
  // Zero or a negative page is raised to 1 before the upper bound applies. The page returned may
  // differ from the one asked for, so callers should show this one.
  const page = Math.min(Math.max(1, asked), pageCount);
  return { rows: all.slice((page - 1) * size, page * size), page, pageCount };
}

type CatalogKey = `${'classes' | 'courses'}.${'create' | 'edit' | 'delete'}`;

/** Goes by the role or by the configured key; neither a full access nor an API code grants it. */
export function catalogCan(access: MaybeAccess, key: CatalogKey): boolean {
  if (!access) return false;
  if (access.effectiveRole === 'owner') return true;
  // Once configured, the keys replace the role default: a manager whose keys lack this one is
  // refused.
  return isConfigured(access) ? access.permissionKeys.includes(key) : access.effectiveRole === 'manager';
}

export type TaskRights = ReturnType<typeof taskRights>;

/**
 * Unlike catalogCan, these checks also hand API codes to workCan.
 */
export const taskRights = (access: MaybeAccess) => ({
  open: workCan(access, 'class_tasks.control', ['edu:class:control']),
  order: workCan(access, 'class_tasks.create', ['edu:class:create']),
  cancel: workCan(access, 'class_tasks.cancel', ['edu:class:cancel']),
});

/**
 * The portal is tested first, so even a manager gets no plan form in the sales or coach portal. A
 * null portal does not exclude it.
 */
export const canUsePlanForm = (access: MaybeAccess, portal: Portal | null) =>
  portal !== 'sales' &&
  portal !== 'coach' &&
  (!!access?.isManager || canWorkAction(access, 'schedules.edu_schedule_create', ['edu:schedule:create']));

/** Staff who are limited to some stores may change only a course that no other store uses. */
export function courseWritable(stadiumIds: readonly number[], limit?: readonly number[] | null): boolean {
  // Null, undefined and an empty list all mean no limit, so even a course without stores passes
  // here.
  if (!limit?.length) return true;
  const used = idArray(stadiumIds);
  // The length test is needed because every is true for an empty array, which would open a course
  // without stores to limited staff.
  return used.length > 0 && used.every((id) => limit.includes(id));
}
