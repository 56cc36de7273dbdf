// How the plan form is filled and checked.
import { centsToPlainInput, isYuanText, yuanToCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { addDays, localDay, parseDay } from '@/lib/format/time';
import { num } from '@/lib/read/fields';
import { isYmd } from '@/lib/work/kit/dates';

import { trimCount } from './rules';

type Count = number | string | null;

/** What a plan takes over from its course or its class. */
interface Terms {
  name: string;
  minUseCount?: number | null;
  confirmTime?: number | null;
  consumeCount?: Count;
  coachCount?: Count;
  price?: number | null;
  experiencePrice?: number | null;
  isHide?: boolean;
  isAlternate?: boolean;
}

interface CourseTerms extends Terms {
  courseCount?: number | null;
  courseMinute?: number | null;
}

interface ClassTerms extends Terms {
  id: number;
  stadiumId: number;
  courseId: number;
  /**
   * The weekdays it runs on; the single week below is used only when this list is missing or
   * empty.
   */
  weeks?: number[];
  week?: number | null;
  startDate?: string;
  startMin: number;
  endMin: number;
  totalNumber?: number | null;
  coachIds?: number[];
  /**
   * An entry whose spaceId is not above 0 is a place known by name only.
   */
  spaceInfo?: { spaceId: number; spaceName: string }[] | null;
  memberCards?: { memberId: number; cardId: number }[];
  memberTag?: unknown;
  discountId?: number | null;
  integralRuleId?: number | null;
}

/**
 * Minutes from midnight, so 600 is ten o'clock.
 */
type Minute = number | null | undefined;

/**
 * Blank texts are deliberate: the form check asks for each of them, so nothing is saved at an
 * unintended 0.
 */
export const SCHEDULE_FORM_DEFAULTS = {
  totalCount: '',
  minUseCount: '1',
  consumeCount: '',
  coachCount: '',
  price: '',
  experiencePrice: '',
  confirmTime: 0,
  isHide: false,
  isAlternate: false,
};

/**
 * No upper limit is set on the amount. A caller must handle a text that gives no amount, as
 * planPatch does with `?? 0`.
 */
export const yuanInputToCents = (text: string) => yuanToCents(text, { max: Infinity });

/**
 * Works out the 课时 for a lesson from its length. A lesson of 90 minutes on a 60-minute course at 2
 * each gives 3 when exact and 4 with ceil, where 1.5 units become 2.
 */
export function lessonCounts(
  course: CourseTerms | null | undefined,
  start: Minute,
  end: Minute,
  mode: 'ceil' | 'exact',
) {
  // Null and blank texts differ for a caller that spreads the result: null leaves the counts as
  // they are, blanks clear them.
  if (!course) return null;
  if (start == null || end == null) return { consumeCount: '', coachCount: '' };
  const standard = num(course.courseMinute);
  // Without a standard length, or with an end not after the start, the lesson counts as one unit.
  const exact = standard > 0 && end > start ? (end - start) / standard : 1;
  const units = mode === 'ceil' ? Math.ceil(exact) : exact;
  // A missing or negative count is taken as 1, but an explicit 0 stays 0, so a lesson may cost
  // nothing.
  const counted = (each: Count | undefined) => trimCount(units * (num(each, 1) < 0 ? 1 : num(each, 1)));
  return { consumeCount: counted(course.consumeCount), coachCount: counted(course.coachCount) };
}

/**
 * The 课时 are left out on purpose: a course scales them by the lesson's length, while a class
 * brings its own. Seats of 0 become blank, so the form asks for them.
 */
const termsDefaults = (terms: Terms, seats: number | null | undefined) => ({
  name: terms.name,
  totalCount: num(seats) > 0 ? String(seats) : '',
  minUseCount: String(num(terms.minUseCount)),
  price: centsToPlainInput(terms.price),
  experiencePrice: centsToPlainInput(terms.experiencePrice),
  confirmTime: num(terms.confirmTime),
  isHide: Boolean(terms.isHide),
  isAlternate: Boolean(terms.isAlternate),
});

export const courseFormDefaults = (course: CourseTerms) => termsDefaults(course, course.courseCount);

export function planDurationText(start: Minute, end: Minute): string {
  if (start == null || end == null || end <= start) return '';
  const hours = Math.floor((end - start) / 60);
  const minutes = (end - start) % 60;
  // A part that is 0 is dropped: 60 minutes read 1 小时, without 0 分钟.
  return joined([hours && `${formatNumber(hours)} 小时`, minutes && `${formatNumber(minutes)} 分钟`], ' ');
}

/** `weekdays` run from 1, Monday, to 7. */
export function nextClassDate(weekdays: readonly number[], today: string, startDate = ''): string {
  // The later of today and the class's first day. Dates in year-month-day form sort correctly as
  // text.
  const base = isYmd(startDate) && startDate > today ? startDate : today;
  const first = parseDay(base);
  // Seven days from the base, itself included, hold every weekday exactly once.
  const week = first ? [0, 1, 2, 3, 4, 5, 6].map((days) => addDays(first, days)) : [];
  // getDay gives 0 for Sunday, which is 7 here. From a Sunday, weekdays [2] lead to the day after
  // next and [7] to that same Sunday.
  const next = week.find((date) => weekdays.includes(date.getDay() || 7));
  // If no weekday matches, the base day is used.
  return next ? localDay(next) : base;
}

export function openClassFormDefaults(fixed: ClassTerms, today: string, wanted = '') {
  // When neither field names a weekday the list holds no number from 1 to 7, so nextClassDate
  // falls back on its base day.
  const weekdays = fixed.weeks?.length ? fixed.weeks : [num(fixed.week)];
  const places = fixed.spaceInfo ?? [];
  // A valid wanted day is taken even if the class doesn't run on it. The 课时 are the class's own, 1
  // where missing, and are not scaled by length.
  return {
    ...termsDefaults(fixed, fixed.totalNumber),
    classId: fixed.id,
    stadiumId: fixed.stadiumId,
    courseId: fixed.courseId,
    date: isYmd(wanted) ? wanted : nextClassDate(weekdays, today, fixed.startDate),
    startMin: fixed.startMin,
    endMin: fixed.endMin,
    consumeCount: trimCount(num(fixed.consumeCount, 1)),
    coachCount: trimCount(num(fixed.coachCount, 1)),
    coachIds: (fixed.coachIds ?? []).filter((id) => id > 0),
    spaceIds: places.map(({ spaceId }) => spaceId).filter((id) => id > 0),
    spaceName: places
      .flatMap(({ spaceId, spaceName }) => (spaceId > 0 ? [] : spaceName.trim() || []))
      .join('、'),
    students: (fixed.memberCards ?? []).map(({ memberId, cardId }) => ({ memberId, cardId })),
    memberTag: fixed.memberTag ?? undefined,
    discountId: fixed.discountId ?? undefined,
    integralRuleId: fixed.integralRuleId ?? undefined,
  };
}

type Typed =
  | 'name'
  | 'date'
  | 'totalCount'
  | 'minUseCount'
  | 'consumeCount'
  | 'coachCount'
  | 'price'
  | 'experiencePrice';

export interface ScheduleFormValues extends Record<Typed, string> {
  editing: boolean;
  /**
   * False when a coach fills in the form; an empty coach list is then no fault.
   */
  needCoach: boolean;
  courseId: number | null;
  stadiumId: number | null;
  startMin: Minute;
  endMin: Minute;
  coachIds: readonly number[];
}

const isWhole = (text: string) => /^\d+$/.test(text);
/**
 * Accepts 2 and 1.5, but no sign, no bare 1. and no .5.
 */
const isDecimal = (text: string) => /^\d+(\.\d+)?$/.test(text);

export function scheduleFormError(form: ScheduleFormValues): string | undefined {
  const typed = (field: Typed) => form[field].trim();
  // NaN stands for a missing time. It makes every comparison false, so the finite check has to
  // report it.
  const start = form.startMin ?? NaN;
  const end = form.endMin ?? NaN;
  const seats = typed('totalCount');
  const least = typed('minUseCount');
  // Every condition is worked out, but only the first that holds is shown. So the order is the
  // rule: a field is tested for being empty before its format, and the minimum is compared with
  // the seats after both are known to be whole. A blank minimum counts as 0 and passes.
  const faults: [boolean, string][] = [
    [!form.editing && !form.courseId, '请选择课程类型'],
    [!form.stadiumId, '请选择门店'],
    [!typed('name'), '课程教学计划名称不能为空'],
    [typed('name').length < 2, '课程名称不能少于2个字'],
    [!isYmd(typed('date')), '请输入开课日期'],
    [!Number.isFinite(start) || !Number.isFinite(end), '请输入上课时间'],
    [end <= start, '结束时间要大于开始时间'],
    [!seats, '请输入满班人数'],
    [!isWhole(seats), '满班人数请填写正确数值'],
    [Number(seats) === 0, '满班人数必须大于 0'],
    [!typed('consumeCount'), '请输入课时消耗'],
    [!isDecimal(typed('consumeCount')), '课时消耗请填写正确数值'],
    [form.needCoach && form.coachIds.length === 0, '请输入教练老师'],
    [!typed('coachCount'), '请输入课时获得'],
    [!isDecimal(typed('coachCount')), '课时获得请填写正确数值'],
    [!typed('price'), '请输入课程单价'],
    [!isYuanText(form.price), '课程单价请填写正确金额'],
    [!typed('experiencePrice'), '请输入体验价格'],
    [!isYuanText(form.experiencePrice), '体验价格请填写正确金额'],
    [least !== '' && !isWhole(least), '最小开课人数请填写正确数值'],
    [Number(least) > Number(seats), '最小开课人数不能超过满班人数'],
  ];
  return faults.find(([failed]) => failed)?.[1];
}

export function studentRowsError(
  rows: readonly { memberId?: number | null; cardId?: number | null }[],
): string | undefined {
  // Missing members are reported first, since two unfilled rows would otherwise look like the same
  // student twice.
  if (rows.some(({ memberId }) => !memberId)) return '学员信息不完整：有一行还没选学员，请选好或删除这一行';
  if (rows.some(({ cardId }) => !cardId)) return '学员信息不完整：请为每位学员选择会员卡，或删除这一行';
  // A set drops repeats: members 7, 8, 7 leave two of three.
  const isRepeated = new Set(rows.map(({ memberId }) => memberId)).size < rows.length;
  return isRepeated ? '同一位学员添加了两次，请删除重复的一行' : undefined;
}

/**
 * Accepts the Chinese enumeration comma and both kinds of ordinary comma. Blank pieces and repeats
 * are dropped, so A, B、A gives A and B.
 */
export const splitSpaceNames = (text: string) => [
  ...new Set(text.split(/[、,，]/).flatMap((name) => name.trim() || [])),
];

export const joinSpaceNames = (chosen: readonly string[], typed: string) =>
  [...new Set([...chosen, ...splitSpaceNames(typed)])].join('、');

/** Those of a plan's places that were typed, not chosen among the courts. */
export const typedSpaceNames = (spaceName: string, spaceInfo: readonly { spaceName: string }[]) =>
  splitSpaceNames(spaceName)
    .filter((name) => !spaceInfo.some((space) => space.spaceName.trim() === name))
    .join('、');
