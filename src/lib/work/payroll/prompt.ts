import { num, strictFlag, text, type Raw } from '@/lib/read/fields';

const AWAITING_PRE_TAX = 3;

/** A payslip that waits for its owner's confirmation. */
export interface SalaryPromptRow {
  id: number;
  period: string;
  status: number;
  updatedAt: string;
  scheduledAt: string;
  /** Whether the company wants it handled before anything else. */
  forced: boolean;
  overdue: boolean;
}

export const parseSalaryPrompt = (raw: Raw): SalaryPromptRow => ({
  id: num(raw.id),
  period: text(raw.period),
  status: num(raw.status),
  updatedAt: text(raw.updatedAt),
  scheduledAt: text(raw.scheduledAt),
  forced: strictFlag(raw.forced),
  overdue: strictFlag(raw.overdue),
});

/** A payslip that changes in any way gets a new key, so that it prompts again after it was put off. */
export const putOffKey = (context: string, { id, status, updatedAt, scheduledAt }: SalaryPromptRow) =>
  [context, id, status, updatedAt, scheduledAt].join(':');

export function salaryPromptText({ period, status, forced }: SalaryPromptRow): string {
  const stage = status === AWAITING_PRE_TAX ? '税前' : '税后';
  const request = forced
    ? '公司要求先处理这份工资条：确认无误，或提交异议。'
    : '请查看明细后确认；发现问题可提交异议。';
  return `${period} 工资${stage}核算已准备好，${request}`;
}
