/*
 * Decides which payroll steps a person may take on a record, as pure functions of the record and
 * the access. `handoffSteps` and `auditSteps` are the two entry points for screens: each joins a
 * permission check with a check of the record's state. The permission half asks for a key or a
 * default role, and for handoffs also for the HR or finance side. The state half is built from
 * small predicates that the list filters reuse, so a change to one of them moves both the filters
 * and the offered steps.
 */
import { hasBaseRole, isConfigured, type MaybeAccess } from '@/lib/work/core/permissions';

import type { SalaryPayoutPart, SalaryRecord } from './types';

/**
 * The order of the numbers matters: `isConfirmed` and `auditSteps` compare them by size.
 */
const STATUS = { draft: 1, withHr: 4, confirmed: 6, settled: 7 };
export const HANDOFF = { none: 0, submitted: 1, accepted: 2, returned: 3 };
const FEEDBACK = { waiting: 1, answered: 2 };

/**
 * Full access passes at once. For a configured access the keys replace the roles entirely, so an
 * HR user without the key is refused; `roles` counts only for accesses that are not configured.
 */
export function canPayroll(access: MaybeAccess, key: string, roles = ['owner', 'hr', 'finance']): boolean {
  if (!access) return false;
  if (access.full) return true;
  return isConfigured(access) ? access.permissionKeys.includes(key) : hasBaseRole(access, ...roles);
}

/**
 * Full access does not put anyone on a side, so a manager with full access is offered no handoff
 * step.
 */
export const isHrSide = (access: MaybeAccess) => hasBaseRole(access, 'owner', 'hr');

const isFinanceSide = (access: MaybeAccess) => hasBaseRole(access, 'owner', 'finance');

export const canViewPayroll = (access: MaybeAccess) =>
  canPayroll(access, 'salary_handoff.view') && (isHrSide(access) || isFinanceSide(access));

export const hrMay = (access: MaybeAccess, key: string) => isHrSide(access) && canPayroll(access, key);

const financeMay = (access: MaybeAccess, key: string) => isFinanceSide(access) && canPayroll(access, key);

/** An objection waits for HR. Until HR answers, the pay can only be sent back. */
export const isDisputed = ({ feedbackStatus }: SalaryRecord) => feedbackStatus === FEEDBACK.waiting;

export const isAnswered = ({ feedbackStatus }: SalaryRecord) => feedbackStatus === FEEDBACK.answered;

/**
 * Also true of settled pay. It needs only a status, so rows of the store list can be passed too.
 */
export const isConfirmed = ({ status }: Pick<SalaryRecord, 'status'>) => status >= STATUS.confirmed;

/**
 * Settled pay fails this test whatever its handoff status says.
 */
const isConfirmedAnd = ({ status, handoffStatus }: SalaryRecord, ...handoffs: number[]) =>
  status === STATUS.confirmed && handoffs.includes(handoffStatus);

/**
 * Pay that finance returned may be submitted again, just like pay that was never submitted.
 */
const awaitsHandoff = (record: SalaryRecord) => isConfirmedAnd(record, HANDOFF.none, HANDOFF.returned);

export const isPaid = ({ status }: SalaryPayoutPart) => status === 'paid';

export const canHandoffSalary = (record: SalaryRecord) => awaitsHandoff(record) && !isDisputed(record);

/** Undefined when it cannot be paid now; null when it is paid in one sum. */
export function payablePayoutParts(record: SalaryRecord): SalaryPayoutPart[] | null | undefined {
  // Undefined and null must stay apart, since `payoutTargets` turns null into a payment of the
  // whole sum.
  if (!isConfirmedAnd(record, HANDOFF.accepted)) return undefined;
  // An empty result stays an array: when all parts are paid it must not fall through to null,
  // which would offer the whole pay again.
  return record.payoutParts?.filter((part) => !isPaid(part)) ?? null;
}

/**
 * One paid part is enough to block the return, because money has already gone out. A failed part
 * does not block it.
 */
export const canReturnPayroll = (record: SalaryRecord) =>
  isConfirmedAnd(record, HANDOFF.submitted, HANDOFF.accepted) && !record.payoutParts?.some(isPaid);

const isPartFilter = (filter: string) => filter === 'am' || filter === 'pm';

/**
 * The caller supplies the rule for "submit". A filter without a special meaning is compared with
 * the status as text, so "6" finds confirmed pay.
 */
export function payrollFilterMatch(
  record: SalaryRecord,
  filter: string,
  canHandoff: (record: SalaryRecord) => boolean,
): boolean {
  if (filter === 'submit') return canHandoff(record);
  if (filter === 'feedback') return isDisputed(record);
  if (filter === 'late') return record.feedbackLate;
  if (filter === 'handoff') return record.handoffStatus === HANDOFF.submitted;
  if (!isPartFilter(filter)) return filter === '' || filter === String(record.status);
  // Pay that goes out in one sum has no parts and never matches "am" or "pm".
  const part = record.payoutParts?.find((one) => one.part === filter);
  return record.status === STATUS.confirmed && !!part && !isPaid(part);
}

export function salaryFeedbackState(record: SalaryRecord): { open: boolean; late: boolean } {
  const { status, feedbackOpen, feedbackLateChannel } = record;
  // Only an absent flag falls back to the status; an explicit false stays false.
  const open = feedbackOpen ?? (status !== STATUS.draft && status !== STATUS.settled && !isDisputed(record));
  return { open, late: open && feedbackLateChannel };
}

/** What a payout sheet registers: one part, or without one the whole pay. */
export interface PayoutTarget {
  row: SalaryRecord;
  part?: SalaryPayoutPart;
  /** Whether all other parts are paid. */
  last?: boolean;
}

function payoutTargets(row: SalaryRecord, filter: string): PayoutTarget[] {
  const parts = payablePayoutParts(row);
  if (parts === null) return [{ row }];
  // `last` is worked out before the filter runs. Counting afterwards would call "am" the last part
  // while "pm" is merely hidden.
  return (parts ?? [])
    .map((part, _, unpaid) => ({ row, part, last: unpaid.length === 1 }))
    .filter(({ part }) => !isPartFilter(filter) || part.part === filter);
}

/** The steps that a record's panel offers. */
export const handoffSteps = (record: SalaryRecord, access: MaybeAccess, filter: string) => ({
  audit: hrMay(access, 'salary_records.view'),
  submit: hrMay(access, 'salary_handoff.submit') && awaitsHandoff(record),
  payouts: financeMay(access, 'salary_handoff.payout') ? payoutTargets(record, filter) : [],
  accept: financeMay(access, 'salary_handoff.accept') && isConfirmedAnd(record, HANDOFF.submitted),
  return: financeMay(access, 'salary_handoff.return') && canReturnPayroll(record),
});

/**
 * For any other status the lookup gives undefined, so no advance is offered.
 */
const ADVANCE_TITLES: Partial<Record<number, string>> = {
  [STATUS.draft]: '通过税前审核，交员工确认',
  [STATUS.withHr]: '通过税后审核，交员工确认',
};

/** The steps that a record's detail offers. */
export function auditSteps(record: SalaryRecord, access: MaybeAccess) {
  const { status, handoffStatus } = record;
  const audits = canPayroll(access, 'salary_records.salary_confirm');
  // While finance holds the pay, HR cannot reopen its confirmation: status 6 with handoff 2 offers
  // no `reconfirm`, with handoff 3 it does.
  const withFinance = handoffStatus === HANDOFF.submitted || handoffStatus === HANDOFF.accepted;
  return {
    reconfirm: audits && status > STATUS.draft && status < STATUS.settled && !withFinance,
    reply: audits && isDisputed(record),
    edit: canPayroll(access, 'salary_records.edit') && !isConfirmed(record),
    calculate: canPayroll(access, 'salary_records.calculate') && status === STATUS.draft,
    advanceTitle: audits ? ADVANCE_TITLES[status] : undefined,
  };
}
