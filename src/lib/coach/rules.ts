import type { CoachSlot } from '@/lib/booking/types';
import { rating } from '@/lib/format/display';
import { formatNumber, sumOf } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { dayAndWeekday, hoursText, minToHHMM } from '@/lib/format/time';

import type { CoachDetail, CoachListing } from './types';

/** How many days of a coach's hours are on offer, from today on. */
export const COACH_DAYS = 14;

const FREE = 0;

/** The texts of a coach's page, from what the card handed over, and from the detail once it has loaded. */
export function coachView(listed: Partial<CoachListing>, detail: CoachDetail | null) {
  const known = detail ?? listed;
  const age = detail?.age || listed.age;
  const height = detail?.heightCm || listed.heightCm;
  return {
    name: detail?.nickname || listed.nickname || '教练',
    avatar: detail?.avatar || listed.avatar,
    level: detail?.levelLabel || listed.levelLabel,
    facts: joined([
      age && `${age}岁`,
      height && `${height}cm`,
      detail?.playYears && `球龄${detail.playYears}年`,
    ]),
    stats: [
      { label: '评分', value: rating(detail?.avgRating || listed.avgRating) },
      { label: '已服务', value: String(known.servedCount ?? 0) },
      { label: '接单率', value: detail?.acceptRate ? `${Math.round(detail.acceptRate)}%` : '-' },
      { label: '评价数', value: String(known.ratingCount ?? 0) },
    ],
    skills: known.skillTags ?? [],
    teachingStyles: known.teachingStyles ?? [],
    placeName: detail?.serviceLocationName || listed.serviceLocationName,
    pricePerHour: known.pricePerHour ?? 0,
  };
}

export const coachBlurb = ({ selfIntro, levelLabel, playYears, skillTags }: CoachDetail) =>
  selfIntro.trim() ||
  joined([levelLabel, playYears && `球龄 ${playYears} 年`, skillTags[0]]) ||
  '点击查看教练主页';

export const freeSlots = (slots: readonly CoachSlot[]) => slots.filter(({ status }) => status === FREE);

/** The days in calendar order, each with its slots as they came. */
export const slotsByDay = (slots: readonly CoachSlot[]) =>
  [...new Set(slots.map(({ date }) => date))]
    .sort()
    .map((date) => ({ date, slots: slots.filter((slot) => slot.date === date) }));

/** One slot, or several that follow on each other. */
export interface CoachRun extends CoachSlot {
  slotIds?: number[];
}

/** Every start from which the coach is free for that long. */
export const runsOf = (slots: readonly CoachSlot[], minutes: number): CoachRun[] =>
  slots.flatMap((first) => {
    const run = [first];
    for (let last = first; last.endMin - first.startMin < minutes;) {
      const next = slots.find(({ date, startMin }) => date === first.date && startMin === last.endMin);
      if (!next) return [];
      run.push(next);
      last = next;
    }
    return run.length > 1
      ? { ...first, endMin: run.at(-1)?.endMin ?? first.endMin, slotIds: run.map(({ slotId }) => slotId) }
      : first;
  });

/** "12月31日 周四 18:00-20:00", a line for each day. */
export const slotsText = (slots: readonly CoachSlot[]) =>
  slotsByDay(slots)
    .map((day) => {
      const spans = day.slots.map(
        ({ startMin, endMin }) => [minToHHMM(startMin), minToHHMM(endMin)] as const,
      );
      return `${dayAndWeekday(day.date)} ${hoursText(spans)}`;
    })
    .join('\n');

/** A slot costs one hourly price, however long it is. */
export const totalOf = (slots: readonly CoachSlot[]) => sumOf(slots, (slot) => slot.pricePerHour);

export const slotPriceText = (slot: CoachSlot) => `¥${formatNumber(Math.round(slot.pricePerHour / 100))}`;
