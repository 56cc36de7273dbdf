/*
 * Fetches all lease contracts, or all payment plans of one contract, as parsed records.
 */
import { workHttp } from '@/lib/http/workClient';

import { parseLeaseContract, parseLeasePaymentPlan } from './types';

export const leaseContracts = () => workHttp.getAll('/api/lease-contracts', parseLeaseContract);

export const leasePlans = (id: number) =>
  workHttp.getAll(`/api/lease-contracts/${id}/plans`, parseLeasePaymentPlan);
