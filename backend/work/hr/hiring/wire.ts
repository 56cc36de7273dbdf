/*
 * Turns a hiring request into the shapes sent to clients: a row for lists and a detail view that
 * extends the row. Derived values such as status, remaining places and days used are computed at
 * each call, so an open request can read differently from one day to the next.
 */
import { DAY, dayOf, isoTextOrNull, momentOf, now } from '../../../core/clock.ts';
import { staffName } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { approverNames, stepWire } from '../../approvals/chainWire.ts';
import { wordedEventWire } from '../../approvals/events.ts';
import { hiredCountOf, needsResultReview, remainingOf, statusOf, type HiringRequest } from './records.ts';
import { resultWire } from './results.ts';

/**
 * Cutting both ends to the start of the day makes daysUsed count calendar days. Created at 23:00
 * and closed at 01:00 the next morning gives 1; both on one day gives 0. An open request counts up
 * to now.
 */
const startOfDay = (moment: number) => momentOf(dayOf(moment));

export function hiringRow(request: HiringRequest) {
  const { id, storeId, role, headcount, reason, deadline, chain, closed } = request;
  return {
    id,
    stadiumId: storeId,
    stadiumName: stores.need(storeId).name,
    role,
    headcount,
    hiredCount: hiredCountOf(request),
    remaining: remainingOf(request),
    reason,
    status: statusOf(request),
    deadline,
    recruitDueAt: isoTextOrNull(request.recruitDueAt),
    closedAt: isoTextOrNull(closed?.at),
    daysUsed: (startOfDay(closed?.at ?? now()) - startOfDay(chain.createdAt)) / DAY,
  };
}

export function hiringDetail(request: HiringRequest) {
  const { chain, result, leadId, recruiterId, duties, capacitySnapshot, overCapacityReason } = request;
  // Yields an id and name pair for each assignee that is set and nothing for null. If lead and
  // recruiter are the same person, the two pairs merge into one key below.
  const assignees = [leadId, recruiterId].flatMap((id) => (id ? [[id, staffName(id)]] : []));
  return {
    ...hiringRow(request),
    priority: request.urgent ? 'urgent' : 'normal',
    duties,
    requestedBy: chain.applicantId,
    recruitmentLeadId: leadId,
    recruiterId,
    acceptedAt: isoTextOrNull(request.acceptedAt),
    capacitySnapshot,
    overCapacityReason,
    result: resultWire(request),
    resultReviewRequired: needsResultReview(request),
    steps: chain.steps.map(stepWire),
    events: chain.events.map(wordedEventWire),
    approverNames: {
      ...approverNames(chain, ...(result ? [result.chain] : [])),
      ...Object.fromEntries(assignees),
    },
  };
}
