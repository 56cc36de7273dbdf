/*
 * Fills the tables with courses, their lessons and the history that one regular member has with
 * them. The timetable comes first, because orders, attendance and the waitlist all look lessons up
 * by id. The regular signs up before the crowd does, while places are still open, and attendance
 * then works on the seats that those orders made. The waitlist entry comes last, once the crowd
 * has been through its lesson.
 */
import { CARD } from '../cards/cast.ts';
import { PEOPLE } from '../../core/cast.ts';
import { backdated, MINUTE } from '../../core/clock.ts';
import { cancelOrder, refundOrder, type Order } from '../../core/ledger.ts';
import { NOTE_PICTURE, venuePicture } from '../../core/pictures.ts';
import { staffOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { byCard, byWechat } from '../payment/seeding.ts';
import { enrollmentOf } from '../signup/places.ts';
import type { Enrollment } from '../signup/records.ts';
import { crowdFills, heldOn, regularHasYetToPay, regularSignsUp, SEEDED_DAYS } from '../signup/seeding.ts';
import { callRoll, signUp } from '../signup/signups.ts';
import { COURSE, LESSON, LESSON_ORDER, lessonIdOf } from './cast.ts';
import { courses, lessons, type Lesson } from './records.ts';
import { reviewLesson, type ReviewDraft } from './reviews.ts';
import { TIMETABLE, type Slot } from './timetable.ts';

/**
 * In hundredths of a yuan, as prices are. It is capped by the course's own price: a 220 yuan
 * course has a trial at 9900, a free one at 0.
 */
const TRIAL_PRICE = 9900;
const TOPICS = ['热身与球感练习', '教练示范，分解动作', '多球练习，逐个纠正', '实战运用与放松拉伸'];

/** The days on which `PEOPLE.regular` had lessons. */
const PAST_DAYS = [-25, -18, -11, -7, -4];

/**
 * How many places the crowd leaves open, by lesson id. A lesson not listed passes undefined to
 * `crowdFills`.
 */
const FREE_PLACES: Record<number, number> = {
  [LESSON.open]: 4,
  [LESSON.lastPlace]: 1,
  [LESSON.waitlist]: 0,
  [LESSON.full]: 0,
  [LESSON.free]: 6,
  [LESSON.resale]: 0,
  [LESSON.awaited]: 0,
  [LESSON.waitlistElsewhere]: 0,
};

/**
 * Adds one course and a lesson for each of its days. What is left in `slot` after the
 * destructuring is spread into every lesson, so a new field of `Slot` lands there unless it is
 * taken out here.
 */
function schedule({ courseId, storeId, coaches, courts, hours, yuan, introduction, ...slot }: Slot): void {
  const { name, sportId, places, takesWaitlist } = slot;
  const { businessId } = stores.need(storeId);
  // Hours may be fractions: 10 to 11.5 gives 1.5 units, and so 90 minutes.
  const units = hours[1] - hours[0];
  const terms = {
    price: yuan * 100,
    trialPrice: Math.min(yuan * 100, TRIAL_PRICE),
    unitsPerSeat: units,
    unitsPerCoach: units,
    minPlaces: 0,
    confirmMinutes: 0,
  };
  const course = courses.add({
    ...terms,
    id: courseId,
    businessId,
    state: 'active',
    storeIds: [storeId],
    sequence: 100 - courseId,
    sportId,
    name,
    minutes: units * 60,
    places,
    takesWaitlist,
    hidden: false,
    isPrivate: false,
    images: [venuePicture(sportId, courseId)],
    introduction,
    detail: TOPICS.map((topic) => `<p>${topic}</p>`).join(''),
  });
  // Looked up within the store's business, as one person may be on the staff of several. Each
  // lesson gets its own copy of the list, so changing one lesson's coaches leaves the others
  // alone.
  const coachIds = coaches.map((coach) => staffOf(coach, businessId).id);
  // Only this course reaches into the past, because the regular's finished lessons are all taken
  // from it.
  for (const day of courseId === COURSE.improvers ? [...PAST_DAYS, ...SEEDED_DAYS] : SEEDED_DAYS) {
    lessons.add({
      ...slot,
      ...terms,
      ...heldOn(day, hours, storeId, courts),
      id: lessonIdOf(courseId, day),
      kind: 'schedule',
      course,
      classId: null,
      coachIds: [...coachIds],
      coachCanManage: false,
    });
  }
}

/**
 * Has the shape of a payment callback, so it can stand where `byWechat` does. The order is paid
 * first, so that there is something to refund.
 */
function refunded(order: Order) {
  byWechat(order);
  refundOrder(order, '临时加班', 'done');
}

function seedRegularsOrders() {
  const on = (day: number, courseId: number = COURSE.improvers) => lessons.need(lessonIdOf(courseId, day));
  regularSignsUp(on(-25), byWechat);
  regularSignsUp(on(-18), byCard(CARD.gold));
  regularSignsUp(on(-11), refunded, LESSON_ORDER.refunded);
  regularSignsUp(on(-7), cancelOrder, LESSON_ORDER.cancelled);
  regularSignsUp(on(-4), byCard(CARD.lessons), LESSON_ORDER.attended);
  regularSignsUp(on(2, COURSE.doubles), byCard(CARD.lessons), LESSON_ORDER.comingByCard);
  regularSignsUp(lessons.need(LESSON.resale), byWechat, LESSON_ORDER.resellable);
  regularHasYetToPay(on(5, COURSE.beginners), LESSON_ORDER.unpaid);
}

/** How `PEOPLE.regular`'s lessons went, by their day. */
function seedAttendance() {
  const attend = (day: number) => {
    const lesson = lessons.need(lessonIdOf(COURSE.improvers, day));
    // The cast holds because `seedRegularsOrders` has already signed the regular up for the days
    // attended here.
    const seat = enrollmentOf(lesson, PEOPLE.regular.id) as Enrollment<Lesson>;
    backdated(lesson.startsAt - 8 * MINUTE, () => callRoll(seat, 'present'));
    return seat;
  };
  // `attend` runs as the argument, so the roll is called, 8 minutes before the start, before the
  // review is written, 47 minutes after the end.
  const review = (seat: Enrollment<Lesson>, draft: ReviewDraft) =>
    backdated(seat.session.endsAt + 47 * MINUTE, () => reviewLesson(seat, draft));

  review(attend(-25), {
    scores: { collectivity: 5, service: 5, lesson: 4 },
    content: '四个人的小班，每个人都能被照顾到。马教练一眼就看出我引拍太晚，改完立刻顺了。',
    images: [NOTE_PICTURE.tennisLesson.url, NOTE_PICTURE.nightRally.url],
    anonymous: false,
  });
  review(attend(-18), {
    scores: { collectivity: 4, service: 5, lesson: 5 },
    content: '反手终于敢发力了！多球强度不小，希望中间能多留两分钟喝水。',
    images: [],
    anonymous: true,
  });
  // Attended but not reviewed. Days -11 and -7 have no attendance, since those orders were
  // refunded and cancelled.
  attend(-4);
}

export function seedCourses(): void {
  TIMETABLE.forEach(schedule);
  seedRegularsOrders();
  for (const lesson of lessons.all()) crowdFills(lesson, FREE_PLACES[lesson.id]);
  seedAttendance();
  signUp(lessons.need(LESSON.awaited), {
    memberId: PEOPLE.regular.id,
    waitlist: { cardId: CARD.lessons, cutoffMinutes: 120 },
  });
}
