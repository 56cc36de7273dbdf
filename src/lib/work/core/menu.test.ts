import { parseAccess, type WorkAccess } from '@/lib/workSession/types';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

import { groupedMenu, visibleMenu, type WorkMenuKey } from './menu';
import { WORK_MENU } from './menuCatalogue';

/** What the stand-in grants a post by default. */
const { ROLES } = require('../../../../backend/core/roles');

type Grants = Partial<WorkAccess>;

const configured = (paths: string[], ...permissionKeys: string[]): Grants => ({
  permissionMode: 'configured',
  permissionKeys,
  menus: paths.map((path) => ({ path })),
});

const REPORTS = ['report_members.view', 'report_edu.view', 'report_targets.view'];

// prettier-ignore
const cases: [string, WorkspaceKey, Grants | null, shown: WorkMenuKey[], hidden: WorkMenuKey[]][] = [
  ['no access record', 'owner', null, ['daily', 'salary'], ['financial-docs', 'store-profit', 'member-spend', 'lights']],
  ['full, but of another base role', 'owner', { full: true, baseRole: 'advisor' }, ['leases', 'lights'], ['store-profit', 'cost-handoffs']],
  ['finance, not the lead', 'finance', { full: true, baseRole: 'finance', isLead: false }, ['cost-handoffs'], ['leases']],
  ['finance, lead not told', 'finance', { full: true, baseRole: 'finance' }, ['leases'], []],
  ['every menu, few rights', 'manager', { ...configured([], 'report_targets.view'), menuFull: true }, ['spaces', 'performance-targets'], ['lights']],
  ['no pages', 'advisor', configured([]), ['salary', 'support'], ['tournaments', 'financial-docs', 'mine']],
  ['no pages, but publishes', 'advisor', { ...configured([]), tournamentPublishStadiumIds: [1] }, ['tournaments'], ['plays']],
  ['one tab opens its page', 'manager', configured(['/finance?tab=d'], 'payments.view'), ['store-payments'], ['store-daily', 'spaces']],
  ['one tab, but not the targets', 'manager', configured(['/report-business?tab=s'], ...REPORTS), ['report-edu'], ['performance-targets']],
  ['the targets tab', 'manager', configured(['/report-business?x=1&tab=t'], ...REPORTS), ['performance-targets'], []],
  ['one tab in operations', 'operations', configured(['/report-business?tab=s'], ...REPORTS), ['report-card', 'member-spend'], ['report-edu']],
  ['a whole page in operations', 'operations', configured(['/report-business'], ...REPORTS), ['report-edu', 'performance-targets'], []],
  ['codes in operations', 'operations', { apiCodes: ['crm:access'] }, ['new-lead', 'public', 'salary'], ['records', 'spaces']],
  ['the same codes elsewhere', 'academic', { apiCodes: ['crm:access'] }, ['public', 'recharge'], ['store-daily']],
];

it.each(cases)('shows what the rights allow: %s', (_, workspace, grants, shown, hidden) => {
  const keys = visibleMenu(workspace, grants && parseAccess(grants)).map(({ key }) => key);
  expect([...shown, ...hidden].filter((key) => keys.includes(key))).toEqual(shown);
});

const ALL_CODES = true;

it.each<[WorkspaceKey, boolean, WorkMenuKey[]]>([
  ['owner', ALL_CODES, []],
  ['manager', ALL_CODES, ['report-general', 'report-advisor', 'report-pending']],
  ['finance', ALL_CODES, []],
  ['operations', ALL_CODES, []],
  ['academic', ALL_CODES, []],
  ['advisor', ALL_CODES, []],
  ['coach', ALL_CODES, []],
  ['coach', !ALL_CODES, ['financial-docs']],
  ['advisor', !ALL_CODES, ['group-buys', 'call-records', 'sales-stats', 'financial-docs']],
])('of its menu, the post of %s with its codes (%s) lacks %j', (role, hasCodes, lacking) => {
  const full = role === 'owner';
  const rights = { permissionKeys: ROLES[role].keys ?? [], apiCodes: hasCodes ? ROLES[role].codes : [] };
  const access = parseAccess({
    ...rights,
    full,
    menuFull: full,
    isLead: true,
    baseRole: role,
    effectiveRole: role,
  });
  const shown = visibleMenu(role, access).map(({ key }) => key);
  expect(WORK_MENU[role].map(({ key }) => key).filter((key) => !shown.includes(key))).toEqual(lacking);
});

it('gives a function the form of its workspace', () => {
  const approvals = (workspace: string) =>
    visibleMenu(workspace, null).find(({ key }) => key === 'approvals');
  expect(approvals('finance')).toMatchObject({ label: '付款审批', route: '/work/approvals?type=payment' });
  expect(approvals('owner')).toMatchObject({ label: '工作审批', route: '/work/approvals' });
  expect(approvals('unknown')).toBeUndefined();
});

it('groups the functions, drops empty groups and puts the ungrouped last', () => {
  const grants = configured(['/report-business?tab=t'], 'report_targets.view');
  const sections = groupedMenu('finance', parseAccess(grants));
  expect(sections.map(({ title, items }) => [title, ...items.map(({ key }) => key)])).toEqual([
    ['审批与个人', 'approvals', 'salary', 'referrals', 'support'],
    ['其他', 'performance-targets'],
  ]);
});
