/*
 * Sends payslip news as staff notices, either to the person paid or to the active HR or finance
 * staff who can reach that payslip.
 */
import { isActive, staffMembers, type Role } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { ownerOf, type Payslip } from './payslips.ts';
import { reaches } from './rights.ts';

export function tellOwner(payslip: Payslip, news: string, content: string): void {
  notifyStaff(ownerOf(payslip), { title: `${payslip.period} ${news}`, content, path: '/my-salary' });
}

/** In a business without that department, its owner does the work. */
const tellDepartment = (role: Role) => (payslip: Payslip, news: string, content: string) => {
  const all = (wanted: Role) =>
    staffMembers.where((staff) => staff.role === wanted && isActive(staff) && reaches(staff, payslip));
  const title = `${ownerOf(payslip).name} ${payslip.period} ${news}`;
  // `owner` is the role here, not the person whose payslip it is. The fallback also applies when
  // the department's staff are inactive or cannot reach this payslip.
  for (const staff of all(role).length > 0 ? all(role) : all('owner')) {
    notifyStaff(staff, { title, content, path: `/salary-records?tab=handoff&period=${payslip.period}` });
  }
};

export const tellHr = tellDepartment('hr');
export const tellFinance = tellDepartment('finance');
