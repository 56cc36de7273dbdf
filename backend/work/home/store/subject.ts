// How full a store's lessons are.

import { minutesOf } from '../../../core/clock.ts';
import { sumOf } from '../../../core/sums.ts';
import type { Call, Subject } from '../../../http/subject.ts';
import { freeOf, queueOf, takenOf } from '../../../platform/signup/places.ts';
import { isShortOfPeople, lessonsInScope, requirePlanRight } from '../../plans/finding.ts';

/**
 * Cancelled lessons count only in scheduleCount; every other figure comes from the lessons still
 * held. With ten lessons of which two are cancelled, scheduleCount is 10 while places, takings and
 * vacancies are summed over 8. riskCancelCount and riskSchedules share one list, so the number
 * always matches the rows shown.
 */
function dailyOverview(call: Call) {
  const lessons = lessonsInScope(requirePlanRight(call, 'view'), call);
  const held = lessons.filter(({ state }) => state !== 'cancelled');
  const short = held.filter(isShortOfPeople);
  return {
    scheduleCount: lessons.length,
    enrolledCount: sumOf(held, takenOf),
    totalQuota: sumOf(held, ({ places }) => places),
    vacancyCount: sumOf(held, freeOf),
    alternateCount: held.flatMap(queueOf).length,
    riskCancelCount: short.length,
    riskSchedules: short.map((lesson) => ({
      id: lesson.id,
      name: lesson.name,
      startMin: minutesOf(lesson.startsAt),
      useCount: takenOf(lesson),
      minUseCount: lesson.minPlaces,
    })),
  };
}

export const storeHome: Subject = { routes: { 'GET /api/schedules/daily-overview': dailyOverview } };
