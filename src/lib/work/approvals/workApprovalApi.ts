import { sendOnce, watchList } from '@/lib/http/sendOnce';
import { workHttp } from '@/lib/http/workClient';

import {
  APPROVED,
  parseWorkApproval,
  REFUSED,
  WITHDRAWN,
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

export const getApprovals = (query: ApprovalQuery) => workHttp.getAll(APPROVALS, parseWorkApproval, query);

const isAmong = async (query: ApprovalQuery, id: number) =>
  (await getApprovals(query)).some((one) => one.id === id);

export async function createApproval(draft: WorkApprovalDraft) {
  const findNew = await watchList(() => getApprovals({ scope: 'mine', type: [draft.type] }));
  return sendOnce(workHttp.post(APPROVALS, draft), () => findNew(({ title }) => title === draft.title));
}

export const reviewApproval = (id: number, approve: boolean, remark?: string) =>
  sendOnce(workHttp.post(`${APPROVALS}/${id}/review`, { approve, remark }), () =>
    isAmong({ scope: 'all', status: approve ? APPROVED : REFUSED }, id),
  );

export const withdrawApproval = (id: number) =>
  sendOnce(workHttp.post(`${APPROVALS}/${id}/withdraw`), () =>
    isAmong({ scope: 'mine', status: WITHDRAWN }, id),
  );
