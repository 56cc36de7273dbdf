// A member's points at a store are the sum of their changes, and the changes are read from what caused them.

import { Table } from '../../core/table.ts';

export interface PointsChange {
  memberId: number;
  storeId: number;
  /** Negative for a spending. */
  points: number;
  remark: string;
  at: number;
}

/** Points that a store gave away. */
export const grants = new Table<PointsChange & { id: number }>('积分记录不存在');

const sources: (() => PointsChange[])[] = [() => grants.all()];

/** For a subject whose own records earn or spend points. */
export function addPointsSource(changes: () => PointsChange[]): void {
  sources.push(changes);
}

/** Oldest first, each with the balance that it left. */
export function historyOf(memberId: number, storeId: number): (PointsChange & { balance: number })[] {
  let balance = 0;
  return sources
    .flatMap((changes) => changes())
    .filter((change) => change.memberId === memberId && change.storeId === storeId)
    .toSorted((a, b) => a.at - b.at)
    .map((change) => ({ ...change, balance: (balance += change.points) }));
}

export const pointsOf = (memberId: number, storeId: number) =>
  historyOf(memberId, storeId).at(-1)?.balance ?? 0;
