/*
 * Gives the texts and tints for the status codes of teams and orders, and the options for the
 * filters. The option labels come from the same tables as the status texts, so the two cannot
 * drift apart.
 */
import type { TintRole } from '@/lib/work/kit/statusTint';

export const GROUP_STATUS = { WAIT: 1, SUCCESS: 2, FAIL: 3 } as const;

/**
 * Do not mix these with GROUP_STATUS: 2 is a completed team there, but here an order whose team is
 * still incomplete.
 */
export const GROUP_ORDER_STATUS = {
  WAIT_PAY: 1,
  WAIT_GROUP: 2,
  SUCCESS: 3,
  FAILED: 4,
  CANCELED: 5,
  WAIT_BALANCE: 6,
} as const;

type Code = number | string;
type Looks = Record<number, [text: string, kind: TintRole]>;

const TEAM_LOOKS: Looks = { 1: ['待成团', 'pending'], 2: ['已成团', 'done'], 3: ['失败', 'failed'] };

const ORDER_LOOKS: Looks = {
  1: ['待支付', 'pending'],
  2: ['待成团', 'active'],
  3: ['支付成功', 'done'],
  4: ['已失败', 'failed'],
  5: ['已取消', 'canceled'],
  6: ['待支付尾款', 'pending'],
};

/**
 * Number lets a filter's text code use the same table: '5' gives 已取消. A code without an entry,
 * such as 7, gives 未知 instead of failing.
 */
const lookOf = (looks: Looks, code: Code): Looks[number] => looks[Number(code)] ?? ['未知', 'canceled'];

export const groupStatusText = (code: Code) => lookOf(TEAM_LOOKS, code)[0];
export const groupStatusKind = (code: Code) => lookOf(TEAM_LOOKS, code)[1];
export const groupOrderStatusText = (code: Code) => lookOf(ORDER_LOOKS, code)[0];
export const groupOrderStatusKind = (code: Code) => lookOf(ORDER_LOOKS, code)[1];

export const GROUP_STATUS_OPTIONS = ['1', '2', '3'].map((value) => ({
  value,
  label: groupStatusText(value),
}));

export const GROUP_ORDER_STATUS_OPTIONS = ['1', '2', '5', '6', '3', '4'].map((value) => ({
  value,
  label: groupOrderStatusText(value),
}));

/**
 * filterGroupOrders compares with '1' and reads every other non-empty value as not granted.
 */
export const GRANT_OPTIONS = [
  { value: '1', label: '已发放' },
  { value: '2', label: '未发放' },
];

export const LIFECYCLE_TEXTS = new Map([
  ['running', '生效中'],
  ['closed', '关闭'],
  ['waiting', '未开始'],
  ['ended', '已结束'],
]);
