/*
 * Gives the numeric codes of members their texts, tints and picker options, and names the tabs and
 * relations that the member form is built on.
 */
import { codeOptions } from '@/lib/work/kit/options';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

/**
 * Negative keys need the brackets, as a bare -1 is no valid property name.
 */
export const MEMBER_STATUS_TEXT: Record<number, string> = {
  1: '正常',
  2: '停用',
  [-1]: '已删除',
  [-2]: '黑名单',
};

/**
 * Only status 1 gets the `done` tint; an unknown code looks like a failed one.
 */
export const memberStatusPill = (status: number): StatusPill => ({
  text: MEMBER_STATUS_TEXT[status] ?? '未知',
  tint: status === 1 ? STATUS_TINT.done : STATUS_TINT.failed,
});

export const MEMBER_STATUS_NORMAL = 1;
export const MEMBER_STATUS_DELETED = -1;

export const MEMBER_STATUS_OPTIONS = codeOptions(MEMBER_STATUS_TEXT, [1, 2, -1, -2]);

export const MEMBER_TYPE_TEXT: Record<number, string> = {
  1: '非会员',
  10: '在籍会员',
  11: '过期会员',
  12: '待续会员',
  15: '不续客户',
};

export const MEMBER_TYPE_OPTIONS = codeOptions(MEMBER_TYPE_TEXT, [1, 10, 11, 12, 15]);

/**
 * An unknown type reads as 1 does, unlike an unknown status, which is shown as unknown.
 */
export const memberTypeText = (type: number) => MEMBER_TYPE_TEXT[type] ?? '非会员';

export const MEMBER_BUSINESS_TYPES = codeOptions({ 1: '培训业务', 2: '场地业务', 3: '约球业务' }, [1, 2, 3]);

export const INVALID_BUSINESS_OPTIONS = codeOptions(
  { 1: '培训', 2: '场地', 3: '约球', 4: '通用' },
  [1, 2, 3, 4],
);

/**
 * `faultOf` points at these by index, so reordering them means changing its tab numbers.
 */
export const MEMBER_FORM_TABS = ['内部信息', '详细信息', '其他信息'] as const;

export const PARENT_RELATIONS = ['母亲', '父亲', '爷爷', '奶奶', '其他'] as const;

export const MEMBER_RELATION_KEYS = ['channelId', 'groupId', 'stadiumId', 'advisorId', 'coachId'] as const;

export type MemberRelation = (typeof MEMBER_RELATION_KEYS)[number];

/**
 * Typed by the relation keys, so a new relation won't compile without its text here.
 */
export const MEMBER_RELATION_CLEAR: Record<MemberRelation, string> = {
  channelId: '默认渠道',
  groupId: '默认分组',
  stadiumId: '无归属门店',
  advisorId: '不指定销售顾问',
  coachId: '不指定教练/老师',
};
