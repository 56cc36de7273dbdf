import type { Portal } from '@/lib/workSession/workspaces';

import {
  canWorkAction,
  holdsAnyCode,
  isConfigured,
  type AccessRule,
  type ApiCode,
  type MaybeAccess,
  type PermissionKey,
} from './permissions';

export const FINANCE_RULES = {
  daily: ['daily_report.view', ['finance:payment:view']],
  payments: ['payments.view', ['finance:payment:view']],
  paymentReview: ['payments.approve', ['order:confirm']],
  refunds: ['refunds.view', ['finance:payment:view']],
  refundApprove: ['refunds.approve', ['finance:refund:approve']],
  general: ['general_receipts.view', ['finance:invoice:view']],
  generalCreate: ['general_receipts.create', ['finance:invoice:create']],
  generalCancel: ['general_receipts.cancel', ['finance:invoice:cancel']],
  orderPay: ['orders.pay', ['finance:order:pay']],
} satisfies Record<string, AccessRule>;

export type FinanceRight = keyof typeof FINANCE_RULES;

export const canFinance = (access: MaybeAccess, right: FinanceRight) =>
  canWorkAction(access, ...FINANCE_RULES[right]);

/** Any one of the keys, or any one of the codes, grants a report. */
export const REPORT_RULES = {
  card: [
    ['report_advisor.view', 'report_members.view'],
    ['report:performance:view', 'report:business:view'],
  ],
  advisor: [['report_advisor.view'], ['report:performance:view']],
  coach: [['report_coach.view'], ['report:course:view']],
  edu: [['report_edu.view'], ['report:course:view']],
  space: [['report_space.view'], ['report:business:view']],
  play: [['report_play.view'], ['report:business:view']],
  general: [['report_general.view'], ['report:business:view']],
  pending: [['report_pending.view'], ['report:business:view']],
} satisfies Record<string, [PermissionKey[], ApiCode[]]>;

export type ReportKind = keyof typeof REPORT_RULES;

/** The codes that open a report of one store to the default roles, other than finance and operations. */
const STORE_REPORT_CODES: Partial<Record<ReportKind, ApiCode[]>> = {
  card: ['report:member:view', 'report:business:view'],
  coach: ['report:course:view'],
  edu: ['report:course:view'],
  space: ['report:space:view', 'report:business:view'],
  play: ['report:play:view', 'report:business:view'],
};

const OWN_CARD_SALES = 'report:card:self';

export function canViewReport(access: MaybeAccess, kind: ReportKind, scope?: Portal | null): boolean {
  if (!access) return false;
  if (access.full || (kind === 'coach' && scope === 'coach')) return true;

  const [keys, codes] = REPORT_RULES[kind];
  if (isConfigured(access)) return keys.some((key) => access.permissionKeys.includes(key));
  if (['finance', 'operations'].includes(access.effectiveRole)) return holdsAnyCode(access, codes);
  if (kind === 'card' && access.apiCodes.includes(OWN_CARD_SALES)) return !scope || scope === 'sales';
  return (!scope || scope === 'store') && holdsAnyCode(access, STORE_REPORT_CODES[kind] ?? []);
}

/** Whether the card report is read by advisor or as a summary; a store prefers the summary. */
export function cardReportSource(access: MaybeAccess, scope?: Portal | null): 'sales' | 'summary' | null {
  if (!access || !canViewReport(access, 'card', scope)) return null;
  if (access.full) return 'sales';

  const ownSales = scope === 'sales' && !isConfigured(access) && access.apiCodes.includes(OWN_CARD_SALES);
  const byAdvisor = ownSales || canWorkAction(access, 'report_advisor.view', ['report:performance:view']);
  const summary = canWorkAction(access, 'report_members.view', [
    'report:business:view',
    'report:member:view',
  ]);
  if (summary && (scope === 'store' || !byAdvisor)) return 'summary';
  return byAdvisor ? 'sales' : null;
}

/** Store profit. The key counts in every mode, and a full access alone is not enough. */
export const canStadiumFinance = (access: MaybeAccess): boolean =>
  !!access && (access.baseRole === 'owner' || access.permissionKeys.includes('stadium_finance.view'));
