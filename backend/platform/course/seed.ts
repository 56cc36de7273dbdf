import { CARD } from '../cards/cast.ts';
import { cancelOrder, refundOrder, type Order } from '../../core/ledger.ts';
import { venuePicture } from '../../core/pictures.ts';
import { byCard, byWechat } from '../payment/seeding.ts';
import { crowdFills, periodOn, regularHasYetToPay, regularSignsUp, SEEDED_DAYS } from '../signup/seeding.ts';
import { COURSE, LESSON, LESSON_ORDER, lessonIdOf } from './cast.ts';
import { lessons } from './records.ts';
import { TIMETABLE, type Slot } from './timetable.ts';

const TOPICS = ['热身与球感练习', '教练示范，分解动作', '多球练习，逐个纠正', '实战运用与放松拉伸'];

/** The days on which `PEOPLE.regular` had lessons. */
const PAST_DAYS = [-25, -18, -11, -7, -4];

const FREE_PLACES: Record<number, number> = {
  [LESSON.open]: 4,
  [LESSON.lastPlace]: 1,
  [LESSON.waitlist]: 0,
  [LESSON.full]: 0,
  [LESSON.free]: 6,
  [LESSON.resale]: 0,
};

function schedule({ courseId, hours, yuan, introduction, ...slot }: Slot): void {
  const course = { id: courseId, cover: venuePicture(slot.sportId, courseId), introduction, topics: TOPICS };
  const days = courseId === COURSE.improvers ? [...PAST_DAYS, ...SEEDED_DAYS] : SEEDED_DAYS;
  for (const day of days) {
    lessons.add({
      ...slot,
      ...periodOn(day, hours),
      id: lessonIdOf(courseId, day),
      kind: 'schedule',
      course,
      courts: [`教学场 ${'ABC'[courseId % 3]}`],
      price: yuan * 100,
    });
  }
}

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

export function seedCourses(): void {
  TIMETABLE.forEach(schedule);
  seedRegularsOrders();
  for (const lesson of lessons.all()) crowdFills(lesson, FREE_PLACES[lesson.id]);
}
