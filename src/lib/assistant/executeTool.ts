import { BOOKING_DAYS } from '@/lib/booking/days';
import { searchCoaches } from '@/lib/coach/api';
import { getCommunityFeed } from '@/lib/community/api';
import { searchCourses } from '@/lib/course/api';
import { toCents, yuan } from '@/lib/format/money';
import { firstChars } from '@/lib/format/text';
import { daysUntil, parseDay } from '@/lib/format/time';
import { searchGroupPlays } from '@/lib/groupplay/api';
import { eventJson } from '@/lib/http/eventStream';
import { serverDate } from '@/lib/http/serverClock';
import { missingPlayers } from '@/lib/match/cards';
import { record, strictFlag, text, texts, trimmedText, type Raw } from '@/lib/read/fields';
import { searchAvailableSpaces, searchVenues } from '@/lib/venue/api';
import type { AvailableSpaceVenue, Venue } from '@/lib/venue/types';

import { geocodePlace } from './placeApi';
import { currentCityName, normTime, resolveCity, resolveDate, resolveSport } from './resolvers';
import * as say from './summaries';
import type { ToolResult } from './types';

const CARDS = 6;
const GENDERS: unknown[] = [undefined, '男', '女'];

const noCards = (summary: string): ToolResult => ({ group: null, summary });

/** The arguments that the searches share, and what to say about them. */
async function readSearch(args: Raw) {
  const cityName = trimmedText(args.city);
  const near = trimmedText(args.near);
  const keyword = trimmedText(args.keyword);
  const city = resolveCity(cityName);
  const place = await geocodePlace(near, cityName || currentCityName(), city.lat, city.lon);
  const { lat, lon } = place ?? city;
  return {
    query: {
      cityCode: city.cityCode,
      lat,
      lon,
      keyword,
      sportTypeId: resolveSport(trimmedText(args.sport)),
      date: resolveDate(trimmedText(args.date)),
      timeStart: normTime(trimmedText(args.time_start)),
      timeEnd: normTime(trimmedText(args.time_end)),
    },
    note: say.locationNote(near, place?.title),
    nothing: (thing: string) =>
      noCards(near ? say.nothingNear(thing, near) : say.nothingFound(thing, keyword)),
  };
}

async function recommendCoaches(args: Raw): Promise<ToolResult> {
  const { query, note, nothing } = await readSearch(args);
  const { items } = await searchCoaches({
    ...query,
    gender: Math.max(GENDERS.indexOf(args.gender), 0),
    priceMax: typeof args.price_max === 'number' ? toCents(args.price_max) : undefined,
    tags: texts(args.style_tags),
  });
  if (items.length === 0) return nothing('教练');
  const names = say.firstNames(items, (coach) => `${coach.nickname}(${yuan(coach.pricePerHour)}/时)`);
  return {
    group: { kind: 'coaches', items: items.slice(0, CARDS) },
    summary: `找到 ${items.length} 位教练，前几位：${names}${note}`,
  };
}

/** None for a day that the court grid does not reach: its hour would be chosen on another day. */
function bookingDay(date = '') {
  const day = parseDay(date);
  const dateIndex = day ? Math.max(daysUntil(day, serverDate()), 0) : 0;
  return dateIndex < BOOKING_DAYS ? { dateIndex } : undefined;
}

async function recommendVenues(args: Raw): Promise<ToolResult> {
  const { query, nothing } = await readSearch(args);
  const hasTime = Boolean(query.date ?? query.timeStart);
  const book = hasTime ? bookingDay(query.date) : undefined;

  function found(venues: (Venue | AvailableSpaceVenue)[], remark: string): ToolResult {
    const names = say.firstNames(
      venues,
      ({ name, minPrice }) => name + (minPrice ? `(${yuan(minPrice)}起)` : ''),
    );
    return {
      group: { kind: 'venues', items: venues.slice(0, CARDS), ...(book && { book }) },
      summary: `找到 ${venues.length} 个场地，前几个：${names}${remark}`,
    };
  }

  const bookable = await (hasTime
    ? searchAvailableSpaces(query)
    : searchVenues({ ...query, bookableOnly: true }));
  if (bookable.items.length > 0) return found(bookable.items, book ? say.TAP_TO_BOOK : '');

  const { items } = await searchVenues(query);
  if (items.length === 0) return nothing('场地');
  const sellsOnline = items.slice(0, CARDS).some((venue) => venue.isAuthorized);
  if (!sellsOnline) return found(items, say.NOT_ONLINE);
  return found(items, hasTime && !book ? say.notOpenYet(BOOKING_DAYS) : say.NO_FREE_COURT);
}

async function recommendCourses(args: Raw): Promise<ToolResult> {
  const { query, note, nothing } = await readSearch(args);
  const { items } = await searchCourses(query);
  if (items.length === 0) return nothing('课程');
  const names = say.firstNames(items, ({ name, price }) => `${name}(${yuan(price)})`);
  return {
    group: { kind: 'courses', items: items.slice(0, CARDS) },
    summary: `找到 ${items.length} 节课，前几节：${names}${note}`,
  };
}

async function findGroupPlays(args: Raw): Promise<ToolResult> {
  const { query, note } = await readSearch(args);
  const { items } = await searchGroupPlays({ ...query, keyword: undefined });
  if (items.length === 0) return noCards(say.nothingFound('球局'));
  const names = say.firstNames(items, (play) => `${play.title}(缺${missingPlayers(play)}人)`);
  return {
    group: { kind: 'groups', items: items.slice(0, CARDS) },
    summary: `找到 ${items.length} 个可加入的球局，前几个：${names}${note}`,
  };
}

async function findVideos(args: Raw): Promise<ToolResult> {
  const keyword = text(args.keyword).trim();
  const sport = text(args.sport).trim();
  if (!keyword) return noCards(say.nothingFound('教学内容'));
  const sportTypeId = resolveSport(sport);
  const videoOnly = strictFlag(args.video_only);
  const thing = videoOnly ? '教学视频' : '教学内容';

  const { posts } = await getCommunityFeed({ tab: 'recommend', keyword, sportTypeId, page: 1, pageSize: 20 });
  const items = posts
    .filter((post) => (!videoOnly || post.videoUrl) && (!sportTypeId || post.sportTypeId === sportTypeId))
    .slice(0, CARDS);
  if (items.length === 0) {
    return noCards(sport ? say.nothingOfSport(thing, sport, keyword) : say.nothingFound(thing, keyword));
  }
  const names = say.firstNames(items, (post) => post.title || firstChars(post.content, 18));
  return {
    group: { kind: 'posts', items },
    summary: `站内找到 ${items.length} 条${sport}${thing}（关键词：${keyword}）：${names}。已经把卡片给用户了，简单说一句就行，别复述标题。`,
  };
}

/** Arguments that are no JSON count as none. Rejects only when a search fails. */
export async function executeTool(name: string, argumentsText: string): Promise<ToolResult> {
  const args = record(eventJson(argumentsText));
  switch (name) {
    case 'recommend_coaches':
      return recommendCoaches(args);
    case 'recommend_venues':
      return recommendVenues(args);
    case 'recommend_courses':
      return recommendCourses(args);
    case 'find_group_plays':
      return findGroupPlays(args);
    case 'find_videos':
      return findVideos(args);
    case 'create_group_play':
      return {
        group: {
          kind: 'create_group',
          sport: text(args.sport),
          date: resolveDate(trimmedText(args.date)),
          start: normTime(trimmedText(args.time_start)),
        },
        summary: say.READY_TO_CREATE,
      };
    default:
      return noCards(`未知工具 ${name}`);
  }
}
