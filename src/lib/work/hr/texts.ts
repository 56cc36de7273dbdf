/*
 * Puts HR records into words: staff names, header lines, facts, badges and log entries. Lines that
 * name staff take a NameOf, so staffNames is called first with the record and the people, and its
 * result is handed on. Codes become words through the label tables, and most missing values get a
 * placeholder text.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { chinaDate } from '@/lib/work/approvals/hrFlow';
import type { ApprovalStep } from '@/lib/work/approvals/steps';
import { humanDateTime } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';
import type { LabeledOption } from '@/lib/work/kit/options';
import type { HrTone } from '@/lib/work/kit/statusTint';

import {
  CANDIDATE_STAGES,
  CASE_STATUS,
  CASE_TYPES,
  codeText,
  HIRING_STATUS,
  HR_ROLES,
  STOCK_ACTIONS,
} from './labels';
import type { HiringRequest, HrEvent, HrItem, HrPersonOption, HrRecord, StockMovement } from './types';

export type NameOf = (staffId: number) => string;

const personName = ({ name, left }: HrPersonOption) => (left ? `${name}（已离职）` : name);

/**
 * Binds the lookup to one record, since the fallback names belong to that record.
 */
export const staffNames =
  (record: HrRecord, people: readonly HrPersonOption[]): NameOf =>
  (id) => {
    const person = people.find((option) => option.id === id);
    // The people list comes first because it knows who has left. `||` lets an empty stored name
    // fall through to the number as well.
    return person ? personName(person) : record.approverNames.get(id) || `员工 #${id}`;
  };

/**
 * Leavers are dropped unless asked for, and personName then marks them. Values are text, so a
 * chosen id has to be turned back into a number.
 */
export const staffOptions = (
  people: readonly HrPersonOption[],
  { withLeavers = false } = {},
): LabeledOption[] =>
  people
    .filter(({ left }) => withLeavers || !left)
    .map((person) => ({ value: String(person.id), label: personName(person) }));

/**
 * The section narrows the record, so each branch reads its own fields. There is no default branch:
 * under strict null checks, TypeScript then reports a new section as a path without a return.
 */
export function headerLine(record: HrRecord, nameOf: NameOf): string {
  switch (record.section) {
    case 'hiring':
      return joined([
        codeText(HR_ROLES, record.role),
        record.stadiumName,
        codeText(HIRING_STATUS, record.status),
      ]);
    case 'candidates':
      return joined([record.name, codeText(CANDIDATE_STAGES, record.stage)]);
    case 'cases':
      return joined([
        nameOf(record.staffId),
        codeText(CASE_TYPES, record.type),
        codeText(CASE_STATUS, record.status),
      ]);
    case 'items':
      return `${record.name} · 库存 ${record.stock} ${record.unit}`;
  }
}

/**
 * The pairs are in display order. The first six are there for any request, with a placeholder
 * where a value is missing; the last two are added only when known.
 */
export function hiringFacts(request: HiringRequest, nameOf: NameOf): [label: string, value: string][] {
  const { priority, deadline, recruitmentLeadId, recruiterId, acceptedAt, recruitDueAt, closedAt, daysUsed } =
    request;
  const facts: [string, string][] = [
    ['优先级', priority === 'urgent' ? '紧急招聘' : '普通招聘'],
    ['目标到岗', deadline || '未设置'],
    ['招聘负责人', recruitmentLeadId ? nameOf(recruitmentLeadId) : '未指定'],
    ['执行专员', recruiterId ? nameOf(recruiterId) : '待分配'],
    ['接收状态', acceptedAt ? '已接收' : '未接收'],
    ['招聘期限', recruitDueAt ? chinaDate(recruitDueAt) : '未设置'],
  ];
  if (closedAt) facts.push(['关闭日期', chinaDate(closedAt)]);
  // Compared with null because 0 days is a real count that a truthiness test would drop. The label
  // changes once the request is closed.
  if (daysUsed !== null) facts.push([closedAt ? '用时' : '已用', `${formatNumber(daysUsed)} 天`]);
  return facts;
}

export const assignmentLine = ({ recruitmentLeadId, recruiterId }: HiringRequest, nameOf: NameOf) =>
  `负责人：${recruitmentLeadId ? nameOf(recruitmentLeadId) : '未指定'} · 执行专员：${recruiterId ? nameOf(recruiterId) : '未分配'}`;

/**
 * Any decision other than these two, an empty one included, reads as waiting.
 */
export function stepBadge({ decision }: ApprovalStep): { text: string; tone: HrTone } {
  if (decision === 'approved') return { text: '已通过', tone: 'green' };
  return decision === 'rejected' ? { text: '已驳回', tone: 'orange' } : { text: '待审批', tone: 'neutral' };
}

const NEXT_STEP_LINES = {
  review: '下一步：由当前审批节点负责人审核。',
  execution: '完成执行清单后，核验业务生效并办结归档。',
  completed: '已归档，可继续查阅凭证与操作记录。',
};

/**
 * The last text is for a status that has no line in the table.
 */
export const nextStepLine = (status: string) =>
  codeText(NEXT_STEP_LINES, status, '流程已结束，原办理记录保留。');

export const itemLine = ({ specification, minimum, returnable }: HrItem) =>
  `规格：${specification || '未设置'} · 预警线 ${minimum} · ${returnable ? '需要归还' : '消耗品'}`;

/**
 * The reason goes on a line of its own, below the time, action, quantity and resulting stock.
 */
export const movementEntry = ({ createdAt, action, quantity, stockAfter, reason }: StockMovement) =>
  `${humanDateTime(createdAt)} · ${codeText(STOCK_ACTIONS, action)} ${quantity} · 库存 ${stockAfter}\n${reason}`;

/** Empty for an event with neither an evaluation nor an offer. */
export function assessmentLine({ at, recruitment }: HrEvent): string {
  // Either level can be null: an event may have no recruitment part, and that part may have no
  // offer.
  const offer = recruitment?.offer;
  const parts = joined([
    ...(recruitment?.evaluation ?? []).map(({ dimension, score }) => `${dimension} ${score}`),
    offer &&
      `Offer ${offer.position} · 税前月薪 ${formatCents(offer.monthlySalary)} · 预计入职 ${offer.expectedStart}`,
    offer?.terms,
  ]);
  // The time is added only when there is something to date; otherwise the empty text itself is
  // returned, so a caller can test for it.
  return parts && `${humanDateTime(at)} · ${parts}`;
}

export function logEntry({ at, actorId, note, recruitment }: HrEvent, nameOf: NameOf): string {
  const appointment = recruitment?.scheduledAt ? `\n预约：${humanDateTime(recruitment.scheduledAt)}` : '';
  // The loose comparison catches undefined (no recruitment part) as well as null (no score), yet
  // lets a score of 0 be printed.
  const score = recruitment?.score == null ? '' : ` · 评分 ${recruitment.score}`;
  return `${humanDateTime(at)} · ${nameOf(actorId)}\n${note}${appointment}${score}`;
}
