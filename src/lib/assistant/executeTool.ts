import { searchCoaches } from '@/lib/coach/api';
import type { CoachSearchQuery } from '@/lib/coach/types';
import { getCommunityFeed } from '@/lib/community/api';
import { searchCourses } from '@/lib/course/api';
import type { CourseListing, CourseSearchQuery } from '@/lib/course/types';
import { toCents } from '@/lib/format/money';
import { firstChars, joined, matchesKeyword } from '@/lib/format/text';
import { getGroupPlayDetail, searchGroupPlays } from '@/lib/groupplay/api';
import type { GroupPlayListing } from '@/lib/groupplay/types';
import { eventJson } from '@/lib/http/eventStream';
import { serverDate } from '@/lib/http/serverClock';
import { isSoldOut } from '@/lib/match/cards';
import { isRecord, leadingNumber, strictFlag, type Raw } from '@/lib/read/fields';
import { useAuthStore } from '@/lib/session/authStore';
import { sportName } from '@/lib/sports/catalogue';

import { canJoin, coachWords, lessonWords, playWords } from './cardWords';
import { isCalled } from './names';
import { readDate, readGender, readSearch, readSport, readTime, wordsOf, type Search } from './readSearch';
import { recommendVenues } from './recommendVenues';
import { CARDS, noCards, openFirst } from './results';
import * as say from './summaries';
import type { ToolResult } from './types';
import { ANY_TIME, otherTimes, wayOut } from './wayOut';

const TENNIS = 1;
const OF_ANY_KIND = { sportTypeId: undefined, ...ANY_TIME };

async function findLessons(
  search: Search,
  other?: CourseSearchQuery,
  remark = '',
  isMeant: (lesson: CourseListing) => boolean = () => true,
) {
  const found = (await searchCourses({ ...search.query, ...other })).items.filter(isMeant);
  if (found.length === 0) return null;
  const items = openFirst(found, isSoldOut).slice(0, CARDS);
  const summary = say.found('节课，前几节', found.length, items.map(lessonWords), search, remark);
  return {
    group: {
      kind: 'courses' as const,
      items,
      sportTypeId: search.query.sportTypeId,
      isSecondBest: remark !== '',
    },
    summary,
  };
}

/** The search takes coaches with any of the tags; who names two means both. */
async function findCoaches(search: Search, wishes: CoachSearchQuery = {}, remark = '') {
  const { tags = [] } = wishes;
  const found = (await searchCoaches({ ...search.query, ...wishes })).items;
  if (found.length === 0) return null;
  const skilled = found.filter(({ skillTags }) => tags.every((tag) => skillTags.includes(tag)));
  const suitable = skilled.length > 0 ? skilled : found;
  const notice = remark + (skilled.length === 0 && tags.length > 1 ? say.someTags(tags) : '');
  const items = suitable.slice(0, CARDS);
  const summary = say.found('位教练，前几位', suitable.length, items.map(coachWords), search, notice);
  return {
    group: {
      kind: 'coaches' as const,
      items,
      sportTypeId: search.query.sportTypeId,
      isSecondBest: notice !== '',
    },
    summary,
  };
}

/** Without the name, a sport or a place still says what is wanted. */
const isNarrow = ({ query, place }: Search) => Boolean(query.sportTypeId ?? place);

/** Coaches by the hour teach tennis only. Those of other sports teach classes, as some of tennis do. */
async function recommendCoaches(args: Raw): Promise<ToolResult> {
  const gender = readGender(args.gender);
  const price = leadingNumber(args.price_max);
  const tags = wordsOf(args.style_tags)
    .split(/[\s,，、;；/]+/)
    .filter(Boolean);
  const search = await readSearch(args, [
    price > 0 && `每小时 ${price} 元以内`,
    gender && `${gender}教练`,
    tags.join('、'),
  ]);
  const { keyword, sportTypeId = TENNIS } = search.query;
  const isTennis = sportTypeId === TENNIS;
  const wishes = { gender: ['', '男', '女'].indexOf(gender), priceMax: toCents(price), tags };
  const anybody = { ...wishes, keyword: '' };
  return (
    (isTennis ? await findCoaches(search, wishes) : null) ??
    (keyword || !isTennis ? await findLessons(search, {}, say.onlyClasses(keyword)) : null) ??
    (keyword ? await findCoaches(search, {}, say.OTHER_COACH) : null) ??
    (keyword && isTennis && isNarrow(search)
      ? await findCoaches(search, anybody, say.noSuchName('教练', keyword))
      : null) ??
    noCards(
      say.nothing(
        '教练',
        search,
        isTennis
          ? await wayOut<CoachSearchQuery>({ ...search.query, ...wishes }, searchCoaches, [
              ['不限价格', price > 0, { priceMax: 0 }],
              ['不限性别', gender, { gender: 0 }],
              ['不限擅长的技术', tags.length > 0, { tags: [] }],
            ])
          : '',
      ),
    )
  );
}

/** Whoever is named is not "not found" because of the time or the sport, or because they teach by the hour. */
async function findNamedLessons(search: Search) {
  const { keyword, sportTypeId } = search.query;
  const isAlike = ({ name, stadiumName }: CourseListing) =>
    [name, stadiumName].some((each) => isCalled(keyword, each));
  // A coach or a venue is meant in any sport, a kind of lesson only in its own.
  const isMeant = ({ sportType, coachName, stadiumName }: CourseListing) =>
    !sportTypeId || sportType === sportName(sportTypeId) || matchesKeyword(keyword, coachName, stadiumName);
  const elsewhen = say.otherLessons(keyword);
  return (
    (await findLessons(search, { keyword: '' }, '', isAlike)) ??
    (await findLessons(search, OF_ANY_KIND, elsewhen, isMeant)) ??
    (await findLessons(search, { ...ANY_TIME, keyword: '' }, elsewhen, isAlike)) ??
    (await findCoaches(search, {}, say.ONLY_BY_THE_HOUR)) ??
    (isNarrow(search) ? findLessons(search, { keyword: '' }, say.noSuchName('课', keyword)) : null)
  );
}

async function recommendCourses(args: Raw): Promise<ToolResult> {
  const search = await readSearch(args);
  return (
    (await findLessons(search)) ??
    (search.query.keyword ? await findNamedLessons(search) : null) ??
    noCards(say.nothing('课程', search, await wayOut(search.query, searchCourses, otherTimes(search))))
  );
}

async function withOwnOrder(play: GroupPlayListing): Promise<GroupPlayListing> {
  const detail = await getGroupPlayDetail(play.id, play.stadiumId).catch(() => null);
  return { ...play, myOrder: detail?.myOrder };
}

async function findGroupPlays(args: Raw): Promise<ToolResult> {
  const search = await readSearch(args);
  const query = { ...search.query, keyword: '' };
  const found = openFirst((await searchGroupPlays(query)).items, (play) => !canJoin(play));
  if (found.length === 0) {
    return noCards(say.nothing('球局', search, await wayOut(query, searchGroupPlays, otherTimes(search))));
  }
  const shown = found.slice(0, CARDS);
  const known = useAuthStore.getState().user ? await Promise.all(shown.map(withOwnOrder)) : shown;
  const items = openFirst(known, (play) => !canJoin(play));
  const open = [...items, ...found.slice(CARDS)].filter(canJoin).length;
  const remark = open > 0 ? '' : say.NONE_TO_JOIN;
  return {
    group: { kind: 'groups', items, sportTypeId: query.sportTypeId, isSecondBest: open === 0 },
    summary: say.found('个可加入的球局，前几个', open, items.map(playWords), search, remark),
  };
}

async function findVideos(args: Raw): Promise<ToolResult> {
  const keyword = wordsOf(args.keyword);
  const sportTypeId = readSport(args.sport);
  const sport = sportName(sportTypeId);
  const videoOnly = strictFlag(args.video_only);
  const thing = videoOnly ? '教学视频' : '教学内容';
  if (!keyword) return noCards(say.NO_TOPIC);

  const { posts } = await getCommunityFeed({ tab: 'recommend', keyword, sportTypeId, page: 1, pageSize: 20 });
  const items = posts
    .filter((post) => (!videoOnly || post.videoUrl) && (!sportTypeId || post.sportTypeId === sportTypeId))
    .slice(0, CARDS);
  if (items.length === 0) return noCards(say.noPosts(thing, keyword, sport));
  const names = items.slice(0, 3).map((post) => post.title || firstChars(post.content, 18));
  return {
    group: { kind: 'posts', items },
    summary: `站内找到 ${items.length} 条${sport}${thing}（关键词：${keyword}）：${names.join('、')}。已经把卡片给用户了，简单说一句就行，别复述标题。`,
  };
}

function createGroupPlay(args: Raw): ToolResult {
  const sport = sportName(readSport(args.sport));
  const date = readDate(args.date, serverDate());
  const start = readTime(args.time_start);
  return {
    group: { kind: 'create_group', sport, date, start },
    summary: `${say.READY_TO_CREATE}表单里已经填好：${joined([sport, date, start])}。球局还没有发起。`,
  };
}

const TOOLS: Record<string, (args: Raw) => ToolResult | Promise<ToolResult>> = {
  recommend_coaches: recommendCoaches,
  recommend_venues: recommendVenues,
  recommend_courses: recommendCourses,
  find_group_plays: findGroupPlays,
  find_videos: findVideos,
  create_group_play: createGroupPlay,
};

/** Rejects when a search fails, and when the arguments cannot be read. */
export async function executeTool(name: string, argumentsText: string): Promise<ToolResult> {
  const run = TOOLS[name];
  if (!run) return noCards(`未知工具 ${name}。你不能代订，请用户点卡片`);
  const args = eventJson(argumentsText || '{}');
  if (!isRecord(args)) throw new Error('参数不是完整的 JSON，没有查询，请重新调用');
  return run(args);
}
