/*
 * Serves the HR lifecycle cases over HTTP: it lists them, shows them, opens them and passes on the
 * actions that move them forward. A call first goes through a rights check, which yields the
 * acting staff member; only then is a case or an employee looked up, within what that person may
 * see. Input is parsed here, while changes of state are left to the chain, lifecycle and task
 * functions. A case is opened against the same candidates that the flow-rules route names.
 */
import { isoText } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { ROLES } from '../../../core/roles.ts';
import { staffMembers } from '../../../core/staff.ts';
import type { Post } from '../../../http/rights.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { decide } from '../../approvals/chain.ts';
import { approverNames, readSteps, stepWire } from '../../approvals/chainWire.ts';
import { wordedEventWire } from '../../approvals/events.ts';
import { salaryTemplatesOf } from '../../payroll/templates.ts';
import { reaches, requireHr, requireHrStaff, type HrAction } from '../access.ts';
import { attachmentRoutes } from '../attachments.ts';
import { homeStoreIdOf } from '../employment.ts';
import { namedWire, planWire } from '../flowPlan.ts';
import { codeIn, dayIn, hasKeyword, hasStatus, hrPage, noteIn, textIn } from '../input.ts';
import { changeIn } from './changes.ts';
import {
  applyCase,
  caseApproversFor,
  caseFlowOf,
  completeCase,
  openCase,
  withdrawCase,
} from './lifecycle.ts';
import {
  CASE_TYPES,
  hrCases,
  isOverdue,
  isRunning,
  mayRead,
  openTasksOf,
  statusOf,
  titleOf,
  waitsFor,
  type HrCase,
} from './records.ts';
import { completeTask, sourcesFor } from './tasks.ts';

/**
 * The change goes out by its type alone, so neither a row nor the detail built on it carries a pay
 * template or a new store.
 */
function caseRow(hrCase: HrCase) {
  const { id, staffId, before, change, effectiveDate, reason } = hrCase;
  return { id, staffId, type: change.type, status: statusOf(hrCase), before, effectiveDate, reason };
}

/**
 * A case not yet applied keeps null for `appliedAt`, while an open task has undefined for both
 * `completedAt` and `evidence`.
 */
function caseDetail(hrCase: HrCase) {
  const { chain, appliedAt, tasks } = hrCase;
  return {
    ...caseRow(hrCase),
    appliedAt: appliedAt && isoText(appliedAt),
    createdBy: chain.applicantId,
    tasks: tasks.map(({ dueAt, done, ...task }) => ({
      ...task,
      dueAt: isoText(dueAt),
      completedAt: done && isoText(done.at),
      evidence: done?.evidence,
    })),
    steps: chain.steps.map(stepWire),
    events: chain.events.map(wordedEventWire),
    approverNames: approverNames(chain),
  };
}

const allowed = (call: Call, action: HrAction) => requireHr(call, 'hr_lifecycle', action);

/**
 * The routes that only prepare a new case use this check too, so the form's options and its
 * submission need the same right.
 */
const opener = (call: Call) => requireHrStaff(call, 'hr_lifecycle', 'create');

/**
 * Each route that takes a case id looks it up here, under the same `mayRead` rule that filters the
 * list.
 */
const caseOf = (call: Call, { staff }: Post) =>
  hrCases.need(call.int('id'), (hrCase) => mayRead(staff, hrCase));

/**
 * An id of 0 counts as no choice and is refused before the lookup. Reach is judged by the
 * employee's present home store, not by a store kept on a case.
 */
const employeeIn = (call: Call, { staff }: Post) =>
  staffMembers.need(call.int('staffId') || refuse('请选择员工'), (employee) =>
    reaches(staff, { businessId: employee.businessId, storeId: homeStoreIdOf(employee) }),
  );

/**
 * Hands over the case's own arrays, not copies, so whatever is added to them belongs to the case.
 * Viewing stays possible after the case has ended; editing needs one in review or execution.
 */
function filesOf(call: Call, action: HrAction) {
  const post = allowed(call, action);
  const hrCase = caseOf(call, post);
  if (action === 'edit' && !isRunning(hrCase)) refuse('流程已结束，不能再上传附件');
  return { staff: post.staff, files: hrCase.files, events: hrCase.chain.events };
}

/**
 * The keys are both the accepted action names and the way to their functions, which must all take
 * the case, the actor and the note.
 */
const CASE_STEPS = { apply: applyCase, complete: completeCase, withdraw: withdrawCase };

export const caseRoutes: Routes = {
  'GET /api/hr/cases/page'(call) {
    const { staff } = allowed(call, 'view');
    // The metrics are counted from this list, before the filters of the call, so searching does
    // not change them.
    const readable = hrCases.where((hrCase) => mayRead(staff, hrCase));
    const found = readable.filter(
      (hrCase) =>
        hasStatus(call, statusOf(hrCase)) &&
        hasKeyword(call, titleOf(hrCase), ROLES[hrCase.before.role].name, hrCase.reason) &&
        (!call.flag('mine') || waitsFor(hrCase, staff)) &&
        (!call.flag('overdue') || isOverdue(hrCase)),
    );
    // Running cases come first, then the newest. If only `b` runs, the first difference is 1 - 0 =
    // 1 and `b` moves ahead; if both or neither run it is 0, and the creation time decides.
    return {
      ...hrPage(
        call,
        found.toSorted(
          (a, b) => Number(isRunning(b)) - Number(isRunning(a)) || b.chain.createdAt - a.chain.createdAt,
        ),
        caseRow,
      ),
      metrics: {
        review: readable.filter((hrCase) => statusOf(hrCase) === 'review').length,
        overdue: readable.filter(isOverdue).length,
        active: readable.filter(isRunning).length,
      },
    };
  },

  'GET /api/hr/cases/:id/detail': (call) => caseDetail(caseOf(call, allowed(call, 'view'))),

  'GET /api/hr/cases/:id/evidence'(call) {
    // Only open tasks are walked, so a case outside execution gives an empty list. One file may
    // suit several tasks and then appears once for each, told apart by `taskKey`.
    const hrCase = caseOf(call, allowed(call, 'view'));
    return openTasksOf(hrCase).flatMap((task) =>
      sourcesFor(hrCase, task).map((source) => ({ taskKey: task.key, source })),
    );
  },

  'GET /api/hr/salary-options': (call) =>
    salaryTemplatesOf(opener(call).business.id).map(({ id, name }) => ({ id, name })),

  'GET /api/hr/flow-rules/resolve'(call) {
    const post = opener(call);
    const employee = employeeIn(call, post);
    const type = codeIn(call, 'type', '流程类型', CASE_TYPES);
    return {
      ...planWire(caseFlowOf(post.staff, employee, type)),
      approvers: caseApproversFor(employee, type).map(namedWire),
    };
  },

  'POST /api/hr/cases'(call) {
    const post = opener(call);
    const employee = employeeIn(call, post);
    const effectiveDate = dayIn(call, 'effectiveDate', '生效日期');
    // The change has to be read before the candidates, because its type decides who may approve.
    const change = changeIn(call, post, employee, effectiveDate);
    const terms = { change, effectiveDate, reason: textIn(call, 'reason', '申请原因') };
    const candidates = caseApproversFor(employee, change.type);
    const steps = readSteps(call, { applicant: post.staff, concernsId: employee.id, candidates });
    return { id: openCase(post.staff, employee, terms, steps).id };
  },

  'POST /api/hr/cases/:id/actions'(call) {
    const action = call.text('action');
    const decides = action === 'approve' || action === 'reject';
    // Deciding asks for the approve right, everything else for HR staff with the edit right.
    // Whether it is the person's turn is left to `decide`.
    const post = decides ? allowed(call, 'approve') : requireHrStaff(call, 'hr_lifecycle', 'edit');
    const hrCase = caseOf(call, post);
    const note = noteIn(call);
    if (decides) return decide(hrCase.chain, post.staff, { approved: action === 'approve', note });
    // A task needs a key and perhaps a proof, so it is handled below; any other action must be a
    // key of `CASE_STEPS`.
    if (action !== 'task') {
      return CASE_STEPS[codeIn(call, 'action', '办理事项', CASE_STEPS)](hrCase, post.staff, note);
    }
    const source = call.record('evidenceSource');
    // Without a chosen source the proof stays undefined, and `completeTask` records the note as
    // the evidence.
    const proof = call.has('evidenceSource')
      ? { type: source.text('type'), id: source.int('id') }
      : undefined;
    completeTask(hrCase, post.staff, call.text('taskKey'), note, proof);
  },

  ...attachmentRoutes(
    '/api/hr/cases',
    (call) => filesOf(call, 'view'),
    (call) => filesOf(call, 'edit'),
  ),
};
