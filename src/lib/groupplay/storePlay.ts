// What the page of a store's play says, and what its button does.

import { courseStartAtMs } from '@/lib/booking/waitlist';
import { hhmmToMin } from '@/lib/format/time';
import { ORDER } from '@/lib/orders/types';

import type { GroupPlayDetail, GroupPlayListing } from './types';

const PLAY_CANCELLED = -1;

const isCalledOff = ({ playStatus }: GroupPlayDetail) => playStatus === PLAY_CANCELLED;

export const placesLeft = ({ maxCount, useCount }: GroupPlayDetail) => Math.max(0, maxCount - useCount);

export const filledPercent = ({ maxCount, useCount }: GroupPlayDetail) =>
  maxCount > 0 ? Math.min(100, Math.round((useCount * 100) / maxCount)) : 0;

export function formingHint(play: GroupPlayDetail, now: number): string {
  const closed = storePlayClosed(play, now);
  if (closed) return `球局${closed}`;
  const { minCount, useCount, confirmTime } = play;
  const needed = minCount - useCount;
  const state =
    needed > 0
      ? `满 ${minCount} 人开场，还差 ${needed} 人即可成功组队`
      : '已达到开场人数要求，可按时组织活动';
  return confirmTime ? `${state}，需提前 ${confirmTime} 分钟确认` : state;
}

/** Both are 0 where there is nothing to show. `tenths` is the price in tenths of the guide price: 8.3 for "8.3折". */
export function reductionOf({ price, guidePrice }: GroupPlayDetail) {
  if (price <= 0 || guidePrice <= price) return { formerPrice: 0, tenths: 0 };
  const tenths = Math.round((price * 100) / guidePrice) / 10;
  return { formerPrice: guidePrice, tenths: tenths < 9.5 ? tenths : 0 };
}

const spanText = (times: string[]) => (times.length > 1 ? `${times[0]}-${times.at(-1)}` : '');

export function durationText({ times }: GroupPlayDetail): string {
  const minutesOf = (clock = '') => hhmmToMin(clock) ?? parseInt(clock, 10) * 60;
  return minutesOf(times.at(-1)) > minutesOf(times[0]) ? spanText(times) : '';
}

export function waitlistText({ isAlternate, alternateCount }: GroupPlayDetail): string {
  if (!isAlternate) return '不支持';
  return alternateCount > 0 ? `支持（已候补${alternateCount}人）` : '支持';
}

/** The list that led here fills in what the play's own record lacks. */
export const storePlayFace = (play: GroupPlayDetail, listed: Partial<GroupPlayListing> = {}) => ({
  title: play.name || listed.title || '球局',
  cover: play.coverImage || listed.coverImage || undefined,
  when: `${play.date} ${spanText(play.times) || (listed.startTime ?? '').slice(11)}`.trim(),
  sport: listed.sportType || play.typeName,
  storeName: play.stadiumName || listed.venueName || '',
});

/** 0 when it is unknown. */
const playStartMs = ({ date, times }: GroupPlayDetail) => courseStartAtMs(date, times[0] ?? '');

/** The same as the start when it is unknown. */
export const playEndMs = (play: GroupPlayDetail) =>
  Math.max(playStartMs(play), courseStartAtMs(play.date, play.times.at(-1) ?? ''));

export const awaitsPayment = ({ myOrder }: Partial<Pick<GroupPlayDetail, 'myOrder'>>) =>
  myOrder?.status === ORDER.unpaid;

/** Why nobody can join any more; empty while it lies ahead. */
export function storePlayClosed(play: GroupPlayDetail, now: number): string {
  if (isCalledOff(play)) return '已取消';
  const startMs = playStartMs(play);
  if (startMs === 0 || startMs > now) return '';
  const endMs = playEndMs(play);
  return endMs > startMs && endMs <= now ? '已结束' : '已开始';
}

export function storePlayButton(
  play: GroupPlayDetail,
  now: number,
): {
  label: string;
  action?: 'pay' | 'view' | 'book' | 'wait';
} {
  if (awaitsPayment(play)) return { label: '继续支付', action: 'pay' };
  if (play.myOrder) return { label: '查看订单', action: 'view' };
  const closed = storePlayClosed(play, now);
  if (closed) return { label: closed };
  if (placesLeft(play) > 0) return { label: '报名加入', action: 'book' };
  return play.isAlternate ? { label: '加入候补', action: 'wait' } : { label: '已满员' };
}
