/*
 * Serves the staff screens of head office: the directory, the role options, and the creation and
 * change of accounts. A handler first settles who is acting, then reads the input through the
 * helpers here, and refuses bad input before it writes. A write ends in one of two ways: directly
 * through openAccount or changeAccount, or, when needsOwner says so, as a request that answers
 * with pendingApproval and leaves the account alone.
 */
import { refuse } from '../../../core/refusal.ts';
import {
  isActive,
  isHeadOfficeRole,
  staffMembers,
  storeGapsOf,
  type Role,
  type Staff,
  type Workspace,
} from '../../../core/staff.ts';
import { regions } from '../../../core/stores.ts';
import { listPage } from '../../../http/paging.ts';
import { requireRight, requireStore, type Acting } from '../../../http/rights.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { strongPassword } from '../../../services/session/passwords.ts';
import { colleagueRows } from '../../core/directory.ts';
import { changeAccount, openAccount, withChanges } from './accounts.ts';
import { placeOf, regionIdsOf } from './place.ts';
import {
  checkMayChange,
  givenRole,
  holdsManagementPost,
  knows,
  needsOwner,
  requireAdministrator,
  templatesFor,
} from './policy.ts';
import { requestAccount, requestChange } from './requests.ts';

/**
 * A workspace that can lack a store needs its name here, because storeGaps joins an absent one as
 * empty text.
 */
const STORE_WORKSPACES: Partial<Record<Workspace, string>> = {
  manager: '店长工作台',
  academic: '教务工作台',
  advisor: '销售工作台',
  coach: '教练工作台',
};

/**
 * The coach and advisor flags skip the first workspace, so they tell only of further ones. Null
 * stores become undefined, which JSON leaves out.
 */
const entryWire = (staff: Staff) => ({
  id: staff.id,
  name: staff.name,
  phone: staff.phone,
  avatar: staff.avatar,
  role: staff.role,
  roleId: staff.templateId,
  state: staff.state,
  enabled: isActive(staff),
  isCoach: staff.workspaces.slice(1).includes('coach'),
  isAdvisor: staff.workspaces.slice(1).includes('advisor'),
  isManager: holdsManagementPost(staff),
  isLead: staff.isLead,
  stadiumScope: staff.storeIds ?? undefined,
  workspaceStoreGaps: storeGapsOf(staff),
  ...placeOf(staff),
});

function directoryPage(call: Call) {
  const acting = requireRight(call, '/staff', 'staff:staff:view');
  const state = call.text('state', 'active');
  const regionId = call.int('regionId');
  // The state `all` lifts the filter on state, and a regionId of 0 lifts the one on region.
  const found = staffMembers
    .where((staff) => knows(acting, staff) && (state === 'all' || staff.state === state))
    .filter((staff) => !regionId || regionIdsOf(staff).includes(regionId));
  return {
    ...listPage(call, found, entryWire),
    regions: regions
      .where(({ businessId }) => businessId === acting.business.id)
      .map(({ id, name }) => ({ id, name })),
  };
}

function requireChangeable(call: Call): { acting: Acting; staff: Staff } {
  const acting = requireAdministrator(call, 'staff.edit');
  // Someone outside the caller's view is refused as not existing, before checkMayChange can reveal
  // anything about them.
  const staff = staffMembers.need(call.int('id'), (one) => knows(acting, one));
  checkMayChange(acting, staff);
  return { acting, staff };
}

/** Administrators can give or take only stores that are their own. */
function readStores(call: Call, acting: Acting, role: Role, held: number[] = []): number[] | null {
  if (role === 'owner') return null;
  // Duplicates and ids of zero or below drop out here, so they neither reach the account nor count
  // as a choice.
  const chosen = [...new Set(call.ints('stadiumScope'))].filter((id) => id > 0);
  // Stores that stay as they were need no right. With 1 and 2 held and 2 and 3 chosen, only 1
  // (taken) and 3 (given) are checked.
  for (const id of new Set(chosen).symmetricDifference(new Set(held))) requireStore(acting, id);
  // No choice means all stores for a head office role. For a store role it stays an empty list,
  // which creation refuses and a change meets in storeGaps.
  return chosen.length === 0 && isHeadOfficeRole(role) ? null : chosen;
}

function readPlacement(call: Call, acting: Acting, staff: Staff) {
  const asked = call.text('role', staff.role);
  // The owner's role can be neither given nor taken away here, yet sending an unchanged role
  // passes.
  if (asked !== staff.role && (asked === 'owner' || staff.role === 'owner')) {
    refuse('超级管理员的岗位不能在这里变更', 403);
  }
  // An unchanged role skips givenRole, so other fields can be saved without the right to give that
  // role.
  const role = asked === staff.role ? staff.role : givenRole(acting, asked);
  return { role, storeIds: readStores(call, acting, role, staff.storeIds ?? []) };
}

function storeGaps(staff: Staff, placement: Pick<Staff, 'role' | 'storeIds'>) {
  const after = storeGapsOf(withChanges(staff, placement));
  // Only gaps that the change itself opens count. Someone who already lacked a store for a
  // workspace can still be saved.
  const added = after.filter((key) => !storeGapsOf(staff).includes(key));
  const names = added.map((key) => STORE_WORKSPACES[key]).join('、');
  // Without new gaps `names` is an empty text and so is `message`, which is why PATCH can test it
  // as a condition.
  return { added, after, message: names && `保存后${names}将没有门店，请至少选择一家负责门店` };
}

const readName = (call: Call) => call.text('name').trim().slice(0, 30) || refuse('请填写姓名');

// A password that an administrator sets serves the web console only. The stand-in has none, so it keeps none.
export const routes: Routes = {
  'GET /api/staff': (call) => (call.has('page') ? directoryPage(call) : colleagueRows(call)),

  'GET /api/staff/role-options': (call) =>
    templatesFor(requireAdministrator(call, 'staff.edit')).map(({ id, name }) => ({ id, name })),

  'POST /api/staff'(call) {
    const acting = requireAdministrator(call, 'staff.create');
    const role = givenRole(acting, call.text('role'));
    const storeIds = readStores(call, acting, role);
    // Null, meaning all stores, passes; only a store role can arrive here with an empty list.
    if (storeIds?.length === 0) refuse('请为门店岗位选择负责门店');
    strongPassword(call.text('password'));
    const phone = call.text('phone').trim();
    const account = { businessId: acting.business.id, name: readName(call), phone, role, storeIds };
    // By now every field has been read and checked, so a refusal above leaves neither an account
    // nor a request behind.
    if (!needsOwner(acting, role)) return { id: openAccount(account).id };
    requestAccount(acting.staff, account);
    return { pendingApproval: true };
  },

  'PATCH /api/staff/:id'(call) {
    const { acting, staff } = requireChangeable(call);
    const placement = readPlacement(call, acting, staff);
    const { message } = storeGaps(staff, placement);
    if (message) refuse(message);
    const passwordReset = call.has('password');
    if (passwordReset) strongPassword(call.text('password'));
    // A blank phone keeps the present one, whereas a blank name is refused by readName.
    const changes = { ...placement, name: readName(call), phone: call.text('phone').trim() || staff.phone };
    // Both the present and the future role are weighed, so a move into or out of a role can each
    // call for the owner.
    if (needsOwner(acting, staff.role, placement.role)) {
      // False when the request would contain no difference, in which case nothing is filed.
      return { pendingApproval: requestChange(acting.staff, staff, changes, passwordReset) };
    }
    // Compared before the change, since afterwards `staff` could already hold the new phone.
    const phoneChanged = changes.phone !== staff.phone;
    changeAccount(staff, changes);
    return { phoneChanged, passwordReset };
  },

  'POST /api/staff/:id/workspace-store-gaps'(call) {
    const { acting, staff } = requireChangeable(call);
    return storeGaps(staff, readPlacement(call, acting, staff));
  },

  'POST /api/staff/:id/role'(call) {
    const { acting, staff } = requireChangeable(call);
    const offered = templatesFor(acting).map(({ id }) => id);
    const templateId = call.has('roleId') ? call.int('roleId') : null;
    if (staff.role === 'owner') refuse('超级管理员拥有全部权限，无需匹配');
    // Null clears the template and needs no offer; an id must be among those that templatesFor
    // gives this caller.
    if (templateId !== null && !offered.includes(templateId)) refuse('无权匹配该权限模板', 403);
    if (needsOwner(acting, staff.role)) {
      return { pendingApproval: requestChange(acting.staff, staff, { templateId }) };
    }
    changeAccount(staff, { templateId });
    return {};
  },
};
