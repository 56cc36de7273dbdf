import type { WorkAccess } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';

/** "area.action": how a role that the business configured names a right. */
export type PermissionKey = string;

/** "domain:resource:action": how the default roles name it. "domain:access" grants a whole domain. */
export type ApiCode = string;

export type AccessRule = readonly [PermissionKey, readonly ApiCode[]];

/** Missing while it loads, and then it grants nothing. */
export type MaybeAccess = WorkAccess | null | undefined;

export const isConfigured = (access: WorkAccess) => access.permissionMode === 'configured';

export const holdsAnyCode = ({ apiCodes: held }: WorkAccess, apiCodes: readonly ApiCode[]) =>
  apiCodes.some((code) => held.includes(code) || held.includes(`${code.split(':')[0]}:access`));

export function canWorkAction(
  access: MaybeAccess,
  permissionKey: PermissionKey,
  apiCodes: readonly ApiCode[] = [],
): boolean {
  if (!access) return false;
  if (access.full) return true;
  return isConfigured(access)
    ? access.permissionKeys.includes(permissionKey)
    : holdsAnyCode(access, apiCodes);
}

/** Wider than `canWorkAction`: a default role also passes with a grant of the key's whole area. */
export const workCan = (
  access: MaybeAccess,
  permissionKey: PermissionKey,
  apiCodes: readonly ApiCode[] = [],
) => canWorkAction(access, permissionKey, [`${permissionKey.split('.')[0]}:access`, ...apiCodes]);

export const invoiceApplyAllowed = (access: MaybeAccess) =>
  canWorkAction(access, 'invoices.create', ['finance:invoice:create', 'finance:invoice:apply']);

/** Cards, and what tops them up. */
export const sellAllowed = (access: MaybeAccess) =>
  canWorkAction(access, 'card_sales.card_sell', ['card:sell']);

export const refundAllowed = (access: MaybeAccess) =>
  canWorkAction(access, 'refunds.refund', ['finance:refund:refund']);

export const spaceActions = (access: MaybeAccess) => ({
  book: canWorkAction(access, 'space_booking.create', ['space:book', 'space:order:create']),
  lock: canWorkAction(access, 'space_locks.space_lock', ['space:lock']),
  collect: canWorkAction(access, 'space_orders.pay', ['space:book', 'space:order:create']),
  cancel: canWorkAction(access, 'space_orders.space_cancel', ['space:cancel']),
  refund: refundAllowed(access),
  // Paying on arrival has no API code of its own.
  arrival: canWorkAction(access, 'space_booking.arrival_pay', ['space:cancel']),
});

// A full access does not grant the rights that depend on the base role.

export const hasBaseRole = (access: MaybeAccess, ...roles: string[]) =>
  roles.includes(access?.baseRole ?? '');

export const financialRole = (access: MaybeAccess, portal?: Portal | null) =>
  portal !== 'sales' && portal !== 'coach' && hasBaseRole(access, 'owner', 'finance', 'hr', 'manager');

/** The kinds of approval that the staff member may ask for. */
export const approvalTypes = (access: MaybeAccess, portal?: Portal | null) =>
  financialRole(access, portal)
    ? (['payment', 'seal', 'leave', 'other'] as const)
    : (['leave', 'other'] as const);

const PAID = 2;
const AWAITING_REVIEW = 1;

export function canReviewPayment(
  access: MaybeAccess,
  payment: { status: number; reviewStatus: number; reviewStaffIds?: readonly number[] },
): boolean {
  const { status, reviewStatus, reviewStaffIds = [] } = payment;
  return (
    hasBaseRole(access, 'owner', 'finance', 'manager') &&
    workCan(access, 'payments.approve', ['order:confirm']) &&
    status === PAID &&
    reviewStatus === AWAITING_REVIEW &&
    (reviewStaffIds.length === 0 || reviewStaffIds.some((id) => id === access?.staffId))
  );
}
