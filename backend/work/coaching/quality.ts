// How well a coach's completed lessons were filled, followed up and liked, and what came of their trials.

import { dayOf } from '../../core/clock.ts';
import { sumOf, toHundredths } from '../../core/sums.ts';
import type { Scope } from '../../http/scope.ts';
import { lessons, type Lesson } from '../../platform/course/records.ts';
import { reviewOf, type LessonReview } from '../../platform/course/reviews.ts';
import { enrolledIn, freeOf } from '../../platform/signup/places.ts';
import { growthOf } from '../../platform/training/records.ts';
import { isStanding, stateOf, trialsAtStore } from '../../platform/trial/trials.ts';
import { percentOf, rowsBy } from '../reports/grouping.ts';
import { coachFeedbackOf, isCoachedBy } from '../trials/finding.ts';

/**
 * Oldest first. The sort works on the new array made by flatMap and filter, so the stores' own
 * lists keep their order.
 */
export const lessonsOfCoach = (coachId: number, storeIds: number[]) =>
  storeIds
    .flatMap(lessons.ofStore)
    .filter(({ coachIds }) => coachIds.includes(coachId))
    .sort((a, b) => a.startsAt - b.startsAt);

/** Where there was nothing to count there is no rate. */
export const rateOrNull = (part: number, whole: number) => (whole > 0 ? percentOf(part, whole) : null);

const presentIn = (lesson: Lesson) =>
  enrolledIn(lesson).filter(({ rollCall }) => rollCall?.answer === 'present');

/**
 * Adds up seats, not enrollments: one enrollment for two people counts as two arrivals.
 */
const arrivalsIn = (held: Lesson[]) => sumOf(held.flatMap(presentIn), ({ seats }) => seats);

/**
 * The average uses the collectivity score alone; the service and lesson scores play no part.
 */
const ratingOf = (reviews: LessonReview[]) =>
  reviews.length > 0
    ? toHundredths(sumOf(reviews, ({ scores }) => scores.collectivity) / reviews.length)
    : null;

/**
 * The two rates measure different things. The seat rate counts people who came, the full rate
 * counts classes with no free place. If a class of 8 is fully taken and 6 arrive, it is full, yet
 * its seat rate is 6 of 8.
 */
function classFigures(classes: Lesson[]) {
  const classArrived = arrivalsIn(classes);
  const classCapacity = sumOf(classes, ({ places }) => places);
  const fullClassLessons = classes.filter((lesson) => freeOf(lesson) === 0).length;
  return {
    classArrived,
    classCapacity,
    classSeatRate: rateOrNull(classArrived, classCapacity),
    classLessons: classes.length,
    fullClassLessons,
    classFullRate: rateOrNull(fullClassLessons, classes.length),
  };
}

/**
 * Conversion is measured against every standing trial in range, feedback only against completed
 * ones. With 4 trials, 2 of them completed, and 1 sale, conversion is 1 of 4 while feedback is out
 * of 2.
 */
function trialFigures(coachId: number, { storeIds, covers }: Scope) {
  const trials = storeIds
    .flatMap(trialsAtStore)
    .filter((trial) => isCoachedBy(trial, coachId) && isStanding(trial))
    .filter(({ seat: { session } }) => covers(session.storeId, session.startsAt));
  const completed = trials.filter((trial) => stateOf(trial) === 'completed');
  const convertedTrials = trials.filter(({ sale }) => sale).length;
  const feedbackCount = completed.filter(coachFeedbackOf).length;
  return {
    trials: trials.length,
    convertedTrials,
    trialConversionRate: rateOrNull(convertedTrials, trials.length),
    completedTrials: completed.length,
    feedbackCount,
    feedbackRate: rateOrNull(feedbackCount, completed.length),
  };
}

/**
 * Looks only at completed lessons that the scope covers. Lessons still open or cancelled would
 * distort the rates.
 */
export function qualityOf(coachId: number, scope: Scope) {
  const completed = lessonsOfCoach(coachId, scope.storeIds).filter(
    ({ state, storeId, startsAt }) => state === 'completed' && scope.covers(storeId, startsAt),
  );
  const present = completed.flatMap(presentIn);
  // Students on a trial get a trial's feedback instead.
  const students = present.filter(({ trial }) => !trial);
  // Drafts, returned and submitted records are not counted here, so they show up as pending
  // together with the seats that have no record.
  const teachingPublished = students.filter((seat) => growthOf(seat)?.state === 'published').length;
  // Reviews are taken from everyone present, trial students included, unlike the feedback figures
  // above.
  const reviews = present.flatMap((seat) => reviewOf(seat) ?? []);
  // The total of arrivals includes private lessons, the class figures leave them out. It also
  // counts seats, whereas teachingExpected counts enrollments, so the two can differ. The trend
  // groups reviews by the month of the lesson, cut from the day as "YYYY-MM", not by the month of
  // writing.
  return {
    completedLessons: completed.length,
    arrived: arrivalsIn(completed),
    ...classFigures(completed.filter(({ course }) => !course.isPrivate)),
    teachingExpected: students.length,
    teachingPublished,
    teachingPending: students.length - teachingPublished,
    teachingFeedbackRate: rateOrNull(teachingPublished, students.length),
    reviewCount: reviews.length,
    averageRating: ratingOf(reviews),
    reviewTrend: rowsBy(
      reviews,
      ({ seat }) => dayOf(seat.session.startsAt).slice(0, 7),
      (month, some) => ({ month, count: some.length, rating: ratingOf(some) }),
    ),
    ...trialFigures(coachId, scope),
  };
}
