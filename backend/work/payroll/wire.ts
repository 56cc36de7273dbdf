/*
 * Turns payslips into the objects that routes send, with one shape for each kind of reader. `head`
 * holds the fields shared by the workflow, audit and owner's shapes, and `particulars` adds the
 * breakdown and feedback to the two detailed ones. Gross and net are worked out from the amounts
 * at each call. `sourceReport` stands apart: it measures one parameter again and sets the result
 * beside the value kept in the payslip.
 */
import { isoText, isoTextOrNull } from '../../core/clock.ts';
import { sellerOfStore } from '../../core/ledger.ts';
import { staffMembers } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { isLateToObject, objectionBar } from './audit.ts';
import { policyOf, promptStartOf } from './confirming.ts';
import { partsOf, paymentsOf } from './handoff.ts';
import { STAFF_TYPE } from './metrics.ts';
import { measure, paramByKey } from './params.ts';
import { breakdownOf, grossOf, isOverdue, netOf, ownerOf, type Amounts, type Payslip } from './payslips.ts';

const FEEDBACK = { none: 0, waiting: 1, answered: 2 };

const totals = (amounts: Amounts) => ({ gross: grossOf(amounts), net: netOf(amounts) });

/**
 * The objection alone decides the feedback code: none gives 0, one without a reply 1, one with a
 * reply 2. `feedbackLate` is false, not missing, when there is no objection.
 */
const head = ({ id, period, status, objection, deadline, amounts }: Payslip) => ({
  id,
  period,
  status,
  feedbackStatus: FEEDBACK[objection ? (objection.reply ? 'answered' : 'waiting') : 'none'],
  feedbackLate: objection?.late ?? false,
  confirmDeadline: isoTextOrNull(deadline),
  ...totals(amounts),
});

/**
 * `dataDetails` is keyed by parameter, so of two measured entries with one key the later would
 * win.
 */
const particulars = (payslip: Payslip) => ({
  breakdown: breakdownOf(payslip).map((line) => ({ ...line, unit: 'amount' })),
  dataDetails: Object.fromEntries(
    payslip.measured.map(({ key, name, value, unit }) => [key, { paramName: name, paramData: value, unit }]),
  ),
  feedback: payslip.objection?.content,
  feedbackReply: payslip.objection?.reply,
  remark: payslip.remark,
});

/**
 * A receipt holds a whole file, so the history only tells whether there is one; `requestId` is
 * what the receipt route finds it by.
 */
export const workflowRow = (payslip: Payslip) => ({
  ...head(payslip),
  name: ownerOf(payslip).name,
  handoffStatus: payslip.handoff,
  // To the app even an empty list would mean a split.
  payoutParts: partsOf(payslip) ?? undefined,
  handoffHistory: payslip.handoffHistory.map(({ at, action, part, amount, reason, ...payout }) => ({
    at: isoText(at),
    action,
    part,
    amount,
    reason,
    bankReference: payout.bankReference,
    requestId: payout.requestId,
    hasReceipt: !!payout.receipt,
  })),
});

/**
 * Spreads the amounts whole, the employer's shares included, unlike `ownDetail`. A log entry whose
 * actor is missing or not found is put down to the system.
 */
export const auditDetail = (payslip: Payslip) => ({
  ...head(payslip),
  name: ownerOf(payslip).name,
  ...payslip.amounts,
  ...particulars(payslip),
  handoffStatus: payslip.handoff,
  operationLogs: payslip.log.map(({ at, action, actorId }) => ({
    at: isoText(at),
    action,
    actor: staffMembers.get(actorId ?? 0)?.name ?? '系统',
  })),
});

export const ownRow = (payslip: Payslip) => ({
  ...head(payslip),
  template: { name: payslip.template.name },
  stadium: payslip.storeId && { name: stores.need(payslip.storeId).name },
});

export function ownDetail(payslip: Payslip) {
  const { amounts, adjustments, period } = payslip;
  // Taken out by name so that the spread below does not show the owner the employer's shares. A
  // field added to `Amounts` reaches the owner unless it is taken out here too.
  const { employerSocial: _social, employerFund: _fund, ...own } = amounts;
  // An adjustment's id is its position counted from 1, so it holds only while the order of the
  // list does. One amount above zero brings the reward remark and one below zero the deduction
  // remark: +200 and -50 together bring both.
  return {
    ...ownRow(payslip),
    ...own,
    ...particulars(payslip),
    pushedAt: isoTextOrNull(payslip.pushedAt),
    feedbackAt: isoTextOrNull(payslip.objection?.at ?? null),
    feedbackOpen: !objectionBar(payslip),
    feedbackLateChannel: isLateToObject(payslip),
    assessment: payslip.assessment,
    adjustments: adjustments.map((adjustment, index) => ({
      id: index + 1,
      ...adjustment,
      targetPeriod: period,
    })),
    rewardRemark: adjustments.some(({ amount }) => amount > 0) ? '含跨期补发' : '',
    deductionRemark: adjustments.some(({ amount }) => amount < 0) ? '含跨期扣回' : '',
    payouts: paymentsOf(payslip).map(({ part, amount, paidAt = null }) => ({
      part,
      amount,
      paidAt: isoTextOrNull(paidAt),
    })),
  };
}

/**
 * `forced` is read from the business's policy at each call, so a change of policy also shows on
 * prompts scheduled before it.
 */
export const promptRow = (payslip: Payslip) => ({
  id: payslip.id,
  period: payslip.period,
  status: payslip.status,
  updatedAt: isoText(payslip.updatedAt),
  scheduledAt: isoTextOrNull(promptStartOf(payslip)),
  forced: policyOf(payslip.businessId).forcePrompt,
  overdue: isOverdue(payslip),
});

export function storeFigures({ amounts }: Payslip) {
  const { baseSalary, commission, bonus, socialPersonal } = amounts;
  return { baseSalary, commission, bonus, socialPersonal, ...totals(amounts) };
}

export const storeRow = (payslip: Payslip) => ({
  id: payslip.id,
  userId: payslip.staffId,
  status: payslip.status,
  employee: { name: ownerOf(payslip).name },
  template: { name: payslip.template.name },
  seller: { name: sellerOfStore(payslip.storeId ?? 0)?.shortName },
  ...storeFigures(payslip),
});

/**
 * A staff type without an entry here leaves `roleLabel` undefined in the report.
 */
const ROLE_LABELS: Record<number, string> = {
  [STAFF_TYPE.sales]: '销售',
  [STAFF_TYPE.coach]: '教练',
  [STAFF_TYPE.manager]: '店长',
};

/** A value that the pay rests on, beside what the same records say today. */
export function sourceReport(
  payslip: Payslip,
  { key, value: frozenValue, unit }: Payslip['measured'][number],
) {
  const param = paramByKey(payslip.businessId, key);
  const live = param && measure(param, payslip);
  // An unknown parameter and one without a metric end in the same answer, which still carries the
  // frozen value.
  if (!live?.metric) {
    return { frozenValue, unit, supported: false, note: '该参数是固定常量，没有业务明细。', groups: [] };
  }

  const { metric, sources, storeIds, value: liveValue } = live;
  // Strict equality, without tolerance: a frozen 12 against a live 13 is a difference, and the
  // group below then shows the live 13.
  const consistent = liveValue === frozenValue;
  // In a row `value` comes after the spread, so it replaces a field of that name from `toWire`.
  const group = {
    metric: metric.key,
    metricName: metric.name,
    ownerName: ownerOf(payslip).name,
    roleLabel: ROLE_LABELS[metric.staffType],
    stadiums: storeIds.map((id) => ({ name: stores.need(id).name })),
    filterText: metric.rule,
    total: liveValue,
    unit: metric.unit,
    columns: metric.columns ?? [],
    rows: sources.map(({ value, toWire }) => ({ ...toWire(), value })),
  };
  return {
    frozenValue,
    liveValue,
    unit,
    consistent,
    supported: true,
    scopeSource: 'snapshot',
    note: consistent ? '算薪之后业务数据没有变化。' : '算薪之后业务数据有变化，下面是按现在数据重取的明细。',
    groups: [group],
  };
}
