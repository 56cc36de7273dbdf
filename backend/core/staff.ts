import { refuse } from './refusal.ts';
import { ROLES } from './roles.ts';
import { storesOf } from './stores.ts';
import { Table } from './table.ts';

export const PORTAL_OF = {
  owner: 'hq',
  manager: 'store',
  finance: 'hq',
  operations: 'hq',
  hr: 'hq',
  academic: 'store',
  advisor: 'sales',
  coach: 'coach',
} as const;

export type Workspace = keyof typeof PORTAL_OF;
export type Portal = (typeof PORTAL_OF)[Workspace];

export type Role = keyof typeof ROLES;

export const isHeadOfficeRole = (role: Role) => PORTAL_OF[ROLES[role].workspace] === 'hq';

/** One person's post at one business. The member with the same phone may sign in as it. */
export interface Staff {
  id: number;
  businessId: number;
  name: string;
  phone: string;
  avatar: string;
  /** What members read about a coach. */
  intro: string;
  role: Role;
  /** That of the role first. */
  workspaces: [Workspace, ...Workspace[]];
  /** The home store first; null for every store of the business. */
  storeIds: number[] | null;
  /** The store that they last chose to work in. */
  defaultStoreId?: number;
  /** Replaces the rights of the role. */
  templateId: number | null;
  isLead: boolean;
  state: 'active' | 'disabled' | 'left';
}

/** A set of rights that a business configured. */
export interface RoleTemplate {
  id: number;
  businessId: number;
  name: string;
  permissionKeys: string[];
  /** Pages of the web console. */
  menuPaths: string[];
}

export const staffMembers = new Table<Staff>('员工不存在', 501);
export const roleTemplates = new Table<RoleTemplate>('权限角色不存在');

export const isActive = (staff: Staff) => staff.state === 'active';

export const postsOf = (phone: string) =>
  staffMembers.where((staff) => staff.phone === phone && isActive(staff));

/** A person's post at that business, else their first. */
export const staffOf = (person: { phone: string }, businessId?: number): Staff =>
  postsOf(person.phone).find((staff) => businessId === undefined || staff.businessId === businessId) ??
  refuse('员工不存在', 404);

export const portalsOf = (staff: Staff): Portal[] => [
  ...new Set(staff.workspaces.map((key) => PORTAL_OF[key])),
];

export const storeIdsOf = (staff: Staff): number[] =>
  staff.storeIds ?? storesOf(staff.businessId).map((store) => store.id);

/** Whoever holds that post at the store, or else the owner. */
export function activeAt(storeId: number, role: Role): Staff[] {
  const found = staffMembers.where(
    (staff) => staff.role === role && isActive(staff) && storeIdsOf(staff).includes(storeId),
  );
  return found.length > 0 || role === 'owner' ? found : activeAt(storeId, 'owner');
}

/** The workspaces that were granted without a store to work in. */
export const storeGapsOf = (staff: Staff): Workspace[] =>
  storeIdsOf(staff).length > 0 ? [] : staff.workspaces.filter((key) => PORTAL_OF[key] !== 'hq');

/** Empty for nobody. */
export const staffName = (id?: number | null) => staffMembers.get(id ?? 0)?.name ?? '';

export const staffIdOf = (person: { phone: string }) => staffOf(person).id;
