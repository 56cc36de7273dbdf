/*
 * Decides whether the user may act on call numbers, extensions and records. The name of a right
 * picks a permission key and its codes, and `canWorkAction` weighs both against the access. The
 * hooks do the same with the access and portal held in the work store.
 */
import { canWorkAction, type AccessRule, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * `satisfies` checks each entry against `AccessRule` yet keeps the literal keys, so `CallRight` is
 * limited to these names and a misspelt right does not compile.
 */
const RIGHTS = {
  viewNumbers: ['ccc_numbers.view', ['ccc:number:view']],
  editNumber: ['ccc_numbers.ccc_number_edit', ['ccc:number:edit']],
  viewExtensions: ['ccc_extensions.view', ['ccc:extension:view']],
  createExtension: ['ccc_extensions.ccc_extension_create', ['ccc:extension:create']],
  editExtension: ['ccc_extensions.ccc_extension_edit', ['ccc:extension:edit']],
  deleteExtension: ['ccc_extensions.ccc_extension_delete', ['ccc:extension:delete']],
  viewRecords: ['ccc_records.view', ['ccc:record:view']],
  editRecord: ['ccc_records.ccc_record_edit', ['ccc:record:edit']],
} satisfies Record<string, AccessRule>;

export type CallRight = keyof typeof RIGHTS;

/** False also while the rights are not known yet. */
export function hasCallRight(access: MaybeAccess, right: CallRight): boolean {
  const [key, codes] = RIGHTS[right];
  return canWorkAction(access, key, codes);
}

export const useCallRight = (right: CallRight) => useWorkStore((s) => hasCallRight(s.access, right));

/** The current user, as `canManageExtension` expects them. */
export const useCallActor = (right: CallRight) => ({
  portal: useWorkStore((s) => s.portal),
  hasPermission: useCallRight(right),
});

/**
 * The right alone is not enough: another portal, or none yet, is refused.
 */
export const mayEditNumbers = (access: MaybeAccess, portal: Portal | null) =>
  portal === 'hq' && hasCallRight(access, 'editNumber');
