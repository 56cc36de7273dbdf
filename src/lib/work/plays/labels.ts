/*
 * Holds the wording and tints for the codes of plays, enrollments, sign-ins, payments and waits,
 * along with the choices offered for filters and court locking. `pill` ties a text to a tint role,
 * and the tables key the results by numeric code or by kind. The plan and wait filters take their
 * labels from the pill tables, so rewording a pill rewords its filter too.
 */
import { STATUS_TINT, type StatusPill, type TintRole } from '@/lib/work/kit/statusTint';

import { PLAN, PLAY_LOCK_NONE, type PlayRecordKind, type PlayWaitKind } from './types';

/**
 * `Partial` makes a lookup possibly undefined, so readers must handle a code that has no entry.
 */
type Table<Entry> = Readonly<Partial<Record<number, Entry>>>;

export const pill = (text: string, role: TintRole): StatusPill => ({ text, tint: STATUS_TINT[role] });

const GATHERING = pill('等待成团', 'pending');

export const PLAY_STATUS: Table<StatusPill> = {
  [PLAN.cancelled]: pill('已取消', 'canceled'),
  [PLAN.gathering]: GATHERING,
  [PLAN.formed]: pill('已成团', 'ready'),
  [PLAN.running]: pill('进行中', 'active'),
  [PLAN.finished]: pill('已完成', 'done'),
};

export const NO_PLAY = {
  icon: 'people-outline',
  title: '没有找到这个约球',
  text: '可能已被删除，或不在你的门店范围内',
} as const;

/**
 * A code without an entry, such as 0, shows as gathering instead of leaving the screen without a
 * pill.
 */
export const playStatusOf = (status: number) => PLAY_STATUS[status] ?? GATHERING;

export const PLAY_ENROLL_STATUS = { 1: '已报名', 2: '候补中', 3: '已取消', 4: '已完成' } as const;

export const PLAY_SIGN_STATUS: Table<StatusPill> = {
  1: pill('未签到', 'pending'),
  2: pill('已到', 'done'),
  3: pill('未到', 'failed'),
  4: pill('请假', 'neutral'),
};

export const PLAY_PAYMENT_STATUS: Table<string> = { 1: '待支付', 2: '已支付', 3: '已退款', 4: '已关闭' };

export const WAIT_KIND_PILLS: Record<PlayWaitKind, StatusPill> = {
  queued: pill('等待候补', 'pending'),
  transfer: pill('等待转让', 'ready'),
  confirming: pill('等待支付', 'active'),
  succeeded: pill('成功', 'done'),
  failed: pill('取消', 'canceled'),
};

/**
 * No code leads to `transfer`: that kind belongs to enrollments on offer, not to entries of the
 * waitlist.
 */
export const PLAY_WAIT_STATUS: Table<StatusPill> = {
  1: WAIT_KIND_PILLS.queued,
  2: WAIT_KIND_PILLS.confirming,
  3: WAIT_KIND_PILLS.succeeded,
  4: WAIT_KIND_PILLS.failed,
};

export const ON_OFFER = pill('等待转让', 'pending');

export interface Choice<Value> {
  value: Value;
  label: string;
}

export const PLAY_RECORD_STATUS_OPTIONS: readonly Choice<PlayRecordKind>[] = [
  { value: 'pending', label: '待支付' },
  { value: 'paid', label: '已支付' },
  { value: 'canceled', label: '已取消' },
  { value: 'refunded', label: '已退款' },
  { value: 'waitlist', label: '候补中' },
];

export const PLAY_PLAN_STATUS_OPTIONS: readonly Choice<number>[] = [
  PLAN.gathering,
  PLAN.formed,
  PLAN.running,
  PLAN.finished,
  PLAN.cancelled,
].map((value) => ({ value, label: playStatusOf(value).text }));

export const PLAY_WAIT_FILTERS: readonly Choice<PlayWaitKind>[] = (
  ['queued', 'transfer', 'confirming', 'succeeded', 'failed'] as const
).map((value) => ({ value, label: WAIT_KIND_PILLS[value].text }));

export const PLAY_LOCK_MODES: readonly Choice<number>[] = [
  { value: 0, label: '创建即锁场' },
  { value: 1, label: '首人报名后锁场' },
  { value: PLAY_LOCK_NONE, label: '不锁场' },
];
