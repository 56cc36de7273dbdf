// Hiring requests and employee cases as their approvers see them, who need no right to the HR records themselves.

import { isoText } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers, staffName, type Staff } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { requirePost } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { decide, needStepOf, stepOf, submitChain, type Chain, type Matter, type Step } from './chain.ts';
import { readDue, stepWire } from './chainWire.ts';
import { addSigners, handOver, outsidersOf } from './signers.ts';

type Kind = 'case' | 'hiring';

/**
 * The links are left out because `submitHrFlow` builds both from the kind and id.
 */
interface HrMatter extends Omit<Matter, 'link' | 'approverLink'> {
  reason: string;
  /** Labels and values, in the order in which an approver reads them. */
  fields: [string, string][];
}

interface HrFlow {
  kind: Kind;
  id: number;
  chain: Chain;
  matter: HrMatter;
}

/**
 * Keyed by kind and id together, since a case and a hiring request may share a number. Nothing
 * here removes a flow when its chain ends; `stepOf` then finds no waiting step, which keeps it out
 * of the approvers' list.
 */
const flows = new Map<string, HrFlow>();

const RECORD_PATH = { case: '/hr-lifecycle', hiring: '/hiring-requests' } as const;

/**
 * Submitting again under the same kind and id replaces the earlier flow, so the routes then reach
 * just the newer chain. Approvers get a link to the approvals page, everyone else one to the
 * record.
 */
export function submitHrFlow(kind: Kind, id: number, chain: Chain, matter: HrMatter): void {
  flows.set(`${kind}:${id}`, { kind, id, chain, matter });
  submitChain(chain, {
    ...matter,
    link: { path: `${RECORD_PATH[kind]}?id=${id}` },
    approverLink: { path: `/approvals?hr=${kind}:${id}` },
  });
}

/**
 * Used when the matter has no known store. Only an empty `storeIds` counts as unassigned; if the
 * person or the list is missing, the place is head office.
 */
const storelessPlace = ({ concernsId = 0 }: Chain) =>
  staffMembers.get(concernsId)?.storeIds?.length === 0 ? '未分配门店' : '总部';

/**
 * `step` must be the very object held in `chain.steps`, as `stepOf` returns it: `indexOf` compares
 * by identity, and a copy would give -1.
 */
const flowWire = ({ kind, id, chain, matter }: HrFlow, step: Step) => ({
  kind,
  id,
  title: matter.title,
  stepTitle: step.title,
  stepIndex: chain.steps.indexOf(step),
  dueAt: isoText(step.dueAt),
  stadiumName: stores.get(matter.storeId ?? 0)?.name ?? storelessPlace(chain),
  applicantName: staffName(chain.applicantId),
  createdAt: isoText(chain.createdAt),
  fields: matter.fields,
  reason: matter.reason,
  steps: chain.steps.map(stepWire),
});

/** The chain that the path names, while it waits for the caller. */
function turnOf(call: Call): { chain: Chain; staff: Staff } {
  const { staff } = requirePost(call);
  const chain = flows.get(`${call.text('kind')}:${call.int('id')}`)?.chain;
  // One comparison covers both an unknown flow, whose business is undefined, and a flow of another
  // business. The caller gets the same answer for either.
  if (chain?.businessId !== staff.businessId) refuse('流程不存在', 404);
  // Called for its refusals alone; `decide` looks the step up again.
  needStepOf(chain, staff);
  return { chain, staff };
}

export const hrFlowRoutes: Routes = {
  'GET /api/hr-approvals/mine'(call) {
    const { staff } = requirePost(call);
    return [...flows.values()]
      .flatMap((flow) => {
        const step = stepOf(flow.chain, staff);
        return step ? [flowWire(flow, step)] : [];
      })
      .sort((a, b) => a.dueAt.localeCompare(b.dueAt));
  },

  'GET /api/hr-approvals/:kind/:id/approvers': (call) =>
    outsidersOf(turnOf(call).chain).map(({ id, name }) => ({ id, name })),

  'POST /api/hr-approvals/:kind/:id'(call) {
    // Comes before the action is read, so a caller whose turn it is not is refused whatever they
    // ask for.
    const { chain, staff } = turnOf(call);
    const action = call.text('action');
    const note = call.text('note').trim();
    const toId = call.int('assigneeId');
    if (action === 'approve' || action === 'reject') {
      return decide(chain, staff, { approved: action === 'approve', note });
    }
    if (action !== 'transfer' && action !== 'insert') refuse('不支持的操作');
    // `decide` demands a note itself, so this check serves the two actions that remain.
    if (!note) refuse('请说明原因');
    const dueAt = readDue(call);
    if (action === 'transfer') return handOver(chain, staff, { toId, note, dueAt });
    const title = call.text('title').trim() || refuse('请填写加审节点的名称');
    // Anything but `after` puts the new step before the current one.
    const position = call.text('position') === 'after' ? 'after' : 'before';
    addSigners(chain, staff, { ids: [toId], position, title, note, dueAt });
  },
};
