/*
 * Gives the staff side its sessions, access records and store lists. A member's app token is
 * exchanged for one staff session per post, and later calls are checked through `requirePost` or
 * `requireStaffAccount`. Staff sessions carry both the member and the staff id, so they can be
 * ended from either side.
 */
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import {
  isActive,
  portalsOf,
  postsOf,
  staffMembers,
  storeGapsOf,
  storeIdsOf,
  type Staff,
} from '../../core/staff.ts';
import { businesses, projectTypeIdOf, storesOf, type Store } from '../../core/stores.ts';
import { memberSessions, staffSessions } from '../../core/tokens.ts';
import {
  grantsOf,
  hasRight,
  requirePost,
  requireStaffAccount,
  requireStore,
  type Post,
} from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';

const OPEN = 1;
const CLOSED = 2;
/** On the wire, the store list of someone without a store is `[0]`. */
const UNASSIGNED = [0];

/**
 * The default store is the chosen one, else the first assigned, else null: with no choice made,
 * `[7, 9]` gives 7 and an empty list gives null.
 */
const placesOf = (staff: Staff) => ({
  staffId: staff.id,
  allowedPortals: portalsOf(staff),
  defaultPortal: portalsOf(staff)[0],
  defaultStadiumId: staff.defaultStoreId ?? staff.storeIds?.[0] ?? null,
});

/**
 * Opens a new staff session on every call, so each exchange hands out fresh tokens.
 */
function openAccount(memberId: number, staff: Staff) {
  const { accessToken, refreshToken } = staffSessions.open({ memberId, staffId: staff.id });
  return {
    ...placesOf(staff),
    businessId: staff.businessId,
    businessName: businesses.need(staff.businessId).name,
    role: staff.role,
    allowedWorkspaces: staff.workspaces,
    accessToken,
    refreshToken,
  };
}

/**
 * `stadiumIds` has three cases: an empty list goes out as `[0]`, a filled one as it is, and a
 * missing or null one as undefined, which JSON leaves out.
 */
function accessRecord(post: Post) {
  const { staff, role, template } = post;
  const grants = grantsOf(post);
  // Without this right the list of stores to publish for is empty, whatever stores the person has.
  const publishes = hasRight(post, 'tournaments.create', 'tournament:tournament:create');
  return {
    ...placesOf(staff),
    ...grants,
    baseRole: staff.role,
    effectiveRole: role,
    roleName: template?.name,
    permissionMode: template ? 'configured' : 'default',
    menuFull: grants.full,
    menus: template?.menuPaths.map((path) => ({ path })) ?? [],
    isLead: staff.isLead,
    isManager: role === 'owner' || role === 'manager',
    workspaceProfile: post.workspace,
    stadiumIds: staff.storeIds?.length === 0 ? UNASSIGNED : (staff.storeIds ?? undefined),
    workspaceStoreGaps: storeGapsOf(staff),
    tournamentPublishStadiumIds: publishes ? storeIdsOf(staff) : [],
  };
}

/** No store here sells cards of privileges, category 9. */
const CARD_CATEGORIES = [1, 2, 3, 10];

const stadiumRow = (store: Store) => ({
  id: store.id,
  name: store.name,
  status: store.closed ? CLOSED : OPEN,
  regionId: store.regionId,
  projectTypeId: projectTypeIdOf(store),
});

export const routes: Routes = {
  'POST /api/auth/app-exchange'(call) {
    // A token without an owner is looked up as id 0; when no member is found the answer is 401.
    const member =
      members.get(memberSessions.ownerOf(call.text('token')) ?? 0) ?? refuse('登录已过期，请重新登录', 401);
    // Posts are matched by the member's phone number. Someone with no post gets an empty list, not
    // a refusal.
    return { merchantAccounts: postsOf(member.phone).map((staff) => openAccount(member.id, staff)) };
  },

  'POST /api/auth/refresh'(call) {
    const pair = staffSessions.refresh(call.text('refreshToken'));
    // A valid refresh token is not enough: staff who are no longer active get 401 here.
    if (!pair || !isActive(staffMembers.need(pair.owner.staffId))) refuse('登录已过期，请重新登录', 401);
    return { accessToken: pair.accessToken, refreshToken: pair.refreshToken };
  },

  'POST /api/auth/logout': (call) =>
    staffSessions.revoke((pair) => pair.refreshToken === call.text('refreshToken')),

  'GET /api/rbac/my-access': (call) => accessRecord(requirePost(call)),

  'PUT /api/rbac/my-default-stadium'(call) {
    const post = requirePost(call);
    // The store passes through `requireStore` first, so a refusal there leaves the old default in
    // place.
    post.staff.defaultStoreId = requireStore(post, call.int('stadiumId')).id;
  },

  'GET /api/staff/me'(call) {
    const { id, name, avatar, phone } = requireStaffAccount(call);
    return { id, name, avatar, phone };
  },

  'GET /api/stadiums'(call) {
    const { business, role } = requirePost(call);
    // `hr` holds a post but is turned away by role, before any store is read.
    if (role === 'hr') refuse('没有操作权限', 403);
    return storesOf(business.id).map((store) => ({ ...stadiumRow(store), cardCategories: CARD_CATEGORIES }));
  },

  'GET /api/staff/stadium-options': (call) => storesOf(requireStaffAccount(call).businessId).map(stadiumRow),
};
