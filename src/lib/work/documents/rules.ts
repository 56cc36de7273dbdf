import { financialRole, hasBaseRole, workCan, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

export interface FinanceDocRights {
  allowed: boolean;
  submit: boolean;
  withdraw: boolean;
  viewAll: boolean;
  manages: boolean;
  approve: boolean;
  finance: boolean;
  confirmCost: boolean;
}

export function financeDocAccess(access: MaybeAccess, portal?: Portal | null): FinanceDocRights {
  const view = workCan(access, 'approvals.view', ['approval:request:view']);
  const submitOwn = workCan(access, 'approvals.submit', ['expense:document:submit']);
  const submit = submitOwn || workCan(access, 'approvals.create', ['approval:request:create']);
  const manages = financialRole(access, portal);
  const finance = hasBaseRole(access, 'owner', 'finance');
  return {
    allowed: view || submit,
    submit,
    withdraw: submitOwn || workCan(access, 'approvals.edit', ['approval:request:edit']),
    viewAll: view && manages && !hasBaseRole(access, 'hr'),
    manages,
    approve: workCan(access, 'approvals.approve', ['approval:request:approve']),
    finance,
    confirmCost: finance && workCan(access, 'costs.confirm', ['finance:cost:edit']),
  };
}
