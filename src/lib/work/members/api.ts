/*
 * Wraps the server's member endpoints as functions that send the request and, where the reply is
 * used, parse it into typed records. Reads and writes share the `workHttp` client, and several
 * writes add where the matter can be seen afterwards, through `seenOnFile` or `seenOn`. The
 * functions keep no state between calls, and callers have to announce changes themselves.
 */
import { recordIfFound } from '@/lib/http/found';
import { workHttp, workQs } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { isRecord, parseNamed, record, strictFlag } from '@/lib/read/fields';
import { parsePhoneOperation } from '@/lib/work/approvals/cardOperation';
import type { PageQuery, StoreQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';
import { type ReviewDecision } from '@/lib/work/core/types';
import { staffInService } from '@/lib/work/hq/api';
import { cascadeIn } from '@/lib/work/operations/channelChange';
import { getActive } from '@/lib/workSession/savedWorkSession';

import type { MemberListQuery } from './filters';
import type { MemberFollowBody } from './follows';
import type { MemberPatch } from './form';
import { memberHref } from './links';
import {
  parseListedMember,
  parseMember,
  parseMemberFollow,
  parseMemberLog,
  parseMemberOption,
  parseTrialCoach,
} from './types';

/**
 * None of the functions below fires this signal, so code that changes a member must do it for the
 * lists to hear of it.
 */
export const membersChanged = createSignal();

/**
 * Read at the time of the call, because the link depends on the portal that is active then.
 */
const seenOnFile = (id: number) => ({ seenIn: '客户详情', seenAt: memberHref(getActive().portal, id) });

/**
 * The query is spread last, so its own `pageSize` replaces the 20, and so would one that is
 * explicitly undefined.
 */
export const members = (query: MemberListQuery & PageQuery & StoreQuery) =>
  workHttp.getList('/api/members', parseListedMember, { pageSize: 20, ...query });

export const member = (id: number) => workHttp.getOne(`/api/members/${id}`, parseMember);

/** Null for a member who is no more: deleted, or merged into another. */
export const findMember = (id: number) => recordIfFound(workHttp.get(`/api/members/${id}`), parseMember);

/**
 * Same endpoint as `members`, but `view` asks for the picker's rows, which have a parser of their
 * own.
 */
export const memberOptions = (keyword: string) =>
  workHttp.getAll('/api/members', parseMemberOption, { view: 'options', keyword });

/** For a sale or a payment, which members of other stores may make too. */
export const memberTxSearch = (keyword: string) =>
  workHttp.getAll('/api/members/transaction-search', parseMemberOption, { keyword });

/** Null when nobody in the business has this number. */
export async function memberByPhone(phone: string) {
  // A reply that is no record becomes null. A failed request is not caught here, so it can't pass
  // for an unregistered number.
  const reply = await workHttp.get(`/api/members/lookup-by-phone${workQs({ phone })}`);
  return isRecord(reply) ? parseMemberOption(reply) : null;
}

/**
 * The reply goes through the same parser as a lookup, which lets `registerMember` test `reused`
 * and `outOfOwnership` on it and explain the result as it would for a member it had found.
 */
export const createMember = async (body: {
  phone: string;
  stadiumId: number;
  nickname?: string;
  realName?: string;
}) => parseMemberOption(record(await workHttp.post('/api/members', body, { repeatable: true })));

/** Answers which records moved along with a new source channel, if there was one. */
export const updateMember = async (id: number, patch: MemberPatch) =>
  cascadeIn(await workHttp.patch(`/api/members/${id}`, patch));

/**
 * The patch has one key, so the other fields stay out of the request.
 */
export const updateMemberRemark = (id: number, remark: string) => updateMember(id, { remark });

export const removeMember = (id: number) => workHttp.del(`/api/members/${id}`);

export const markInvalid = (id: number, businessType: number) =>
  workHttp.post(`/api/members/${id}/invalid`, { businessType }, { repeatable: true, ...seenOnFile(id) });

export const assignMembers = (memberIds: number[], advisorId: number) =>
  workHttp.post('/api/members/batch-assign', { memberIds, advisorId }, { repeatable: true });

/** The coach of the member's trial lesson; null when they had none. */
export const trialCoach = (id: number) => workHttp.getOne(`/api/members/${id}/trial-coach`, parseTrialCoach);

export const memberLogs = (id: number) => workHttp.getAll(`/api/members/${id}/logs`, parseMemberLog);

export const memberTags = (id: number) => workHttp.getAll(`/api/crm/members/${id}/tags`, parseNamed);

/**
 * Takes the whole set and not the difference, which is what `memberFormPatch` answers when the
 * tags have changed.
 */
export const setMemberTags = (id: number, tagIds: number[]) =>
  workHttp.post(`/api/crm/members/${id}/tags`, { tagIds }, { repeatable: true });

export const memberFollows = (id: number) =>
  workHttp.getAll(`/api/crm/members/${id}/follows`, parseMemberFollow);

/**
 * Hands the body over a second time as `about`, and does not set `repeatable` as the tag and
 * assignment writes do.
 */
export const addMemberFollow = (id: number, body: MemberFollowBody) =>
  workHttp.post(`/api/crm/members/${id}/follows`, body, { ...seenOnFile(id), about: body });

export const groups = () => workHttp.getAll('/api/crm/groups', parseNamed);

export const coaches = () => staffInService('coach');

/**
 * The new number need not hold yet when this resolves: `pendingReview` says whether the change
 * still waits for a review.
 */
export async function changePhone(id: number, body: { newPhone: string; remark: string }) {
  const reply = await workHttp.post(`/api/members/${id}/change-phone`, body, seenOnFile(id));
  return { pendingReview: strictFlag(record(reply).pendingReview) };
}

/**
 * The order of the ids matters: `fromId` is merged into `toId`. It names no member's file as the
 * place to look, since a merged member is no longer found.
 */
export const mergeMembers = (fromId: number, toId: number) =>
  workHttp.post('/api/crm/members/merge', { fromId, toId }, seenOn('members'));

export const phoneOperations = (query: StoreQuery & { status?: number }) =>
  workHttp.getAll('/api/members/phone-operations', parsePhoneOperation, query);

/**
 * The decision is the last segment of the path, so the values of `ReviewDecision` have to match
 * the endpoint's names.
 */
export const reviewPhoneOperation = (id: number, decision: ReviewDecision, auditRemark?: string) =>
  workHttp.post(
    `/api/members/phone-operations/${id}/${decision}`,
    { auditRemark },
    { repeatable: true, ...seenOn('card-ops') },
  );
