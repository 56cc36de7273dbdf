import { isDigits, joined } from '@/lib/format/text';
import { sameData } from '@/lib/load/sameData';
import type { NamedOption } from '@/lib/work/kit/options';
import { autoEnd, rangeDuration } from '@/lib/work/kit/timeRange';

import { OPEN_MODE } from './labels';
import { classWeeks, sortedWeeks, spaceLabel } from './rules';
import {
  EMPTY_TERMS,
  isBlank,
  minimumFault,
  priceFault,
  termsBody,
  termsForm,
  unitsFault,
  type TermsForm,
} from './terms';
import type { CatalogCourse, ClassSpace, FixedClass } from './types';

export interface ClassFormMember {
  key: string;
  memberId: number | null;
  memberName: string;
  memberPhone: string;
  cardId: number | null;
  cardName: string;
}

type Benefits = Pick<FixedClass, 'discountId' | 'memberTag' | 'integralRuleId'>;

export interface ClassForm extends TermsForm, Benefits {
  stadiumId: number | null;
  courseId: number | null;
  spaces: ClassSpace[];
  startDate: string;
  endDate: string;
  weeks: number[];
  startMin: number | null;
  endMin: number | null;
  coachIds: number[];
  auto: boolean;
  /** Null until somebody sets it. */
  beforeTime: number | null;
  totalNumber: string;
  classLabel: string;
  members: ClassFormMember[];
}

export const emptyClassForm = (stadiumId: number | null = null): ClassForm => ({
  ...EMPTY_TERMS,
  stadiumId,
  courseId: null,
  spaces: [],
  startDate: '',
  endDate: '',
  weeks: [],
  startMin: null,
  endMin: null,
  coachIds: [],
  auto: false,
  beforeTime: null,
  totalNumber: '',
  classLabel: '',
  members: [],
  discountId: null,
  memberTag: null,
  integralRuleId: null,
});

/** Another store has other courses, courts and coaches: only the days and the time stay. */
export function applyStore(form: ClassForm, stadiumId: number | null): ClassForm {
  if (stadiumId === form.stadiumId) return form;
  const { startDate, endDate, weeks, startMin, endMin } = form;
  return { ...emptyClassForm(stadiumId), startDate, endDate, weeks, startMin, endMin };
}

const benefitsOf = ({ discountId, memberTag, integralRuleId }: Benefits) => ({
  discountId,
  memberTag,
  integralRuleId,
});

export const applyCourse = (form: ClassForm, course: CatalogCourse): ClassForm => ({
  ...form,
  ...termsForm(course),
  ...benefitsOf(course),
  courseId: course.id,
  totalNumber: String(course.courseCount || ''),
  endMin: form.startMin === null ? form.endMin : autoEnd(form.startMin, rangeDuration(course.courseMinute)),
  // The students' cards were chosen for this course, and may not pay for another.
  members: course.id === form.courseId ? form.members : [],
});

export const studentRow = (key: string): ClassFormMember => ({
  key,
  memberId: null,
  memberName: '',
  memberPhone: '',
  cardId: null,
  cardName: '',
});

export const classFormFromRow = (row: FixedClass): ClassForm => ({
  ...termsForm(row),
  ...benefitsOf(row),
  stadiumId: row.stadiumId,
  courseId: row.courseId,
  spaces: row.spaceInfo ?? [],
  startDate: row.startDate,
  endDate: row.endDate,
  weeks: classWeeks(row),
  startMin: row.startMin,
  endMin: row.endMin,
  coachIds: row.coachIds,
  auto: row.openMode === OPEN_MODE.auto,
  beforeTime: row.openMode === OPEN_MODE.auto ? row.beforeTime : row.beforeTime || null,
  totalNumber: String(row.totalNumber ?? ''),
  classLabel: row.classLabel,
  members: row.memberCards.map((student, index) => ({
    ...studentRow(`saved-${index}-${student.memberId}`),
    ...student,
  })),
});

export const classSpacesInputText = (spaces: readonly ClassSpace[]) => joined(spaces.map(spaceLabel), '、');

/** The exact name of a court selects that court. Any other text is a place that occupies none. */
export function typedClassSpaces(typed: string, courts: readonly NamedOption[]): ClassSpace[] {
  const spaceName = typed.trim();
  if (spaceName === '') return [];
  return [{ spaceId: courts.find(({ name }) => name === spaceName)?.id ?? 0, spaceName }];
}

const repeats = (ids: unknown[]) => new Set(ids).size < ids.length;

export function validateClassForm(
  form: ClassForm,
  { requireCoach = true, isNew = true } = {},
): string | null {
  const { startDate, endDate, startMin, endMin, totalNumber, members } = form;
  const faults = [
    isNew && !form.stadiumId && '请选择门店',
    isNew && !form.courseId && '请选择课程',
    isBlank(form.name) && '请输入班级名称',
    (!startDate || !endDate) && '请选择开课日期',
    endDate < startDate && '开课日期的结束日期不能早于开始日期',
    form.weeks.length === 0 && '请选择每周上课的星期',
    startMin === null || endMin === null ? '请选择上课时间' : endMin <= startMin && '结束时间要大于开始时间',
    requireCoach && form.coachIds.length === 0 && '请选择教练/老师',
    unitsFault('课时获得', form.coachCount),
    form.auto && form.beforeTime === null && '请选择排课时间',
    isBlank(totalNumber) && '请输入满班人数',
    !isDigits(totalNumber) && '满班人数请填写正确数值',
    Number(totalNumber) === 0 && '满班人数必须大于 0',
    unitsFault('课时消耗', form.consumeCount),
    priceFault('课程单价', form.price),
    priceFault('体验价格', form.experiencePrice),
    minimumFault(form.minUseCount, '满班人数', totalNumber),
    members.some(({ memberId, cardId }) => !memberId || !cardId) &&
      '学员错误：每位学员都要选好会员和会员卡，用不到的行请删除',
    (repeats(members.map(({ memberId }) => memberId)) || repeats(members.map(({ cardId }) => cardId))) &&
      '学员错误：同一位学员或同一张会员卡不能重复添加',
  ];
  return faults.find(Boolean) || null;
}

export type ClassUpdateBody = ReturnType<typeof classUpdateBody>;
export type ClassCreateBody = ReturnType<typeof classCreateBody>;

const WHO_WHEN_WHERE = ['memberCards', 'coachIds', 'weeks', 'startMin', 'endMin', 'spaceInfo'] as const;

export const changesLessons = (body: ClassUpdateBody, before: ClassUpdateBody) =>
  WHO_WHEN_WHERE.some((field) => !sameData(body[field], before[field]));

/** The store, the course and the benefits stay as the class was created. */
export function classUpdateBody(form: ClassForm) {
  const weeks = sortedWeeks(form.weeks);
  return {
    ...termsBody(form),
    startDate: form.startDate,
    endDate: form.endDate,
    week: weeks[0],
    weeks,
    startMin: form.startMin,
    endMin: form.endMin,
    spaceInfo: form.spaces,
    totalNumber: Number(form.totalNumber),
    beforeTime: form.beforeTime ?? 0,
    coachIds: form.coachIds,
    memberCards: form.members.map(({ memberId, cardId }) => ({ memberId, cardId })),
    openMode: form.auto ? OPEN_MODE.auto : OPEN_MODE.manual,
    classLabel: form.classLabel.trim() || null,
  };
}

export const classCreateBody = (form: ClassForm) => ({
  ...classUpdateBody(form),
  stadiumId: form.stadiumId,
  courseId: form.courseId,
  ...(form.discountId !== null && { discountId: form.discountId }),
  memberTag: form.memberTag,
  integralRuleId: form.integralRuleId,
});

export type ConflictQuery = NonNullable<ReturnType<typeof conflictQuery>>;

/** The query for the coaches who are busy; null while the class has no time yet. */
export function conflictQuery(form: ClassForm, classId?: number) {
  const { stadiumId, courseId, startDate, endDate, weeks, startMin, endMin } = form;
  if (!stadiumId || !startDate || !endDate || weeks.length === 0) return null;
  if (startMin === null || endMin === null || endMin <= startMin) return null;
  return {
    stadiumId,
    courseId: courseId ?? undefined,
    date: startDate,
    endDate,
    weeks,
    startMin,
    endMin,
    classId,
  };
}
