import { refuse } from '../core/refusal.ts';
import { ROLES } from '../core/roles.ts';
import {
  isActive,
  PORTAL_OF,
  roleTemplates,
  staffMembers,
  storeIdsOf,
  type Portal,
  type Role,
  type RoleTemplate,
  type Staff,
  type Workspace,
} from '../core/staff.ts';
import { businesses, stores, type Business, type Store } from '../core/stores.ts';
import { staffSessions } from '../core/tokens.ts';
import type { Call } from './subject.ts';

/** A staff member in one of their workspaces. */
export interface Post {
  staff: Staff;
  business: Business;
  portal: Portal;
  workspace: Workspace;
  /** The role in force: a manager in the sales portal is an advisor there. */
  role: Role;
  template: RoleTemplate | undefined;
}

/** A post, and the stores that a request is made for. */
export interface Acting extends Post {
  /** The chosen store in the store portal; null in the others. */
  store: Store | null;
  /** What lists and figures cover: the stores of the query, else of the header, else all; only ever their own. */
  storeIds: number[];
}

/** Who calls, for routes that are about the person alone: their profile, inbox or payslips. */
export function requireStaffAccount(call: Call): Staff {
  const staff = staffMembers.get(staffSessions.ownerOf(call.bearerToken)?.staffId ?? 0);
  return staff && isActive(staff) ? staff : refuse('登录已过期，请重新登录', 401);
}

/** Looks at no store, so that an app that holds a stale one can still learn which it may choose. */
export function requirePost(call: Call): Post {
  const staff = requireStaffAccount(call);
  const [own] = staff.workspaces;
  const portal = call.header('x-portal') || PORTAL_OF[own];
  const named = call.header('x-role-workspace');
  const workspace =
    staff.workspaces.find((key) => PORTAL_OF[key] === portal && (!named || key === named)) ??
    refuse('无权使用该工作台', 403);
  return {
    staff,
    business: businesses.need(staff.businessId),
    portal: PORTAL_OF[workspace],
    workspace,
    role: workspace === own || staff.role === 'owner' ? staff.role : workspace,
    template: roleTemplates.get(staff.templateId ?? 0),
  };
}

/** For a store that a path, query or body names. */
export const requireStore = ({ staff }: Post, storeId: number): Store =>
  storeIdsOf(staff).includes(storeId) ? stores.need(storeId) : refuse('无权操作该门店', 403);

export function requireStaff(call: Call): Acting {
  const post = requirePost(call);
  const named = (header: string) =>
    call
      .header(header)
      .split(',')
      .filter(Boolean)
      .map((id) => requireStore(post, Number(id)));

  const own = storeIdsOf(post.staff);
  // A filter may name any store: it is cut to their own, even if none is left.
  const asked = [...call.query.ints('stadiumId'), ...call.query.ints('stadiumIds')];
  const filtered = asked.length > 0 ? own.filter((id) => asked.includes(id)) : null;

  if (post.portal === 'store') {
    const store = named('x-stadium-id')[0] ?? requireStore(post, own[0] ?? 0);
    return { ...post, store, storeIds: filtered ?? [store.id] };
  }
  const chosen = post.workspace === 'operations' ? named('x-operations-stadium').map(({ id }) => id) : [];
  return { ...post, store: null, storeIds: filtered ?? (chosen.length > 0 ? chosen : own) };
}

type Standing = Pick<Post, 'role' | 'template'>;

export const grantsOf = ({ role, template }: Standing) => ({
  full: role === 'owner',
  permissionKeys: template?.permissionKeys ?? ROLES[role].keys ?? [],
  apiCodes: template ? [] : [...new Set(ROLES[role].codes)],
});

/**
 * Any one of `keys` counts for configured roles, any one of `codes` for the default ones. Where no key grants looking,
 * a page such as "/trials" takes its place: whoever has it on their menu may look.
 */
export function hasRight(post: Standing, keys: string, ...codes: string[]): boolean {
  const { full, permissionKeys, apiCodes } = grantsOf(post);
  const granted = (code: string) =>
    apiCodes.includes(code) || apiCodes.includes(`${code.split(':')[0]}:access`);
  const named = (key: string) =>
    permissionKeys.includes(key) || !!post.template?.menuPaths.some((path) => path.startsWith(key));
  return full || keys.split(' ').some(named) || codes.some(granted);
}

/** `requireStaff`, for those who hold the right. */
export function requireRight(call: Call, keys: string, ...codes: string[]): Acting {
  const acting = requireStaff(call);
  return hasRight(acting, keys, ...codes) ? acting : refuse('没有操作权限', 403);
}

export const leadsStore = ({ role }: Pick<Post, 'role'>) => role === 'owner' || role === 'manager';
