// What a viewer is offered on a record. The backend checks each of these again.
import { currentStepMine } from '@/lib/work/approvals/hrFlow';
import { hasBaseRole, type MaybeAccess } from '@/lib/work/core/permissions';
import type { HrTone } from '@/lib/work/kit/statusTint';

import { hrSectionCan, type HrSection } from './sections';
import type { CaseTask, HiringRequest, HrCase, HrRecord } from './types';

export const HIRING = { waiting: 1, recruiting: 2, done: 3, cancelled: 4, review: 5, rejected: 6 } as const;

const HR_STAFF = ['owner', 'hr'];

export const isOwner = (access: MaybeAccess) => hasBaseRole(access, 'owner');

/**
 * The first test keeps missing ids from matching: without access and without a staffId, both sides
 * would be undefined and equal. An id of 0 counts as missing too.
 */
export const isViewer = (access: MaybeAccess, staffId: number | null | undefined) =>
  !!staffId && staffId === access?.staffId;

/**
 * Cases ask for the owner or hr role on top of the right, because hrSectionCan by default lets
 * managers through as well.
 */
export const mayCreate = (access: MaybeAccess, section: HrSection) =>
  hrSectionCan(access, section, 'create') && (section !== 'cases' || hasBaseRole(access, ...HR_STAFF));

/**
 * The edit right alone is not enough: a manager who has neither role passes hrSectionCan by
 * default but handles nothing.
 */
export const mayHandle = (access: MaybeAccess, section: HrSection) =>
  hrSectionCan(access, section, 'edit') && hasBaseRole(access, ...HR_STAFF);

/**
 * HR_STAFF replaces the default roles, which matters only until rights are configured; from then
 * on the export key decides.
 */
export const mayExportBoard = (access: MaybeAccess) => hrSectionCan(access, 'candidates', 'export', HR_STAFF);

export const isRecruiting = ({ status }: HiringRequest) =>
  status === HIRING.waiting || status === HIRING.recruiting;

/**
 * Works out the offers in one go, so that takesNote and the screens follow the same rules. Those
 * for a request in review and those for an open one exclude each other, since isRecruiting is
 * false for the review status.
 */
export function hiringOffers(access: MaybeAccess, request: HiringRequest) {
  const inReview = request.status === HIRING.review;
  const myStep = inReview && currentStepMine(request.steps, access?.staffId);
  // A request can still be recruiting while its result is under review; assigning, accepting and
  // terminating pause for that time.
  const open = isRecruiting(request) && request.result?.state !== 'review';
  const handles = open && mayHandle(access, 'hiring');
  const assignLead = handles && (isOwner(access) || !!access?.isLead);
  // With no lead set, anyone who handles hiring may assign the recruiter. With lead 12 set,
  // handler 15 may not, unless 15 is an owner.
  const assignRecruiter =
    handles && (!request.recruitmentLeadId || isViewer(access, request.recruitmentLeadId) || isOwner(access));
  return {
    myStep,
    decide: myStep && hrSectionCan(access, 'hiring', 'approve'),
    withdraw: inReview && isViewer(access, request.requestedBy),
    assignLead,
    assignRecruiter,
    terminate: (assignLead || assignRecruiter) && !request.resultReviewRequired,
    accept: open && isViewer(access, request.recruiterId) && !request.acceptedAt,
  };
}

const isRunning = ({ status }: HrCase) => status === 'review' || status === 'execution';

export function caseOffers(access: MaybeAccess, hrCase: HrCase) {
  const { status, steps, type, appliedAt, createdBy, tasks } = hrCase;
  // Outside review this is false, so steps left in a finished case offer nothing.
  const myStep = status === 'review' && currentStepMine(steps, access?.staffId);
  const handles = mayHandle(access, 'cases');
  const openTasks = tasks.filter((task) => !task.completedAt);
  // complete needs appliedAt and withdraw needs it empty, so the two are not offered together. A
  // case without tasks has no open ones, and then appliedAt alone decides complete.
  return {
    decide: myStep && hrSectionCan(access, 'cases', 'approve'),
    // A change of pay is shown only to the people in the chain that was submitted, so nobody can be added.
    passOn: myStep && type !== 'salary',
    execute: status === 'execution' && handles,
    tasks: openTasks.filter((task) => isOwner(access) || isViewer(access, task.assigneeId)),
    complete: !!appliedAt && openTasks.length === 0,
    withdraw: isRunning(hrCase) && !appliedAt && handles && (isOwner(access) || isViewer(access, createdBy)),
  };
}

/** Whether the viewer is offered anything on the record that takes a note. */
export function takesNote(access: MaybeAccess, record: HrRecord): boolean {
  if (record.section === 'hiring') {
    // terminate needs no mention, as it implies one of the two assign offers. accept is left out,
    // so a viewer offered that alone gets false.
    const { decide, withdraw, assignLead, assignRecruiter } = hiringOffers(access, record);
    return decide || withdraw || assignLead || assignRecruiter;
  }
  if (record.section === 'cases') {
    // passOn, tasks and complete do not count as taking a note.
    const { decide, execute, withdraw } = caseOffers(access, record);
    return decide || execute || withdraw;
  }
  return hrSectionCan(access, record.section, 'edit');
}

export function taskBadge({ status }: HrCase, task: CaseTask, now: number): { text: string; tone: HrTone } {
  if (task.completedAt) return { text: '已完成', tone: 'green' };
  // `now` is in milliseconds, as Date.parse gives. A dueAt that cannot be parsed becomes NaN,
  // which is not less than anything, so the task reads as waiting and not as overdue.
  return status === 'execution' && Date.parse(task.dueAt) < now
    ? { text: '已逾期', tone: 'orange' }
    : { text: '待办理', tone: 'neutral' };
}

/**
 * Cases stop taking uploads once they leave review and execution; in the other sections the edit
 * right alone decides.
 */
export const mayUpload = (access: MaybeAccess, record: HrRecord) =>
  hrSectionCan(access, record.section, 'edit') && (record.section !== 'cases' || isRunning(record));

/** A held choice counts only while its list still offers it. */
export const offeredChoice = (value: string, options: readonly { value: string }[]) =>
  options.some((option) => option.value === value) ? value : '';
