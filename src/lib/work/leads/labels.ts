/*
 * Holds the texts, the order of choices and the colours for the numeric codes of leads. The label
 * tables turn a code into text through `labelOf`, and the key lists decide which codes are offered
 * and in what order, which `optionsOf` joins into options. Status pills combine a label with a
 * tint looked up by role.
 */
import type { LabeledOption } from '@/lib/work/kit/options';
import { STATUS_TINT, type StatusPill, type TintRole } from '@/lib/work/kit/statusTint';

import type { LeadScope } from './types';

type Labels = Record<number, string>;

export const LEAD_TYPE: Labels = { 1: '纳新', 2: '续费' };
export const CUSTOMER_CATEGORY: Labels = { 1: '培训', 2: '场租', 3: '约球', 4: '合作', 5: '其他' };
export const INTENTION: Labels = { 1: '非常高', 2: '高', 3: '中', 4: '低', 5: '无意向' };
/**
 * 0 is a code of its own here, not a missing value.
 */
export const GENDER: Labels = { 1: '男', 2: '女', 0: '未知' };
export const FOLLOW_TYPE: Labels = { 1: '电话', 2: '到店', 3: '微信', 4: '短信', 5: '其他' };
export const TAG_CATEGORY: Labels = { 1: '培训', 2: '场地', 3: '约球', 4: '其他' };

export const FOLLOW_STATUS: Labels = {
  [-1]: '不跟进',
  1: '待预约',
  2: '已预约',
  3: '已体验',
  4: '已成单',
  5: '即将过期',
  6: '已过期',
  7: '即将用完',
  8: '长时间未使用',
  9: '其他',
  10: '已使用完',
  11: '体验取消',
};

export const CUSTOMER_STATUS: Record<number, StatusPill> = {
  1: { text: '公海', tint: STATUS_TINT.canceled },
  2: { text: '跟进中', tint: STATUS_TINT.active },
  3: { text: '已转会员', tint: STATUS_TINT.done },
};

export const POOL_REASON: Record<string, string> = {
  no_trial: '一个月未完成体验',
  no_deal: '体验后一个月未成单',
  card_used: '卡用完一个月未续费',
  no_follow: '标记不跟进',
  manual: '人工移入',
};

/**
 * The order is written out because an object lists its whole-number keys in ascending order: the
 * genders would start with 0.
 */
export const CATEGORY_KEYS = [1, 2, 3, 4, 5];
export const INTENTION_KEYS = [1, 2, 3, 4, 5];
export const GENDER_KEYS = [1, 2, 0];
export const NEW_FOLLOW_KEYS = [-1, 1, 2, 3, 11];
export const RENEW_FOLLOW_KEYS = [-1, 5, 6, 7, 8, 9, 10];
export const NEW_STATUS_TABS = [1, 2, 3, 11, -1];
/**
 * The first tab of each list is the status that `defaultStatus` picks: 1 for new leads, 7 for
 * renewals.
 */
export const RENEW_STATUS_TABS = [7, 10, 8, 5];

/**
 * The fallback covers both null and a code that has no label.
 */
export const labelOf = (labels: Labels, code: number | null, fallback = '未知') =>
  (code === null ? undefined : labels[code]) ?? fallback;

/**
 * The empty fallback leaves just the noun: 2 gives '续费客资', null gives '客资'.
 */
export const leadTypeText = (leadType: number | null) => `${labelOf(LEAD_TYPE, leadType, '')}客资`;

export const optionsOf = (labels: Labels, keys: readonly number[]): LabeledOption<number>[] =>
  keys.map((value) => ({ value, label: labelOf(labels, value) }));

export const LEAD_TYPE_OPTIONS = [1, 2].map((value) => ({ value, label: leadTypeText(value) }));
export const CATEGORY_OPTIONS = optionsOf(CUSTOMER_CATEGORY, CATEGORY_KEYS);
export const INTENTION_OPTIONS = optionsOf(INTENTION, INTENTION_KEYS);
export const GENDER_OPTIONS = optionsOf(GENDER, GENDER_KEYS);
export const FOLLOW_TYPE_OPTIONS = optionsOf(FOLLOW_TYPE, [1, 2, 3, 4, 5]);

const FOLLOW_STATUS_ROLE: Record<number, TintRole> = {
  1: 'pending',
  2: 'active',
  3: 'ready',
  4: 'done',
  5: 'pending',
  7: 'pending',
  10: 'failed',
  11: 'failed',
};

/**
 * Null is looked up as 0, which has no role, so it ends as neutral like the codes left out above:
 * -1, 6, 8 and 9.
 */
export const followStatusTint = (followStatus: number | null): TintRole =>
  FOLLOW_STATUS_ROLE[followStatus ?? 0] ?? 'neutral';

export const followStatusPill = (followStatus: number | null): StatusPill => ({
  text: labelOf(FOLLOW_STATUS, followStatus, '其他'),
  tint: STATUS_TINT[followStatusTint(followStatus)],
});

/**
 * Typed over `LeadScope`, so a new scope does not compile until it has a title.
 */
const SCOPE_TITLE: Record<LeadScope, string> = { mine: '我的客资', public: '公海客资', all: '客资管理' };

export const scopeTitle = (scope: LeadScope) => SCOPE_TITLE[scope];

export const LEAD_NOT_FOUND = '客资不存在或不在你的范围内';

export const NO_ADVISORS = '没有可选的销售，请先在网页后台「员工与权限」里给员工开通销售岗位';
