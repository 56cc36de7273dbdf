// A candidate's way from the application to the first day at work.

import { now } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { isActive, staffMembers, type Staff } from '../../../core/staff.ts';
import { addEvent } from '../../approvals/events.ts';
import { hiringRequests, isRecruiting, remainingOf } from '../hiring/records.ts';
import { referrerOf } from '../referralCodes.ts';
import {
  candidates,
  candidatesOfStaff,
  isInProgress,
  NEXT_STAGES,
  REFERRAL_SOURCE,
  STAGE_NAMES,
  type Candidate,
  type Recruitment,
  type Stage,
} from './records.ts';

export interface Application extends Pick<
  Candidate,
  'businessId' | 'storeId' | 'name' | 'phone' | 'position' | 'source' | 'resume' | 'hiringRequestId'
> {
  id?: number;
  referralCode?: string;
}

/**
 * Runs at registration and again at hiring, since the request may fill up or close in between. A
 * candidate without a request passes.
 */
function checkVacancy({ hiringRequestId, storeId }: Pick<Candidate, 'hiringRequestId' | 'storeId'>): void {
  if (!hiringRequestId) return;
  const request = hiringRequests.get(hiringRequestId);
  // An unknown request has no storeId to match, so it is refused here as well.
  if (request?.storeId !== storeId) refuse('关联的招聘需求不属于该门店');
  if (!isRecruiting(request) || remainingOf(request) === 0) refuse('关联的招聘需求已招满或已关闭');
}

/**
 * All checks come before the candidate is added, so a refusal leaves no record. A phone number
 * blocks a second entry only within the same business and only while the earlier candidate is in
 * progress.
 */
export function registerCandidate(by: Staff, { referralCode, ...application }: Application): Candidate {
  const { businessId, phone } = application;
  if (!/^1\d{10}$/.test(phone)) refuse('请填写 11 位手机号');
  if (
    candidates.find(
      (other) => other.businessId === businessId && other.phone === phone && isInProgress(other),
    )
  ) {
    refuse('该手机号已有跟进中的候选人');
  }
  checkVacancy(application);
  // The referrer is looked up once and stored with the code. A referral also overrides whatever
  // source was sent, so channel reports group these candidates together.
  const referral = referralCode
    ? { code: referralCode, staffId: referrerOf(businessId, referralCode).id }
    : null;
  const candidate = candidates.add({
    ...application,
    source: referral ? REFERRAL_SOURCE : application.source,
    referral,
    appliedAt: now(),
    stage: 'applied',
    reached: { applied: now() },
    staffId: null,
    profile: { education: '', experience: '', tags: [], archived: false },
    events: [],
    files: [],
  });
  addEvent(candidate.events, by.id, 'applied', '登记投递');
  return candidate;
}

const hiringListeners: ((candidate: Candidate) => void)[] = [];

export const onCandidateHired = (listener: (candidate: Candidate) => void) =>
  void hiringListeners.push(listener);

/**
 * Ties the candidate to an existing account: same business, active, same phone, and not yet linked
 * to another candidate.
 */
function checkHire(candidate: Candidate, staffId = 0): void {
  const staff = staffMembers.get(staffId);
  if (staff?.businessId !== candidate.businessId || !isActive(staff)) refuse('请选择关联的已开通员工');
  if (staff.phone !== candidate.phone) refuse('所选员工的手机号与候选人不一致，请先为候选人开通账号');
  if (candidatesOfStaff(staff.id).length > 0) refuse('该员工已关联其他候选人记录');
  checkVacancy(candidate);
}

export interface FollowUp {
  note: string;
  stage?: Stage;
  /** The account of someone who is hired. */
  staffId?: number;
  recruitment?: Recruitment;
}

/**
 * Every refusal happens before the event is added, so a rejected follow-up leaves no trace in the
 * history.
 */
export function followUp(
  candidate: Candidate,
  by: Staff,
  { note, stage, staffId, recruitment }: FollowUp,
): void {
  // Final stages have no entry in NEXT_STAGES, so any move out of them is refused, while a plain
  // note is still accepted.
  if (stage && !NEXT_STAGES[candidate.stage]?.includes(stage)) {
    refuse(
      `候选人当前为「${STAGE_NAMES[candidate.stage]}」，不能改为「${STAGE_NAMES[stage]}」，请刷新后查看`,
    );
  }
  if (stage === 'hired') checkHire(candidate, staffId);

  const event = addEvent(
    candidate.events,
    by.id,
    stage ?? 'note',
    stage ? `${STAGE_NAMES[stage]}：${note}` : note,
  );
  Object.assign(event, { recruitment });
  if (!stage) return;
  // The board counts from these times. They stay when the candidate moves on, also after a
  // rejection.
  candidate.reached[stage] = now();
  // An account sent along with any stage but 'hired' is ignored.
  candidates.update(candidate, { stage, staffId: stage === 'hired' ? staffId : null });
  // Listeners run last, after the stage and the account have been stored.
  if (stage === 'hired') for (const listener of hiringListeners) listener(candidate);
}
