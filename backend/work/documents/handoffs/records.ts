// A store's labour cost of one month on its way from HR to finance. It books nothing: payroll has done that.

import { sumOf } from '../../../core/sums.ts';
import { Table } from '../../../core/table.ts';
import type { HistoryEvent } from '../../approvals/events.ts';
import { costsOf, LABOR_KINDS, type LaborKind } from '../../finance/costs.ts';

export interface Submission {
  storeId: number;
  period: string;
  regionalId: number;
  financeId: number;
}

export interface Handoff extends Submission {
  id: number;
  status: 'regional' | 'finance' | 'received' | 'rejected' | 'withdrawn';
  /** As it stood when it was submitted. */
  summary: { kind: LaborKind; amount: number }[];
  createdBy: number;
  events: HistoryEvent[];
}

export const handoffs = new Table<Handoff>('交接记录不存在或无权查看', 3301);

export const handoffsOf = handoffs.index(({ period }) => period);

export function laborSummary(storeId: number, period: string): Handoff['summary'] {
  const costs = costsOf(storeId, period);
  return LABOR_KINDS.map((kind) => ({
    kind,
    amount: sumOf(costs, (cost) => (cost.kind === kind ? cost.amount : 0)),
  })).filter(({ amount }) => amount !== 0);
}

export const isWaiting = ({ status }: Handoff) => status === 'regional' || status === 'finance';

/** Whether the figures have changed since. One that was returned or withdrawn cannot be out of date. */
export const isStale = (handoff: Handoff) =>
  (isWaiting(handoff) || handoff.status === 'received') &&
  JSON.stringify(handoff.summary) !== JSON.stringify(laborSummary(handoff.storeId, handoff.period));
