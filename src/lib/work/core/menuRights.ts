import type { FinanceRight, ReportKind } from './financeRights';
import type { WorkMenuKey } from './menuEntries';
import type { AccessRule, ApiCode } from './permissions';

type ByMenuKey<T> = Partial<Record<WorkMenuKey, T>>;

export const MENU_FINANCE_KEYS: ByMenuKey<FinanceRight> = {
  'store-daily': 'daily',
  'store-payments': 'payments',
  'store-refunds': 'refunds',
  'general-receipts': 'general',
};

export const MENU_REPORT_KINDS: ByMenuKey<ReportKind> = {
  'sales-stats': 'card',
  'coach-report': 'coach',
  'report-card': 'card',
  'member-spend': 'card',
  'report-edu': 'edu',
  'report-space': 'space',
  'report-play': 'play',
  'report-general': 'general',
  'report-advisor': 'advisor',
  'report-pending': 'pending',
};

export const MENU_ACCESS_RULES: ByMenuKey<AccessRule> = {
  'performance-targets': ['report_targets.view', ['report:target:edit']],
  'operation-efficiency': ['report_business.view', ['report:business:view']],
  'cost-handoffs': ['approvals.view', ['approval:request:view']],
  'group-buys': ['groupbuy.view', ['groupbuy:groupbuy:view']],
  'group-buy-orders': ['groupbuy.view', ['groupbuy:groupbuy:view']],
  'call-records': ['ccc_records.view', ['ccc:record:view']],
  'call-extensions': ['ccc_extensions.view', ['ccc:extension:view']],
  'call-numbers': ['ccc_numbers.view', ['ccc:number:view']],
  lights: ['iot_lights.view', ['iot:device:view', 'iot:light:view']],
  'esign-templates': ['esign_templates.view', ['esign:template:view']],
  'esign-contracts': ['esign_contracts.view', ['esign:contract:view']],
  invoices: ['invoices.view', ['finance:invoice:view']],
  'store-salary': ['salary_records.view', ['salary:record:view']],
  'hr-employees': ['hr_lifecycle.view', ['staff:staff:view']],
  'hr-notices': ['hr_items.view', ['staff:staff:view']],
  'hr-attendance': ['hr_items.view', ['staff:staff:view']],
  'referral-rewards': ['hr_recruitment.view', ['staff:staff:view']],
};

/** What a default role needs besides, in the operations workspace only. */
export const OPERATIONS_MENU_CODES: ByMenuKey<ApiCode[]> = {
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
