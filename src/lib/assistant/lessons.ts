/*
 * Finds lessons for a search and turns them into cards with words about them. Matching lessons are
 * fetched, what the member refused is taken out, and the rest is folded into one entry per class,
 * ranked and cut to a choice. Details and the member's own orders are then loaded together and
 * worded lesson by lesson. If none of the chosen classes suits those who would take part, the
 * search runs once more without its keyword. A null result means that nothing matched.
 */
import { getScheduleDetail, searchCourses } from '@/lib/course/api';
import type { CourseListing, CourseOrder, CourseSearchQuery } from '@/lib/course/types';
import { listAllMyCourses } from '@/lib/course/ordersApi';
import { isSoldOut } from '@/lib/match/cards';
import { clockRange, courseDateLabel } from '@/lib/match/dates';
import { ORDER } from '@/lib/orders/types';
import { useAuthStore } from '@/lib/session/authStore';

import { lessonWords } from './cardWords';
import { namesChildren } from './names';
import type { Search } from './readSearch';
import { choice, dearerInOrder, endsBy, findOnDays, openFirst, withoutRefused } from './results';
import * as say from './summaries';
import type { FoundCards } from './types';
import { ANY_TIME } from './wayOut';

/** They come by time, and all days of a class are wanted. */
const PAGES = 8;

type Query = CourseSearchQuery & { priceMax?: number; days?: string[] };

/**
 * A `priceMax` of 0 sets no limit, as a missing one does, because `||` turns both into Infinity. A
 * caller can thus lift the limit by passing 0.
 */
export async function searchLessons(query: Query) {
  const found = await findOnDays(searchCourses, query, ({ date }) => date, PAGES);
  return {
    items: found.filter(
      (lesson) => lesson.price <= (query.priceMax || Infinity) && endsBy(query.timeEnd, lesson),
    ),
  };
}

/** Every class once, as its next lesson that has a place, on that day if it has, with all of its lessons. */
function classesOf(lessons: readonly CourseListing[], date = '', people = 1): CourseListing[] {
  const classes = new Map<string, CourseListing[]>();
  for (const lesson of lessons) {
    // The stadium belongs to the key, so classes of the same name in two stadiums stay apart.
    const name = `${lesson.stadiumId} ${lesson.name}`;
    classes.set(name, [...(classes.get(name) ?? []), lesson]);
  }
  return [...classes.values()].flatMap((ofClass) => {
    // The copies lose their own `campusSessions`, or the lists would nest once they are attached
    // to `next`.
    const campusSessions = ofClass.map(({ campusSessions: _, ...lesson }) => ({ ...lesson, courseId: 0 }));
    const onDay = openFirst(ofClass, (lesson) => date !== '' && lesson.date !== date);
    // The calls work from the inside out: first the day, then room for `people`, then sold out.
    // The slice leaves one lesson for each class.
    return openFirst(
      openFirst(onDay, (lesson) => lesson.remainingQuota < people),
      isSoldOut,
    )
      .slice(0, 1)
      .map((next) => ({ ...next, campusSessions }));
  });
}

/** Who finds a class full can see when it has a place. */
async function withOtherDays(full: readonly CourseListing[], search: Search): Promise<CourseListing[]> {
  // `ANY_TIME` is spread last, so its fields win over those of the query.
  const { items } = await searchLessons({ ...search.query, keyword: '', ...ANY_TIME });
  const classes = classesOf(items);
  return full.map((lesson) => ({
    ...lesson,
    campusSessions:
      classes.find(({ name, stadiumId }) => name === lesson.name && stadiumId === lesson.stadiumId)
        ?.campusSessions ?? lesson.campusSessions,
  }));
}

function nextOpenIn(classes: readonly CourseListing[]): string {
  // Date and start are joined and compared as text, which gives the order in time as long as both
  // are padded with zeros.
  const [next] = classes
    .flatMap(({ campusSessions }) => campusSessions.filter((lesson) => !isSoldOut(lesson)))
    .sort((a, b) => (a.date + a.startTime).localeCompare(b.date + b.startTime));
  return next
    ? `${courseDateLabel(next.date)} ${clockRange(next.startTime, next.endTime)}「${next.name}」（余 ${next.remainingQuota} 位）`
    : '';
}

async function ownOrders(): Promise<CourseOrder[]> {
  // Nobody signed in means no request, and a failed request counts as no orders, so the lessons
  // can still be shown.
  const orders = useAuthStore.getState().user ? await listAllMyCourses().catch(() => []) : [];
  return orders.filter(({ status }) => status === ORDER.unpaid || status === ORDER.paid);
}

/**
 * `other` overrides fields of the query, `remark` goes into the notice, and `isMeant` narrows what
 * was found before anything is ranked.
 */
export async function findLessons(
  search: Search,
  other?: Query,
  remark = '',
  isMeant: (lesson: CourseListing) => boolean = () => true,
): Promise<FoundCards | null> {
  const meant = (await searchLessons({ ...search.query, ...other })).items.filter(isMeant);
  const found = withoutRefused(
    meant,
    search,
    (lesson) => lesson.name + lesson.coachName + lesson.stadiumName,
    ({ date }) => date,
  );
  if (found.length === 0) return null;
  const { date } = search.query;
  const classes = classesOf(found, date, search.isParty ? 2 : 1);
  // The member named a limit and the caller lifted it with 0, so dearer classes may be among
  // these.
  const isDear = search.query.priceMax > 0 && other?.priceMax === 0;
  const listed = isDear ? dearerInOrder(classes, ({ price }) => price, search) : classes;
  const childrensFirst = openFirst(listed, ({ name }) => search.isForChildren && !namesChildren(name));
  const chosen = choice(openFirst(childrensFirst, isSoldOut), ({ price }) => price);
  const isFull = chosen.every(isSoldOut);
  const items = isFull && date ? await withOtherDays(chosen, search) : chosen;
  // `details` keeps the order of `items`, which the lookup by index below relies on. A detail that
  // fails to load becomes null instead of rejecting the whole.
  const [orders, ...details] = await Promise.all([
    ownOrders(),
    ...items.map(({ scheduleId, stadiumId }) => getScheduleDetail(scheduleId, stadiumId).catch(() => null)),
  ]);
  const described = openFirst(
    items.map((lesson, index) => ({
      lesson,
      words: lessonWords(lesson, details[index] ?? undefined, orders, search),
    })),
    ({ words }) => Boolean(words.isTaken),
  );
  const isNobodys = described.every((each) => each.words.isForOthers);
  // A class for children is no news to whoever is forty, but it is to a child who is too young for it.
  const isNews = (lesson: CourseListing) => search.isForChildren && namesChildren(lesson.name);
  // Classes for others are hidden only while at least one suits; if none does, they all stay.
  const shown = described.filter((each) => isNobodys || !each.words.isForOthers || isNews(each.lesson));
  const words = shown.map((each) => each.words);
  if (isNobodys && search.query.keyword) {
    // "青少年" finds no class for who is sixteen.
    const names = new Set(found.map(({ name }) => name));
    // The keyword is emptied in `other` too, since that would override the query. An empty keyword
    // also keeps the inner call from searching again, so this goes one level deep.
    const others = await findLessons(
      { ...search, query: { ...search.query, keyword: '' } },
      { ...other, keyword: '' },
      remark + say.otherAges([...names]),
      ({ name }) => !names.has(name),
    );
    if (others && !others.isTaken) return others;
  }
  const suits = shown.filter((each) => !each.words.isForOthers);
  const isUnclear = search.isForChildren && suits.length > 0 && !suits.some((each) => isNews(each.lesson));
  const notice =
    (search.isParty ? say.ONE_EACH : '') +
    (search.wantsTrial && !items.some(({ name }) => name.includes('体验')) ? say.NO_TRIAL : '') +
    (search.wantsPage ? say.LESSON_PAGE : '') +
    remark +
    (isFull ? say.allFull(nextOpenIn(items)) : '') +
    (isUnclear ? say.UNCLEAR_FOR_CHILDREN : '');
  const others = items.some(({ campusSessions }) => campusSessions.length > 1) ? say.OTHER_LESSONS : '';
  // The count leaves out what was hidden above: with 12 found, 5 described and 3 shown it is 10.
  return {
    isTaken: words.every(({ isTaken }) => isTaken),
    group: { kind: 'courses', items: shown.map(({ lesson }) => lesson) },
    ...say.found(
      '节课，前几节',
      found.length - described.length + shown.length,
      words,
      search,
      notice + others,
      say.LESSON_STEPS,
    ),
  };
}
