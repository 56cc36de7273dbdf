// The plays that a member can join: those of the stores, and those that members run themselves.

import { clockIn } from '@/lib/format/time';
import { getGroupPlayDetail, searchGroupPlays } from '@/lib/groupplay/api';
import { genderText, levelText } from '@/lib/groupplay/labels';
import { isOwnPlay } from '@/lib/groupplay/rules';
import type { GroupPlaySearchQuery, UserGroupPlay } from '@/lib/groupplay/types';
import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { missingPlayers } from '@/lib/match/cards';
import { ORDER } from '@/lib/orders/types';
import type { Raw } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';
import type { SearchArea } from '@/lib/venue/types';

import { canJoin, kmTo, playWords } from './cardWords';
import { readSearch, type Search } from './readSearch';
import { choice, dearerInOrder, endsBy, findOnDays, openFirst, varied, withoutRefused } from './results';
import * as say from './summaries';
import type { FoundCards, PlayListing } from './types';
import { nothingFound, otherTimes } from './wayOut';

type Query = GroupPlaySearchQuery & { priceMax?: number; days?: string[] };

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

/** A play that a member runs, as those of the stores are listed. */
function asListing(play: UserGroupPlay, area: SearchArea): PlayListing {
  const isOwn = isOwnPlay(play) || play.viewerPaymentRequired;
  const status = play.viewerPaymentRequired ? ORDER.unpaid : ORDER.paid;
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
    tags: [
      '球友自建',
      play.genderPreference ? genderText(play.genderPreference) : '',
      levelText(play.levelMin, play.levelMax),
      ...play.tags,
    ].filter(Boolean),
    myOrder: isOwn ? { orderId: play.viewerPlatformOrderId, status } : null,
    byMember: play,
  };
}

/** That search knows no hours. One that has places, but none for this member, is left out. */
async function searchMemberPlays(query: Query): Promise<PlayListing[]> {
  const { cityCode, sportTypeId, date, days, timeStart = '' } = query;
  const found = await findOnDays(
    listUserGroupPlays,
    { cityCode, sportTypeId, date, days },
    ({ startAt }) => startAt,
  );
  return found
    .filter(({ startAt }) => timeStart <= clockIn(startAt))
    .map((play) => asListing(play, query))
    .filter((play) => play.byMember?.canJoin || !canJoin(play));
}

async function searchPlays(query: Query): Promise<{ items: PlayListing[] }> {
  const [byStores, byMembers] = await Promise.all([
    findOnDays(searchGroupPlays, query, ({ startTime }) => startTime),
    searchMemberPlays(query),
  ]);
  const all =
    byMembers.length > 0
      ? [...byStores, ...byMembers].sort((a, b) => a.startTime.localeCompare(b.startTime))
      : byStores;
  return {
    items: all.filter((play) => play.fee <= (query.priceMax || Infinity) && endsBy(query.timeEnd, play)),
  };
}

/** They come by time, which stays the order where no place is named. */
const nearestFirst = (plays: readonly PlayListing[], { place }: Search) =>
  place ? [...plays].sort((a, b) => a.distance - b.distance) : plays;

export async function findGroupPlays(args: Raw): Promise<FoundCards> {
  const search = await readSearch({ ...args, keyword: undefined, takesDays: true });
  const { priceMax } = search.query;
  // Who comes with others needs more than one place.
  const needed = search.isParty ? Math.max(search.people, 2) : 1;
  const isTaken = (play: PlayListing) => !canJoin(play) || missingPlayers(play) < needed;
  const affordable = (await searchPlays(search.query)).items;
  const isDear = affordable.length === 0 && priceMax > 0;
  const listed = nearestFirst(
    isDear ? (await searchPlays({ ...search.query, priceMax: 0 })).items : affordable,
    search,
  );
  const inOrder = isDear ? dearerInOrder(listed, ({ fee }) => fee, search) : listed;
  const isOther = ({ title, tags }: PlayListing) => search.isSingles && !`${title}${tags}`.includes('单打');
  const wanted = withoutRefused(
    inOrder,
    search,
    ({ title, venueName }) => title + venueName,
    ({ startTime }) => startTime,
  );
  const plays = openFirst(openFirst(wanted, isOther), isTaken);
  const found = openFirst(
    varied(plays, ({ stadiumId, title }) => `${stadiumId} ${title}`),
    isTaken,
  );
  if (found.length === 0) {
    const { cityCode, sportTypeId, lat, lon } = search.query;
    const { items } = await searchPlays({ cityCode, sportTypeId, lat, lon });
    const isNowhere = items.length === 0 && sportTypeId;
    const others = isNowhere ? (await searchPlays({ cityCode, lat, lon })).items : [];
    const played = [...new Set(others.map(({ sportType }) => sportType))];
    const [last = ''] = items
      .filter(({ byMember }) => !byMember)
      .map(({ startTime }) => startTime.slice(0, 10))
      .sort()
      .slice(-1);
    const { date = '' } = search.query;
    const nothing = await nothingFound(
      '球局',
      search,
      () => otherTimes((play) => ({ ...playWords(play), isTaken: isTaken(play) }), search, searchPlays),
      isNowhere ? say.noPlays(search.cityName, sportName(sportTypeId), played) : '',
    );
    return last && date > last
      ? { ...nothing, summary: `${say.playsNotPublished(date)}\n${nothing.summary}` }
      : nothing;
  }
  const chosen = choice(found, ({ fee }) => fee);
  const shown = nearestFirst(chosen, search);
  const details = await Promise.all(
    shown.map(({ id, stadiumId, byMember }) =>
      byMember ? null : getGroupPlayDetail(id, stadiumId).catch(() => null),
    ),
  );
  const known = shown.map((play, index) => ({ ...play, myOrder: play.myOrder ?? details[index]?.myOrder }));
  const detailOf = new Map(known.map((play, index) => [play, details[index] ?? undefined]));
  const items = openFirst(known, isTaken);
  const open = [...items, ...found.filter((play) => !shown.includes(play))].filter(canJoin).length;
  const remark =
    (search.isParty ? say.ONE_EACH : '') +
    (open > 0 && items.every(isTaken) ? say.tooFewPlaces(needed) : '') +
    (items.every(isOther) ? say.NO_SINGLES : '') +
    (search.asksOfOwn ? say.NOT_OWN : '') +
    (search.wantsRegular ? say.NO_REGULARS : '') +
    (isDear ? say.tooDear(search.priceText) : '') +
    (items.some(({ myOrder }) => myOrder?.status === ORDER.unpaid) ? say.UNPAID_PLAY : '') +
    (open > 0 || items.some(({ myOrder }) => myOrder?.status === ORDER.unpaid)
      ? ''
      : say.noneToJoin(details.some((detail) => detail?.isAlternate)));
  const words = items.map((play) => playWords(play, detailOf.get(play)));
  return {
    group: { kind: 'groups', items },
    ...say.found('个可加入的球局，前几个', open, words, search, remark, say.PLAY_STEPS),
  };
}
