/*
 * Maps the pay and contract routes to who opens each: HR, the manager, or the staff member whose
 * own payslip or contract is shown, with its id where the route needs one.
 */
import { PEOPLE } from '../../../backend/core/cast.ts';
import { OWN_CONTRACT, PAYSLIP } from '../../../backend/work/payroll/cast.ts';
import type { Screens } from '../../testing/examples.ts';

export const SCREENS: Screens = {
  '/work/hr/payroll': { as: PEOPLE.hr },
  '/work/store/staff-salary': { as: PEOPLE.manager },
  '/work/salary': { as: PEOPLE.withPayslip },
  '/work/salary/[id]': { as: PEOPLE.withPayslip, params: { id: PAYSLIP.toConfirm } },
  '/work/my-contracts': { as: PEOPLE.coach },
  '/work/my-contracts/[id]': { as: PEOPLE.coach, params: { id: OWN_CONTRACT } },
};
