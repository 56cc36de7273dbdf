/*
 * Builds the groups of functions on the advisor's home from the permission-filtered menu, joining
 * some groups, dropping a few entries and putting a follow-up entry ahead of the advisor's own
 * leads.
 */
import { colors } from '@/lib/theme/tokens';
import { groupedMenu, type WorkMenuItem, type WorkMenuKey } from '@/lib/work/core/menu';
import type { MaybeAccess } from '@/lib/work/core/permissions';

import { DUE_LEADS_ROUTE } from './sections';

/** The advisor's home shows the groups of their menu in this order, some of them joined ... */
const GROUPS = [['会员与交易'], ['四大业务', '约球业务'], ['客资与跟进'], ['营销中心'], ['个人结果']];

/** ... and leaves these to the page of all functions. */
const LEFT_OUT: WorkMenuKey[] = ['referrals', 'financial-docs', 'support'];

type Entry = Pick<WorkMenuItem, 'label' | 'icon' | 'tint' | 'route'> & { key: string; badge?: number };

type DueLeads = readonly { todoType: string }[];

function todoEntry(due: DueLeads): Entry {
  // Overdue leads take over the badge: one overdue among three due shows 1, not 3. With none
  // overdue, the badge counts all that are due.
  const overdue = due.filter(({ todoType }) => todoType === 'overdue').length;
  const look =
    overdue > 0
      ? { label: '待跟进（逾期）', tint: colors.accent, badge: overdue }
      : { label: '待跟进', tint: colors.amber, badge: due.length };
  return { key: 'todo', icon: 'alarm-outline', route: DUE_LEADS_ROUTE, ...look };
}

export function advisorGroups(access: MaybeAccess, due: DueLeads) {
  const menu = groupedMenu('advisor', access);
  return GROUPS.map((titles) => {
    const items: Entry[] = menu
      .filter(({ title }) => titles.includes(title))
      .flatMap((group) => group.items.filter(({ key }) => !LEFT_OUT.includes(key)));
    // `mine` survives only if the access allows it, so the follow-up entry never appears without
    // the lead list.
    const holdsLeads = items.some(({ key }) => key === 'mine');
    return { title: titles[0]!, items: holdsLeads ? [todoEntry(due), ...items] : items };
  }).filter(({ items }) => items.length > 0);
}
