import { getScheduleDetail, searchCourses } from '@/lib/course/api';
import type { CourseListing, CourseSearchQuery } from '@/lib/course/types';
import { isSoldOut } from '@/lib/match/cards';

import { lessonWords } from './cardWords';
import type { Search } from './readSearch';
import { choice, dearerInOrder, endsBy, findAll, openFirst } from './results';
import * as say from './summaries';
import type { FoundCards } from './types';

type Query = CourseSearchQuery & { priceMax?: number };

export async function searchLessons(query: Query) {
  const found = await findAll(searchCourses, query);
  return {
    items: found.filter(
      (lesson) => lesson.price <= (query.priceMax || Infinity) && endsBy(query.timeEnd, lesson),
    ),
  };
}

/** Every class once, as its next lesson that has a place, with all of its lessons. */
export function classesOf(lessons: readonly CourseListing[]): CourseListing[] {
  const classes = new Map<string, CourseListing[]>();
  for (const lesson of lessons) {
    const name = `${lesson.stadiumId} ${lesson.name}`;
    classes.set(name, [...(classes.get(name) ?? []), lesson]);
  }
  return [...classes.values()].flatMap((ofClass) => {
    const campusSessions = ofClass.map(({ campusSessions: _, ...lesson }) => ({ ...lesson, courseId: 0 }));
    return openFirst(ofClass, isSoldOut)
      .slice(0, 1)
      .map((next) => ({ ...next, campusSessions }));
  });
}

export async function findLessons(
  search: Search,
  other?: Query,
  remark = '',
  isMeant: (lesson: CourseListing) => boolean = () => true,
): Promise<FoundCards | null> {
  const found = (await searchLessons({ ...search.query, ...other })).items.filter(isMeant);
  if (found.length === 0) return null;
  const classes = classesOf(found);
  const isDear = search.query.priceMax > 0 && other?.priceMax === 0;
  const listed = isDear ? dearerInOrder(classes, ({ price }) => price, search) : classes;
  const items = choice(openFirst(listed, isSoldOut), ({ price }) => price);
  const details = await Promise.all(
    items.map(({ scheduleId, stadiumId }) => getScheduleDetail(scheduleId, stadiumId).catch(() => null)),
  );
  const words = items.map((lesson, index) => lessonWords(lesson, details[index] ?? undefined));
  const notice = remark + (items.every(isSoldOut) ? say.ALL_FULL : '');
  const others = items.some(({ campusSessions }) => campusSessions.length > 1) ? say.OTHER_LESSONS : '';
  return {
    group: { kind: 'courses', items },
    ...say.found('节课，前几节', found.length, words, search, notice + others),
  };
}
