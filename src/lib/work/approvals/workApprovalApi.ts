import { sendOnce } from '@/lib/http/sendOnce';
import { workHttp } from '@/lib/http/workClient';

import {
  APPROVED,
  parseWorkApproval,
  PENDING,
  REFUSED,
  WITHDRAWN,
  type ApprovalScope,
  type WorkApproval,
  type WorkApprovalDraft,
} from './workApproval';
import { leaveText } from './workApprovalRules';

export interface ApprovalQuery {
  scope?: ApprovalScope;
  /** Keys of `APPROVAL_TYPE`. */
  type?: readonly string[];
  status?: number;
}

const APPROVALS = '/api/approvals';

export const getApprovals = (query: ApprovalQuery) => workHttp.getAll(APPROVALS, parseWorkApproval, query);

const isAmong = async (query: ApprovalQuery, id: number) =>
  (await getApprovals(query)).some((one) => one.id === id);

function asksFor({ title, content, amount, leaveStart, leaveEnd }: WorkApprovalDraft, one: WorkApproval) {
  const sameTime = !leaveStart || !leaveEnd || leaveText(one) === leaveText({ leaveStart, leaveEnd });
  return one.title === title && one.content === (content ?? '') && one.amount === (amount ?? 0) && sameTime;
}

export const createApproval = (draft: WorkApprovalDraft) =>
  sendOnce(workHttp.post(APPROVALS, draft), async () =>
    (await getApprovals({ scope: 'mine', type: [draft.type], status: PENDING })).some((one) =>
      asksFor(draft, one),
    ),
  );

export const reviewApproval = (id: number, approve: boolean, remark?: string) =>
  sendOnce(workHttp.post(`${APPROVALS}/${id}/review`, { approve, remark }), () =>
    isAmong({ scope: 'all', status: approve ? APPROVED : REFUSED }, id),
  );

export const withdrawApproval = (id: number) =>
  sendOnce(workHttp.post(`${APPROVALS}/${id}/withdraw`), () =>
    isAmong({ scope: 'mine', status: WITHDRAWN }, id),
  );
