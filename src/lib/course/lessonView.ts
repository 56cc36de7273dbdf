import type { Href } from 'expo-router';

import { courseStartAtMs } from '@/lib/booking/waitlist';
import { joined } from '@/lib/format/text';
import { seenInLessons } from '@/lib/orders/seen';

import type { CourseCoach } from './coaches';
import { lessonPrice } from './labels';
import type { CourseListing, OwnPlace, ScheduleDetail } from './types';

export type LessonView = ReturnType<typeof lessonView>;

function placesText(capacity: number, remaining: number): string {
  if (capacity > 0) return `${capacity} 人小班 · 余 ${remaining} 位`;
  return remaining > 0 ? `余 ${remaining} 位` : '';
}

/** The texts of a lesson's page, from what the list handed over, and from the detail once it has loaded. */
export function lessonView(listed: Partial<CourseListing>, detail: ScheduleDetail | null, storeName = '') {
  const remaining = detail?.surplus ?? listed.remainingQuota ?? 0;
  const capacity = detail?.total ?? listed.maxQuota ?? 0;
  const full = capacity > 0 && remaining === 0;

  const date = detail?.date || listed.date || '';
  const times = detail?.times ?? [];
  const span = times.length > 1 ? [times[0], times.at(-1)] : [listed.startTime, listed.endTime];

  const coachName = detail?.coachName || listed.coachName || '';
  const soleCoach: CourseCoach = {
    name: coachName,
    avatar: detail?.coachAvatar || listed.coachAvatar || '',
    intro: detail?.coachIntro ?? '',
  };

  const ownIntro = (detail?.introduction ?? '')
    .split(/[\r\n]/)
    .map((line) => line.trim())
    .filter(Boolean);
  const introLines = ownIntro.length > 0 ? ownIntro : (detail?.aiIntroduction ?? []);

  return {
    title: listed.name || detail?.name || '课程',
    cover: listed.coverImage || detail?.cover || detail?.images[0] || '',
    /** Undefined until something is known about the lesson. */
    price: detail ? detail.consumePrice || listed.price || 0 : listed.price,
    placesText: placesText(capacity, remaining),
    waitlistMode: full && (detail?.isAlternate ?? true),
    soldOut: full && detail?.isAlternate === false,
    date,
    whenText: joined([date, joined(span, '-')], ' '),
    startMs: courseStartAtMs(date, times[0] ?? listed.startTime ?? ''),
    coachName,
    coaches: detail?.coaches.length ? detail.coaches : [soleCoach].filter(({ name }) => name),
    venueName: detail?.stadiumName || listed.stadiumName || storeName,
    introLines,
    isAiIntro: ownIntro.length === 0 && introLines.length > 0,
  };
}

export const lessonPriceText = ({ price }: LessonView) => (price === undefined ? ' ' : lessonPrice(price));

const OWN_PLACE_BUTTONS = { unpaid: '继续支付', booked: '查看订单', waiting: '候补中' };

/** Leads to the member's own place in the lesson. */
export function ownPlaceHref({ state, orderId }: OwnPlace, stadiumId: number): Href {
  if (state === 'waiting' || !orderId) return seenInLessons(stadiumId).seenAt;
  return state === 'unpaid' ? `/payment?orderId=${orderId}` : `/orders/${orderId}`;
}

/** What the page's button offers. Nobody can join a lesson that has begun. */
export function lessonButton(
  { startMs, soldOut, waitlistMode }: LessonView,
  now: number,
  own: OwnPlace | null = null,
) {
  if (own) return { title: OWN_PLACE_BUTTONS[own.state] };
  if (startMs > 0 && startMs <= now) return { title: '已开课', disabled: true };
  if (soldOut) return { title: '已约满', disabled: true };
  return { title: waitlistMode ? '加入候补' : '立即报名' };
}
