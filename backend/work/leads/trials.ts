// What a member's application for a trial lesson means to the leads.

import { stores } from '../../core/stores.ts';
import { isArranged, trialApplications, type TrialApplication } from '../../platform/trial/records.ts';
import { changeLead, enterLead } from './following.ts';
import { FOLLOW_STATUS, LEAD_TYPE, liveLeadOf, type Lead } from './records.ts';

const TRAINING = 1;

const businessOf = ({ storeId }: TrialApplication) => stores.need(storeId).businessId;

const leadOf = (application: TrialApplication) => liveLeadOf(businessOf(application), application.phone);

/** Into the store's pool, unless the number is a lead already. One that was given up is worth a call again. */
export function enterApplicant(application: TrialApplication): void {
  const { storeId, name, phone, preferredTime, level, remark } = application;
  const known = leadOf(application);
  if (known?.followStatus === FOLLOW_STATUS.dropped) {
    changeLead(known, { leadType: LEAD_TYPE.new, followStatus: FOLLOW_STATUS.toBook, poolReason: null });
  }
  if (known) return;
  enterLead({
    businessId: businessOf(application),
    storeId,
    name,
    phone,
    category: TRAINING,
    source: '体验课申请',
    remark: [level, preferredTime, remark].filter(Boolean).join('，'),
  });
}

export function markBooked(application: TrialApplication): void {
  const lead = leadOf(application);
  if (lead?.leadType === LEAD_TYPE.new) changeLead(lead, { followStatus: FOLLOW_STATUS.booked });
}

/** They have no channel of their own: it is always their lead's. */
export const trialsOf = (lead: Lead) =>
  trialApplications.where(
    (trial) => trial.phone === lead.phone && businessOf(trial) === lead.businessId && isArranged(trial),
  );
