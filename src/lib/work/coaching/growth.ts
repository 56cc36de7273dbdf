/*
 * Holds the rules and wording for lesson feedback: when a record can be edited, which steps its
 * status allows and which tabs a list offers. A record goes from draft or returned to submitted,
 * and from there to published or back to returned; a published one can be withdrawn to submitted.
 * The functions keep no state and work from their arguments, so the caller says whether the user
 * is reviewing and what day it is.
 */
import { joined } from '@/lib/format/text';
import { humanDate } from '@/lib/work/kit/dates';
import { STATUS_TINT } from '@/lib/work/kit/statusTint';
import { GROWTH_STATUS, minToHm } from '@/lib/work/plans/labels';

import { GROWTH, type GrowthRecord, type GrowthTemplateField, type GrowthValues } from './types';

export const NOTES_MAX = 10_000;

export const NOTE_PROMPTS = [
  '本节课练了什么动作或内容？',
  '动作完成得怎样，哪些地方需要提示？',
  '练习时的专注、参与和配合情况怎样？',
  '相比上次有哪些进步，哪些还不稳定？没有对比依据也可以说明。',
  '下一步需要重点练习什么？',
];

/**
 * A published record is locked until the withdrawing step of `growthSteps` brings it back to
 * submitted.
 */
export const isEditable = ({ status }: GrowthRecord) =>
  status === GROWTH.draft || status === GROWTH.submitted || status === GROWTH.returned;

export const isProse = ({ fieldType }: GrowthTemplateField) =>
  fieldType === 'text' || fieldType === 'textarea';

/**
 * A status missing from the table still gets a neutral pill, so callers can read `text` and `tint`
 * without a check.
 */
export const growthPill = ({ status }: GrowthRecord) =>
  GROWTH_STATUS[status] ?? { text: '未知', tint: STATUS_TINT.neutral };

/**
 * `||` lets an empty name fall through as well as a missing one; `??` would stop at the empty
 * text.
 */
export const studentOf = (record: GrowthRecord) =>
  record.traineeName || record.memberName || record.memberPhoneMasked;

/** Empty until it is published. */
export function readingText({ status, memberStatus }: GrowthRecord): string {
  // Once published, any `memberStatus` other than 2 or 3 reads as unread.
  if (status !== GROWTH.published) return '';
  return memberStatus === 3 ? '学员已回复' : memberStatus === 2 ? '学员已读' : '学员未读';
}

export function lessonLine(record: GrowthRecord, today: Date) {
  const { scheduleName, scheduleStartMin, scheduleEndMin, scheduleDate } = record;
  // Compared with null because a start at minute 0 is a valid time. Without a lesson name the
  // times are not shown either, and a dash stands in for both.
  const times = scheduleStartMin !== null && `${minToHm(scheduleStartMin)}-${minToHm(scheduleEndMin)}`;
  return `课程：${scheduleName ? joined([scheduleName, times], ' ') : '—'} · ${humanDate(scheduleDate, today) || '—'}`;
}

/**
 * Follows the template and not the values: each field is sent in template order, an unfilled one
 * as `[]` or `''` by its type, and a value whose key the template lacks is left out.
 */
export const growthBody = (fields: readonly GrowthTemplateField[], values: GrowthValues) =>
  fields.map(({ fieldKey, fieldType }) => ({
    fieldKey,
    fieldValue: values[fieldKey] ?? (fieldType === 'multiselect' || fieldType === 'image' ? [] : ''),
  }));

/** The edits that were made while `sent` was being saved. */
export const editsSince = (sent: GrowthValues, edits: GrowthValues): GrowthValues =>
  Object.fromEntries(Object.entries(edits).filter(([key, value]) => value !== sent[key]));

export interface GrowthStep {
  title: string;
  to: number;
  /** Used in the messages of success and of failure. */
  word: string;
  outline?: boolean;
}

/**
 * `reviewing` matters only for a submitted record: a reviewer may return or publish it, anyone
 * else is offered publishing alone.
 */
export function growthSteps({ status }: GrowthRecord, reviewing: boolean): GrowthStep[] {
  if (status === GROWTH.draft || status === GROWTH.returned) {
    return [{ title: '提交审核', to: GROWTH.submitted, word: '提交' }];
  }
  if (status === GROWTH.published) {
    return [{ title: '撤回重新编辑', to: GROWTH.submitted, word: '撤回', outline: true }];
  }
  // Also catches a status that is not known here, which then offers no step.
  if (status !== GROWTH.submitted) return [];
  if (!reviewing) return [{ title: '发布给学员', to: GROWTH.published, word: '发布' }];
  return [
    { title: '退回修改', to: GROWTH.returned, word: '退回', outline: true },
    { title: '通过并发布', to: GROWTH.published, word: '通过并发布' },
  ];
}

/**
 * `pending` and `all` have the same empty query, so a caller must tell them apart by key. `as
 * const` keeps the keys and queries literal for the types built on them.
 */
export const GROWTH_TABS = {
  writing: { label: '待编写', query: { todo: 'writing' }, empty: '没有待编写的教学反馈' },
  pending: { label: '今日未写反馈', query: {}, empty: '今天已签到的学员都写过反馈了' },
  review: { label: '待审核', query: { status: GROWTH.submitted }, empty: '没有待审核的教学反馈' },
  published: { label: '已发布', query: { status: GROWTH.published }, empty: '暂无记录' },
  all: { label: '全部', query: {}, empty: '暂无记录' },
} as const;

type GrowthTab = keyof typeof GROWTH_TABS;

/**
 * The lesson is tested first, so its title and opening tab hold for a reviewer too. Whatever the
 * mode, `opensOn` has to be one of its `tabs`.
 */
export function growthListMode(
  ofLesson: boolean,
  reviewing: boolean,
): { title: string; tabs: GrowthTab[]; opensOn: GrowthTab } {
  const written: GrowthTab[] = ['review', 'published', 'all'];
  if (ofLesson) {
    return { title: '本节教学反馈', tabs: reviewing ? written : ['writing', ...written], opensOn: 'all' };
  }
  if (reviewing) return { title: '教学反馈审核', tabs: written, opensOn: 'review' };
  return { title: '教学反馈', tabs: ['writing', 'pending', ...written], opensOn: 'writing' };
}
