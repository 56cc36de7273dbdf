// What staff may do to a member or to one of their cards, and who may.
import {
  canWorkAction,
  holdsAnyCode,
  type ApiCode,
  type MaybeAccess,
  type PermissionKey,
} from '@/lib/work/core/permissions';
import type { WorkAccess } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';

/**
 * The source of `MemberOpKey` and of the order in which operations are offered. A key added here
 * won't compile until `MEMBER_OPS` describes it.
 */
export const MEMBER_OP_GROUPS = [
  ['update-member'],
  ['change-phone'],
  ['extension', 'paid_extension', 'limit', 'statistics'],
  ['stop-card', 'transfer', 'refund', 'cancellation', 'leveling'],
] as const;

export type MemberOpKey = (typeof MEMBER_OP_GROUPS)[number][number];

export interface MemberOp {
  key: MemberOpKey;
  label: string;
  title: string;
  hint: string;
  needsCard: boolean;
  /** The statuses of the cards that it may be filed on. */
  statuses: readonly number[];
  /** It takes effect at once, without a review. */
  instant?: boolean;
  /** Its card picker shows each card's status. */
  showStatus?: boolean;
  /**
   * One of these keys or one of the `apiCodes` is enough; they are alternatives, not a list of
   * things all needed.
   */
  permissionKeys: readonly PermissionKey[];
  apiCodes: readonly ApiCode[];
}

/**
 * The title starts out equal to the label; an entry that wants another sets it after the spread.
 */
const named = (key: MemberOpKey, label: string, hint: string) => ({ key, label, title: label, hint });

/**
 * With no statuses, these operations never come out of `cardOpsForStatus`.
 */
const ON_MEMBER = {
  needsCard: false,
  statuses: [],
  permissionKeys: ['members.member_profile_edit'],
  apiCodes: ['member:profile:edit'],
};

/**
 * The operation's own codes stand beside the general `card:operation:apply`, so staff who hold
 * either may file it.
 */
const onCard = (statuses: number[], ...ownCodes: ApiCode[]) => ({
  needsCard: true,
  statuses,
  permissionKeys: ['card_operations.create'],
  apiCodes: [...ownCodes, 'card:operation:apply'],
});

/**
 * Later properties win, so what an entry sets after its spreads replaces the shared value.
 * `stop-card` swaps both the keys and the codes this way, and the general right to file card
 * operations doesn't extend to it. Moving a spread below such a line would undo the override.
 */
export const MEMBER_OPS: Record<MemberOpKey, MemberOp> = {
  'update-member': {
    ...named('update-member', '修改会员信息', '改姓名、归属、详细资料和家长信息'),
    ...ON_MEMBER,
    instant: true,
  },
  'change-phone': {
    ...named('change-phone', '修改手机号码', '填写新手机号和原因；新号码已被占用时可合并账号'),
    ...ON_MEMBER,
  },
  extension: {
    ...named('extension', '储值卡延期', '直接改过期时间，不扣卡内权益'),
    ...onCard([2, 5], 'card:extension'),
  },
  paid_extension: {
    ...named('paid_extension', '付费延期', '按天数延期，可用免费额度或扣本卡储值'),
    ...onCard([2, 5], 'card:extension'),
  },
  limit: {
    ...named('limit', '储值卡限定', '改可用门店、每日 / 每周可用次数'),
    ...onCard([2, 4]),
    title: '卡限定',
  },
  statistics: {
    ...named('statistics', '修改统计', '调整卡的责任归属和业绩归属'),
    ...onCard([2, 4]),
  },
  'stop-card': {
    ...named('stop-card', '停卡/恢复', '停用后有效期冻结，恢复时可选启用方式'),
    ...onCard([2, 4]),
    instant: true,
    showStatus: true,
    permissionKeys: ['member_cards.card_freeze'],
    apiCodes: ['card:freeze'],
  },
  transfer: {
    ...named('transfer', '转卡', '把卡内权益转成另一种卡，可转给自己或他人'),
    ...onCard([2, 4], 'card:transfer'),
  },
  refund: {
    ...named('refund', '退卡', '按剩余量折算可退价值，填写实际退款'),
    ...onCard([2, 4], 'card:refund'),
  },
  cancellation: {
    ...named('cancellation', '卡注销', '未使用过的卡作废，线上支付的卡请走退卡'),
    ...onCard([2, 4], 'card:cancel'),
    showStatus: true,
  },
  leveling: {
    ...named('leveling', '调平', '修正剩余金额、购买量、剩余购买量'),
    ...onCard([2, 3, 4]),
    title: '卡调平',
  },
};

/**
 * Narrows a value of unknown type, such as the `type` that `memberOpHref` writes into a route. It
 * compares with `some` because `includes` on the typed keys would not accept an unknown.
 */
export const isMemberOpKey = (value: unknown): value is MemberOpKey =>
  MEMBER_OP_GROUPS.flat().some((key) => key === value);

const leadsStore = ({ effectiveRole }: WorkAccess) =>
  effectiveRole === 'owner' || effectiveRole === 'manager';

/**
 * Full access, or the role of owner or manager, stands in for the separate keys and codes of the
 * operations.
 */
const isInCharge = (access: WorkAccess) => access.full || leadsStore(access);

const isOffice = (portal: Portal | null) => portal === 'store' || portal === 'hq';

/** Unlike `canWorkAction`, it takes a key or a code whatever the permission mode. */
export function canMemberOp(access: MaybeAccess, portal: Portal | null, key: MemberOpKey): boolean {
  // The coach portal is refused before any right is looked at, so even full access opens nothing
  // there.
  if (!access || portal === 'coach') return false;
  const { permissionKeys, apiCodes } = MEMBER_OPS[key];
  return (
    isInCharge(access) ||
    permissionKeys.some((granting) => access.permissionKeys.includes(granting)) ||
    holdsAnyCode(access, apiCodes)
  );
}

/**
 * Needs the store or hq portal on top of the right: somebody with full access may file operations
 * in the sales portal but not review them.
 */
export const canReviewMemberOp = (access: MaybeAccess, portal: Portal | null) =>
  !!access &&
  isOffice(portal) &&
  (isInCharge(access) ||
    access.permissionKeys.includes('card_operations.card_operation_review') ||
    access.apiCodes.includes('card:operation:review'));

/**
 * Groups left without an operation are dropped, so an index in the result need not match one in
 * `MEMBER_OP_GROUPS`.
 */
export const visibleMemberOpGroups = (access: MaybeAccess, portal: Portal | null): MemberOp[][] =>
  MEMBER_OP_GROUPS.map((keys) =>
    keys.filter((key) => canMemberOp(access, portal, key)).map((key) => MEMBER_OPS[key]),
  ).filter((group) => group.length > 0);

/**
 * Goes by the card's status alone and not by rights, so a caller has to combine it with
 * `canMemberOp`. Status 3 gives only `leveling`, and status 5 only the two extensions.
 */
export const cardOpsForStatus = (status: number) =>
  MEMBER_OP_GROUPS.flat()
    .map((key) => MEMBER_OPS[key])
    .filter(({ statuses }) => statuses.includes(status));

/**
 * Joined for use as a request parameter: '2,5' for `extension`, and an empty string for operations
 * on the member.
 */
export const cardStatusParam = (key: MemberOpKey) => MEMBER_OPS[key].statuses.join();

/** What a member's file offers. */
export const memberRights = (access: MaybeAccess, portal: Portal | null) => ({
  edit: canMemberOp(access, portal, 'update-member'),
  editProfile: canWorkAction(access, 'members.member_profile_edit', ['member:profile:edit']),
  follow: canWorkAction(access, 'members.crm_follow_create', ['crm:follow:create']),
  remove: isOffice(portal) && canWorkAction(access, 'members.member_delete', ['member:delete']),
  assign: isOffice(portal) && !!access && isInCharge(access),
  recordLinks: isOffice(portal),
  otherStores: portal === 'store' && !!access && access.workspaceProfile !== 'academic' && leadsStore(access),
});
