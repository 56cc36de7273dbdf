// The staff list: what its filters keep, who may change a row, and how a row reads.
import { joined } from '@/lib/format/text';
import { hasBaseRole, isConfigured, type MaybeAccess } from '@/lib/work/core/permissions';
import { isStoreRole, ROLE_LABEL, roleLabel } from '@/lib/workSession/workspaces';

import { orgPlaceText, staffRegionText } from './texts';
import type { StaffDirectoryEntry, StaffRegionEntry, StaffState } from './types';

/**
 * One choice in the role filter; the key is what StaffFilter.role holds.
 */
interface RoleFilter {
  key: string;
  label: string;
  /** Without it, the filter keeps the staff whose role is the key. */
  matches?: (staff: StaffDirectoryEntry) => boolean;
}

const ofRole = (key: string): RoleFilter => ({ key, label: roleLabel(key) });

/**
 * The order in which the filters are offered. Advisor and coach also keep staff of another role
 * who carry the matching flag, so one person may appear under several filters. The admin filter
 * goes by the isManager flag and leaves out owners.
 */
const ORDERED: readonly RoleFilter[] = [
  { key: '', label: '全部', matches: () => true },
  { ...ofRole('advisor'), matches: ({ role, isAdvisor }) => role === 'advisor' || isAdvisor },
  { ...ofRole('coach'), matches: ({ role, isCoach }) => role === 'coach' || isCoach },
  ...['academic', 'front_desk', 'operations', 'manager', 'finance', 'hr'].map(ofRole),
  { key: 'admin', label: '管理员', matches: ({ role, isManager }) => role !== 'owner' && isManager },
  ofRole('owner'),
];

/** Posts without a place in that order come last. */
export const STAFF_ROLE_FILTERS: readonly RoleFilter[] = [
  ...ORDERED,
  ...Object.keys(ROLE_LABEL)
    .filter((role) => !ORDERED.some(({ key }) => key === role))
    .map(ofRole),
];

export const STAFF_STATE_OPTIONS: Record<StaffState, string> = {
  active: '在职',
  disabled: '已停用',
  left: '已离职',
};

export interface StaffFilter {
  role: string;
  state: StaffState;
  regionId?: number;
  gapsOnly: boolean;
}

/**
 * Numbers for each state, and for the store gaps within the chosen state.
 */
export type StaffCounts = Record<StaffState | 'gaps', number>;

/** The backend has filtered by region already. */
export function filterStaff(list: StaffDirectoryEntry[], { role, state, gapsOnly }: StaffFilter) {
  // A filter without its own test, or a key that is not in the list, compares the role directly.
  const matches = STAFF_ROLE_FILTERS.find(({ key }) => key === role)?.matches;
  const ofRole = list.filter(matches ?? ((staff) => staff.role === role));
  const inState = (wanted: StaffState) => ofRole.filter((staff) => staff.state === wanted);
  // Gaps are looked for in the chosen state, while the three state counts ignore that choice. With
  // two active advisors and a disabled one, of whom one active and the disabled one have gaps, the
  // active view counts 2, 1 and 0 by state, but 1 gap.
  const withGaps = inState(state).filter(({ workspaceStoreGaps }) => workspaceStoreGaps.length > 0);
  const counts: StaffCounts = {
    active: inState('active').length,
    disabled: inState('disabled').length,
    left: inState('left').length,
    gaps: withGaps.length,
  };
  return { rows: gapsOnly ? withGaps : inState(state), counts };
}

/**
 * The parent's name comes first; it is left out if the parent is not among the regions given.
 */
export const regionLabel = ({ name, parentId }: StaffRegionEntry, regions: readonly StaffRegionEntry[]) =>
  joined([regions.find(({ id }) => id === parentId)?.name, name]);

/**
 * Without access nothing is granted. Access that is not configured passes for any key, so the base
 * role checks of the callers decide alone; configured access has to list the key.
 */
const isGranted = (access: MaybeAccess, key: string) =>
  !!access && (!isConfigured(access) || access.permissionKeys.includes(key));

/**
 * Both are needed: the permission, and one of these base roles.
 */
export const mayAddStaff = (access: MaybeAccess) =>
  isGranted(access, 'staff.create') && hasBaseRole(access, 'owner', 'hr', 'manager');

/**
 * An owner may edit any row, their own included. Others may not edit themselves, a row flagged as
 * manager or lead, or anybody outside the store roles.
 */
function isEditable(access: MaybeAccess, { id, role, isManager, isLead }: StaffDirectoryEntry): boolean {
  if (hasBaseRole(access, 'owner')) return true;
  // A store manager's row is open to HR alone, so that managers cannot edit each other; other
  // store roles are open to both.
  const isBeneath =
    isStoreRole(role) && hasBaseRole(access, ...(role === 'manager' ? ['hr'] : ['hr', 'manager']));
  return id !== access?.staffId && !isManager && !isLead && isBeneath;
}

export function staffActions(access: MaybeAccess, staff: StaffDirectoryEntry) {
  // Even an owner is stopped here by a row that has left, or by configured permissions without
  // staff.edit.
  const configure = staff.state !== 'left' && isGranted(access, 'staff.edit') && isEditable(access, staff);
  // Matching a role needs everything that configuring needs, and more: the row is not an owner's,
  // and a manager may not do it.
  return { configure, matchRole: configure && staff.role !== 'owner' && hasBaseRole(access, 'owner', 'hr') };
}

/**
 * The flags are named whatever the role is, so a person may be listed as both coach and sales.
 */
export const contactLine = ({ phone, isCoach, isAdvisor }: StaffDirectoryEntry) =>
  joined([phone, isCoach && '教练', isAdvisor && '销售']);

export function regionLine(staff: StaffDirectoryEntry): string {
  // A missing superior is worth a note for active staff alone, and owners have none above them.
  const lacksSuperior = staff.state === 'active' && staff.role !== 'owner';
  // The prefix for the region appears when the entry has an organisational place. orgPlaceText
  // returns an empty string otherwise, which adds nothing to the template.
  return joined([
    `${orgPlaceText(staff) && '片区 '}${staffRegionText(staff)}`,
    staff.superiorName ? `上级 ${staff.superiorName}` : lacksSuperior && '未设上级',
  ]);
}
