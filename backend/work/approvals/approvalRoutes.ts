import { dateTimeText, isoText } from '../../core/clock.ts';
import { MOST_CENTS } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers, staffName, type Role } from '../../core/staff.ts';
import { requirePost, requireStore, type Post } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { decide, stepOf, withdraw } from './chain.ts';
import {
  APPROVAL_TYPES,
  approvals,
  fileApproval,
  isWaiting,
  reaches,
  type ApprovalRequest,
  type WorkApproval,
} from './workApprovals.ts';

export const STATUS = { review: 1, supplement: 1, approved: 2, rejected: 3, withdrawn: 4 } as const;
const OVERSEERS: readonly Role[] = ['owner', 'manager', 'finance', 'hr'];
const MOST_ATTACHMENTS = 10;

const oversees = ({ staff, portal }: Post) =>
  portal !== 'sales' && portal !== 'coach' && OVERSEERS.includes(staff.role);

const isOwn = ({ staff }: Post, { chain }: WorkApproval) => chain.applicantId === staff.id;

/** Finance sees what it will have to pay, but not who is on leave. */
const concerns = ({ staff }: Post, { type }: WorkApproval) => staff.role !== 'finance' || type === 'payment';

export const isVisible = (post: Post, approval: WorkApproval) =>
  isOwn(post, approval) ||
  (oversees(post) &&
    concerns(post, approval) &&
    approval.chain.businessId === post.business.id &&
    reaches(post.staff, approval.storeId, staffMembers.need(approval.chain.applicantId)));

function inScope(post: Post, scope: string): (approval: WorkApproval) => unknown {
  if (scope !== 'todo' && scope !== 'all') return (approval) => isOwn(post, approval);
  if (!oversees(post)) refuse('没有操作权限', 403);
  return (approval) => (scope === 'todo' ? stepOf(approval.chain, post.staff) : isVisible(post, approval));
}

function approvalWire({ chain, leave, ...approval }: WorkApproval) {
  const decided = chain.steps.find((step) => step.decision);
  return {
    id: approval.id,
    type: approval.type,
    typeLabel: APPROVAL_TYPES[approval.type],
    status: STATUS[chain.state],
    title: approval.title,
    content: approval.content,
    amount: approval.amount,
    leaveStart: leave && isoText(leave.from),
    leaveEnd: leave && isoText(leave.to),
    attachments: approval.attachments,
    accessChanges: approval.accessChanges,
    refType: approval.refType,
    applicantName: staffName(chain.applicantId),
    createdAt: isoText(chain.createdAt),
    approverName: decided && staffName(decided.assigneeId),
    approvedAt: decided?.handledAt && isoText(decided.handledAt),
    approveRemark: decided?.note,
  };
}

function readAmount(call: Call): number {
  const amount = call.number('amount');
  if (!Number.isInteger(amount) || amount <= 0) refuse('付款审批必须填写金额');
  return amount <= MOST_CENTS ? amount : refuse('金额超出上限');
}

function readLeave(call: Call) {
  const wallTime = (typed: string) => {
    const moment = Date.parse(`${typed.replace(' ', 'T')}:00+08:00`);
    const exists = !Number.isNaN(moment) && dateTimeText(moment).startsWith(typed);
    return exists ? moment : refuse('请假需填写开始和结束时间');
  };
  const from = wallTime(call.text('leaveStart'));
  const to = wallTime(call.text('leaveEnd'));
  return from < to ? { from, to } : refuse('请假结束时间必须晚于开始时间');
}

function readRequest(call: Call, post: Post): ApprovalRequest {
  const offered = oversees(post)
    ? (['payment', 'seal', 'leave', 'other'] as const)
    : (['leave', 'other'] as const);
  const type = offered.find((one) => one === call.text('type')) ?? refuse('当前岗位不支持此类申请', 403);
  const storeId = call.has('stadiumId') ? requireStore(post, call.int('stadiumId')).id : null;
  const title = call.text('title').trim() || refuse('请填写标题');
  const content = call.text('content').trim();
  if (title.length > 100 || content.length > 1000) refuse('标题最多 100 字，说明最多 1000 字');
  const attachments = call
    .records('attachments')
    .map((file) => ({ name: file.text('name'), url: file.text('url') }));
  if (attachments.length > MOST_ATTACHMENTS) refuse(`附件最多 ${MOST_ATTACHMENTS} 个`);
  return {
    type,
    title,
    content,
    storeId,
    attachments,
    amount: type === 'payment' ? readAmount(call) : undefined,
    leave: type === 'leave' ? readLeave(call) : undefined,
  };
}

export const approvalRoutes: Routes = {
  'GET /api/approvals'(call) {
    const types = call.list('type');
    return approvals
      .where(inScope(requirePost(call), call.text('scope')))
      .filter(({ type }) => types.length === 0 || types.includes(type))
      .filter(({ chain }) => !call.has('status') || STATUS[chain.state] === call.int('status'))
      .sort((a, b) => b.chain.createdAt - a.chain.createdAt || b.id - a.id)
      .map(approvalWire);
  },

  'POST /api/approvals'(call) {
    const post = requirePost(call);
    const request = readRequest(call, post);
    // The form carries no request key, so a repeat is known by being the same in every field.
    const topic = JSON.stringify([post.staff.id, request]);
    if (isWaiting(topic)) refuse('相同的申请已在等待审批，请在「我发起的」查看');
    return { id: fileApproval(post.staff, { ...request, topic }).id };
  },

  'POST /api/approvals/:id/review'(call) {
    const post = requirePost(call);
    if (!oversees(post)) refuse('没有操作权限', 403);
    const { chain } = approvals.need(call.int('id'), (approval) => isVisible(post, approval));
    decide(chain, post.staff, {
      approved: call.flag('approve'),
      note: call.text('remark').trim().slice(0, 255),
    });
  },

  'POST /api/approvals/:id/withdraw'(call) {
    const post = requirePost(call);
    withdraw(approvals.need(call.int('id'), (approval) => isVisible(post, approval)).chain, post.staff, '');
  },
};
