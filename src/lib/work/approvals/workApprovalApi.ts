/*
 * Lists, files, decides and withdraws work approvals through `workHttp`, all under one base path.
 * The three posts carry what `seenOn('approvals')` gives.
 */
import { workHttp } from '@/lib/http/workClient';
import { seenOn } from '@/lib/work/core/seenOn';

import { parseWorkApproval, type ApprovalScope, type WorkApprovalDraft } from './workApproval';

export interface ApprovalQuery {
  scope?: ApprovalScope;
  /** Keys of `APPROVAL_TYPE`. */
  type?: readonly string[];
  status?: number;
}

const APPROVALS = '/api/approvals';

/**
 * Shared by reviewing and withdrawing, which are marked repeatable. Filing a new approval goes
 * without that mark.
 */
const decidedOnce = () => ({ repeatable: true, ...seenOn('approvals') });

export const approvals = (query: ApprovalQuery) => workHttp.getAll(APPROVALS, parseWorkApproval, query);

export const createApproval = (draft: WorkApprovalDraft) =>
  workHttp.post(APPROVALS, draft, seenOn('approvals'));

export const reviewApproval = (id: number, approve: boolean, remark?: string) =>
  workHttp.post(`${APPROVALS}/${id}/review`, { approve, remark }, decidedOnce());

export const withdrawApproval = (id: number) =>
  workHttp.post(`${APPROVALS}/${id}/withdraw`, {}, decidedOnce());
