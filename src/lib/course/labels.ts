import { yuan } from '@/lib/format/money';
import { colors } from '@/lib/theme/tokens';

import type { ReviewScores } from './types';

export const COURSE_STATUS_TEXT: Record<number, string> = {
  1: '待支付',
  2: '预约成功',
  3: '已取消',
  5: '候补中',
  6: '释放中',
};

const COURSE_STATUS_TINT: Record<number, string> = { 1: colors.accent, 2: colors.teal, 5: colors.amber };
export const courseStatusTint = (status: number) => COURSE_STATUS_TINT[status] ?? colors.inkTertiary;

export const SIGN_STATUS_TEXT: Record<number, string> = { 1: '未签到', 2: '已签到', 3: '未到', 4: '请假' };

export const signStatusTint = (signStatus: number) => (signStatus === 2 ? colors.teal : colors.inkTertiary);

export const ALTERNATE_CATEGORY_TEXT: Record<number, string> = { 1: '课程', 2: '场地', 3: '畅打' };

const ALTERNATE_CATEGORY_TINT: Record<number, string> = { 1: colors.teal, 3: colors.amber };
export const alternateCategoryTint = (category: number) =>
  ALTERNATE_CATEGORY_TINT[category] ?? colors.primary;

export const ALTERNATE_STATUS_TEXT: Record<number, string> = {
  [-1]: '已取消',
  1: '候补中',
  2: '待转让',
  3: '已兑现',
  6: '待支付',
};

const ALTERNATE_STATUS_TINT: Record<number, string> = { [-1]: colors.inkTertiary, 3: colors.teal };
export const alternateStatusTint = (status: number) => ALTERNATE_STATUS_TINT[status] ?? colors.accent;

export const REVIEW_DIMENSIONS: readonly { key: keyof ReviewScores; label: string; shortLabel: string }[] = [
  { key: 'collectivity', label: '总体满意度', shortLabel: '总体满意' },
  { key: 'service', label: '服务态度', shortLabel: '服务态度' },
  { key: 'lesson', label: '上课收获', shortLabel: '上课收获' },
];

/** Of a lesson, which without a price is free. */
export const lessonPrice = (cents: number) => (cents === 0 ? '免费' : yuan(cents));
