// The checklist by which an approved case is carried out.

import { dayOf, now, today } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffMembers, type Staff } from '../../../core/staff.ts';
import { contractsOfStaff } from '../../../platform/esign/contracts.ts';
import { addEvent } from '../../approvals/events.ts';
import { fileRows } from '../attachments.ts';
import { closeOf } from '../flowPlan.ts';
import { holdingsOf, items, movementsOfStaff, STOCK_ACTIONS } from '../items/stock.ts';
import { openTasksOf, type CaseType, type HrCase, type Task } from './records.ts';

/**
 * The keys carry meaning beyond this table: `contract` and `items` decide which records may serve
 * as evidence, and `items` in an offboarding brings the check for things not handed back. The
 * titles are only shown and written into the history.
 */
const CHECKLISTS: Record<CaseType, Record<string, string>> = {
  onboarding: { papers: '收齐入职资料', contract: '签订劳动合同', items: '发放工服与物品' },
  probation: { interview: '试用期面谈', feedback: '收集带教反馈' },
  regular: { assessment: '转正评估归档', notice: '告知转正结果' },
  transfer: { handover: '原岗位工作交接', account: '核对门店与权限' },
  renewal: { contract: '签订续签协议' },
  salary: { notice: '与员工确认调薪' },
  offboarding: { handover: '工作与客户交接', items: '收回工服与物品', settlement: '结清薪资与社保' },
};

const DAYS_TO_WORK = 3;

export function checklistOf({ change, chain, effectiveDate }: HrCase): Task[] {
  // The later of the two days counts. Approved on the 10th for the 12th, the tasks are due on the
  // 13th at 18:00; for the 20th, on the 20th at 18:00.
  const dueAt = Math.max(closeOf(effectiveDate), closeOf(today(DAYS_TO_WORK)));
  return Object.entries(CHECKLISTS[change.type]).map(([key, title]) => ({
    key,
    title,
    assigneeId: chain.applicantId,
    dueAt,
  }));
}

/** What may stand as a task's evidence: the case's files, and what the employee signed, took or gave back since. */
export function sourcesFor({ staffId, files, chain }: HrCase, { key }: Task) {
  // Other tasks get no contracts at all. One signed before the case was opened does not count, so
  // an old contract cannot prove a renewal.
  const signed = contractsOfStaff(staffId)
    .filter(({ signedAt }) => key === 'contract' && signedAt && signedAt >= chain.createdAt)
    .map(({ id, template }) => ({ type: 'contract', id, label: `已签署《${template.name}》` }));
  // Movements in either direction count, whatever the type of the case.
  const moved = movementsOfStaff(staffId)
    .filter(({ at }) => key === 'items' && at >= chain.createdAt)
    .map(({ id, at, action, itemId, quantity }) => {
      const { name, unit } = items.need(itemId);
      return {
        type: 'movement',
        id,
        label: `${dayOf(at)} ${STOCK_ACTIONS[action]}${name} ${quantity} ${unit}`,
      };
    });
  const filed = fileRows(files).map(({ id, name }) => ({ type: 'attachment', id, label: `附件 ${name}` }));
  // Ids may coincide between the three kinds, so a source is identified by type and id together.
  return [...signed, ...moved, ...filed];
}

/**
 * Items that need not be returned are passed over; the refusal names everything still owed at
 * once.
 */
function checkHandedBack(employee: Staff): void {
  const owed = holdingsOf(employee).filter(({ item }) => item.returnable);
  if (owed.length === 0) return;
  refuse(
    `${employee.name}还有未归还的物品：${owed.map(({ item, quantity }) => `${item.name} ${quantity} ${item.unit}`).join('、')}`,
  );
}

/**
 * All checks come before the two writes at the end, so a refused call leaves both task and history
 * as they were.
 */
export function completeTask(
  hrCase: HrCase,
  by: Staff,
  key: string,
  note: string,
  proof?: { type: string; id: number },
): void {
  // Searching only the open tasks also turns away a task already done and a case that is not in
  // execution.
  const task =
    openTasksOf(hrCase).find((open) => open.key === key) ?? refuse('该任务已完成或不存在，请刷新后查看');
  // The owner may complete a task in the assignee's place.
  if (task.assigneeId !== by.id && by.role !== 'owner') refuse('该任务不由你办理', 403);
  if (hrCase.change.type === 'offboarding' && key === 'items') {
    checkHandedBack(staffMembers.need(hrCase.staffId));
  }
  // The caller sends only type and id; the label comes from the sources worked out afresh, so a
  // proof that does not fit this task is refused.
  const source =
    proof &&
    (sourcesFor(hrCase, task).find(({ type, id }) => type === proof.type && id === proof.id) ??
      refuse('所选凭证不能用于该任务'));
  // The evidence is kept as text, not as a reference to its source.
  task.done = { at: now(), evidence: source?.label ?? note };
  addEvent(hrCase.chain.events, by.id, 'task', `完成「${task.title}」：${note}`);
}
