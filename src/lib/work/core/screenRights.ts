import { matchPaneRoute, type RouteParams } from '@/lib/navigation/matchPaneRoute';
import { routeId } from '@/lib/read/ids';
import { hasCallRight, mayEditNumbers, type CallRight } from '@/lib/work/calls/rights';
import { catalogCan } from '@/lib/work/classes/rules';
import { mayHandleComplaints } from '@/lib/work/complaints/rules';
import { lightRights } from '@/lib/work/courts/lights';
import { canViewHandoffs } from '@/lib/work/documents/handoffs/rules';
import { canViewLeases } from '@/lib/work/documents/leases/rules';
import { financeDocAccess } from '@/lib/work/documents/rules';
import { mayViewContracts } from '@/lib/work/esign/contracts';
import { mayEditTemplates, mayViewTemplates } from '@/lib/work/esign/templates';
import { groupBuyPerms } from '@/lib/work/groupbuy/rules';
import { officeCan } from '@/lib/work/hr/officeRights';
import { hrSectionCan, isHrSection, type HrSection } from '@/lib/work/hr/sections';
import { canViewInvoices } from '@/lib/work/invoices/rules';
import { canMemberOp, isMemberOpKey, type MemberOpKey } from '@/lib/work/members/operations';
import { canOperations } from '@/lib/work/operations/fields';
import { canSalaryParams } from '@/lib/work/payroll/params';
import { canViewPayroll } from '@/lib/work/payroll/rules';
import { mayOpenPlanForm } from '@/lib/work/plans/rights';
import { playAccess } from '@/lib/work/plays/rules';
import { mayEditTrials } from '@/lib/work/trials/rules';
import type { Portal, WorkspaceKey } from '@/lib/workSession/workspaces';

import {
  canFinance,
  canStadiumFinance,
  canViewReport,
  type FinanceRight,
  type ReportKind,
} from './financeRights';
import { isConfigured, sellAllowed, workCan, type MaybeAccess } from './permissions';

/** Where somebody works when they open a screen. */
export interface Post {
  portal: Portal | null;
  workspace: WorkspaceKey | null;
}

type Right = (access: MaybeAccess, post: Post, params: RouteParams) => boolean;

interface Denial {
  title: string;
  detail?: string;
}

type Screen = readonly [title: string, opens: Right, denial?: Denial];

const anybody: Right = () => true;

const by =
  <Named>(may: (access: MaybeAccess, named: Named) => boolean) =>
  (named: Named): Right =>
  (access) =>
    may(access, named);

const inPortal =
  (may: (access: MaybeAccess, portal: Portal | null) => boolean): Right =>
  (access, { portal }) =>
    may(access, portal);

const calls = by<CallRight>(hasCallRight);
const finance = by<FinanceRight>(canFinance);
const office = by<HrSection>((access, section) => officeCan(access, section, 'view'));
const memberOp = (op: MemberOpKey) => inPortal((access, portal) => canMemberOp(access, portal, op));
const report = (kind: ReportKind) => inPortal((access, portal) => canViewReport(access, kind, portal));

const groupBuys: Right = (access) => groupBuyPerms(access).view;

/** On the menu of every default post in a store or in sales, whichever codes its platform uses. */
const sales: Right = (access, { portal }) =>
  sellAllowed(access) || (!!access && !isConfigured(access) && (portal === 'store' || portal === 'sales'));

/**
 * The screens that the app itself keeps for some: their name, who may open them, and the message for all others if it is
 * not the usual one. For all other screens the platform decides what somebody may read.
 */
// prettier-ignore
export const SCREEN_RIGHTS: Partial<Record<string, Screen>> = {
  '/work/coach/coach-stats': ['教练课时统计', report('coach')],
  '/work/finance/cost-handoffs': ['人力成本交接', inPortal(canViewHandoffs)],
  '/work/finance/document-new': ['新建财务单据', inPortal((...asks) => financeDocAccess(...asks).submit)],
  '/work/finance/documents': ['财务单据', inPortal((...asks) => financeDocAccess(...asks).allowed)],
  '/work/finance/invoices': ['发票查询', canViewInvoices],
  '/work/finance/leases': ['租赁计划', canViewLeases],
  '/work/hq/daily': ['营业日报', finance('daily')],
  '/work/hq/member-spend': ['会员消费榜', report('card')],
  '/work/hq/payments': ['收款记录', finance('payments')],
  '/work/hr/[section]': [
    '人事工作',
    (access, _, { section = '' }) => !isHrSection(section) || hrSectionCan(access, section, 'view'),
    { title: '当前角色没有此模块权限' },
  ],
  '/work/hr/attendance': ['考勤异常', office('items')],
  '/work/hr/employees': ['员工档案', office('cases')],
  '/work/hr/notices': ['行政通知', office('items')],
  '/work/hr/payroll': [
    '工资审核与交接',
    (access) => canViewPayroll(access) || canSalaryParams(access, 'view'),
    { title: '需要公司级人事或财务的工资交接查看权限。' },
  ],
  '/work/hr/referral-rewards': ['内推奖励', office('candidates')],
  '/work/operation-efficiency': [
    '运营效率',
    (access) => workCan(access, 'report_business.view', ['report:business:view']),
    { title: '当前工作端无权查看运营效率，请联系管理员开通「经营报表 · 查看」权限。' },
  ],
  '/work/operations': ['工作内容', (access) => canOperations(access, 'view'), { title: '当前账号没有运营数据查看权限' }],
  '/work/performance-targets': [
    '业绩目标管控',
    (access) => workCan(access, 'report_targets.view', ['report:target:edit']),
    { title: '当前工作端无权查看业绩目标，请选择有权限的门店。' },
  ],
  '/work/sales/card-op-apply': [
    '会员操作',
    (access, { portal }, { type }) => !isMemberOpKey(type) || canMemberOp(access, portal, type),
    { title: '没有这项操作的权限', detail: '需要办理请联系负责人。' },
  ],
  '/work/sales/member-edit': ['修改会员信息', memberOp('update-member'), { title: '没有修改会员信息的权限', detail: '需要修改请联系负责人。' }],
  '/work/sales/member-phone': ['修改手机号码', memberOp('change-phone'), { title: '没有修改手机号码的权限', detail: '需要办理请联系负责人。' }],
  '/work/sales/recharge': ['会员充值', sales],
  '/work/sales/sales-stats': ['会员报表', report('card')],
  '/work/sales/trial-edit': ['修改体验信息', mayEditTrials],
  '/work/store/call-extension-detail': ['分机详情', calls('viewExtensions')],
  '/work/store/call-extension-edit': ['编辑分机号码', (access, _, { id }) => hasCallRight(access, id ? 'editExtension' : 'createExtension')],
  '/work/store/call-extensions': ['分机管理', calls('viewExtensions')],
  '/work/store/call-number-detail': ['号码详情', calls('viewNumbers')],
  '/work/store/call-number-edit': ['编辑主机号码', (access, { portal }, { id }) => routeId(id) !== null && mayEditNumbers(access, portal)],
  '/work/store/call-numbers': ['号码管理', calls('viewNumbers')],
  '/work/store/call-record-detail': ['呼叫记录详情', calls('viewRecords')],
  '/work/store/call-records': ['呼叫记录', calls('viewRecords')],
  '/work/store/class-edit': ['编辑班级', (access, _, { id }) => catalogCan(access, id ? 'classes.edit' : 'classes.create')],
  '/work/store/complaint-reply': ['回复客户投诉', mayHandleComplaints],
  '/work/store/course-edit': ['编辑课程', (access, _, { id }) => catalogCan(access, id ? 'courses.edit' : 'courses.create')],
  '/work/store/esign-contract-detail': ['电子签合同详情', mayViewContracts],
  '/work/store/esign-contracts': ['电子签合同列表', mayViewContracts],
  '/work/store/esign-template-detail': ['模板详情', mayViewTemplates],
  '/work/store/esign-template-edit': ['编辑电子合同模版', (access, _, { id }) => routeId(id) !== null && mayEditTemplates(access)],
  '/work/store/esign-templates': ['电子合同模板', mayViewTemplates],
  '/work/store/finance-daily': ['营业日报', finance('daily')],
  '/work/store/finance-general': ['通用收款', finance('general')],
  '/work/store/finance-general-detail': ['详情', finance('general')],
  '/work/store/finance-general-new': ['创建收款', finance('generalCreate')],
  '/work/store/finance-payment-detail': ['详情', finance('payments')],
  '/work/store/finance-payments': ['收款记录', finance('payments')],
  '/work/store/finance-refund-detail': ['详情', finance('refunds')],
  '/work/store/finance-refunds': ['退款记录', finance('refunds')],
  '/work/store/group-buy': ['团购列表', groupBuys],
  '/work/store/group-buy-detail': ['团购详情', groupBuys],
  '/work/store/group-buy-order': ['团购订单详情', groupBuys],
  '/work/store/group-buy-orders': ['团购订单', groupBuys],
  '/work/store/lights': ['灯控管理', (access) => lightRights(access).canView],
  '/work/store/play-edit': ['修改约球', (access, { workspace }) => playAccess(access, workspace).edit, { title: '当前账号没有修改约球的权限' }],
  '/work/store/play-new': ['添加约球', (access, { workspace }) => playAccess(access, workspace).create, { title: '当前账号没有创建约球的权限' }],
  '/work/store/recharge': ['会员充值', sales],
  '/work/store/report-advisor': ['销售统计', report('advisor')],
  '/work/store/report-card': ['会员报表', report('card')],
  '/work/store/report-coach': ['教练课时统计', report('coach')],
  '/work/store/report-edu': ['教学确消', report('edu')],
  '/work/store/report-general': ['其他收款统计', report('general')],
  '/work/store/report-pending': ['待确认收入', report('pending')],
  '/work/store/report-play': ['约球统计', report('play')],
  '/work/store/report-space': ['场租统计', report('space')],
  // The analysis of customers has a message of its own.
  '/work/store/reports': ['经营报表', (access, { portal }, { kind }) => kind === 'customers' || canViewReport(access, 'coach', portal)],
  '/work/store/schedule-edit': ['修改教学计划', (access) => mayOpenPlanForm(access, 'edit')],
  '/work/store/schedule-new': ['新增教学计划', (access, _, { id }) => mayOpenPlanForm(access, id ? 'edit' : 'create')],
  '/work/store/staff-salary': ['本店人员工资', (access) => workCan(access, 'salary_records.view', ['salary:record:view'])],
  '/work/store/store-profit': ['门店利润', canStadiumFinance, { title: '门店利润需要「门店财务报表 · 查看」权限，请企业管理员在电脑端「员工与权限」里授权。' }],
};

/** For the route's own address, such as `/work/hr/[section]`. */
export function screenRight(pathname: string) {
  const [title, opens, denial] = SCREEN_RIGHTS[pathname] ?? ['', anybody];
  return { title, opens, denial };
}

/** For an address as links and notices have it. */
export function mayOpen(href: string, access: MaybeAccess, post: Post): boolean {
  const [path = ''] = href.split('?');
  const route = matchPaneRoute(href, path in SCREEN_RIGHTS ? [path] : Object.keys(SCREEN_RIGHTS));
  return !route || screenRight(route.pathname).opens(access, post, route.params);
}
