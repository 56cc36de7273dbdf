// Who may change whose account, and which changes wait for the owner.

import { refuse } from '../../../core/refusal.ts';
import { ROLES } from '../../../core/roles.ts';
import {
  isHeadOfficeRole,
  roleTemplates,
  type Role,
  type RoleTemplate,
  type Staff,
} from '../../../core/staff.ts';
import { requireRight, type Acting } from '../../../http/rights.ts';
import type { Call } from '../../../http/subject.ts';

/** The posts that each administrator gives, and whose accounts they keep. */
const IN_CHARGE: Partial<Record<Role, (role: Role) => boolean>> = {
  owner: () => true,
  hr: (role) => !isHeadOfficeRole(role),
  manager: (role) => !isHeadOfficeRole(role) && role !== 'manager',
};

/** Rights over staff, pay or money, which only the owner hands out. */
const WEIGHTY_KEY = /^(staff|salary_\w+|hr_\w+|costs)\.|^(payments|refunds)\.approve$/;

export const holdsManagementPost = (staff: Staff) =>
  staff.role === 'owner' || (staff.isLead && isHeadOfficeRole(staff.role));

export function requireAdministrator(call: Call, key: 'staff.create' | 'staff.edit'): Acting {
  // Every default role that gives roles may read the staff; what it may change follows from the role.
  const acting = requireRight(call, key, 'staff:staff:view');
  return IN_CHARGE[acting.role] ? acting : refuse('没有操作权限', 403);
}

/** Those with stores of their own know the colleagues who share one. */
export const knows = ({ staff: actor }: Acting, staff: Staff) =>
  staff.businessId === actor.businessId &&
  (actor.storeIds === null || staff === actor || actor.storeIds.some((id) => staff.storeIds?.includes(id)));

export function checkMayChange({ role, staff: actor }: Acting, staff: Staff): void {
  if (role !== 'owner' && (staff === actor || staff.isLead || !IN_CHARGE[role]?.(staff.role))) {
    refuse('无权修改该员工的账号', 403);
  }
  if (staff.state === 'left') refuse('该员工已离职，账号已关闭');
}

export function givenRole({ role }: Acting, asked: string): Role {
  const given = (Object.keys(ROLES) as Role[]).find((key) => key === asked && !ROLES[key].onlyByTransfer);
  return given && IN_CHARGE[role]?.(given) ? given : refuse('无权设置该岗位', 403);
}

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
