// Describes a venue's card in words, because the model does not see the cards.

import { cancelTerms, noticePreview } from '@/lib/booking/notice';
import { mostCells } from '@/lib/booking/selection';
import type { SpaceResourceGrid } from '@/lib/booking/types';
import type { CardTypeOffer } from '@/lib/cards/types';
import { distanceText, rating } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { chinaMoment, clockMinutes, HOUR_MS, timeSpanText } from '@/lib/format/time';
import { serverDate, serverNow } from '@/lib/http/serverClock';
import { haversineKm } from '@/lib/location/coordinates';
import { firstOf, isOffline, slotHours } from '@/lib/match/cards';
import { courseDateLabel } from '@/lib/match/dates';
import { indoorText } from '@/lib/venue/rules';
import type { AvailableSlot, AvailableSpaceVenue, SearchArea, StadiumDetail, Venue } from '@/lib/venue/types';

import { freeCourts } from './courts';
import type { Search } from './readSearch';
import { theirs } from './results';

/** Has free courts if a time was asked for. */
export type ListedVenue = Venue | AvailableSpaceVenue;

const DESCRIPTION = 150;

/** 0 if either position is unknown, and therefore never 0 for a venue at the very place. */
export function kmTo({ lat, lon }: Pick<Venue, 'lat' | 'lon'>, from: SearchArea): number {
  const isKnown = from.lat && from.lon && lat && lon;
  return isKnown ? Math.max(haversineKm(from.lat ?? 0, from.lon ?? 0, lat, lon), 0.1) : 0;
}

/** The price of one court for an hour or, with `isSum`, of everything that was asked for. */
export function slotPrice(
  { startTime, endTime, price, spaceIds }: AvailableSlot,
  { isSum }: Pick<Search, 'isSum'>,
): number {
  const hours = (clockMinutes(endTime) - clockMinutes(startTime)) / 60 || 1;
  return isSum ? price : price / hours / (spaceIds?.length ?? 1);
}

const slotText = (slot: AvailableSlot) =>
  `${slotHours(slot)} ${slot.spaceIds ? theirs(slot.spaceName) : ''}共 ${yuan(slot.price)}`;

/** The hours of each day, and the courts that are free in the first slot, which the card opens. */
function slotFacts(slots: readonly AvailableSlot[], grid: SpaceResourceGrid | null): string[] {
  const days = [...new Set(slots.map(({ date }) => date))];
  const [first] = slots;
  const courts = grid && first ? freeCourts(grid, first) : '';
  return [
    ...days.map((day) => {
      const ofDay = slots.filter(({ date }) => date === day);
      return `${courseDateLabel(day, serverDate())} 有空场：${firstOf(ofDay.map(slotText))}`;
    }),
    first && courts ? `${slotHours(first)} 整段空着的场地：${courts}` : '',
  ];
}

/** The store's rules for an order. All of them if the member asks for this venue alone. */
function ruleFacts(grid: SpaceResourceGrid, isOnly: boolean, slot?: AvailableSlot): string[] {
  const most = (mostCells(grid) * grid.duration) / 60;
  const start = slot && chinaMoment(slot.date, clockMinutes(slot.startTime));
  const isFinal = start !== undefined && start - serverNow() < grid.cancelHours * HOUR_MS;
  return [
    most > 0 ? `一单最多订 ${formatNumber(most)} 小时，几片场地合计` : '',
    grid.cancelHours > 0 && (isOnly || isFinal) ? cancelTerms(grid.cancelHours, start) : '',
    isOnly ? `开放 ${timeSpanText(grid.startMin, grid.endMin)}` : '',
    isOnly && grid.notice ? `须知${theirs(noticePreview(grid.notice), DESCRIPTION)}` : '',
  ];
}

interface VenueFacts {
  detail: StadiumDetail | null;
  grid: SpaceResourceGrid | null;
  /** The cards that it sells, if they were asked for. */
  cards: readonly CardTypeOffer[];
  isOnly: boolean;
  /** Members of a store get no trial lesson there. */
  isMember: boolean;
}

export function venueWords(venue: ListedVenue, from: SearchArea, facts: VenueFacts): string {
  const { detail, grid, cards, isOnly, isMember } = facts;
  const slots = 'availableSlots' in venue ? venue.availableSlots : [];
  return joined([
    theirs(venue.name),
    venue.clubName && `品牌${theirs(venue.clubName)}`,
    distanceText(kmTo(venue, from)),
    venue.ratingScore > 0 && `评分 ${rating(venue.ratingScore)}`,
    detail?.indoorType && `登记为${indoorText(detail)}`,
    theirs(venue.address),
    detail?.phone && `电话${theirs(detail.phone)}`,
    isOffline(venue) && '不能在线预订',
    detail?.supportEdu && !isMember && '有体验课',
    theirs(detail?.tags.join('、')),
    slots.length === 0 && venue.minPrice > 0 && `场地最便宜的时段 ${yuan(venue.minPrice)}`,
    ...slotFacts(slots, grid),
    ...(grid ? ruleFacts(grid, isOnly, slots[0]) : []),
    isOnly && theirs(detail?.description, DESCRIPTION),
    cards.length > 0 &&
      `卖会员卡：${cards.map(({ kind, minPrice }) => `${kind} ${yuan(minPrice)} 起`).join('、')}`,
  ]);
}
