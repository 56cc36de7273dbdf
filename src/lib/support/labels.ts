import { colors } from '@/lib/theme/tokens';

export const TICKET_STATUS_TABS = [
  { key: 0, label: '全部' },
  { key: 1, label: '待处理' },
  { key: 2, label: '处理中' },
  { key: 3, label: '已解决' },
  { key: 4, label: '已关闭' },
] as const;

export const TICKET_CATEGORIES = [
  { value: 'bug', label: '功能异常' },
  { value: 'feature', label: '功能建议' },
  { value: 'experience', label: '体验问题' },
  { value: 'other', label: '其他' },
] as const;

export const TICKET_SEVERITIES = [
  { value: 1, label: '一般' },
  { value: 2, label: '影响使用' },
  { value: 3, label: '完全不可用' },
] as const;

const STATUS_TINTS: Record<number, string> = { 1: colors.accent, 2: colors.amber, 3: colors.teal };

export const ticketStatusTint = (status: number) => STATUS_TINTS[status] ?? colors.inkTertiary;

export const COMPLAINT_TYPES = [
  { value: 1, label: '关于门店' },
  { value: 2, label: '关于教练' },
  { value: 3, label: '关于销售' },
  { value: 4, label: '关于公司' },
] as const;

export const COMPLAINT_STATUS_TEXT: Record<number, string> = {
  1: '待处理',
  2: '处理中',
  3: '已回复',
  4: '已关闭',
};
