// Who should teach a lesson: whoever is free then, and has the fewest hours in that month.

import { DAY, dayOf, MINUTE, momentOf } from '../../core/clock.ts';
import { isActive, staffMembers, storeIdsOf } from '../../core/staff.ts';
import { storesOf, type Store } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import type { Input } from '../../http/Input.ts';
import { lessonOfCoachDuring } from '../../platform/course/planning.ts';
import { lessons, type Lesson } from '../../platform/course/records.ts';
import { readPeriod } from './finding.ts';

/**
 * Limits are hours in one calendar month. levelOf turns them into minutes, and recommendCoaches
 * sends them along so that a reader can draw the same lines.
 */
const THRESHOLDS = { orangeHours: 90, redHours: 120 };
const RECOMMENDED = 3;

type Candidate = ReturnType<typeof candidatesFor>[number];

const lengthOf = ({ startsAt, endsAt }: Pick<Lesson, 'startsAt' | 'endsAt'>) => (endsAt - startsAt) / MINUTE;

/**
 * Minutes to hours with one decimal: 95 minutes give 15.83, rounded to 16, so 1.6 hours.
 */
const hoursOf = (minutes: number) => Math.round(minutes / 6) / 10;

/**
 * Both limits belong to orange: exactly 90 hours (5400 minutes) and exactly 120 hours (7200) are
 * orange, and 7201 minutes is red.
 */
function levelOf(minutes: number) {
  if (minutes > THRESHOLDS.redHours * 60) return 'red';
  return minutes < THRESHOLDS.orangeHours * 60 ? 'normal' : 'orange';
}

function lessonsOfMonth(businessId: number, month: string): Lesson[] {
  // Always 31 days from the first of the month. In a shorter month the last ones fall into the
  // next, and the startsWith test below drops them.
  const days = Array.from({ length: 31 }, (_, index) => dayOf(momentOf(`${month}-01`) + index * DAY));
  // Hours count across all stores of the business, since a coach may teach in several. The result
  // runs store by store, and by day within a store.
  return storesOf(businessId)
    .flatMap(({ id }) => days.flatMap((day) => (day.startsWith(month) ? lessons.onDay(id, day) : [])))
    .filter(({ state }) => state !== 'cancelled');
}

function candidatesFor(store: Store, input: Input) {
  const period = readPeriod(input);
  const courseId = input.int('courseId');
  const edited = lessons.get(input.int('excludeScheduleId'));
  // A lesson under edit counts as such only in its own store; one of another store stays among the
  // coach's hours.
  const own = edited?.storeId === store.id ? edited : undefined;
  const month = dayOf(period.startsAt).slice(0, 7);
  // Without the edited lesson, since its length comes back through the asked period and would
  // otherwise be counted twice.
  const others = lessonsOfMonth(store.businessId, month).filter((lesson) => lesson !== own);
  // When editing, the lesson's present coaches are the previous ones. Otherwise it is a lesson of
  // the same course and store that began earlier in the same month; nothing before the first of
  // the month is looked at.
  const previous =
    own ??
    others.findLast(
      ({ course, storeId, startsAt }) =>
        course.id === courseId && storeId === store.id && startsAt < period.startsAt,
    );

  // The sort at the end puts free coaches first, then fewer minutes first. recommendCoaches and
  // explain both rely on that order.
  return staffMembers
    .where((staff) => isActive(staff) && staff.workspaces.includes('coach'))
    .filter((staff) => storeIdsOf(staff).includes(store.id))
    .map(({ id, name }) => {
      const taught = others.filter(({ coachIds }) => coachIds.includes(id));
      const currentMinutes = sumOf(taught, (lesson) => lengthOf(lesson));
      const projectedMinutes = currentMinutes + lengthOf(period);
      return {
        id,
        name,
        conflict: lessonOfCoachDuring(id, period, own) !== undefined,
        load: { month, currentMinutes, projectedMinutes, level: levelOf(projectedMinutes) },
        isPreviousCoach: previous?.coachIds.includes(id) ?? false,
        sameCourseCount: taught.filter(({ course }) => course.id === courseId).length,
      };
    })
    .sort((a, b) => Number(a.conflict) - Number(b.conflict) || a.load.currentMinutes - b.load.currentMinutes);
}

/**
 * Expects the free coaches sorted by minutes taught, since the first is presented as the one with
 * the fewest. Busy coaches are named only if somebody is free.
 */
function explain([first, ...others]: Candidate[], busy: Candidate[]): string {
  if (!first) return '这个时段没有空闲的教练，建议换一个时间。';
  const aboutOther = ({ name, load, sameCourseCount }: Candidate) =>
    `${name}也有空，排入后当月 ${hoursOf(load.projectedMinutes)} 小时` +
    `${sameCourseCount > 0 ? `，带过 ${sameCourseCount} 节同课程` : ''}${load.level === 'normal' ? '' : '，已到疲劳预警线'}。`;
  return [
    `建议优先安排${first.name}：在有空的教练里课时最少，排入后当月 ${hoursOf(first.load.projectedMinutes)} 小时。`,
    ...others.map(aboutOther),
    busy.length > 0 ? `${busy.map(({ name }) => name).join('、')}在该时段已有课程。` : '',
  ].join('');
}

export function recommendCoaches(store: Store, input: Input) {
  const candidates = candidatesFor(store, input);
  const best = candidates.filter(({ conflict }) => !conflict).slice(0, RECOMMENDED);
  const busy = candidates.filter(({ conflict }) => conflict);
  // Busy coaches count in the average too. With 600, 1200 and 3000 minutes it is 1600, so only the
  // first, below 800, has a low load. Without candidates the division has no meaning, but then no
  // row reads it.
  const average = sumOf(candidates, ({ load }) => load.currentMinutes) / candidates.length;
  return {
    thresholds: THRESHOLDS,
    recommendedIds: best.map(({ id }) => id),
    candidates: candidates.map(({ load, ...coach }) => ({
      ...coach,
      months: [load],
      lowLoad: load.currentMinutes < average / 2,
    })),
    explanation: input.flag('explain') ? { source: 'ai', text: explain(best, busy) } : undefined,
  };
}
