/*
 * Declares for each payroll route who may call it, who may not, and which values a call carries.
 * HR and finance mirror each other: a route open to one names the other as refused. The sample
 * payslips come from the cast, so their state there has to suit the step that uses them.
 */
import { PEOPLE } from '../../core/cast.ts';
import type { Guards } from '../../testing/guards.ts';
import { COMMISSION_PARAM, PAYSLIP } from './cast.ts';

const byHr = { by: PEOPLE.hr, notBy: PEOPLE.finance };
const byFinance = { by: PEOPLE.finance, notBy: PEOPLE.hr };

/**
 * Five routes share this payslip, so changing its id moves them all.
 */
const audit = { ...byHr, values: { id: PAYSLIP.toAudit } };
const companyWide = { ...byHr, values: {}, anyBusiness: true } as const;

/**
 * Staff act here on their own payslips, so these entries name no role.
 */
export const GUARDS: Guards = {
  'POST /api/salary/records/:id/confirm-mine': 'own',
  'POST /api/salary/records/:id/feedback-mine': 'own',
  'PATCH /api/salary/records/:id': audit,
  'POST /api/salary/records/:id/calculate': audit,
  'POST /api/salary/records/:id/advance': audit,
  'POST /api/salary/records/:id/reconfirm': audit,
  'POST /api/salary/records/:id/feedback-reply': audit,
  'POST /api/salary-workflow/submit': { ...byHr, values: { ids: [PAYSLIP.toSubmit] } },
  'POST /api/salary-workflow/accept': { ...byFinance, values: { ids: [PAYSLIP.toAccept] } },
  'POST /api/salary-workflow/return': { ...byFinance, values: { ids: [PAYSLIP.toAccept] } },
  'POST /api/salary-workflow/payout': { ...byFinance, values: { id: PAYSLIP.toPay } },
  'POST /api/salary-workflow/prompt': companyWide,
  'POST /api/salary-workflow/deadline': companyWide,
  'POST /api/salary-workflow/remind': companyWide,
  'POST /api/salary-workflow/confirm-policy': companyWide,
  'POST /api/salary/params': companyWide,
  'PATCH /api/salary/params/:id': { ...byHr, values: { id: COMMISSION_PARAM } },
};
