import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

export const MEMBER_STATUS_TEXT: Record<number, string> = {
  1: '正常',
  2: '停用',
  [-1]: '已删除',
  [-2]: '黑名单',
};

export const memberStatusPill = (status: number): StatusPill => ({
  text: MEMBER_STATUS_TEXT[status] ?? '未知',
  tint: status === 1 ? STATUS_TINT.done : STATUS_TINT.failed,
});
