// Host numbers and their extensions.

import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers } from '../../core/staff.ts';
import { hasRight, requireRight, requireStaff, requireStore, type Acting } from '../../http/rights.ts';
import type { Input } from '../../http/Input.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { extensions, hosts, is400, TEL_STATUS, type Extension, type Host } from './records.ts';
import { extensionToWire, hostToWire } from './wire.ts';

const MOST_USERS = 5;
const MOST_WEIGHT = 10;
const HIGHEST_EXT = 10_000;

/**
 * The same right under its two names, in the order in which `requireRight` and `hasRight` take
 * them. For `edit` they are ccc_extensions.ccc_extension_edit and ccc:extension:edit.
 */
const rightTo = (action: string) =>
  [`ccc_extensions.ccc_extension_${action}`, `ccc:extension:${action}`] as const;

/**
 * The right alone is not enough: extensions are kept from the head office or store portal only.
 */
function requireKeeper(call: Call, action: 'create' | 'edit' | 'delete'): Acting {
  const acting = requireRight(call, ...rightTo(action));
  return acting.portal === 'hq' || acting.portal === 'store'
    ? acting
    : refuse('请在门店或企业后台管理分机', 403);
}

const inScope =
  ({ storeIds }: Acting) =>
  ({ storeId }: Host | Extension) =>
    storeIds.includes(storeId);

/**
 * Extensions of a 400 number may be changed from the head office portal alone.
 */
function requireManageable(acting: Acting, host: Host): Host {
  return is400(host) && acting.portal !== 'hq' ? refuse('400 号码的分机请到企业后台修改', 403) : host;
}

/**
 * Scope is judged by the extension's own store. Its host is then fetched without that limit,
 * because the two carry separate store ids.
 */
function requireExtension(acting: Acting, id: number): Extension {
  const extension = extensions.need(id, inScope(acting));
  requireManageable(acting, hosts.need(extension.hostId));
  return extension;
}

/** Somebody who has left the staff may stay where they are `held`, but cannot be chosen anew. */
function answerer({ business }: Acting, id: number, held: (number | null | undefined)[]): number {
  const staff = staffMembers.get(id);
  // Comes before the exception for `held`, so staff of another business, or unknown ids, are
  // refused in either case.
  if (staff?.businessId !== business.id) refuse('员工不存在');
  // With `held` of [12], staff member 12 may stay after leaving; with an empty list the same id is
  // refused.
  return isActive(staff) || held.includes(id) ? id : refuse('该员工已停用或离职，不能接听电话');
}

/**
 * `??` rather than `||`, so that a status of 0 would not be mistaken for a missing one.
 */
const statusIn = (input: Input, name: string) =>
  Object.values(TEL_STATUS).find((status) => status === input.int(name)) ?? refuse('请选择状态');

function hostIn(call: Call, acting: Acting, saved?: Extension): Host {
  const current = saved && hosts.need(saved.hostId);
  // A missing or unchanged `numberId` keeps the host before the later checks, so an extension can
  // still be edited after its host was switched off.
  if (current && call.int('numberId', current.id) === current.id) return current;
  const host = requireManageable(acting, hosts.need(call.int('numberId'), inScope(acting)));
  // Moving to another host is refused within a single store, and whenever either host is a 400
  // number.
  if (current && (acting.store || is400(current) || is400(host))) refuse('这个分机不能更换主机');
  return host.status === TEL_STATUS.off ? refuse('该主机号码已停用') : host;
}

/**
 * What counts as a key depends on the host: `ivrKey` for a 400 number, `ext` for others. A saved
 * key is kept on a 400 number, for callers in a single store, and when no `ext` is sent.
 */
function keyIn(call: Call, acting: Acting, host: Host, saved?: Extension): number {
  if (saved && (is400(host) || acting.store || !call.has('ext'))) return saved.key;
  if (is400(host)) {
    // The text is tested because a leading zero would be lost in a number: 12 passes, 012 does
    // not.
    return /^[1-9]\d{0,8}$/.test(call.text('ivrKey'))
      ? call.int('ivrKey')
      : refuse('按键号须为正整数，且不能以 0 开头');
  }
  // Digits only, which rules out signs and decimals; 0 and 10000 are both accepted.
  return /^\d+$/.test(call.text('ext')) && call.int('ext') <= HIGHEST_EXT
    ? call.int('ext')
    : refuse('请选择分机号');
}

/**
 * Those already on the extension count as held, so a list naming someone who has left can be saved
 * again.
 */
function usersIn(call: Call, acting: Acting, saved?: Extension): Extension['users'] {
  const rows = call.records('userList');
  if (rows.length > MOST_USERS) refuse(`用户数量过多，最多 ${MOST_USERS} 人`);
  return rows.map((row) => {
    const weight = row.int('weights');
    if (weight < 1 || weight > MOST_WEIGHT) refuse(`用户权重须为 1 到 ${MOST_WEIGHT}`);
    return {
      staffId: answerer(acting, row.int('userId'), saved?.users.map(({ staffId }) => staffId) ?? []),
      weight,
    };
  });
}

/**
 * Builds the whole record for both creating and editing. The host is settled first, since the key,
 * the required fields and the users depend on its kind. `agents` is left out, so an edit does not
 * supply it and creation adds an empty list.
 */
function extensionIn(call: Call, acting: Acting, saved?: Extension): Omit<Extension, 'id' | 'agents'> {
  const host = hostIn(call, acting, saved);
  const key = keyIn(call, acting, host, saved);
  const name = call.text('extName').trim();
  const remark = call.text('remark').trim();
  if (is400(host) && !name) refuse('请输入分机名称');
  if (!is400(host) && !call.has('userId')) refuse('请输入默认用户');
  if (!is400(host) && !remark) refuse('请输入备注');
  // Keys are unique per host, whichever store the other extension belongs to. `other !== saved`
  // lets an extension keep its own key.
  if (extensions.find((other) => other !== saved && other.hostId === host.id && other.key === key)) {
    refuse(`该主机下已有${is400(host) ? '按键' : '分机'} ${key}`, 409);
  }
  // Callers in a single store get that store whatever `stadiumId` says. A 400 key takes its name
  // from the request and has no user list; other extensions keep their saved name.
  return {
    hostId: host.id,
    storeId: (acting.store ?? requireStore(acting, call.int('stadiumId'))).id,
    key,
    name: is400(host) ? name : (saved?.name ?? ''),
    remark,
    status: statusIn(call, 'status'),
    staffId: call.has('userId') ? answerer(acting, call.int('userId'), [saved?.staffId]) : null,
    users: is400(host) ? [] : usersIn(call, acting, saved),
  };
}

/** The editor of extensions reads both lists, so its rights open them too. */
function requireReader(call: Call, key: string, code: string): Acting {
  const acting = requireStaff(call);
  const edits = hasRight(acting, ...rightTo('create')) || hasRight(acting, ...rightTo('edit'));
  return edits ? acting : requireRight(call, key, code);
}

export const lineRoutes: Routes = {
  'GET /api/ccc/numbers': (call) =>
    hosts.where(inScope(requireReader(call, 'ccc_numbers.view', 'ccc:number:view'))).map(hostToWire),

  'PATCH /api/ccc/numbers/:id'(call) {
    const acting = requireRight(call, 'ccc_numbers.ccc_number_edit', 'ccc:number:edit');
    // Checked besides the right, so a store manager holding it is still refused here.
    if (acting.portal !== 'hq') refuse('主机号码请到企业后台修改', 403);
    const host = hosts.need(call.int('id'), inScope(acting));
    // The values are worked out before `update` is called, so a refusal in any of them leaves the
    // host as it was.
    hosts.update(host, {
      remark: call.text('telRemark').trim() || refuse('请输入备注'),
      storeId: requireStore(acting, call.int('stadiumId')).id,
      staffId: answerer(acting, call.int('userId'), [host.staffId]),
      status: statusIn(call, 'telStatus'),
    });
    return hostToWire(host);
  },

  'GET /api/ccc/extensions'(call) {
    // An empty keyword finds all, as any text includes it. A longer one may run across number and
    // extension: 018 转 1 finds 01085962018 转 1.
    const keyword = call.text('keyword').trim();
    // Short keywords are not searched in the hosts' numbers, nearly all of which would contain them.
    const matches = ({ ext, number, extName }: ReturnType<typeof extensionToWire>) =>
      [ext, extName, keyword.length > 2 ? `${number} 转 ${ext}` : ''].some((text) => text.includes(keyword));
    return extensions
      .where(inScope(requireReader(call, 'ccc_extensions.view', 'ccc:extension:view')))
      .map(extensionToWire)
      .filter(matches);
  },

  'POST /api/ccc/extensions': (call) =>
    extensionToWire(extensions.add({ ...extensionIn(call, requireKeeper(call, 'create')), agents: [] })),

  'PATCH /api/ccc/extensions/:id'(call) {
    const acting = requireKeeper(call, 'edit');
    // Reach is checked on the saved extension before the new values are read. `saved` is then
    // passed on, so that its host, key and staff can be kept.
    const saved = requireExtension(acting, call.int('id'));
    return extensionToWire(extensions.update(saved, extensionIn(call, acting, saved)));
  },

  'DELETE /api/ccc/extensions/:id'(call) {
    const { id } = requireExtension(requireKeeper(call, 'delete'), call.int('id'));
    extensions.remove(id);
    return { id };
  },
};
