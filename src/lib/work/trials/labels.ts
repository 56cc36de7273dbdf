/*
 * Supplies the choices and Chinese wording of the trial screens, with small helpers that turn
 * stored codes into text. The edit form, the list filters and the status pill all read
 * `TRIAL_STATUS_OPTIONS`, so a change there reaches all three.
 */
import type { NamedOption } from '@/lib/work/kit/options';
import type { StatusPill } from '@/lib/work/kit/statusTint';
import { TRIAL_LIFECYCLE } from '@/lib/work/plans/labels';

import type { FeedbackField, StaffOption, TrialSegment } from './types';

/** A status, or "failed", which marks the trial as failed and leaves its status alone. */
export type StatusPick = number | 'failed';

/**
 * `status` is the number that a record holds, `pick` what the edit form passes on. They part for
 * "failed", which can be picked but has no status of its own.
 */
interface TrialStatusOption {
  key: string;
  label: string;
  status: number | null;
  pick: StatusPick | null;
}

/**
 * The order counts: `lifecycleParam` sends its keys in this order. The null pick of the converted
 * entry makes the edit form refuse it.
 */
export const TRIAL_STATUS_OPTIONS: readonly TrialStatusOption[] = [
  { key: 'booked', label: '已预约', status: 1, pick: 1 },
  { key: 'completed', label: '体验完成', status: 2, pick: 2 },
  { key: 'converted', label: '体验成单', status: null, pick: null },
  { key: 'failed', label: '体验失败', status: null, pick: 'failed' },
  { key: 'canceled', label: '体验取消', status: 3, pick: 3 },
];

export const NO_TRIAL = { icon: 'flask-outline', title: '没有找到这条体验记录' } as const;

export const TRIAL_PAY_STATE_OPTIONS = [
  { key: 'paid', label: '已付款' },
  { key: 'verified', label: '已核券' },
  { key: 'unpaid', label: '未付款' },
];

export const TRIAL_SIGN_OPTIONS: readonly NamedOption[] = [
  { id: 1, name: '未点到' },
  { id: 2, name: '已签到' },
  { id: 3, name: '未到' },
];

export const TRIAL_SEGMENTS: readonly { key: TrialSegment; label: string }[] = [
  { key: 'full', label: '全程' },
  { key: 'first', label: '上半节' },
  { key: 'second', label: '下半节' },
];

export const FEEDBACK_TEXTS: Record<FeedbackField, { label: string; placeholder: string; save: string }> = {
  coachFeedback: {
    label: '课后教学反馈',
    placeholder: '学员表现、建议课程、后续沟通要点…',
    save: '保存反馈',
  },
  internalFeedback: {
    label: '内部体验反馈',
    placeholder: '家长态度、成单意向、下一步怎么跟…（只有内部看得到）',
    save: '保存内部反馈',
  },
};

export const FEE_ORDER_CLOSED = '这笔体验费的支付单已经关闭，预约也随之取消了，需要的话请重新预约。';

/**
 * An unknown lifecycle shows the text for booked and falls back to the booked tint.
 */
export const lifecyclePill = (lifecycle: string): Partial<StatusPill> & { text: string } => ({
  text: TRIAL_STATUS_OPTIONS.find(({ key }) => key === lifecycle)?.label ?? '已预约',
  tint: (TRIAL_LIFECYCLE[lifecycle] ?? TRIAL_LIFECYCLE.booked)?.tint,
});

/** Empty for the whole lesson. */
export function halfText(segment: string): string {
  if (!segment || segment === 'full') return '';
  return segment === 'first' ? '上半节' : '下半节';
}

/**
 * A nameless person stays selectable under role and id, such as "教练 #6" for id 6.
 */
export const staffChoices = (staff: readonly StaffOption[], role: '教练' | '顾问'): StaffOption[] =>
  staff.map(({ id, name }) => ({ id, name: name || `${role} #${id}` }));
