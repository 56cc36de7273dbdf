/*
 * Turns the codes of payslips, handoffs and payouts into the words on screen. A payslip's status
 * has two wordings, one for the staff member and one for HR and finance, so a new status needs an
 * entry in both. The filter chips are also built from the second one, so an entry there adds a
 * chip.
 */
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';

import type { AmountField } from './types';

/**
 * Partial, so that a lookup may be undefined and the caller has to decide what an unknown code
 * shows.
 */
type Labels<Key extends string | number> = Partial<Record<Key, string>>;

/** As the staff member sees it; `mine` marks what waits for them. */
export const SALARY_STATUS: Partial<Record<number, StatusPill & { mine: boolean }>> = {
  1: { text: '核算中', tint: STATUS_TINT.neutral, mine: false },
  3: { text: '待我确认（税前）', tint: STATUS_TINT.pending, mine: true },
  4: { text: '待公司确认', tint: STATUS_TINT.active, mine: false },
  5: { text: '待我确认（税后）', tint: STATUS_TINT.pending, mine: true },
  6: { text: '已确认', tint: STATUS_TINT.done, mine: false },
  7: { text: '已结算', tint: STATUS_TINT.ready, mine: false },
};

/** As HR and finance see it. */
export const PAYROLL_STATUS_TEXT: Record<number, string> = {
  1: '待人事税前审核',
  3: '待员工税前确认',
  4: '待人事税后审核',
  5: '待员工税后确认',
  6: '员工已确认',
  7: '已结算',
};

export const HANDOFF_STATUS_TEXT: Labels<number> = {
  0: '未交接',
  1: '待财务接收',
  2: '财务已接收',
  3: '财务退回',
};

export const PAYOUT_PART_TEXT: Labels<string> = { am: '上午那笔', pm: '下午那笔' };

export const PAYOUT_STATUS_TEXT: Labels<string> = { pending: '待发放', paid: '已发放', failed: '发放失败' };

export const HANDOFF_ACTION_TEXT: Labels<string> = {
  submit: '提交财务',
  accept: '财务接收',
  return: '财务退回',
  payout_success: '发放成功',
  payout_failed: '发放失败',
};

export const PAYROLL_LOG_ACTION_TEXT: Labels<string> = {
  manual_update: '手工调整',
  confirm_company: '公司审核',
  confirm_self: '员工确认',
  reconfirm: '退回重算',
  create: '新建',
  calculate: '重新计算',
  feedback_reply: '回复异议',
};

/**
 * The order carries meaning: the payroll sections are cut from this list by position, four of
 * income, four withheld, then the employer's. A fifth income field put in here would push `reward`
 * or its neighbour among the deductions.
 */
export const PAYROLL_AMOUNT_FIELDS: readonly { key: AmountField; label: string }[] = [
  { key: 'baseSalary', label: '基本工资' },
  { key: 'commission', label: '提成' },
  { key: 'bonus', label: '奖金' },
  { key: 'reward', label: '奖励' },
  { key: 'deduction', label: '扣款' },
  { key: 'socialPersonal', label: '个人社保' },
  { key: 'housingFund', label: '个人公积金' },
  { key: 'incomeTax', label: '个税' },
  { key: 'employerSocial', label: '单位社保' },
  { key: 'employerFund', label: '单位公积金' },
];
