/*
 * Lets staff read members' lesson reviews, answer them and mark how far they have been handled.
 * Reading and answering need different rights, and a review looked up by id is also checked
 * against its lesson. Both writing routes share one gate that limits what a coach may answer.
 * Storing a reply is kept apart from notifying the member, so seeded replies can use the same
 * function without sending notices.
 */
import { isoText, now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { coachNamesOf } from '../../platform/course/records.ts';
import { lessonReviews, reviewsAt, type LessonReview } from '../../platform/course/reviews.ts';
import { dayOfSession } from '../../platform/signup/records.ts';
import { requireLesson } from '../plans/finding.ts';
import { authorToWire, isByWhomAsked, writtenScopeOf } from './authors.ts';

/**
 * The codes clients send and filter by. `past.ts` repeats two of them as plain numbers, so a
 * change here has to be made there too.
 */
const HANDLING = { unread: 1, read: 2, waiting: 3, done: 4 };
const LONGEST_REPLY = 1000;

const requireReader = (call: Call) => requireRight(call, '/crm-ops', 'crm:review:reply', 'crm:customer:view');

/**
 * Reduces a review to what the author helpers need to decide how its writer is shown.
 */
const authored = ({ seat, anonymous }: LessonReview) => ({ memberId: seat.memberId, anonymous });

function requireReview(acting: Acting, call: Call): LessonReview {
  const review = lessonReviews.need(call.int('id'));
  requireLesson(acting, review.seat.session.id);
  return review;
}

function requireAnswerable(call: Call): LessonReview {
  const acting = requireRight(call, 'reviews.reply', 'crm:review:reply');
  const review = requireReview(acting, call);
  // On the coach portal a review can be answered or marked only when its collectivity score is
  // exactly 5; the rest is left to the store. The status route passes through here as well.
  if (acting.portal === 'coach' && review.scores.collectivity !== 5) {
    refuse('不满 5 星的评价由门店统一回复', 403);
  }
  return review;
}

/**
 * Without a reply, the text is undefined and the time is null.
 */
const answerToWire = ({ reply, handling }: LessonReview) => ({
  reply: reply?.text,
  replyTime: reply && isoText(reply.at),
  handleStatus: handling,
});

/**
 * inDetail is set only by the route for a single review and is passed on to the author's part.
 */
function reviewToWire(acting: Acting, review: LessonReview, inDetail = false) {
  const {
    scores,
    seat: { session: lesson },
  } = review;
  return {
    id: review.id,
    ...authorToWire(acting, authored(review), inDetail),
    // The lesson's roll would reveal an anonymous writer.
    ...(!review.anonymous && { scheduleId: lesson.id }),
    scheduleName: lesson.name,
    scheduleDate: dayOfSession(lesson),
    stadiumName: stores.need(lesson.storeId).name,
    coachName: coachNamesOf(lesson),
    content: review.content,
    imgs: review.images,
    collectivitySatisfaction: scores.collectivity,
    serviceSatisfaction: scores.service,
    lessonSatisfaction: scores.lesson,
    ...answerToWire(review),
    status: 1,
    createdAt: isoText(review.writtenAt),
  };
}

/**
 * Replaces an earlier reply along with its time. Answering implies reading, so unread becomes
 * read, while waiting and done are kept: a reply alone does not close a case.
 */
export function answerReview(review: LessonReview, text: string): void {
  const handling = review.handling === HANDLING.unread ? HANDLING.read : review.handling;
  lessonReviews.update(review, { reply: { text, at: now() }, handling });
}

export const reviewRoutes: Routes = {
  'GET /api/crm/reviews'(call) {
    const acting = requireReader(call);
    const { storeIds, covers } = writtenScopeOf(call);
    // On the coach portal the coachId sent is ignored and the caller's own id is used, so a coach
    // lists reviews of their own lessons. Elsewhere a zero id means no filter by coach.
    const coachId = acting.portal === 'coach' ? acting.staff.id : call.int('coachId');
    // A filter that was not sent accepts everything; a sent one may hold several values.
    const isAsked = (name: string, own: number) => !call.has(name) || call.ints(name).includes(own);
    // The range is applied to the day of writing, not to the day of the lesson. Newest reviews
    // come first.
    return storeIds
      .flatMap(reviewsAt)
      .filter(({ seat, writtenAt }) => covers(seat.session.storeId, writtenAt))
      .filter(({ seat }) => !coachId || seat.session.coachIds.includes(coachId))
      .filter(
        ({ scores, handling }) => isAsked('rating', scores.collectivity) && isAsked('handleStatus', handling),
      )
      .filter((review) => isByWhomAsked(acting, authored(review), call.text('keyword')))
      .sort((a, b) => b.writtenAt - a.writtenAt)
      .map((review) => reviewToWire(acting, review));
  },

  'GET /api/crm/reviews/:id'(call) {
    const acting = requireReader(call);
    return reviewToWire(acting, requireReview(acting, call), true);
  },

  'POST /api/crm/reviews/:id/reply'(call) {
    const review = requireAnswerable(call);
    const text = call.text('reply').trim() || refuse('请输入回复内容');
    if (text.length > LONGEST_REPLY) refuse(`回复不能超过 ${LONGEST_REPLY} 字`);
    // Sending the same text again changes nothing, so the reply keeps its time and the member is
    // not notified twice.
    if (text !== review.reply?.text) {
      answerReview(review, text);
      const { memberId, session } = review.seat;
      notifyMember(memberId, { title: `你对「${session.name}」的评价有了回复`, content: text });
    }
    return answerToWire(review);
  },

  'POST /api/crm/reviews/:id/status'(call) {
    const review = requireAnswerable(call);
    // Accepts the four known codes only. This route changes the handling without a notice to the
    // member.
    const handling =
      Object.values(HANDLING).find((code) => code === call.int('status')) ?? refuse('状态不正确');
    lessonReviews.update(review, { handling });
  },
};
