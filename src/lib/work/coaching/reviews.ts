/*
 * Decides what a portal shows of lesson reviews and lets its user do with them. The functions hold
 * no state: they take a parsed review or author, mostly with the portal, and return texts, flags
 * or query values. Two codes of a review must be kept apart: the status filter is sent as
 * `handleStatus`, while the right to reply depends on `status`. The filters that a portal shows
 * also decide which choices reach the query.
 */
import type { DaySpan } from '@/lib/format/daySpan';
import { STATUS_TINT } from '@/lib/work/kit/statusTint';
import type { Portal } from '@/lib/workSession/workspaces';

import type { Author, LessonReview } from './types';

export const REPLY_MAX = 1000;

export const REVIEW_STATUS = [
  { code: 1, name: '未读', tint: STATUS_TINT.pending },
  { code: 2, name: '已读', tint: STATUS_TINT.neutral },
  { code: 3, name: '待处理', tint: STATUS_TINT.active },
  { code: 4, name: '已处理', tint: STATUS_TINT.done },
];

export const statusOptions = (table: readonly { code: number; name: string }[]) =>
  table.map(({ code, name }) => ({ id: code, name }));

const statusOf = (status: number) => REVIEW_STATUS.find(({ code }) => code === status);

export const reviewStatusText = (status: number) => statusOf(status)?.name ?? '未知';

export const reviewPill = (status: number) => ({
  text: reviewStatusText(status),
  tint: statusOf(status)?.tint ?? STATUS_TINT.neutral,
});

/**
 * Going through the table puts the codes in its order and drops unknown ones: [4, 1] becomes
 * "1,4". With nothing chosen the empty text turns into undefined.
 */
export const reviewStatusQuery = (chosen: readonly number[]) =>
  REVIEW_STATUS.map(({ code }) => code)
    .filter((code) => chosen.includes(code))
    .join(',') || undefined;

export const reviewOverall = (review: LessonReview) => review.collectivitySatisfaction;

/**
 * An empty text means that nothing blocks the reply, and `canReplyReview` relies on that. The
 * comparison is exact, so 4.5 is blocked for a coach too.
 */
export const replyBlockedText = (portal: Portal | null, review: LessonReview) =>
  portal === 'coach' && reviewOverall(review) !== 5 ? '不满 5 星的评价由门店统一回复' : '';

export const canReplyReview = (portal: Portal | null, review: LessonReview, hasPermission: boolean) =>
  hasPermission && review.status === 1 && !replyBlockedText(portal, review);

export const reviewFilters = (portal: Portal | null) => ({
  stadium: portal !== 'store',
  coach: portal === 'hq' || portal === 'store',
  search: portal !== 'coach',
});

/**
 * An id of 0 is what the parser gives when the reply has none, so there is no member to open.
 */
export const opensMember = (portal: Portal | null, author: Author) =>
  !author.anonymous && portal !== 'coach' && author.memberId !== 0;

export const reviewLinks = (portal: Portal | null, review: LessonReview) => ({
  member: opensMember(portal, review),
  lesson: !review.anonymous && review.scheduleId !== 0,
});

/**
 * Anonymity comes first and hides even a full number. 'full' needs both the flag and a number
 * without an asterisk, so "138****0001" stays 'masked' though flagged.
 */
export function memberPhoneMode(author?: Author | null): 'none' | 'masked' | 'full' {
  if (!author || author.anonymous || !author.memberPhone.trim()) return 'none';
  return author.memberPhoneFull && !author.memberPhone.includes('*') ? 'full' : 'masked';
}

export const authorName = ({ anonymous, memberName }: Author) => (anonymous ? '匿名' : memberName || '会员');

export const validateReply = (reply: string) => (reply.trim() ? undefined : '请输入回复内容');

export interface ReviewChoice {
  range: DaySpan | null;
  /** These two hold one id at most. */
  stadiumIds: number[];
  coachIds: number[];
  statuses: number[];
  stars: number[];
  keyword: string;
}

/** Leaves out choices that another portal's filter has left over. */
export function reviewQuery(portal: Portal | null, choice: ReviewChoice) {
  const shown = reviewFilters(portal);
  return {
    stadiumId: shown.stadium ? choice.stadiumIds[0] : undefined,
    coachId: shown.coach ? choice.coachIds[0] : undefined,
    rating: choice.stars.join(','),
    handleStatus: reviewStatusQuery(choice.statuses),
    start: choice.range?.start,
    end: choice.range?.end,
    keyword: shown.search ? choice.keyword : undefined,
  };
}

/**
 * Whatever is passed besides `range` counts as a filter and is judged by its length, so texts and
 * lists both work. Filters take precedence over the time span.
 */
export function noMatchTitle(what: string, { range, ...others }: { range: DaySpan | null }): string {
  if (Object.values<{ length: number }>(others).some(({ length }) => length > 0)) return `没有匹配的${what}`;
  return range ? `该时间段没有${what}` : `暂无${what}`;
}
