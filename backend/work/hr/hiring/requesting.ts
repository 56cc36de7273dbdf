// A hiring request from its submission until a recruiter has taken it on.

import { dayOf, now } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { isActive, staffMembers, type Staff } from '../../../core/staff.ts';
import { notifyStaff } from '../../../core/staffNotices.ts';
import { newChain, type PlannedStep } from '../../approvals/chain.ts';
import { addEvent } from '../../approvals/events.ts';
import { submitHrFlow } from '../../approvals/hrFlows.ts';
import { isHrStaff, mayHr, reaches, type HrAction } from '../access.ts';
import { colleagueOf, endsWithOwner, leadOf, ownerOf, planFlow } from '../flowPlan.ts';
import { capacityOf, openRequestsFor, type StorePost } from './capacity.ts';
import {
  HIRING_ROLES,
  HIRING_STATUS,
  hiringRequests,
  isRecruiting,
  linkOf,
  needsResultReview,
  titleOf,
  type HiringRequest,
} from './records.ts';

type Place = Omit<StorePost, 'role'>;

/**
 * Approvers and recruiters both come from this filter: active staff who reach the place and hold
 * the given action on hiring requests. A whole request can be passed as the place, since it
 * carries businessId and storeId.
 */
const holdersAt = (place: Place, action: HrAction) =>
  staffMembers.where(
    (staff) => isActive(staff) && reaches(staff, place) && mayHr(staff, 'hiring_requests', action),
  );

export const hiringApproversAt = (place: Place) => holdersAt(place, 'approve');

export const recruitersAt = (place: Place) => holdersAt(place, 'edit').filter(isHrStaff);

/**
 * Proposes the steps in order: store manager, HR lead, owner. A manager fits the first step if
 * storeIds lists this store; one without storeIds does not match.
 */
export const hiringFlowOf = (applicant: Staff, storeId: number) =>
  planFlow(
    [
      [
        '门店负责人审批',
        colleagueOf(applicant, ({ role, storeIds }) => role === 'manager' && storeIds?.includes(storeId)),
      ],
      ['人事负责人审批', leadOf(applicant, 'hr')],
      ['企业管理员审批', ownerOf(applicant)],
    ],
    applicant,
  );

/**
 * Once closed is set, statusOf returns this status whatever the chain says, and isRecruiting turns
 * false.
 */
export function closeRequest(request: HiringRequest, status: number): void {
  request.closed = { at: now(), status };
}

/**
 * Leaves out whoever did the deed. The comparison is by object, so callers must pass the staff
 * record itself, not a copy.
 */
function tell(request: HiringRequest, people: Staff[], by: Staff, title: string, content: string): void {
  for (const staff of people.filter((one) => one !== by)) {
    notifyStaff(staff, { ...linkOf(request), title: `${title}：${titleOf(request)}`, content });
  }
}

const hrDepartmentOf = (request: HiringRequest) => recruitersAt(request).filter(({ role }) => role === 'hr');

export type Need = StorePost &
  Pick<HiringRequest, 'headcount' | 'reason' | 'duties' | 'urgent' | 'deadline' | 'overCapacityReason'> & {
    /**
     * Seeds fix their own ids here; the HTTP route sends none.
     */
    id?: number;
  };

/**
 * Checks first, then stores the request, then submits its chain, so a refusal leaves no record
 * behind. The same applicant may not have two requests for one post in review at once; a request
 * by someone else, or one already approved, does not block.
 */
export function requestHiring(applicant: Staff, need: Need, steps: PlannedStep[]): HiringRequest {
  if (
    openRequestsFor(need).some(({ chain }) => chain.state === 'review' && chain.applicantId === applicant.id)
  ) {
    refuse('你在该门店已有同一岗位的需求正在审批，请勿重复提交');
  }
  // Read before the request is added, so the snapshot shows the post without it. A null remaining
  // skips the limit. With 1 place remaining and a headcount of 2, over is true: a reason is then
  // required and the last step must be the owner's.
  const { remaining, ...capacitySnapshot } = capacityOf(need);
  const over = remaining !== null && need.headcount > remaining;
  if (over && !need.overCapacityReason) refuse(`该岗位剩余编制 ${remaining} 人，超编招聘请填写超编原因`);
  if (over && !endsWithOwner(applicant, steps)) refuse('超编招聘的末节点须为企业管理员');

  const request = hiringRequests.add({
    ...need,
    capacitySnapshot,
    chain: newChain(applicant, steps),
    leadId: null,
    recruiterId: null,
    recruitDueAt: null,
    acceptedAt: null,
    result: null,
    closed: null,
  });
  const fields: [string, string][] = [
    ['岗位', HIRING_ROLES[need.role]],
    ['人数', `${need.headcount} 人`],
    ['紧急程度', need.urgent ? '紧急' : '普通'],
    ['目标到岗', need.deadline],
    ['超编原因', need.overCapacityReason],
  ];
  submitHrFlow('hiring', request.id, request.chain, {
    title: titleOf(request),
    storeId: need.storeId,
    reason: need.reason,
    fields: fields.filter(([, value]) => value),
    // Runs when the approval chain ends. Approval leaves the request open and asks the HR
    // department to assign someone; any other outcome closes it, as rejected or else as cancelled.
    onEnd(outcome, by) {
      if (outcome === 'approved') {
        tell(request, hrDepartmentOf(request), by, '待派工', '需求已通过审批，请安排招聘。');
      } else {
        closeRequest(request, outcome === 'rejected' ? HIRING_STATUS.rejected : HIRING_STATUS.cancelled);
      }
    },
  });
  return request;
}

/**
 * Shared gate for work on an approved request. It also holds everything still while a result is in
 * review, so the hires and assignments under review do not shift through these actions.
 */
export function checkAtWork(request: HiringRequest): void {
  if (!isRecruiting(request)) refuse('该需求不在招聘中，请刷新后查看');
  if (request.result?.chain.state === 'review') refuse('招聘结果正在复核，暂时不能办理');
}

/**
 * Looks the id up among the recruiters for this place, so someone who has since become inactive or
 * lost the right is refused.
 */
const recruiterOf = (request: HiringRequest, staffId: number) =>
  recruitersAt(request).find(({ id }) => id === staffId) ?? refuse('接手人不可用，请重新选择');

const leadsHr = ({ role, isLead }: Staff) => role === 'owner' || isLead;

/**
 * With no lead named, this lets everyone through, and the route's own rights decide; once there is
 * one, only that lead or an owner passes.
 */
const directs = ({ leadId }: HiringRequest, staff: Staff) =>
  !leadId || leadId === staff.id || staff.role === 'owner';

export function assignLead(request: HiringRequest, by: Staff, leadId: number, note: string): void {
  if (!leadsHr(by)) refuse('仅人事负责人或企业管理员可以指定招聘负责人', 403);
  checkAtWork(request);
  const lead = recruiterOf(request, leadId);
  request.leadId = lead.id;
  addEvent(request.chain.events, by.id, 'assign-lead', `指定招聘负责人${lead.name}：${note}`);
  tell(request, [lead], by, '由你负责', note);
}

export function assignRecruiter(
  request: HiringRequest,
  by: Staff,
  { recruiterId, note, dueAt }: { recruiterId: number; note: string; dueAt?: number },
): void {
  if (!directs(request, by)) refuse('仅招聘负责人或企业管理员可以分配执行专员', 403);
  checkAtWork(request);
  const recruiter = recruiterOf(request, recruiterId);
  // Acceptance belongs to the person, so a new recruiter has to accept again and the status falls
  // back to waiting. Assigning the same person again, say to move the due date, keeps the
  // acceptance.
  if (recruiter.id !== request.recruiterId) request.acceptedAt = null;
  request.recruiterId = recruiter.id;
  // Without a new due date the earlier one stays.
  request.recruitDueAt = dueAt ?? request.recruitDueAt;
  const deed = `分配执行专员${recruiter.name}${dueAt ? `，期限 ${dayOf(dueAt)}` : ''}`;
  addEvent(request.chain.events, by.id, 'assign', `${deed}：${note}`);
  tell(request, [recruiter], by, '招聘任务', note);
  // The recruiter has just been sent the task itself, so the copy to the HR department skips them.
  tell(
    request,
    hrDepartmentOf(request).filter((staff) => staff !== recruiter),
    by,
    '抄送',
    deed,
  );
}

/**
 * Sets the moment that turns waiting into recruiting. From then on terminate refuses, and the
 * request has to be closed through a reviewed result.
 */
export function acceptTask(request: HiringRequest, by: Staff): void {
  if (by.id !== request.recruiterId) refuse('只有执行专员本人可以接收任务', 403);
  checkAtWork(request);
  if (request.acceptedAt) refuse('任务已接收');
  request.acceptedAt = now();
  addEvent(request.chain.events, by.id, 'accept', '接收招聘任务');
}

export function terminate(request: HiringRequest, by: Staff, note: string): void {
  if (!leadsHr(by) && !directs(request, by)) refuse('仅招聘负责人或企业管理员可以终止招聘', 403);
  checkAtWork(request);
  // Direct closing is for requests on which nothing has happened yet: not accepted and nobody
  // hired.
  if (needsResultReview(request)) refuse('招聘已经开始，请提交招聘结果复核后关闭');
  closeRequest(request, HIRING_STATUS.cancelled);
  addEvent(request.chain.events, by.id, 'terminate', `终止招聘：${note}`);
  tell(request, [staffMembers.need(request.chain.applicantId)], by, '已终止', note);
}
