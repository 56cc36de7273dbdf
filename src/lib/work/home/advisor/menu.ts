// The advisor's home groups its functions by a table of its own.
import { colors } from '@/lib/theme/tokens';
import type { WorkMenuItem } from '@/lib/work/core/menu';

import { DUE_LEADS_ROUTE } from './sections';

const GROUPS = [
  { title: '会员与交易', keys: ['recharge', 'member-cards', 'member-ops', 'members', 'card-ops'] },
  { title: '四大业务', keys: ['courses', 'spaces', 'plays', 'tournaments', 'play-orders'] },
  {
    title: '客资与跟进',
    keys: ['todo', 'mine', 'public', 'new-lead', 'schedules', 'trials', 'call-records'],
  },
  { title: '营销中心', keys: ['group-buys'] },
  { title: '个人结果', keys: ['sales-stats', 'review', 'salary', 'approvals'] },
];

type Entry = Pick<WorkMenuItem, 'label' | 'icon' | 'tint' | 'route'> & { key: string; badge?: number };

type DueLeads = readonly { todoType: string }[];

function todoEntry(due: DueLeads): Entry {
  const overdue = due.filter(({ todoType }) => todoType === 'overdue').length;
  const look =
    overdue > 0
      ? { label: '待跟进（逾期）', tint: colors.accent, badge: overdue }
      : { label: '待跟进', tint: colors.amber, badge: due.length };
  return { key: 'todo', icon: 'alarm-outline', route: DUE_LEADS_ROUTE, ...look };
}

export function advisorGroups(menu: readonly Entry[], due: DueLeads) {
  const entries = menu.some(({ key }) => key === 'mine') ? [...menu, todoEntry(due)] : menu;
  return GROUPS.map(({ title, keys }) => ({
    title,
    items: keys.flatMap((key) => entries.find((entry) => entry.key === key) ?? []),
  })).filter(({ items }) => items.length > 0);
}
