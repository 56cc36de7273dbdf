// What a member may do with a lesson's order. Times are Unix seconds.

import { serverNow } from '@/lib/http/serverClock';

import { SIGN_STATUS_TEXT } from './labels';
import type { AlternateEntry, CourseOrder } from './types';

const MINUTE = 60;
const HOUR = 3600;
const DAY = 86_400;
const CHECK_IN_MARGIN = 30 * MINUTE;
const REVIEW_WINDOW = 14 * DAY;

const STATUS = { unpaid: 1, booked: 2, cancelled: 3, waiting: 5, releasing: 6 } as const;
const ENTRY_STATUS = { cancelled: -1, waiting: 1, unpaid: 6 } as const;
const NOT_SIGNED = 1;
const ON_OFFER = 2;

const TRANSFER_CUTOFF_HOURS = [2, 4, 12];

export const COURSE_TABS = [
  { value: '2', label: '已预约' },
  { value: '1', label: '待支付' },
  { value: '3', label: '已取消' },
] as const;

export type CourseTab = (typeof COURSE_TABS)[number]['value'];

const TAB_STATUSES: Record<CourseTab, readonly number[]> = {
  2: [STATUS.booked, STATUS.waiting, STATUS.releasing],
  1: [STATUS.unpaid],
  3: [STATUS.cancelled],
};

export const ordersInTab = (orders: readonly CourseOrder[], tab: CourseTab) =>
  orders.filter(({ status }) => TAB_STATUSES[tab].includes(status));

export interface CourseActionFlags {
  canSign: boolean;
  canCancel: boolean;
  canTransfer: boolean;
  transferring: boolean;
  canReview: boolean;
  queuing: boolean;
  canQuitAlternate: boolean;
}

export const unixSeconds = (ms = serverNow()) => Math.floor(ms / 1000);

/** How long before the lesson an offer may end. Only times that lie ahead are offered. */
export const transferCutoffs = ({ startUnix }: CourseOrder, now = unixSeconds()) =>
  TRANSFER_CUTOFF_HOURS.filter((hours) => now < startUnix - hours * HOUR);

const isScheduled = ({ status, startUnix }: CourseOrder) => status === STATUS.booked && startUnix > 0;

export function courseActions(order: CourseOrder, now = unixSeconds()): CourseActionFlags {
  const { startUnix: start, endUnix: end } = order;
  const scheduled = isScheduled(order);
  const transferring = order.alternateStatus === ON_OFFER;
  const queuing = order.status === STATUS.waiting;
  const deadline = start - order.cancelHours * HOUR;
  const isNear = now > start - CHECK_IN_MARGIN && now < end + CHECK_IN_MARGIN;
  return {
    canSign: scheduled && order.signStatus === NOT_SIGNED && isNear,
    canCancel: scheduled && !transferring && now < deadline,
    canTransfer: scheduled && order.isAlternate && !transferring && deadline <= now && now < start,
    transferring,
    canReview: scheduled && order.reviewId === 0 && now > end && now - start < REVIEW_WINDOW,
    queuing,
    canQuitAlternate: queuing,
  };
}

export function courseCountdown(order: CourseOrder, now = unixSeconds()): string {
  if (!isScheduled(order)) return '';
  const left = order.startUnix - now;
  if (left <= 0) return now <= order.endUnix ? '上课中' : '已结课';
  if (left < HOUR) return `${Math.max(1, Math.floor(left / MINUTE))} 分钟后开课`;
  return left < DAY ? `${Math.floor(left / HOUR)} 小时后开课` : `${Math.floor(left / DAY)} 天后开课`;
}

export function waitlistPayNote({ status, waitlistCardName }: CourseOrder): string {
  if (status !== STATUS.waiting) return '';
  return waitlistCardName
    ? `排到名额后将自动从「${waitlistCardName}」扣除，候补期间不扣费`
    : '排到名额后会通知你，请在 15 分钟内完成支付';
}

export const awaitsPayment = (order: CourseOrder) => order.status === STATUS.unpaid;

/** A seat whose refund is under way is still the member's, so it cannot be booked anew. */
export const holdsSeat = ({ status }: CourseOrder) =>
  status === STATUS.unpaid || status === STATUS.booked || status === STATUS.releasing;

/** Empty until the roll has been called. */
export const attendanceText = ({ status, signStatus }: CourseOrder) =>
  status === STATUS.booked && signStatus > NOT_SIGNED ? (SIGN_STATUS_TEXT[signStatus] ?? '') : '';

export const alternateActions = ({ status }: AlternateEntry) => ({
  canCancel: status === ENTRY_STATUS.waiting || status === ENTRY_STATUS.unpaid,
  canPay: status === ENTRY_STATUS.unpaid,
});
