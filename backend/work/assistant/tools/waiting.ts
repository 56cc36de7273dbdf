// What waits for the asker, counted as their home and the lists count it.

import { thisMonth } from '../../../core/clock.ts';
import { mayReviewOperations } from '../../cards/operations.ts';
import { OPERATION_STATUS } from '../../cards/records.ts';
import type { coachWorkbench } from '../../coaching/workbench.ts';
import { refundsOfStore, requireApprover } from '../../finance/refundRoutes.ts';
import { isToReview } from '../../finance/refundWire.ts';
import type { salesToday } from '../../home/advisor/today.ts';
import type { financeToday } from '../../home/hq/subject.ts';
import { STATUS as PAY_STATUS } from '../../payroll/payslips.ts';
import type { workflowRow } from '../../payroll/wire.ts';
import type { Desk } from '../Desk.ts';
import type { Tool } from '../records.ts';
import { unlessRefused } from '../trying.ts';
import { paragraphs } from '../writing.ts';

/**
 * One line of the answer. `run` drops it when the count is zero, and writes 项 when the unit is
 * missing.
 */
interface Queue {
  label: string;
  count: number;
  unit?: string;
}

/** The tiles of an advisor's day that are work to do. The others count what came in. */
const ADVISOR_TASKS = ['feedback', 'followups', 'contracts', 'refunds', 'renewal'];

/**
 * Lessons and trials of the day come from `today`, the piled-up work from `tasks`. Trials are the
 * sum of both, so 2 today and 1 overdue are told as 3 人次.
 */
function coachQueues(desk: Desk): Queue[] {
  const { tasks, today } = desk.get<ReturnType<typeof coachWorkbench>>('/api/reports/coach', {
    workbench: 1,
  }).workbench;
  return [
    { label: '今日待完成课程', count: today.pendingLessons, unit: '节' },
    { label: '待点名', count: tasks.unsigned, unit: '人次' },
    { label: '待接待体验', count: today.trials + tasks.overdueTrials, unit: '人次' },
    { label: '待教学反馈', count: tasks.growth + tasks.feedback, unit: '份' },
  ];
}

/**
 * Labels, units and order are those of the report. A section without a value counts as 0 and so
 * disappears from the answer.
 */
const advisorQueues = (desk: Desk): Queue[] =>
  desk
    .get<ReturnType<typeof salesToday>>('/api/reports/sales-today')
    .sections.filter(({ key }) => ADVISOR_TASKS.includes(key))
    .map(({ label, value, unit }) => ({ label, count: value ?? 0, unit }));

/**
 * The items are passed on untouched, so their shape has to keep fitting `Queue`.
 */
const financeQueues = (desk: Desk): Queue[] =>
  desk.get<ReturnType<typeof financeToday>>('/api/workbench/finance-today').items;

/**
 * Payslips are fetched once, for the current month only, and counted three ways. Status and
 * objection are counted apart, so a draft payslip with an open objection adds 1 to both lines.
 */
function hrQueues(desk: Desk): Queue[] {
  const { metrics } = desk.get<{ metrics: { overdue: number } }>('/api/hr/cases/page');
  const { counts } = desk.get<{ counts: { hiring: number } }>('/api/workbench/hr-today');
  const pay = desk.get<ReturnType<typeof workflowRow>[]>('/api/salary-workflow', { period: thisMonth() });
  const atStatus = (wanted: number) => pay.filter(({ status }) => status === wanted).length;
  return [
    { label: '逾期的员工流程', count: metrics.overdue },
    { label: '待招岗位', count: counts.hiring, unit: '个' },
    { label: '工资待核税前', count: atStatus(PAY_STATUS.draft), unit: '份' },
    { label: '工资待核税后', count: atStatus(PAY_STATUS.withHr), unit: '份' },
    { label: '工资异议', count: pay.filter(({ feedbackStatus }) => feedbackStatus === 1).length, unit: '份' },
  ];
}

/** Each is left out for staff who do not decide on such things. */
const REVIEWS: Record<string, (desk: Desk) => number | false> = {
  // The keys are the labels that the asker reads, and their order here is the order of the lines.
  工作审批: (desk) => desk.get<unknown[]>('/api/approvals', { scope: 'todo' }).length,
  人事审批: (desk) => desk.get<unknown[]>('/api/hr-approvals/mine').length,
  // Whoever may not review gets `false` before the list is even requested.
  卡异动待审: (desk) =>
    mayReviewOperations(desk.acting) &&
    desk.get<unknown[]>('/api/cards/operations', { status: OPERATION_STATUS.pending }).length,
  退款待审核: (desk) =>
    requireApprover(desk.call())
      .storeIds.flatMap((id) => refundsOfStore(id))
      .filter(isToReview).length,
  线下收款待确认: (desk) => desk.get<{ pending: number }>('/api/finance/payments/pending-count').pending,
};

/**
 * Only a `Refusal` is swallowed, and just for its own line; any other error stops the whole
 * answer. `undefined`, `false` and 0 all end as 0, which `run` leaves out.
 */
const reviewQueues = (desk: Desk): Queue[] =>
  Object.entries(REVIEWS).map(([label, countOf]) => ({
    label,
    count: unlessRefused(() => countOf(desk)) || 0,
  }));

/**
 * The portal is looked at before the role, so somebody with the finance role who works in the
 * coach portal gets the coach's queues. Outside `reviewQueues` nothing catches a refusal, so it
 * reaches the caller of `run`.
 */
function queuesOf(desk: Desk): Queue[] {
  const { portal, role } = desk.acting;
  if (portal === 'coach') return coachQueues(desk);
  if (portal === 'sales') return advisorQueues(desk);
  if (role === 'finance') return financeQueues(desk);
  return role === 'hr' ? [...reviewQueues(desk), ...hrQueues(desk)] : reviewQueues(desk);
}

/**
 * By portal. Coaches are not sent to another page.
 */
const NAVIGATE = { hq: '/approvals', store: '/approvals', sales: '/customers', coach: undefined };

export const waiting: Tool = {
  key: 'list_todos',
  label: '查询待办',
  kind: 'read',
  hears: /待办|[待没未要着]审|审批|审核|待确认|[待要我没]处理|[要该][做干](?:什么|哪些|啥|嘛|的)|点名|反馈/,
  suggestion: '有哪些事等我处理',
  // `suggestionsFor` also calls this, just to see whether it is refused, so it must do nothing but
  // read. A count of 2 for 待招岗位 becomes "- 待招岗位：**2** 个".
  run(desk) {
    const lines = queuesOf(desk)
      .filter(({ count }) => count > 0)
      .map(({ label, count, unit = '项' }) => `- ${label}：**${count}** ${unit}`);
    return {
      navigate: NAVIGATE[desk.acting.portal],
      text:
        lines.length > 0 ? paragraphs('这些事还在等待处理：', lines.join('\n')) : '现在没有等你处理的事。',
    };
  },
};
