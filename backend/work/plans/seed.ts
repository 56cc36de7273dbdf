/*
 * Fills one store with two courses, their students and eight lessons, each lesson in a different
 * situation. Every step goes through the same functions that place, sign up, pay and cancel
 * elsewhere, run under a shifted clock so that its times lie in a plausible past. Order matters:
 * courses and students with paid cards come first, since open needs both to place a lesson and pay
 * for its seats. The later calls then bring single lessons to completed, running, cancelled or
 * full with a waiting member.
 */
import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, MINUTE, now, onPastDay } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { memberFiles, trainees } from '../../core/memberFiles.ts';
import { addMember } from '../../core/people.ts';
import { venuePicture } from '../../core/pictures.ts';
import { TENNIS } from '../../core/sports.ts';
import { staffOf } from '../../core/staff.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { payByCard } from '../../platform/cards/paying.ts';
import { cardTypes, type CardItem, type HeldCard } from '../../platform/cards/records.ts';
import {
  cancelLesson,
  completeLesson,
  placeLesson,
  startLesson,
  type LessonDraft,
} from '../../platform/course/planning.ts';
import { courses, type Course, type Lesson } from '../../platform/course/records.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { periodOn } from '../../platform/signup/seeding.ts';
import { callRoll, placeEnrollment, signUp } from '../../platform/signup/signups.ts';
import { PLAN, PLAN_COURSE, STUDENT } from './cast.ts';

const storeId = STORE.chaoyang;
const businessId = BUSINESS.chenguang;

/**
 * Forty names, split at spaces and line breaks alike. The camp has 42 places, so all of them fit
 * and two stay free; seed also needs at least 17 for its slices.
 */
const CAMPERS = `安思齐 毕晓峰 常悦 戴文轩 樊星 葛明远 侯佳音 纪云 康宁 雷一帆 梅若兰 倪浩然 欧阳晴 潘越 齐心
  任天翔 施雨桐 陶然 童嘉懿 汪澜 卫东 席慕青 向南 肖楚 严冬梅 殷鹏 于小曼 袁野 岳灵 翟志远
  章含 郑好 钟毓 朱启航 祝英 卓越 邹凯文 左岚 柏杨 岑溪`.split(/\s+/);

function addCourse(
  course: Pick<Course, 'id' | 'name' | 'price' | 'places' | 'minPlaces' | 'isPrivate' | 'introduction'>,
) {
  // The sequence falls as the id rises. A private lesson uses two units per seat, any other one.
  return courses.add({
    ...course,
    businessId,
    sportId: TENNIS,
    state: 'active',
    storeIds: [storeId],
    sequence: 100 - course.id,
    minutes: 60,
    trialPrice: 9900,
    confirmMinutes: 0,
    unitsPerSeat: course.isPrivate ? 2 : 1,
    unitsPerCoach: 1,
    takesWaitlist: true,
    hidden: true,
    images: [venuePicture(TENNIS, course.id)],
    detail: '',
  });
}

function addStudent(
  { id, name, phone }: { id?: number; name: string; phone: string },
  daysBack: number,
): HeldCard {
  const type = cardTypes.need(CARD_TYPE.lessons);
  // Spreads the signups over the day, from minute 600 up to 1139. For 131 days back, 4847 modulo
  // 540 is 527, so minute 1127, which is 18:47.
  return onPastDay(daysBack, 600 + ((daysBack * 37) % 540), () => {
    const { memberId } = memberFiles.add({
      id,
      businessId,
      memberId: addMember({ phone }).id,
      storeId,
      name,
      state: 'normal',
      channelId: CHANNEL.walkIn,
      advisorId: null,
      coachId: null,
      remark: '',
      createdAt: now(),
    });
    // The card is bought and paid for within the same past moment, because open later pays for
    // seats with it.
    const { order, card } = orderCard(memberId, type, type.items[1] as CardItem, { opening: 'at-once' });
    payOrder(order, { method: 'wechat' });
    return card;
  });
}

export function seed(): void {
  const staffId = staffOf(PEOPLE.academic).id;
  const coachId = staffOf(PEOPLE.coach).id;
  const camp = addCourse({
    id: PLAN_COURSE.camp,
    name: '网球体能晨训营',
    price: 18_000,
    places: 42,
    minPlaces: 8,
    isPrivate: false,
    introduction: '上班前一小时：步伐、核心与挥拍体能，分组轮换。',
  });
  const single = addCourse({
    id: PLAN_COURSE.private,
    name: '网球一对一私教',
    price: 38_000,
    places: 1,
    minPlaces: 0,
    isPrivate: true,
    introduction: '按学员的水平定制内容，每节课后有反馈。',
  });

  // The three parts go by the order of the keys in STUDENT. Moving an entry there would swap the
  // roles, and the cast keeps the type checker from noticing.
  const [parent, seated, waiting] = Object.values(STUDENT).map((student, index) =>
    addStudent(student, 131 + index),
  ) as [HeldCard, HeldCard, HeldCard];
  // Campers follow the first three students, one every three days from 134 to 251 days back. The
  // step keeps the numbers distinct, and the last one, 73859655, still has eight digits after the
  // prefix.
  const campers = CAMPERS.map((name, index) =>
    addStudent({ name, phone: `137${20_418_306 + index * 1_370_291}` }, 134 + index * 3),
  );
  // With two trainees on one file, taking the roll of the family lesson requires a choice between
  // them.
  trainees.add({ fileId: STUDENT.parent.id, name: '程一诺', relation: '女儿' });
  trainees.add({ fileId: STUDENT.parent.id, name: '程一航', relation: '儿子' });

  // Places a lesson as of six days ago and seats the holders of the given cards as of three days
  // ago, 11 minutes apart. Forty campers thus run from 10:00 to 17:09.
  function open(
    id: number,
    course: Course,
    day: number,
    cards: HeldCard[],
    more: Partial<LessonDraft> = {},
  ): Lesson {
    const { places, minPlaces, trialPrice, unitsPerSeat, takesWaitlist, hidden, isPrivate } = course;
    // The course supplies the defaults. The extra values are spread last, so they win over
    // anything above them.
    const draft: LessonDraft = {
      ...periodOn(day, isPrivate ? [21, 22] : [7, 8]),
      id,
      course,
      storeId,
      places,
      minPlaces,
      trialPrice,
      unitsPerSeat,
      takesWaitlist,
      hidden,
      coachIds: isPrivate ? [coachId] : [coachId, staffOf(PEOPLE.withPayslip).id],
      typedPlace: isPrivate ? '教学练习场' : '室外训练区',
      createdBy: staffId,
      ...more,
    };
    const lesson = onPastDay(6, 9 * 60 + 40, () => placeLesson(draft));
    cards.forEach(({ id: cardId, memberId }, index) =>
      onPastDay(3, 10 * 60 + index * 11, () => {
        // Only a seat that comes with an order has something to pay.
        const order = orderOf(placeEnrollment(lesson, { memberId, staffId }));
        if (order) payByCard(order, cardId, { takenBy: staffId });
      }),
    );
    return lesson;
  }

  open(PLAN.camp, camp, 0, campers);
  open(PLAN.short, camp, 1, campers.slice(0, 5), { confirmMinutes: 120 });
  open(PLAN.empty, camp, 2, [], { coachCanManage: true });
  open(PLAN.family, single, 0, [parent]);

  const completed = open(PLAN.completed, camp, -1, campers.slice(5, 17));
  // Twelve campers, called four minutes after the start: the fifth is excused, the tenth absent,
  // the other ten present. The roll comes before the completion below.
  backdated(completed.startsAt + 4 * MINUTE, () =>
    enrolledIn(completed).forEach((seat, index) =>
      callRoll(seat, index === 4 ? 'excused' : index === 9 ? 'absent' : 'present', coachId),
    ),
  );
  backdated(completed.endsAt + 6 * MINUTE, () => completeLesson(completed, coachId));

  const running = open(PLAN.running, single, -1, [seated]);
  // Started and not completed, so that the lesson stays running.
  backdated(running.startsAt, () => startLesson(running, staffId));

  const cancelled = open(PLAN.cancelled, camp, 3, []);
  onPastDay(2, 15 * 60, () => cancelLesson(cancelled, { staffId, remark: '室外训练区地面维护' }));

  const awaited = open(PLAN.awaited, single, 2, [seated]);
  const waitlist = { cardId: waiting.id, cutoffMinutes: 60 };
  // The only place went to another student three days ago, so this later signup joins the queue.
  // Opening the lesson without that student would give the seat away at once.
  onPastDay(1, 19 * 60 + 12, () => signUp(awaited, { memberId: waiting.memberId, staffId, waitlist }));
}
