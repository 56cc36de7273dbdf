import { staffMembers } from '../../core/staff.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';

export const routes: Routes = {
  // Those who have left stay in the list: old records still carry their ids.
  'GET /api/finance/staff-options'(call) {
    const { businessId } = requireStaffAccount(call);
    return staffMembers
      .where((staff) => staff.businessId === businessId)
      .map(({ id, name, state, workspaces }) => ({
        id,
        name,
        left: state === 'left',
        isAdvisor: workspaces.includes('advisor'),
        isCoach: workspaces.includes('coach'),
      }));
  },
};
