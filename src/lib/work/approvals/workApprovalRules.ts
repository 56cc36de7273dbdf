// Who sees and decides which work approvals, and how a row reads.
import { joined } from '@/lib/format/text';
import { financialRole, hasBaseRole, type MaybeAccess } from '@/lib/work/core/permissions';
import { humanDateTime } from '@/lib/work/kit/dates';
import type { Portal } from '@/lib/workSession/workspaces';

import { APPROVAL_TYPE, PENDING, type ApprovalScope, type WorkApproval } from './workApproval';

export interface Viewer {
  access: MaybeAccess;
  portal: Portal | null;
}

/**
 * Both halves must hold: the access must have a financial role in this portal, and its base role
 * must be one of those listed. An owner in the coach portal therefore fails.
 */
const holds = ({ access, portal }: Viewer, ...roles: string[]) =>
  financialRole(access, portal) && hasBaseRole(access, ...roles);

const isDecider = (viewer: Viewer) => holds(viewer, 'owner', 'manager');

/**
 * Asks for no particular base role, so finance and HR may see the whole list without being
 * deciders.
 */
const isOverseer = ({ access, portal }: Viewer) => financialRole(access, portal);

/**
 * The order matters, as `scopeInForce` falls back on the first entry. "mine" is offered to
 * everyone, so the list is never empty.
 */
export const scopeOptions = (viewer: Viewer) =>
  (
    [
      { value: 'todo', label: '待我审批', offered: isDecider(viewer) },
      { value: 'mine', label: '我发起的', offered: true },
      { value: 'all', label: '全部', offered: isOverseer(viewer) },
    ] as const
  ).filter(({ offered }) => offered);

export function initialScope(viewer: Viewer, tab?: string): ApprovalScope {
  if (tab === 'mine' || !isOverseer(viewer)) return 'mine';
  return isDecider(viewer) ? 'todo' : 'all';
}

/** The chosen scope if the viewer may use it, else their first. */
export function scopeInForce(viewer: Viewer, chosen: ApprovalScope): ApprovalScope {
  const offered = scopeOptions(viewer).map(({ value }) => value);
  return offered.includes(chosen) ? chosen : (offered[0] ?? 'mine');
}

/**
 * The filter drops empty parts: '' gives [] instead of [''], and 'seal,,leave' gives two types.
 */
export const initialTypes = (param = '') => param.split(',').filter(Boolean);

type Row = Pick<WorkApproval, 'status' | 'type'>;

/**
 * The check for "staff_access" must come before the one for deciders, or managers could decide on
 * account rights too. HR decides on "org_change" alone.
 */
export function mayDecide(viewer: Viewer, scope: ApprovalScope, { status, type }: Row): boolean {
  if (status !== PENDING || scope === 'mine') return false;
  if (type === 'staff_access') return holds(viewer, 'owner');
  return isDecider(viewer) || (type === 'org_change' && holds(viewer, 'hr'));
}

export const mayWithdraw = (scope: ApprovalScope, { status }: Row) => status === PENDING && scope === 'mine';

export const typeText = ({ type, typeLabel }: WorkApproval) =>
  typeLabel || (APPROVAL_TYPE as Record<string, string>)[type] || type;

/**
 * Cuts to the minute: "2024-05-06T09:00:00" reads "2024-05-06 09:00".
 */
export const leaveText = ({ leaveStart, leaveEnd }: WorkApproval) =>
  [leaveStart, leaveEnd].map((time) => time.replace('T', ' ').slice(0, 16)).join(' ~ ');

export const applicantLine = ({ applicantName, createdAt }: WorkApproval) =>
  joined([applicantName || '员工', humanDateTime(createdAt)]);

/**
 * Without an approver's name the result is that empty name, not a line with a bare label.
 */
export const approverLine = ({ approverName, approvedAt, approveRemark }: WorkApproval) =>
  approverName && joined([`审批：${approverName}`, humanDateTime(approvedAt), approveRemark]);
