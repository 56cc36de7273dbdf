// The form that opens an account, or configures the account of `staff`.
import type { Question } from '@/lib/dialog/alerts';
import { isPhone, passwordRuleError } from '@/lib/session/passwordRules';
import { workspaceStoreGapLabels } from '@/lib/work/hq/storeGaps';
import { isHeadOfficeRole, isStoreRole, ROLES } from '@/lib/workSession/workspaces';

import { hasStore, phoneChangeLoginHint } from './texts';
import type { StaffAccountBody, StaffDirectoryEntry, StoreGapPreview } from './types';

/**
 * Null stands for a new account throughout these functions.
 */
type Edited = StaffDirectoryEntry | null;

export interface AccountDraft {
  name: string;
  phone: string;
  password: string;
  role: string;
  stadiumScope: number[];
}

/**
 * The password starts empty even for an existing account; left that way, accountBody sends none.
 */
export const accountDraft = (staff: Edited): AccountDraft => ({
  name: staff?.name ?? '',
  phone: staff?.phone ?? '',
  password: '',
  role: staff?.role ?? 'academic',
  stadiumScope: staff?.stadiumScope ?? [],
});

/**
 * Which roles the acting person may give. Roles that pass by transfer alone are left out for
 * everybody. An owner may pick owner for a new account or one that is owner already, HR may give
 * the store roles including manager, and anybody else the store roles without it.
 */
export function roleChoices(actorRole: string, staff: Edited): string[] {
  const given = Object.keys(ROLES).filter((role) => role !== 'owner' && !ROLES[role]?.onlyByTransfer);
  if (actorRole === 'owner') return !staff || staff.role === 'owner' ? [...given, 'owner'] : given;
  const atStores = given.filter((role) => isStoreRole(role) && role !== 'manager');
  return actorRole === 'hr' ? [...atStores, 'manager'] : atStores;
}

/**
 * For these roles an empty choice of stores is valid; operations has to name its stores although
 * it is a head office role.
 */
export const noStoreMeansAll = (role: string) => isHeadOfficeRole(role) && role !== 'operations';

/** An account that has no store already may stay without one, as long as it keeps its role. */
export function storeScopeMissing(
  staff: Pick<StaffDirectoryEntry, 'role' | 'stadiumScope'> | null,
  role: string,
  ids: readonly number[],
): boolean {
  if (noStoreMeansAll(role) || hasStore(ids)) return false;
  // A new account has no stored role, so the comparison already reports the stores as missing. A
  // coach saved without stores passes as a coach, but not after a switch to advisor, nor if stores
  // once held are cleared.
  return staff?.role !== role || hasStore(staff.stadiumScope);
}

/** Null for no change: an emptied field never clears a phone. */
export function phoneChange(stored: string, typed: string): { phone?: string; error?: string } | null {
  const phone = typed.trim();
  if (!phone || phone === stored) return null;
  return isPhone(phone) ? { phone } : { error: '请填写 11 位手机号' };
}

/**
 * Gaps that exist already do not block; what counts is whether the change adds one.
 */
export const blocksSaving = (preview: StoreGapPreview | null) => !!preview?.added.length;

/** The gaps that the account has already, and that do not keep it from being saved. */
export const standingGapLabels = (staff: Edited, preview: StoreGapPreview | null) =>
  workspaceStoreGapLabels(
    (preview?.after ?? staff?.workspaceStoreGaps)?.filter((key) => !preview?.added.includes(key)),
  );

/**
 * Returns the first problem found, or null if the draft can be saved. Without a preview the check
 * for store gaps is skipped.
 */
export function validateAccount(
  staff: Edited,
  { name, phone, password, role, stadiumScope }: AccountDraft,
  preview: StoreGapPreview | null,
): { title: string; message: string } | null {
  if (preview && blocksSaving(preview)) return { title: '还不能保存', message: preview.message };
  // A new account needs a password and at least 4 characters as its phone; the 11-digit rule
  // applies when the phone of an existing account changes.
  const lacksSignIn = !staff && (phone.trim().length < 4 || !password);
  if (!name.trim() || lacksSignIn || storeScopeMissing(staff, role, stadiumScope)) {
    return { title: '请补全信息', message: '请填写姓名、登录信息，并为门店岗位选择负责门店。' };
  }
  // An empty password skips the rules, since for an existing account it means no change.
  const weakness = password && passwordRuleError(password);
  if (weakness) return { title: '密码不符合要求', message: weakness };
  // Compared with the stored phone, so an old number that breaks the rule does not block other
  // edits as long as it stays the same.
  const badPhone = staff && phoneChange(staff.phone, phone)?.error;
  return badPhone ? { title: '手机号不正确', message: badPhone } : null;
}

/**
 * Undefined marks what stays as it is: an unchanged or emptied phone, an empty password, and the
 * role of an owner. An invalid phone also ends up undefined here, so validateAccount has to run
 * first to report it.
 */
export const accountBody = (staff: Edited, draft: AccountDraft): StaffAccountBody => ({
  name: draft.name.trim(),
  phone: staff ? phoneChange(staff.phone, draft.phone)?.phone : draft.phone.trim(),
  password: draft.password || undefined,
  role: staff?.role === 'owner' ? undefined : draft.role,
  stadiumScope: draft.stadiumScope,
});

export function phoneChangeQuestion(
  staff: Edited,
  { phone, password }: StaffAccountBody,
): Question | undefined {
  // accountBody sets the phone of an existing account only when it differs, so a phone in the body
  // means that the login changes and has to be confirmed.
  if (!staff || !phone) return undefined;
  return {
    title: '修改登录手机号',
    message: [
      `把 ${staff.name || '该员工'} 的登录手机号从 ${staff.phone} 改为 ${phone}？`,
      '改后该员工这样登录——',
      phoneChangeLoginHint(!!password),
    ].join('\n'),
    confirmText: '确认修改',
  };
}
