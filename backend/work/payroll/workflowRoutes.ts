// A month's payroll between HR and finance.

import { isoTextOrNull, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { once } from '../../core/requestKeys.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { remind } from './audit.ts';
import { policyOf, promptStartOf, schedulePrompt, setPolicy } from './confirming.ts';
import { acceptInFinance, paymentsOf, registerPayout, returnToHr, submitToFinance } from './handoff.ts';
import { awaitsOwner, isConfirmed, isOverdue, payslips, type Payslip } from './payslips.ts';
import { requirePeriod } from './periods.ts';
import { payslipsAskedFor, requirePayroll, requirePayslip } from './rights.ts';
import { workflowRow } from './wire.ts';

/**
 * Matches a whole base64 data URL of a PNG, JPEG, WebP or PDF. Group 1 is the media type and group
 * 2 the data. The receipt route takes stored receipts apart with this same pattern, so narrowing
 * it would also shut out receipts accepted earlier.
 */
const RECEIPT = /^data:(image\/(?:png|jpeg|webp)|application\/pdf);base64,([A-Za-z0-9+/]+=*)$/;

/**
 * Either side may read; the routes that change something name `hr` or `finance` instead.
 */
const requireReader = (call: Call) => requirePayroll(call, 'either', 'salary_handoff.view');
const requirePlanner = (call: Call) => requirePayroll(call, 'hr', 'salary_handoff.deadline');

/**
 * Text of nothing but spaces is trimmed away and refused like a missing one.
 */
const requireText = (call: Call, name: string, missing: string) => call.text(name).trim() || refuse(missing);

/**
 * `Date.parse` gives NaN for text that it cannot read, and NaN is falsy, so it leads to the
 * refusal.
 */
const requireMoment = (call: Call, name: string) => Date.parse(call.text(name)) || refuse('请输入有效日期');

/** The app hands over one payslip at a time, though in a list. */
function requireListed(call: Call, side: 'hr' | 'finance', action: string): Payslip {
  const staff = requirePayroll(call, side, `salary_handoff.${action}`);
  // Exactly one id is needed: `[7]` passes, while `[]`, `[0]` and `[7, 8]` are refused.
  const [id, ...more] = call.ints('ids');
  return id && more.length === 0 ? requirePayslip(staff, id) : refuse('请选择一条工资记录');
}

function readTransfer(call: Call) {
  // Null stands for a transfer that failed, and no moment, bank reference or receipt is asked for
  // then. A success needs all three.
  if (call.text('outcome') === 'failed') return null;
  if (call.text('outcome') !== 'success') refuse('请选择发放结果');
  const receipt = call.text('receiptUrl');
  const paidAt = requireMoment(call, 'paidAt');
  return {
    paidAt: paidAt <= now() ? paidAt : refuse('实际发放时间不能晚于当前时间'),
    bankReference: requireText(call, 'bankReference', '请填写银行流水号'),
    receipt: RECEIPT.test(receipt) ? receipt : refuse('请上传发放凭证'),
  };
}

export const workflowRoutes: Routes = {
  'GET /api/salary-workflow': (call) => payslipsAskedFor(call, requireReader(call)).map(workflowRow),

  'POST /api/salary-workflow/submit': (call) => submitToFinance(requireListed(call, 'hr', 'submit')),

  'POST /api/salary-workflow/accept': (call) => acceptInFinance(requireListed(call, 'finance', 'accept')),

  'POST /api/salary-workflow/return': (call) =>
    returnToHr(requireListed(call, 'finance', 'return'), requireText(call, 'reason', '请填写退回原因')),

  'POST /api/salary-workflow/payout'(call) {
    const payslip = requirePayslip(requirePayroll(call, 'finance', 'salary_handoff.payout'), call.int('id'));
    const requestId = requireText(call, 'requestId', '缺少请求编号');
    const reason = requireText(call, 'reason', '请填写核对说明或失败原因');
    // Anything other than `am` or `pm` is passed on as undefined.
    const part = (['am', 'pm'] as const).find((key) => key === call.text('part'));
    // The key includes the payslip, so one request id used for two payslips makes two requests.
    // The transfer is read inside the callback, and so is checked only when `once` runs it.
    once(['payout', payslip.id], requestId, () =>
      registerPayout(payslip, { requestId, reason, part }, readTransfer(call)),
    );
  },

  'GET /api/salary-workflow/:id/receipt/:requestId'(call) {
    const payments = paymentsOf(requirePayslip(requireReader(call), call.int('id')));
    const payment = payments.find(({ requestId }) => requestId === call.text('requestId'));
    // A payment that is not found and one without a receipt both fail the pattern, so both are
    // answered with 404.
    const [, type = '', base64 = ''] = RECEIPT.exec(payment?.receipt ?? '') ?? refuse('凭证不存在', 404);
    return new Response(Buffer.from(base64, 'base64'), { headers: { 'content-type': type } });
  },

  'GET /api/salary-workflow/prompt'(call) {
    const { businessId } = requireReader(call);
    return { startsAt: isoTextOrNull(promptStartOf({ businessId, period: requirePeriod(call) })) };
  },

  'POST /api/salary-workflow/prompt'(call) {
    const month = { businessId: requirePlanner(call).businessId, period: requirePeriod(call) };
    // Without `startsAt` the schedule is given null. A `startsAt` that is there but unreadable is
    // refused, not taken as none.
    schedulePrompt(month, call.has('startsAt') ? requireMoment(call, 'startsAt') : null);
  },

  'POST /api/salary-workflow/deadline'(call) {
    const unfinished = payslipsAskedFor(call, requirePlanner(call)).filter(
      (payslip) => !isConfirmed(payslip),
    );
    const deadline = requireMoment(call, 'deadline');
    if (deadline <= now()) refuse('确认截止时间必须晚于当前时间');
    if (unfinished.length === 0) refuse('本月没有未完成确认的工资');
    // The checks all come before this loop, so a refused deadline leaves every payslip as it was.
    // Confirmed payslips were filtered out above and keep their old deadline.
    for (const payslip of unfinished) payslips.update(payslip, { deadline, deadlineIsSet: true });
  },

  'POST /api/salary-workflow/remind'(call) {
    const waiting = payslipsAskedFor(call, requirePayroll(call, 'hr', 'salary_handoff.remind'))
      .filter(awaitsOwner)
      .filter((payslip) => !call.flag('overdueOnly') || isOverdue(payslip));
    // The filter does the sending: `remind` runs once for each waiting payslip, and its answer
    // decides whether that one counts. Five waiting with three true answers give `sent: 3`.
    return { sent: waiting.filter(remind).length };
  },

  'GET /api/salary-workflow/confirm-policy': (call) => policyOf(requireReader(call).businessId),

  'POST /api/salary-workflow/confirm-policy': (call) =>
    setPolicy(requirePlanner(call).businessId, {
      forcePrompt: call.flag('forcePrompt'),
      settledFeedback: call.flag('settledFeedback'),
    }),
};
