// What each advisor is to sell at a store in a month.

import { isActive, staffMembers, storeIdsOf } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';

interface SalesTarget {
  id: number;
  storeId: number;
  advisorId: number;
  /** "YYYY-MM" */
  month: string;
  amount: number;
}

const salesTargets = new Table<SalesTarget>('销售目标不存在');

const targetsByMonth = salesTargets.index(({ storeId, month }) => `${storeId} ${month}`);

export const salesTargetsAt = (storeId: number, month: string) => targetsByMonth(`${storeId} ${month}`);

export const salesTargetOf = (storeId: number, advisorId: number, month: string) =>
  salesTargetsAt(storeId, month).find((target) => target.advisorId === advisorId);

export function setSalesTarget(target: Omit<SalesTarget, 'id'>): void {
  const earlier = salesTargetOf(target.storeId, target.advisorId, target.month);
  if (earlier) salesTargets.update(earlier, target);
  else salesTargets.add(target);
}

/** Those who may be given a target: they have the sales workspace, and look after the store. */
export const advisorsAt = (storeId: number) =>
  staffMembers.where(
    (staff) => isActive(staff) && staff.workspaces.includes('advisor') && storeIdsOf(staff).includes(storeId),
  );

/** Those advisors, and everyone with a target that month: it is part of the store's, even if they have left since. */
export const sellersAt = (storeId: number, month: string) => [
  ...new Set([
    ...advisorsAt(storeId),
    ...salesTargetsAt(storeId, month).map(({ advisorId }) => staffMembers.need(advisorId)),
  ]),
];
