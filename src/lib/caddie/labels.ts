/*
 * Words and colours for caddies, their slots and their orders. The functions derive everything
 * from the objects and the time passed in, and change nothing; prices and deadlines come from the
 * booking rules, so the screens agree with what an order charges and when it lapses. An order
 * should come fresh from the store, because its status is shown as it stands and is not moved on
 * here.
 */
import { distanceText, tenthsText } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import {
  addDays,
  hoursText,
  localDay,
  MINUTE_MS,
  minToHHMM,
  nearDayWord,
  timeSpanText,
  weekdayText,
} from '@/lib/format/time';
import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

import { getCaddieById } from './catalogue';
import { deadlineOf, feeFor } from './rules';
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

const ORDER_STATUS_TEXT: Record<number, string> = {
  [CADDIE_ORDER_PENDING]: '待球童确认',
  [CADDIE_ORDER_CONFIRMED]: '待支付',
  [CADDIE_ORDER_PAID]: '已支付',
  [CADDIE_ORDER_TIMEOUT]: '已超时',
};

const SLOT_STATUS_TEXT: Record<number, string> = {
  [CADDIE_SLOT_OPEN]: '可约',
  [CADDIE_SLOT_LOCKED]: '待确认',
  [CADDIE_SLOT_BOOKED]: '已预约',
};

/**
 * A status without an entry gets a neutral word, so an unknown number never shows as blank.
 */
export const caddieOrderStatusText = (status: number) => ORDER_STATUS_TEXT[status] ?? '处理中';

export const caddieSlotStatusText = (status: number) => SLOT_STATUS_TEXT[status] ?? '不可约';

/**
 * 1 and 2 pick the first and second word; 0 looks up index -1, which is undefined, and gives an
 * empty text.
 */
export const genderText = (gender: number) => ['男', '女'][gender - 1] ?? '';

/**
 * An age or height of 0 is left out of the line, while the years of service are shown even when 0.
 */
export const profileText = ({ gender, age, heightCm, serviceYears }: Caddie) =>
  joined([genderText(gender), age && `${age}岁`, heightCm && `${heightCm}cm`, `${serviceYears}年经验`]);

/**
 * The rating is in tenths, and 0 means that nobody has rated yet.
 */
export const scoreText = (rating: number) => (rating > 0 ? tenthsText(rating) : '新服务');

/** The distance in the catalogue is only right for members in the caddie's own city. */
export const caddieDistance = ({ cityName, distanceKm }: Caddie, memberCity: string) =>
  memberCity.startsWith(cityName) ? distanceText(distanceKm) : '';

export const centToPrice = yuan;

/**
 * Uses the same fee rule as an order, for this one slot: an hour at 7800 cents an hour costs 7800.
 */
export function caddieSlotPriceText(slot: CaddieSlot): string {
  const caddie = getCaddieById(slot.caddieId);
  return centToPrice(caddie && feeFor(caddie, [slot]));
}

export const slotRange = timeSpanText;

/** The hours may have a gap between them. */
export const caddieOrderTimeText = ({ date, slots }: CaddieOrder) =>
  `${date} ${hoursText(slots.map(({ startMin, endMin }) => [minToHHMM(startMin), minToHHMM(endMin)]))}`;

export const getDateString = (offset: number, today: Date) => localDay(addDays(today, offset));

/**
 * `fullDate` is formatted by the same helper as a slot's `date`, so the two can be compared as
 * strings.
 */
export function dateLabel(offset: number, today: Date) {
  const day = addDays(today, offset);
  return {
    weekday: nearDayWord(day, today) ?? weekdayText(day),
    dateStr: `${day.getMonth() + 1}/${day.getDate()}`,
    fullDate: getDateString(offset, today),
  };
}

export function caddieRemainingText(deadlineMs: number, now: number): string {
  if (deadlineMs <= now) return '已超时';
  // Rounded up, so time that remains never reads as nothing: 90 seconds give 2 minutes. Exactly 60
  // minutes give 1 hour and 0 minutes, and the zero part is dropped.
  const left = Math.ceil((deadlineMs - now) / MINUTE_MS);
  const hours = Math.floor(left / 60);
  const minutes = left % 60;
  return joined([hours && `${hours}小时`, minutes && `${minutes}分钟`], '');
}

interface OrderLook {
  icon: IconName;
  tint: string;
  fill: string;
  title: string;
  description: string;
}

export function orderLook(order: CaddieOrder, now: number): OrderLook {
  // The deadline depends on the status: the end of the payment window once confirmed, otherwise
  // the order's general expiry.
  const left = caddieRemainingText(deadlineOf(order), now);
  switch (order.status) {
    case CADDIE_ORDER_PENDING:
      return {
        icon: 'time-outline',
        tint: colors.primary,
        fill: colors.primarySoft,
        title: '等待球童确认',
        description: `Mock 球童会自动接单，当前剩余 ${left}`,
      };
    case CADDIE_ORDER_CONFIRMED:
      return {
        icon: 'card-outline',
        tint: colors.accent,
        fill: colors.accentSoft,
        title: '球童已确认',
        description: `请在 ${left} 内完成支付，时段会为你保留。`,
      };
    case CADDIE_ORDER_PAID:
      return {
        icon: 'checkmark-circle',
        tint: colors.teal,
        fill: colors.tealSoft,
        title: '预约成功',
        description: '支付完成，请按约定时间到场。祝这场训练顺顺利利。',
      };
    // Takes the lapsed orders and any status unknown here. Both are described as ended, so a new
    // live status needs its own case above.
    default:
      return {
        icon: 'alert-circle-outline',
        tint: colors.amber,
        fill: '#FFF6DB',
        title: caddieOrderStatusText(order.status),
        description: '当前订单已经结束，时段已释放，可以重新预约。',
      };
  }
}

/**
 * Relies on the order of the status numbers: pending 10, confirmed 20, paid 25, lapsed 42. A
 * lapsed order therefore passes both `>=` checks and has two active steps, but none of them done.
 */
export function progressSteps({ status }: CaddieOrder) {
  const isPaid = status === CADDIE_ORDER_PAID;
  return [
    { text: '提交预约', active: status >= CADDIE_ORDER_PENDING, done: status !== CADDIE_ORDER_TIMEOUT },
    {
      text: '球童确认',
      active: status >= CADDIE_ORDER_CONFIRMED,
      done: status === CADDIE_ORDER_CONFIRMED || isPaid,
    },
    { text: '完成支付', active: isPaid, done: isPaid },
  ];
}
