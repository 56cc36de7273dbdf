import { sendNew, sendOnce } from '@/lib/http/sendOnce';
import { workHttp } from '@/lib/http/workClient';
import { seenOn } from '@/lib/work/core/seenOn';

import {
  APPROVED,
  parseWorkApproval,
  REFUSED,
  type ApprovalScope,
  type WorkApprovalDraft,
} from './workApproval';

export interface ApprovalQuery {
  scope?: ApprovalScope;
  /** Keys of `APPROVAL_TYPE`. */
  type?: readonly string[];
  status?: number;
}

const APPROVALS = '/api/approvals';

export const approvals = (query: ApprovalQuery) => workHttp.getAll(APPROVALS, parseWorkApproval, query);

export function createApproval(draft: WorkApprovalDraft) {
  return sendNew(
    () => approvals({ scope: 'mine', type: [draft.type] }),
    () => workHttp.post(APPROVALS, draft, seenOn('approvals')),
    (added) => added.find(({ title }) => title === draft.title),
  );
}

export const reviewApproval = (id: number, approve: boolean, remark?: string) =>
  sendOnce(
    () => workHttp.post(`${APPROVALS}/${id}/review`, { approve, remark }),
    async () =>
      (await approvals({ scope: 'all', status: approve ? APPROVED : REFUSED })).some((one) => one.id === id),
  );

export const withdrawApproval = (id: number) => workHttp.post(`${APPROVALS}/${id}/withdraw`);
