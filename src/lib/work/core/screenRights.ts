import { matchPaneRoute, type RouteParams } from '@/lib/navigation/matchPaneRoute';
import { routeId } from '@/lib/read/ids';
import { hasCallRight, mayEditNumbers, type CallRight } from '@/lib/work/calls/rights';
import { payKindOf } from '@/lib/work/checkout/rules';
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
import { mayOpenPlanForm, runsStore } from '@/lib/work/plans/rights';
import { playAccess } from '@/lib/work/plays/rules';
import { mayBookTrials, mayEditTrials } from '@/lib/work/trials/rules';
import type { Portal, WorkspaceKey } from '@/lib/workSession/workspaces';

import {
  canFinance,
  canStadiumFinance,
  canViewReport,
  type FinanceRight,
  type ReportKind,
} from './financeRights';
import { WORK_MENU } from './menuCatalogue';
import { canWorkAction, invoiceApplyAllowed, isConfigured, workCan, type MaybeAccess } from './permissions';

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

/**
 * Whether one of the pages is on the menu: the business's own for a configured role, and that of the workspace for a
 * default one. In operations, a default role needs codes instead.
 */
function hasPage(access: MaybeAccess, pages: string, { workspace }: Post): boolean {
  if (!access) return false;
  const usual = workspace && workspace !== 'operations' ? WORK_MENU[workspace] : [];
  const granted = isConfigured(access)
    ? access.menus.map(({ path }) => path)
    : usual.map(({ webPath }) => webPath);
  return access.menuFull || granted.some((path) => pages.split(' ').some((page) => path.startsWith(page)));
}

/** Any one of the keys or pages, or of the codes. */
const can =
  (names: string, ...codes: string[]) =>
  (access: MaybeAccess, post: Post): boolean =>
    names.split(' ').some((name) => canWorkAction(access, name, codes)) || hasPage(access, names, post);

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

const businessFigures = (access: MaybeAccess) =>
  workCan(access, 'report_business.view', ['report:business:view']);
const classes = can('/courses /schedules', 'edu:class:view', 'edu:schedule:view');
const complaints: Right = (access, post) =>
  post.portal === 'coach' || post.portal === 'sales' || can('/crm-ops', 'crm:customer:view')(access, post);
const courtOrders = can('/space-orders /space-grid', 'space:order:view');
const courtOrder = can(
  'space_orders.pay space_booking.view space_booking.create /space-orders /space-grid',
  'space:order:view',
  'space:book',
  'space:order:create',
);
const customerFigures = can('report_business.view /report-business', 'report:business:view');
const financeBoard = can('report_business.view /finance?tab=r', 'report:business:view');
const groupBuys: Right = (access) => groupBuyPerms(access).view;
const growth = can('growth.edu_growth_create /growth', 'edu:growth:create');
const leads = can('/customers', 'crm:customer:view');
const lessons = can('/schedules /schedule-calendar /class-records /training-waitlist', 'edu:schedule:view');
/** Their cards, too. */
const members = can(
  'members.view /members /member-cards /card-ops',
  'member:profile:view',
  'card:member:view',
);
const plays: Right = (access, post) => {
  const { records, waitlist, edit } = playAccess(access, post.workspace);
  return records || waitlist || edit || can('/plays', 'play:play:view')(access, post);
};
/** The page counts at head office only: a store has it on its menu for 退款记录, which needs the right itself. */
const refundReview: Right = (access, post) =>
  canFinance(access, 'refunds') ||
  canFinance(access, 'refundApprove') ||
  (post.portal === 'hq' && hasPage(access, '/finance?tab=f', post));
const sales = can('card_sales.card_sell /member-recharge', 'card:sell');
const tournaments: Right = (access, post) =>
  !!access?.isManager ||
  !!access?.tournamentPublishStadiumIds.length ||
  can('/tournaments', 'tournament:tournament:view')(access, post);
const trialBooking: Right = (access, post) => lessons(access, post) || mayBookTrials(access);
const trials = can('/trials', 'edu:trial:view');

/** Coaches write feedback, and the store reviews it. */
const growthToRead: Right = (access, post, { review }) =>
  review === '1'
    ? runsStore(post.portal) && (!!access?.isManager || growth(access, post))
    : growth(access, post);

/**
 * Every screen of the workbench: its name, who may open it, and the message for all others if it is not the usual one.
 */
// prettier-ignore
export const SCREEN_RIGHTS: Partial<Record<string, Screen>> = {
  '/work': ['工作台', anybody],
  '/work/approvals': ['工作审批', anybody],
  '/work/approvals/card-ops': ['会员操作记录', members],
  '/work/approvals/refunds': ['退款审核', refundReview],
  '/work/assistant': ['AI 助手', anybody],
  '/work/coach/coach-stats': ['教练课时统计', report('coach')],
  '/work/coach/converted-members': ['成单会员', trials],
  '/work/coach/growth': ['教学反馈', growthToRead],
  '/work/coach/growth/[id]': ['教学反馈', growthToRead],
  '/work/coach/review': ['结果复盘', (_, { portal }) => portal === 'coach'],
  '/work/coach/reviews': ['客户评价', can('/crm-ops', 'crm:review:reply', 'crm:customer:view')],
  '/work/coach/schedule/[id]': ['课程详情', lessons],
  '/work/coach/schedules': ['教学计划', lessons],
  '/work/coach/trial-book': ['预约体验', trialBooking],
  '/work/coach/trials': ['体验记录', trials],
  '/work/common-menu': ['常用功能', anybody],
  '/work/finance/cost-handoffs': ['人力成本交接', inPortal(canViewHandoffs)],
  '/work/finance/document-new': ['新建财务单据', inPortal((...asks) => financeDocAccess(...asks).submit)],
  '/work/finance/documents': ['财务单据', inPortal((...asks) => financeDocAccess(...asks).allowed)],
  '/work/finance/invoices': ['发票查询', canViewInvoices],
  '/work/finance/leases': ['租赁计划', canViewLeases],
  '/work/hq/daily': ['营业日报', finance('daily')],
  '/work/hq/finance': ['财务看板', financeBoard],
  '/work/hq/member-spend': ['会员消费榜', report('card')],
  '/work/hq/membership-fees': ['会籍管理费', financeBoard],
  '/work/hq/payments': ['收款记录', finance('payments')],
  '/work/hq/staff': ['成员', can('/staff', 'staff:staff:view')],
  '/work/hq/store-targets': ['门店目标', (_, { workspace }) => ['owner', 'finance', 'manager'].includes(workspace ?? '')],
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
  '/work/me': ['我的员工信息', anybody],
  '/work/my-contracts': ['我的合同', anybody],
  '/work/my-contracts/[id]': ['我的合同', anybody],
  '/work/notifications': ['工作通知', anybody],
  '/work/operation-efficiency': [
    '运营效率',
    businessFigures,
    { title: '当前工作端无权查看运营效率，请联系管理员开通「经营报表 · 查看」权限。' },
  ],
  '/work/operations': ['工作内容', (access) => canOperations(access, 'view'), { title: '当前账号没有运营数据查看权限' }],
  '/work/performance-targets': [
    '业绩目标管控',
    (access) => workCan(access, 'report_targets.view', ['report:target:edit']),
    { title: '当前工作端无权查看业绩目标，请选择有权限的门店。' },
  ],
  '/work/referrals': ['我的内推', anybody],
  '/work/salary': ['个人工资条', anybody],
  '/work/salary/[id]': ['工资条', anybody],
  '/work/sales/card-checkout': ['支付详情', sales],
  '/work/sales/card-op-apply': [
    '会员操作',
    (access, { portal }, { type }) => !isMemberOpKey(type) || canMemberOp(access, portal, type),
    { title: '没有这项操作的权限', detail: '需要办理请联系负责人。' },
  ],
  '/work/sales/customer-distribute': ['客资分配', leads],
  '/work/sales/customer-follow': ['跟进', leads],
  '/work/sales/customer-follows': ['跟进记录', leads],
  '/work/sales/customer-new': ['新增客资', can('customers.crm_customer_create /customers', 'crm:customer:create', 'crm:customer:view')],
  '/work/sales/customer-tags': ['常用标签管理', anybody],
  '/work/sales/customer/[id]': ['客资详情', leads],
  '/work/sales/customers': ['客资', leads],
  '/work/sales/invoice-detail': ['发票详情', invoiceApplyAllowed],
  '/work/sales/member-card/[id]': ['会员卡', members],
  '/work/sales/member-cards': ['会员卡管理', members],
  '/work/sales/member-edit': ['修改会员信息', memberOp('update-member'), { title: '没有修改会员信息的权限', detail: '需要修改请联系负责人。' }],
  '/work/sales/member-ops': ['会员操作', anybody],
  '/work/sales/member-phone': ['修改手机号码', memberOp('change-phone'), { title: '没有修改手机号码的权限', detail: '需要办理请联系负责人。' }],
  '/work/sales/member/[id]': ['客户详情', members],
  '/work/sales/members': ['我的会员', members],
  '/work/sales/order-pay': ['支付详情', (access, post, { kind }) => payKindOf(kind) !== 'space' || courtOrder(access, post)],
  '/work/sales/play-book': ['约球报名', plays],
  '/work/sales/play-detail': ['约球详情', plays],
  '/work/sales/play-order': ['约球记录详情', plays],
  '/work/sales/play-orders': ['约球记录', plays],
  '/work/sales/play-waitlist': ['候补列表', (access, { workspace }) => playAccess(access, workspace).waitlist],
  '/work/sales/plays': ['约球组局', plays],
  '/work/sales/recharge': ['会员充值', sales],
  '/work/sales/review': ['结果复盘', (access, post) => leads(access, post) || businessFigures(access) || hasPage(access, '/sales-console', post)],
  '/work/sales/sales-stats': ['会员报表', report('card')],
  '/work/sales/schedule/[id]': ['课程详情', lessons],
  '/work/sales/schedules': ['教学计划', lessons],
  '/work/sales/space-book': ['场地预定', anybody],
  '/work/sales/space-lock': ['场地锁定', anybody],
  '/work/sales/spaces': ['场地预订', anybody],
  '/work/sales/tournament-board': ['排行榜', tournaments],
  '/work/sales/tournament-edit': ['编辑比赛', tournaments],
  '/work/sales/tournament-publish': ['发布比赛', tournaments],
  '/work/sales/tournament/[id]': ['赛事详情', tournaments],
  '/work/sales/tournaments': ['赛事组织', tournaments],
  '/work/sales/trial-book': ['预约体验', trialBooking],
  '/work/sales/trial-detail': ['体验详情', trials],
  '/work/sales/trial-edit': ['修改体验信息', mayEditTrials],
  '/work/sales/trials': ['体验记录', trials],
  '/work/store/call-extension-detail': ['分机详情', calls('viewExtensions')],
  '/work/store/call-extension-edit': ['编辑分机号码', (access, _, { id }) => hasCallRight(access, id ? 'editExtension' : 'createExtension')],
  '/work/store/call-extensions': ['分机管理', calls('viewExtensions')],
  '/work/store/call-number-detail': ['号码详情', calls('viewNumbers')],
  '/work/store/call-number-edit': ['编辑主机号码', (access, { portal }, { id }) => routeId(id) !== null && mayEditNumbers(access, portal)],
  '/work/store/call-numbers': ['号码管理', calls('viewNumbers')],
  '/work/store/call-record-detail': ['呼叫记录详情', calls('viewRecords')],
  '/work/store/call-records': ['呼叫记录', calls('viewRecords')],
  '/work/store/class-detail': ['班级详情', classes],
  '/work/store/class-edit': ['编辑班级', (access, _, { id }) => catalogCan(access, id ? 'classes.edit' : 'classes.create')],
  '/work/store/class-tasks': ['班级任务', classes],
  '/work/store/classes': ['班级管理', classes],
  '/work/store/complaint-detail': ['投诉详情', complaints],
  '/work/store/complaint-reply': ['回复客户投诉', mayHandleComplaints],
  '/work/store/complaints': ['客户投诉', complaints],
  '/work/store/course-detail': ['课程详情', anybody],
  '/work/store/course-edit': ['编辑课程', (access, _, { id }) => catalogCan(access, id ? 'courses.edit' : 'courses.create')],
  '/work/store/courses': ['课程管理', anybody],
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
  '/work/store/lesson-records': ['上课记录', lessons],
  '/work/store/lights': ['灯控管理', (access) => lightRights(access).canView],
  '/work/store/member-card/[id]': ['会员卡', members],
  '/work/store/member-cards': ['会员卡管理', members],
  '/work/store/member/[id]': ['客户详情', members],
  '/work/store/members': ['客户管理', members],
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
  // The screen itself says when no store is chosen.
  '/work/store/reports': ['经营报表', (access, post, { kind }) => kind === 'customers' ? customerFigures(access, post) : canViewReport(access, 'coach', post.portal)],
  '/work/store/sales-targets': ['销售目标', (access) => ['owner', 'manager'].includes(access?.effectiveRole ?? '')],
  '/work/store/schedule-calendar': ['教学日历', lessons],
  '/work/store/schedule-edit': ['修改教学计划', (access) => mayOpenPlanForm(access, 'edit')],
  '/work/store/schedule-new': ['新增教学计划', (access, _, { id }) => mayOpenPlanForm(access, id ? 'edit' : 'create')],
  '/work/store/schedule/[id]': ['课程详情', lessons],
  '/work/store/schedules': ['教学计划', lessons],
  '/work/store/space-order-detail': ['场地预定详情', courtOrder],
  '/work/store/space-orders': ['订场记录', courtOrders],
  '/work/store/staff-salary': ['本店人员工资', (access) => workCan(access, 'salary_records.view', ['salary:record:view'])],
  '/work/store/store-profit': ['门店利润', canStadiumFinance, { title: '门店利润需要「门店财务报表 · 查看」权限，请企业管理员在电脑端「员工与权限」里授权。' }],
  '/work/store/trial-book': ['预约体验', trialBooking],
  '/work/store/trials': ['体验记录', trials],
  '/work/store/waitlist': ['候补列表', lessons],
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
