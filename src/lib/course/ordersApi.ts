import { http } from '@/lib/http/client';
import { rows } from '@/lib/read/fields';
import { acrossTrainingStores, FIRST_PAGE, getEduCancelHours, joinAnswers } from '@/lib/training/api';

import { parseAlternate, parseCourseOrder } from './parseOrders';
import type { AlternateEntry, CourseOrder } from './types';

const CATEGORY = { course: 1, court: 2, play: 3 } as const;
const [WAITLIST, TRANSFER] = [1, 2];

export async function listCoursesByStore(stadiumId: number, stadiumName: string): Promise<CourseOrder[]> {
  const [reply, cancelHours] = await Promise.all([
    http.post('/v1/platform/schedule_order/list', { stadium_id: stadiumId, ...FIRST_PAGE }),
    getEduCancelHours(stadiumId),
  ]);
  return rows(reply, 'order', 'list')
    .map((row) => parseCourseOrder(row, { stadiumId, stadiumName }, cancelHours))
    .filter((order) => order.orderId > 0);
}

/** The latest start first. */
export async function listAllMyCourses(): Promise<CourseOrder[]> {
  const orders = await acrossTrainingStores((store) =>
    listCoursesByStore(store.stadiumId, store.stadiumName),
  );
  return orders.sort((a, b) => b.startUnix - a.startUnix);
}

export async function cancelCourse(stadiumId: number, orderId: number): Promise<void> {
  await http.post('/v1/platform/schedule_order/cancel', { stadium_id: stadiumId, order_id: orderId });
}

/** Offers a booked seat to the waitlist, until so many minutes before the start. */
export async function createTransfer(
  stadiumId: number,
  category: number,
  orderId: number,
  latestCancelMinutes: number,
): Promise<void> {
  await http.post('/v1/platform/alternate_cancel/add', {
    stadium_id: stadiumId,
    alternate_category: category,
    order_id: orderId,
    latest_cancel_time: latestCancelMinutes,
  });
}

export const transferCourse = (stadiumId: number, orderId: number, latestCancelMinutes = 0) =>
  createTransfer(stadiumId, CATEGORY.course, orderId, latestCancelMinutes);

/** Leaves a waitlist, or withdraws a seat on offer. */
export async function cancelAlternate(stadiumId: number, alternateId: number, remark = ''): Promise<void> {
  await http.post('/v1/platform/alternate/cancel', {
    stadium_id: stadiumId,
    alternate_id: alternateId,
    remark,
  });
}

export const quitAlternate = ({ stadiumId, alternateId, orderId }: CourseOrder) =>
  alternateId > 0 ? cancelAlternate(stadiumId, alternateId) : cancelCourse(stadiumId, orderId);

const listEntries = (type: number): Promise<AlternateEntry[]> =>
  acrossTrainingStores((store) =>
    joinAnswers(
      Object.values(CATEGORY).map(async (category) => {
        const reply = await http.post('/v1/platform/alternate/list', {
          stadium_id: store.stadiumId,
          alternate_category: category,
          alternate_type: type,
          ...FIRST_PAGE,
        });
        return rows(reply, 'list')
          .map((row) => parseAlternate(row, store))
          .filter((entry) => entry.alternateId > 0);
      }),
    ),
  );

export const listAllAlternates = () => listEntries(WAITLIST);

export const listAllTransfers = () => listEntries(TRANSFER);
