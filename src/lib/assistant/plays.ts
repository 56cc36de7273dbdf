// The plays that a member can join: those of the stores, and those that members run themselves.

import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { clockIn } from '@/lib/format/time';
import { getGroupPlayDetail, searchGroupPlays } from '@/lib/groupplay/api';
import { feeText, genderText, levelText } from '@/lib/groupplay/labels';
import { isOwnPlay } from '@/lib/groupplay/rules';
import { awaitsPayment } from '@/lib/groupplay/storePlay';
import type { GroupPlayDetail, UserGroupPlay } from '@/lib/groupplay/types';
import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { serverDate } from '@/lib/http/serverClock';
import { missingPlayers, playFeeText } from '@/lib/match/cards';
import { courseDateLabel, playTimeRange } from '@/lib/match/dates';
import { ORDER } from '@/lib/orders/types';
import type { SearchArea } from '@/lib/venue/types';

import type { Search } from './readSearch';
import {
  atOtherTimes,
  CARDS,
  findAll,
  firstFound,
  nearestFirst,
  openFirst,
  theirs,
  withCheapest,
  withinPrice,
} from './results';
import type { Found, PlayListing } from './types';
import { kmTo } from './venueWords';

const DESCRIPTION = 80;

/**
 * Fills the store fields for which a member's play has no value. As all such plays share the
 * stadiumId 0, `varied` tells them apart by title alone.
 */
const NO_STORE = {
  stadiumId: 0,
  coverImage: '',
  organizerName: '',
  organizerAvatar: '',
  clubName: '',
  clubLogo: '',
  venueSessions: [],
  venueSessionTotal: 0,
};

/** A member's play, in the form in which stores' plays are listed. */
function asListing(play: UserGroupPlay, area: SearchArea): PlayListing {
  const status = play.viewerPaymentRequired ? ORDER.unpaid : ORDER.paid;
  // A play that still waits for the viewer's payment counts as their own too. It then gets a
  // `myOrder`, which makes `canJoin` false and lets `placesText` say that payment is due.
  const isOwn = isOwnPlay(play) || play.viewerPaymentRequired;
  // The upper limit is the sum of those who are in and those still missing: 6 players and 2
  // missing give 8. The fee is 0 for a free play, otherwise the amount due on joining, or
  // `feeCent` where that amount is 0 or absent.
  return {
    ...NO_STORE,
    id: play.id,
    title: play.title,
    sportType: play.sportName,
    venueName: play.locationName,
    startTime: play.startAt,
    endTime: play.endAt,
    distance: kmTo(play, area),
    minCount: play.minPlayers,
    maxCount: play.currentPlayers + play.missingCount,
    currentCount: play.currentPlayers,
    fee: play.feeMode === 'free' ? 0 : play.joinPayAmountCent || play.feeCent,
    tags: [genderText(play.genderPreference), levelText(play.levelMin, play.levelMax), ...play.tags],
    myOrder: isOwn ? { orderId: play.viewerPlatformOrderId, status } : null,
    byMember: play,
  };
}

/**
 * A play is open only if the member has no order for it and places are left. Elsewhere "taken"
 * means the opposite, so it covers both full plays and those already joined.
 */
const canJoin = (play: PlayListing) => !play.myOrder && missingPlayers(play) > 0;

/**
 * Merges stores' and members' plays into one list. Neither request filters by keyword: it is
 * blanked for the stores and not passed on for the members.
 */
async function find(search: Search): Promise<PlayListing[]> {
  const { cityCode, sportTypeId, days, timeStart, timeEnd } = search;
  const [byStores, byMembers] = await Promise.all([
    findAll(searchGroupPlays, { ...search, keyword: '' }),
    // This search has no filter for hours.
    findAll(listUserGroupPlays, { cityCode, sportTypeId, days }),
  ]);
  // Clock times are compared as text, which needs two-digit hours. With a start of "18:00" and no
  // end, a play from 19:00 to 21:00 passes, since "21:00" is not above "24:00". An empty start
  // lets any hour through.
  const isInTime = ({ startAt, endAt }: UserGroupPlay) =>
    timeStart <= clockIn(startAt) && clockIn(endAt) <= (timeEnd || '24:00');
  const own = byMembers
    .filter(isInTime)
    .map((play) => asListing(play, search))
    // Leaves out plays that have places, but none that this member may take.
    .filter((play) => play.byMember?.canJoin || !canJoin(play));
  // The two sources arrive one after the other, so they are put in order of start before
  // `nearestFirst` gets them.
  const all = [...byStores, ...own].sort((a, b) => a.startTime.localeCompare(b.startTime));
  return nearestFirst(all, search, ({ distance }) => distance);
}

/** Plays with a new name come first, or a daily event would take all the room. */
function varied(plays: readonly PlayListing[]): PlayListing[] {
  const names = plays.map(({ stadiumId, title }) => `${stadiumId} ${title}`);
  // A play is a repeat if its name first occurs at an earlier index. For the names A, A, B only
  // the second A is marked, as 0 < 1. The lookup goes by identity, so it needs the very objects of
  // `plays`.
  return openFirst(plays, (play) => names.indexOf(`${play.stadiumId} ${play.title}`) < plays.indexOf(play));
}

function placesText(play: PlayListing, detail: GroupPlayDetail | null): string {
  const missing = missingPlayers(play);
  const places = missing > 0 ? `缺 ${missing} 人` : '已满员';
  if (play.myOrder) return `${awaitsPayment(play) ? '用户下了单，还没付款' : '用户已报名'}，${places}`;
  // Without a detail nothing is said about a waiting list. That is so for members' plays and where
  // the request for the detail failed.
  if (missing > 0 || !detail) return places;
  return `${places}，${detail.isAlternate ? '点开可以「加入候补」' : '不能候补'}`;
}

function minimumText({ minCount, currentCount }: PlayListing): string {
  // With a minimum of 4, three players give this warning; the fourth makes it empty.
  return minCount > currentCount ? `满 ${minCount} 人开场，到时不够就取消、退钱` : '';
}

/**
 * A store's address and description come from its detail. Members' plays have none, so theirs are
 * read from `byMember`.
 */
const inWords = (play: PlayListing, detail: GroupPlayDetail | null) =>
  joined([
    theirs(play.title),
    play.byMember && (play.byMember.isCreator ? '用户自己发起' : '球友自建'),
    joined([courseDateLabel(play.startTime, serverDate()), playTimeRange(play.startTime, play.endTime)], ' '),
    distanceText(play.distance),
    theirs(joined([play.venueName, detail?.address ?? play.byMember?.address], '，')),
    theirs(play.tags.join('、')),
    placesText(play, detail),
    minimumText(play),
    `报名费 ${play.byMember ? feeText(play.byMember) : playFeeText(play.fee)}`,
    theirs(detail?.des ?? play.byMember?.description, DESCRIPTION),
  ]);

/**
 * Picks plays in two rounds, because a store's detail can reveal an order that its listing lacks.
 * Returns null if no play is left after the price filter.
 */
export async function findPlays(search: Search): Promise<Found | null> {
  const found = await firstFound(atOtherTimes(search, find));
  const { items: plays, notes } = withinPrice(found, search, ({ fee }) => fee);
  if (plays.length === 0) return null;

  const isTaken = (play: PlayListing) => !canJoin(play);
  // Twice as many as will be shown are kept, so that others can move up when some turn out to be
  // joined already.
  const likely = withCheapest(openFirst(varied(plays), isTaken), ({ fee }) => fee, 2 * CARDS);
  const described = await Promise.all(
    likely.map(async (play) => {
      // Members' plays need no further request. If a store's detail fails, the play stays and is
      // described from its listing.
      const detail = play.byMember
        ? null
        : await getGroupPlayDetail(play.id, play.stadiumId).catch(() => null);
      return { detail, play: { ...play, myOrder: play.myOrder ?? detail?.myOrder } };
    }),
  );
  // Only now the member's own are known, which leave their room to others.
  const shown = withCheapest(
    openFirst(described, ({ play }) => isTaken(play)),
    ({ play }) => (isTaken(play) ? 0 : play.fee),
  );
  const inOrder = nearestFirst(
    shown,
    search,
    ({ play }) => play.distance,
    ({ play }) => isTaken(play),
  );
  // Items and card texts are both made from `inOrder`, so the text at an index describes the card
  // at that index.
  const items = inOrder.map(({ play }) => play);
  // The summary counts all plays that `withinPrice` returned, which can be more than the cards
  // shown.
  return {
    group: { kind: 'groups', items },
    summary: `找到 ${plays.length} 个球局`,
    notes: [...notes, items.every(isTaken) ? '这些球局都满员或已经报过名了' : ''],
    cards: inOrder.map(({ play, detail }) => inWords(play, detail)),
  };
}
