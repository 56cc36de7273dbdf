/*
 * Turns leads and follow-ups into the shapes that the client receives. The status and the days
 * overdue are worked out at each call from the lead and the present day, not stored.
 */
import { DAY, dayOf, momentOf, today } from '../../core/clock.ts';
import { staffMembers } from '../../core/staff.ts';
import { followUpsOfLead, isConverted, isInPool, type FollowUp, type Lead } from './records.ts';

export const STATUS = { pool: 1, followed: 2, converted: 3 } as const;

/**
 * Conversion is tested first, so a converted lead never shows as being in the pool.
 */
function statusOf(lead: Lead): number {
  if (isConverted(lead)) return STATUS.converted;
  return isInPool(lead) ? STATUS.pool : STATUS.followed;
}

/**
 * Counts from start of day to start of day: a contact due yesterday at any hour gives 1, one due
 * earlier today still gives 0.
 */
const overdueDaysOf = ({ nextFollowAt }: Lead) =>
  nextFollowAt === null ? 0 : Math.max(0, (momentOf(today()) - momentOf(dayOf(nextFollowAt))) / DAY);

export function leadToWire(lead: Lead) {
  // The first entry is taken as the latest, so this relies on the newest coming first. Without
  // follow-ups both `last…` fields are undefined.
  const history = followUpsOfLead(lead.id);
  return {
    id: lead.id,
    name: lead.name,
    phone: lead.phone,
    contactPhones: lead.otherPhones,
    gender: lead.gender,
    stadiumId: lead.storeId,
    advisorId: lead.advisorId,
    inviterId: lead.inviterId,
    inviterName: staffMembers.get(lead.inviterId ?? 0)?.name,
    status: statusOf(lead),
    followStatus: lead.followStatus,
    leadType: lead.leadType,
    category: lead.category,
    intention: lead.intention,
    channel: lead.channelId,
    source: lead.source,
    poolReason: lead.poolReason,
    processCount: history.length,
    lastFollowAt: history[0]?.at,
    lastFollowContent: history[0]?.content,
    nextFollowAt: lead.nextFollowAt,
    overdueDays: overdueDaysOf(lead),
    remark: lead.remark,
    memberId: lead.fileId,
    createdAt: lead.createdAt,
    updatedAt: lead.updatedAt,
  };
}

export const dueLeadToWire = (lead: Lead) => ({
  ...leadToWire(lead),
  todoType: overdueDaysOf(lead) > 0 ? 'overdue' : 'today',
});

export const followUpToWire = ({
  id,
  staffId,
  followType,
  content,
  at,
  nextFollowAt,
  rating,
  call,
}: FollowUp) => ({
  id,
  userName: staffMembers.need(staffId).name,
  followType,
  content,
  createdAt: at,
  nextFollowAt,
  ...rating,
  call,
});
