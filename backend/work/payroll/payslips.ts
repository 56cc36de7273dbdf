// One person's pay for one month. It moves on three axes: audit and confirmation, the handoff to finance, and an objection.

import { now } from '../../core/clock.ts';
import { staffMembers } from '../../core/staff.ts';
import { sumOf } from '../../core/sums.ts';
import { Table } from '../../core/table.ts';
import type { Unit } from './metrics.ts';
import type { SalaryTemplate } from './templates.ts';

/** HR audits twice, before and after tax, and the staff member confirms after each. */
export const STATUS = { draft: 1, preTax: 3, withHr: 4, afterTax: 5, confirmed: 6, settled: 7 } as const;

export const HANDOFF = { none: 0, submitted: 1, accepted: 2, returned: 3 } as const;

const INCOME = ['baseSalary', 'commission', 'bonus', 'reward'] as const;
const WITHHELD = ['deduction', 'socialPersonal', 'housingFund', 'incomeTax'] as const;
const EMPLOYERS = ['employerSocial', 'employerFund'] as const;

export const AMOUNT_FIELDS = [...INCOME, ...WITHHELD, ...EMPLOYERS];

export type Amounts = Record<(typeof AMOUNT_FIELDS)[number], number>;

export type Part = 'am' | 'pm';

/** What the last calculation came to, and what it rested on. */
export interface Calculation {
  template: SalaryTemplate;
  /** Where the person's business was counted. */
  storeIds: number[];
  amounts: Amounts;
  lines: { name: string; value: number }[];
  measured: { key: string; name: string; value: number; unit: Unit }[];
}

interface Objection {
  content: string;
  at: number;
  late: boolean;
  /** Empty until HR has answered. */
  reply: string;
}

export interface HandoffEvent {
  at: number;
  action: 'submit' | 'accept' | 'return' | 'payout_success' | 'payout_failed';
  reason?: string;
  /** The rest is for payouts. One without a part is of the whole pay. */
  part?: Part;
  amount?: number;
  requestId?: string;
  paidAt?: number;
  bankReference?: string;
  /** A data URL. */
  receipt?: string;
}

/** A fault of an earlier, settled month that this one makes good: as a reward or, below zero, a deduction. */
interface Adjustment {
  sourcePeriod: string;
  reason: string;
  amount: number;
}

export interface Payslip extends Calculation {
  id: number;
  businessId: number;
  staffId: number;
  /** The store that bears it; null for head office. */
  storeId: number | null;
  period: string;
  status: (typeof STATUS)[keyof typeof STATUS];
  handoff: (typeof HANDOFF)[keyof typeof HANDOFF];
  objection: Objection | null;
  assessment: { totalScore: number; coefficient: number; grade: string } | null;
  adjustments: Adjustment[];
  remark: string;
  pushedAt: number | null;
  deadline: number | null;
  /** Set by HR, so it stays when the payslip is pushed again. */
  deadlineIsSet: boolean;
  /** The day of the last reminder. */
  remindedOn: string;
  /** Whether its owner has been shown it since it was last pushed. */
  seen: boolean;
  updatedAt: number;
  log: { at: number; action: string; actorId: number | null }[];
  handoffHistory: HandoffEvent[];
}

export const payslips = new Table<Payslip>('工资条不存在', 7001);

const byMonth = payslips.index(({ businessId, period }) => `${businessId} ${period}`);

export const payslipsOfMonth = (businessId: number, period: string) => byMonth(`${businessId} ${period}`);

export const payslipsOfStaff = payslips.index(({ staffId }) => staffId);

export const payslipOf = (staffId: number, period: string) =>
  payslipsOfStaff(staffId).find((payslip) => payslip.period === period);

export const ownerOf = ({ staffId }: Payslip) => staffMembers.need(staffId);

const fieldsSum = (amounts: Amounts, fields: readonly (keyof Amounts)[]) =>
  sumOf(fields, (field) => amounts[field]);

export const grossOf = (amounts: Amounts) => fieldsSum(amounts, INCOME);

export const netOf = (amounts: Amounts) => grossOf(amounts) - fieldsSum(amounts, WITHHELD);

/** What the company spends on it. */
export const costOf = (amounts: Amounts) =>
  grossOf(amounts) - amounts.deduction + fieldsSum(amounts, EMPLOYERS);

/** The calculated lines and what HR changed by hand, which together make up commission and bonus. */
export function breakdownOf({ lines, amounts }: Payslip): Payslip['lines'] {
  const byHand = lines.reduce((rest, { value }) => rest - value, amounts.commission + amounts.bonus);
  return byHand === 0 ? lines : [...lines, { name: '提成与奖金手工调整', value: byHand }];
}

export const isDisputed = ({ objection }: Payslip) => objection?.reply === '';

export const isOwnersTurn = ({ status }: Payslip) => status === STATUS.preTax || status === STATUS.afterTax;

export const awaitsOwner = (payslip: Payslip) => isOwnersTurn(payslip) && !isDisputed(payslip);

export const isOverdue = ({ deadline }: Payslip) => deadline !== null && now() > deadline;

export const isConfirmed = ({ status }: Payslip) => status >= STATUS.confirmed;

export const isWithFinance = ({ handoff }: Payslip) =>
  handoff === HANDOFF.submitted || handoff === HANDOFF.accepted;
