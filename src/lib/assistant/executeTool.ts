import { searchCoaches } from '@/lib/coach/api';
import type { CoachSearchQuery } from '@/lib/coach/types';
import { getCommunityFeed } from '@/lib/community/api';
import { searchCourses } from '@/lib/course/api';
import type { CourseSearchQuery } from '@/lib/course/types';
import { toCents } from '@/lib/format/money';
import { firstChars, joined } from '@/lib/format/text';
import { searchGroupPlays } from '@/lib/groupplay/api';
import { eventJson } from '@/lib/http/eventStream';
import { serverDate } from '@/lib/http/serverClock';
import { isSoldOut, missingPlayers } from '@/lib/match/cards';
import { isRecord, leadingNumber, strictFlag, type Raw } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

import { coachWords, lessonWords, playWords } from './cardWords';
import { readDate, readSearch, readSport, readTime, wordsOf, type Search } from './readSearch';
import { recommendVenues } from './recommendVenues';
import { CARDS, noCards, openFirst } from './results';
import * as say from './summaries';
import type { ToolResult } from './types';

const TENNIS = 1;
const GENDERS = ['男', '女'];
const OF_ANY_KIND = { sportTypeId: undefined, date: '', timeStart: '', timeEnd: '' };

async function findLessons(search: Search, other?: CourseSearchQuery, remark?: string) {
  const found = await searchCourses({ ...search.query, ...other });
  if (found.items.length === 0) return null;
  const items = openFirst(found.items, isSoldOut).slice(0, CARDS);
  const summary = say.found('节课，前几节', found.items.length, items.map(lessonWords), search, remark);
  return { group: { kind: 'courses' as const, items }, summary };
}

async function findCoaches(search: Search, wishes?: CoachSearchQuery, remark?: string) {
  const found = await searchCoaches({ ...search.query, ...wishes });
  if (found.items.length === 0) return null;
  const items = found.items.slice(0, CARDS);
  const summary = say.found('位教练，前几位', found.items.length, items.map(coachWords), search, remark);
  return { group: { kind: 'coaches' as const, items }, summary };
}

/** Coaches by the hour teach tennis only. Those of other sports teach classes, as some of tennis do. */
async function recommendCoaches(args: Raw): Promise<ToolResult> {
  const gender = GENDERS.find((each) => wordsOf(args.gender).includes(each)) ?? '';
  const price = leadingNumber(args.price_max);
  const tags = wordsOf(args.style_tags).split(' ').filter(Boolean);
  const search = await readSearch(args, [
    price > 0 && `每小时 ${price} 元以内`,
    gender && `${gender}教练`,
    tags.join('、'),
  ]);
  const { keyword, sportTypeId = TENNIS } = search.query;
  const isTennis = sportTypeId === TENNIS;
  const wishes = { gender: GENDERS.indexOf(gender) + 1, priceMax: toCents(price), tags };
  return (
    (isTennis ? await findCoaches(search, wishes) : null) ??
    (keyword || !isTennis ? await findLessons(search, {}, say.onlyClasses(keyword)) : null) ??
    (keyword ? await findCoaches(search, {}, say.OTHER_COACH) : null) ??
    noCards(say.nothing('教练', search))
  );
}

/** Whoever is named is not "not found" because of the time or the sport, or because they teach by the hour. */
async function recommendCourses(args: Raw): Promise<ToolResult> {
  const search = await readSearch(args);
  const isNamed = search.query.keyword !== '';
  return (
    (await findLessons(search)) ??
    (isNamed ? await findLessons(search, OF_ANY_KIND, say.OTHER_LESSONS) : null) ??
    (isNamed ? await findCoaches(search, {}, say.ONLY_BY_THE_HOUR) : null) ??
    noCards(say.nothing('课程', search))
  );
}

async function findGroupPlays(args: Raw): Promise<ToolResult> {
  const search = await readSearch(args);
  const found = await searchGroupPlays({ ...search.query, keyword: '' });
  if (found.items.length === 0) return noCards(say.nothing('球局', search));
  const items = openFirst(found.items, (play) => missingPlayers(play) === 0).slice(0, CARDS);
  return {
    group: { kind: 'groups', items },
    summary: say.found('个可加入的球局，前几个', found.items.length, items.map(playWords), search),
  };
}

async function findVideos(args: Raw): Promise<ToolResult> {
  const keyword = wordsOf(args.keyword);
  const sportTypeId = readSport(args.sport);
  const sport = sportName(sportTypeId);
  const videoOnly = strictFlag(args.video_only);
  const thing = videoOnly ? '教学视频' : '教学内容';
  if (!keyword) return noCards(say.nothingFound(thing));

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
  if (!run) return noCards(`未知工具 ${name}`);
  const args = eventJson(argumentsText || '{}');
  if (!isRecord(args)) throw new Error('参数不是完整的 JSON，没有查询，请重新调用');
  return run(args);
}
