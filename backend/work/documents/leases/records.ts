// What the stores rent, and when each instalment is due. A business keeps both in the web console.

import { today } from '../../../core/clock.ts';
import { Table } from '../../../core/table.ts';
import { documents } from '../records.ts';

export interface Lease {
  id: number;
  storeId: number;
  name: string;
  lessor: string;
  /** In whose name its payment requests are raised. */
  keeperId: number;
  startDate: string;
  endDate: string;
  monthlyRent: number;
  /** So many months in all, paid `cycle` at a time. */
  months: number;
  cycle: 1 | 3 | 6;
  deposit: number;
  /** How long before an instalment is due its request is raised. */
  daysBefore: number;
  terminated: boolean;
}

export interface Instalment {
  id: number;
  leaseId: number;
  dueDate: string;
  /** The months that it pays for. */
  periods: string[];
  cancelled: boolean;
  documentId?: number;
  /** Why its request could not be raised. */
  error?: string;
}

export const leases = new Table<Lease>('租赁合同不存在或无权查看', 3401);
export const instalments = new Table<Instalment>('付款计划不存在');

export const instalmentsOf = instalments.index(({ leaseId }) => leaseId);

const STATUS = { running: 1, expired: 2, terminated: 3 } as const;

export function statusOf({ terminated, endDate }: Lease) {
  if (terminated) return STATUS.terminated;
  return endDate < today() ? STATUS.expired : STATUS.running;
}

export const firstUnpaid = ({ id }: Lease) =>
  instalmentsOf(id).find(({ cancelled, documentId = 0 }) => !cancelled && !documents.get(documentId)?.payout);
