import { formatNumber } from '@/lib/format/number';
import { isConfigured } from '@/lib/work/core/permissions';
import type { WorkAccess } from '@/lib/workSession/types';

export const WORK_ME_TIP =
  '员工身份按手机号自动关联，随 App 账号登录 / 退出同步；如需变更岗位或权限，请联系商户管理员在网页后台「成员管理」中调整。';

export const permissionRoleText = (access: WorkAccess | null) =>
  access?.roleName ?? (access && isConfigured(access) ? '自定义角色' : '岗位默认');

/** The backend gives someone without a store the list `[0]`. */
export function ownStoresText(stadiumIds: readonly number[] | undefined): string {
  if (!stadiumIds) return '全部门店';
  return stadiumIds.length === 1 && stadiumIds[0] === 0 ? '未分配' : `${formatNumber(stadiumIds.length)} 家`;
}
