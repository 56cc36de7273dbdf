/*
 * Lets somebody of the seeded crowd leave or join a lesson on demand, so that a member's wait or
 * offer can be seen to move on. Each lever takes a `lessonId`, picks a fitting person and goes
 * through the ordinary refund or signup.
 */
import { CROWD } from '../../core/cast.ts';
import { refundOrder } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import type { Levers } from '../../http/subject.ts';
import { byWechat } from '../payment/seeding.ts';
import { enrolledIn, enrollmentOf, isSettled } from '../signup/places.ts';
import { orderOf } from '../signup/records.ts';
import { signUp } from '../signup/signups.ts';
import { LESSON } from './cast.ts';
import { lessons } from './records.ts';

export const levers: Levers = {
  'lesson-place-frees': {
    about:
      'The store refunds somebody of the crowd in lesson `lessonId`. Whoever waits first gets the place.',
    example: { lessonId: LESSON.awaited },
    pull(input) {
      const leaver = enrolledIn(lessons.need(input.int('lessonId'))).find(
        (seat) => isSettled(seat) && CROWD.some(({ id }) => id === seat.memberId),
      );
      // Refuses both when nobody of the crowd holds a settled seat and when the seat found has no
      // order to refund.
      refundOrder((leaver && orderOf(leaver)) ?? refuse('没有可退课的学员'), '临时有事', 'done');
    },
  },
  'lesson-place-is-taken': {
    about: 'Somebody of the crowd signs up for lesson `lessonId` and pays: a free place, or one on offer.',
    example: { lessonId: LESSON.open },
    pull(input) {
      const lesson = lessons.need(input.int('lessonId'));
      const taker = CROWD.find(({ id }) => !enrollmentOf(lesson, id)) ?? refuse('没有可报名的学员');
      const order = orderOf(signUp(lesson, { memberId: taker.id }));
      // A signup may need no payment or bring no order at all, so only an unpaid order is paid.
      if (order?.state === 'unpaid') byWechat(order);
    },
  },
};
