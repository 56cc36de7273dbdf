// What each type of case asks for, shows its approvers, and does to the employee.

import { refuse } from '../../../core/refusal.ts';
import { ROLES } from '../../../core/roles.ts';
import { isHeadOfficeRole, type Role, type Staff } from '../../../core/staff.ts';
import { notifyStaff } from '../../../core/staffNotices.ts';
import { stores } from '../../../core/stores.ts';
import type { Input } from '../../../http/Input.ts';
import { requireStore, type Post } from '../../../http/rights.ts';
import { issueStaffContract } from '../../../platform/esign/contracts.ts';
import {
  EMPLOYMENT_CONTRACT,
  EMPLOYMENT_RENEWAL,
  type ContractTemplate,
} from '../../../platform/esign/templates.ts';
import { changeAccount, closeAccount } from '../../hq/staff/accounts.ts';
import { passForLeaver } from '../../payroll/audit.ts';
import { payslipsOfStaff } from '../../payroll/payslips.ts';
import { salaryTemplates, salaryTemplatesOf, setPayTerms } from '../../payroll/templates.ts';
import { contractTermFrom, homeStoreIdOf, recordEmployment } from '../employment.ts';
import { codeIn, dayIn } from '../input.ts';
import { CASE_TYPES, type Change, type HrCase } from './records.ts';

/**
 * Leaves storeId or role undefined when it was not sent, meaning no change. The checks therefore
 * work on the resulting role and home store, with the present ones filled in.
 */
function transferIn(changes: Input, post: Post, employee: Staff): Change {
  const storeId = changes.has('defaultStadiumId')
    ? requireStore(post, changes.int('defaultStadiumId')).id
    : undefined;
  const role = changes.has('role') ? codeIn(changes, 'role', '调整后岗位', ROLES) : undefined;
  const newRole = role ?? employee.role;
  const newHome = storeId ?? homeStoreIdOf(employee);
  if (role === 'owner') refuse('不能通过调岗设置企业管理员');
  // Compares the result, not the input: sending the present store and role again is refused just
  // like sending neither.
  if (newRole === employee.role && newHome === homeStoreIdOf(employee)) {
    refuse('请选择与现在不同的门店或岗位');
  }
  // Only a head-office role may end up without a home store.
  if (!newHome && !isHeadOfficeRole(newRole)) refuse('门店岗位须选择调入门店');
  if (storeId && stores.need(storeId).closed) refuse('该门店已停业，不能调入');
  return { type: 'transfer', storeId, role };
}

/**
 * Reads just the fields that belong to the chosen type. Days are compared as text, which works
 * because year, month and day come in that order with fixed widths.
 */
export function changeIn(body: Input, post: Post, employee: Staff, effectiveDate: string): Change {
  const type = codeIn(body, 'type', '流程类型', CASE_TYPES);
  const changes = body.record('changes');
  switch (type) {
    case 'onboarding': {
      // Comes from the body itself, unlike the fields of the other types, which come from
      // `changes`.
      const probationEnd = body.has('probationEnd') ? dayIn(body, 'probationEnd', '试用期结束日期') : '';
      // The effective date itself is too early for the end of probation. A renewal is looser: its
      // contract may start and end on the same day.
      return probationEnd && probationEnd <= effectiveDate
        ? refuse('试用期结束日期须晚于生效日期')
        : { type, probationEnd };
    }
    case 'regular':
      return { type, regularDate: dayIn(changes, 'regularDate', '转正日期') };
    case 'transfer':
      return transferIn(changes, post, employee);
    case 'renewal': {
      const contractStart = dayIn(changes, 'contractStart', '合同期限');
      const contractEnd = dayIn(changes, 'contractEnd', '合同期限');
      return contractEnd < contractStart
        ? refuse('合同结束日期不能早于开始日期')
        : { type, contractStart, contractEnd };
    }
    case 'salary': {
      const templateId = changes.int('salaryTemplateId');
      // Looks only among the templates of this business, so an id from another one is refused.
      if (!salaryTemplatesOf(post.business.id).some(({ id }) => id === templateId)) {
        refuse('请选择新薪酬模板');
      }
      // Pay terms are set per month: takeEffect cuts 2025-07-01 down to 2025-07, so a date in
      // mid-month would lose its day.
      if (!effectiveDate.endsWith('-01')) refuse('调薪按月初生效，生效日期请选择某月 1 日');
      return { type, templateId, insured: changes.flag('enableTax') };
    }
    default:
      return { type };
  }
}

export type Fact = [label: string, value: string];

/**
 * Returns a list of one or none, so a value that is not set adds no row when spread.
 */
const fact = (label: string, value?: string): Fact[] => (value ? [[label, value]] : []);

/** What an approver is asked to agree to. */
export function factsOf(change: Change): Fact[] {
  switch (change.type) {
    case 'onboarding':
      return fact('试用期结束', change.probationEnd);
    case 'regular':
      return fact('转正日期', change.regularDate);
    case 'transfer':
      return [
        ...fact('调入门店', stores.get(change.storeId ?? 0)?.name),
        ...fact('调整后岗位', change.role && ROLES[change.role].name),
      ];
    case 'renewal':
      return fact('合同期限', `${change.contractStart} 至 ${change.contractEnd}`);
    // Both rows are always shown, because switching insurance off is something to agree to as
    // well.
    case 'salary':
      return [
        ['新薪酬模板', salaryTemplates.need(change.templateId).name],
        ['五险一金', change.insured ? '启用' : '不启用'],
      ];
    default:
      return [];
  }
}

/** At their old store they still have lessons and sales to finish, and to be paid for. */
const KEEPS_OLD_STORE: readonly Role[] = ['coach', 'advisor'];

/**
 * The new home store comes first. It replaces the old one, except for roles that keep it. A head-office role without a
 * store covers all of them.
 */
function storesAfter(
  { storeIds, role: oldRole }: Staff,
  { storeId, role }: { storeId?: number; role?: Role },
): number[] | null {
  // Without a new store the list stays as it is, unless the role changes to a head-office one.
  // null stands for all stores.
  if (!storeId) return role && isHeadOfficeRole(role) ? null : storeIds;
  // The role after the transfer decides. slice(1) removes the old home store, which is the first
  // in the list.
  const kept = KEEPS_OLD_STORE.includes(role ?? oldRole) ? storeIds : storeIds?.slice(1);
  // The set removes a repeated store and keeps the first place. Moving from [3, 5, 8] to store 5
  // gives a coach [5, 3, 8] and a manager [5, 8]. An employee with null gets [5].
  return [...new Set([storeId, ...(kept ?? [])])];
}

/**
 * Issues the contract first, because the notice links to its id.
 */
function sendContract(employee: Staff, template: ContractTemplate): void {
  const { id } = issueStaffContract(employee, template);
  const link = { resourceType: 'esign_contract', resourceId: id };
  notifyStaff(employee, {
    ...link,
    title: `待签署：${template.name}`,
    content: '请阅读合同内容并完成签署。',
  });
}

/**
 * Meant to run once per case, which applyCase ensures through appliedAt. A second run would issue
 * another contract for an onboarding or a renewal.
 */
export function takeEffect({ change, effectiveDate }: HrCase, employee: Staff): void {
  switch (change.type) {
    case 'onboarding':
      recordEmployment(employee, {
        hireDate: effectiveDate,
        probationEnd: change.probationEnd,
        ...contractTermFrom(effectiveDate, 1),
      });
      sendContract(employee, EMPLOYMENT_CONTRACT);
      break;
    case 'regular':
      recordEmployment(employee, { regularDate: change.regularDate });
      break;
    case 'transfer':
      // change.role is undefined when only the store changes, while the stores are worked out from
      // the employee as they are before this call.
      changeAccount(employee, { role: change.role, storeIds: storesAfter(employee, change) });
      break;
    case 'renewal':
      recordEmployment(employee, { contractStart: change.contractStart, contractEnd: change.contractEnd });
      sendContract(employee, EMPLOYMENT_RENEWAL);
      break;
    case 'salary':
      setPayTerms(employee, effectiveDate.slice(0, 7), change);
      break;
    case 'offboarding':
      recordEmployment(employee, { leftAt: effectiveDate });
      closeAccount(employee, 'left');
      // Covers all payslips of the leaver, not just the latest.
      payslipsOfStaff(employee.id).forEach(passForLeaver);
  }
}
