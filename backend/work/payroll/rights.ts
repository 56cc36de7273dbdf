import { refuse } from '../../core/refusal.ts';
import type { Role, Staff } from '../../core/staff.ts';
import { hasRight, requireStaff } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { payslips, payslipsOfMonth, type Payslip } from './payslips.ts';
import { requirePeriod } from './periods.ts';

const SIDES: Record<'hr' | 'finance' | 'either', Role[]> = {
  hr: ['owner', 'hr'],
  finance: ['owner', 'finance'],
  either: ['owner', 'hr', 'finance'],
};

/** Payroll goes by the role. A configured set of rights can narrow it, but opens it to nobody else. */
export function requirePayroll(call: Call, side: keyof typeof SIDES, key: string): Staff {
  const post = requireStaff(call);
  const allowed = SIDES[side].includes(post.role) && (!post.template || hasRight(post, key));
  return allowed ? post.staff : refuse('没有操作权限', 403);
}

/** Staff who are limited to some stores handle the pay of those alone. */
export const reaches = ({ businessId, storeIds }: Staff, payslip: Payslip) =>
  payslip.businessId === businessId && (storeIds === null || storeIds.includes(payslip.storeId ?? 0));

export const requirePayslip = (staff: Staff, id: number) =>
  payslips.need(id, (payslip) => reaches(staff, payslip));

/** Those of the month that the request names. */
export const payslipsAskedFor = (call: Call, staff: Staff) =>
  payslipsOfMonth(staff.businessId, requirePeriod(call)).filter((payslip) => reaches(staff, payslip));
