/*
 * Serves leases and their payment plans for reading, and supplies the seed that fills them. Both
 * routes check the right to read first, then narrow the result to stores the reader belongs to,
 * and then turn the records into wire objects. Nothing here changes a lease; documents for its
 * instalments are raised elsewhere.
 */
import { storeIdsOf } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { hasRight, type Post } from '../../../http/rights.ts';
import type { Subject } from '../../../http/subject.ts';
import { requireThat } from '../access.ts';
import { firstUnpaid, instalmentsOf, leases, statusOf, type Instalment, type Lease } from './records.ts';
import { seedLeases } from './seed.ts';

/**
 * Keyed by the months in a cycle, so a new cycle length needs its label here too.
 */
const CYCLE_LABELS = { 1: '月付', 3: '季付', 6: '半年付' };

/**
 * Finance staff must be leads as well as hold the right; for other roles the right is enough.
 */
const mayRead = (post: Post) =>
  hasRight(post, 'lease_contracts.view', 'finance:lease:view', 'finance:payment:view') &&
  (post.staff.role !== 'finance' || post.staff.isLead);

/**
 * The amount is one instalment and the total is the whole term: a rent of 1,200,000 with cycle 3
 * over 36 months gives 3,600,000 and 43,200,000. The next pay date is null when no unpaid
 * instalment is found.
 */
const leaseWire = (lease: Lease) => ({
  id: lease.id,
  name: lease.name,
  stadiumName: stores.need(lease.storeId).name,
  lessorName: lease.lessor,
  status: statusOf(lease),
  startDate: lease.startDate,
  endDate: lease.endDate,
  amount: lease.monthlyRent * lease.cycle,
  payCycleLabel: CYCLE_LABELS[lease.cycle],
  nextPayDate: firstUnpaid(lease)?.dueDate ?? null,
  depositAmount: lease.deposit,
  totalAmount: lease.monthlyRent * lease.months,
});

/**
 * Amounts come from the lease's rent, one line a period, matching the allocations that rentRequest
 * writes. An empty error means that no refusal was recorded.
 */
const planWire = ({ daysBefore, monthlyRent }: Lease, instalment: Instalment) => ({
  id: instalment.id,
  dueDate: instalment.dueDate,
  daysBefore,
  allocations: instalment.periods.map((period) => ({ period, amount: monthlyRent })),
  documentId: instalment.documentId ?? null,
  cancelled: instalment.cancelled,
  error: instalment.error ?? '',
});

export type LeaseWire = ReturnType<typeof leaseWire>;
export type PlanWire = ReturnType<typeof planWire>;

export const leaseContracts: Subject = {
  seed: seedLeases,

  routes: {
    'GET /api/lease-contracts'(call) {
      const { storeIds } = requireThat(call, mayRead);
      return leases.where(({ storeId }) => storeIds.includes(storeId)).map(leaseWire);
    },

    'GET /api/lease-contracts/:id/plans'(call) {
      const { staff } = requireThat(call, mayRead);
      // The condition is part of the lookup, so an id from another store is not found by this
      // reader.
      const lease = leases.need(call.int('id'), ({ storeId }) => storeIdsOf(staff).includes(storeId));
      return instalmentsOf(lease.id).map((instalment) => planWire(lease, instalment));
    },
  },
};
