// Academic staff sell too: what they booked at the desk for a customer without an advisor is theirs.

import { today } from '../../../core/clock.ts';
import { staffMembers } from '../../../core/staff.ts';
import type { Store } from '../../../core/stores.ts';
import { crewOf } from '../../../history/clubs.ts';
import { FULL_DAYS } from '../../../history/day.ts';
import { receipts } from '../../reports/figures.ts';
import { isPerformance } from '../../reports/sales.ts';

export function afterHistory(store: Store): void {
  const { deskId } = crewOf(store);
  if (staffMembers.need(deskId).role !== 'academic') return;
  const sales = receipts({ storeIds: [store.id], from: today(-FULL_DAYS), to: today() }).filter(
    isPerformance,
  );
  for (const { order } of sales) if (order.createdBy === deskId) order.credit.advisorId ??= deskId;
}
