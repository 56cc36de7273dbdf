// The texts for a record's amounts and history.

import { formatNumber, type Numeric } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { humanDateTime } from '@/lib/work/kit/dates';
import { formatCents, symbolFirst } from '@/lib/work/kit/money';

import {
  HANDOFF_ACTION_TEXT,
  HANDOFF_STATUS_TEXT,
  PAYOUT_PART_TEXT,
  PAYOUT_STATUS_TEXT,
  PAYROLL_AMOUNT_FIELDS,
  PAYROLL_LOG_ACTION_TEXT,
} from './labels';
import { isDisputed } from './rules';
import type {
  SalaryAdjustment,
  SalaryHandoffEvent,
  SalaryOperationLog,
  SalaryPayout,
  SalaryPayoutPart,
  SalaryRecord,
} from './types';

/** For a staff member's own payslip: a missing amount is "—", not zero, and the sign follows the "¥". */
export const payslipYuan = (cents: number | null) => (cents === null ? '—' : symbolFirst(cents));

/**
 * The plus is added here, before the "¥", for zero and above. A negative amount brings its own
 * minus from `payslipYuan`.
 */
export const adjustmentYuan = ({ amount }: SalaryAdjustment) =>
  `${amount >= 0 ? '+' : ''}${payslipYuan(amount)}`;

/**
 * A unit that is missing here is not an error: the number is then shown without a suffix.
 */
const UNIT_SUFFIXES: Partial<Record<string, string>> = { count: ' 课时/次', hours: ' 小时', score: ' 分' };

/**
 * A value without a unit counts as an amount in cents, so 300 reads "¥3.00", but with the unit
 * `hours` it is a plain number of hours.
 */
export const salaryPartValue = (value: Numeric, unit?: string) =>
  !unit || unit === 'amount' ? formatCents(value) : formatNumber(value) + (UNIT_SUFFIXES[unit] ?? '');

/**
 * Cut by position: fields 0 to 3 are income, 4 to 7 are withheld, and the rest are paid by the
 * employer. Adding or moving a field in `PAYROLL_AMOUNT_FIELDS` means adjusting these bounds.
 */
const SECTIONS = [
  { title: '收入', hint: '', fields: PAYROLL_AMOUNT_FIELDS.slice(0, 4) },
  { title: '个人扣缴', hint: '从应发里扣除', fields: PAYROLL_AMOUNT_FIELDS.slice(4, 8) },
  { title: '单位承担', hint: '公司缴纳，不从工资里扣', fields: PAYROLL_AMOUNT_FIELDS.slice(8) },
];

/**
 * A missing amount counts as 0 here, while `payslipYuan` shows it as "—".
 */
export const payrollSections = (record: SalaryRecord) =>
  SECTIONS.map(({ title, hint, fields }) => ({
    title,
    hint,
    rows: fields.map(({ key, label }) => ({ key, label, cents: record[key] ?? 0 })),
  }));

/**
 * `withheld` comes from the two totals, not from adding up the deduction fields. A gross of 500000
 * and a net of 420000 cents give 80000; a net above the gross gives 0, never a negative figure.
 */
export function payrollTotals(record: SalaryRecord) {
  const gross = record.gross ?? 0;
  const net = record.net ?? 0;
  return { gross, net, withheld: Math.max(0, gross - net) };
}

/** "上午那笔 ¥3.00" */
export const partAmountText = (part: string, cents: number | null) =>
  joined([PAYOUT_PART_TEXT[part], cents === null ? '' : formatCents(cents)], ' ');

export const payoutPartLine = ({ part, amount, status }: SalaryPayoutPart) =>
  joined([partAmountText(part, amount), PAYOUT_STATUS_TEXT[status]]);

/**
 * The caller passes in how times are written. An empty `paidAt` never reaches that function.
 */
export const payoutReceiptLine = (
  { part, amount, paidAt }: SalaryPayout,
  formatTime: (instant: string) => string,
) => ({
  label: PAYOUT_PART_TEXT[part] ?? '工资发放',
  value: joined([formatCents(amount), paidAt && formatTime(paidAt)]),
});

/**
 * An open objection comes first. Once it is answered, only a late one still leaves a note; one
 * made in time gives an empty text.
 */
function objectionText(record: SalaryRecord): string {
  if (isDisputed(record)) return record.feedbackLate ? '逾期异议待处理（特殊通道）' : '有待处理异议';
  return record.feedbackLate ? '逾期异议已答复' : '';
}

export const handoffStatusLine = (record: SalaryRecord) =>
  joined([
    HANDOFF_STATUS_TEXT[record.handoffStatus],
    objectionText(record),
    record.confirmDeadline && `确认截止 ${humanDateTime(record.confirmDeadline)}`,
  ]);

/**
 * An unknown action is shown by its code. The brackets appear only for an event with a part:
 * `payout_success` for `am` with 300 cents reads "发放成功（上午那笔 ¥3.00）".
 */
export function handoffEventLine({ at, action, part, amount, reason }: SalaryHandoffEvent): string {
  const step = `${HANDOFF_ACTION_TEXT[action] ?? action}${part && `（${partAmountText(part, amount)}）`}`;
  return joined([`${humanDateTime(at)} · ${step}`, reason], ' ');
}

export const operationLogLine = ({ at, action, actor }: SalaryOperationLog) =>
  `${humanDateTime(at)} · ${PAYROLL_LOG_ACTION_TEXT[action] ?? action} · 操作人 ${actor}`;
