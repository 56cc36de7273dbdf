// What coaches have taught. Only students who were called present count; a lesson that was held and closed counts
// for its coaches, who are paid for it, even if nobody came.

import { MINUTE, now } from '../../core/clock.ts';
import { staffName } from '../../core/staff.ts';
import { sumOf, toHundredths, totalOf } from '../../core/sums.ts';
import type { Scope } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { courses, lessons, type Lesson } from '../../platform/course/records.ts';
import { enrolledIn, takenOf } from '../../platform/signup/places.ts';
import { isAsked, requireReport } from './access.ts';
import { storeName } from './cards.ts';
import { unitsOf } from './consumption.ts';
import { recognised } from './figures.ts';
import { centsShare, percentOf, rowsBy } from './grouping.ts';

/** One coach's part in a lesson: the whole of its time, and an equal share of its students and money. */
export interface Teaching {
  lesson: Lesson;
  coachId: number;
  /** The lesson's places that were booked. */
  taken: number;
  /**
   * Seats of the students called present, divided by the number of coaches, so it can be a
   * fraction: 5 seats under two coaches give 2.5 each.
   */
  attendees: number;
  units: number;
  revenue: number;
}

/**
 * Yields one entry for each coach of each lesson, so a lesson with two coaches appears twice.
 * Lessons still to come are left out, as are cancelled ones.
 */
export function teachingsIn(scope: Scope): Teaching[] {
  // Indexed by order id, so that each student's money can be found without searching the whole
  // list again.
  const useOfOrder = new Map(recognised(scope).map((use) => [use.order.id, use]));
  return scope.storeIds
    .flatMap(lessons.ofStore)
    .filter(({ state, startsAt }) => state === 'completed' || (state !== 'cancelled' && startsAt <= now()))
    .filter(({ storeId, startsAt }) => scope.covers(storeId, startsAt))
    .flatMap((lesson) => {
      const present = enrolledIn(lesson).filter(({ rollCall }) => rollCall?.answer === 'present');
      // A lesson that has begun but is not closed yet needs somebody present to count.
      if (present.length === 0 && lesson.state !== 'completed') return [];
      // A present student whose order has no recognised use in this scope adds to the attendees
      // but brings no units or money.
      const uses = present.flatMap(({ orderId }) => useOfOrder.get(orderId ?? 0) ?? []);
      // A lesson without coaches causes no division by zero, because the map below then has
      // nothing to run over.
      const coaches = lesson.coachIds.length;
      // Units are divided plainly, but money goes through centsShare with the coach's position, as
      // a plain division could leave fractions of a cent.
      return lesson.coachIds.map((coachId, position) => ({
        lesson,
        coachId,
        taken: takenOf(lesson),
        attendees: sumOf(present, ({ seats }) => seats) / coaches,
        units: sumOf(uses, unitsOf) / coaches,
        revenue: centsShare(totalOf(uses), coaches, position),
      }));
    });
}

/**
 * Adds up a group of teachings. Time is counted in full for each coach, so in a row for a store or
 * course a one-hour lesson with two coaches gives 120 minutes and 2 sessions.
 */
function figuresOf(teachings: Teaching[]) {
  const sum = (valueOf: (teaching: Teaching) => number) => sumOf(teachings, valueOf);
  const revenue = sum((one) => one.revenue);
  const attendees = sum((one) => one.attendees);
  // Attendees are rounded for display only; the price per customer uses the unrounded sum. Revenue
  // of 10000 over 2.5 attendees gives 4000, and with no attendees the && gives 0 instead of
  // dividing. The price per session needs a group that is not empty.
  return {
    coachHours: toHundredths(sum(({ lesson }) => lesson.unitsPerCoach)),
    durationMin: sum(({ lesson }) => (lesson.endsAt - lesson.startsAt) / MINUTE),
    sessions: teachings.length,
    attendanceRate: percentOf(
      sum(({ taken }) => taken),
      sum(({ lesson }) => lesson.places),
    ),
    attendees: toHundredths(attendees),
    consumeCount: toHundredths(sum(({ units }) => units)),
    revenue,
    perCustomerPrice: attendees && Math.round(revenue / attendees),
    perSessionPrice: Math.round(revenue / teachings.length),
  };
}

export function coachReport(call: Call) {
  const { span, coachId } = requireReport(call, 'coach');
  const courseIds = call.ints('courseId');
  // The filter works on teachings, not lessons, so asking for one coach keeps that coach's share
  // of a joint lesson and drops the others'.
  const teachings = teachingsIn(span).filter(
    (one) =>
      isAsked(coachId, one.coachId) && (courseIds.length === 0 || courseIds.includes(one.lesson.course.id)),
  );
  // Groups the same filtered teachings by whichever id is given, and puts the heading's fields
  // before the figures.
  const by = (idOf: (one: Teaching) => number, headingOf: (id: number) => object) =>
    rowsBy(teachings, idOf, (id, some) => ({ ...headingOf(id), ...figuresOf(some) }));
  return {
    byCoach: by(
      (one) => one.coachId,
      (id) => ({ coachId: id, coachName: staffName(id) }),
    ),
    byStadium: by(
      ({ lesson }) => lesson.storeId,
      (id) => ({ id, name: storeName(id) }),
    ),
    byCourse: by(
      ({ lesson }) => lesson.course.id,
      (id) => ({ id, name: courses.need(id).name }),
    ),
  };
}
