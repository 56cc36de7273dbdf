// Caddies have no backend. Bookings are kept on the device, and the clock decides when the caddie accepts and when time
// runs out.

import { keyValueStore } from '@/lib/device/storage';
import { inTurn } from '@/lib/load/inTurn';
import { list } from '@/lib/read/fields';
import { currentUserId } from '@/lib/session/authStore';

import { getCaddieById } from './catalogue';
import {
  applyOrderStatusToSlots,
  awaitsPayment,
  defaultSlotsForCaddie,
  isOpen,
  newOrder,
  orderAt,
} from './rules';
import { CADDIE_ORDER_PAID, type CaddieOrder } from './types';

const STORAGE_KEY = 'mock_caddie_orders';

async function readOrders(): Promise<CaddieOrder[]> {
  const stored = await keyValueStore.get(STORAGE_KEY);
  try {
    return list(JSON.parse(stored ?? '')) as CaddieOrder[];
  } catch {
    return [];
  }
}

const writeOrders = (orders: CaddieOrder[]) =>
  orders.length > 0
    ? keyValueStore.set(STORAGE_KEY, JSON.stringify(orders))
    : keyValueStore.remove(STORAGE_KEY);

async function resolveCaddieOrderTimeouts(now: number): Promise<CaddieOrder[]> {
  const stored = await readOrders();
  const orders = stored.map((order) => orderAt(order, now));
  // A full device stops nobody from looking.
  if (orders.some((order, index) => order !== stored[index])) await writeOrders(orders).catch(() => {});
  return orders;
}

// Every operation writes the whole list, so a read that overlapped a payment could undo it.
const afterOthers = inTurn();

const withOrders = <T>(work: (orders: CaddieOrder[], now: number) => T | Promise<T>) =>
  afterOthers(async () => {
    const now = Date.now();
    return work(await resolveCaddieOrderTimeouts(now), now);
  });

const slotsOf = (caddieId: number, orders: CaddieOrder[], now: number) =>
  applyOrderStatusToSlots(defaultSlotsForCaddie(caddieId, new Date(now)), orders, currentUserId());

export const listCaddieSlots = (caddieId: number) =>
  withOrders((orders, now) => slotsOf(caddieId, orders, now));

const findOwn = (orders: CaddieOrder[], orderId: number) =>
  orders.find((order) => order.orderId === orderId && order.userId === currentUserId());

export const getCaddieOrder = (orderId: number) => withOrders((orders) => findOwn(orders, orderId) ?? null);

/** Books those of the slots that are still open; null when there are none. */
export const createCaddieOrder = (caddieId: number, slotIds: readonly number[], studentMessage: string) =>
  withOrders(async (orders, now) => {
    const caddie = getCaddieById(caddieId);
    const slots = slotsOf(caddieId, orders, now).filter(
      (slot) => isOpen(slot) && slotIds.includes(slot.slotId),
    );
    const order = caddie && newOrder(caddie, slots, studentMessage, now);
    if (!order) return null;
    await writeOrders([{ ...order, userId: currentUserId() }, ...orders]);
    return order;
  });

/** Only marks the booking as paid: no money moves. Answers whether it did. */
export const payCaddieOrder = (orderId: number) =>
  withOrders(async (orders, now) => {
    const due = findOwn(orders, orderId);
    if (!due || !awaitsPayment(due)) return false;
    const paid = { ...due, status: CADDIE_ORDER_PAID, paidAtMs: now };
    await writeOrders(orders.map((order) => (order === due ? paid : order)));
    return true;
  });

/** For an account that is closed for good. */
export const forgetCaddieOrders = (userId: number) =>
  withOrders((orders) => writeOrders(orders.filter((order) => order.userId !== userId)));
