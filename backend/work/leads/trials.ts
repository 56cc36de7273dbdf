// What applications for a trial lesson, and trials, mean to the leads.

import { fileOf } from '../../core/memberFiles.ts';
import { memberByPhone, members } from '../../core/people.ts';
import { stores } from '../../core/stores.ts';
import type { TrialApplication } from '../../platform/trial/records.ts';
import {
  businessOfTrial,
  lifecycleOf,
  stateOf,
  trialsOfMember,
  type Trial,
} from '../../platform/trial/trials.ts';
import { advisorOf, cardsOfFile, changeLead, claimLead, enterLead } from './following.ts';
import { FOLLOW_STATUS, LEAD_TYPE, leads, liveLeadOf, type Lead } from './records.ts';

const TRAINING = 1;

/** Into the store's pool, unless the number is a lead already. One that was given up is worth a call again. */
export function enterApplicant(application: TrialApplication): void {
  const { storeId, name, phone, preferredTime, level, remark } = application;
  const { businessId } = stores.need(storeId);
  const known = liveLeadOf(businessId, phone);
  if (known?.followStatus === FOLLOW_STATUS.dropped) {
    changeLead(known, { leadType: LEAD_TYPE.new, followStatus: FOLLOW_STATUS.toBook, poolReason: null });
  }
  if (known) return;
  enterLead({
    businessId,
    storeId,
    name,
    phone,
    category: TRAINING,
    source: '体验课申请',
    remark: [level, preferredTime, remark].filter(Boolean).join('，'),
  });
}

function followStatusBy(standing: Trial[]): number {
  if (standing.some((trial) => lifecycleOf(trial) === 'booked')) return FOLLOW_STATUS.booked;
  if (standing.some((trial) => stateOf(trial) === 'completed')) return FOLLOW_STATUS.tried;
  return standing.length > 0 ? FOLLOW_STATUS.booked : FOLLOW_STATUS.trialCancelled;
}

/** Brings a lead in line with its trials. Somebody who is booked without a card or a lead becomes one. */
export function followTrial(trial: Trial): void {
  const { seat, name, advisorId, bookedBy } = trial;
  const businessId = businessOfTrial(trial);
  const { phone } = members.need(seat.memberId);
  const file = fileOf(seat.memberId, businessId);
  const standing = trialsOfMember(seat.memberId, businessId);
  const followStatus = followStatusBy(standing);
  const lead = liveLeadOf(businessId, phone);
  const ownAdvisorId = advisorOf(file);

  if (lead?.leadType === LEAD_TYPE.new) {
    if (lead.followStatus === FOLLOW_STATUS.dropped && standing.length === 0) {
      return void leads.update(lead, { beforeDrop: null });
    }
    if (lead.advisorId === null && ownAdvisorId) claimLead(lead, ownAdvisorId);
    changeLead(lead, { followStatus, fileId: lead.fileId ?? file?.id ?? null });
  } else if (!lead && file && standing.length > 0 && cardsOfFile(file).length === 0) {
    enterLead({
      businessId,
      storeId: seat.session.storeId,
      name,
      phone,
      advisorId: ownAdvisorId ?? advisorId,
      inviterId: bookedBy,
      channelId: file.channelId,
      followStatus,
      category: TRAINING,
      source: '体验预约',
    });
  }
}

/** They have no channel of their own: it is always their lead's. */
export const trialsOf = ({ phone, businessId }: Lead) =>
  trialsOfMember(memberByPhone(phone)?.id ?? 0, businessId);
