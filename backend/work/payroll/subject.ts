import { PEOPLE } from '../../core/cast.ts';
import { backdated, DAY, dayOf, isoText, momentOf, now, today } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { requireFeedback } from '../hr/hrNotices.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';
import {
  awaitsOwner,
  confirmPayslip,
  isOverdue,
  objectToPayslip,
  payslips,
  sendPayslip,
  STATUS,
  type Payslip,
} from './payslips.ts';

const lastMonth = () => dayOf(momentOf(`${today().slice(0, 7)}-01`) - DAY).slice(0, 7);

const promptRow = (payslip: Payslip) => ({
  id: payslip.id,
  period: payslip.period,
  status: payslip.status,
  updatedAt: isoText(payslip.updatedAt),
  scheduledAt: isoText(payslip.sentAt),
  forced: payslip.forced,
  overdue: isOverdue(payslip),
});

function ownPayslip(call: Call): Payslip {
  const staff = requireStaffAccount(call);
  return payslips.need(call.int('id'), ({ staffId }) => staffId === staff.id);
}

export const payroll: Subject = {
  seed() {
    const terms = { period: lastMonth(), status: STATUS.afterTax, forced: false };
    backdated(now() - DAY, () => sendPayslip(staffOf(PEOPLE.withPayslip), terms));
  },

  routes: {
    'GET /api/salary/records/mine-prompts'(call) {
      const staff = requireStaffAccount(call);
      return payslips.where((payslip) => payslip.staffId === staff.id && awaitsOwner(payslip)).map(promptRow);
    },
    'POST /api/salary/records/:id/confirm-mine': (call) => confirmPayslip(ownPayslip(call)),
    'POST /api/salary/records/:id/feedback-mine': (call) =>
      objectToPayslip(ownPayslip(call), requireFeedback(call)),
  },

  levers: {
    'hr-sends-payslip': {
      about:
        'HR asks the staff member with this `phone` to confirm the pay of `period` (else last month), `afterTax` or before. A `forced` prompt cannot be put off; `daysAgo` above 3 makes it overdue.',
      example: { phone: PEOPLE.coach.phone, afterTax: false, forced: true, daysAgo: 0 },
      pull(input) {
        const staff = staffOf({ phone: input.text('phone') });
        const terms = {
          period: input.text('period') || lastMonth(),
          status: input.flag('afterTax') ? STATUS.afterTax : STATUS.preTax,
          forced: input.flag('forced'),
        };
        return backdated(now() - input.number('daysAgo') * DAY, () => sendPayslip(staff, terms));
      },
    },
  },
};
