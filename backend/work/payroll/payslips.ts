import { DAY, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { notifyStaff } from '../../core/staffNotices.ts';

/** The staff member confirms twice, before and after tax; HR audits in between. */
export const STATUS = { preTax: 3, withHr: 4, afterTax: 5, confirmed: 6 } as const;

const DAYS_TO_CONFIRM = 3;

export interface Payslip {
  id: number;
  staffId: number;
  /** "YYYY-MM" */
  period: string;
  status: (typeof STATUS)[keyof typeof STATUS];
  /** Its prompt cannot be put off. */
  forced: boolean;
  sentAt: number;
  updatedAt: number;
  /** One that HR has not answered yet. */
  objection: { content: string; late: boolean } | null;
}

export const payslips = new Table<Payslip>('工资条不存在', 7001);

export const awaitsOwner = ({ status, objection }: Payslip) =>
  (status === STATUS.preTax || status === STATUS.afterTax) && !objection;

export const isOverdue = (payslip: Payslip) => now() > payslip.sentAt + DAYS_TO_CONFIRM * DAY;

export function sendPayslip(staff: Staff, terms: Pick<Payslip, 'period' | 'status' | 'forced'>): Payslip {
  notifyStaff(staff, {
    title: `${terms.period} 工资待确认`,
    content: `请在 ${DAYS_TO_CONFIRM} 天内查看明细并确认，发现问题可提交异议。`,
    path: '/my-salary',
  });
  return payslips.add({ ...terms, staffId: staff.id, sentAt: now(), updatedAt: now(), objection: null });
}

function requireOwnersTurn(payslip: Payslip): void {
  if (payslip.objection) refuse('你的异议正在等待人事处理');
  if (!awaitsOwner(payslip)) refuse('该工资条当前无需确认');
}

export function confirmPayslip(payslip: Payslip): void {
  requireOwnersTurn(payslip);
  payslip.status = payslip.status === STATUS.preTax ? STATUS.withHr : STATUS.confirmed;
  payslip.updatedAt = now();
}

export function objectToPayslip(payslip: Payslip, content: string): void {
  requireOwnersTurn(payslip);
  payslip.objection = { content, late: isOverdue(payslip) };
  payslip.updatedAt = now();
}
