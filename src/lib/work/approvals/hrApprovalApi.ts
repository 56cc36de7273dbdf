import { workHttp } from '@/lib/http/workClient';
import { parseNamed } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import { parseHrApprovalFlow, type HrFlowKind } from './hrApprovalFlow';
import type { hrActionBody } from './hrFlow';

const BASE = '/api/hr-approvals';

export const hrApprovalApi = {
  /** The flows whose current step waits for the viewer. */
  mine: () => workHttp.getAll(`${BASE}/mine`, parseHrApprovalFlow),

  /** Who may take the flow over, or join it. */
  approvers: (kind: HrFlowKind, id: number) => workHttp.getAll(`${BASE}/${kind}/${id}/approvers`, parseNamed),

  act: (kind: HrFlowKind, id: number, body: ReturnType<typeof hrActionBody>) =>
    workHttp.post(`${BASE}/${kind}/${id}`, body, { ...seenOn('approvals'), about: body.action }),
};
