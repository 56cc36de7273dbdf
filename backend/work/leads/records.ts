import { Table } from '../../core/table.ts';

export const LEAD_TYPE = { new: 1, renewal: 2 } as const;

export const FOLLOW_STATUS = {
  dropped: -1,
  toBook: 1,
  booked: 2,
  tried: 3,
  won: 4,
  expiring: 5,
  expired: 6,
  runningLow: 7,
  idle: 8,
  other: 9,
  usedUp: 10,
  trialCancelled: 11,
} as const;

export const FOLLOW_TYPE = { phone: 1, visit: 2, wechat: 3, sms: 4, other: 5 } as const;

type PoolReason = 'no_trial' | 'no_deal' | 'card_used' | 'no_follow' | 'manual';

/** How staff judge a lead. Category and intention run from 1 to 5. */
interface Rating {
  leadType: number;
  followStatus: number;
  category: number | null;
  intention: number | null;
}

/** Someone who may buy a card. Until they do, a lead without an advisor lies in the public pool. */
export interface Lead extends Rating {
  id: number;
  businessId: number;
  storeId: number | null;
  name: string;
  phone: string;
  otherPhones: string[];
  gender: number;
  advisorId: number | null;
  inviterId: number | null;
  channelId: number | null;
  source: string;
  poolReason: PoolReason | null;
  nextFollowAt: number | null;
  /** How it stood when its advisor dropped it. */
  beforeDrop: Pick<Lead, 'advisorId' | 'followStatus' | 'nextFollowAt'> | null;
  remark: string;
  /** The member file that was made from it or found for it. */
  fileId: number | null;
  createdAt: number;
  updatedAt: number;
}

/** A contact with a lead, or with a member. */
export interface FollowUp {
  id: number;
  leadId: number | null;
  fileId: number | null;
  staffId: number;
  followType: number;
  content: string;
  nextFollowAt: number | null;
  /** The lead's at that time; null for a member. */
  rating: Rating | null;
  call: { direction: 'in' | 'out'; duration: number } | null;
  at: number;
}

/** What a business puts on its members. */
interface Tag {
  id: number;
  businessId: number;
  name: string;
  categoryType: number | null;
  groupName: string;
  createdAt: number;
}

/** A member is in one of these, or in the default group, which has no record. */
interface Group {
  id: number;
  businessId: number;
  name: string;
}

export const leads = new Table<Lead>('客资不存在或不在你的范围内', 3001);
export const followUps = new Table<FollowUp>('跟进记录不存在');
export const tags = new Table<Tag>('标签不存在');
export const groups = new Table<Group>('分组不存在');

export const leadsOf = leads.index((lead) => lead.businessId);
export const tagsOf = tags.index((tag) => tag.businessId);
export const groupsOf = groups.index((group) => group.businessId);

const leadsByPhone = leads.index((lead) => lead.phone);
const followUpsByLead = followUps.index((followUp) => followUp.leadId);
const followUpsByFile = followUps.index((followUp) => followUp.fileId);

const newestFirst = (a: FollowUp, b: FollowUp) => b.at - a.at || b.id - a.id;

export const followUpsOfLead = (leadId: number) => followUpsByLead(leadId).sort(newestFirst);
export const followUpsOfFile = (fileId: number) => followUpsByFile(fileId).sort(newestFirst);

export const isConverted = (lead: Lead) => lead.followStatus === FOLLOW_STATUS.won;
export const isInPool = (lead: Lead) => !isConverted(lead) && lead.advisorId === null;

/** A phone has at most one lead at a business that is not yet converted. */
export const liveLeadOf = (businessId: number, phone: string) =>
  leadsByPhone(phone).find((lead) => lead.businessId === businessId && !isConverted(lead));
