/*
 * Serves the cost handoffs over HTTP: listing, submitting, reviewing and withdrawing. A route
 * first checks the caller's right to the deed, then reads the input, and leaves the rules on
 * status and receivers to the functions in `handling.ts`. What goes out is shaped by
 * `handoffWire`, which calls a store's id `stadiumId`.
 */
import { refuse } from '../../../core/refusal.ts';
import { storeIdsOf } from '../../../core/staff.ts';
import { sumOf } from '../../../core/sums.ts';
import { hasRight, requireStore } from '../../../http/rights.ts';
import type { Call, Subject } from '../../../http/subject.ts';
import { eventWire } from '../../approvals/events.ts';
import type { LaborKind } from '../../finance/costs.ts';
import { requirePeriod } from '../../payroll/periods.ts';
import { manages, requireThat } from '../access.ts';
import { neededNote, oneOf } from '../input.ts';
import { reviewHandoff, submitHandoff, withdrawHandoff } from './handling.ts';
import { handoffs, handoffsOf, isStale, type Handoff } from './records.ts';

/**
 * The `Record` type makes a new labour kind a type error until it has a name here.
 */
const LABOR_NAMES: Record<LaborKind, string> = {
  labor_coach: '教练人力',
  labor_sales: '销售人力',
  labor_manager: '店长人力',
  labor_operations: '运营人力',
};

/**
 * `stale` is worked out against today's costs at each reading, but `total` and `summary` are those
 * of the submission. A stale handoff therefore still shows its old figures.
 */
const handoffWire = (handoff: Handoff) => ({
  id: handoff.id,
  stadiumId: handoff.storeId,
  status: handoff.status,
  stale: isStale(handoff),
  total: sumOf(handoff.summary, ({ amount }) => amount),
  summary: handoff.summary.map(({ kind, amount }) => ({ name: LABOR_NAMES[kind], amount })),
  regionalId: handoff.regionalId,
  financeId: handoff.financeId,
  createdBy: handoff.createdBy,
  events: handoff.events.map(eventWire),
});

export type HandoffWire = ReturnType<typeof handoffWire>;

type Deed = 'view' | 'create' | 'approve' | 'edit';

/**
 * The deed completes both names of the right: `approve` asks for `approvals.approve` and
 * `approval:request:approve`.
 */
const requireFor = (call: Call, deed: Deed) =>
  requireThat(
    call,
    (post) => manages(post) && hasRight(post, `approvals.${deed}`, `approval:request:${deed}`),
  );

/**
 * Looks through all stores of the staff member, not just the chosen ones, so that a receiver can
 * act on what the list shows them from another store.
 */
function handoffNamed(call: Call, deed: Deed) {
  const { staff } = requireFor(call, deed);
  return {
    staff,
    handoff: handoffs.need(call.int('id'), ({ storeId }) => storeIdsOf(staff).includes(storeId)),
  };
}

export const costHandoffs: Subject = {
  routes: {
    'GET /api/approvals/financial/cost-handoffs'(call) {
      const { staff, storeIds } = requireFor(call, 'view');
      // A manager of several stores finds what was sent to them, whichever store they have chosen.
      const isShown = ({ storeId, regionalId }: Handoff) =>
        (regionalId === staff.id ? storeIdsOf(staff) : storeIds).includes(storeId);
      return handoffsOf(requirePeriod(call)).filter(isShown).toReversed().map(handoffWire);
    },

    'POST /api/approvals/financial/cost-handoffs'(call) {
      const acting = requireFor(call, 'create');
      // The right to create is not enough here; a manager who holds it is still refused.
      if (acting.staff.role !== 'owner' && acting.staff.role !== 'hr') refuse('仅人事或管理员可以提交', 403);
      const submission = {
        storeId: requireStore(acting, call.int('stadiumId')).id,
        period: requirePeriod(call),
        regionalId: call.int('regionalId'),
        financeId: call.int('financeId'),
      };
      // Trimmed first, so a note of mere spaces counts as missing.
      const basis = call.text('note').trim() || refuse('请填写提交依据');
      return { id: submitHandoff(acting.staff, submission, basis).id };
    },

    'POST /api/approvals/financial/cost-handoffs/:id/review'(call) {
      // Rejecting needs the `approve` right too, as the action is read only afterwards.
      const { staff, handoff } = handoffNamed(call, 'approve');
      reviewHandoff(
        handoff,
        staff,
        oneOf(call, 'action', 'approve', 'reject') === 'approve',
        neededNote(call),
      );
    },

    'POST /api/approvals/financial/cost-handoffs/:id/withdraw'(call) {
      // The `edit` right opens the route; `withdrawHandoff` then narrows it to the submitter or an
      // owner.
      const { staff, handoff } = handoffNamed(call, 'edit');
      withdrawHandoff(handoff, staff, neededNote(call));
    },
  },
};
