/*
 * Ties finance rights to the interface: a hook answers whether the session's access includes one
 * right, and a gate hands the same canFinance test to RightGate around a page.
 */
import type { ReactNode } from 'react';

import { RightGate } from '@/components/work/core/RightGate';
import { canFinance, type FinanceRight } from '@/lib/work/core/financeRights';
import { useWorkStore } from '@/lib/workSession/workStore';

interface FinanceGateProps {
  right: FinanceRight;
  title: string;
  children: ReactNode;
}

/**
 * Selects the answer and not the access object, so a component re-renders only when the answer
 * changes.
 */
export const useFinanceRight = (right: FinanceRight) => useWorkStore((s) => canFinance(s.access, right));

export function FinanceGate({ right, title, children }: FinanceGateProps) {
  return (
    <RightGate title={title} allowed={(access) => canFinance(access, right)}>
      {children}
    </RightGate>
  );
}
