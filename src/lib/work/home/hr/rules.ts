// What HR's home shows to whom, and what its tiles count.
import type { WorkMenuItem } from '@/lib/work/core/menu';
import { hasBaseRole, isConfigured, type MaybeAccess } from '@/lib/work/core/permissions';
import { canHandoffSalary, isDisputed } from '@/lib/work/payroll/rules';
import type { SalaryRecord } from '@/lib/work/payroll/types';

export interface HrTask {
  title: string;
  value?: number | null;
  /** For screen readers only. */
  hint: string;
  href: string;
  urgent?: boolean;
}

type Menu = readonly Pick<WorkMenuItem, 'key' | 'route'>[];

const DESKS = [
  { key: 'hiring', title: '招聘需求', detail: '审批需求、跟进到岗与结果复核' },
  { key: 'hr-candidates', title: '招聘跟进', detail: '登记投递，记录面试、Offer 与入职结果' },
  { key: 'staff', title: '资料与账号', detail: '完善员工资料，核对岗位和账号状态' },
  { key: 'hr-cases', title: '员工全周期', detail: '逐级审批，完成任务并核验生效与归档' },
  { key: 'hr-items', title: '物品交接', detail: '领用、归还与核销，保留库存流水' },
];

const BEFORE_TAX = 1;
const AFTER_TAX = 4;

export const hrDesks = (menu: Menu) =>
  DESKS.flatMap((desk) =>
    menu.filter(({ key }) => key === desk.key).map(({ route }) => ({ ...desk, route })),
  );

export function hrHomeRights(access: MaybeAccess, menu: Menu) {
  const isHr = hasBaseRole(access, 'owner', 'hr');
  const sees = (entry: WorkMenuItem['key'], page: string) =>
    !!access &&
    menu.some(({ key }) => key === entry) &&
    (access.full || (isConfigured(access) ? access.permissionKeys.includes(`${page}.view`) : isHr));
  return {
    cases: sees('hr-cases', 'hr_lifecycle'),
    hiring: sees('hiring', 'hiring_requests'),
    hiringCount: hasBaseRole(access, 'owner', 'hr', 'manager'),
    payroll: isHr && sees('hr-payroll', 'salary_handoff'),
  };
}

export const caseTasks = ({
  review,
  overdue,
  active,
}: Record<'review' | 'overdue' | 'active', number | null>): HrTask[] => [
  { title: '等待审批', value: review, hint: '处理当前审批节点', href: '/work/hr/cases?status=review' },
  {
    title: '逾期流程',
    value: overdue,
    urgent: !!overdue,
    hint: '跟进负责人和时限',
    href: '/work/hr/cases?overdue=true',
  },
  { title: '进行中流程', value: active, hint: '查看完整流程台账', href: '/work/hr/cases' },
  { title: '我的待办', hint: '只看分配给我的事项', href: '/work/hr/cases?mine=true' },
];

export function payrollTasks(records: readonly SalaryRecord[], period: string): HrTask[] {
  const counting = (filter: number | string, counts: (record: SalaryRecord) => boolean) => ({
    value: records.filter(counts).length,
    href: `/work/hr/payroll?period=${period}&filter=${filter}`,
  });
  const atStatus = (wanted: number) => counting(wanted, ({ status }) => status === wanted);
  return [
    { title: '待核税前', hint: '核对底薪、课时与提成', ...atStatus(BEFORE_TAX) },
    { title: '待核税后', hint: '核定税费与社保', ...atStatus(AFTER_TAX) },
    {
      title: '工资异议',
      hint: '查看并回复员工反馈',
      urgent: records.some(isDisputed),
      ...counting('feedback', isDisputed),
    },
    { title: '可交财务', hint: '无异议且未完成交接', ...counting('submit', canHandoffSalary) },
  ];
}
