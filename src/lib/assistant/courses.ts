import { agesIn } from '@/lib/course/ages';
import { getScheduleDetail, searchCourses } from '@/lib/course/api';
import { lessonPrice } from '@/lib/course/labels';
import type { CampusSession, CourseListing } from '@/lib/course/types';
import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { firstOf, isSoldOut } from '@/lib/match/cards';
import { clockRange, courseDateLabel } from '@/lib/match/dates';

import { isAlike } from './names';
import type { Search } from './readSearch';
import {
  ANY_TIME,
  atOtherTimes,
  findAll,
  firstFound,
  openFirst,
  theirs,
  withCheapest,
  withinPrice,
} from './results';
import type { Found } from './types';

/** They come by time, and all days of a class are wanted. */
const PAGES = 8;
const LESSONS_NAMED = 7;
const INTRODUCTION = 80;

const find = (search: Search) => findAll(searchCourses, search, PAGES);

const detailOf = ({ scheduleId, stadiumId }: CourseListing) =>
  getScheduleDetail(scheduleId, stadiumId).catch(() => null);

/** Every class once, as its next lesson that has a place, with all of its lessons. */
function classesOf(lessons: readonly CourseListing[]): CourseListing[] {
  const classes = new Map<string, CourseListing[]>();
  for (const lesson of lessons) {
    const name = `${lesson.stadiumId} ${lesson.name}`;
    classes.set(name, [...(classes.get(name) ?? []), lesson]);
  }
  return [...classes.values()].flatMap((ofClass) => {
    const campusSessions = ofClass.map(({ campusSessions: _, ...lesson }) => ({ ...lesson, courseId: 0 }));
    const [next] = openFirst(ofClass, isSoldOut);
    return next ? { ...next, campusSessions } : [];
  });
}

const lessonText = (lesson: CampusSession) =>
  joined(
    [
      courseDateLabel(lesson.date),
      clockRange(lesson.startTime, lesson.endTime),
      isSoldOut(lesson) ? '已满员' : `余 ${lesson.remainingQuota} 位`,
    ],
    ' ',
  );

async function inWords(lesson: CourseListing): Promise<string> {
  const detail = await detailOf(lesson);
  const ages = agesIn(detail?.introduction ?? '');
  return joined([
    theirs(lesson.name),
    lesson.sportType,
    ages && `只收 ${ages.text}`,
    distanceText(lesson.distanceKm),
    theirs(lesson.stadiumName),
    theirs(detail?.address),
    lesson.coachName && `教练${theirs(lesson.coachName)}`,
    `每节 ${lessonPrice(lesson.price)}`,
    firstOf(openFirst(lesson.campusSessions, isSoldOut).map(lessonText), LESSONS_NAMED),
    isSoldOut(lesson) && detail?.isAlternate && '满员了，点开可以「加入候补」',
    theirs(detail?.introduction, INTRODUCTION),
  ]);
}

/** Those that say that they take somebody of this age come first. */
async function forAge(classes: readonly CourseListing[], { age }: Search): Promise<CourseListing[]> {
  if (!age) return [...classes];
  const takes = await Promise.all(
    classes.map(async (lesson) => {
      const ages = agesIn((await detailOf(lesson))?.introduction ?? '');
      return ages && ages.from <= age && age <= ages.to;
    }),
  );
  return [...classes.filter((_, index) => takes[index]), ...classes.filter((_, index) => !takes[index])];
}

export async function findCourses(search: Search): Promise<Found | null> {
  const { keyword, sportTypeId } = search;
  const unnamed = { ...search, keyword: '' };
  const found = await firstFound([
    ...atOtherTimes(search, find),
    [
      `没有「${keyword}」，名字最像的是这些`,
      keyword,
      async () =>
        (await find({ ...unnamed, ...ANY_TIME })).filter(({ name, coachName, stadiumName }) =>
          [name, coachName, stadiumName].some((each) => isAlike(keyword, each)),
        ),
    ],
    [`没有叫「${keyword}」的课，这些是同一项目的`, keyword && sportTypeId, () => find(unnamed)],
  ]);
  const { items: lessons, notes } = withinPrice(found, search, ({ price }) => price);
  if (lessons.length === 0) return null;

  const classes = await forAge(openFirst(classesOf(lessons), isSoldOut), search);
  const items = withCheapest(classes, ({ price }) => price);
  return {
    group: { kind: 'courses', items },
    summary: `找到 ${classes.length} 门课`,
    notes: [...notes, items.every(isSoldOut) ? '这些课都满员了' : ''],
    cards: await Promise.all(items.map(inWords)),
  };
}
