/*
 * Names the HR sections and decides whether someone may act in one. A section and an action form a
 * permission key that counts once rights are configured; until then the base roles decide.
 */
import { hasBaseRole, isConfigured, type MaybeAccess } from '@/lib/work/core/permissions';

export const HR_SECTIONS = {
  hiring: '招聘需求',
  candidates: '招聘跟进',
  cases: '员工全周期',
  items: '物品管理',
} as const;

export type HrSection = keyof typeof HR_SECTIONS;

export const HR_SECTION_PERMISSIONS: Record<HrSection, string> = {
  hiring: 'hiring_requests',
  candidates: 'hr_recruitment',
  cases: 'hr_lifecycle',
  items: 'hr_items',
};

/**
 * Object.hasOwn and not `in`, so that an inherited name such as toString does not pass as a
 * section.
 */
export const isHrSection = (key: string): key is HrSection => Object.hasOwn(HR_SECTIONS, key);

type HrAction = 'view' | 'create' | 'edit' | 'approve' | 'export';

/** `roles` may do so by default, until the business configures its own rights. */
export function hrSectionCan(
  access: MaybeAccess,
  section: HrSection,
  action: HrAction,
  roles = ['owner', 'hr', 'manager'],
): boolean {
  if (!access) return false;
  if (access.full) return true;
  // Approving in cases looks for hr_lifecycle.approve. With configured rights `roles` is ignored,
  // so even an owner needs the key unless access is full.
  return isConfigured(access)
    ? access.permissionKeys.includes(`${HR_SECTION_PERMISSIONS[section]}.${action}`)
    : hasBaseRole(access, ...roles);
}
