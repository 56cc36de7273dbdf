import type { WorkMenuKey } from './menuEntries';
import type { ApiCode } from './permissions';

/** Not on the menu of those who may not open them. */
// prettier-ignore
export const HIDDEN_WITHOUT_RIGHT: WorkMenuKey[] = [
  'store-daily', 'store-payments', 'store-refunds', 'general-receipts', 'financial-docs', 'cost-handoffs',
  'invoices', 'leases', 'store-profit', 'store-salary', 'sales-stats', 'coach-report', 'report-card',
  'member-spend', 'report-edu', 'report-space', 'report-play', 'report-general', 'report-advisor',
  'report-pending', 'performance-targets', 'operation-efficiency', 'group-buys', 'group-buy-orders',
  'call-records', 'call-extensions', 'call-numbers', 'lights', 'esign-templates', 'esign-contracts',
  'hr-employees', 'hr-notices', 'hr-attendance', 'referral-rewards',
];

/** The codes that a default role also needs, in the operations workspace only. */
export const OPERATIONS_MENU_CODES: Partial<Record<WorkMenuKey, ApiCode[]>> = {
  records: ['workbench:operations:view'],
  recharge: ['card:sell'],
  'member-cards': ['card:member:view'],
  'member-ops': [
    'card:operation:apply',
    'card:refund',
    'card:transfer',
    'card:extension',
    'card:freeze',
    'card:cancel',
  ],
  members: ['member:profile:view'],
  'card-ops': ['card:member:view'],
  schedules: ['edu:schedule:view'],
  spaces: ['space:order:view'],
  plays: ['play:play:view'],
  tournaments: ['tournament:tournament:view'],
  classes: ['edu:class:view'],
  waitlist: ['edu:schedule:view'],
  'space-orders': ['space:order:view'],
  'play-orders': ['play:record:view'],
  'new-lead': ['crm:customer:create'],
  customers: ['crm:customer:view'],
  public: ['crm:customer:view'],
  trials: ['edu:trial:view'],
  'customer-analysis': ['report:business:view'],
  'tournament-board': ['tournament:tournament:view'],
  calls: ['ccc:record:view'],
};

/** Shown to a configured role whichever pages it was granted. */
export const ALWAYS_KEPT_KEYS: WorkMenuKey[] = [
  'salary',
  'referrals',
  'approvals',
  'financial-docs',
  'support',
];
