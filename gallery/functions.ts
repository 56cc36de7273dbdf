import { colors, type QuickGridItem } from '@/components/ui';

import { announce } from './Section';

const CELLS: Omit<QuickGridItem, 'key' | 'onPress'>[] = [
  { label: '会员管理', icon: 'people-outline', tint: colors.primary },
  { label: '订场记录', icon: 'calendar-outline', tint: colors.teal, badge: 0 },
  { label: '退款审批', icon: 'receipt-outline', tint: colors.amber, badge: 3 },
  { label: '在线客服', icon: 'headset-outline', tint: colors.violet, badge: 128 },
  { label: '会员卡销售业绩报表', icon: 'bar-chart-outline', tint: colors.accent, mark: 'add' },
  { label: '排课', icon: 'school-outline', tint: colors.primary, mark: 'remove' },
];

export const FUNCTIONS = CELLS.map((cell) => ({ ...cell, key: cell.label, onPress: announce(cell.label) }));
