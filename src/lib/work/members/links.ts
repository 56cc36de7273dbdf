/*
 * Builds the routes that lead on from a member, as plain strings or as a pathname with params.
 * Those built on `memberBase` follow the portal, while the edit, phone, lesson and court screens
 * have one fixed path for all portals.
 */
import type { HistoryScope } from '@/lib/work/cards/types';
import { memberBase } from '@/lib/work/leads/links';
import type { Portal } from '@/lib/workSession/workspaces';

import type { MemberOpKey } from './operations';
import { memberPhoneText } from './profile';
import type { Member } from './types';

const EDIT = '/work/sales/member-edit';
const PHONE = '/work/sales/member-phone';

/**
 * Has a query already, so a further parameter must be joined with `&`.
 */
export const OPERATION_RECORDS = '/work/approvals/card-ops?status=all';

export const memberHref = (portal: Portal | null, id: number) => `${memberBase(portal)}/member/${id}`;

/**
 * An empty scope adds no query.
 */
export const cardHref = (portal: Portal | null, id: number, historyScope: HistoryScope) =>
  `${memberBase(portal)}/member-card/${id}${historyScope ? `?historyScope=${historyScope}` : ''}`;

/**
 * The two operations on the member have screens of their own. Those on a card share one, told
 * apart by `type`, as in `card-op-apply?type=refund`.
 */
export function memberOpHref(key: MemberOpKey): string {
  if (key === 'update-member') return EDIT;
  return key === 'change-phone' ? PHONE : `/work/sales/card-op-apply?type=${key}`;
}

/** Where a member's file leads. */
export function memberLinks(portal: Portal | null, member: Member) {
  const base = memberBase(portal);
  const memberId = member.id;
  const phone = memberPhoneText(member.phone);
  return {
    edit: { pathname: EDIT, params: { memberId } },
    phone: { pathname: PHONE, params: { memberId } },
    trial: { pathname: `${base}/schedules`, params: { pick: 1, phone, stadiumId: member.stadiumId } },
    sale: { pathname: `${base}/recharge`, params: { memberId, phone } },
    cards: { pathname: `${base}/member-cards`, params: { memberId } },
    lessons: { pathname: '/work/store/lesson-records', params: { memberId } },
    courts: { pathname: '/work/store/space-orders', params: { memberId } },
  };
}
