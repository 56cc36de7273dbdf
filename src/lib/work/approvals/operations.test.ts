/*
 * Checks how member operations are worded, labelled for approval and loaded. Raw payloads go
 * through the real parser before they reach the row builders, so the tables cover parsing and
 * wording together. The list tests run the real loading code against a fake server, and check both
 * the requests sent and the order of what comes back.
 */
import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import { parseCardOperation } from './cardOperation';
import { operationDetails, recordDetailRows, type OperationRow } from './operationRows';
import { approveLabel, initialOperationFilter, loadOperations, operationKey, statusPill } from './operations';

/**
 * Member 5 is the holder in every case, which is what makes a transfer to '5' one to the same
 * person. Status 1 is waiting.
 */
const operation = (type: string, payload: object, status = 1) =>
  parseCardOperation({ id: 1, memberId: 5, type, status, payload });

const byLabel = (rows: OperationRow[]) => Object.fromEntries(rows.map(({ label, value }) => [label, value]));

test.each<[string, object, Record<string, string | undefined>]>([
  ['transfer', { toMemberId: '5', toMemberName: '甲' }, { 是否转给他人: '否', 转给会员: undefined }],
  [
    'transfer',
    {
      toMemberId: 6,
      sourceCardItemType: 2,
      originalWorth: 950,
      targetItemType: 1,
      targetCategory: 1,
      worth: 3,
    },
    { 是否转给他人: '是', 转出数量: '9.50 元', 转入数量: '3 课时' },
  ],
  [
    'refund',
    { originalAmount: 500, refundAmount: 300, refundWorth: 4, sourceCardSnapshot: { surplusWorth: 10 } },
    { 手续费: '2.00元', 剩余储值量: '6 次', 剩余价值: undefined, 退款路径: undefined },
  ],
  [
    'refund',
    { originalAmount: 500, refundAmount: 700, refundKind: 'special', refundPath: 'bank' },
    { 手续费: '0.00元', 退款路径: '特殊退费（店长申请，直接到财务） · 对公 / 现金转账' },
  ],
  ['refund', { bankInfo: { bankBranch: '支行' }, recipientName: '甲' }, { 收款信息: '甲 · 支行' }],
  ['extension', { expiredAt: '2025-03-08' }, { 原过期时间: '未设置', 新过期时间: '2025-03-08' }],
  ['paid_extension', { paidType: 1, paidWorth: 2 }, { 延期方式: '免费额度', 扣减储值量: undefined }],
  ['statistics', { original: { coachId: '4' }, new: { coachId: 4, isNew: 0 } }, { 修改详情: '没有改动' }],
  [
    'statistics',
    { original: { advisorId: 1 }, new: { advisorId: 2, isNew: 2 }, originalLabels: { advisor: '甲' } },
    { 修改详情: '销售：甲 -> 编号 2\n是否新客：未知 -> 否' },
  ],
  [
    'limit',
    { original: { stadium: [3, 1] }, new: { stadium: [1, 3], daily: 2 } },
    { 修改详情: '每日限制：不限制 -> 2' },
  ],
  ['limit', { new: { stadium: [1] }, newStadiumNames: ['东店'] }, { 修改详情: '可用门店：全部门店 -> 东店' }],
])('the detail of a %s with %j', (type, payload, expected) => {
  const rows = byLabel(recordDetailRows(operation(type, payload)));
  // Compares the expected labels only. An `undefined` in the table demands that the row be absent,
  // as a label not found gives undefined.
  expect(Object.fromEntries(Object.keys(expected).map((label) => [label, rows[label]]))).toEqual(expected);
});

test.each<[string, object, Record<string, string>]>([
  [
    'refund',
    { sourceCardItemType: 2, originalWorth: 950 },
    { 退卡内容: '¥9.50', 原剩余价值: '—', 手续费: '¥0.00' },
  ],
  ['leveling', { sourceCardCategory: 1, worth: 12 }, { 总量: '— → 12课时' }],
  [
    'limit',
    { original: { daily: 1, weekly: 2 }, new: { daily: 0 } },
    { 每日限制: '1 → 不限制', 每周限制: '2 → 未修改', 可用门店: '全部门店 → 未修改' },
  ],
])('the short rows of a %s with %j', (type, payload, expected) => {
  // Other rows may be present too; only the expected ones are compared.
  expect(byLabel(operationDetails(operation(type, payload)))).toMatchObject(expected);
});

test('values that change come before those that stay', () => {
  const rows = operationDetails(
    operation('limit', {
      original: { daily: 2 },
      new: { daily: 2, stadium: [1] },
      newStadiumNames: ['东店'],
    }),
  );
  // The daily limit is 2 on both sides, so the stores come first although they are listed last.
  expect(rows[0]).toEqual({ label: '可用门店', value: '全部门店 → 东店' });
});

// The texts are the pill, then the approve label for a manager, then for the owner. The last case
// shows that a refused refund changes its pill but keeps its labels.
test.each([
  [operation('limit', {}), '待审核', '同意', '同意'],
  [operation('refund', { refundKind: 'transfer_project' }), '待店长审批', '审批通过', '审批通过'],
  [
    operation('refund', { managerReview: { by: 5 } }),
    '主管已审 · 待总负责人',
    '主管审核通过',
    '总负责人终审通过',
  ],
  [operation('refund', { managerReview: { by: 5 } }, 3), '已拒绝', '主管审核通过', '总负责人终审通过'],
])('case %# reads as its stage', (record, ...texts) => {
  expect([statusPill(record)?.text, approveLabel(record, false), approveLabel(record, true)]).toEqual(texts);
});

describe('the list', () => {
  beforeAll(() => signInAsStaff(account(1)));
  const CARDS = '/api/cards/operations';
  const PHONES = '/api/members/phone-operations';
  // Both servers answer with id 1, so only the prefix of the key tells the records apart. The
  // phone change is filed a day later and must therefore come first.
  const filedOn = (day: number) => () =>
    merchantReply([{ id: 1, createdAt: `2025-03-0${day}T10:00:00+08:00` }]);

  // An unknown status falls back to waiting, while a card alone asks for every status. Phone
  // changes of a single card are answered without any request.
  test.each([
    [{ status: '9' }, [`${CARDS}?status=1`, `${PHONES}?status=1`], ['phone:1', 'card:1']],
    [{ cardId: '8' }, [`${CARDS}?cardId=8`], ['card:1']],
    [{ type: 'refund', status: 'all' }, [`${CARDS}?type=refund`], ['card:1']],
    [{ type: 'change_phone', status: '2' }, [`${PHONES}?status=2`], ['phone:1']],
    [{ type: 'change_phone', cardId: '8' }, [], []],
  ])('opened with %j asks %j', async (params, paths, keys) => {
    const sent = fakeServer({ [CARDS]: filedOn(1), [PHONES]: filedOn(2) });
    expect((await loadOperations(initialOperationFilter(params))).map(operationKey)).toEqual(keys);
    expect(sent.map(({ path }) => path)).toEqual(paths);
  });

  // The same 502 is swallowed in the mixed list, which keeps its one card operation, but passed on
  // when phone changes are the only thing asked for.
  test('does without the phone changes, unless they are all that was asked for', async () => {
    fakeServer({ [CARDS]: filedOn(1), [PHONES]: () => new Response('', { status: 502 }) });
    expect(await loadOperations({ status: '1' })).toHaveLength(1);
    await expect(loadOperations({ status: '1', type: 'change_phone' })).rejects.toThrow('502');
  });
});
