// What a member changes about their lessons. Where only the reply was lost, the records tell that it was done.

import { cancelAlternate } from '@/lib/booking/alternatesApi';
import { bookSchedule } from '@/lib/booking/api';
import type { ScheduleBookOptions } from '@/lib/booking/types';
import { sendOnce } from '@/lib/http/sendOnce';
import { listOrders } from '@/lib/orders/api';

import { cancelCourse, listCoursesByStore, listWaits, quitAlternate, transferCourse } from './ordersApi';
import { submitCourseReview } from './reviewsApi';
import { courseActions, holdsSeat, isCalledOff, isGivenUp } from './rules';
import type { AlternateEntry, CourseOrder, CourseReviewInput } from './types';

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
  const { orderId, waitlisted } = await sendOnce(bookSchedule(stadiumId, scheduleId, options), () =>
    findPlace(stadiumId, scheduleId, cardName),
  );
  if (orderId <= 0 && !options.isAlternate && !waitlisted) throw new Error('报名失败');
  return orderId;
}

const changeOrder = (
  { stadiumId, orderId }: Pick<CourseOrder, 'stadiumId' | 'orderId'>,
  request: Promise<void>,
  isDone: (order: CourseOrder) => boolean,
) =>
  sendOnce(request, async () =>
    (await listCoursesByStore(stadiumId, '')).some((order) => order.orderId === orderId && isDone(order)),
  );

const isOnOffer = (order: CourseOrder) => courseActions(order).transferring;

export const giveUpSeat = (order: CourseOrder) =>
  changeOrder(order, cancelCourse(order.stadiumId, order.orderId), isGivenUp);

export const giveUpWait = (order: CourseOrder) => changeOrder(order, quitAlternate(order), isGivenUp);

/** Somebody who waits may have bought the seat at once. */
export const offerSeat = (order: CourseOrder, cutoffHours: number) =>
  changeOrder(
    order,
    transferCourse(order.stadiumId, order.orderId, cutoffHours * 60),
    (read) => isOnOffer(read) || isGivenUp(read),
  );

export const withdrawSeat = (order: CourseOrder) =>
  changeOrder(
    order,
    cancelAlternate(order.stadiumId, order.alternateId),
    (read) => holdsSeat(read) && !isOnOffer(read),
  );

export const sendReview = (review: CourseReviewInput) =>
  changeOrder(
    { stadiumId: review.stadiumId, orderId: review.scheduleOrderId },
    submitCourseReview(review),
    ({ reviewId }) => reviewId !== 0,
  );

export const callOffWait = ({ stadiumId, alternateId, category }: AlternateEntry) =>
  sendOnce(cancelAlternate(stadiumId, alternateId), async () =>
    (await listWaits(stadiumId, category)).every(
      (wait) => wait.alternateId !== alternateId || isCalledOff(wait),
    ),
  );
