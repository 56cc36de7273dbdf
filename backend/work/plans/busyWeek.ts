/*
 * Places 150 lessons in one store over seven days from the given date, taking the courses taught
 * there in turn.
 */
import { STORE } from '../../core/cast.ts';
import { DAY, HOUR, isDay, momentOf } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { placeLesson } from '../../platform/course/planning.ts';
import { courses, isTaughtAt } from '../../platform/course/records.ts';

const PLANS = 150;

/** Three at a time, from morning to night, without coaches or courts: they are in nobody's way. */
export function fillWeek(monday: string): void {
  if (!isDay(monday)) refuse('日期不正确');
  const storeId = STORE.chaoyang;
  const taught = courses.where((course) => isTaughtAt(course, storeId));
  for (let index = 0; index < PLANS; index += 1) {
    const course = taught[index % taught.length] ?? refuse('门店没有课程');
    // Seven indices in a row share one time, a day apart, and the next seven start half an hour
    // later: index 8 falls on the second day at 7:30.
    const startsAt = momentOf(monday, 7 * 60) + (index % 7) * DAY + Math.floor(index / 7) * 0.5 * HOUR;
    const period = { startsAt, endsAt: startsAt + 1.5 * HOUR };
    placeLesson({ ...period, course, storeId, places: course.places, typedPlace: '室外训练区' });
  }
}
