import { searchCoaches } from '@/lib/coach/api';
import type { CoachListing } from '@/lib/coach/types';
import { getCommunityFeed } from '@/lib/community/api';
import type { CourseListing } from '@/lib/course/types';
import { firstChars, joined, matchesKeyword } from '@/lib/format/text';
import { blankPlay } from '@/lib/groupplay/playDraft';
import { eventJson } from '@/lib/http/eventStream';
import { serverDate } from '@/lib/http/serverClock';
import { TECHNIQUE_TAGS } from '@/lib/match/coachForm';
import { isRecord, record, strictFlag, type Raw } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

import { numbered } from './cardGroups';
import { coachWords, lessonWords } from './cardWords';
import { findCoaches, searchFreeCoaches } from './coaches';
import { fillIn } from './fillIn';
import { findLessons, searchLessons } from './lessons';
import { heardFrom } from './memberWords';
import { isCalled, isMisheard, namesAdults, namesChildren, namesOnlyChildren } from './names';
import { findGroupPlays } from './plays';
import { GENDERS, readGender, readSport, wordsOf } from './readArgs';
import { readSearch, type Search } from './readSearch';
import { readWhen } from './readWhen';
import { isOnlyPlace, recommendVenues } from './recommendVenues';
import { currentCityName, resolveCity } from './resolvers';
import { CARDS, noCards } from './results';
import * as say from './summaries';
import { TOOLS } from './tools';
import { findTrials, isTrial } from './trials';
import type { AgentCardGroup, FoundCards, ToolResult } from './types';
import { ANY_HOUR, ANY_TIME, nothingFound, otherTimes, wayTo } from './wayOut';

const TENNIS = 1;
const OF_ANY_KIND = { sportTypeId: undefined, ...ANY_TIME };

const tagsIn = (value: unknown) =>
  wordsOf(value)
    .split(/[\s,，、;；/]+/)
    .filter(Boolean);

/** "发球好" asks for "发球", too. */
const techniqueIn = (tag: string) =>
  TECHNIQUE_TAGS.find(
    ({ label }) => tag.includes(label) || label.includes(tag) || (namesChildren(tag) && namesChildren(label)),
  )?.label;

/** "男教练" among the skills, or for a name. */
const isGender = (words: string) => /^[男女](性|的|生|士)?(网球)?(教练|老师)?$/.test(words);

/** Without the name, a sport or a place still says what is wanted. */
const isNarrow = ({ query, place }: Search) => Boolean(query.sportTypeId ?? place);

/** Where the whole city has no lesson of the sport, whoever asked is sent to its venues. */
async function withoutLessons(search: Search, args: Raw): Promise<FoundCards | null> {
  const { sportTypeId } = search.query;
  const ofSport = { ...search.query, keyword: '', priceMax: 0, ...ANY_TIME };
  if ((await searchLessons(ofSport)).items.length > 0) return null;
  const others = sportTypeId ? (await searchLessons({ ...ofSport, sportTypeId: undefined })).items : [];
  const taught = [...new Set(others.map(({ sportType }) => sportType))];
  const wish = { sport: sportName(sportTypeId), city: args.city, near: args.near };
  const rest = sportTypeId
    ? await recommendVenues(wish)
    : await nothingFound('课程', search, () => Promise.resolve(''));
  return {
    ...rest,
    isNowhere: true,
    summary: `${say.noLessons(search, rest.group !== null, taught)}\n${rest.summary}`,
  };
}

async function otherCoachNote({ query }: Search, gender: string): Promise<string> {
  const ofGender = { ...query, priceMax: 0, gender: GENDERS.indexOf(gender) };
  const isOther = gender !== '' && (await searchCoaches(ofGender)).items.length === 0;
  return isOther ? say.otherGender(query.keyword, gender) : say.OTHER_COACH;
}

/** Whoever speaks writes "沈依诺" for "沈一诺". */
async function findMisheard(search: Search): Promise<FoundCards | null> {
  const { keyword } = search.query;
  const remark = (name: string) => say.misheard(keyword, name);
  const anybody = { ...search.query, keyword: '', priceMax: 0, ...ANY_TIME };
  const coach = (await searchCoaches(anybody)).items.find(({ nickname }) => isMisheard(keyword, nickname));
  if (coach) {
    const query = { ...search.query, keyword: coach.nickname, priceMax: 0 };
    return findCoaches({ ...search, query }, {}, remark(coach.nickname));
  }
  const lesson = (await searchLessons(anybody)).items.find(({ coachName }) => isMisheard(keyword, coachName));
  return lesson
    ? findLessons(search, { ...anybody, keyword: lesson.coachName }, remark(lesson.coachName))
    : null;
}

/** Coaches by the hour teach tennis only. Those of other sports teach classes, as some of tennis do. */
async function recommendCoaches(args: Raw): Promise<FoundCards> {
  if (isTrial(args)) return findTrials(args);
  const keywordGiven = wordsOf(args.keyword).replace(/的|私教|[一1]对[一1]/g, '');
  const gender = readGender(
    args.gender ?? [...tagsIn(args.style_tags), keywordGiven].find(isGender) ?? heardFrom(args).gender,
  );
  const isForChildren = namesOnlyChildren(keywordGiven);
  const wanted = [...tagsIn(args.style_tags), ...(isForChildren ? [keywordGiven] : [])];
  const tags = [...new Set(wanted.flatMap((tag) => techniqueIn(tag) ?? []))];
  const isWish = isForChildren || isGender(keywordGiven);
  const search = await readSearch({ ...args, keyword: isWish ? '' : keywordGiven, takesDays: true }, [
    gender && `${gender}教练`,
    tags.join('、'),
  ]);
  const { keyword, sportTypeId = TENNIS, priceMax } = search.query;
  const isTennis = sportTypeId === TENNIS;
  const wishes = { gender: GENDERS.indexOf(gender), tags };
  const anybody = { ...wishes, keyword: '' };
  // Who is no tennis coach was not meant by a skill or a place, only by name.
  const isNamed = ({ nickname }: CoachListing) => isTennis || matchesKeyword(keyword, nickname);
  const unheeded = [gender && '性别', priceMax && '价格', tags.length > 0 && '擅长的技术'];
  const names = keyword.split(/[\s、，,和]+/);
  const isOneOf = ({ nickname }: CoachListing) => names.some((name) => matchesKeyword(name, nickname));
  const unnamed = { ...search, query: { ...search.query, keyword: '' } };
  return (
    (isTennis && names.length > 1 ? await findCoaches(unnamed, wishes, '', isOneOf) : null) ??
    (isTennis ? await findCoaches(search, wishes) : null) ??
    (keyword || !isTennis
      ? await findLessons(search, { priceMax: 0 }, say.onlyClasses(keyword, joined(unheeded, '、')))
      : null) ??
    (keyword && search.hasTime
      ? await findLessons(
          search,
          { priceMax: 0, ...ANY_TIME },
          say.onlyClasses(keyword, joined(unheeded, '、')) + say.otherLessons(keyword, '时间'),
          ({ coachName }) => matchesKeyword(keyword, coachName),
        )
      : null) ??
    (keyword ? await findMisheard(search) : null) ??
    (keyword && isTennis && priceMax
      ? await findCoaches(search, { ...wishes, priceMax: 0 }, say.tooDear(search.priceText))
      : null) ??
    (keyword
      ? await findCoaches(search, { priceMax: 0 }, await otherCoachNote(search, gender), isNamed)
      : null) ??
    (keyword && !isTennis
      ? await findLessons(
          search,
          { keyword: '', priceMax: 0 },
          say.onlyClasses('', joined([`「${keyword}」`, ...unheeded], '、')),
        )
      : null) ??
    (keyword && isTennis && isNarrow(search)
      ? await findCoaches(search, anybody, say.noSuchName('教练', keyword))
      : null) ??
    (isTennis ? null : await withoutLessons(search, args)) ??
    (await nothingFound('教练', search, () =>
      isTennis
        ? wayTo(
            (coach: CoachListing) => coachWords(coach),
            { ...search.query, ...wishes },
            (query) => searchFreeCoaches(search, query),
            [
              ['不限价格', priceMax, { priceMax: 0 }],
              ['不限性别', gender, { gender: 0 }],
              ['不限擅长的技术', tags.length > 0, { tags: [] }],
              ['换个时段', search.hours, ANY_HOUR],
              [
                `不限${joined([...unheeded, search.hours && '时段'], '、')}`,
                true,
                { priceMax: 0, gender: 0, tags: [], ...ANY_HOUR },
              ],
            ],
          )
        : Promise.resolve(''),
    ))
  );
}

/** Lessons of any name, then or at other times. */
const findOthers = async (search: Search, remark: string, isMeant?: (lesson: CourseListing) => boolean) =>
  (await findLessons(search, { keyword: '' }, remark, isMeant)) ??
  (search.hasTime
    ? findLessons(
        search,
        { keyword: '', ...ANY_TIME },
        remark + say.otherLessons(search.query.keyword, '时间'),
        isMeant,
      )
    : null);

/** Who is named is not "not found" because of the time, the sport or the price, or because they teach by the hour. */
async function findNamedLessons(search: Search) {
  const { keyword, sportTypeId, priceMax } = search.query;
  // Classes for children bear any of several words: whoever looks for one of them misses the others.
  const isExact = !namesChildren(keyword);
  const isAlike = ({ name, stadiumName }: CourseListing) =>
    [name, stadiumName].some((each) => isCalled(keyword, each));
  // A coach or a venue is meant in any sport, a kind of lesson only in its own.
  const isMeant = ({ sportType, coachName, stadiumName }: CourseListing) =>
    !sportTypeId || sportType === sportName(sportTypeId) || matchesKeyword(keyword, coachName, stadiumName);
  const findUpTo = async (price: number, remark = '') => {
    const other = (which: string) => remark + say.otherLessons(keyword, which);
    const called = async (change: object, words: string, isRight = isMeant) =>
      isExact ? findLessons(search, { priceMax: price, ...change }, words, isRight) : null;
    const alike = (change: object, words: string) =>
      findLessons(search, { priceMax: price, ...change, keyword: '' }, words, isAlike);
    return (
      (await called({}, remark, () => true)) ??
      (await alike({}, remark)) ??
      (search.hours
        ? ((await called(ANY_HOUR, other('时段'))) ?? (await alike(ANY_HOUR, other('时段'))))
        : null) ??
      (search.hasTime
        ? ((await called(ANY_TIME, other('时间'))) ?? (await alike(ANY_TIME, other('时间'))))
        : null) ??
      (await called(OF_ANY_KIND, other('项目')))
    );
  };
  return (
    (await findUpTo(priceMax)) ??
    (priceMax ? await findUpTo(0, say.tooDear(search.priceText)) : null) ??
    (!sportTypeId || sportTypeId === TENNIS ? await findCoaches(search, {}, say.ONLY_BY_THE_HOUR) : null) ??
    (await findMisheard(search)) ??
    (namesAdults(keyword)
      ? await findOthers(search, say.NOT_FOR_CHILDREN, ({ name }) => !namesChildren(name))
      : null) ??
    (keyword.includes('亲子')
      ? await findOthers(search, say.noSuchName('课', keyword), ({ name }) => namesChildren(name))
      : null) ??
    // Of any sport they would be no answer to "太极".
    (sportTypeId ? findOthers(search, say.noSuchName('课', keyword)) : null)
  );
}

/** Some trial lessons stand in the timetable. */
async function findTrialLessons(args: Raw): Promise<FoundCards> {
  const search = await readSearch({ ...args, keyword: '体验' });
  const isOne = ({ name }: CourseListing) => name.includes('体验');
  return (
    (await findLessons(search, {}, say.TRIAL_LESSONS, isOne)) ??
    (await findLessons(search, ANY_TIME, say.otherLessons('体验', '时间') + say.TRIAL_LESSONS, isOne)) ??
    findTrials(args)
  );
}

async function recommendCourses(args: Raw): Promise<FoundCards> {
  if (isTrial(args)) return findTrialLessons(args);
  const search = await readSearch({ ...args, takesDays: true });
  const { date, keyword } = search.query;
  if (await isOnlyPlace(search)) return recommendCourses({ ...args, keyword: '', near: keyword });
  const found = await findCourses(search, args);
  const { group } = found;
  const isOnDay =
    group?.kind === 'courses' &&
    group.items.some(({ campusSessions }) => campusSessions.some((lesson) => lesson.date === date));
  const { cityCode, lat, lon } = search.query;
  const isPublished =
    !date ||
    found.isNowhere ||
    isOnDay ||
    (await searchLessons({ cityCode, lat, lon, date })).items.length > 0;
  return isPublished ? found : { ...found, summary: `${say.notPublished(date)}\n${found.summary}` };
}

/** A class for children is a proposal for them only. */
function offerWords(lesson: CourseListing, search: Search) {
  const words = lessonWords(lesson, undefined, [], search);
  const isChildrens = namesChildren(lesson.name);
  return {
    ...words,
    brief: words.brief + (search.isForChildren && !isChildrens ? say.MAYBE_NO_CHILDREN : ''),
    isTaken: words.isTaken || (isChildrens && !search.isForChildren),
  };
}

async function findCourses(search: Search, args: Raw): Promise<FoundCards> {
  const { keyword, priceMax } = search.query;
  return (
    (await (keyword ? findNamedLessons(search) : findLessons(search))) ??
    (priceMax && !keyword
      ? await findLessons(search, { priceMax: 0 }, say.tooDear(search.priceText))
      : null) ??
    (await withoutLessons(search, args)) ??
    (await nothingFound('课程', search, () =>
      otherTimes((lesson) => offerWords(lesson, search), search, searchLessons, [
        ['换个项目', search.query.sportTypeId, { sportTypeId: undefined }],
      ]),
    ).then(async (nothing) => ({ ...nothing, summary: nothing.summary + (await childrensSports(search)) })))
  );
}

/** Where a sport has no class for children, those that have one. */
async function childrensSports({ query }: Search): Promise<string> {
  if (!namesChildren(query.keyword)) return '';
  const { cityCode, lat, lon } = query;
  const { items } = await searchLessons({ cityCode, lat, lon });
  const forThem = items.filter(({ name }) => namesChildren(name));
  return say.childrensSports([...new Set(forThem.map(({ sportType }) => sportType))]);
}

async function findVideos(args: Raw): Promise<FoundCards> {
  const keyword = wordsOf(args.keyword);
  const sportTypeId = readSport(args.sport);
  const sport = sportName(sportTypeId);
  const videoOnly = strictFlag(args.video_only);
  const thing = videoOnly ? '教学视频' : '教学内容';
  if (!keyword) return noCards(say.NO_TOPIC);

  const { posts } = await getCommunityFeed({ tab: 'recommend', keyword, sportTypeId, page: 1, pageSize: 20 });
  const ofSport = posts.filter((post) => !sportTypeId || post.sportTypeId === sportTypeId);
  const items = ofSport.filter(({ videoUrl }) => !videoOnly || videoUrl).slice(0, CARDS);
  if (items.length === 0) return noCards(say.noPosts(thing, keyword, sport, ofSport.length));
  const titles = items.map((post) => post.title || firstChars(post.content, 18));
  return {
    group: { kind: 'posts', items },
    summary: `站内找到 ${items.length} 条${sport}${thing}（关键词：${keyword}）：${titles.slice(0, 3).join('、')}。已经把卡片给用户了，简单说一句就行，别复述标题。`,
    cards: items.map((post, index) =>
      joined([titles[index], post.videoUrl ? '视频' : '图文', post.authorName]),
    ),
  };
}

async function createGroupPlay(args: Raw): Promise<FoundCards> {
  const sport = sportName(readSport(args.sport));
  const city = (await resolveCity(wordsOf(args.city)))?.cityName ?? '';
  const isElsewhere = city !== '' && city !== currentCityName();
  const { date, timeStart: start } = readWhen(args, serverDate());
  const { start: usualStart, maxPlayers } = blankPlay();
  const isHourGiven =
    /\d/.test(wordsOf(args.time_start)) || /[\d一二两三四五六七八九十]\s*[点:：]/.test(wordsOf(args.said));
  return {
    group: { kind: 'create_group', sport, date, start },
    summary: `${say.READY_TO_CREATE}表单里已经填好：${joined([sport, date, start])}。标题、地点、总人数（先放了 ${maxPlayers} 人：用户自己加上要招的人，已经有的同伴不算）、费用和成局截止时间要用户自己填。${date ? '' : say.NO_DAY}${isHourGiven ? say.TWO_HOURS : say.noHour(start ?? usualStart)}球局还没有发起，也不会连场地一起订：还没订场的，先用 recommend_venues 查。${isElsewhere ? say.otherCity(city, currentCityName()) : ''}`,
  };
}

const RUN: Record<string, (args: Raw) => FoundCards | Promise<FoundCards>> = {
  recommend_coaches: recommendCoaches,
  recommend_venues: recommendVenues,
  recommend_courses: recommendCourses,
  find_group_plays: findGroupPlays,
  find_videos: findVideos,
  create_group_play: createGroupPlay,
};

/** What the model asked for and the search knows nothing of. */
function unknownWishes(name: string, args: Raw): string[] {
  const known = TOOLS.find((tool) => tool.function.name === name)?.function.parameters.properties ?? {};
  const others = Object.keys(args).filter((key) => !(key in known) && wordsOf(args[key]));
  return [
    ...others.map((key) => `${key}「${wordsOf(args[key])}」`),
    ...tagsIn(args.style_tags).filter((tag) => !techniqueIn(tag) && !isGender(tag)),
  ];
}

/**
 * `answer` has the cards that the answer shows so far, and `said` what the member wrote, the question last: a model may
 * pass it on wrong. `looked` has the arguments with which the tool is called for this question, and `before` those of its
 * last call for an earlier one.
 * Rejects when a search fails, and when the arguments cannot be read.
 */
export async function executeTool(
  name: string,
  argumentsText: string,
  answer: readonly AgentCardGroup[] = [],
  said: readonly string[] = [],
  looked: readonly string[] = [],
  before = '',
): Promise<ToolResult> {
  const run = RUN[name];
  if (!run) return noCards(`未知工具 ${name}。你不能代订，请用户点卡片`);
  const args = eventJson(argumentsText || '{}');
  if (!isRecord(args)) throw new Error('参数不是完整的 JSON，没有查询，请重新调用');
  const wish = { said: said.at(-1), talk: said, looked };
  // "别的一样"
  const kept = heardFrom(wish).isSameAsBefore ? record(eventJson(before)) : {};
  const found = await run(fillIn(name, { ...kept, ...args, ...wish }));
  const unknown = unknownWishes(name, args);
  const summary = found.summary + (unknown.length > 0 ? say.notHeeded(unknown) : '');
  return numbered({ ...found, summary }, answer);
}
