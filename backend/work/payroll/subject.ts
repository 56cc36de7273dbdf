/*
 * Joins payroll to the HTTP layer: the seeding of templates, four route tables merged into one,
 * and a lever that plays HR's part. The merge is a spread, so a path found in two tables would be
 * answered by the later one. The lever finds or opens a payslip, passes its audit, then starts the
 * prompt and sets the policy.
 */
import { PEOPLE } from '../../core/cast.ts';
import { daysAgo, now, thisMonth } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import type { Subject } from '../../http/subject.ts';
import { openPayslip, passAudit } from './audit.ts';
import { policyOf, schedulePrompt, setPolicy } from './confirming.ts';
import { ownRoutes } from './ownRoutes.ts';
import { paramRoutes } from './paramRoutes.ts';
import { payslipOf } from './payslips.ts';
import { recordRoutes } from './recordRoutes.ts';
import { seedTemplates } from './seed.ts';
import { workflowRoutes } from './workflowRoutes.ts';

export const payroll: Subject = {
  seed: seedTemplates,

  routes: { ...ownRoutes, ...recordRoutes, ...workflowRoutes, ...paramRoutes },

  levers: {
    'hr-sends-payslip': {
      about:
        'HR passes the pay of `period` (else this month) of the staff member with this `phone`, and starts that month’s prompt. A `forced` prompt cannot be put off; `daysAgo` above 3 makes it overdue.',
      example: { phone: PEOPLE.coach.phone, forced: true, daysAgo: 0 },
      pull(input) {
        const staff = staffOf({ phone: input.text('phone') });
        const period = input.text('period') || thisMonth();
        const payslip = payslipOf(staff.id, period) ?? openPayslip(staff, period);
        // Only the audit runs inside `daysAgo`; the prompt below is scheduled outside that
        // callback, from the present moment.
        daysAgo(input.number('daysAgo'), () => passAudit(payslip, staffOf(PEOPLE.hr)));
        schedulePrompt(payslip, now());
        // Spreading the current policy first keeps its other settings. The change holds for the
        // whole business, not just for this payslip.
        setPolicy(staff.businessId, { ...policyOf(staff.businessId), forcePrompt: input.flag('forced') });
        return { id: payslip.id };
      },
    },
  },
};
