// The chain of approval steps under HR flows, finance documents and work approvals. It knows whose turn it is and
// tells people; rights, and what an approval brings about, are the business of the record that holds it.

import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, staffName, type Staff } from '../../core/staff.ts';
import { markRead, notifyStaff, type Notice, type NoticeText } from '../../core/staffNotices.ts';
import { addEvent, type HistoryEvent, type SignMode, type StoredFile } from './events.ts';

export interface PlannedStep {
  title: string;
  assigneeId: number;
  dueAt: number;
  /** Opens the step to all who pass this test, in place of one assignee. The one who decides becomes its assignee. */
  openTo?: (staff: Staff) => boolean;
  via?: 'preset' | 'added' | 'transfer' | 'self-skip';
  group?: string;
  mode?: SignMode;
}

export interface Step extends PlannedStep {
  decision?: 'approved' | 'rejected';
  note?: string;
  handledAt?: number;
  files?: StoredFile[];
  /** The member of the same group whose consent made this step needless. */
  closedBy?: number;
  addedBy?: number;
  formerAssignees?: number[];
}

export type Outcome = 'approved' | 'rejected' | 'withdrawn';

type Link = Pick<NoticeText, 'path' | 'resourceType' | 'resourceId'>;

/** What a chain decides about. */
export interface Matter {
  title: string;
  storeId: number | null;
  /** Where a notice leads. */
  link: Link;
  /** Where it leads an approver, if that is elsewhere. */
  approverLink?: Link;
  /** Who may be added or handed over to; else the approvers at the store. */
  candidates?(): Staff[];
  /** The facts that the request rests on. Once they differ from those at its submission, nobody may consent. */
  basis?(): unknown;
  /** May refuse the last consent, before anything has changed. */
  checkApproval?(): void;
  onEnd?(outcome: Outcome, by: Staff): void;
}

export interface Chain {
  state: 'review' | 'supplement' | Outcome;
  businessId: number;
  applicantId: number;
  /** The employee whom it is about, who never decides it. */
  concernsId?: number;
  ccIds: number[];
  steps: Step[];
  events: HistoryEvent[];
  createdAt: number;
}

export interface Opinion {
  note: string;
  files?: StoredFile[];
}

interface Submission {
  matter: Matter;
  basis: string;
  /** What has called approvers to decide. */
  calls: Notice[];
}

const submissions = new WeakMap<Chain, Submission>();

const basisOf = (matter: Matter) => JSON.stringify(matter.basis?.() ?? null);

function submissionOf(chain: Chain) {
  const submission = submissions.get(chain);
  if (!submission) throw new Error('the chain was never submitted');
  return submission;
}

export const matterOf = (chain: Chain) => submissionOf(chain).matter;

export const isOpen = ({ state }: Chain) => state === 'review' || state === 'supplement';

/** The first undecided step, and with it the rest of its group where they sign side by side. */
export function waitingSteps(chain: Chain): Step[] {
  const undecided = isOpen(chain) ? chain.steps.filter((step) => !step.decision) : [];
  const [first] = undecided;
  if (!first?.group || first.mode === 'seq') return undecided.slice(0, 1);
  return undecided.filter(({ group }) => group === first.group);
}

const holds = (chain: Chain, step: Step, staff: Staff) =>
  staff.businessId === chain.businessId &&
  staff.id !== chain.applicantId &&
  staff.id !== chain.concernsId &&
  (step.openTo ? step.openTo(staff) : step.assigneeId === staff.id);

/** The step that waits for this person's decision now. */
export const stepOf = (chain: Chain, staff: Staff): Step | undefined =>
  chain.state === 'review' ? waitingSteps(chain).find((step) => holds(chain, step, staff)) : undefined;

export function checkInReview(chain: Chain): void {
  if (!isOpen(chain)) refuse('该申请已处理，请刷新后查看');
  if (chain.state === 'supplement') refuse('该申请已退回，等申请人补材料后再审批');
}

export function needStepOf(chain: Chain, staff: Staff): Step {
  checkInReview(chain);
  if (staff.id === chain.applicantId) refuse('不能审批本人提交的申请', 403);
  return stepOf(chain, staff) ?? refuse('当前节点不由你审批，请刷新后查看', 403);
}

export const takesPart = ({ applicantId, ccIds, steps }: Chain, staffId: number) =>
  staffId === applicantId ||
  ccIds.includes(staffId) ||
  steps.some((step) => step.assigneeId === staffId || step.formerAssignees?.includes(staffId));

function tell(chain: Chain, staffIds: number[], title: string, content: string, link = matterOf(chain).link) {
  return staffMembers
    .where((one) => staffIds.includes(one.id) && isActive(one))
    .map((staff) => notifyStaff(staff, { ...link, title, content }));
}

const approverIdsOf = (chain: Chain) =>
  staffMembers.where((staff) => stepOf(chain, staff)).map(({ id }) => id);

/** Makes a change, and tells those whose turn it has become. */
export function passTurn(chain: Chain, change: () => void): void {
  const before = approverIdsOf(chain);
  change();
  settleCalls(chain);
  callApprovers(chain, before);
}

function callApprovers(chain: Chain, told: number[] = []): void {
  const { title, approverLink } = matterOf(chain);
  const ids = approverIdsOf(chain).filter((id) => !told.includes(id));
  const content = `${staffName(chain.applicantId)}的申请轮到你审批了。`;
  submissionOf(chain).calls.push(...tell(chain, ids, `待审批：${title}`, content, approverLink));
}

/** Who was called, and has no more to decide, finds no call unread. */
function settleCalls(chain: Chain): void {
  const waiting = approverIdsOf(chain);
  for (const call of submissionOf(chain).calls) if (!waiting.includes(call.staffId)) markRead(call);
}

export function newChain(
  applicant: Staff,
  planned: readonly PlannedStep[],
  { note = '', ccIds = [], concernsId }: { note?: string; ccIds?: number[]; concernsId?: number } = {},
): Chain {
  if (planned.length === 0) refuse('请至少设置一个审批节点');
  if (planned.every((step) => step.assigneeId === applicant.id)) refuse('申请人不能审批本人的申请');
  const events: HistoryEvent[] = [];
  const { at: createdAt } = addEvent(events, applicant.id, 'submitted', note);
  const steps = planned.map((step): Step => {
    if (step.assigneeId !== applicant.id) return { ...step };
    const { at } = addEvent(events, applicant.id, 'skip', '', { stepTitle: step.title });
    return { ...step, via: 'self-skip', decision: 'approved', handledAt: at };
  });
  const { id: applicantId, businessId } = applicant;
  return { state: 'review', businessId, applicantId, concernsId, ccIds, steps, events, createdAt };
}

/** Sets a new chain going, once its record exists. */
export function submitChain(chain: Chain, matter: Matter): void {
  submissions.set(chain, { matter, basis: basisOf(matter), calls: [] });
  callApprovers(chain);
  tell(chain, chain.ccIds, `抄送：${matter.title}`, `${staffName(chain.applicantId)}提交了申请，抄送给你。`);
}

const OUTCOME_TEXT = { approved: '已通过', rejected: '已驳回', withdrawn: '已撤回' } as const;

function end(chain: Chain, outcome: Outcome, by: Staff, note: string): void {
  const matter = matterOf(chain);
  const waiting = outcome === 'withdrawn' ? approverIdsOf(chain) : [];
  chain.state = outcome;
  matter.onEnd?.(outcome, by);
  const told = [chain.applicantId, ...chain.ccIds].filter((id) => id !== by.id);
  const title = `${OUTCOME_TEXT[outcome]}：${matter.title}`;
  const content = `${by.name}：${note || OUTCOME_TEXT[outcome]}`;
  tell(chain, told, title, content);
  // What was withdrawn has left the approvers' own list.
  const released = waiting.filter((id) => id !== by.id && !told.includes(id));
  tell(chain, released, title, content, matter.approverLink && {});
}

export function decide(
  chain: Chain,
  by: Staff,
  { approved, note, files }: Opinion & { approved: boolean },
): void {
  const step = needStepOf(chain, by);
  if (!note.trim()) refuse('请填写审批意见');
  const needless = approved && step.mode === 'any' ? waitingSteps(chain).filter((one) => one !== step) : [];
  const isLast = chain.steps.every((one) => one.decision || one === step || needless.includes(one));
  const { matter, basis } = submissionOf(chain);
  if (approved && basisOf(matter) !== basis) {
    refuse('申请提交后相关资料已有变动，不能再通过，请驳回后重新发起', 409);
  }
  if (approved && isLast) matter.checkApproval?.();

  passTurn(chain, () => {
    const action = approved ? 'approve' : 'reject';
    const { at: handledAt } = addEvent(chain.events, by.id, action, note, { stepTitle: step.title, files });
    const decision = approved ? 'approved' : 'rejected';
    Object.assign(step, { assigneeId: by.id, decision, note, files, handledAt });
    for (const other of needless) Object.assign(other, { decision, closedBy: by.id });
    if (!approved || isLast) end(chain, decision, by, note);
  });
}

/** Asks the applicant for more material; their supplement comes back to the same step. */
export function sendBack(chain: Chain, by: Staff, { note, files }: Opinion): void {
  const step = needStepOf(chain, by);
  if (!note.trim()) refuse('请写明缺什么');
  chain.state = 'supplement';
  addEvent(chain.events, by.id, 'return', note, { stepTitle: step.title, files });
  tell(chain, [chain.applicantId], `待补材料：${matterOf(chain).title}`, `${by.name}：${note}`);
}

export function supplement(chain: Chain, by: Staff, { note, files }: Opinion): void {
  if (by.id !== chain.applicantId) refuse('只有申请人可以补充材料', 403);
  if (chain.state !== 'supplement') refuse('该申请当前不需要补材料');
  if (!note.trim() && !files?.length) refuse('请写明补充的内容或上传附件');
  passTurn(chain, () => {
    chain.state = 'review';
    addEvent(chain.events, by.id, 'supplement', note, { files });
  });
}

/** With `forOthers`, the caller has checked that `by` may withdraw what is not their own. */
export function withdraw(chain: Chain, by: Staff, note: string, { forOthers = false } = {}): void {
  if (by.id !== chain.applicantId && !forOthers) refuse('只能撤回本人提交的申请', 403);
  if (!isOpen(chain)) refuse('该申请已处理，不能撤回');
  addEvent(chain.events, by.id, 'withdraw', note);
  end(chain, 'withdrawn', by, note);
  settleCalls(chain);
}
