/*
 * Lets members review the lessons they attended, and lists what they have written and what they
 * can still review. The update route finds the caller's seat and hands it to `reviewLesson`, which
 * checks and stores the review. The pending list asks the same `obstacleTo`, so it offers just
 * those seats that would pass that check.
 */
import { dateTimeText, DAY, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { isSettled } from '../signup/places.ts';
import type { Enrollment } from '../signup/records.ts';
import { lessonSeatIn, lessonSeatsOf, rowIdOf, type Lesson } from './records.ts';
import { lessonInfoToWire } from './wire.ts';

/**
 * Counted from the lesson's start, though reviewing opens only after its end. A lesson on the 1st
 * from 10:00 to 11:00 can be reviewed after 11:00 that day, until just before 10:00 on the 15th.
 */
const REVIEW_WINDOW = 14 * DAY;
const LONGEST_REVIEW = 500;
/**
 * On the way in, any number other than 1 counts as named.
 */
const ANONYMOUS = 1;
const NAMED = 2;

export interface ReviewDraft {
  /** Whole stars, 1 to 5. */
  scores: { collectivity: number; service: number; lesson: number };
  content: string;
  images: string[];
  anonymous: boolean;
}

export interface LessonReview extends ReviewDraft {
  id: number;
  seat: Enrollment<Lesson>;
  writtenAt: number;
  /** How far staff are with it: 1 unread, 2 read, 3 to be dealt with, 4 dealt with. */
  handling: number;
  /**
   * Null until there is a reply; a new review starts without one.
   */
  reply: { text: string; at: number } | null;
}

export const lessonReviews = new Table<LessonReview>('评价不存在');

const reviewsOfSeat = lessonReviews.index(({ seat }) => seat.id);

export const reviewsAt = lessonReviews.index(({ seat }) => seat.session.storeId);

/**
 * The index gives a list, but `obstacleTo` refuses a second review of a seat, so the first entry
 * is the only one.
 */
export const reviewOf = (seat: Enrollment): LessonReview | undefined => reviewsOfSeat(seat.id)[0];

/**
 * Gives the reason why a seat cannot be reviewed, or null if it can. The order decides which
 * reason is told: a seat reviewed long ago reads as already reviewed, not as past the time limit.
 */
function obstacleTo(seat: Enrollment): string | null {
  if (reviewOf(seat)) return '这节课你已经评价过了';
  if (!isSettled(seat) || seat.session.state === 'cancelled') return '当前订单状态不能评价';
  if (now() <= seat.session.endsAt) return '课程结束后才能评价';
  return now() - seat.session.startsAt < REVIEW_WINDOW ? null : '已超过评价期限';
}

export function reviewLesson(seat: Enrollment<Lesson>, draft: ReviewDraft): LessonReview {
  const obstacle = obstacleTo(seat);
  if (obstacle) refuse(obstacle);
  if (Object.values(draft.scores).some((stars) => stars < 1 || stars > 5)) refuse('请选择 1 至 5 星');
  // Length is counted in UTF-16 units, so an emoji takes up at least two of the 500.
  if (draft.content.length > LONGEST_REVIEW) refuse(`评价不能超过 ${LONGEST_REVIEW} 字`);
  return lessonReviews.add({ ...draft, seat, writtenAt: now(), handling: 1, reply: null });
}

export const reviewToWire = ({ id, seat, scores, content, images, anonymous, writtenAt }: LessonReview) => ({
  review_id: id,
  collectivity_satisfaction: scores.collectivity,
  service_satisfaction: scores.service,
  lesson_satisfaction: scores.lesson,
  content,
  imgs: images,
  anonymous: anonymous ? ANONYMOUS : NAMED,
  content_time: dateTimeText(writtenAt).slice(0, 16),
  schedule_info: lessonInfoToWire(seat.session),
});

const seatsOf = (call: Call) => lessonSeatsOf(requireMember(call).id, call.int('stadium_id'));

export const reviewRoutes: Routes = {
  'POST /v1/platform/review/list'(call) {
    // Seats without a review drop out before paging, so each page is filled with reviews. They
    // follow the order of the seats, the latest lesson first, not the time of writing.
    const written = seatsOf(call).flatMap((seat) => reviewOf(seat) ?? []);
    return { review_list: offsetPage(call, written).map(reviewToWire) };
  },
  'GET /v1/platform/review/pending': (call) => ({
    list: seatsOf(call)
      .filter((seat) => obstacleTo(seat) === null)
      .map((seat) => ({ ...lessonInfoToWire(seat.session), schedule_order_id: rowIdOf(seat) })),
  }),
  'POST /v1/platform/review/update'(call) {
    // The lookup covers only the caller's seats in that store; another member's seat ends in the
    // refusal below.
    const seat = lessonSeatIn(requireMember(call).id, call.int('stadium_id'), call.int('schedule_order_id'));
    reviewLesson(seat ?? refuse('订单不存在'), {
      scores: {
        collectivity: call.int('collectivity_satisfaction'),
        service: call.int('service_satisfaction'),
        lesson: call.int('lesson_satisfaction'),
      },
      content: call.text('content'),
      images: call.list('imgs').map(String),
      anonymous: call.int('anonymous') === ANONYMOUS,
    });
  },
};
