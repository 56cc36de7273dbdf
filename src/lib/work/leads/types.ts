/*
 * Turns raw replies about leads into typed records, one parser for each kind of record. Fields are
 * read through the shared helpers, and times become epoch milliseconds or null, so they can be
 * compared with a clock directly. Most types are taken from the return value of their parser, so
 * changing a parser changes the type that the forms and rules rely on.
 */
import {
  idOrNull,
  isRecord,
  num,
  numberOrNull,
  parseNamed,
  recordOrNull,
  records,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { readMoment } from '@/lib/work/kit/dates';

/** A sport that a store is run for. */
export interface ProjectType {
  id: number;
  name: string;
  status: number;
}

export const parseProjectType = (raw: Raw): ProjectType => ({
  id: num(raw.id),
  name: text(raw.name),
  status: num(raw.status),
});

/**
 * Which leads a screen looks at. It travels as a screen parameter, and `scopeFrom` reads it back.
 */
export type LeadScope = 'mine' | 'public' | 'all';

/** Times come as epoch milliseconds or as date-time text. */
const momentOrNull = (value: unknown) =>
  typeof value === 'number' || typeof value === 'string' ? (readMoment(value)?.getTime() ?? null) : null;

/**
 * Shared by the lead and its follow-ups, so both carry these four codes under the same names.
 */
const parseRating = (raw: Raw) => ({
  followStatus: idOrNull(raw.followStatus),
  leadType: idOrNull(raw.leadType),
  category: idOrNull(raw.category),
  intention: idOrNull(raw.intention),
});

/**
 * `gender` is not read as an id, because 0 is one of its labelled codes. `nextFollowAt` is null
 * without a readable time, and the follow-up form takes that null to mean that the lead is not
 * followed any more.
 */
export const parseCustomer = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  phone: text(raw.phone),
  contactPhones: texts(raw.contactPhones),
  gender: numberOrNull(raw.gender),
  stadiumId: idOrNull(raw.stadiumId),
  /** Null while the lead lies in the public pool. */
  advisorId: idOrNull(raw.advisorId),
  inviterId: idOrNull(raw.inviterId),
  inviterName: text(raw.inviterName),
  status: num(raw.status),
  ...parseRating(raw),
  channel: idOrNull(raw.channel),
  source: text(raw.source),
  poolReason: text(raw.poolReason),
  processCount: num(raw.processCount),
  lastFollowAt: momentOrNull(raw.lastFollowAt),
  lastFollowContent: text(raw.lastFollowContent),
  nextFollowAt: momentOrNull(raw.nextFollowAt),
  overdueDays: num(raw.overdueDays),
  todoType: text(raw.todoType),
  remark: text(raw.remark),
  memberId: idOrNull(raw.memberId),
  createdAt: momentOrNull(raw.createdAt),
  updatedAt: momentOrNull(raw.updatedAt),
});

/** A lead. */
export type Customer = ReturnType<typeof parseCustomer>;

/**
 * `call` is null unless the record holds one. Any direction other than 'in' counts as outgoing.
 */
export const parseCustomerFollow = (raw: Raw) => ({
  id: num(raw.id),
  userName: text(raw.userName),
  followType: idOrNull(raw.followType),
  content: text(raw.content),
  createdAt: momentOrNull(raw.createdAt),
  nextFollowAt: momentOrNull(raw.nextFollowAt),
  ...parseRating(raw),
  /** `duration` is in seconds; 0 for a call that was not connected. */
  call: isRecord(raw.call)
    ? { incoming: raw.call.direction === 'in', duration: num(raw.call.duration) }
    : null,
});

export type CustomerFollow = ReturnType<typeof parseCustomerFollow>;

/**
 * Keeps just what `duplicateDecision` needs: the id and phone to open the lead, and its advisor to
 * tell whose it is. Of the member only the presence matters, so `{ member: { id: 1 } }` gives
 * `isMember` true.
 */
export const parseCustomerLookup = ({ activeCustomer: lead, member }: Raw) => ({
  activeCustomer: isRecord(lead)
    ? { id: num(lead.id), phone: text(lead.phone), advisorId: idOrNull(lead.advisorId) }
    : null,
  isMember: isRecord(member),
});

export type CustomerLookup = ReturnType<typeof parseCustomerLookup>;

/**
 * `trial` as a whole may be null, so check it before reading its counts. The conversion rate may
 * be null as well, which keeps an absent rate apart from a rate of 0.
 */
export function parseCustomerDashboard(raw: Raw) {
  return {
    total: num(raw.total),
    funnel: records(raw.funnel).map((step) => ({ stage: text(step.stage), count: num(step.count) })),
    trial: recordOrNull(raw.trial, (trial) => ({
      total: num(trial.total),
      booked: num(trial.booked),
      arrived: num(trial.arrived),
      completed: num(trial.completed),
      converted: num(trial.converted),
      completedConversionRate: numberOrNull(trial.completedConversionRate),
    })),
    channel: records(raw.channel).map((row) => ({
      channelId: idOrNull(row.channelId),
      name: text(row.name),
      count: num(row.count),
    })),
  };
}

export type CustomerDashboard = ReturnType<typeof parseCustomerDashboard>;

/** A lead that a card may be sold to. */
export const parseCardOption = (raw: Raw) => ({
  customerId: num(raw.customerId),
  memberId: idOrNull(raw.memberId),
  phone: text(raw.phone),
  nickname: text(raw.nickname),
  status: num(raw.status),
});

/**
 * `categoryType` stays null when there is none; `labelOf` accepts that and answers with its
 * fallback.
 */
export const parseCrmTag = (raw: Raw) => ({
  ...parseNamed(raw),
  createdAt: momentOrNull(raw.createdAt),
  categoryType: idOrNull(raw.categoryType),
  groupName: text(raw.groupName),
});

export type CrmTag = ReturnType<typeof parseCrmTag>;

/**
 * Only an `allowEdit` that reads as 0 locks the channel. A value that reads as null is not 0, so a
 * channel without the field stays open.
 */
export const parseSourceChannel = (raw: Raw) => ({
  ...parseNamed(raw),
  /** Leads can be moved away from this channel only by a correction with a reason. */
  locked: numberOrNull(raw.allowEdit) === 0,
});

export type SourceChannel = ReturnType<typeof parseSourceChannel>;
