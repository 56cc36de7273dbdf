/*
 * Checks the rules and wording of finance documents from the parsed record to the text on screen.
 * Raw objects go through the real parsers first, so the cases also cover the defaults that parsing
 * fills in. Most cases are table rows whose expected flags, labels or lines are joined into one
 * string, which makes order part of what is checked. The small builders at the top supply a
 * payment under review, a set of rights and a signing group, and each row overrides what it needs.
 */
import { parseAccess } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';

import { financeFileIsImage, financeFileSize, financeFileTag } from './files';
import { financeLastReturn, financeMentionText, financeParticipants } from './remarks';
import { financeDocumentRows } from './rows';
import {
  financeDocAccess,
  financeDocActions,
  financeScopeRows,
  financeStartChoices,
  type FinanceDocRights,
} from './rules';
import { financeCcLine, financeRowFacts, financeStepExtra, financeStepState } from './texts';
import { financeTimeline } from './timeline';
import { parseFinanceDocument } from './types';

const APPLICANT = 1;
/**
 * 16:05 UTC is 00:05 of the next day in China, so the copy line further down expects 01/01 00:05.
 * This catches formatting in the wrong time zone.
 */
const AT = '2024-12-31T16:05:00Z';

/**
 * The raw fields are spread last, so a case can override any of these defaults.
 */
const documentWith = (raw: object) =>
  parseFinanceDocument({ kind: 'payment', status: 'review', createdBy: APPLICANT, createdAt: AT, ...raw });

/**
 * Rights that are not listed are absent rather than false, despite the cast. The rules must
 * therefore treat a missing right as not held.
 */
const rightsOf = (...held: (keyof FinanceDocRights)[]) =>
  Object.fromEntries(held.map((right) => [right, true])) as Record<keyof FinanceDocRights, boolean>;

/**
 * Names come out in the key order of the object. Reordering the keys that a rule returns would
 * break the expected strings.
 */
const setIn = (flags: object) =>
  Object.entries(flags)
    .flatMap(([name, set]) => (set ? name : []))
    .join(' ');

test.each<[object, Portal, string]>([
  [{ baseRole: 'owner', full: true }, 'sales', 'allowed submit withdraw approve finance confirmCost'],
  [{ baseRole: 'finance', apiCodes: ['approval:request:view'] }, 'hq', 'allowed viewAll manages finance'],
  [
    { baseRole: 'hr', apiCodes: ['approval:access', 'finance:access'] },
    'hq',
    'allowed submit withdraw manages approve',
  ],
  [{ baseRole: 'coach', apiCodes: ['expense:access'] }, 'coach', 'allowed submit withdraw'],
])('%j in the %s portal holds: %s', (access, portal, rights) => {
  expect(setIn(financeDocAccess(parseAccess(access), portal))).toBe(rights);
});

/**
 * Staff 2 has signed, 3 and 4 are still open, and 5 stands alone after the group. The mode decides
 * whether 3 and 4 are asked together or in turn.
 */
const groupOf = (mode: string) => [
  { assigneeId: 2, group: 'g', mode, decision: 'approved' },
  { assigneeId: 3, group: 'g', mode, via: 'added' },
  { assigneeId: 4, group: 'g', mode },
  { assigneeId: 5, via: 'preset' },
];

// With "all", staff 3 and 4 both have the document to do; with "seq", 4 waits for 3. While
// material is missing, or after a withdrawal, it is on nobody's list, the applicant's included.
test.each([
  ['review', 'all', '已同意 审批中 审批中 待审批', [3, 4]],
  ['review', 'seq', '已同意 审批中 待审批 待审批', [3]],
  ['supplement', 'all', '已同意 待补材料 待补材料 待审批', []],
  ['withdrawn', 'all', '已同意 未办理 未办理 未办理', []],
])('in %s a group that signs by "%s" reads %s', (status, mode, states, toDo) => {
  const document = documentWith({ status, steps: groupOf(mode) });
  expect(document.steps.map((step) => financeStepState(document, step).text).join(' ')).toBe(states);
  expect([1, 2, 3, 4, 5].filter((id) => financeScopeRows([document], 'todo', id).length > 0)).toEqual(toDo);
});

const approved = { status: 'approved', allocations: [{ amount: 1 }] };
const FINANCE = rightsOf('finance', 'approve', 'confirmCost');

// Staff 3, whose step was added, may review without holding any right, while staff 4 without
// rights is offered nothing. Staff 5 gets nothing even with finance rights, since the group before
// has not finished. Once approved, a registered payout removes "pay" but leaves "cost", and a seal
// request offers neither.
test.each<[object, number, FinanceDocRights, string]>([
  [{}, 3, rightsOf(), 'review flow'],
  [{}, 4, rightsOf(), ''],
  [{ kind: 'invoice' }, 4, rightsOf('approve'), 'review'],
  [{}, 5, FINANCE, ''],
  [{}, APPLICANT, rightsOf('withdraw'), 'withdraw'],
  [{ status: 'supplement' }, APPLICANT, rightsOf(), 'supplement'],
  [{ status: 'supplement' }, 3, FINANCE, ''],
  [{ status: 'rejected' }, APPLICANT, rightsOf('withdraw'), ''],
  [approved, 9, FINANCE, 'cost pay'],
  [approved, 9, rightsOf('finance'), ''],
  [{ ...approved, payout: {} }, 9, FINANCE, 'cost'],
  [{ status: 'approved', kind: 'seal' }, 9, FINANCE, ''],
])('%j offers staff %i with %j: "%s"', (raw, staffId, rights, offered) => {
  const flags = financeDocActions(documentWith({ steps: groupOf('all'), ...raw }), rights, staffId);
  expect(setIn(flags)).toBe(offered);
});

// Without "submit" nothing can be started, whatever else is held. On top of the three common
// kinds, "manages" adds the invoice request, and "finance" adds the all-store reimbursement and
// the transfer.
test.each([
  [rightsOf('manages', 'finance'), ''],
  [rightsOf('submit', 'manages'), '支付申请 报销与付款 用印申请 开票申请'],
  [rightsOf('submit', 'finance'), '支付申请 报销与付款 用印申请 全通道报销与付款 内部资金调拨'],
])('%j may start: %s', (rights, labels) => {
  expect(
    financeStartChoices(rights)
      .map(({ label }) => label)
      .join(' '),
  ).toBe(labels);
});

// File references tell where a file hangs: "0" is the document's first attachment, "e1-0" the
// first file of event 1, "s1-0" the first file of step 1, and "receipt" comes with the payout.
// Both approvals have the same time, but only actor 3 matches the step's assignee, so only that
// line gets the step's title and file.
test('the timeline words each event and finds its files', () => {
  const file = (name: string) => [{ name, index: 0 }];
  const document = documentWith({
    attachments: file('发票.png'),
    payout: {},
    steps: [{}, { title: '财务', assigneeId: 3, handledAt: AT, files: file('意见.png') }],
    events: [
      { action: 'submitted', note: '不显示' },
      { action: 'return', stepTitle: '店长', files: file('样例.pdf') },
      { action: 'add-sign', stepTitle: '店长', position: 'before', mode: 'any', targetNames: ['甲', '乙'] },
      { action: 'transfer', stepTitle: '店长', targetNames: ['丙'] },
      { action: 'approve', at: AT, actorId: 2 },
      { action: 'approve', at: AT, actorId: 3, note: '可以' },
      { action: 'paid' },
    ],
  });
  expect(financeTimeline(document).map(({ text, note, files }) => [text, note, files[0]?.ref])).toEqual([
    ['提交申请', '', '0'],
    ['退回补材料（店长）', '', 'e1-0'],
    ['在「店长」之前加签 甲、乙（或签）', '', undefined],
    ['把「店长」转审给 丙', '', undefined],
    ['同意', '', undefined],
    ['同意（财务）', '可以', 's1-0'],
    ['登记实际付款', '', 'receipt'],
  ]);
  expect(financeLastReturn(document)?.index).toBe(1);
});

// The applicant is also in copy, yet appears once and first, under the name from the copy list.
// Former assignees come before the present one. The person who added the step is named in the
// step's extra text only.
test('everyone who took part is named once', () => {
  const step = {
    assigneeId: 4,
    assigneeName: '丁',
    formerAssignees: [2, 3],
    formerNames: ['乙', '丙'],
    addedByName: '甲',
    group: 'g',
    mode: 'all',
  };
  const document = documentWith({
    steps: [step],
    details: { ccIds: [5, APPLICANT] },
    ccNames: ['戊', '郑凯'],
  });
  expect(financeParticipants(document).map(({ name }) => name)).toEqual(['郑凯', '乙', '丙', '丁', '戊']);
  expect(document.steps.map(financeStepExtra)).toEqual(['会签 · 甲 加签 · 由 乙 → 丙 转审']);
  expect(financeCcLine(document)).toBe('戊、郑凯（共 2 人）· 已抄送 01/01 00:05');
});

// Blank names are skipped and a mention already in the text is not repeated. A space is put in
// only where the text does not already end in a break, and a text that has every mention comes
// back unchanged.
test.each([
  ['', '@甲 @乙 '],
  ['请 @甲 看', '请 @甲 看 @乙 '],
  ['请看\n', '请看\n@甲 @乙 '],
  ['@乙@甲', '@乙@甲'],
])('mentions join %j', (text, expected) => {
  expect(financeMentionText(text, ['甲', '', '乙'])).toBe(expected);
});

/**
 * Only the first centre is linked to a store.
 */
const booked = {
  group: '职能',
  project: '网球',
  costCenters: [
    { key: 'a', name: '东', stadiumId: 1 },
    { key: 'b', name: '西' },
  ],
};

// Amounts are in cents, so 100 reads ¥1.00 and 300 reads ¥3.00. In the last row only centre "b"
// has a share, and "a" is still listed with ¥0.00. The transfer row expects no store line although
// a store name is set.
test.each([
  [{ kind: 'invoice', title: '题', payee: '甲' }, '门店 一店|标题 题|金额 ¥1.00|开票对象 甲', '不计费用'],
  [
    { kind: 'seal', details: { ...booked, seal: { copies: 1200 } } },
    '审批组 职能|成本中心 东、西|盖章文件份数 1,200 份|归属门店 一店',
    '不计费用',
  ],
  [
    { kind: 'transfer', details: { group: '职能' }, payout: {} },
    '审批组 职能|【调拨金额】 ¥1.00',
    '已登记付款 · 不计费用',
  ],
  [
    {
      kind: 'reimbursement',
      allocations: [{}],
      approvedPayment: { title: '奖品', amount: 300 },
      details: {
        ...booked,
        channel: 'all',
        approvalMode: 'workflow',
        shared: true,
        shares: [{ key: 'b', amount: 100 }],
      },
    },
    '审批组 职能 · 全通道|支付申请-批准 流程批准 · 奖品（¥3.00）|项目 网球|成本中心 东、西|是否分摊 分摊|分摊规则 ①东 ¥0.00；②西 ¥1.00|金额 ¥1.00|归属门店 一店',
    '未登记付款 · 费用待财务确认',
  ],
])('a document shows only what it says (%#)', (raw, rows, facts) => {
  const document = documentWith({ amount: 100, stadiumName: '一店', ...raw });
  const shown = financeDocumentRows(document, () => '今天').map(({ label, value }) => `${label} ${value}`);
  expect(shown.join('|')).toBe(`申请人 员工 #1|申请时间 今天|${rows}`);
  expect(financeRowFacts(document)).toBe(facts);
});

test('files are told by their names and sizes', () => {
  // Case and outer spaces do not matter, but a bare "pdf" has no extension and gets the general
  // tag.
  const names = [' a.JPG ', 'b.PDF', 'pdf'];
  expect(names.map(financeFileIsImage)).toEqual([true, false, false]);
  // The unit changes at exactly 1,048,576 bytes. One byte less is still counted in KB and rounds
  // to 1024.00KB. Zero is a size, while undefined gives an empty text.
  expect(names.map(financeFileTag)).toEqual(['文件', 'PDF', '文件']);
  expect([1_048_576, 1_048_575, 0, undefined].map(financeFileSize)).toEqual([
    '1.00MB',
    '1024.00KB',
    '0.00KB',
    '',
  ]);
});
