// What the result cards say, and where they lead.

import { COURT_DAYS } from '@/lib/booking/days';
import type { CoachSlot } from '@/lib/booking/types';
import type { CoachListing } from '@/lib/coach/types';
import { lessonPrice } from '@/lib/course/labels';
import type { CampusSession, CourseListing } from '@/lib/course/types';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { addDays, daysUntil, localDay, parseDay, timeSpanText } from '@/lib/format/time';
import type { GroupPlayListing, UserGroupPlay } from '@/lib/groupplay/types';
import type { AvailableSlot, AvailableSpaceVenue, Venue } from '@/lib/venue/types';

import { clockRange, courseDateLabel, foldTimeRange, playTimeRange } from './dates';

/** A further session under a card. */
export interface FoldRow {
  id: number;
  /** Stands over the row; only the first row of a day has one. */
  heading?: string;
  time: string;
  title: string;
  coach?: { name: string; avatar: string };
  count?: string;
  /** Dims the count. */
  full?: boolean;
  price: string;
}

export type PlayFoldRow = Required<Omit<FoldRow, 'heading' | 'coach'>>;

function dayHeading(sessions: readonly { date: string }[], index: number, today: Date): string | undefined {
  const date = sessions[index]?.date ?? '';
  return date === sessions[index - 1]?.date ? undefined : courseDateLabel(date, today) || date;
}

export const firstSlotOf = (venue: Venue | AvailableSpaceVenue) =>
  'availableSlots' in venue ? venue.availableSlots[0] : undefined;

/** It takes no orders online. */
export const isOffline = (venue: Venue | AvailableSpaceVenue) =>
  'isAuthorized' in venue && !venue.isAuthorized;

export const slotHours = (slot: AvailableSlot) => clockRange(slot.startTime || slot.time, slot.endTime);

export function venueSlotLine(venue: Venue | AvailableSpaceVenue): string {
  const slot = firstSlotOf(venue);
  if (slot) return `${slot.spaceName || '可订场地'} ${slotHours(slot)}`;
  const courts = 'availableSpaceCount' in venue ? venue.availableSpaceCount : 0;
  return courts ? `可订 ${courts} 片场地` : '';
}

/** The venue's court grid, with whatever `choice` preselects. */
export const courtGridHref = (
  venue: Pick<Venue, 'stadiumId' | 'name'>,
  choice: Record<string, string> = {},
) => ({
  pathname: '/venue/book',
  params: { id: String(venue.stadiumId), tab: 'space', ...choice },
});

/**
 * The grid with the venue's first free slot chosen, on the slot's own day: `dateIndex` is out of date on a card that
 * was kept overnight. Undefined when the grid does not show that day.
 */
export function firstSlotHref(venue: Venue | AvailableSpaceVenue, dateIndex: number, now: Date) {
  const slot = firstSlotOf(venue);
  if (!slot) return undefined;
  const day = parseDay(slot.date);
  const index = day ? daysUntil(day, now) : dateIndex;
  if (index < 0 || index >= COURT_DAYS) return undefined;
  return courtGridHref(venue, {
    date: localDay(addDays(now, index)),
    pre: slotHours(slot),
    preSpace: (slot.spaceIds ?? [slot.spaceId]).join(','),
  });
}

/** A row's id is its slot's position: slots have no id that is sure to be unique. */
export const slotRows = (slots: readonly AvailableSlot[], today: Date): FoldRow[] =>
  slots.map((slot, index) => ({
    id: index,
    heading: dayHeading(slots, index, today),
    time: slotHours(slot),
    title: slot.spaceName,
    price: yuan(slot.price),
  }));

type Quota = Pick<CourseListing, 'maxQuota' | 'remainingQuota'>;

export const quotaText = ({ maxQuota, remainingQuota }: Quota) =>
  maxQuota > 0 ? `${Math.max(maxQuota - remainingQuota, 0)}/${maxQuota}` : `余${remainingQuota}`;

export const isSoldOut = ({ remainingQuota }: Quota) => remainingQuota <= 0;

/** `hidden` counts the lessons of the campus that did not come with the record. */
export function campusOverview(course: CourseListing) {
  const { campusSessions, campusCourseCount, scheduleId } = course;
  const total = course.campusSessionTotal || campusSessions.length;
  return {
    summary: joined([
      campusCourseCount > 0 && `${campusCourseCount} 门课可约`,
      total > 0 && `${total} 个时段`,
    ]),
    others: campusSessions.filter((session) => session.scheduleId !== scheduleId),
    hidden: Math.max(total - campusSessions.length, 0),
  };
}

export const lessonRows = (sessions: readonly CampusSession[], today: Date): FoldRow[] =>
  sessions.map((session, index) => ({
    id: session.scheduleId,
    heading: dayHeading(sessions, index, today),
    time: clockRange(session.startTime, session.endTime),
    title: session.name,
    coach: session.coachName ? { name: session.coachName, avatar: session.coachAvatar } : undefined,
    count: quotaText(session),
    price: lessonPrice(session.price),
  }));

/** Another lesson of the campus as a listing of its own. Store and cover stay the featured one's. */
export function campusListing(featured: CourseListing, scheduleId: number): CourseListing {
  const session = featured.campusSessions.find((each) => each.scheduleId === scheduleId);
  if (!session) return featured;
  const { courseId: _course, ...lesson } = session;
  return { ...featured, ...lesson, sportType: session.sportType || featured.sportType };
}

export const playFeeText = (fee: number) => (fee > 0 ? yuan(fee) : 'AA');

export const missingPlayers = (play: GroupPlayListing) => Math.max(play.maxCount - play.currentCount, 0);

/** The club, or else an organiser who is not just the venue again. */
export const playHostName = ({ clubName, organizerName, venueName }: GroupPlayListing) =>
  clubName || (organizerName === venueName ? '' : organizerName);

export const otherPlayRows = (play: GroupPlayListing): PlayFoldRow[] =>
  play.venueSessions
    .filter(({ id }) => id !== play.id)
    .map(({ id, title, startTime, endTime, currentCount, maxCount, fee }) => ({
      id,
      time: playTimeRange(startTime, endTime),
      title,
      count: `${currentCount}/${maxCount}`,
      price: playFeeText(fee),
      full: maxCount > 0 && currentCount >= maxCount,
    }));

export const creatorPlayRows = (play: UserGroupPlay): PlayFoldRow[] =>
  play.creatorSessions
    .filter(({ id }) => id !== play.id)
    .map((session) => ({
      id: session.id,
      time: foldTimeRange(session.startAt, session.endAt),
      title: session.locationName || session.title,
      count: `${session.currentPlayers}/${session.maxPlayers}`,
      price: session.feeMode === 'free' && !session.feeCent ? '免费' : yuan(session.feeCent),
      full: !session.canJoin,
    }));

const TIMES_NAMED = 3;

/** The first few, and whether there are more. */
export const firstOf = (times: string[], count = TIMES_NAMED) =>
  times.slice(0, count).join('、') + (times.length > count ? ' 等' : '');

/** `slots` are of one day. */
export const coachHours = (slots: readonly CoachSlot[], today: Date, count?: number) =>
  slots[0]
    ? `${courseDateLabel(slots[0].date, today)} 有空：${firstOf(
        slots.map(({ startMin, endMin }) => timeSpanText(startMin, endMin)),
        count,
      )}`
    : '';

export const coachFacts = ({ age, heightCm, servedCount }: CoachListing) =>
  joined([age > 0 && `${age}岁`, heightCm > 0 && `${heightCm}cm`, `已服务 ${servedCount}`]);
