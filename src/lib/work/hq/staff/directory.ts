// The staff list: what its filters keep, who may change a row, and how a row reads.
import { joined } from '@/lib/format/text';
import { hasBaseRole, isConfigured, type MaybeAccess } from '@/lib/work/core/permissions';

import { orgPlaceText, staffRegionText } from './texts';
import type { StaffDirectoryEntry, StaffRegionEntry, StaffState } from './types';

interface RoleFilter {
  key: string;
  label: string;
  /** Else those whose role is the key. */
  matches?: (staff: StaffDirectoryEntry) => boolean;
}

export const STAFF_ROLE_FILTERS: readonly RoleFilter[] = [
  { key: '', label: '全部', matches: () => true },
  { key: 'advisor', label: '销售', matches: ({ role, isAdvisor }) => role === 'advisor' || isAdvisor },
  { key: 'coach', label: '教练', matches: ({ role, isCoach }) => role === 'coach' || isCoach },
  { key: 'academic', label: '教务' },
  { key: 'front_desk', label: '前台' },
  { key: 'operations', label: '运营' },
  { key: 'manager', label: '店长' },
  { key: 'finance', label: '财务' },
  { key: 'hr', label: '人事' },
  { key: 'admin', label: '管理员', matches: ({ role, isManager }) => role !== 'owner' && isManager },
  { key: 'owner', label: '超级管理员' },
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

export type StaffCounts = Record<StaffState | 'gaps', number>;

/** The region is the backend's to filter by. */
export function filterStaff(list: StaffDirectoryEntry[], { role, state, gapsOnly }: StaffFilter) {
  const matches = STAFF_ROLE_FILTERS.find(({ key }) => key === role)?.matches;
  const ofRole = list.filter(matches ?? ((staff) => staff.role === role));
  const inState = (wanted: StaffState) => ofRole.filter((staff) => staff.state === wanted);
  const withGaps = inState(state).filter(({ workspaceStoreGaps }) => workspaceStoreGaps.length > 0);
  const counts: StaffCounts = {
    active: inState('active').length,
    disabled: inState('disabled').length,
    left: inState('left').length,
    gaps: withGaps.length,
  };
  return { rows: gapsOnly ? withGaps : inState(state), counts };
}

export const regionLabel = ({ name, parentId }: StaffRegionEntry, regions: readonly StaffRegionEntry[]) =>
  joined([regions.find(({ id }) => id === parentId)?.name, name]);

const isGranted = (access: MaybeAccess, key: string) =>
  !!access && (!isConfigured(access) || access.permissionKeys.includes(key));

export const mayAddStaff = (access: MaybeAccess) =>
  isGranted(access, 'staff.create') && hasBaseRole(access, 'owner', 'hr', 'manager');

const STORE_ROLES = ['coach', 'advisor', 'academic', 'front_desk'];

const BENEATH: Record<string, string[]> = { hr: [...STORE_ROLES, 'manager'], manager: STORE_ROLES };

function isEditable(access: MaybeAccess, { id, role, isManager, isLead }: StaffDirectoryEntry): boolean {
  if (hasBaseRole(access, 'owner')) return true;
  return id !== access?.staffId && !isManager && !isLead && !!BENEATH[access?.baseRole ?? '']?.includes(role);
}

export function staffActions(access: MaybeAccess, staff: StaffDirectoryEntry) {
  const configure = staff.state !== 'left' && isGranted(access, 'staff.edit') && isEditable(access, staff);
  return { configure, matchRole: configure && staff.role !== 'owner' && hasBaseRole(access, 'owner', 'hr') };
}

export const contactLine = ({ phone, isCoach, isAdvisor }: StaffDirectoryEntry) =>
  joined([phone, isCoach && '教练', isAdvisor && '销售']);

export function regionLine(staff: StaffDirectoryEntry): string {
  const lacksSuperior = staff.state === 'active' && staff.role !== 'owner';
  return joined([
    `${orgPlaceText(staff) && '片区 '}${staffRegionText(staff)}`,
    staff.superiorName ? `上级 ${staff.superiorName}` : lacksSuperior && '未设上级',
  ]);
}
