/*
 * Pins down the role rules and the form rules of work approvals by calling their functions
 * directly, with no server. The first table runs each role through scopes, starting scope and
 * decidable types. The later tests change one valid form a little at a time and look at the fault
 * or the body that results.
 */
import type { WorkAccess } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';

import { approvalBody, NEW_APPROVAL_FORM, validateApproval, type ApprovalForm } from './workApprovalForm';
import { initialScope, mayDecide, scopeInForce, scopeOptions } from './workApprovalRules';

/**
 * The cast lets a viewer consist of a base role alone, so the rules are tested on nothing else of
 * the access.
 */
const viewerOf = (baseRole: string, portal: Portal) => ({ access: { baseRole } as WorkAccess, portal });

test.each<[string, Portal, string, string, string]>([
  ['owner', 'hq', 'todo mine all', 'todo', 'leave staff_access org_change'],
  ['manager', 'store', 'todo mine all', 'todo', 'leave org_change'],
  ['finance', 'hq', 'mine all', 'all', ''],
  ['hr', 'hq', 'mine all', 'all', 'org_change'],
  ['academic', 'store', 'mine', 'mine', ''],
  ['owner', 'coach', 'mine', 'mine', ''],
])('%s in the %s portal has %j, starts on %j and decides %j', (role, portal, scopes, first, types) => {
  const viewer = viewerOf(role, portal);
  // A pending row in the "all" scope passes the first guard of `mayDecide`, which leaves the role
  // and the type to settle the answer.
  const decided = ['leave', 'staff_access', 'org_change'].filter((type) =>
    mayDecide(viewer, 'all', { status: 1, type }),
  );
  expect(
    scopeOptions(viewer)
      .map(({ value }) => value)
      .join(' '),
  ).toBe(scopes);
  expect([initialScope(viewer), decided.join(' ')]).toEqual([first, types]);
});

test('nobody decides twice or on their own requests, and a scope that is no longer allowed is replaced', () => {
  const owner = viewerOf('owner', 'hq');
  expect(mayDecide(owner, 'all', { status: 2, type: 'leave' })).toBe(false);
  // The tab "mine" yields the scope "mine", where even an owner may not decide.
  expect(mayDecide(owner, initialScope(owner, 'mine'), { status: 1, type: 'leave' })).toBe(false);
  expect(scopeInForce(viewerOf('hr', 'hq'), 'todo')).toBe('mine');
});

/**
 * The leave times are filled in on a payment so that the body test can show them being left out.
 */
const FORM: ApprovalForm = {
  ...NEW_APPROVAL_FORM,
  type: 'payment',
  title: ' 购球 ',
  amount: '12.345',
  leaveStart: '2024-05-06 09:00',
  leaveEnd: '2024-05-06 18:00',
};

test.each<[Partial<ApprovalForm>, string | null]>([
  [{}, null],
  [{ type: 'seal' }, '当前岗位不支持此类申请'],
  [{ title: ' ' }, '请填写标题'],
  [{ amount: 'abc' }, '付款审批必须填写金额'],
  [{ amount: '-5' }, '付款审批必须填写金额'],
  [{ type: 'leave', leaveEnd: '' }, '请假需填写开始和结束时间'],
])('the form with %j gives %j', (changes, fault) => {
  expect(validateApproval({ ...FORM, ...changes }, ['payment', 'leave'])).toBe(fault);
});

test('a body holds only what its type shows', () => {
  expect(approvalBody(FORM)).toEqual({ type: 'payment', title: '购球', amount: 1235 });
  // In floating point 1.005 * 100 is slightly below 100.5, so rounding the bare product would give
  // 100 cents.
  expect(approvalBody({ ...FORM, amount: '1.005' }).amount).toBe(101);
  // "/a." has nothing after its dot and falls back on "jpg". The query is cut off first, or
  // "/b.png?x=1.2" would end in "2".
  const { amount, leaveEnd, attachments } = approvalBody({
    ...FORM,
    type: 'leave',
    attachments: ['/a.', '/b.png?x=1.2'],
  });
  expect([amount, leaveEnd]).toEqual([undefined, FORM.leaveEnd]);
  expect(attachments?.map(({ name }) => name)).toEqual(['附件1.jpg', '附件2.png']);
});
