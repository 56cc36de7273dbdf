// Who may change whose account, and which changes wait for the owner.

import { refuse } from '../../../core/refusal.ts';
import { roleTemplates, type Role, type RoleTemplate, type Staff } from '../../../core/staff.ts';
import { requireRight, type Acting } from '../../../http/rights.ts';
import type { Call } from '../../../http/subject.ts';
import { worksAtHeadOffice } from './place.ts';

const STORE_ROLES: readonly Role[] = ['academic', 'advisor', 'coach'];

const GIVEN_BY: Partial<Record<Role, readonly Role[]>> = {
  owner: [...STORE_ROLES, 'manager', 'finance', 'hr', 'owner'],
  hr: [...STORE_ROLES, 'manager'],
  manager: STORE_ROLES,
};

/** Rights over staff, pay or money, which only the owner hands out. */
const WEIGHTY_KEY = /^(staff|salary_\w+|hr_\w+|costs)\.|^(payments|refunds)\.approve$/;

export const holdsManagementPost = (staff: Staff) =>
  staff.role === 'owner' || (staff.isLead && worksAtHeadOffice(staff));

export function requireAdministrator(call: Call, key: 'staff.create' | 'staff.edit'): Acting {
  // Every default role that gives roles may read the staff; what it may change follows from the role.
  const acting = requireRight(call, key, 'staff:staff:view');
  return GIVEN_BY[acting.role] ? acting : refuse('没有操作权限', 403);
}

/** Those with stores of their own know the colleagues who share one. */
export const knows = ({ staff: actor }: Acting, staff: Staff) =>
  staff.businessId === actor.businessId &&
  (actor.storeIds === null || staff === actor || actor.storeIds.some((id) => staff.storeIds?.includes(id)));

export function checkMayChange({ role, staff: actor }: Acting, staff: Staff): void {
  const isBeneath = staff.role === 'front_desk' || GIVEN_BY[role]?.includes(staff.role);
  if (role !== 'owner' && (staff === actor || staff.isLead || !isBeneath)) {
    refuse('无权修改该员工的账号', 403);
  }
  if (staff.state === 'left') refuse('该员工已离职，账号已关闭');
}

export const givenRole = ({ role }: Acting, asked: string): Role =>
  GIVEN_BY[role]?.find((one) => one === asked) ?? refuse('无权设置该岗位', 403);

export const needsOwner = ({ role }: Acting, ...touched: Role[]) =>
  role !== 'owner' && touched.includes('manager');

export function templatesFor({ role, business }: Acting): RoleTemplate[] {
  if (role !== 'owner' && role !== 'hr') refuse('没有操作权限', 403);
  return roleTemplates.where(
    ({ businessId, permissionKeys }) =>
      businessId === business.id &&
      (role === 'owner' || !permissionKeys.some((key) => WEIGHTY_KEY.test(key))),
  );
}
