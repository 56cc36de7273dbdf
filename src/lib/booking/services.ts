// What a venue offers on a day beside its courts.

import type { CourseListing } from '@/lib/course/types';
import { yuan } from '@/lib/format/money';
import { minToHHMM } from '@/lib/format/time';
import type { GroupPlayListing } from '@/lib/groupplay/types';
import type { ServiceTab } from '@/lib/venue/rules';

import { hasPassed, type Clock } from './days';
import type { ScheduleListItem, StadiumPlayItem } from './types';

/** The tabs that a venue offers, in the order in which they are shown. */
export type BookableServices = readonly ServiceTab[];

export const ALL_SERVICES: BookableServices = ['space', 'course', 'play'];

const TAB_LABELS = { space: '场地预约', course: '课程预约', play: '球局预约' };

export const offeredTabs = (services: BookableServices) =>
  services.map((value) => ({ value, label: TAB_LABELS[value] }));

export const openingTab = (services: BookableServices, asked?: string): ServiceTab =>
  services.find((tab) => tab === asked) ?? services[0] ?? 'space';

const ENDED_STATUSES = [2, 3];
const OPEN = 0;
const FULL = 1;
const ENDED = 2;

export function coursePriority(lesson: ScheduleListItem, clock: Clock): number {
  const { status, date, endMin, useCount, totalCount } = lesson;
  if (ENDED_STATUSES.includes(status) || (endMin > 0 && hasPassed(date, endMin, clock))) return ENDED;
  return totalCount > 0 && useCount >= totalCount ? FULL : OPEN;
}

export const rankLessons = (lessons: readonly ScheduleListItem[], clock: Clock) =>
  [...lessons].sort((a, b) => coursePriority(a, clock) - coursePriority(b, clock) || a.startMin - b.startMin);

export interface SignUpState {
  text: string;
  kind: 'open' | 'waitlist' | 'closed';
}

const SIGN_UP: SignUpState = { text: '报名', kind: 'open' };
const NO_PLACE: SignUpState = { text: '已满', kind: 'closed' };

export function lessonState(lesson: ScheduleListItem, clock: Clock): SignUpState {
  const priority = coursePriority(lesson, clock);
  if (priority === ENDED) return { text: '已结束', kind: 'closed' };
  if (priority === OPEN) return SIGN_UP;
  return lesson.isAlternate ? { text: '候补', kind: 'waitlist' } : NO_PLACE;
}

export const lessonCountText = ({ useCount, totalCount }: ScheduleListItem) =>
  totalCount ? `已报 ${Math.min(useCount, totalCount)}/${totalCount} 人` : '';

export const playState = (play: StadiumPlayItem) => (play.useCount < play.maxCount ? SIGN_UP : NO_PLACE);

export const playCountText = ({ useCount, maxCount }: StadiumPlayItem) =>
  `${useCount}/${maxCount} 人 ${useCount < maxCount ? `· 缺${maxCount - useCount}` : '· 已满'}`;

export const playPrice = (cents: number) => (cents === 0 ? 'AA' : yuan(cents));

export interface BookedVenue {
  id: number;
  name: string;
}

export const lessonHandoff = (lesson: ScheduleListItem, venue: BookedVenue): Partial<CourseListing> => ({
  scheduleId: lesson.scheduleId,
  stadiumId: venue.id,
  name: lesson.name,
  coverImage: '',
  sportType: '',
  coachName: lesson.coachName,
  coachAvatar: lesson.coachAvatar,
  date: lesson.date,
  startTime: minToHHMM(lesson.startMin),
  endTime: minToHHMM(lesson.endMin),
  stadiumName: venue.name,
  price: lesson.price,
  maxQuota: lesson.totalCount,
  remainingQuota: Math.max(lesson.totalCount - lesson.useCount, 0),
});

export const playHandoff = (play: StadiumPlayItem, venue: BookedVenue): Partial<GroupPlayListing> => ({
  id: play.playId,
  stadiumId: venue.id,
  title: play.name,
  sportType: '',
  startTime: `${play.date} ${minToHHMM(play.startMin)}`,
  endTime: minToHHMM(play.endMin),
  venueName: venue.name,
  coverImage: '',
  distance: 0,
  currentCount: play.useCount,
  maxCount: play.maxCount,
  minCount: 0,
  organizerName: '',
  organizerAvatar: '',
  fee: play.price,
  tags: [],
});
