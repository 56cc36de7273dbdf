/*
 * Ties the numeric codes of cards to the words, tints and option lists that stand for them. Status
 * texts are derived from CARD_STATUS and the options from those texts, so a wording is changed in
 * one place. The filter's options build on the status options but replace the pending status with
 * three words, which filters.ts turns back into the one code.
 */
import { codeOptions, type LabeledOption } from '@/lib/work/kit/options';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

export const ITEM_TYPE = { count: 1, amount: 2, days: 3 } as const;

/**
 * Code 5 has a text in CARD_STATUS but no name here, so code that needs it cannot refer to it
 * through this object.
 */
export const CARD_STATE = {
  voided: -2,
  cancelled: -1,
  pending: 1,
  inUse: 2,
  usedUp: 3,
  stopped: 4,
  refunding: 6,
} as const;

/** An amount card can be topped up while it is in use, and also once it is used up. */
export const TOP_UP_STATES: number[] = [CARD_STATE.inUse, CARD_STATE.usedUp];

export const OPEN_METHOD = { atOnce: 1, firstUse: 2, later: 3 } as const;

export const CARD_STATUS: Record<number, StatusPill> = {
  [-2]: { text: '已注销', tint: STATUS_TINT.canceled },
  [-1]: { text: '已取消', tint: STATUS_TINT.canceled },
  1: { text: '待生效', tint: STATUS_TINT.pending },
  2: { text: '使用中', tint: STATUS_TINT.done },
  3: { text: '已用完', tint: STATUS_TINT.ready },
  4: { text: '已停用', tint: STATUS_TINT.failed },
  5: { text: '已过期', tint: STATUS_TINT.canceled },
  6: { text: '退款中', tint: STATUS_TINT.pending },
};

/**
 * Object.entries turns the codes into text keys; looking one up by number still works, since
 * JavaScript object keys are text anyway.
 */
export const CARD_STATUS_TEXT: Record<number, string> = Object.fromEntries(
  Object.entries(CARD_STATUS).map(([status, { text }]) => [status, text]),
);

export const CARD_CATEGORY: Record<number, string> = {
  1: '培训卡',
  2: '场地卡',
  3: '约球卡',
  9: '权益卡',
  10: '通用卡',
};

export const CARD_ITEM_TYPE: Record<number, string> = { 1: '次卡', 2: '金额卡', 3: '时间卡' };

export const ORDER_TYPE_LABEL: Record<string, string> = {
  card: '会员卡',
  schedule: '课程',
  space: '场地',
  play: '约球',
  tournament: '赛事',
  goods: '商品',
};

export const CONSUME_TYPE: Record<string, string> = {
  schedule: '课程',
  space: '场地',
  play: '约球',
  store: '商城',
  card: '会员卡',
};

/**
 * Category 9 is not offered as an option, though CARD_CATEGORY still words it for cards that have
 * it.
 */
export const CARD_CATEGORY_OPTIONS = codeOptions(CARD_CATEGORY, [1, 2, 3, 10]);

export const CARD_STATUS_OPTIONS = codeOptions(CARD_STATUS_TEXT, [1, 2, 3, 4, 5, 6, -1, -2]);

/** A filter splits the pending cards by what they wait for. */
export type CardFilterStatus = number | 'unpaid' | 'review' | 'inactive';

/**
 * The plain pending code is filtered out so that it does not stand beside the three words that
 * split it.
 */
export const CARD_FILTER_STATUS_OPTIONS: LabeledOption<CardFilterStatus>[] = [
  { value: 'unpaid', label: '待支付' },
  { value: 'review', label: '待财务核验' },
  { value: 'inactive', label: '待生效' },
  ...CARD_STATUS_OPTIONS.filter(({ value }) => value !== CARD_STATE.pending),
];

export const OPEN_METHODS = codeOptions({ 1: '立即启用', 2: '使用启用', 3: '延迟启用' }, [1, 2, 3]);
