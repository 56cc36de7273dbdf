// The plan form's draft: its first values, how one field changes another, and what is sent.
import { centsToPlainInput } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { timeSpanText } from '@/lib/format/time';
import type { CatalogCourse, FixedClass } from '@/lib/work/classes/types';
import { parseClassPrefill } from '@/lib/work/courts/classPrefill';
import { isYmd } from '@/lib/work/kit/dates';
import { formatCents, formatYuan } from '@/lib/work/kit/money';
import type { NamedOption } from '@/lib/work/kit/options';
import { autoEnd, rangeDuration } from '@/lib/work/kit/timeRange';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';

import type { NewPlanBody, PlanPatch } from './api';
import {
  courseFormDefaults,
  joinSpaceNames,
  lessonCounts,
  openClassFormDefaults,
  planDurationText,
  SCHEDULE_FORM_DEFAULTS,
  scheduleFormError,
  studentRowsError,
  typedSpaceNames,
  yuanInputToCents,
} from './formRules';
import { confirmTimeLabel, trimCount } from './rules';
import type { PaymentCard, TeachingPlan } from './types';

export interface PlanStudentRow {
  member: Pick<MemberOption, 'id' | 'phone' | 'nickname' | 'realName'>;
  cardId: number | null;
}

/**
 * Counts and prices are kept as typed text, so that a blank or half-typed input survives until
 * scheduleFormError judges it; planPatch turns them into what is sent.
 */
export type PlanDraft = typeof SCHEDULE_FORM_DEFAULTS & {
  stadiumId: number | null;
  courseId: number | null;
  name: string;
  date: string;
  startMin: number | null;
  endMin: number | null;
  /** Whether the time is still the one that was marked in the court grid. */
  timeMarked?: boolean;
  coachIds: number[];
  coachCanManage: boolean;
  /** Read through `chosenCourts`: an address or an old class may name courts that the store lacks. */
  courtIds: number[];
  /**
   * Places written by hand, beside the courts chosen by id. courtText joins the two.
   */
  typedPlaces: string;
  /**
   * While false on a saved plan, its stored court name is shown as it is and no court fields are
   * sent.
   */
  courtsEdited: boolean;
  students: PlanStudentRow[];
};

/** What the form knows beside its draft. */
export interface FormSetting {
  plan?: TeachingPlan;
  /**
   * Whether a coach fills in the form. It then needs no coach chosen and sends no students.
   */
  asCoach: boolean;
  /** The store's courts in service. */
  courts: readonly NamedOption[];
  coachName: string;
}

/**
 * The address may prefill store, time and courts. A store given there goes before the usual one,
 * and a day that is not a valid date gives way to today.
 */
export function newDraft(
  params: Partial<Record<string, string>>,
  usualStore: number | null,
  today: string,
): PlanDraft {
  const { stadiumId, startMin = null, endMin = null, spaceIds } = parseClassPrefill(params);
  const { date = '' } = params;
  return {
    ...SCHEDULE_FORM_DEFAULTS,
    startMin,
    endMin,
    timeMarked: startMin !== null,
    stadiumId: stadiumId ?? usualStore,
    courseId: null,
    name: '',
    date: isYmd(date) ? date : today,
    coachIds: [],
    coachCanManage: false,
    courtIds: spaceIds,
    typedPlaces: '',
    courtsEdited: false,
    students: [],
  };
}

/**
 * The plan's numbers become input text, prices going from cents to yuan. Names in spaceName that
 * match no entry of spaceInfo become typed places, so they are not lost once the courts are
 * edited. Students start empty because the plan's enrollments are not changed through this draft.
 */
export const draftOfPlan = (plan: TeachingPlan): PlanDraft => ({
  ...plan,
  totalCount: String(plan.totalCount),
  minUseCount: String(plan.minUseCount),
  consumeCount: trimCount(plan.consumeCount),
  coachCount: trimCount(plan.coachCount),
  price: centsToPlainInput(plan.price),
  experiencePrice: centsToPlainInput(plan.experiencePrice),
  courtIds: plan.spaceInfo.map(({ spaceId }) => spaceId),
  typedPlaces: typedSpaceNames(plan.spaceName, plan.spaceInfo),
  courtsEdited: false,
  students: [],
});

/**
 * The class's fixed students become rows of the draft. Only their ids and cards are known here, so
 * the other member fields start blank. The class's unlinked places land in typedPlaces.
 */
export function draftOfClass(fixed: FixedClass, today: string, date?: string): PlanDraft {
  const { spaceIds, spaceName, students, ...defaults } = openClassFormDefaults(fixed, today, date);
  return {
    ...defaults,
    coachCanManage: false,
    courtIds: spaceIds,
    typedPlaces: spaceName,
    courtsEdited: false,
    students: students.map(({ memberId, cardId }) => ({
      member: { id: memberId, phone: '', nickname: '', realName: '' },
      cardId,
    })),
  };
}

export function withStore(draft: PlanDraft, stadiumId: number | null): PlanDraft {
  // Choosing the same store again must not wipe the course, coaches and students already picked.
  if (stadiumId === draft.stadiumId) return draft;
  // These belong to the former store. The day, time, prices and typed places stay.
  const emptied = { courseId: null, name: '', coachIds: [], courtIds: [], courtsEdited: false, students: [] };
  return { ...draft, ...emptied, stadiumId };
}

/** The lesson becomes as long as the course, unless its time was marked in the court grid. */
export function withCourse(draft: PlanDraft, course: CatalogCourse): PlanDraft {
  const { startMin, timeMarked } = draft;
  // A course without a usable standard length falls back on the draft's present length, which is 0
  // while no time is set.
  const length = rangeDuration(course.courseMinute, Number(draft.endMin) - Number(startMin));
  const endMin = startMin === null || timeMarked ? draft.endMin : autoEnd(startMin, length);
  // The order matters: the course's defaults replace the name, seats and prices, then the counts
  // are worked out for the new end. They are rounded up here, so a marked time of 90 minutes on a
  // 60-minute course costs 2 units, whereas a later change of time through timeFields gives 1.5.
  return {
    ...draft,
    ...courseFormDefaults(course),
    ...lessonCounts(course, startMin, endMin, 'ceil'),
    endMin,
    courseId: course.id,
  };
}

/** A saved lesson that only moves keeps the 课时 that were set for it. */
export function timeFields(
  draft: Pick<PlanDraft, 'startMin' | 'endMin'>,
  course: CatalogCourse | undefined,
  startMin: number,
  endMin: number,
  isSaved: boolean,
) {
  // An unchanged time returns no fields, so typed counts and the court grid's mark both survive.
  if (startMin === draft.startMin && endMin === draft.endMin) return {};
  // Moved means of equal length: 600–660 to 660–720 is a move, 600–690 is not. Missing times count
  // as length 0, so a first real period is no move.
  const isMoved = endMin - startMin === Number(draft.endMin) - Number(draft.startMin);
  // Null spreads to nothing below, which leaves the draft's counts alone. The same happens when no
  // course is known.
  const counts = isSaved && isMoved ? null : lessonCounts(course, startMin, endMin, 'exact');
  // A time set by hand is no longer the marked one, so withCourse may fit its end to a course
  // again.
  return { startMin, endMin, timeMarked: false, ...counts };
}

/** The draft's store, day and time, once they make a period. */
export const periodOf = ({ stadiumId, date, startMin, endMin }: PlanDraft) =>
  stadiumId && date && startMin !== null && endMin !== null && endMin > startMin
    ? { stadiumId, date, startMin, endMin }
    : null;

type CourtSetting = Pick<FormSetting, 'plan' | 'courts'>;

/** An old plan may have only the name of its court. */
export const chosenCourts = ({ courtIds, courtsEdited }: PlanDraft, { plan, courts }: CourtSetting) =>
  courts.filter(({ id, name }) => courtIds.includes(id) || (!courtsEdited && name === plan?.spaceName));

/** When a plan is edited, its courts are sent only if they were changed. */
export const sendsCourts = (draft: PlanDraft, plan?: TeachingPlan) => !plan || draft.courtsEdited;

/**
 * An untouched plan shows its stored name as written. Otherwise the chosen courts come first, then
 * typed places that don't repeat them.
 */
export function courtText(draft: PlanDraft, setting: CourtSetting): string {
  if (setting.plan && !draft.courtsEdited) return setting.plan.spaceName;
  const names = chosenCourts(draft, setting).map(({ name }) => name);
  return joinSpaceNames(names, draft.typedPlaces);
}

export const studentName = (member: PlanStudentRow['member']) => memberLabel(member) || `会员 ${member.id}`;

/** The row's card while it can pay, else the only one that can. */
export const cardAmong = (cards: readonly PaymentCard[], cardId: number | null) =>
  (cards.length === 1 ? cards[0] : cards.find(({ id }) => id === cardId))?.id ?? null;

/**
 * Checking and sending both go through here, so a coach is not held up by student rows that would
 * not be sent.
 */
const studentsSent = ({ students }: PlanDraft, asCoach: boolean) => (asCoach ? [] : students);

/**
 * The lesson's own faults come first; the student rows are looked at only when there are none.
 * Undefined means the draft can be sent.
 */
export const validatePlan = (draft: PlanDraft, { plan, asCoach }: Pick<FormSetting, 'plan' | 'asCoach'>) =>
  scheduleFormError({ ...draft, editing: !!plan, needCoach: !asCoach }) ??
  studentRowsError(
    studentsSent(draft, asCoach).map(({ member, cardId }) => ({ memberId: member.id, cardId })),
  );

/**
 * Expects a draft that passed validatePlan: the zeros for a missing time or an unreadable price
 * only satisfy the types. A blank minimum does pass the check and is sent as 0.
 */
export function planPatch(draft: PlanDraft, setting: FormSetting): PlanPatch {
  const { plan, asCoach, coachName } = setting;
  const { date, coachIds, coachCanManage, confirmTime, isHide, isAlternate } = draft;
  // The coach fields are left out only when a coach edits an existing plan, and the court fields
  // unless sendsCourts holds. Absent keys, not empty values, are what keep an edit from touching
  // them.
  return {
    name: draft.name.trim(),
    date,
    startMin: draft.startMin ?? 0,
    endMin: draft.endMin ?? 0,
    totalCount: Number(draft.totalCount),
    minUseCount: Number(draft.minUseCount),
    consumeCount: draft.consumeCount.trim(),
    coachCount: draft.coachCount.trim(),
    ...(!(plan && asCoach) && { coachIds, coachName, coachCanManage }),
    ...(sendsCourts(draft, plan) && {
      spaceName: courtText(draft, setting),
      spaceInfo: chosenCourts(draft, setting).map(({ id, name }) => ({ spaceId: id, spaceName: name })),
    }),
    confirmTime,
    isHide,
    price: yuanInputToCents(draft.price) ?? 0,
    experiencePrice: yuanInputToCents(draft.experiencePrice) ?? 0,
    isAlternate,
  };
}

export function newPlanBody(
  draft: PlanDraft,
  setting: FormSetting,
  course: CatalogCourse,
  fixed?: FixedClass,
): NewPlanBody {
  // All three come from one source. A class without a discount does not borrow the course's.
  const { memberTag, discountId, integralRuleId } = fixed ?? course;
  // A row without a card is dropped, since the type demands one; after validatePlan there should
  // be none. Each student takes one seat.
  const students = studentsSent(draft, setting.asCoach).flatMap(({ member, cardId }) =>
    cardId ? { memberId: member.id, cardId, seatCount: 1 as const } : [],
  );
  // planPatch supplies the fields shared with an edit. Without a plan in the setting it includes
  // coaches and courts too.
  return {
    stadiumId: draft.stadiumId ?? 0,
    courseId: course.id,
    classId: fixed?.id,
    ...planPatch(draft, setting),
    memberTag: memberTag ?? undefined,
    discountId: discountId ?? undefined,
    integralRuleId: integralRuleId ?? undefined,
    students: students.length > 0 ? students : undefined,
  };
}

export const savedText = ({ name, date, startMin, endMin }: PlanPatch) =>
  `${name} · ${date} ${timeSpanText(startMin, endMin)}`;

export function createdText(
  body: NewPlanBody,
  rows: readonly PlanStudentRow[],
  errors: readonly { memberId: number; message: string }[],
): string {
  // Failures are taken off the number sent: three students with one error give 2 enrolled. This
  // relies on at most one error per student.
  const enrolled = (body.students?.length ?? 0) - errors.length;
  // An error carries only the member's id, so the name is looked up in the form's rows, with the
  // id as the last resort.
  const nameOf = (id: number) =>
    memberLabel(rows.find(({ member }) => member.id === id)?.member) || `会员 ${id}`;
  return joined(
    [
      savedText(body),
      enrolled > 0 && `已为 ${formatNumber(enrolled)} 位学员扣卡报名`,
      errors.length > 0 && '以下学员没有报上名，请到详情里「添加报名」：',
      ...errors.map(({ memberId, message }) => `${nameOf(memberId)}：${message}`),
    ],
    '\n',
  );
}

/**
 * Facts whose value is 0 are left out, except the 课时 per lesson, where an empty value reads as 1.
 */
export const courseFacts = ({ courseMinute, courseCount, consumeCount, price }: CatalogCourse) =>
  joined([
    courseMinute > 0 && `标准时长 ${formatNumber(courseMinute)} 分钟`,
    courseCount > 0 && `默认满班 ${formatNumber(courseCount)} 人`,
    `每节消耗 ${trimCount(Number(consumeCount || 1))} 课时`,
    price > 0 && `单价 ${formatCents(price)}`,
  ]);

/**
 * With 600–690 and a 60-minute course it reads 上课 1 小时 30 分钟, followed by the standard length and
 * the two counts as typed.
 */
export function durationHint(draft: PlanDraft, course?: CatalogCourse): string {
  const duration = planDurationText(draft.startMin, draft.endMin);
  const used = draft.consumeCount.trim();
  const earned = draft.coachCount.trim();
  // The sentence needs all of its parts, so it stays empty until course, time and both counts are
  // there.
  if (!course || !duration || !used || !earned) return '';
  const standard =
    course.courseMinute > 0 ? `（课程标准 ${formatNumber(course.courseMinute)} 分钟 / 节）` : '';
  return `上课 ${duration}${standard}：每人消耗 ${used} 课时，教练获得 ${earned} 课时`;
}

export function settingsSummary(draft: PlanDraft): string {
  // A blank input reads as a dash, save for the minimum, which reads as 0 just as it is sent.
  const count = (typed: string, blank = '—') => (typed.trim() ? formatNumber(typed) : blank);
  return joined([
    `本次设置：满班 ${count(draft.totalCount)} 人`,
    `最少 ${count(draft.minUseCount, '0')} 人开课`,
    `单价 ${formatYuan(draft.price)}`,
    `体验价 ${formatYuan(draft.experiencePrice)}`,
    `消耗 ${count(draft.consumeCount)} 课时`,
    `教练获得 ${count(draft.coachCount)} 课时`,
    `${confirmTimeLabel(draft.confirmTime)}确认`,
    draft.isAlternate ? '开启候补' : '不开启候补',
    draft.coachCanManage && '允许教练管理',
  ]);
}

/**
 * Puts the courses that fit the given projects ahead of the rest. With project 2 given, courses of
 * types 2 and 5 and one without a type split into two own and one other.
 */
export function splitCoursesByProject<Course extends Pick<CatalogCourse, 'projectTypeId'>>(
  courses: readonly Course[],
  projectIds: readonly number[] | null,
): { own: readonly Course[]; other: readonly Course[] } {
  const own = courses.filter(({ projectTypeId }) => !projectTypeId || projectIds?.includes(projectTypeId));
  // Without projects, or when none of the courses fit, everything counts as own, so the first list
  // is never empty while there are courses.
  if (!projectIds?.length || own.length === 0) return { own: courses, other: [] };
  return { own, other: courses.filter((course) => !own.includes(course)) };
}

/**
 * The names follow the order of types, not of ids. Unknown ids and blank names drop out, and equal
 * names appear once.
 */
export const projectNames = (ids: readonly number[] | null, types: readonly NamedOption[]) =>
  [...new Set(types.flatMap(({ id, name }) => (ids?.includes(id) && name.trim()) || []))].join('、');

/**
 * A blank keyword matches every name, because each string contains the empty one.
 */
export const isNamedLike = ({ name }: { name: string }, keyword: string) =>
  name.toLowerCase().includes(keyword.trim().toLowerCase());
