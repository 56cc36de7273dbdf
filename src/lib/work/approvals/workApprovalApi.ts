import { workHttp } from '@/lib/http/workClient';

import { parseWorkApproval, type ApprovalType, type WorkApprovalDraft } from './workApproval';

export interface ApprovalQuery {
  /** Waiting for me, filed by me, or all. */
  scope?: 'todo' | 'mine' | 'all';
  type?: readonly ApprovalType[];
  status?: number;
}

const APPROVALS = '/api/approvals';

export const getApprovals = (query: ApprovalQuery) => workHttp.getAll(APPROVALS, parseWorkApproval, query);

export const createApproval = (draft: WorkApprovalDraft) => workHttp.post(APPROVALS, draft);

export const reviewApproval = (id: number, approve: boolean, remark?: string) =>
  workHttp.post(`${APPROVALS}/${id}/review`, { approve, remark });

export const withdrawApproval = (id: number) => workHttp.post(`${APPROVALS}/${id}/withdraw`);
