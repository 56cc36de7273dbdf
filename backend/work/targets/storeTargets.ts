// What each store is to take in, earn and keep in a month.

import { Table } from '../../core/table.ts';

/** In cents; 0 is not set. */
export interface StoreTarget {
  id: number;
  storeId: number;
  /** "YYYY-MM" */
  month: string;
  revenue: number;
  consume: number;
  /** A young store may plan a loss. */
  profit: number;
  /** Of a target that came over from the earlier platform: what it had reached there, and when that was saved. */
  carried?: { revenue: number; consume: number; savedAt: string };
}

const storeTargets = new Table<StoreTarget>('门店目标不存在');

const targetsByMonth = storeTargets.index(({ storeId, month }) => `${storeId} ${month}`);

export const storeTargetOf = (storeId: number, month: string): StoreTarget | undefined =>
  targetsByMonth(`${storeId} ${month}`)[0];

/** Three zeros take the target back. */
export function setStoreTarget(target: Omit<StoreTarget, 'id'>): void {
  storeTargets.remove(storeTargetOf(target.storeId, target.month)?.id ?? 0);
  if (target.revenue || target.consume || target.profit) storeTargets.add(target);
}
