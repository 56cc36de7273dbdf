// What other members say to a review: that it is useful, or a reply.

import { dateTimeText, now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { coachReviews, type CoachReview } from '../coach/records.ts';
import { areEstranged } from '../community/relations.ts';
import { reviews, type Review as VenueReview } from './records.ts';

/**
 * Counted on the trimmed text in UTF-16 units: exactly 500 pass, 501 are refused.
 */
const LONGEST_REPLY = 500;

/**
 * Liking and replying need only `id` and `memberId`, which both kinds have; the link in a notice
 * is the one place where the kinds part.
 */
type Review = VenueReview | CoachReview;

interface Reply {
  id: number;
  reviewId: number;
  authorId: number;
  /** The author of the reply that this one answers; null when it answers the review. */
  toMemberId: number | null;
  content: string;
  writtenAt: number;
}

/**
 * `toggleReviewLike` looks for a standing like before it adds one, which keeps a member to one row
 * per review.
 */
const likes = new Table<{ id: number; reviewId: number; memberId: number }>('记录不存在');
const replies = new Table<Reply>('回复不存在或已删除');

const likesOf = likes.index((like) => like.reviewId);
const repliesByReview = replies.index((reply) => reply.reviewId);

/** The oldest first. A guest's `viewerId` is 0. */
const repliesTo = (review: Review, viewerId: number) =>
  repliesByReview(review.id).filter(({ authorId }) => !areEstranged(viewerId, authorId));

/**
 * Replies are counted through `repliesTo`, so the number agrees with the list this viewer is
 * shown. Likes are counted from everyone, estranged or not.
 */
export const echoToWire = (review: Review, viewerId: number) => ({
  like_count: likesOf(review.id).length,
  liked_by_me: likesOf(review.id).some(({ memberId }) => memberId === viewerId),
  reply_count: repliesTo(review, viewerId).length,
});

/**
 * A second call undoes the first. `liked` is the state after the call, and the likes are counted
 * again only once the row has been added or removed.
 */
export function toggleReviewLike({ id: reviewId }: Review, memberId: number) {
  const standing = likesOf(reviewId).find((like) => like.memberId === memberId);
  if (standing) likes.remove(standing.id);
  else likes.add({ reviewId, memberId });
  return { liked: !standing, like_count: likesOf(reviewId).length };
}

/**
 * The listener is the author of the answered reply or, without one, of the review. Estrangement is
 * checked first, so a refused reply leaves neither a notice nor a row.
 */
export function replyToReview(review: Review, authorId: number, content: string, answered?: Reply): Reply {
  const toMemberId = answered?.authorId ?? null;
  const listenerId = toMemberId ?? review.memberId;
  if (areEstranged(authorId, listenerId)) refuse('暂时无法回复该用户');
  // Whoever answers their own review or their own reply gets no notice of it.
  if (listenerId !== authorId) {
    const title = `${members.need(authorId).nickname} 回复了你${answered ? '' : '的评价'}`;
    // Only a coach's review has `coachId`; the test also narrows the union, so that `storeId` can
    // be read in the other branch.
    const link = 'coachId' in review ? `/coach/${review.coachId}` : `/venue/${review.storeId}`;
    notifyMember(listenerId, { title, content, link });
  }
  return replies.add({ reviewId: review.id, authorId, toMemberId, content, writtenAt: now() });
}

/**
 * Names and avatars are read from the members at each call and not kept in the reply, so a new
 * nickname shows on old replies too.
 */
function replyToWire({ id, authorId, toMemberId, content, writtenAt }: Reply, viewerId: number) {
  const { nickname, avatar } = members.need(authorId);
  return {
    reply_id: id,
    author: { member_id: authorId, nickname, avatar },
    reply_to_name: toMemberId === null ? '' : members.need(toMemberId).nickname,
    content,
    created_at: dateTimeText(writtenAt),
    is_mine: authorId === viewerId,
  };
}

/**
 * Any scene other than "coach" falls to the venue reviews.
 */
const namedReview = (call: Call) =>
  (call.text('scene') === 'coach' ? coachReviews : reviews).need(call.int('id'));

export const reviewEchoRoutes: Routes = {
  'POST /v1/platform/community/reviews/:id/like': (call) =>
    toggleReviewLike(namedReview(call), requireMember(call).id),

  'GET /v1/platform/community/reviews/:id/replies'(call) {
    const viewerId = optionalMember(call)?.id ?? 0;
    return { items: repliesTo(namedReview(call), viewerId).map((reply) => replyToWire(reply, viewerId)) };
  },

  'POST /v1/platform/community/reviews/:id/replies'(call) {
    const authorId = requireMember(call).id;
    const review = namedReview(call);
    // A text of blanks alone trims to an empty string, which is falsy, and so reaches `refuse`.
    const content = call.text('content').trim() || refuse('回复不能为空');
    if (content.length > LONGEST_REPLY) refuse(`回复不能超过 ${LONGEST_REPLY} 字`);
    const answeredId = call.int('reply_to_id');
    // A `reply_to_id` of 0 answers the review itself. The condition ties the answered reply to
    // this review, so a thread cannot address somebody from another one.
    const answered = answeredId ? replies.need(answeredId, (to) => to.reviewId === review.id) : undefined;
    return replyToWire(replyToReview(review, authorId, content, answered), authorId);
  },

  'DELETE /v1/platform/community/review-replies/:id'(call) {
    const memberId = requireMember(call).id;
    const reply = replies.need(call.int('id'));
    if (reply.authorId !== memberId) refuse('只能删除自己的回复', 403);
    // Answers to the removed reply stay and still name their addressee, as they hold the member's
    // id and not the reply's.
    replies.remove(reply.id);
  },
};
