// Changes of an account that wait for the owner. Until then the account stays as it is.

import { refuse } from '../../../core/refusal.ts';
import { ROLES } from '../../../core/roles.ts';
import { roleTemplates, type Staff } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { fileApproval, isWaiting } from '../../approvals/workApprovals.ts';
import {
  changeAccount,
  checkPhoneFree,
  openAccount,
  withChanges,
  type AccountChanges,
  type NewAccount,
} from './accounts.ts';

/**
 * One shape serves both a new account and an existing one, so requestChange can compare before and
 * after label by label. Null stores read as all stores, while an empty list joins to an empty text
 * and falls back to 未分配.
 */
const factsOf = ({
  name,
  phone,
  role,
  storeIds,
  templateId,
}: NewAccount & Partial<Staff>): Record<string, string> => ({
  姓名: name,
  登录手机号: phone,
  岗位: ROLES[role].name,
  负责门店:
    storeIds === null ? '全部门店' : storeIds.map((id) => stores.need(id).name).join('、') || '未分配',
  权限模板: roleTemplates.get(templateId ?? 0)?.name ?? '岗位默认权限',
});

const STAFF_ACCESS = { type: 'staff_access', content: '', storeId: null } as const;

export function requestAccount(applicant: Staff, account: NewAccount): void {
  const { businessId, name, phone } = account;
  const checkApproval = () => checkPhoneFree(businessId, phone);
  // Run once here so that a taken phone is refused before anything is filed; the same function
  // then travels with the request.
  checkApproval();
  const topic = `account ${businessId} ${phone}`;
  // The topic holds business and phone, so a second request for the same phone is turned away
  // while the first one waits.
  if (isWaiting(topic)) refuse('该手机号已有待审批的开通申请');
  const accessChanges = Object.entries(factsOf(account)).map(([label, value]) => ({ label, value }));
  fileApproval(
    applicant,
    { ...STAFF_ACCESS, title: `开通账号：${name}`, topic, accessChanges },
    { checkApproval, onApproved: () => openAccount(account) },
  );
}

/** Answers whether there was anything to ask for. */
export function requestChange(
  applicant: Staff,
  staff: Staff,
  changes: AccountChanges,
  resetsPassword = false,
): boolean {
  const changed = withChanges(staff, changes);
  const before = factsOf(staff);
  // Only facts whose text differs get a row, so a new phone alone yields one row reading old →
  // new.
  const accessChanges = Object.entries(factsOf(changed))
    .filter(([label, value]) => value !== before[label])
    .map(([label, value]) => ({ label, value: `${before[label]} → ${value}` }));
  // A reset shows in none of the facts, so it gets its own row. That row alone is enough to file a
  // request.
  if (resetsPassword) accessChanges.push({ label: '密码', value: '重置' });
  if (accessChanges.length === 0) return false;

  const checkApproval = () =>
    changed.phone === staff.phone || checkPhoneFree(staff.businessId, changed.phone);
  checkApproval();
  const topic = `staff ${staff.id}`;
  if (isWaiting(topic)) refuse('该员工已有待审批的账号变更，请等待审批或先撤回');
  fileApproval(
    applicant,
    { ...STAFF_ACCESS, title: `调整账号：${staff.name || staff.phone}`, topic, accessChanges },
    {
      // A function, so the facts and state can be read again later. If they have moved on since
      // the request, approval is refused, as the staff test shows.
      basis: () => [factsOf(staff), staff.state],
      checkApproval,
      onApproved: () => changeAccount(staff, changes),
    },
  );
  return true;
}
