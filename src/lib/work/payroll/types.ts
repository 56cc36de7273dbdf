import type { Numeric } from '@/lib/format/number';

export type AmountField =
  | 'baseSalary'
  | 'commission'
  | 'bonus'
  | 'reward'
  | 'deduction'
  | 'socialPersonal'
  | 'housingFund'
  | 'incomeTax'
  | 'employerSocial'
  | 'employerFund';

/** Cents; null where the reply does not carry the amount. */
type SalaryAmounts = Record<AmountField | 'gross' | 'net', number | null>;

/** One person's pay for one month. Each route fills only the fields that its screen shows. */
export interface SalaryRecord extends SalaryAmounts {
  id: number;
  period: string;
  name: string;
  status: number;
  handoffStatus: number;
  feedbackStatus: number;
  feedback: string;
  feedbackAt: string;
  feedbackLate: boolean;
  feedbackReply: string;
  /** Undefined when the backend does not say, which is not the same as false. */
  feedbackOpen?: boolean;
  feedbackLateChannel: boolean;
  confirmDeadline: string;
  pushedAt: string;
  templateName: string;
  stadiumName: string;
  breakdown: SalaryBreakdownItem[];
  dataDetails: SalaryParamDetail[];
  legacyCalculation?: SalaryLegacyCalculation;
  remark: string;
  rewardRemark: string;
  deductionRemark: string;
  adjustments: SalaryAdjustment[];
  assessment?: SalaryAssessment;
  /** Undefined when the pay goes out in one sum. */
  payoutParts?: SalaryPayoutPart[];
  handoffHistory: SalaryHandoffEvent[];
  operationLogs: SalaryOperationLog[];
  payouts: SalaryPayout[];
}

export interface SalaryBreakdownItem {
  name: string;
  value: number;
  unit: string;
}

/** A value as it was taken when the pay was calculated. */
export interface SalaryParamDetail {
  key: string;
  /** The key when it has no name. */
  paramName: string;
  paramData: number;
  unit: string;
  changeValue: number;
  remark: string;
}

/** What a payslip of the earlier calculation method kept. */
export interface SalaryLegacyCalculation {
  calculations: { name: string; value: number | null; condition: string; expression: string }[];
  parameters: { key: string; name: string; value: Numeric; adjustment: Numeric; remark: string }[];
}

export interface SalaryAdjustment {
  id: number;
  sourcePeriod: string;
  targetPeriod: string;
  reason: string;
  amount: number;
}

export type SalaryAssessment = Record<'totalScore' | 'coefficient' | 'grade', string>;

export interface SalaryPayoutPart {
  /** "am" or "pm". */
  part: string;
  amount: number;
  /** "pending", "paid" or "failed". */
  status: string;
}

export interface SalaryPayout {
  /** Empty for a payment of the whole pay. */
  part: string;
  amount: number;
  paidAt: string;
}

export interface SalaryHandoffEvent {
  at: string;
  action: string;
  part: string;
  amount: number | null;
  reason: string;
  bankReference: string;
  hasReceipt: boolean;
  /** Names the receipt. */
  requestId: string;
}

export interface SalaryOperationLog {
  at: string;
  action: string;
  actor: string;
}

export interface SalaryConfirmPolicy {
  configured: boolean;
  forcePrompt: boolean;
  /** Staff may still object once their pay is settled. */
  settledFeedback: boolean;
}

export interface SalaryPromptSetting {
  /** Empty when no prompt is scheduled. */
  startsAt: string;
}
