/*
 * Answers a search for courses with a group of cards and the words that describe them. Lessons are
 * looked for as wished and then in looser ways, cut down by price and folded into classes, which
 * are sorted before the cards are picked. The member's own places are read once and passed to each
 * card, and each card also asks for the detail of its lesson. A failed read of orders or details
 * costs some words only, while a search that leaves no lesson gives null.
 */
import { getScheduleDetail, searchCourses } from '@/lib/course/api';
import { lessonPrice } from '@/lib/course/labels';
import { listAllMyCourses } from '@/lib/course/ordersApi';
import { courseActions, holdsSeat } from '@/lib/course/rules';
import type { CampusSession, CourseListing } from '@/lib/course/types';
import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { serverDate } from '@/lib/http/serverClock';
import { firstOf, isSoldOut } from '@/lib/match/cards';
import { clockRange, courseDateLabel } from '@/lib/match/dates';
import { useAuthStore } from '@/lib/session/authStore';

import { isAlike } from './names';
import type { Search } from './readSearch';
import {
  ANY_TIME,
  atOtherTimes,
  findAll,
  firstFound,
  nearestFirst,
  openFirst,
  theirs,
  withCheapest,
  withinPrice,
} from './results';
import type { Found } from './types';

/** Lessons are sorted by time, and many pages are read to find all days of a class. */
const PAGES = 8;
const LESSONS_NAMED = 7;
const INTRODUCTION = 80;

const find = (search: Search) => findAll(searchCourses, search, PAGES);

/** Each class once, shown as its next lesson with a free place, together with all of its lessons. */
function classesOf(lessons: readonly CourseListing[]): CourseListing[] {
  const classes = new Map<string, CourseListing[]>();
  for (const lesson of lessons) {
    // The stadium is part of the key, so 入门班 at stadiums 1 and 2 stays two classes.
    const name = `${lesson.stadiumId} ${lesson.name}`;
    classes.set(name, [...(classes.get(name) ?? []), lesson]);
  }
  return [...classes.values()].flatMap((ofClass) => {
    // Each lesson drops its own campusSessions, so that the listing does not nest. The courseId is
    // 0 for all of them and identifies nothing.
    const campusSessions = ofClass.map(({ campusSessions: _, ...lesson }) => ({ ...lesson, courseId: 0 }));
    // If the first lesson is full and the second has places, the second stands for the class. A
    // class that is full throughout is still listed, by a full lesson.
    const [next] = openFirst(ofClass, isSoldOut);
    return next ? { ...next, campusSessions } : [];
  });
}

/** The member's own place in each lesson, such as "预约成功". */
async function ownPlaces(): Promise<ReadonlyMap<number, string>> {
  const orders = useAuthStore.getState().user ? await listAllMyCourses().catch(() => []) : [];
  // Should two orders remain for one lesson, the later in the list gives the status.
  return new Map(
    orders
      .filter((order) => holdsSeat(order) || courseActions(order).queuing)
      .map(({ scheduleId, statusText }) => [scheduleId, statusText]),
  );
}

const lessonText = (lesson: CampusSession, own?: string) =>
  joined(
    [
      courseDateLabel(lesson.date, serverDate()),
      clockRange(lesson.startTime, lesson.endTime),
      joined([isSoldOut(lesson) ? '已满员' : `余 ${lesson.remainingQuota} 位`, own && `用户${own}`], '，'),
    ],
    ' ',
  );

async function inWords(lesson: CourseListing, own: ReadonlyMap<number, string>): Promise<string> {
  const detail = await getScheduleDetail(lesson.scheduleId, lesson.stadiumId).catch(() => null);
  // A full lesson counts as open if the member has a place in it, so it is not moved behind the
  // others.
  const lessons = openFirst(lesson.campusSessions, (each) => isSoldOut(each) && !own.has(each.scheduleId));
  // A full lesson stands for a class only if no other has a place, so this hint holds for the
  // whole class. Without the detail it is left out.
  const canWait = isSoldOut(lesson) && !own.has(lesson.scheduleId) && detail?.isAlternate;
  return joined([
    theirs(lesson.name),
    lesson.sportType,
    distanceText(lesson.distanceKm),
    theirs(lesson.stadiumName),
    theirs(detail?.address),
    lesson.coachName && `教练${theirs(lesson.coachName)}`,
    `每节 ${lessonPrice(lesson.price)}`,
    firstOf(
      lessons.map((each) => lessonText(each, own.get(each.scheduleId))),
      LESSONS_NAMED,
    ),
    canWait && '满员了，点开可以用会员卡「加入候补」，排到才扣卡',
    theirs(detail?.introduction, INTRODUCTION),
  ]);
}

export async function findCourses(search: Search): Promise<Found | null> {
  const { keyword } = search;
  // The last attempt drops both keyword and times and compares the names here, so a misspelt 沈依诺
  // can still lead to 沈一诺.
  const found = await firstFound([
    ...atOtherTimes(search, find),
    [
      `没有「${keyword}」，名字最像的是这些`,
      keyword,
      async () =>
        (await find({ ...search, ...ANY_TIME, keyword: '' })).filter(({ name, coachName, stadiumName }) =>
          [name, coachName, stadiumName].some((each) => isAlike(keyword, each)),
        ),
    ],
  ]);
  const { items: lessons, notes } = withinPrice(found, search, ({ price }) => price);
  if (lessons.length === 0) return null;

  // Looks at what was found before the price limit, so a day whose lessons are merely too dear is
  // not reported as having none.
  const missing = search.days.filter((day) => !found.items.some(({ date }) => date === day));
  const classes = nearestFirst(classesOf(lessons), search, ({ distanceKm }) => distanceKm, isSoldOut);
  const own = await ownPlaces();
  const items = withCheapest(classes, ({ price }) => price);
  return {
    group: { kind: 'courses', items },
    summary: `找到 ${classes.length} 门课`,
    notes: [
      ...notes,
      // If none of the days has any, the search has said so.
      missing.length > 0 && missing.length < search.days.length
        ? `${missing.map((day) => courseDateLabel(day, serverDate())).join('、')}暂时查不到`
        : '',
      items.every(isSoldOut) ? '这些课都满员了' : '',
    ],
    cards: await Promise.all(items.map((lesson) => inWords(lesson, own))),
  };
}
