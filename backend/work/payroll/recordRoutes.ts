// Other people's payslips: HR's audit of one, and a store's list.

import { MOST_CENTS } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { answerObjection, editAmounts, passAudit, recalculate, sendBack } from './audit.ts';
import { AMOUNT_FIELDS, type Amounts, type Payslip } from './payslips.ts';
import { payslipsAskedFor, requirePayroll, requirePayslip } from './rights.ts';
import { auditDetail, sourceReport, storeFigures, storeRow } from './wire.ts';

/** A route of HR's about the payslip in its path. */
const byHr =
  (action: string, handle: (payslip: Payslip, by: Staff, call: Call) => unknown) => (call: Call) => {
    // The right is checked before the payslip is looked up, so someone without it gets 403
    // whatever the id. A payslip beyond the staff member's stores or business is then simply not
    // found.
    const staff = requirePayroll(call, 'hr', `salary_records.${action}`);
    return handle(requirePayslip(staff, call.int('id')), staff, call);
  };

/**
 * Takes only the amounts that the request holds; the others are left out, not set to zero.
 */
function readEdits(call: Call): Partial<Amounts> {
  const edits = AMOUNT_FIELDS.filter((field) => call.has(field)).map((field) => {
    // The fallback of -1 lies below the range, so it is refused and cannot slip in as a real
    // amount. Zero is allowed.
    const cents = call.number(field, -1);
    return Number.isInteger(cents) && cents >= 0 && cents <= MOST_CENTS
      ? [field, cents]
      : refuse('金额不正确');
  });
  // A request without any amount is refused, so no empty change is made.
  return edits.length > 0 ? Object.fromEntries(edits) : refuse('没有需要调整的金额');
}

/**
 * Adds up each figure by its name: nets of 500 and 700 give 1200. No payslips give an empty
 * object, not zeros.
 */
function summaryOf(found: Payslip[]): Record<string, number> {
  const summary: Record<string, number> = {};
  for (const [field, cents] of found.flatMap((payslip) => Object.entries(storeFigures(payslip)))) {
    summary[field] = (summary[field] ?? 0) + cents;
  }
  return summary;
}

export const recordRoutes: Routes = {
  'GET /api/salary/records'(call) {
    const { staff, storeIds } = requireRight(call, 'salary_records.view', 'salary:record:view');
    // A payslip of head office has no store and is looked up as store 0.
    const found = payslipsAskedFor(call, staff)
      .filter(({ storeId }) => storeIds.includes(storeId ?? 0))
      .filter(({ status }) => !call.has('status') || status === call.int('status'));
    // The summary covers everything found, while the list holds just the page asked for.
    return { ...listPage(call, found, storeRow), summary: summaryOf(found) };
  },

  'GET /api/salary/records/:id': byHr('view', auditDetail),

  'GET /api/salary/records/:id/sources': byHr('view', (payslip, _, call) => {
    // Looks among the values kept from the last calculation, so a key that this payslip's template
    // did not use is answered with 404.
    const measured = payslip.measured.find(({ key }) => key === call.text('key'));
    return sourceReport(payslip, measured ?? refuse('算薪参数不存在', 404));
  }),

  'PATCH /api/salary/records/:id': byHr('edit', (payslip, by, call) =>
    editAmounts(payslip, by, readEdits(call), call.text('remark').trim() || refuse('请填写调整说明')),
  ),

  'POST /api/salary/records/:id/calculate': byHr('calculate', recalculate),

  'POST /api/salary/records/:id/advance': byHr('salary_confirm', (payslip, by, call) => {
    // refuse ends the call. Without this check, a second click or an old page could pass the next
    // audit as well, since passAudit serves both.
    if (call.int('expectedStatus') !== payslip.status) refuse('工资状态已变化，请刷新后重试');
    passAudit(payslip, by);
  }),

  'POST /api/salary/records/:id/reconfirm': byHr('salary_confirm', sendBack),

  'POST /api/salary/records/:id/feedback-reply': byHr('salary_confirm', (payslip, by, call) =>
    answerObjection(payslip, by, call.text('reply').trim() || refuse('请填写处理回复')),
  ),
};
