import { now } from '../../../core/clock.ts';
import type { Role, Staff } from '../../../core/staff.ts';
import { Table } from '../../../core/table.ts';
import { stepOf, takesPart, waitingSteps, type Chain } from '../../approvals/chain.ts';
import type { StoredFile } from '../../approvals/events.ts';
import { isHrStaff, reaches } from '../access.ts';

export const CASE_TYPES = {
  onboarding: '入职',
  probation: '入职跟踪',
  regular: '转正',
  transfer: '调岗调店',
  renewal: '续签 / 转签',
  salary: '调薪',
  offboarding: '离职',
} as const;

export type CaseType = keyof typeof CASE_TYPES;

/** What a case brings about, by its type. */
export type Change =
  | { type: 'onboarding'; probationEnd: string }
  | { type: 'regular'; regularDate: string }
  | { type: 'transfer'; storeId?: number; role?: Role }
  | { type: 'renewal'; contractStart: string; contractEnd: string }
  | { type: 'salary'; templateId: number; insured: boolean }
  | { type: 'probation' | 'offboarding' };

export interface Task {
  key: string;
  title: string;
  assigneeId: number;
  dueAt: number;
  done?: { at: number; evidence: string };
}

export interface HrCase {
  id: number;
  businessId: number;
  /** The employee's home store when it was opened. */
  storeId: number | null;
  staffId: number;
  before: Pick<Staff, 'name' | 'role'>;
  change: Change;
  effectiveDate: string;
  reason: string;
  /** Its events are the case's whole history. */
  chain: Chain;
  /** Drawn up on approval. */
  tasks: Task[];
  appliedAt: number | null;
  /** How it ended after its approval. */
  end: 'completed' | 'withdrawn' | null;
  files: StoredFile[];
}

export const hrCases = new Table<HrCase>('员工流程不存在');

export const casesOfStaff = hrCases.index(({ staffId }) => staffId);

export const statusOf = ({ chain, end }: HrCase) =>
  chain.state === 'approved' ? (end ?? 'execution') : chain.state;

export const isRunning = (hrCase: HrCase) => ['review', 'execution'].includes(statusOf(hrCase));

export const openTasksOf = (hrCase: HrCase) =>
  statusOf(hrCase) === 'execution' ? hrCase.tasks.filter(({ done }) => !done) : [];

export const isOverdue = (hrCase: HrCase) =>
  [...waitingSteps(hrCase.chain), ...openTasksOf(hrCase)].some(({ dueAt }) => dueAt < now());

/** Whether it is this person's turn. Once every task is done, the applicant has to finish the case. */
export function waitsFor(hrCase: HrCase, staff: Staff): boolean {
  if (statusOf(hrCase) !== 'execution') return !!stepOf(hrCase.chain, staff);
  const tasks = openTasksOf(hrCase);
  return tasks.length > 0
    ? tasks.some(({ assigneeId }) => assigneeId === staff.id)
    : hrCase.chain.applicantId === staff.id;
}

/** For staff with the section's right. A change of pay is seen only by HR and by those in its chain. */
export const mayRead = (staff: Staff, hrCase: HrCase) =>
  takesPart(hrCase.chain, staff.id) ||
  (reaches(staff, hrCase) && (hrCase.change.type !== 'salary' || isHrStaff(staff)));

export const titleOf = ({ before, change }: HrCase) => `${before.name}的${CASE_TYPES[change.type]}`;
