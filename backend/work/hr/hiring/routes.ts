/*
 * Maps the HTTP calls about hiring requests to the functions that carry them out. A handler first
 * checks the caller's right, then finds the request by id among those the caller reaches, reads
 * the input and passes it on. Rules about the state of a request, such as whether it may be
 * assigned or closed now, are left to the called functions. Changes to a result go through
 * changeResult, so that they also land in the request's history.
 */
import { today } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import type { Post } from '../../../http/rights.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { decide, withdraw } from '../../approvals/chain.ts';
import { readDue, readSteps } from '../../approvals/chainWire.ts';
import { reassign } from '../../approvals/signers.ts';
import { reaches, requireHr, requireHrStaff, type HrAction } from '../access.ts';
import { namedWire, planWire } from '../flowPlan.ts';
import { codeIn, dayIn, hasKeyword, hasStatus, hrPage, noteIn, storeIn, textIn, wholeIn } from '../input.ts';
import { capacityOf, setCapacity } from './capacity.ts';
import {
  HIRING_ROLES,
  HIRING_STATUS,
  hiringRequests,
  isRecruiting,
  remainingOf,
  RESULT_TYPES,
  statusOf,
  titleOf,
} from './records.ts';
import {
  acceptTask,
  assignLead,
  assignRecruiter,
  hiringApproversAt,
  hiringFlowOf,
  recruitersAt,
  requestHiring,
  terminate,
} from './requesting.ts';
import { changeResult, reviewText, submitResult } from './results.ts';
import { hiringDetail, hiringRow } from './wire.ts';

const allowed = (call: Call, action: HrAction) => requireHr(call, 'hiring_requests', action);

const handler = (call: Call) => requireHrStaff(call, 'hiring_requests', 'edit');

/**
 * The reach test is part of the lookup, so a request outside the caller's reach is treated like an
 * id that does not exist. The right has to be checked before, since the post comes from that
 * check.
 */
const requestOf = (call: Call, { staff }: Post) => ({
  staff,
  request: hiringRequests.need(call.int('id'), (request) => reaches(staff, request)),
});

/**
 * The business comes from the caller's post and not from the input, so a call cannot name another
 * business.
 */
const placeIn = (call: Call, post: Post) => ({
  businessId: post.business.id,
  storeId: storeIn(call, post).id,
});

const storePostIn = (call: Call, post: Post) => ({
  ...placeIn(call, post),
  role: codeIn(call, 'role', '岗位', HIRING_ROLES),
});

/**
 * Knows two actions, approve and reject; callers with further actions must branch off before it.
 */
const opinionIn = (call: Call) => ({
  approved: codeIn(call, 'action', '处理方式', { approve: true, reject: true }) === 'approve',
  note: noteIn(call),
});

/**
 * No deadline is allowed and gives an empty string. Today itself passes; yesterday is refused.
 */
function deadlineIn(call: Call): string {
  if (!call.has('deadline')) return '';
  const day = dayIn(call, 'deadline', '目标到岗日期');
  return day < today() ? refuse('目标到岗日期不能早于今天') : day;
}

export const hiringRoutes: Routes = {
  'GET /api/hiring-requests/page'(call) {
    const { staff } = allowed(call, 'view');
    // Status is computed for each request, so the filter works on what statusOf gives at this
    // moment.
    const found = hiringRequests.where(
      (request) =>
        reaches(staff, request) &&
        hasStatus(call, statusOf(request)) &&
        hasKeyword(call, titleOf(request), request.reason),
    );
    // Open requests come first, as false counts 0 and true 1; within each group the newest
    // submission leads. An old open request therefore stands above one closed yesterday.
    return hrPage(
      call,
      found.toSorted(
        (a, b) => Number(!!a.closed) - Number(!!b.closed) || b.chain.createdAt - a.chain.createdAt,
      ),
      hiringRow,
    );
  },

  'GET /api/hiring-requests/:id/detail': (call) =>
    hiringDetail(requestOf(call, allowed(call, 'view')).request),

  'GET /api/hr/hiring-options'(call) {
    const { staff } = requireHr(call, 'hr_recruitment', 'view');
    // Offers the requests a candidate can still be attached to: approved, not closed and with
    // places left. One with headcount 2 and 2 hired drops out, even while its result is not yet
    // confirmed. Acceptance by the recruiter is not required.
    return hiringRequests
      .where((request) => reaches(staff, request) && isRecruiting(request) && remainingOf(request) > 0)
      .map(hiringRow)
      .map(({ id, stadiumId, stadiumName, role, remaining }) => ({
        id,
        stadiumId,
        stadiumName,
        role,
        remaining,
      }));
  },

  'GET /api/hiring-requests/approvers': (call) =>
    hiringApproversAt(placeIn(call, allowed(call, 'view'))).map(namedWire),

  'GET /api/hiring-requests/recruiters': (call) => recruitersAt(placeIn(call, handler(call))).map(namedWire),

  'GET /api/hiring-requests/flow'(call) {
    // Shows the proposed steps without storing anything; the steps that count are those sent with
    // the submission.
    const post = allowed(call, 'create');
    return planWire(hiringFlowOf(post.staff, storeIn(call, post).id));
  },

  'GET /api/hiring-requests/capacity': (call) => capacityOf(storePostIn(call, allowed(call, 'view'))),

  'PUT /api/hiring-requests/capacity'(call) {
    const post = allowed(call, 'edit');
    // The edit right alone is not enough to change a capacity: the caller must also be an owner.
    if (post.staff.role !== 'owner') refuse('仅企业管理员可以调整编制', 403);
    const storePost = storePostIn(call, post);
    setCapacity(
      storePost,
      wholeIn(call, 'capacity', '岗位编制', [0, 1000]),
      textIn(call, 'note', '编制调整原因'),
    );
  },

  'POST /api/hiring-requests'(call) {
    const post = allowed(call, 'create');
    // Duties and the over-capacity reason may be empty here. Whether the reason is needed depends
    // on the places left, which requestHiring checks.
    const need = {
      ...storePostIn(call, post),
      headcount: wholeIn(call, 'headcount', '招聘人数', [1, 100]),
      reason: textIn(call, 'reason', '申请原因'),
      duties: call.text('duties').trim(),
      urgent: call.text('priority') === 'urgent',
      deadline: deadlineIn(call),
      overCapacityReason: call.text('overCapacityReason').trim(),
    };
    // The approvers of the chosen store are the candidates for the steps, so need has to be read
    // first.
    const steps = readSteps(call, { applicant: post.staff, candidates: hiringApproversAt(need) });
    return { id: requestHiring(post.staff, need, steps).id };
  },

  'POST /api/hiring-requests/:id/review'(call) {
    const { staff, request } = requestOf(call, allowed(call, 'approve'));
    decide(request.chain, staff, opinionIn(call));
  },

  'POST /api/hiring-requests/:id/withdraw'(call) {
    const { staff, request } = requestOf(call, allowed(call, 'view'));
    withdraw(request.chain, staff, noteIn(call));
  },

  'POST /api/hiring-requests/:id/assign-lead'(call) {
    const { staff, request } = requestOf(call, handler(call));
    assignLead(request, staff, call.int('leadId'), noteIn(call));
  },

  'POST /api/hiring-requests/:id/assign'(call) {
    const { staff, request } = requestOf(call, handler(call));
    // Undefined tells assignRecruiter to keep the due date already set.
    const dueAt = call.has('dueAt') ? readDue(call) : undefined;
    assignRecruiter(request, staff, { recruiterId: call.int('recruiterId'), note: noteIn(call), dueAt });
  },

  'POST /api/hiring-requests/:id/accept'(call) {
    const { staff, request } = requestOf(call, allowed(call, 'view'));
    acceptTask(request, staff);
  },

  'PATCH /api/hiring-requests/:id'(call) {
    const { staff, request } = requestOf(call, handler(call));
    // The one status a caller may set directly is cancelled (4); the others follow from approval,
    // acceptance and the result.
    if (call.int('status') !== HIRING_STATUS.cancelled) refuse('不支持的操作');
    terminate(request, staff, textIn(call, 'remark', '终止原因'));
  },

  'POST /api/hiring-requests/:id/result'(call) {
    const { staff, request } = requestOf(call, handler(call));
    const outcome = {
      type: codeIn(call, 'type', '关闭类型', RESULT_TYPES),
      summary: textIn(call, 'summary', '结果总结'),
    };
    // Steps of the result review are chosen from the approvers at the request's own store, with
    // the submitter as applicant.
    submitResult(
      request,
      staff,
      outcome,
      readSteps(call, { applicant: staff, candidates: hiringApproversAt(request) }),
    );
  },

  'POST /api/hiring-requests/:id/result-review'(call) {
    const { staff, request } = requestOf(call, allowed(call, 'approve'));
    // The opinion is read inside the callback, so a request without a result is refused before the
    // input is looked at.
    changeResult(request, (chain) => {
      // Reassigning has to be caught first, because opinionIn accepts only approve and reject.
      if (call.text('action') !== 'reassign') return decide(chain, staff, opinionIn(call));
      if (staff.role !== 'owner') refuse('仅企业管理员可以转交复核节点', 403);
      reassign(chain, staff, { toId: call.int('assigneeId'), dueAt: readDue(call), note: noteIn(call) });
    });
  },

  'POST /api/hiring-requests/:id/result-withdraw'(call) {
    const { staff, request } = requestOf(call, allowed(call, 'edit'));
    changeResult(request, (chain) => withdraw(chain, staff, noteIn(call)));
  },

  'GET /api/hiring-requests/:id/result-export': (call) => ({
    text: reviewText(requestOf(call, allowed(call, 'export')).request),
  }),
};
