// The filters of the finance lists, and the query fields that each choice sets.
import type { LabeledOption } from '@/lib/work/kit/options';

import { ORDER_TYPE_LABELS, paymentChannelLabel, REFUND_STATE_LABELS } from './labels';
import type { PaymentQuery } from './paymentApi';
import type { RefundQuery } from './refundApi';
import type { PaymentTypeOption } from './types';

export const PAGE_SIZE = 10;

/** Every payment that succeeded, those refunded since included. */
export const PAYMENT_STATE_DONE = 'done';
export const PAYMENT_STATE_DEFAULT = '2';

const CARD_KINDS = ['edu_card', 'space_card', 'play_card', 'common_card'];
const STOPPED = 2;

const option = (value: string, label: string): LabeledOption => ({ value, label });

export const PAYMENT_ORDER_TYPE_OPTIONS = [...ORDER_TYPE_LABELS].map(([key, label]) =>
  option(key, key === 'edu_card' ? '课程会员卡' : label),
);

export const REFUND_TYPE_OPTIONS = [...ORDER_TYPE_LABELS]
  .filter(([key]) => key !== 'tournament')
  .map(([key, label]) => option(key, label));

export const CHANNEL_OPTIONS = [
  'wechat',
  'wechat_offline',
  'alipay',
  'cash',
  'bank',
  'pos',
  'meituan',
  'douyin',
  'voucher',
  'other',
].map((key) => option(key, paymentChannelLabel(key)));

export const PAYMENT_STATE_OPTIONS = [
  option('1', '等待确认'),
  option('2', '支付成功'),
  option('4', '支付取消'),
  option('3', '已退款'),
  option(PAYMENT_STATE_DONE, '成功收款（含已退款）'),
];

export const REVIEW_OPTIONS = [option('1', '待审核'), option('2', '已审核')];

export const REFUND_STATE_OPTIONS = Object.entries(REFUND_STATE_LABELS).map(([key, label]) =>
  option(key, label),
);

export const GENERAL_STATUS_OPTIONS = [option('0', '等待确认'), option('1', '成功'), option('2', '取消')];

/** The store's own payment types ("t:" and the id), or without any the channels ("c:" and the key). */
export function paymentMethodOptions(types?: readonly PaymentTypeOption[] | null): LabeledOption[] {
  if (!types?.length) return CHANNEL_OPTIONS.map(({ value, label }) => option(`c:${value}`, label));
  return [
    ...types.filter(({ status }) => status !== STOPPED).map(({ id, name }) => option(`t:${id}`, name)),
    ...types
      .filter(({ status }) => status === STOPPED)
      .map(({ id, name }) => option(`t:${id}`, `${name}（已停用）`)),
  ];
}

export function paymentMethodQuery(value: string): { paymentTypeId?: number; provider?: string } {
  const rest = value.slice(2);
  if (value.startsWith('c:') && rest) return { provider: rest };
  const id = Number(rest);
  return value.startsWith('t:') && Number.isSafeInteger(id) && id > 0 ? { paymentTypeId: id } : {};
}

/** Encoded, because the chosen names are joined by commas and a name may hold one. */
export const methodNameOptions = (names?: readonly LabeledOption[] | null) =>
  (names ?? []).map(({ value, label }) => option(encodeURIComponent(value), label));

export function paymentOrderTypeQuery(value: string): PaymentQuery {
  if (!value) return {};
  if (CARD_KINDS.includes(value)) return { cardKind: value };
  return value === 'card' ? { orderTypes: ['card', ...CARD_KINDS].join(',') } : { orderType: value };
}

/** Without a status the backend lists the payments that succeeded, so "no filter" has to say "all". */
export const paymentStateQuery = (value: string): PaymentQuery =>
  value === PAYMENT_STATE_DONE ? {} : { status: value || 'all' };

const REFUND_STATE_QUERIES = new Map<string, RefundQuery>([
  ['apply', { statusGroup: 'processing' }],
  ['agree', { statusGroup: 'success' }],
  ['disagree', { outcome: 'rejected' }],
  ['fail', { outcome: 'channel_failed' }],
]);

export const refundStateQuery = (key: string): RefundQuery => REFUND_STATE_QUERIES.get(key) ?? {};

export const filterByStatuses = <Row extends { status: number | string }>(
  rows: readonly Row[],
  picked: readonly string[],
) => rows.filter(({ status }) => picked.length === 0 || picked.includes(String(status)));
