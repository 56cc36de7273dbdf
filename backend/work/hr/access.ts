// Who may see and change the records of the four HR sections.

import { refuse } from '../../core/refusal.ts';
import { roleTemplates, storeIdsOf, type Role, type Staff } from '../../core/staff.ts';
import { requirePost, requireRight, type Post } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { homeStoreIdOf } from './employment.ts';

type Section = 'hiring_requests' | 'hr_recruitment' | 'hr_lifecycle' | 'hr_items';

export type HrAction = 'view' | 'create' | 'edit' | 'approve' | 'export';

const DEFAULT_ROLES: readonly Role[] = ['hr', 'manager'];

export function mayHr(staff: Staff, section: Section, action: HrAction): boolean {
  if (staff.role === 'owner') return true;
  const template = roleTemplates.get(staff.templateId ?? 0);
  return template
    ? template.permissionKeys.includes(`${section}.${action}`)
    : DEFAULT_ROLES.includes(staff.role);
}

export function requireHr(call: Call, section: Section, action: HrAction): Post {
  const post = requirePost(call);
  return mayHr(post.staff, section, action) ? post : refuse('没有操作权限', 403);
}

export const isHrStaff = ({ role }: Staff) => role === 'owner' || role === 'hr';

/** For what stays with HR and the owner, whoever else holds the right. */
export function requireHrStaff(call: Call, section: Section, action: HrAction): Post {
  const post = requireHr(call, section, action);
  return isHrStaff(post.staff) ? post : refuse('仅人事或企业管理员可以办理', 403);
}

/** Whether a record lies within someone's stores. One of no store is head office's. */
export const reaches = (
  staff: Staff,
  { businessId, storeId }: { businessId: number; storeId: number | null },
) =>
  businessId === staff.businessId &&
  (storeId === null ? staff.storeIds === null : storeIdsOf(staff).includes(storeId));

/** The screens beside the four sections go by the rights over staff: a manager reads them, HR changes them. */
export const requireStaffRight = (call: Call, section: Section, action: HrAction): Post =>
  requireRight(call, `${section}.${action}`, action === 'view' ? 'staff:staff:view' : 'staff:staff:edit');

export const reachesPerson = (viewer: Staff, employee: Staff) =>
  reaches(viewer, { businessId: employee.businessId, storeId: homeStoreIdOf(employee) });
