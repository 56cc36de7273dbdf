/*
 * Texts for staff entries and for the result of saving an account. The regions and stores of an
 * entry are put into words by fixed precedence, and the flags of a save result choose one title
 * and message.
 */
import { joined } from '@/lib/format/text';
import { isHeadOfficeRole } from '@/lib/workSession/workspaces';

import type { StaffSaveResult } from './types';

export const PASSWORD_RESET_SCOPE_HINT =
  '新密码只用于网页后台。手机 App 请让员工用短信验证码登录，或在 App 登录页点「忘记密码？」自己重置。';

/**
 * The web login keeps the old password unless this change sets a new one, so the caller has to say
 * which.
 */
export const phoneChangeLoginHint = (setsPassword = false) =>
  `网页后台：用新手机号 + ${setsPassword ? '这次设置的新密码' : '原密码'}登录。手机 App：用新手机号 + 短信验证码登录，再到「设置」里重新设置密码。`;

/** The id 0 stands for "none". */
export const hasStore = (ids: readonly number[] = []) => ids.some((id) => id > 0);

export function staffRegionText(staff: {
  role: string;
  regionNames: string[];
  stadiumScope?: number[];
}): string {
  // Named regions win over stores. An absent scope means all stores for a head office role, but
  // none for other roles; an empty list means none for everybody.
  if (staff.regionNames.length > 0) return staff.regionNames.join('、');
  if (hasStore(staff.stadiumScope)) return '未划片区';
  return !staff.stadiumScope && isHeadOfficeRole(staff.role) ? '全部门店' : '未分配门店';
}

export const orgPlaceText = (staff: { orgArea?: string; orgCampus?: string; orgStore?: string }) =>
  joined([staff.orgArea, staff.orgCampus, staff.orgStore]);

export const orgRoleText = (staff: { orgDepartment?: string; orgTitle?: string }) =>
  joined([staff.orgDepartment, staff.orgTitle]);

export function staffSaveMessage(result: Partial<StaffSaveResult>): { title: string; message: string } {
  // Undefined or an empty string without notices; both give way to the default hints below.
  const notices = result.notices?.join('\n');
  // Checked first, because nothing has changed yet and the other flags would announce a change too
  // early.
  if (result.pendingApproval) {
    return { title: '已提交审批', message: '超级管理员审批通过后生效，可在工作审批的“我发起的”查看进度。' };
  }
  // If the password was reset as well, the hint tells the person to use the new one.
  if (result.phoneChanged) {
    return { title: '手机号已修改', message: notices || phoneChangeLoginHint(result.passwordReset) };
  }
  if (result.passwordReset) return { title: '密码已重置', message: notices || PASSWORD_RESET_SCOPE_HINT };
  return { title: '已保存', message: '账号配置已更新' };
}
