/*
 * Gives a proposal's status its label and colour; a status without an entry yields undefined.
 */
import { colors } from '@/lib/theme/tokens';

export const PROPOSAL_STATUS_TEXT: Partial<Record<string, string>> = {
  pending: '待确认',
  done: '已执行',
  failed: '执行失败',
  rejected: '已取消',
};

export const PROPOSAL_STATUS_TINT: Partial<Record<string, string>> = {
  pending: colors.primary,
  done: colors.teal,
  failed: colors.accent,
  rejected: colors.inkTertiary,
};
