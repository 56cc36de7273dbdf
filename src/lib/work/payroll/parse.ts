/*
 * Turns the backend's raw answers about payslips into the typed records that the payroll screens
 * use. `parseSalaryRecord` is the centre: it reads the plain fields itself and hands parameter
 * details, older calculations and handoff events to the small parsers above it. Each field is read
 * by a helper chosen for what a missing value should mean, so swapping `num` for `numberOrNull`
 * changes what users see.
 */
import type { Numeric } from '@/lib/format/number';
import {
  isRecord,
  nestedName,
  num,
  numberOrNull,
  optionalFlag,
  record,
  records,
  strictFlag,
  text,
  type Raw,
} from '@/lib/read/fields';

import type {
  SalaryConfirmPolicy,
  SalaryHandoffEvent,
  SalaryLegacyCalculation,
  SalaryParamDetail,
  SalaryRecord,
} from './types';

/** For values that are shown as they come, and in which 0 differs from "0". */
export const numberOrText = (value: unknown): Numeric =>
  typeof value === 'number' || typeof value === 'string' ? value : null;

/**
 * Takes one entry of an object keyed by parameter, so the key comes from outside the entry. It
 * also stands in for a missing name.
 */
function parseParamDetail([key, entry]: [string, unknown]): SalaryParamDetail {
  const raw = record(entry);
  return {
    key,
    paramName: text(raw.paramName) || key,
    paramData: num(raw.paramData),
    unit: text(raw.unit),
    changeValue: num(raw.changeValue),
    remark: text(raw.remark),
  };
}

/**
 * Calculated values become numbers or null, but a parameter's value and adjustment keep the type
 * they came in, through `numberOrText`, so "0" is not turned into 0.
 */
const parseLegacyCalculation = ({ calculations, parameters }: Raw): SalaryLegacyCalculation => ({
  calculations: records(calculations).map((raw) => ({
    name: text(raw.name),
    value: numberOrNull(raw.value),
    condition: text(raw.condition),
    expression: text(raw.expression),
  })),
  parameters: records(parameters).map((raw) => ({
    key: text(raw.key),
    name: text(raw.name),
    value: numberOrText(raw.value),
    adjustment: numberOrText(raw.adjustment),
    remark: text(raw.remark),
  })),
});

/**
 * The amount may be null here, and `partAmountText` then leaves it out; a 0 would be shown as a
 * real sum.
 */
const parseHandoffEvent = (raw: Raw): SalaryHandoffEvent => ({
  at: text(raw.at),
  action: text(raw.action),
  part: text(raw.part),
  amount: numberOrNull(raw.amount),
  reason: text(raw.reason),
  bankReference: text(raw.bankReference),
  hasReceipt: strictFlag(raw.hasReceipt),
  requestId: text(raw.requestId),
});

/**
 * Three fields are taken out of `raw` first because they may be absent as a whole and then stay
 * undefined. That matters for `payoutParts`, whose presence decides whether the payout filters are
 * offered: an empty array stays an array. Wage amounts keep null apart from 0, so that a staff
 * member's payslip can show "—" for one that is missing. Lists such as `adjustments` and `payouts`
 * have no such difference and go through `records`. A new field in `SalaryRecord` has to be read
 * here too, since nothing is copied over unread.
 */
export const parseSalaryRecord = ({
  assessment,
  legacyCalculation,
  payoutParts,
  ...raw
}: Raw): SalaryRecord => ({
  id: num(raw.id),
  period: text(raw.period),
  name: text(raw.name),
  status: num(raw.status),
  handoffStatus: num(raw.handoffStatus),
  feedbackStatus: num(raw.feedbackStatus),
  feedback: text(raw.feedback),
  feedbackAt: text(raw.feedbackAt),
  feedbackLate: strictFlag(raw.feedbackLate),
  feedbackReply: text(raw.feedbackReply),
  feedbackOpen: optionalFlag(raw.feedbackOpen),
  feedbackLateChannel: strictFlag(raw.feedbackLateChannel),
  confirmDeadline: text(raw.confirmDeadline),
  pushedAt: text(raw.pushedAt),
  templateName: nestedName(raw.template),
  stadiumName: nestedName(raw.stadium),

  gross: numberOrNull(raw.gross),
  net: numberOrNull(raw.net),
  baseSalary: numberOrNull(raw.baseSalary),
  commission: numberOrNull(raw.commission),
  bonus: numberOrNull(raw.bonus),
  reward: numberOrNull(raw.reward),
  deduction: numberOrNull(raw.deduction),
  socialPersonal: numberOrNull(raw.socialPersonal),
  housingFund: numberOrNull(raw.housingFund),
  incomeTax: numberOrNull(raw.incomeTax),
  employerSocial: numberOrNull(raw.employerSocial),
  employerFund: numberOrNull(raw.employerFund),

  breakdown: records(raw.breakdown).map(({ name, value, unit }) => ({
    name: text(name),
    value: num(value),
    unit: text(unit),
  })),
  dataDetails: Object.entries(record(raw.dataDetails)).map(parseParamDetail),
  legacyCalculation: isRecord(legacyCalculation) ? parseLegacyCalculation(legacyCalculation) : undefined,
  remark: text(raw.remark),
  rewardRemark: text(raw.rewardRemark),
  deductionRemark: text(raw.deductionRemark),
  adjustments: records(raw.adjustments).map(({ id, sourcePeriod, targetPeriod, reason, amount }) => ({
    id: num(id),
    sourcePeriod: text(sourcePeriod),
    targetPeriod: text(targetPeriod),
    reason: text(reason),
    amount: num(amount),
  })),
  assessment: isRecord(assessment)
    ? {
        totalScore: text(assessment.totalScore),
        coefficient: text(assessment.coefficient),
        grade: text(assessment.grade),
      }
    : undefined,

  payoutParts: Array.isArray(payoutParts)
    ? records(payoutParts).map(({ part, amount, status }) => ({
        part: text(part),
        amount: num(amount),
        status: text(status),
      }))
    : undefined,
  handoffHistory: records(raw.handoffHistory).map(parseHandoffEvent),
  operationLogs: records(raw.operationLogs).map(({ at, action, actor }) => ({
    at: text(at),
    action: text(action),
    actor: text(actor),
  })),
  payouts: records(raw.payouts).map(({ part, amount, paidAt }) => ({
    part: text(part),
    amount: num(amount),
    paidAt: text(paidAt),
  })),
});

/**
 * Also reads `configured`, which is not among the fields sent when the policy is saved.
 */
export const parseConfirmPolicy = (raw: Raw): SalaryConfirmPolicy => ({
  configured: strictFlag(raw.configured),
  forcePrompt: strictFlag(raw.forcePrompt),
  settledFeedback: strictFlag(raw.settledFeedback),
});
