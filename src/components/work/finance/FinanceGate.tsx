import type { ReactNode } from 'react';

import { WorkflowDenied, WorkflowScope } from '@/components/work/kit';
import { canFinance, type FinanceRight } from '@/lib/work/core/financeRights';
import { useWorkStore } from '@/lib/workSession/workStore';

interface FinanceGateProps {
  right: FinanceRight;
  title: string;
  children: ReactNode;
}

/** False also while the rights are not known yet. */
export const useFinanceRight = (right: FinanceRight) => useWorkStore((s) => canFinance(s.access, right));

/** A finance screen: built anew in each work scope, and refused once the rights are known to lack `right`. */
export function FinanceGate({ right, title, children }: FinanceGateProps) {
  const denied = useWorkStore((s) => !!s.access && !canFinance(s.access, right));
  return denied ? <WorkflowDenied title={title} /> : <WorkflowScope>{children}</WorkflowScope>;
}
