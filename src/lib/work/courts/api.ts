import { workHttp } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';
import type { PageQuery, RangeQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';

import { parseRefundOutcome, parseSpaceOrder, parseSpaceOrderLog, parseSpaceOrderRow } from './order';
import {
  parseLightReceipt,
  parseLockBatchResult,
  parseResourceDetail,
  parseSpace,
  parseSpaceBooking,
  parseSpaceLight,
  parseSpacePaymentCard,
  parseSpaceQuote,
  parseSpaceSlot,
} from './types';

const SPACES = '/api/spaces';
const ORDERS = '/api/spaces/orders';
const LIGHTS = '/api/iot/lights';

const seenOnGrid = () => seenOn('spaces');
const seenAsBooking = () => seenOn('space-orders', 'spaces');
/** The review opens with the refunds that wait, and some pass at once, so staff are sent to the records instead. */
const seenAsRefund = () =>
  ({
    seenIn: '退款记录',
    seenAt: seenOn('refunds', 'store-refunds').seenAt ? '/work/store/finance-refunds' : undefined,
  }) as const;

/** A slot's id, or "court-minute" for a slot that has none. */
export type SlotKey = number | string;

export interface BatchRange {
  dateStart: string;
  dateEnd: string;
  /** Sunday is 0. */
  weekdays: number[];
}

export interface LockBody {
  slots: { spaceId: number; startMin: number; endMin: number; spaceName: string }[];
  remark: string;
}

interface BookBody {
  resourceIds: SlotKey[];
  memberId: number;
  payMethod: 'cash';
  arrivalPay: boolean;
  remark?: string;
}

export interface QuoteBody extends BatchRange {
  slots: { spaceId: number; startMin: number }[];
  memberId: number;
  payMethod: 'card' | 'cash';
  cardId?: number;
}

interface SpaceOrderQuery extends RangeQuery, PageQuery {
  statuses?: string;
  keyword?: string;
  memberId?: number | null;
  cardId?: number | null;
}

/** Without a store, those of all the caller's stores. Courts that are out of service are among them. */
export const spaces = (stadiumId?: number | null) => workHttp.getAll(SPACES, parseSpace, { stadiumId });

export const spaceAvailability = (stadiumId: number, date: string) =>
  workHttp.getAll(`${SPACES}/availability`, parseSpaceSlot, { stadiumId, date });

export const resourceDetail = (resourceId: number) =>
  workHttp.getOne(`${SPACES}/resources/${resourceId}/detail`, parseResourceDetail);

export const lockSpaces = (body: LockBody & { date: string }) =>
  workHttp.post(`${SPACES}/lock`, body, seenOnGrid());

export const lockSpacesBatch = async (body: LockBody & BatchRange) =>
  parseLockBatchResult(record(await workHttp.post(`${SPACES}/lock-batch`, body, seenOnGrid())));

/** Sent once, since a late second one could lift a newer lock. */
export const unlockSpaces = (resourceIds: number[]) =>
  workHttp.post(`${SPACES}/unlock`, { resourceIds }, seenOnGrid());

export const bookSpaces = async (body: BookBody) =>
  parseSpaceBooking(record(await workHttp.post(`${SPACES}/bookings-multi`, body, seenAsBooking())));

export const bookSpacesBatch = async (body: QuoteBody & { remark?: string }) =>
  parseSpaceBooking(record(await workHttp.post(`${SPACES}/bookings-batch`, body, seenAsBooking())));

export const quoteSpaces = async (body: QuoteBody) =>
  parseSpaceQuote(record(await workHttp.ask(`${SPACES}/bookings-quote`, body)));

export const spacePaymentCards = (memberId: number, stadiumId: number) =>
  workHttp.getAll(`${SPACES}/payment-cards`, parseSpacePaymentCard, { memberId, stadiumId });

export const spaceOrders = (query: SpaceOrderQuery) => workHttp.getList(ORDERS, parseSpaceOrderRow, query);

export const spaceOrder = (orderId: number) => workHttp.getOne(`${ORDERS}/${orderId}`, parseSpaceOrder);

export const spaceOrderLogs = (orderId: number) =>
  workHttp.getAll(`${ORDERS}/${orderId}/logs`, parseSpaceOrderLog);

export const cancelSpaceOrder = (orderId: number, remark: string) =>
  workHttp.post(`${ORDERS}/${orderId}/cancel`, { remark }, seenAsBooking());

export const changeSpaceOrder = (orderId: number, body: { resourceIds: SlotKey[]; remark?: string }) =>
  workHttp.post(`${ORDERS}/${orderId}/change`, body, seenAsBooking());

/** For the payment of any booking or enrollment. Without an amount, all of it. */
export const requestRefund = async (paymentId: number, body: { amount?: number; reason: string }) =>
  parseRefundOutcome(
    record(await workHttp.post(`/api/payments/${paymentId}/refund-request`, body, seenAsRefund())),
  );

export const withdrawRefund = (refundId: number) =>
  workHttp.post(`/api/finance/refunds/${refundId}/withdraw`, {}, { repeatable: true, ...seenAsRefund() });

export const spaceLights = () => workHttp.getAll(LIGHTS, parseSpaceLight);

const setsLight = (lightId: number) => ({ repeatable: true, sets: `light ${lightId}` });

/** `delay` is the minutes until it switches itself off. */
export const openSpaceLight = async (lightId: number, delay?: number) =>
  parseLightReceipt(
    record(await workHttp.post(`${LIGHTS}/${lightId}/open`, delay ? { delay } : {}, setsLight(lightId))),
  );

export const closeSpaceLight = async (lightId: number) =>
  parseLightReceipt(record(await workHttp.post(`${LIGHTS}/${lightId}/close`, {}, setsLight(lightId))));
