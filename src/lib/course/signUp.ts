import { bookSchedule } from '@/lib/booking/api';
import type { ScheduleBookOptions } from '@/lib/booking/types';
import { listOrders } from '@/lib/orders/api';
import { withSalesInvite } from '@/lib/session/invites';

import { listCoursesByStore } from './ordersApi';
import { awaitsPayment, courseActions, holdsSeat } from './rules';
import type { CourseOrder, OwnPlace } from './types';

const ordersOfLesson = async (stadiumId: number, scheduleId: number) =>
  (await listCoursesByStore(stadiumId, '')).filter((order) => order.scheduleId === scheduleId);

/** The member's own order behind a seat; 0 for one that is no longer among the latest. */
async function orderIdOf(seat: CourseOrder): Promise<number> {
  const { orders } = await listOrders(1, '', 'schedule');
  const order = orders.find(
    ({ stadiumId, saasOrderId }) => stadiumId === seat.stadiumId && saasOrderId === seat.orderId,
  );
  return order?.orderId ?? 0;
}

/** The member's own place in a lesson; null without one. */
export async function findOwnPlace(stadiumId: number, scheduleId: number): Promise<OwnPlace | null> {
  const own = await ordersOfLesson(stadiumId, scheduleId);
  const seat = own.find(holdsSeat);
  if (seat) return { state: awaitsPayment(seat) ? 'unpaid' : 'booked', orderId: await orderIdOf(seat) };
  return own.some((order) => courseActions(order).queuing) ? { state: 'waiting', orderId: 0 } : null;
}

/** Answers the order to pay, or 0 for a place on the waitlist. */
export async function signUpForLesson(
  stadiumId: number,
  scheduleId: number,
  options: ScheduleBookOptions,
): Promise<number> {
  const lesson = { type: 'course', stadiumId, id: scheduleId } as const;
  const { orderId, waitlisted } = await withSalesInvite(lesson, !options.isAlternate, (inviteToken) =>
    bookSchedule(stadiumId, scheduleId, { ...options, inviteToken }),
  );
  if (orderId <= 0 && !options.isAlternate && !waitlisted) throw new Error('报名失败');
  return orderId;
}
