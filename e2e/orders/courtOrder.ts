/*
 * Makes court orders through the backend's API, so that a browser test can start with one in
 * place. An order is booked unpaid, may then be paid, and its start serves to place the backend's
 * clock.
 */
import { KEPT_FREE } from '../../backend/platform/booking/cast.ts';
import type { Person } from '../../backend/core/cast.ts';
import { HOUR, MINUTE, momentOf, today } from '../../backend/core/clock.ts';
import type { Backend } from '../testing/Backend.ts';
import { STORE } from '../testing/test.ts';

/**
 * Both lists go by court: the first entry of resources holds the free hours of the first space.
 * Times are minutes after midnight, so 9 o'clock is 540.
 */
interface CourtDay {
  spaces: { space_id: number }[];
  resources: { id: string; time: number }[][];
}

export interface CourtOrder {
  id: number;
  no: string;
  cents: number;
  startsAt: number;
}

/** Books one hour of a court, from another phone, and leaves it unpaid. */
export async function orderCourt(
  backend: Backend,
  person: Person,
  { daysAhead = 3, storeId = STORE.chaoyang as number } = {},
): Promise<CourtOrder> {
  const date = today(daysAhead);
  const time = KEPT_FREE.hours[0] * 60;
  const { spaces, resources } = await backend.callAs<CourtDay>(
    person,
    `GET /v1/platform/space/resources?stadium_id=${storeId}&date=${date}`,
  );
  // The hour must still be free on the first court. Two orders for the same day and store would
  // want the same cell, so callers vary daysAhead.
  const cell = {
    space_id: spaces[0]?.space_id,
    time,
    resource_id: resources[0]?.find((free) => free.time === time)?.id,
  };
  const { order } = await backend.callAs<{
    order: { platform_order_id: number; order_no: string; actual_amount: number };
  }>(person, 'POST /v1/platform/space/book', { stadium_id: storeId, date, list: [cell] });
  return {
    id: order.platform_order_id,
    no: order.order_no,
    cents: order.actual_amount,
    startsAt: momentOf(date, time),
  };
}

export async function paidCourt(...booking: Parameters<typeof orderCourt>): Promise<CourtOrder> {
  const order = await orderCourt(...booking);
  await booking[0].pull('customer-pays', { orderId: order.id });
  return order;
}

/** Moves the backend's clock to some hours before the order's start. */
export async function moveBefore(backend: Backend, order: CourtOrder, hours: number): Promise<void> {
  // Moving the clock by nothing is a way to read it.
  const now = Date.parse(await backend.pull<string>('clock-moves', { minutes: 0 }));
  // For a start 48 hours away and hours = 5, the clock moves 43 hours, or 2580 minutes.
  await backend.pull('clock-moves', { minutes: (order.startsAt - hours * HOUR - now) / MINUTE });
}

/**
 * For example, 1234500 cents become ¥12,345.00.
 */
export const yuan = (cents: number) => `¥${(cents / 100).toLocaleString('en', { minimumFractionDigits: 2 })}`;
