// Colleagues by name, for the pickers of every subject.

import { maskedPhone } from '../../core/people.ts';
import { isActive, staffMembers, type Staff } from '../../core/staff.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';

/** The staff of the caller's business; given a workspace, those who have it. */
function colleagues(call: Call, workspace: string): Staff[] {
  const { businessId } = requireStaffAccount(call);
  return staffMembers.where(
    (staff) =>
      staff.businessId === businessId && (!workspace || staff.workspaces.some((key) => key === workspace)),
  );
}

export const colleagueRows = (call: Call) =>
  colleagues(call, call.text('dimension') === 'advisor' ? 'advisor' : '')
    .filter((staff) => staff.state !== 'left' || call.flag('includeLeft'))
    .map((staff) => ({
      id: staff.id,
      name: staff.name,
      phone: maskedPhone(staff.phone),
      state: staff.state,
      enabled: isActive(staff),
    }));

export const directoryRoutes: Routes = {
  'GET /api/rbac/staff/by-role': (call) =>
    colleagues(call, call.text('baseRole'))
      .filter(isActive)
      .map(({ id, name }) => ({ id, name })),
};
