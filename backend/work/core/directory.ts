// Colleagues by name, for the pickers of every subject.

import { filesOfBusiness } from '../../core/memberFiles.ts';
import { maskedPhone } from '../../core/people.ts';
import { isActive, staffMembers, type Staff } from '../../core/staff.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { leadsOf } from '../leads/records.ts';

/** The staff of the caller's business; given a workspace, those who have it. */
function colleagues(call: Call, workspace: string): Staff[] {
  // The business is taken from the account, which bounds all the lists built on this one.
  const { businessId } = requireStaffAccount(call);
  // People who have left are still included here; callers filter by state themselves.
  return staffMembers.where(
    (staff) =>
      staff.businessId === businessId && (!workspace || staff.workspaces.some((key) => key === workspace)),
  );
}

/** They may have another post by now. */
function followersOfCustomers(call: Call): Staff[] {
  const { businessId } = requireStaffAccount(call);
  const customers = [...leadsOf(businessId), ...filesOfBusiness(businessId)];
  // Advisors of both leads and member files count, each id once.
  const ids = new Set(customers.map(({ advisorId }) => advisorId));
  // Asks for no workspace, so someone who still follows customers is found even without the
  // advisor one.
  return colleagues(call, '').filter(({ id }) => ids.has(id));
}

/**
 * Starts from the colleagues in the asked dimension, adds followers of customers when needed, then
 * drops those who left unless `includeLeft` is set.
 */
export function colleagueRows(call: Call) {
  const withLeft = call.flag('includeLeft');
  // Any dimension other than `advisor` means no narrowing by workspace.
  const asked = call.text('dimension') === 'advisor' ? 'advisor' : '';
  // Without a dimension the list already holds all colleagues, so followers add nothing.
  const more = asked && withLeft ? followersOfCustomers(call) : [];
  return [...new Set([...colleagues(call, asked), ...more])]
    .filter((staff) => staff.state !== 'left' || withLeft)
    .map((staff) => ({
      id: staff.id,
      name: staff.name,
      phone: maskedPhone(staff.phone),
      state: staff.state,
      enabled: isActive(staff),
    }));
}

export const directoryRoutes: Routes = {
  'GET /api/rbac/staff/by-role': (call) =>
    colleagues(call, call.text('baseRole'))
      .filter(isActive)
      .map(({ id, name }) => ({ id, name })),
};
