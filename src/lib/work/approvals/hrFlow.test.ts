import { flowStepText } from './hrApprovalFlow';
import {
  approvalActionError,
  chinaDate,
  currentStepMine,
  dueIso,
  editorSteps,
  flowPayload,
  hiringTimeline,
  hrActionBody,
  newStepRow,
  type HrAction,
} from './hrFlow';
import { parseApprovalStep } from './steps';

const DUE = '2024-05-06T10:00:00.000Z';
const row = { title: '主管审批', assigneeId: '7', dueAt: '2024-05-06' };

test("days are China's, and a step falls due at 18:00", () => {
  expect(['2024-05-06T15:59:59Z', '2024-05-06T16:00:00Z'].map(chinaDate)).toEqual([
    '2024-05-06',
    '2024-05-07',
  ]);
  expect(newStepRow('', Date.parse('2024-05-07T00:30:00+08:00')).dueAt).toBe('2024-05-08');
  expect(dueIso(' 2024-05-06 ')).toBe(DUE);
  expect(dueIso('2024-05-06', Date.parse(DUE))).toBe('2024-05-06T15:59:00.000Z');
  expect(['2024-5-6', '', '2024-05-06 18:00', '2024-02-30'].map((day) => dueIso(day))).toEqual([
    null,
    null,
    null,
    null,
  ]);
});

test('a chain goes through the editor unchanged, and the first bad row is named', () => {
  const planned = [{ title: '主管审批', assigneeId: 7, dueAt: DUE }];
  expect(flowPayload(true, [], editorSteps(planned))).toEqual(planned);
  expect(flowPayload(false, planned.map(parseApprovalStep), [])).toStrictEqual(planned);
  const rows = [row, { ...row, assigneeId: '' }, { ...row, title: ' ' }];
  expect(() => flowPayload(true, [], rows)).toThrow('请选择第 2 个节点的审批人');
});

test("only the first undecided step is somebody's turn", () => {
  const steps = [{ assigneeId: 1, decision: 'approved' as const }, { assigneeId: 2 }, { assigneeId: 3 }];
  expect([1, 2, 3, undefined].map((id) => currentStepMine(steps, id))).toEqual([false, true, false, false]);
  expect(currentStepMine(steps.slice(0, 1), undefined)).toBe(false);
});

test.each<[HrAction, object, string]>([
  ['approve', { note: ' ' }, '请填写审批意见'],
  ['reject', { assigneeId: '', dueAt: '' }, ''],
  ['insert', { note: '' }, '请说明原因'],
  ['transfer', { assigneeId: '' }, '请选择接手人'],
  ['transfer', { dueAt: '' }, '请选择截止日期'],
  ['transfer', { title: '' }, ''],
  ['insert', { title: ' ' }, '请填写加审节点的名称'],
])('%s with %j answers %j', (action, form, error) => {
  expect(approvalActionError(action, { ...row, note: '好', ...form })).toBe(error);
});

test('an action sends only its own fields', () => {
  const form = { ...row, note: ' 好 ', position: 'before' } as const;
  expect(hrActionBody('approve', form)).toEqual({ action: 'approve', note: '好' });
  expect(hrActionBody('transfer', form)).toEqual({
    action: 'transfer',
    note: '好',
    assigneeId: 7,
    dueAt: DUE,
  });
  expect(hrActionBody('insert', form)).toMatchObject({ position: 'before', title: '主管审批' });
});

test.each([
  [{ recruitDueAt: DUE, closedAt: DUE, daysUsed: 12 }, '已关闭 2024-05-06 · 用时 12 天'],
  [
    { deadline: '2024-06-01', recruitDueAt: DUE, daysUsed: 0 },
    '目标到岗 2024-06-01 · 招聘期限 2024-05-06 · 已用 0 天',
  ],
  [{}, ''],
])('the hiring dates %j read %j', (request, line) => {
  expect(hiringTimeline(request)).toBe(line);
});

test.each([
  [{ group: 'a', mode: 'all', note: '同意' }, '复核 · 赵敏（会签）：同意'],
  [{ group: 'a', mode: 'any', closedBy: 3, note: '同意' }, '复核 · 赵敏（或签）：同组负责人已同意，无需再审'],
])('the step %j reads %j', (step, line) => {
  expect(flowStepText(parseApprovalStep({ title: '复核', assigneeName: '赵敏', ...step }))).toBe(line);
});
