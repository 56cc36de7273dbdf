/*
 * Carries a course from its stored row into editable fields, checks them, and builds the body that
 * is sent back. The fields shared with other terms go through the helpers of the terms module, and
 * the description goes through courseDetail in both directions. Validate before building the body:
 * courseBody converts with Number and !!, so a blank count would become 0 and an unchosen type
 * would become false.
 */
import { isDigits } from '@/lib/format/text';

import { detailToText, textToDetail } from './courseDetail';
import { COURSE_STATE } from './labels';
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
import type { CatalogCourse } from './types';

/**
 * The message in validateCourseForm spells out the same number, so change both together.
 */
export const COURSE_IMAGE_LIMIT = 5;

/**
 * Serves a new course and also a stored one whose length is 0.
 */
const USUAL_MINUTES = 60;

export interface CourseForm extends TermsForm {
  /**
   * Kept as text so that a blank or half-typed number can stand in the field until validation.
   */
  sequence: string;
  stadiumIds: number[];
  courseCount: string;
  courseMinute: number;
  /** Null until it is chosen. */
  isPrivate: boolean | null;
  content: string;
  status: number;
  images: string[];
  detailText: string;
  /** A formatted description is neither edited nor sent. */
  detailEditable: boolean;
}

export const emptyCourseForm = (stadiumIds: number[] = []): CourseForm => ({
  ...EMPTY_TERMS,
  sequence: '',
  stadiumIds,
  courseCount: '',
  courseMinute: USUAL_MINUTES,
  isPrivate: null,
  content: '',
  status: COURSE_STATE.normal,
  images: [],
  detailText: '',
  detailEditable: true,
});

export function courseFormFromRow(course: CatalogCourse): CourseForm {
  // Null marks formatting that plain lines would lose. The field then shows empty, and
  // detailEditable keeps that empty text from replacing the stored description.
  const detailText = detailToText(course.detail);
  // A stored 0 for sequence or courseCount shows as a blank field. A status other than stop, the
  // deleted one included, opens as normal.
  return {
    ...termsForm(course),
    sequence: String(course.sequence || ''),
    stadiumIds: course.stadiumIds,
    courseCount: String(course.courseCount || ''),
    courseMinute: course.courseMinute || USUAL_MINUTES,
    isPrivate: course.isPrivate,
    content: course.content,
    status: course.status === COURSE_STATE.stop ? COURSE_STATE.stop : COURSE_STATE.normal,
    images: course.images,
    detailText: detailText ?? '',
    detailEditable: detailText !== null,
  };
}

export function validateCourseForm(form: CourseForm): string | null {
  const { name, sequence, courseCount, status } = form;
  // Every check runs, and a passed one leaves a falsy entry. The order decides which message the
  // user sees: an empty name also fails the length check, but the request to enter one comes
  // first. A blank sequence passes and is later sent as 0.
  const faults = [
    isBlank(name) && '请输入课程名称',
    name.trim().length < 2 && '课程名称不能少于2个字',
    !/^(-?\d+)?$/.test(sequence.trim()) && '显示顺序请填写整数',
    isBlank(courseCount) && '请输入开课人数',
    (!isDigits(courseCount) || Number(courseCount) === 0) && '开课人数请填写大于 0 的整数',
    !form.courseMinute && '请输入开课时长',
    form.isPrivate === null && '请选择开课类型',
    minimumFault(form.minUseCount, '开课人数', courseCount),
    unitsFault('课时消耗', form.consumeCount),
    unitsFault('教练获得', form.coachCount),
    priceFault('单次价格', form.price),
    priceFault('体验价格', form.experiencePrice),
    status !== COURSE_STATE.normal && status !== COURSE_STATE.stop && '请选择状态',
    form.images.length > COURSE_IMAGE_LIMIT && '课程图片最多 5 张',
  ];
  // When nothing is found, find gives undefined, which becomes the null that callers read as
  // valid.
  return faults.find(Boolean) || null;
}

export type CourseBody = ReturnType<typeof courseBody>;

/**
 * Spreading false adds no key, so without withStadiums the stores are absent from the body rather
 * than empty. When they are sent, repeated ids are merged. The description follows the same
 * pattern through detailEditable.
 */
export const courseBody = (form: CourseForm, { withStadiums }: { withStadiums: boolean }) => ({
  ...termsBody(form),
  sequence: Number(form.sequence),
  ...(withStadiums && { stadiumIds: [...new Set(form.stadiumIds)] }),
  courseCount: Number(form.courseCount),
  courseMinute: form.courseMinute,
  isPrivate: !!form.isPrivate,
  content: form.content.trim(),
  status: form.status,
  images: form.images,
  ...(form.detailEditable && { detail: textToDetail(form.detailText) }),
});
