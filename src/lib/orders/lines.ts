// The labelled lines that describe an order. A line without a value is left out.
import { joined } from '@/lib/format/text';
import { dayAndWeekday, hoursText, localDayClock } from '@/lib/format/time';

import { ORDER_KIND_LABEL, payMethodText } from './labels';
import type { PlatformOrder, PlatformOrderDetail } from './types';

export interface OrderLine {
  label: string;
  value: string;
  copyable?: boolean;
}

const filled = (lines: OrderLine[]) => lines.filter((line) => line.value !== '');

/** "YYYY-MM-DD HH:mm": on the device's clock when the text names its zone, else as written. */
export function fmtTime(text: string): string {
  const moment = new Date(/z|[+-]\d\d:?\d\d$/i.test(text) ? text : NaN);
  if (!Number.isNaN(moment.getTime())) return localDayClock(moment);
  const written = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d)/.exec(text);
  return written ? `${written[1]} ${written[2]}` : text;
}

export const orderTitle = (order: PlatformOrder) =>
  order.clubName || order.stadiumName || order.itemName || '订单';

export function summaryLines(order: PlatformOrder): OrderLine[] {
  const unlessTitle = (value: string) => (value === orderTitle(order) ? '' : value);
  return filled([
    { label: '门店', value: unlessTitle(order.stadiumName) },
    { label: '项目', value: unlessTitle(order.itemName) },
    { label: '日期', value: order.date },
    { label: '订单号', value: order.orderNo },
  ]);
}

export function itemLines(order: PlatformOrderDetail): OrderLine[] {
  const item =
    order.itemName || order.scheduleName || order.playName || ORDER_KIND_LABEL[order.orderType]?.full;
  return filled([
    { label: '项目', value: item ?? '—' },
    { label: '日期', value: order.date },
  ]);
}

const timesOf = ({ startTime, endTime }: PlatformOrderDetail) =>
  [startTime.trim(), endTime.trim()].filter((time) => time && time !== '00:00');

/** When, where and with whom a lesson or a play takes place. */
export function sessionLines(order: PlatformOrderDetail): OrderLine[] {
  const times = timesOf(order);
  const lesson = [
    { label: '上课时间', value: times.join('-') },
    { label: '教练', value: order.coachName },
  ];
  const play = [
    { label: '时间', value: times.join(' 至 ') },
    { label: '场地', value: order.courtNames },
    { label: '人数', value: order.maxCount > 0 ? `${order.currentCount}/${order.maxCount} 人` : '' },
  ];
  return filled([...(order.scheduleName ? lesson : []), ...(order.playName ? play : [])]);
}

/** What a member pays for: when, on which courts and where. Without a day, only at which store. */
export function paidForLines(order: PlatformOrderDetail): string[] {
  if (!order.date) return [order.stadiumName].filter(Boolean);
  const courts = [...new Set(order.spaces.map(({ spaceName }) => spaceName))].map((court) => {
    const own = order.spaces.filter(({ spaceName }) => spaceName === court);
    return joined([court, hoursText(own.map(({ startTime, endTime }) => [startTime, endTime]))], ' ');
  });
  const day = dayAndWeekday(order.date);
  const times = timesOf(order).join('-');
  // The name of a coach's hour already holds its time.
  const hours = courts[0] ?? (order.itemName.includes(times) ? '' : times);
  return [...(courts.length > 1 ? [day, ...courts] : [joined([day, hours], ' ')]), order.stadiumName];
}

export const recordLines = (order: PlatformOrderDetail, invoiceState: string) =>
  filled([
    { label: '订单号', value: order.orderNo, copyable: true },
    { label: '支付方式', value: payMethodText(order.payMethod) },
    { label: '下单时间', value: fmtTime(order.createdAt) },
    { label: '支付时间', value: fmtTime(order.payTime) },
    { label: '兑换时间', value: fmtTime(order.redeemAt) },
    { label: '发票', value: invoiceState },
  ]);

/** The court grid of the order's day, with its cells of this court marked. */
export const courtHref = (order: PlatformOrderDetail, spaceName: string) => ({
  pathname: '/venue/book',
  params: {
    id: String(order.stadiumId),
    tab: 'space',
    date: order.date,
    focusSpace: spaceName,
    focusTimes: order.spaces
      .filter((space) => space.spaceName === spaceName && space.startTime)
      .map((space) => space.startTime)
      .join(','),
  },
});
