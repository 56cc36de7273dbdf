import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

import { MENU_ENTRIES, type WorkMenuKey } from './menuEntries';

export interface WorkMenuItem {
  key: WorkMenuKey;
  label: string;
  icon: IconName;
  tint: string;
  route: string;
  /** The same function's page in the web console. Configured roles are granted such pages. */
  webPath: string;
}

export interface WorkMenuGroup {
  title: string;
  keys: WorkMenuKey[];
}

/** What a workspace changes in the usual entry of a function. */
type OwnForms = Partial<Record<WorkMenuKey, Partial<WorkMenuItem>>>;

const menu = (keys: WorkMenuKey[], ownForms: OwnForms = {}): WorkMenuItem[] =>
  keys.map((key) => {
    const [label, icon, tint, route, webPath] = MENU_ENTRIES[key];
    return { key, label, icon, tint, route, webPath, ...ownForms[key] };
  });

/** Screens read it through `visibleMenu`. Its order decides the common functions of someone who has chosen none. */
// prettier-ignore
export const WORK_MENU: Record<WorkspaceKey, readonly WorkMenuItem[]> = {
  owner: menu([
    'hiring', 'hr-candidates', 'hr-cases', 'hr-items', 'hr-employees', 'hr-notices', 'hr-attendance',
    'referral-rewards', 'financial-docs', 'cost-handoffs', 'invoices', 'leases', 'hr-payroll',
    'store-profit', 'store-targets', 'performance-targets', 'operation-efficiency', 'member-spend',
    'finance', 'daily', 'payments', 'refunds', 'card-ops', 'member-ops', 'customers', 'public', 'members',
    'member-cards', 'approvals', 'staff', 'schedules', 'spaces', 'plays', 'tournaments', 'tournament-board',
    'course-manage', 'complaints', 'group-buys', 'group-buy-orders', 'call-records', 'call-extensions',
    'call-numbers', 'lights', 'esign-templates', 'esign-contracts', 'recharge', 'salary', 'referrals',
    'support',
  ]),
  manager: menu([
    'store-profit', 'performance-targets', 'financial-docs', 'cost-handoffs', 'hiring', 'classes',
    'class-tasks', 'course-manage', 'schedule-calendar', 'lesson-records', 'play-orders',
    'customer-reviews', 'complaints', 'growth-review', 'store-daily', 'store-payments', 'store-refunds',
    'general-receipts', 'report-card', 'coach-report', 'report-edu', 'report-space', 'report-play',
    'report-general', 'report-advisor', 'report-pending', 'group-buys', 'group-buy-orders', 'call-records',
    'call-extensions', 'lights', 'esign-contracts', 'customer-analysis', 'schedules', 'trials', 'customers',
    'public', 'members', 'member-cards', 'recharge', 'card-ops', 'member-ops', 'waitlist', 'space-orders',
    'spaces', 'plays', 'tournaments', 'tournament-board', 'operation-efficiency', 'sales-targets',
    'approvals', 'store-salary', 'salary', 'referrals', 'support',
  ], {
    members: { tint: colors.teal },
    trials: { label: '体验申请' },
  }),
  finance: menu([
    'financial-docs', 'cost-handoffs', 'invoices', 'leases', 'hr-payroll', 'operation-efficiency',
    'finance', 'daily', 'payments', 'refunds', 'card-ops', 'member-cards', 'approvals', 'store-targets',
    'performance-targets', 'salary', 'referrals', 'support',
  ], {
    approvals: { label: '付款审批', route: '/work/approvals?type=payment' },
  }),
  operations: menu([
    'records', 'recharge', 'member-cards', 'member-ops', 'members', 'card-ops', 'schedules', 'spaces',
    'plays', 'tournaments', 'classes', 'waitlist', 'space-orders', 'play-orders', 'new-lead', 'customers',
    'public', 'trials', 'group-buys', 'group-buy-orders', 'customer-analysis', 'performance-targets',
    'report-card', 'coach-report', 'report-edu', 'report-space', 'report-play', 'report-general',
    'report-advisor', 'report-pending', 'member-spend', 'tournament-board', 'calls', 'salary', 'referrals',
    'approvals', 'financial-docs', 'support',
  ], {
    customers: { label: '客资跟进' },
    'play-orders': { webPath: '/plays?tab=rec' },
    'tournament-board': { webPath: '/tournaments?tab=pf' },
  }),
  hr: menu([
    'hr-employees', 'hr-notices', 'hr-attendance', 'referral-rewards', 'financial-docs', 'cost-handoffs',
    'hiring', 'hr-candidates', 'hr-cases', 'hr-items', 'hr-payroll', 'staff', 'approvals', 'salary',
    'referrals', 'support',
  ]),
  academic: menu([
    'schedules', 'waitlist', 'trials', 'customers', 'public', 'members', 'recharge', 'member-cards',
    'card-ops', 'member-ops', 'space-orders', 'spaces', 'plays', 'tournaments', 'classes',
    'schedule-calendar', 'lesson-records', 'play-orders', 'customer-reviews', 'store-daily',
    'store-payments', 'store-refunds', 'general-receipts', 'report-card', 'coach-report', 'report-edu',
    'report-space', 'report-play', 'call-records', 'call-extensions', 'lights', 'class-tasks', 'approvals',
    'financial-docs', 'salary', 'referrals', 'support',
  ], {
    customers: { label: '客资' },
    members: { label: '我的会员', icon: 'search-outline' },
  }),
  advisor: menu([
    'mine', 'public', 'new-lead', 'schedules', 'courses', 'spaces', 'plays', 'tournaments', 'play-orders',
    'members', 'recharge', 'member-cards', 'member-ops', 'card-ops', 'group-buys', 'call-records', 'trials',
    'review', 'sales-stats', 'salary', 'referrals', 'approvals', 'financial-docs', 'support',
  ], {
    'group-buys': { label: '团购管理' },
    'member-cards': { route: '/work/sales/member-cards' },
    members: { label: '我的会员', icon: 'search-outline', route: '/work/sales/members' },
    'new-lead': { webPath: '/customers?scope=mine' },
    plays: { webPath: '/plays' },
    recharge: { route: '/work/sales/recharge' },
    review: { tint: colors.teal, route: '/work/sales/review', webPath: '/sales-console?tab=b' },
    schedules: { label: '预约体验', tint: colors.amber, route: '/work/sales/schedules?pick=1' },
    trials: { route: '/work/sales/trials' },
  }),
  coach: menu([
    'converted-members', 'schedules', 'growth', 'trials', 'trial-book', 'reviews', 'review', 'coach-stats',
    'salary', 'referrals', 'approvals', 'financial-docs', 'support',
  ], {
    schedules: { route: '/work/coach/schedules' },
    trials: { route: '/work/coach/trials' },
  }),
};

// prettier-ignore
export const WORK_MENU_GROUPS: Record<WorkspaceKey, readonly WorkMenuGroup[]> = {
  owner: [
    { title: '经营数据', keys: [
      'store-profit', 'store-targets', 'performance-targets', 'tournament-board', 'operation-efficiency',
      'member-spend',
    ] },
    { title: '财务管理', keys: [
      'financial-docs', 'cost-handoffs', 'invoices', 'leases', 'finance', 'daily', 'payments', 'refunds',
    ] },
    { title: '四大业务', keys: ['schedules', 'spaces', 'plays', 'tournaments', 'course-manage'] },
    { title: '客资中心', keys: ['customers', 'public', 'complaints'] },
    { title: '会员中心', keys: ['recharge', 'member-cards', 'member-ops', 'members', 'card-ops'] },
    { title: '营销中心', keys: ['group-buys', 'group-buy-orders'] },
    { title: '呼叫中心与物联', keys: ['call-records', 'call-extensions', 'call-numbers', 'lights'] },
    { title: '电子合同', keys: ['esign-templates', 'esign-contracts'] },
    { title: '组织与审批', keys: [
      'hr-employees', 'hr-cases', 'staff', 'hr-attendance', 'hiring', 'hr-candidates', 'referral-rewards',
      'referrals', 'approvals', 'hr-notices', 'hr-items', 'support', 'hr-payroll', 'salary',
    ] },
  ],
  manager: [
    { title: '四大业务', keys: ['schedules', 'spaces', 'plays', 'tournaments'] },
    { title: '培训业务', keys: [
      'classes', 'class-tasks', 'course-manage', 'schedule-calendar', 'lesson-records', 'waitlist',
      'growth-review',
    ] },
    { title: '场地与约球', keys: ['space-orders', 'play-orders'] },
    { title: '客资中心', keys: ['trials', 'customers', 'public', 'customer-reviews', 'complaints'] },
    { title: '会员中心', keys: ['recharge', 'member-cards', 'member-ops', 'members', 'card-ops'] },
    { title: '财务管理', keys: [
      'store-daily', 'store-payments', 'store-refunds', 'general-receipts', 'financial-docs',
      'cost-handoffs', 'store-salary',
    ] },
    { title: '数据中心', keys: [
      'store-profit', 'report-card', 'coach-report', 'report-edu', 'report-space', 'report-play',
      'report-general', 'report-advisor', 'report-pending', 'customer-analysis', 'tournament-board',
      'performance-targets', 'operation-efficiency',
    ] },
    { title: '营销中心', keys: ['group-buys', 'group-buy-orders'] },
    { title: '呼叫中心与物联', keys: ['call-records', 'call-extensions', 'lights'] },
    { title: '电子合同', keys: ['esign-contracts'] },
    { title: '销售管理', keys: ['sales-targets'] },
    { title: '审批与个人', keys: ['approvals', 'hiring', 'salary', 'referrals', 'support'] },
  ],
  finance: [
    { title: '财务管理', keys: [
      'financial-docs', 'cost-handoffs', 'invoices', 'leases', 'finance', 'daily', 'payments', 'refunds',
      'store-targets', 'hr-payroll', 'operation-efficiency',
    ] },
    { title: '会员卡', keys: ['member-cards', 'card-ops'] },
    { title: '审批与个人', keys: ['approvals', 'salary', 'referrals', 'support'] },
  ],
  operations: [
    { title: '工作内容', keys: ['records'] },
    { title: '会员与交易', keys: ['recharge', 'member-cards', 'member-ops', 'members', 'card-ops'] },
    { title: '四大业务', keys: ['schedules', 'spaces', 'plays', 'tournaments'] },
    { title: '培训业务', keys: ['classes', 'waitlist'] },
    { title: '场地与约球', keys: ['space-orders', 'play-orders'] },
    { title: '客资与跟进', keys: ['new-lead', 'customers', 'public', 'trials'] },
    { title: '营销中心', keys: ['group-buys', 'group-buy-orders'] },
    { title: '数据中心', keys: [
      'customer-analysis', 'performance-targets', 'report-card', 'member-spend', 'coach-report',
      'report-edu', 'report-space', 'report-play', 'report-general', 'report-advisor', 'report-pending',
      'tournament-board',
    ] },
    { title: '呼叫中心', keys: ['calls'] },
    { title: '个人', keys: ['salary', 'referrals', 'approvals', 'financial-docs', 'support'] },
  ],
  hr: [
    { title: '人事', keys: [
      'hr-employees', 'hr-notices', 'hr-attendance', 'referral-rewards', 'financial-docs', 'cost-handoffs',
      'hiring', 'hr-candidates', 'hr-cases', 'hr-items', 'hr-payroll', 'staff', 'approvals',
    ] },
    { title: '个人', keys: ['salary', 'referrals', 'support'] },
  ],
  academic: [
    { title: '四大业务', keys: ['schedules', 'spaces', 'plays', 'tournaments'] },
    { title: '培训业务', keys: ['classes', 'class-tasks', 'schedule-calendar', 'lesson-records', 'waitlist'] },
    { title: '场地与约球', keys: ['space-orders', 'play-orders'] },
    { title: '客资中心', keys: ['trials', 'customers', 'public', 'customer-reviews', 'call-records'] },
    { title: '财务管理', keys: ['store-daily', 'store-payments', 'store-refunds', 'general-receipts'] },
    { title: '呼叫中心与物联', keys: ['call-extensions', 'lights'] },
    { title: '会员中心', keys: ['recharge', 'member-cards', 'member-ops', 'members', 'card-ops'] },
    { title: '数据中心', keys: ['report-card', 'coach-report', 'report-edu', 'report-space', 'report-play'] },
    { title: '审批与个人', keys: ['approvals', 'financial-docs', 'salary', 'referrals', 'support'] },
  ],
  advisor: [
    { title: '会员与交易', keys: ['recharge', 'member-cards', 'member-ops', 'members', 'card-ops'] },
    { title: '四大业务', keys: ['courses', 'spaces', 'plays', 'tournaments'] },
    { title: '约球业务', keys: ['play-orders'] },
    { title: '营销中心', keys: ['group-buys'] },
    { title: '客资与跟进', keys: ['mine', 'public', 'new-lead', 'schedules', 'trials', 'call-records'] },
    { title: '个人结果', keys: [
      'sales-stats', 'review', 'salary', 'referrals', 'approvals', 'financial-docs', 'support',
    ] },
  ],
  coach: [
    { title: '教学', keys: ['schedules', 'trial-book', 'growth', 'trials', 'reviews', 'converted-members'] },
    { title: '个人结果', keys: [
      'coach-stats', 'review', 'salary', 'referrals', 'approvals', 'financial-docs', 'support',
    ] },
  ],
};
