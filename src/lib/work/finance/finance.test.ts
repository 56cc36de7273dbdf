/*
 * Checks the rules that turn refunds and general receipts into states, logs and permitted actions,
 * and the filter builders that turn a choice into query fields. Raw records pass through
 * parseRefund or parseGeneralReceipt first, so the tables cover parsing and rules together. Each
 * table lists neighbouring cases that differ in one or two fields, which shows what the outcome
 * depends on.
 */
import {
  filterByStatuses,
  paymentMethodOptions,
  paymentMethodQuery,
  paymentOrderTypeQuery,
  paymentStateQuery,
} from './filters';
import { parseGeneralReceipt } from './general/types';
import { generalStatusText, refundStateKey } from './labels';
import { parseRefund } from './refund';
import { generalReceiptTimeline, refundDetailAction, refundTimeline } from './rules';

const reviewed = { reviewedAt: '2024-03-05T10:00:00+08:00', reviewedByName: '赵敏' };
/**
 * The status is text here and a number in other rows, so both forms have to parse alike. Status 3
 * also stands for a failed payout; the result text tells the two apart.
 */
const refused = { status: '3', result: '拒绝退款', ...reviewed };
const byStore = (approve: boolean, name = '王丽娜') => ({ managerReview: { pending: false, approve, name } });

// Columns are the raw refund, its state key and the log steps after the application. A store
// refusal without a name borrows the reviewer's, 赵敏, while a store approval without a name stays
// nameless because that reviewer acted for finance.
test.each([
  ['waiting for the store', { status: 4, managerReview: { pending: true } }, 'apply', []],
  ['being paid out', { status: 1, ...reviewed }, 'apply', ['同意退款 赵敏']],
  [
    'paid out',
    { status: 2, ...byStore(true), ...reviewed },
    'agree',
    ['门店审核通过 王丽娜', '同意退款 赵敏', '退款完成'],
  ],
  ['refused by the store', { ...refused, ...byStore(false) }, 'disagree', ['门店审核驳回 王丽娜']],
  [
    'refused by a store that left no name',
    { ...refused, ...byStore(false, '') },
    'disagree',
    ['门店审核驳回 赵敏'],
  ],
  ['refused by finance', { ...refused, ...byStore(true, '') }, 'disagree', ['门店审核通过', '驳回退款 赵敏']],
  [
    'whose payout failed',
    { status: 3, result: '余额不足', ...reviewed },
    'fail',
    ['同意退款 赵敏', '退款失败'],
  ],
])('the state and log of a refund %s', (_, raw, state, steps) => {
  const refund = parseRefund(raw);
  // Steps without an operator get an empty name, and trim removes the space left behind.
  const log = refundTimeline(refund).map(({ action, operatorName = '' }) =>
    `${action} ${operatorName}`.trim(),
  );
  expect(refundStateKey(refund)).toBe(state);
  expect(log).toEqual(['申请退款', ...steps]);
});

// The last two columns are the action before and after the store has decided. Finance cannot act
// in the store's place, even with full rights. An advisor needs both configured and canApprove,
// and then gets the finance step only.
test.each([
  ['manager', { canApprove: true }, 'store', 'finance'],
  ['manager', {}, null, null],
  ['owner', { full: true }, 'store', 'finance'],
  ['finance', { full: true }, null, 'finance'],
  ['finance', { canApprove: true }, null, 'finance'],
  ['advisor', { canApprove: true }, null, null],
  ['advisor', { canApprove: true, configured: true }, null, 'finance'],
  ['advisor', { configured: true }, null, null],
])('what a %s with %j may review', (role, rights, beforeStore, afterStore) => {
  // Rights default to false, so each row names just what it grants.
  const viewer = { role, full: false, configured: false, canApprove: false, ...rights };
  const action = (status: number, pending: boolean) =>
    refundDetailAction(parseRefund({ status, managerReview: { pending } }), viewer);
  // Status 1 is probed for every viewer and has to give null, because such a refund is past both
  // reviews.
  expect([action(4, true), action(4, false), action(1, false)]).toEqual([beforeStore, afterStore, null]);
});

// A paymentId turns a cancelled receipt from a revoked one into a rejected payment. Refund status
// 2 changes the state to refunded, while 1 leaves it at success and only adds to the log. A
// missing status reads as unknown and not as 0.
test.each([
  [{ status: 0 }, '等待确认', []],
  [{ status: 1 }, '成功', []],
  [{ status: 1, paymentId: 7, refundStatus: 1 }, '成功', ['收款成功', '退款处理中']],
  [{ status: 2, paymentId: 7, refundStatus: 2 }, '已退款', ['收款成功', '退款成功']],
  [{ status: 2, paymentId: 7 }, '取消', ['收款成功', '收款被驳回']],
  [{ status: 2 }, '取消', ['撤销收款单']],
  [{}, '未知', []],
])('the state and log of the general receipt %j', (raw, state, steps) => {
  const receipt = parseGeneralReceipt(raw);
  expect(generalStatusText(receipt)).toBe(state);
  expect(generalReceiptTimeline(receipt).map(({ action }) => action)).toEqual(['创建收款', ...steps]);
});

// Malformed or empty methods give an empty query, so they filter nothing. 'card' widens to all
// card kinds, whereas one kind goes into cardKind. The const assertion keeps the filter names
// literal, so that they can index the builders.
test.each([
  ['method', 't:12', { paymentTypeId: 12 }],
  ['method', 't:0', {}],
  ['method', 't:1.5', {}],
  ['method', 't:abc', {}],
  ['method', 'c:cash', { provider: 'cash' }],
  ['method', 'c:', {}],
  ['orderType', '', {}],
  ['orderType', 'space', { orderType: 'space' }],
  ['orderType', 'edu_card', { cardKind: 'edu_card' }],
  ['orderType', 'card', { orderTypes: 'card,edu_card,space_card,play_card,common_card' }],
  ['state', '', { status: 'all' }],
  ['state', 'done', {}],
  ['state', '4', { status: '4' }],
] as const)('the %s filter %j asks for %j', (filter, value, query) => {
  const builders = { method: paymentMethodQuery, orderType: paymentOrderTypeQuery, state: paymentStateQuery };
  expect(builders[filter](value)).toEqual(query);
});

// Type 3 comes first in the input but last in the options because it is stopped. An empty list
// counts as having no types.
test('stopped payment types come last, and a store without any is offered the channels', () => {
  const types = [
    { id: 3, name: '旧收款码', channel: 'qrcode', status: 2 },
    { id: 5, name: '前台现金', channel: 'cash', status: 1 },
  ];
  expect(paymentMethodOptions(types)).toEqual([
    { value: 't:5', label: '前台现金' },
    { value: 't:3', label: '旧收款码（已停用）' },
  ]);
  expect(paymentMethodOptions([])[0]).toEqual({ value: 'c:wechat', label: '微信支付' });
});

// Statuses are compared as text, so the number 0 matches '0' and is not lost as a falsy value.
test('a status filter knows the status 0, and keeps every row while nothing is picked', () => {
  const rows = [{ status: 0 }, { status: 1 }, { status: '2' }];
  expect(filterByStatuses(rows, ['0', '2'])).toEqual([rows[0], rows[2]]);
  expect(filterByStatuses(rows, [])).toEqual(rows);
});
