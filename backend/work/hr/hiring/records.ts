/*
 * Keeps the hiring requests in a table and derives from each record what the rest of the hiring
 * code asks about it. Status is not stored: it is worked out from the closing, the approval chain
 * and the acceptance, so a change to one of these fields changes the status by itself. Hired and
 * remaining numbers are likewise counted afresh from the request's candidates, so there is no
 * counter to keep in step.
 */
import { stores } from '../../../core/stores.ts';
import { Table } from '../../../core/table.ts';
import type { Chain } from '../../approvals/chain.ts';
import { candidatesOfRequest } from '../candidates/records.ts';

export const HIRING_ROLES = {
  coach: '教练',
  advisor: '销售',
  academic: '教务',
  manager: '店长',
  finance: '财务',
  hr: '人事',
  other: '其他',
} as const;

export type HiringRole = keyof typeof HIRING_ROLES;

export const HIRING_STATUS = {
  waiting: 1,
  recruiting: 2,
  done: 3,
  cancelled: 4,
  review: 5,
  rejected: 6,
} as const;

export const RESULT_TYPES = { filled: '招满核销', terminated: '提前终止' } as const;

export interface HiringResult {
  type: keyof typeof RESULT_TYPES;
  hired: number;
  summary: string;
  chain: Chain;
}

export interface HiringRequest {
  id: number;
  businessId: number;
  storeId: number;
  role: HiringRole;
  headcount: number;
  reason: string;
  duties: string;
  urgent: boolean;
  /** The day by which they should have started, or empty. */
  deadline: string;
  overCapacityReason: string;
  /**
   * Taken once at submission, so later changes to the capacity do not alter it.
   */
  capacitySnapshot: { capacity: number | null; occupied: number; reserved: number };
  /** Its events are the request's whole history. */
  chain: Chain;
  leadId: number | null;
  recruiterId: number | null;
  recruitDueAt: number | null;
  acceptedAt: number | null;
  /** The latest that was submitted. */
  result: HiringResult | null;
  closed: { at: number; status: number } | null;
}

export const hiringRequests = new Table<HiringRequest>('招聘需求不存在');

/**
 * The order of the checks matters: a closing outranks the chain, and the chain outranks
 * acceptance. An approved request whose recruiter has not accepted yet still gives waiting (1);
 * once acceptedAt is set it gives recruiting (2).
 */
export function statusOf({ closed, chain, acceptedAt }: HiringRequest): number {
  if (closed) return closed.status;
  if (chain.state !== 'approved') return HIRING_STATUS.review;
  return acceptedAt ? HIRING_STATUS.recruiting : HIRING_STATUS.waiting;
}

/** Approved, and not yet closed. */
export const isRecruiting = ({ closed, chain }: HiringRequest) => !closed && chain.state === 'approved';

export const hiredCountOf = ({ id }: HiringRequest) =>
  candidatesOfRequest(id).filter(({ stage }) => stage === 'hired').length;

/**
 * Not clamped: headcount 2 with 1 hired gives 1, and more hires than headcount would give a
 * negative number, so callers compare with zero.
 */
export const remainingOf = (request: HiringRequest) => request.headcount - hiredCountOf(request);

/** Once work has begun, only a reviewed result closes it. */
export const needsResultReview = (request: HiringRequest) =>
  request.acceptedAt !== null || hiredCountOf(request) > 0;

export const titleOf = ({ storeId, role, headcount }: HiringRequest) =>
  `${stores.need(storeId).name}招聘${HIRING_ROLES[role]} ${headcount} 人`;

export const linkOf = ({ id }: HiringRequest) => ({ path: `/hiring-requests?id=${id}` });
