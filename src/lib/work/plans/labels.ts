/*
 * Holds the wording and tints for the states of plans, enrollments, trials and feedback, and the
 * choices offered for filters and confirmation times. The pill tables are looked up by a state's
 * code, and the filter lists repeat such codes to select by them. A new code therefore needs an
 * entry in its pill table and, where it should be selectable, in the matching list.
 */
import { minToHHMM } from '@/lib/format/time';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

const { active, canceled, done, failed, neutral, pending, ready } = STATUS_TINT;

/**
 * Tests for null rather than falsiness, because 0 is midnight and a real time.
 */
export const minToHm = (minutes: number | null | undefined) => (minutes == null ? '' : minToHHMM(minutes));

/**
 * The negative key needs brackets, as -1 is no plain property name.
 */
export const SCHEDULE_STATUS: Record<number, StatusPill> = {
  [-1]: { text: '已取消', tint: canceled },
  1: { text: '等待报名', tint: active },
  2: { text: '正在上课', tint: pending },
  3: { text: '已完成', tint: done },
};

/**
 * The numbers overlap with those of SCHEDULE_STATUS but mean something else: 3 is an absent
 * student here and a finished plan there.
 */
export const SIGN_STATUS: Record<number, StatusPill> = {
  1: { text: '未点到', tint: neutral },
  2: { text: '已签到', tint: done },
  3: { text: '未到', tint: failed },
  4: { text: '请假', tint: pending },
};

export const TRIAL_LIFECYCLE: Record<string, StatusPill> = {
  booked: { text: '已预约', tint: active },
  completed: { text: '体验完成', tint: done },
  converted: { text: '已成单', tint: ready },
  failed: { text: '体验失败', tint: failed },
  canceled: { text: '已取消', tint: canceled },
};

export const GROWTH_STATUS: Record<number, StatusPill> = {
  1: { text: '待编写', tint: pending },
  2: { text: '待审核', tint: active },
  3: { text: '已发布', tint: done },
  4: { text: '已驳回', tint: failed },
  [-1]: { text: '已删除', tint: canceled },
};

/** Minutes before the start. */
export const CONFIRM_TIME_OPTIONS = [
  { value: 0, label: '开课时' },
  { value: 10, label: '开课前10分钟' },
  { value: 30, label: '开课前30分钟' },
  { value: 45, label: '开课前45分钟' },
  { value: 60, label: '开课前60分钟' },
  { value: 90, label: '开课前90分钟' },
  { value: 120, label: '开课前2小时' },
  { value: 150, label: '开课前2.5小时' },
  { value: 240, label: '开课前4小时' },
  { value: 480, label: '开课前8小时' },
  { value: 720, label: '开课前12小时' },
  { value: 1440, label: '开课前1天' },
  { value: 2880, label: '开课前2天' },
  { value: 10080, label: '开课前7天' },
];

/**
 * Codes and words repeat SCHEDULE_STATUS and must change together with it.
 */
export const SCHEDULE_STATUS_FILTERS = [
  { code: 1, label: '等待报名' },
  { code: 2, label: '正在上课' },
  { code: 3, label: '已完成' },
  { code: -1, label: '已取消' },
];

/** The first one includes plans that are in class. */
export const COACH_STATUS_FILTERS = [
  { code: 1, label: '待上课' },
  { code: 3, label: '已完成' },
  { code: -1, label: '已取消' },
];

/**
 * The const assertion keeps the keys as literal types, so a union of kinds can be derived from the
 * list.
 */
export const PLAN_KINDS = [
  { key: 'all', label: '全部' },
  { key: 'group', label: '班课' },
  { key: 'private', label: '私教' },
] as const;
