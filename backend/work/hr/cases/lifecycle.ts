// A case is approved, carried out, made effective and archived.

import { now, today } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { ROLES } from '../../../core/roles.ts';
import { isHeadOfficeRole, staffMembers, type Role, type Staff } from '../../../core/staff.ts';
import { newChain, submitChain, withdraw, type Outcome, type PlannedStep } from '../../approvals/chain.ts';
import { addEvent } from '../../approvals/events.ts';
import { submitHrFlow } from '../../approvals/hrFlows.ts';
import { approversAt } from '../../approvals/signers.ts';
import { superiorOf } from '../../hq/staff/place.ts';
import { mayHr } from '../access.ts';
import { employmentOf, homeStoreIdOf } from '../employment.ts';
import { endsWithOwner, leadOf, ownerOf, planFlow, type Node } from '../flowPlan.ts';
import { factsOf, takeEffect, type Fact } from './changes.ts';
import {
  CASE_TYPES,
  casesOfStaff,
  hrCases,
  isRunning,
  openTasksOf,
  statusOf,
  titleOf,
  type CaseType,
  type HrCase,
} from './records.ts';
import { checklistOf } from './tasks.ts';

const OWNERS_TYPES: readonly CaseType[] = ['transfer', 'salary', 'offboarding'];

/** Only the owner gives or takes these roles, as in the staff directory. */
const isWeighty = (role?: Role) => role && (role === 'manager' || isHeadOfficeRole(role));

/**
 * Plans up to three approvals: superior, HR lead and owner. The owner joins for the types above,
 * and also when the employee has no superior, so that the missing first step is made up for.
 */
export function caseFlowOf(applicant: Staff, employee: Staff, type: CaseType) {
  const superior = superiorOf(employee);
  const nodes: Node[] = [
    ['直属上级审批', superior],
    ['人事负责人审批', leadOf(applicant, 'hr')],
  ];
  if (OWNERS_TYPES.includes(type) || !superior) nodes.push(['企业管理员审批', ownerOf(applicant)]);
  return planFlow(nodes, applicant, employee);
}

/** A salary case can be decided only in HR's own list, so only by those who may approve there. */
export const caseApproversFor = (employee: Staff, type: CaseType) =>
  approversAt(employee.businessId, homeStoreIdOf(employee)).filter(
    (staff) => type !== 'salary' || mayHr(staff, 'hr_lifecycle', 'approve'),
  );

export type CaseTerms = Pick<HrCase, 'change' | 'effectiveDate' | 'reason'> & { id?: number };

/**
 * Checks the case against the employee as they are now, before anything is stored. Cases of
 * different types may run side by side, but not two of the same type.
 */
function checkSuits(applicant: Staff, employee: Staff, { change }: CaseTerms, steps: PlannedStep[]): void {
  const { type } = change;
  const { hireDate, regularDate } = employmentOf(employee);
  if (employee.state === 'left') refuse('该员工已离职');
  if (casesOfStaff(employee.id).some((other) => other.change.type === type && isRunning(other))) {
    refuse(`该员工已有进行中的${CASE_TYPES[type]}流程`);
  }
  if (type === 'onboarding' && hireDate) refuse(`该员工已于 ${hireDate} 入职`);
  if (type === 'regular' && regularDate) refuse(`该员工已于 ${regularDate} 转正`);
  // The remaining checks concern the role, which only a transfer or an offboarding touches.
  if (type !== 'transfer' && type !== 'offboarding') return;
  if (employee.role === 'owner') refuse('企业管理员不能办理调岗或离职');
  // Both sides of a transfer count: making a coach a manager needs the owner at the end just as
  // moving a manager does.
  const roles = [employee.role, type === 'transfer' ? change.role : undefined];
  if (roles.some(isWeighty) && !endsWithOwner(applicant, steps)) {
    refuse('涉及店长或总部岗位的变动，末节点须为企业管理员');
  }
}

function submitCase(hrCase: HrCase, employee: Staff): void {
  const { id, chain, change, storeId, reason, effectiveDate } = hrCase;
  const matter = {
    title: titleOf(hrCase),
    storeId,
    // A function, so it reads the employee's role, home store and state at the time of the call,
    // not as they were at submission.
    basis: () => [employee.role, homeStoreIdOf(employee), employee.state === 'left'],
    onEnd(outcome: Outcome) {
      // Tasks are drawn up only on approval. Until then the list stays empty, and with another
      // outcome it remains so.
      if (outcome === 'approved') hrCase.tasks = checklistOf(hrCase);
    },
  };
  // Salary cases go straight to the chain with a link to HR's own list. They skip submitHrFlow,
  // which is given the reason and the fields for the other types.
  if (change.type === 'salary') {
    return submitChain(chain, { ...matter, link: { path: `/hr-lifecycle?case=${id}` } });
  }
  const fields: Fact[] = [
    ['员工', employee.name],
    ['现岗位', ROLES[employee.role].name],
    ['生效日期', effectiveDate],
    ...factsOf(change),
  ];
  submitHrFlow('case', id, chain, { ...matter, reason, fields });
}

export function openCase(applicant: Staff, employee: Staff, terms: CaseTerms, steps: PlannedStep[]): HrCase {
  // Must come before the add, so that a refused case never gets into the table.
  checkSuits(applicant, employee, terms, steps);
  // Name, role and home store are copied at opening, because a transfer later changes them on the
  // employee and the case should still tell what was before.
  const hrCase = hrCases.add({
    ...terms,
    businessId: employee.businessId,
    storeId: homeStoreIdOf(employee),
    staffId: employee.id,
    before: { name: employee.name, role: employee.role },
    chain: newChain(applicant, steps, {
      concernsId: employee.id,
      note: factsOf(terms.change)
        .map((fact) => fact.join(' '))
        .join('，'),
    }),
    tasks: [],
    appliedAt: null,
    end: null,
    files: [],
  });
  // Comes after the add because the submission needs the id of the stored case.
  submitCase(hrCase, employee);
  return hrCase;
}

function checkInExecution(hrCase: HrCase): void {
  if (statusOf(hrCase) !== 'execution') refuse('该流程不在执行中，请刷新后查看');
}

/**
 * Separate from approval: someone has to trigger it, on or after the effective date. The case
 * stays in execution afterwards until completeCase archives it.
 */
export function applyCase(hrCase: HrCase, by: Staff, note: string): void {
  const employee = staffMembers.need(hrCase.staffId);
  checkInExecution(hrCase);
  if (hrCase.appliedAt) refuse('业务已生效，请勿重复操作');
  // The employee may have left through another case since this one was opened.
  if (employee.state === 'left') refuse('该员工已离职，请撤回流程');
  // Compares days as text. A case for 2025-07-01 is refused on 2025-06-30 and goes through on the
  // day itself.
  if (today() < hrCase.effectiveDate) refuse(`未到生效日期 ${hrCase.effectiveDate}`);
  takeEffect(hrCase, employee);
  // Set only after takeEffect returns, so a refusal in there leaves the case unapplied. From here
  // on it can be neither applied again nor withdrawn.
  hrCase.appliedAt = now();
  addEvent(hrCase.chain.events, by.id, 'apply', `${CASE_TYPES[hrCase.change.type]}生效：${note}`);
}

/**
 * Needs both the effect and an empty list of open tasks, in whichever order they were achieved.
 */
export function completeCase(hrCase: HrCase, by: Staff, note: string): void {
  checkInExecution(hrCase);
  if (!hrCase.appliedAt) refuse('业务尚未生效，不能归档');
  if (openTasksOf(hrCase).length > 0) refuse('还有未完成的任务，不能归档');
  hrCase.end = 'completed';
  addEvent(hrCase.chain.events, by.id, 'complete', `办结归档：${note}`);
}

export function withdrawCase(hrCase: HrCase, by: Staff, note: string): void {
  const { chain } = hrCase;
  if (by.id !== chain.applicantId && by.role !== 'owner') refuse('只能撤回本人发起的流程', 403);
  // During review the chain handles the withdrawal itself. forOthers goes along because the owner,
  // let through above, may not be the applicant.
  if (statusOf(hrCase) === 'review') return withdraw(chain, by, note, { forOthers: true });
  // Past review, only an approved case that has not taken effect can still be withdrawn, and then
  // its end is set here rather than by the chain.
  checkInExecution(hrCase);
  if (hrCase.appliedAt) refuse('业务已生效，不能撤回');
  hrCase.end = 'withdrawn';
  addEvent(chain.events, by.id, 'withdraw', note);
}
