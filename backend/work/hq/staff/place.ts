// Where somebody stands in the organisation. It follows from their role and home store.

import { ROLES } from '../../../core/roles.ts';
import { isActive, isHeadOfficeRole, staffMembers, type Staff } from '../../../core/staff.ts';
import { regions, stores } from '../../../core/stores.ts';

/** At a store its manager; at head office the lead of the department; above those the owner. */
export function superiorOf(staff: Staff): Staff | undefined {
  // Looks only among active colleagues of the same business and never returns the person
  // themselves.
  const colleague = (test: (other: Staff) => unknown) =>
    staffMembers.find(
      (other) => other.businessId === staff.businessId && other !== staff && isActive(other) && test(other),
    );
  const owner = () => colleague(({ role }) => role === 'owner');
  if (staff.role === 'owner') return undefined;
  if (staff.role === 'manager') return owner();
  if (isHeadOfficeRole(staff.role)) {
    // A lead, or a department without an active lead, falls through to the owner.
    return (!staff.isLead && colleague(({ role, isLead }) => isLead && role === staff.role)) || owner();
  }
  const homeId = staff.storeIds?.[0];
  // Someone outside head office without a store has no superior, not even the owner.
  if (homeId === undefined) return undefined;
  // The first store counts as home. If it has no active manager, the owner takes the place.
  return colleague(({ role, storeIds }) => role === 'manager' && storeIds?.includes(homeId)) ?? owner();
}

/**
 * Two stores in one region give its id once, and a store without a region adds nothing.
 */
export const regionIdsOf = ({ storeIds }: Staff): number[] => [
  ...new Set(storeIds?.flatMap((id) => stores.need(id).regionId ?? [])),
];

export function placeOf(staff: Staff) {
  // The defaults build on each other from left to right: leadTitle falls back to title, and title
  // to name.
  const { name, department, title = name, leadTitle = title } = ROLES[staff.role];
  const atHeadOffice = isHeadOfficeRole(staff.role);
  const home = atHeadOffice ? undefined : stores.get(staff.storeIds?.[0] ?? 0);
  return {
    orgArea: atHeadOffice ? '总部' : home?.city,
    orgCampus: home?.district,
    orgStore: home?.name,
    orgDepartment: department,
    orgTitle: staff.isLead ? leadTitle : title,
    regionNames: regionIdsOf(staff).map((id) => regions.need(id).name),
    superiorName: superiorOf(staff)?.name,
  };
}
