import { useWorkStore } from '@/lib/workSession/workStore';

import { canFinance, type FinanceRight } from './financeRights';

export const useFinanceRight = (right: FinanceRight) => useWorkStore((s) => canFinance(s.access, right));
