// The result cards in words: the model sees none of what the member sees.

import { cancelTerms, noticePreview } from '@/lib/booking/notice';
import { mostCells } from '@/lib/booking/selection';
import type { CoachSlot, SpaceResourceGrid } from '@/lib/booking/types';
import type { CardOfferItem, CardTypeOffer } from '@/lib/cards/types';
import type { CoachListing } from '@/lib/coach/types';
import { agesIn } from '@/lib/course/ages';
import { lessonPrice } from '@/lib/course/labels';
import type { CampusSession, CourseListing, CourseOrder, ScheduleDetail } from '@/lib/course/types';
import { yuan } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { compact, joined } from '@/lib/format/text';
import { chinaMoment, clockIn, clockMinutes, minToHHMM, timeSpanText } from '@/lib/format/time';
import { feeText } from '@/lib/groupplay/labels';
import { awaitsPayment } from '@/lib/groupplay/storePlay';
import type { GroupPlayDetail, GroupPlayListing } from '@/lib/groupplay/types';
import { haversineKm } from '@/lib/location/coordinates';
import {
  coachHours,
  firstOf,
  firstSlotOf,
  isSoldOut,
  missingPlayers,
  playFeeText,
  slotHours,
} from '@/lib/match/cards';
import { clockRange, courseDateLabel, playTimeRange } from '@/lib/match/dates';
import { ORDER } from '@/lib/orders/types';
import { indoorText } from '@/lib/venue/rules';
import type { AvailableSlot, AvailableSpaceVenue, SearchArea, StadiumDetail, Venue } from '@/lib/venue/types';

import { courtsFreeFor, otherKindsFreeFor } from './courtRuns';
import { namesAdults, namesChildren } from './names';
import type { Search } from './readSearch';
import type { PlayListing } from './types';

export interface CardWords {
  name: string;
  /** What follows the name where only the first few are named. */
  brief: string;
  /** 0 when it is not known. */
  km: number;
  facts: string[];
  /** In cents, 0 when it is not known. */
  price: number;
  priceUnit?: string;
  /** "HH:MM" */
  start?: string;
  /** Its day and hours. */
  when?: string;
  /** Not for the age that was named. */
  isForOthers?: boolean;
  /** Nothing to be had: full, the member's already, or not sold online. */
  isTaken?: boolean;
}

export const NOT_SOLD = '不能在线预订';

const JOINED = '用户已报名';

const ADULT = 18;
const LESSONS_NAMED = 7;
const COURTS_NAMED = 8;
const INTRODUCTION_LENGTH = 40;
const DESCRIPTION_LENGTH = 150;

const LENGTHS: Record<number, string> = { 60: '每小时', 120: '两小时共', 180: '三小时共', 240: '四小时共' };

export const minutesOf = ({ startTime, endTime }: AvailableSlot) =>
  clockMinutes(endTime) - clockMinutes(startTime);

const courtsIn = ({ spaceIds }: AvailableSlot) => spaceIds?.length ?? 1;

/** Of one court. */
export const hourlyPrice = (slot: AvailableSlot) =>
  (slot.price * 60) / (minutesOf(slot) || 60) / courtsIn(slot);

function slotPrice(slot: AvailableSlot): string {
  const { price } = slot;
  const courts = courtsIn(slot);
  const length = LENGTHS[minutesOf(slot)] ?? '共';
  if (price <= 0 || courts === 1) return price > 0 ? `${length} ${yuan(price)}` : yuan(price);
  return `${courts} 片${length} ${yuan(price)}（每片 ${yuan(price / courts)}）`;
}

function courtFacts(venue: Venue | AvailableSpaceVenue, grid: SpaceResourceGrid | null): string[] {
  if (!('availableSlots' in venue)) {
    const price = venue.minPrice ? `${yuan(venue.minPrice)}起` : '';
    return [venue.isAuthorized ? '可在线预订' : NOT_SOLD, price && `场地 ${price}`];
  }
  const { availableSlots: slots, availableSpaceCount } = venue;
  if (!slots[0]) return [];
  const times = firstOf(slots.map((slot) => `${slotHours(slot)} ${slotPrice(slot)}`));
  const throughout = grid ? courtsFreeFor(grid, slots[0]) : [];
  const kinds = grid && courtsIn(slots[0]) === 1 ? otherKindsFreeFor(grid, slots[0]) : [];
  const others = kinds.map(({ name, price }) => `${name} ${yuan(price)}`).join('、');
  const courts = `${availableSpaceCount} 片场地有空`;
  return [
    `${courseDateLabel(slots[0].date)} 有空场：${times}`,
    others ? `这是「${slots[0].spaceName}」的价格；${slotHours(slots[0])} 还有：${others}` : '',
    throughout.length > 0
      ? `${slotHours(slots[0])} 整段都空的同类场地有 ${throughout.length} 片：${firstOf(throughout, COURTS_NAMED)}`
      : '',
    // Whoever has one free hour of several counts.
    throughout.length === 0 && availableSpaceCount
      ? courts + (slots.length > 1 ? '档，未必整段都空' : '')
      : '',
  ];
}

/** In milliseconds. */
export const slotStart = (slot?: AvailableSlot) =>
  slot && chinaMoment(slot.date, clockMinutes(slot.startTime));

function courtBrief(venue: Venue | AvailableSpaceVenue): string {
  const slot = firstSlotOf(venue);
  if (slot) return `(${slotPrice(slot)})`;
  return venue.minPrice ? `(${yuan(venue.minPrice)}起)` : '';
}

/** That of the card. A lower one of another hour may be for a court of another sport. */
export function courtPrice(venue: Venue | AvailableSpaceVenue): number {
  const slot = firstSlotOf(venue);
  return slot ? hourlyPrice(slot) : venue.minPrice;
}

/** 0 when either position is not known, and so never 0 for a venue at the very place. */
export function kmTo(venue: Pick<Venue, 'lat' | 'lon'>, from: SearchArea): number {
  const isKnown = from.lat && from.lon && venue.lat && venue.lon;
  return isKnown ? Math.max(haversineKm(from.lat, from.lon, venue.lat, venue.lon), 0.1) : 0;
}

function ruleFacts(grid: SpaceResourceGrid, isOnly: boolean, start?: number): string[] {
  const most = formatNumber((mostCells(grid) * grid.duration) / 60);
  return [
    most === '0' ? '' : `一单最多订 ${most} 小时，几片场地合计`,
    isOnly && grid.cancelHours > 0 ? cancelTerms(grid.cancelHours, start) : '',
    isOnly ? `开放 ${timeSpanText(grid.startMin, grid.endMin)}` : '',
    isOnly && grid.notice ? `须知：${compact(noticePreview(grid.notice), DESCRIPTION_LENGTH)}` : '',
  ];
}

const tierText = ({ name, validDays, price }: CardOfferItem) =>
  `${joined([name, validDays > 0 && name !== `${validDays} 天` && `${validDays} 天`], '/')} ${yuan(price)}`;

/** The record of a card does not say what one of its uses covers. */
const USES_NOTE =
  '（打几折、一单扣几次、哪张卡能用，这里查不到，付款页选卡时才显示：不要猜，也不要说哪张更划算）';

/** Each size at its price: who asks for ten lessons is not helped by a range. */
const offerText = ({ kind, name, items }: CardTypeOffer) =>
  `${kind}「${name}」${items.map(tierText).join('、')}`;

const offersText = (offers: readonly CardTypeOffer[]) =>
  offers.length > 0 ? `在线购卡：${offers.map(offerText).join('；')}${USES_NOTE}` : '没有在售的会员卡';

/** It takes no orders online. */
const isListed = (venue: Venue | AvailableSpaceVenue) => 'isAuthorized' in venue && !venue.isAuthorized;

/** The only one is told of at length: whether one can park there, when it closes. */
export const venueWords = (
  venue: Venue | AvailableSpaceVenue,
  from: SearchArea,
  detail: StadiumDetail | null,
  grid: SpaceResourceGrid | null,
  isOnly: boolean,
  offers?: readonly CardTypeOffer[],
): CardWords => ({
  name: venue.name,
  brief: courtBrief(venue),
  km: kmTo(venue, from),
  facts: [
    venue.address,
    venue.clubName && !venue.name.includes(venue.clubName) ? `商家 ${venue.clubName}` : '',
    detail ? indoorText(detail) : '',
    detail?.phone ? `电话 ${detail.phone}` : '',
    detail ? detail.tags.join('、') : '',
    ...courtFacts(venue, grid),
    detail?.phone === '' && isListed(venue) ? '没有留电话，只能到店问' : '',
    ...(grid ? ruleFacts(grid, isOnly, slotStart(firstSlotOf(venue))) : []),
    isOnly ? compact(detail?.description, DESCRIPTION_LENGTH) : '',
    offers ? offersText(offers) : '',
  ],
  price: courtPrice(venue),
  priceUnit: 'availableSlots' in venue ? '每小时 ' : '',
  start: firstSlotOf(venue)?.startTime,
  isTaken: isListed(venue),
});

interface FreeHours {
  /** Otherwise they are other ones than those that were asked for. */
  suits: boolean;
  /** Of the first day. */
  slots: readonly CoachSlot[];
  /** The other days that were asked for, in words. */
  later?: readonly string[];
}

function freeText(free: FreeHours | null, length: number): string {
  if (!free) return '空闲时间没有读到';
  const { suits, slots, later = [] } = free;
  const hours = [coachHours(slots), ...later].join('；');
  const lacking = length > 1 ? `这个时间没有连着 ${length} 小时的空` : '这个时间没空';
  return suits ? hours : joined([lacking, hours], '，');
}

/** `free` is there where a time was asked for; null when the coach's hours could not be read. */
export function coachWords(
  coach: CoachListing,
  free?: FreeHours | null,
  length = 1,
  about: readonly (string | undefined)[] = [],
): CardWords {
  return {
    name: coach.nickname,
    brief: `(${yuan(coach.pricePerHour)}/时)`,
    km: coach.distance,
    facts: [
      coach.serviceLocationName,
      [...coach.skillTags, ...coach.teachingStyles].join('、'),
      ...about.map((text) => compact(text, INTRODUCTION_LENGTH)),
      `${yuan(coach.pricePerHour)}/时`,
      length > 1 && coach.pricePerHour > 0
        ? `${Math.ceil(length)} 小时共 ${yuan(coach.pricePerHour * Math.ceil(length))}`
        : '',
      free === undefined ? '' : freeText(free, length),
    ],
    price: coach.pricePerHour,
    start: free?.slots[0] && minToHHMM(free.slots[0].startMin),
    isTaken: free?.suits === false,
  };
}

/** The hours once, where they are always the same; and only lessons with a place, if there are any. */
function lessonTimes(lessons: readonly CampusSession[]): string {
  const open = lessons.filter((lesson) => !isSoldOut(lesson));
  const hoursOf = (lesson: CampusSession) => clockRange(lesson.startTime, lesson.endTime);
  const hours = [...new Set(lessons.map(hoursOf))];
  const days = (open.length > 0 ? open : lessons).map((lesson) =>
    joined(
      [
        courseDateLabel(lesson.date),
        hours.length > 1 && hoursOf(lesson),
        isSoldOut(lesson) ? '已满员' : `余 ${lesson.remainingQuota} 位`,
      ],
      ' ',
    ),
  );
  return joined([hours.length === 1 && hours[0], firstOf(days, LESSONS_NAMED)], ' ');
}

/** A place that is not paid for is soon lost. */
const joinedText = (isPaid: boolean) =>
  isPaid ? JOINED : '用户下了单，还没付款：要去「我的订单」付，不付会自动取消';

/** A class with its next lessons. `orders` are the member's own. */
export const lessonWords = (
  lesson: CourseListing,
  detail?: ScheduleDetail,
  orders: readonly CourseOrder[] = [],
  { ages: wanted = [], isParty, isForAdults, isForChildren }: Partial<Search> = {},
): CardWords => {
  const ages = agesIn(detail?.introduction ?? '');
  const range = ages?.text ?? '';
  const outside = wanted.filter((age) => ages && (age < ages.from || age > ages.to));
  const isChildrens = isForAdults && (namesChildren(lesson.name) || (ages?.to ?? ADULT) < ADULT);
  const isAdults = isForChildren && namesAdults(lesson.name);
  const isOutside = isChildrens || isAdults || (outside.length > 0 && outside.length === wanted.length);
  const isLast = isParty && lesson.remainingQuota === 1;
  return {
    name: lesson.name,
    brief: `(${lessonPrice(lesson.price)})`,
    km: lesson.distanceKm,
    facts: [
      range,
      lesson.name.includes(lesson.sportType) ? '' : lesson.sportType,
      lessonTimes(lesson.campusSessions),
      joined([lesson.stadiumName, detail?.address], '，'),
      lesson.coachName && `${lesson.coachName}教练`,
      lessonPrice(lesson.price),
      compact(detail?.introduction, INTRODUCTION_LENGTH),
      outside.length > 0
        ? `⚠️ 「${lesson.name}」只收 ${range}，${outside.join('、')} 岁不合适，回复时必须说清楚`
        : '',
      isChildrens && outside.length === 0 ? `⚠️ 「${lesson.name}」是少儿班，回复时必须说清楚` : '',
      isLast ? `⚠️ 「${lesson.name}」只余 1 位，两个人报不下，回复时必须说清楚` : '',
      ...lesson.campusSessions.flatMap(({ scheduleId, date }) => {
        const order = orders.find((each) => each.scheduleId === scheduleId);
        return order ? `${courseDateLabel(date)}那节${joinedText(order.status === ORDER.paid)}` : [];
      }),
      isSoldOut(lesson) && detail?.isAlternate ? '点开可以「加入候补」，要有这家可用的会员卡' : '',
    ],
    price: lesson.price,
    start: lesson.startTime,
    when: joined([courseDateLabel(lesson.date), clockRange(lesson.startTime, lesson.endTime)], ' '),
    isForOthers: isOutside,
    isTaken: isSoldOut(lesson) || isOutside || isLast,
  };
};

function playState(play: GroupPlayListing, canWait = false): string {
  const missing = missingPlayers(play);
  const places = missing > 0 ? `缺${missing}人` : '已满员';
  if (play.myOrder) return `${joinedText(!awaitsPayment(play))}，${places}`;
  return missing > 0 ? places : `${places}，${canWait ? '点开卡片可以「加入候补」' : '不能候补'}`;
}

function minimumText({ minCount, currentCount }: GroupPlayListing, minutesBefore = 0): string {
  const until = minutesBefore > 0 ? `开场前 ${minutesBefore} 分钟` : '截止时';
  return minCount > currentCount
    ? `满 ${minCount} 人开场，还差 ${minCount - currentCount} 人，${until}还不够就自动取消、退钱`
    : '';
}

export const canJoin = (play: GroupPlayListing) => !play.myOrder && missingPlayers(play) > 0;

export function playWords(play: PlayListing, detail?: GroupPlayDetail): CardWords {
  const known = playState(play, detail?.isAlternate);
  // Whoever began it cannot leave, only call it off for all.
  const state = play.byMember?.isCreator
    ? known.replace(JOINED, '用户自己发起的（不能退出，只能整局取消）')
    : known;
  const when = joined([courseDateLabel(play.startTime), playTimeRange(play.startTime, play.endTime)], ' ');
  return {
    name: play.title,
    brief: `(${state})`,
    km: play.distance,
    when,
    facts: [
      when,
      joined([play.venueName, detail?.address], '，'),
      play.tags.join('、'),
      state,
      minimumText(play, detail?.confirmTime),
      play.byMember ? feeText(play.byMember) : playFeeText(play.fee),
      compact(detail?.des, INTRODUCTION_LENGTH),
    ],
    price: play.fee,
    start: clockIn(play.startTime),
    isTaken: !canJoin(play),
  };
}
