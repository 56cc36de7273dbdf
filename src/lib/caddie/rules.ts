import { sumOf } from '@/lib/format/number';
import { addDays, localDay, MINUTE_MS } from '@/lib/format/time';
import { isInCity } from '@/lib/location/cityFilter';

import { caddies } from './catalogue';
import {
  CADDIE_ORDER_CONFIRMED,
  CADDIE_ORDER_PAID,
  CADDIE_ORDER_PENDING,
  CADDIE_ORDER_TIMEOUT,
  CADDIE_SLOT_BOOKED,
  CADDIE_SLOT_LOCKED,
  CADDIE_SLOT_OPEN,
  type Caddie,
  type CaddieOrder,
  type CaddieSlot,
} from './types';

const CONFIRMS_AFTER_MS = 8000;
const CONFIRM_WINDOW_MS = 5 * MINUTE_MS;
const PAY_WINDOW_MS = 30 * MINUTE_MS;

const searchText = ({ name, cityName, locationName, address, intro, tags, styles }: Caddie) =>
  [name, cityName, locationName, address, intro, ...tags, ...styles].join(' ');

const standing = ({ rating, servedCount }: Caddie) => rating * 100 + servedCount;

export const findCaddies = (city: string, keyword: string) =>
  caddies
    .filter((caddie) => isInCity(caddie, city) && searchText(caddie).includes(keyword.trim()))
    .sort((a, b) => standing(b) - standing(a));

export const isOpen = ({ status }: CaddieSlot) => status === CADDIE_SLOT_OPEN;

export function feeFor({ pricePerHour }: Caddie, slots: readonly CaddieSlot[]): number {
  const minutes = sumOf(slots, ({ startMin, endMin }) => endMin - startMin);
  return Math.round((pricePerHour * minutes) / 60);
}

/** Three hours on every other day of the coming week, the earliest first. */
export function defaultSlotsForCaddie(caddieId: number, today: Date): CaddieSlot[] {
  const firstStart = (caddieId % 2 === 0 ? 9 : 16) * 60;
  return [1, 2, 3, 4, 5, 6, 7]
    .filter((day) => (day + (caddieId % 3)) % 2 === 0)
    .map((day) => localDay(addDays(today, day)))
    .flatMap((date) =>
      [0, 1, 2].map((hour) => ({
        // The id contains the date, since a slot may be chosen before midnight and booked after it.
        slotId: Number(`${caddieId}${date.replaceAll('-', '')}${hour}`),
        caddieId,
        date,
        startMin: firstStart + 60 * hour,
        endMin: firstStart + 60 * (hour + 1),
        status: CADDIE_SLOT_OPEN,
      })),
    );
}

// Compares date and hour instead of ids, because ids that an earlier version stored name other days.
const holds = (order: CaddieOrder, { caddieId, date, startMin }: CaddieSlot) =>
  order.caddieId === caddieId &&
  order.date === date &&
  order.slots.some((held) => held.startMin === startMin);

/** `orders` has the newest first. The newest order for a slot decides. */
export const applyOrderStatusToSlots = (
  slots: readonly CaddieSlot[],
  orders: readonly CaddieOrder[],
  userId: number | undefined,
) =>
  slots.map((slot): CaddieSlot => {
    const order = orders.find((each) => holds(each, slot));
    const held = { ...slot, ownOrderId: order?.userId === userId ? order?.orderId : undefined };
    switch (order?.status) {
      case CADDIE_ORDER_PENDING:
        return { ...held, status: CADDIE_SLOT_LOCKED, lockedReason: '等待球童确认' };
      case CADDIE_ORDER_CONFIRMED:
      case CADDIE_ORDER_PAID:
        return { ...held, status: CADDIE_SLOT_BOOKED };
      default:
        return slot;
    }
  });

/** The day that was asked for. If nothing on it can be pressed, the first day with an open slot. */
export function dayToShow(slots: readonly CaddieSlot[], asked: string, offered: readonly string[]): string {
  const first = slots.find(isOpen)?.date ?? asked;
  const answers = slots.some((slot) => slot.date === asked && (isOpen(slot) || slot.ownOrderId));
  return answers || !offered.includes(first) ? asked : first;
}

/** Null without slots, or if they are not all on one day. They are sorted by their start. */
export function newOrder(
  caddie: Caddie,
  slots: CaddieSlot[],
  studentMessage: string,
  now: number,
): CaddieOrder | null {
  const [first] = slots;
  if (!first || slots.some(({ date }) => date !== first.date)) return null;
  return {
    orderId: now,
    orderNo: `CD${now}`,
    caddieId: caddie.id,
    caddieName: caddie.name,
    caddieAvatar: caddie.avatar,
    slotIds: slots.map(({ slotId }) => slotId),
    date: first.date,
    startMin: first.startMin,
    endMin: Math.max(...slots.map(({ endMin }) => endMin)),
    slots,
    serviceLocationName: caddie.locationName,
    serviceAddress: caddie.address,
    payAmount: feeFor(caddie, slots),
    status: CADDIE_ORDER_PENDING,
    studentMessage,
    createdAtMs: now,
    expiredAtMs: now + CONFIRM_WINDOW_MS,
    payExpiredAtMs: 0,
  };
}

export const awaitsPayment = ({ status }: CaddieOrder) => status === CADDIE_ORDER_CONFIRMED;

export const deadlineOf = (order: CaddieOrder) =>
  (awaitsPayment(order) && order.payExpiredAtMs) || order.expiredAtMs;

/** The order as it is at `now`. The same object if nothing has changed. */
export function orderAt(order: CaddieOrder, now: number): CaddieOrder {
  const isPending = order.status === CADDIE_ORDER_PENDING;
  if (isPending && order.createdAtMs + CONFIRMS_AFTER_MS <= now && now < order.expiredAtMs) {
    const payBy = now + PAY_WINDOW_MS;
    return {
      ...order,
      status: CADDIE_ORDER_CONFIRMED,
      acceptedAtMs: now,
      payExpiredAtMs: payBy,
      expiredAtMs: payBy,
    };
  }
  const deadline = deadlineOf(order);
  const hasLapsed = (isPending || awaitsPayment(order)) && deadline > 0 && deadline <= now;
  return hasLapsed ? { ...order, status: CADDIE_ORDER_TIMEOUT } : order;
}
