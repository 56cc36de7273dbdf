/*
 * Lists the cost handoffs of a month as parsed records and sends the three changes to them, each
 * tagged with the same 'cost-handoffs' key.
 */
import { workHttp } from '@/lib/http/workClient';
import { seenOn } from '@/lib/work/core/seenOn';

import type { HandoffBody } from './rules';
import { parseCostHandoff } from './types';

const HANDOFFS = '/api/approvals/financial/cost-handoffs';

export const costHandoffs = (period: string) => workHttp.getAll(HANDOFFS, parseCostHandoff, { period });

export const submitCostHandoff = (body: HandoffBody) =>
  workHttp.post(HANDOFFS, body, seenOn('cost-handoffs'));

/**
 * Both decisions share one endpoint; the action travels in the body and again as `about`.
 */
export const reviewCostHandoff = (id: number, action: 'approve' | 'reject', note: string) =>
  workHttp.post(`${HANDOFFS}/${id}/review`, { action, note }, { ...seenOn('cost-handoffs'), about: action });

export const withdrawCostHandoff = (id: number, note: string) =>
  workHttp.post(`${HANDOFFS}/${id}/withdraw`, { note }, { repeatable: true, ...seenOn('cost-handoffs') });
