/*
 * Holds the rules for finding and answering complaints. The portal decides which filters exist;
 * the chosen criteria are first reduced to those and then applied to a list that is already
 * loaded. The member search, by contrast, becomes part of a query. Replies and status marks are
 * turned into request bodies here, but sent elsewhere.
 */
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

import { complaintStatusText } from './labels';
import type { Complaint, ComplaintProcess } from './types';

/**
 * Sending a reply also moves the complaint to this status, 跟进中.
 */
const STATUS_AFTER_REPLY = 2;
export const COMPLAINT_REPLY_IMAGE_LIMIT = 5;

export const mayHandleComplaints = (access: MaybeAccess) =>
  canWorkAction(access, 'complaints.edit', ['crm:complaint:edit']);

/**
 * Entries without content are kept and only flagged. `map` makes a new array, so the sort leaves
 * the caller's list as it was.
 */
export const complaintReplies = (processes: readonly ComplaintProcess[]) =>
  processes.map((entry) => ({ ...entry, isReply: entry.content !== '' })).sort((a, b) => a.id - b.id);

export const complaintFilters = (portal: Portal | null) => ({
  stadium: portal !== 'store',
  coach: portal !== 'coach',
  advisor: portal !== 'sales',
});

export type ComplaintCriteria = Record<'statuses' | 'coachIds' | 'advisorIds' | 'stadiumIds', number[]>;

/** Leaves out criteria that another portal's filters have left over. */
export function shownCriteria(portal: Portal | null, chosen: ComplaintCriteria): ComplaintCriteria {
  const { stadium, coach, advisor } = complaintFilters(portal);
  return {
    statuses: chosen.statuses,
    coachIds: coach ? chosen.coachIds : [],
    advisorIds: advisor ? chosen.advisorIds : [],
    stadiumIds: stadium ? chosen.stadiumIds : [],
  };
}

/**
 * An empty choice lets everything through. Otherwise one match is enough, and a complaint whose id
 * is null matches none.
 */
const passes = (chosen: number[], own: number | null) =>
  chosen.length === 0 || chosen.some((id) => id === own);

export const filterComplaints = (complaints: readonly Complaint[], criteria: ComplaintCriteria) =>
  complaints.filter(
    ({ status, coachId, advisorId, stadiumId }) =>
      passes(criteria.statuses, status) &&
      passes(criteria.coachIds, coachId) &&
      passes(criteria.advisorIds, advisorId) &&
      passes(criteria.stadiumIds, stadiumId),
  );

export function memberSearchQuery(typed: string): { phone?: string; memberName?: string } {
  const keyword = typed.trim();
  if (!keyword) return {};
  // Only a text made up entirely of digits is a phone number; "138a" or digits with a space
  // between them are searched as a name.
  return /^\d+$/.test(keyword) ? { phone: keyword } : { memberName: keyword };
}

export const validateComplaintReply = (reply: string) => (reply.trim() ? undefined : '请填写回复内容');

/**
 * `imgs` is left out altogether when there are no pictures.
 */
export const complaintReplyBody = (content: string, imgs: string[]) => ({
  action: '回复',
  content,
  ...(imgs.length > 0 && { imgs }),
  status: STATUS_AFTER_REPLY,
});

export const complaintMarkBody = (status: number) => ({
  status,
  action: `标记为${complaintStatusText(status)}`,
});
