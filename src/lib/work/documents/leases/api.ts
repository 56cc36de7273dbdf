import { workHttp } from '@/lib/http/workClient';

import { parseLeaseContract, parseLeasePaymentPlan } from './types';

export const getLeaseContracts = () => workHttp.getAll('/api/lease-contracts', parseLeaseContract);

export const getLeasePlans = (id: number) =>
  workHttp.getAll(`/api/lease-contracts/${id}/plans`, parseLeasePaymentPlan);
