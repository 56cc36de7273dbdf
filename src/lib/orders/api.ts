import { ALTERNATE_CATEGORY, createTransfer, withdrawSeat } from '@/lib/booking/alternatesApi';
import { http } from '@/lib/http/client';
import { recordIfFound } from '@/lib/http/found';
import { qs } from '@/lib/http/qs';
import { isRecord, record, records, type Raw } from '@/lib/read/fields';

import { getHiddenOrders } from './hidden';
import {
  parseFrequentStadium,
  parseOrder,
  parseOrderDetail,
  parseScheduleDeduction,
  parseUpcomingOrder,
} from './parse';
import { SEEN_IN_ORDERS } from './seen';
import type { RefundStage } from './types';

const REFUND_STAGES: readonly RefundStage[] = ['done', 'processing', 'review'];

/** Null for an empty reply and for any failure. */
async function readOrNull<T>(request: Promise<unknown>, parse: (raw: Raw) => T): Promise<T | null> {
  const reply = await request.catch(() => null);
  return isRecord(reply) ? parse(reply) : null;
}

/** Hidden orders are left out, so a page may be short or empty while more remain. */
export async function listOrders(page = 1, status = '', orderType = '', pageSize = 20) {
  const query = qs({ page, page_size: pageSize, status, order_type: orderType });
  const reply = record(await http.get(`/v1/platform/order/list${query}`));
  const hidden = new Set(await getHiddenOrders());
  return {
    orders: records(reply.list)
      .map(parseOrder)
      .filter((order) => !hidden.has(order.orderId)),
    hasMore: Boolean(record(reply.page).has_more),
  };
}

export const getOrderDetail = (orderId: number) =>
  recordIfFound(http.get(`/v1/platform/order/${orderId}`), (raw) => parseOrderDetail(raw, orderId));

/** Cancels an unpaid order; begins the refund of a paid one and answers how far that has got. */
export async function cancelOrder(orderId: number, remark = ''): Promise<RefundStage | null> {
  const body = { order_id: orderId, remark };
  const reply = record(await http.post('/v1/platform/order/cancel', body, SEEN_IN_ORDERS));
  return REFUND_STAGES.find((stage) => stage === reply.refund_stage) ?? null;
}

/** Only the order itself tells whether its place is on offer. */
const seenInOrder = (orderId: number) => ({ ...SEEN_IN_ORDERS, seenAt: `/orders/${orderId}` }) as const;

/** Offers the place of a paid lesson for resale. */
export const transferOrder = (stadiumId: number, orderId: number) =>
  createTransfer(stadiumId, ALTERNATE_CATEGORY.course, orderId, 0, seenInOrder(orderId));

export const cancelTransfer = (stadiumId: number, orderId: number, alternateId: number) =>
  withdrawSeat(stadiumId, alternateId, seenInOrder(orderId), '会员取消代卖');

export async function redeemOrder(orderId: number): Promise<void> {
  await http.post(
    '/v1/payment/redeem',
    { platform_order_id: orderId },
    { repeatable: true, sets: `redeem order ${orderId}` },
  );
}

export async function getScheduleDeduction(stadiumId: number, storeOrderId: number) {
  if (!stadiumId || !storeOrderId) return null;
  const body = { stadium_id: stadiumId, order_id: storeOrderId };
  return readOrNull(http.ask('/v1/platform/schedule_order/detail', body), parseScheduleDeduction);
}

/** The coming bookings; with a range of days, those within it, past ones too. */
export async function listUpcomingOrders(
  range?: { start: string; end: string } | null,
  includePendingPlay = false,
) {
  const query = qs({
    date_start: range?.start,
    date_end: range?.end,
    include_pending_play: includePendingPlay ? 1 : null,
  });
  const reply = record(await http.get(`/v1/platform/order/upcoming${query}`));
  return records(reply.items)
    .map(parseUpcomingOrder)
    .filter((order) => order.orderId > 0);
}

export async function listFrequentStadiums(limit = 4) {
  const reply = record(await http.get(`/v1/platform/order/frequent_stadiums${qs({ limit })}`));
  return records(reply.items)
    .map(parseFrequentStadium)
    .filter((stadium) => stadium.stadiumId > 0);
}
