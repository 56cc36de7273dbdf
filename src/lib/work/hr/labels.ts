// Chips and choices list the entries in this order.

export const HIRING_STATUS = {
  1: '待处理',
  2: '招聘中',
  3: '已完成',
  4: '已取消 / 撤回',
  5: '审批中',
  6: '已驳回',
} as const;

export const CANDIDATE_STAGES = {
  applied: '已投递',
  screening: '筛选中',
  interview: '面试中',
  offer: 'Offer 已发出',
  accepted: '已接受 Offer',
  hired: '已入职',
  rejected: '未录用',
  withdrawn: '主动退出',
} as const;

export const CASE_TYPES = {
  onboarding: '入职',
  probation: '入职跟踪',
  regular: '转正',
  transfer: '调岗调店',
  renewal: '续签 / 转签',
  salary: '调薪',
  offboarding: '离职',
} as const;

export const CASE_STATUS = {
  review: '审批中',
  execution: '执行中',
  completed: '已归档',
  rejected: '已驳回',
  withdrawn: '已撤回',
} as const;

export const STOCK_ACTIONS = {
  receive: '入库',
  issue: '领用',
  return: '归还',
  consume: '耗用核销',
  loss: '报损核销',
  count: '库存盘点',
} as const;

/** What a hiring request can ask for. The posts themselves are `ROLES` in `lib/workSession`. */
export const HR_ROLES = {
  coach: '教练',
  advisor: '销售',
  academic: '教务',
  manager: '店长',
  finance: '财务',
  hr: '人事',
  other: '其他',
} as const;

export const ITEM_CATEGORIES = {
  uniform: '工服',
  tennis: '网球',
  office: '办公用品',
  seal: '印章',
} as const;

export const NOTICE_CATEGORY_TEXT = {
  salary: '薪资确认',
  promotion: '晋升',
  business: '业务',
  welfare: '福利',
  temporary: '临时',
} as const;

export type Vocabulary = Readonly<Record<string, string>>;

/** A code that the table lacks is shown as it came, unless there is a `fallback`. */
export const codeText = (table: Vocabulary, code: string | number, fallback = String(code)) =>
  Object.hasOwn(table, code) ? (table[code] ?? fallback) : fallback;
