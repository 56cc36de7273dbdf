import { bookSchedule } from '@/lib/booking/api';
import type { ScheduleBookOptions } from '@/lib/booking/types';
import { sendOnce } from '@/lib/http/sendOnce';
import { listOrders } from '@/lib/orders/api';
import { withSalesInvite } from '@/lib/session/invites';

import { listCoursesByStore } from './ordersApi';
import { submitCourseReview } from './reviewsApi';
import { courseActions, holdsSeat } from './rules';
import type { CourseReviewInput } from './types';

async function findPlace(stadiumId: number, scheduleId: number, cardName?: string) {
  const own = (await listCoursesByStore(stadiumId, '')).filter((order) => order.scheduleId === scheduleId);
  const seat = own.find(holdsSeat);
  if (!seat) {
    // A wait on another card is an earlier one.
    const waits = own.some((order) => courseActions(order).queuing && order.waitlistCardName === cardName);
    return waits && { orderId: 0, waitlisted: true };
  }
  const { orders } = await listOrders(1, '', 'schedule');
  const order = orders.find(
    (listed) => listed.stadiumId === stadiumId && listed.saasOrderId === seat.orderId,
  );
  return order && { orderId: order.orderId, waitlisted: false };
}

/** Answers the order to pay, or 0 for a place on the waitlist. `cardName` is that of the waitlist's card. */
export async function signUpForLesson(
  stadiumId: number,
  scheduleId: number,
  options: ScheduleBookOptions,
  cardName?: string,
): Promise<number> {
  const lesson = { type: 'course', stadiumId, id: scheduleId } as const;
  const { orderId, waitlisted } = await withSalesInvite(lesson, !options.isAlternate, (inviteToken) =>
    sendOnce(
      () => bookSchedule(stadiumId, scheduleId, { ...options, inviteToken }),
      () => findPlace(stadiumId, scheduleId, cardName),
    ),
  );
  if (orderId <= 0 && !options.isAlternate && !waitlisted) throw new Error('报名失败');
  return orderId;
}

export const sendReview = (review: CourseReviewInput) =>
  sendOnce(
    () => submitCourseReview(review),
    async () =>
      (await listCoursesByStore(review.stadiumId, '')).some(
        ({ orderId, reviewId }) => orderId === review.scheduleOrderId && reviewId !== 0,
      ),
  );
