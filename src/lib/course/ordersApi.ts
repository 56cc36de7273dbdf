import {
  ALTERNATE_CATEGORY,
  cancelAlternate,
  createTransfer,
  withdrawSeat,
} from '@/lib/booking/alternatesApi';
import { http } from '@/lib/http/client';
import { seenInLessons } from '@/lib/orders/seen';
import { rows } from '@/lib/read/fields';
import {
  acrossLessonStores,
  FIRST_PAGE,
  getEduCancelHours,
  getLessonStores,
  joinLists,
} from '@/lib/training/api';
import type { TrainingStore } from '@/lib/training/types';

import { parseAlternate, parseCourseOrder } from './orderParse';
import type { CourseOrder } from './types';

const WAITLIST = 1;
const TRANSFER = 2;

export async function listCoursesByStore(stadiumId: number, stadiumName: string): Promise<CourseOrder[]> {
  const [reply, cancelHours] = await Promise.all([
    http.ask('/v1/platform/schedule_order/list', { stadium_id: stadiumId, ...FIRST_PAGE }),
    getEduCancelHours(stadiumId),
  ]);
  return rows(reply, 'order', 'list')
    .map((row) => parseCourseOrder(row, { stadiumId, stadiumName }, cancelHours))
    .filter((order) => order.orderId > 0);
}

/** The latest start first. `stadiumId` adds a store where the member may have a lesson without a card. */
export async function listAllMyCourses(stadiumId?: number): Promise<CourseOrder[]> {
  const orders = await acrossLessonStores(
    (store) => listCoursesByStore(store.stadiumId, store.stadiumName),
    stadiumId,
  );
  return orders.sort((a, b) => b.startUnix - a.startUnix);
}

export async function cancelCourse(stadiumId: number, orderId: number): Promise<void> {
  const body = { stadium_id: stadiumId, order_id: orderId };
  await http.post('/v1/platform/schedule_order/cancel', body, seenInLessons(stadiumId));
}

export const transferCourse = (stadiumId: number, orderId: number, latestCancelMinutes = 0) =>
  createTransfer(
    stadiumId,
    ALTERNATE_CATEGORY.course,
    orderId,
    latestCancelMinutes,
    seenInLessons(stadiumId),
  );

export const withdrawTransfer = ({ stadiumId, alternateId }: CourseOrder) =>
  withdrawSeat(stadiumId, alternateId, seenInLessons(stadiumId));

export const quitAlternate = ({ stadiumId, alternateId, orderId }: CourseOrder) =>
  alternateId > 0
    ? cancelAlternate(stadiumId, alternateId, seenInLessons(stadiumId))
    : cancelCourse(stadiumId, orderId);

async function listEntries(store: TrainingStore, category: number, type: number) {
  const reply = await http.ask('/v1/platform/alternate/list', {
    stadium_id: store.stadiumId,
    alternate_category: category,
    alternate_type: type,
    ...FIRST_PAGE,
  });
  return rows(reply, 'list')
    .map((row) => parseAlternate(row, store))
    .filter((entry) => entry.alternateId > 0);
}

async function listAllEntries(type: number, stadiumId?: number) {
  const stores = await getLessonStores(stadiumId);
  const entries = await joinLists(
    stores.found.flatMap((store) =>
      Object.values(ALTERNATE_CATEGORY).map((category) => listEntries(store, category, type)),
    ),
    { mayRefuse: true },
  );
  return { ...entries, isPartial: entries.isPartial || stores.isPartial };
}

/** `stadiumId` adds a store where the member may wait without a card. */
export const listAllAlternates = (stadiumId?: number) => listAllEntries(WAITLIST, stadiumId);

export const listAllTransfers = () => listAllEntries(TRANSFER);
