// Opening, changing and closing staff accounts. Who may do so is the caller's business.

import { memberByPhone } from '../../../core/people.ts';
import { refuse } from '../../../core/refusal.ts';
import { ROLES } from '../../../core/roles.ts';
import { staffMembers, storeIdsOf, type Staff } from '../../../core/staff.ts';
import { staffSessions } from '../../../core/tokens.ts';
import { passDocumentsOn } from '../../documents/handling.ts';

export type NewAccount = Pick<Staff, 'businessId' | 'name' | 'phone' | 'role' | 'storeIds'>;

export type AccountChanges = Partial<Pick<Staff, 'name' | 'phone' | 'role' | 'storeIds' | 'templateId'>>;

const signOut = (staff: Staff) => staffSessions.revoke(({ owner }) => owner.staffId === staff.id);

/** A phone signs in to one post of a business. That of someone who left is free again. */
export function checkPhoneFree(businessId: number, phone: string): void {
  if (!/^1\d{10}$/.test(phone)) refuse('请填写 11 位手机号');
  const holder = staffMembers.find(
    (staff) => staff.businessId === businessId && staff.phone === phone && staff.state !== 'left',
  );
  if (holder) refuse('该手机号已是本企业员工的登录账号');
}

export function openAccount(fields: NewAccount): Staff {
  checkPhoneFree(fields.businessId, fields.phone);
  return staffMembers.add({
    ...fields,
    avatar: memberByPhone(fields.phone)?.avatar ?? '',
    intro: '',
    workspaces: [ROLES[fields.role].workspace],
    templateId: null,
    isLead: false,
    state: 'active',
  });
}

/** The account as it would be. A new role takes the old one's workspace and template with it. */
export function withChanges(staff: Staff, changes: AccountChanges): Staff {
  const given = Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined));
  const { role = staff.role } = changes;
  if (role === staff.role) return { ...staff, ...given };
  const own = ROLES[role].workspace;
  const others = staff.workspaces.slice(1).filter((key) => key !== own);
  return { ...staff, workspaces: [own, ...others], templateId: null, ...given };
}

export function changeAccount(staff: Staff, changes: AccountChanges): void {
  const changed = withChanges(staff, changes);
  if (changed.phone !== staff.phone) checkPhoneFree(staff.businessId, changed.phone);
  // The old phone must not stay signed in, and a session names the workspaces that it was opened with.
  if (changed.phone !== staff.phone || changed.role !== staff.role) signOut(staff);
  if (!storeIdsOf(changed).includes(changed.defaultStoreId ?? 0)) changed.defaultStoreId = undefined;
  staffMembers.update(staff, changed);
}

export function closeAccount(staff: Staff, state: 'left' | 'disabled'): void {
  staffMembers.update(staff, { state });
  signOut(staff);
  passDocumentsOn(staff);
}
