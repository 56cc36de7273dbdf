import { num, numberOrNull, numbers, strictFlag, text, texts, type Raw } from '@/lib/read/fields';

export type StaffState = 'active' | 'disabled' | 'left';

export interface StaffRegionEntry {
  id: number;
  name: string;
  parentId: number | null;
}

function stateOf(raw: Raw): StaffState {
  const named = (['active', 'disabled', 'left'] as const).find((state) => state === raw.state);
  return named ?? (strictFlag(raw.enabled) ? 'active' : 'disabled');
}

export type StaffDirectoryEntry = ReturnType<typeof parseDirectoryEntry>;

export const parseDirectoryEntry = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  phone: text(raw.phone),
  avatar: text(raw.avatar),
  role: text(raw.role),
  /** The permission template; null for the rights of the role. */
  roleId: numberOrNull(raw.roleId),
  state: stateOf(raw),
  isCoach: strictFlag(raw.isCoach),
  isAdvisor: strictFlag(raw.isAdvisor),
  isManager: strictFlag(raw.isManager),
  isLead: strictFlag(raw.isLead),
  /** Without one, head office has all stores; an empty one means none. */
  stadiumScope: Array.isArray(raw.stadiumScope) ? numbers(raw.stadiumScope) : undefined,
  regionNames: texts(raw.regionNames),
  workspaceStoreGaps: texts(raw.workspaceStoreGaps),
  superiorName: text(raw.superiorName),
  orgArea: text(raw.orgArea),
  orgCampus: text(raw.orgCampus),
  orgStore: text(raw.orgStore),
  orgDepartment: text(raw.orgDepartment),
  orgTitle: text(raw.orgTitle),
});

export interface StaffPlacement {
  role?: string;
  stadiumScope: number[];
}

export interface StaffAccountBody extends StaffPlacement {
  name: string;
  phone?: string;
  password?: string;
}

export type StoreGapPreview = ReturnType<typeof parseStoreGapPreview>;

export const parseStoreGapPreview = (raw: Raw) => ({
  /** The workspaces that the change would leave without a store. */
  added: texts(raw.added),
  /** All workspaces without a store after the change. */
  after: Array.isArray(raw.after) ? texts(raw.after) : undefined,
  message: text(raw.message),
});

export type StaffSaveResult = ReturnType<typeof parseStaffSaveResult>;

export const parseStaffSaveResult = (raw: Raw) => ({
  /** The change waits for approval, and nothing has changed yet. */
  pendingApproval: strictFlag(raw.pendingApproval),
  phoneChanged: strictFlag(raw.phoneChanged),
  passwordReset: strictFlag(raw.passwordReset),
  notices: texts(raw.notices),
});
