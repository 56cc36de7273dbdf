export interface NotifiedItem {
  resourceType?: string | null;
  resourceId?: number | null;
  /** Where the item stands in the web console. */
  path?: string | null;
}

/** The workbench screen that handles a notification; null when it has none. The first rule that fits applies. */
export function notificationRoute({
  resourceType,
  resourceId,
  path: consolePath,
}: NotifiedItem): string | null {
  const path = consolePath ?? '';
  const under = (start: string) => path.startsWith(start);
  const has = (part: string) => path.includes(part);
  const query = has('?') ? path.slice(path.indexOf('?')) : '';
  // Notices about pay come after their month has ended, but the screens open on the current month.
  const month = /[?&](period=\d{4}-\d\d)(?:&|$)/.exec(path)?.[1];
  const inMonth = month ? `?${month}` : '';

  if (resourceType === 'salary_cost_handoff') return `/work/finance/cost-handoffs${inMonth}`;
  if (resourceType === 'finance_document' || (under('/approvals') && has('tab=financial'))) {
    return resourceId ? `/work/finance/documents?id=${resourceId}` : '/work/finance/documents';
  }
  if (under('/referrals')) return '/work/referrals';
  if (resourceType === 'esign_contract' || under('/my-contracts') || (under('/esign') && has('tab=mine'))) {
    const contractId = /[?&]contractId=(\d+)/.exec(path)?.[1] ?? resourceId;
    return contractId ? `/work/my-contracts/${contractId}` : '/work/my-contracts';
  }
  if (under('/hiring-requests')) return `/work/hr/hiring${query}`;
  if (under('/hr-lifecycle')) return `/work/hr/cases${query}`;
  if (under('/hr-items')) return '/work/hr/items';
  if (under('/approvals')) {
    const hrFlow = /[?&]hr=((?:case|hiring):\d+)(?:&|$)/.exec(path)?.[1];
    if (hrFlow) return `/work/approvals?hr=${hrFlow}`;
    return has('tab=mine') ? '/work/approvals?tab=mine' : '/work/approvals';
  }
  if (under('/lease-contracts')) return '/work/finance/leases';
  if (has('salary')) return has('tab=handoff') ? `/work/hr/payroll${inMonth}` : '/work/salary';
  if (has('refund')) return '/work/approvals/refunds';
  if (has('card-ops')) return '/work/approvals/card-ops';
  if (under('/finance')) {
    if (has('tab=i')) return '/work/finance/invoices';
    return has('tab=p') ? '/work/hq/payments' : '/work/hq/finance';
  }
  if (under('/crm-ops') && has('tab=c')) {
    return resourceId ? `/work/store/complaint-detail?id=${resourceId}` : '/work/store/complaints';
  }
  return null;
}
