// Lessons of the seeded past: each course met on its weekdays, and the coaches gave private hours between them.

import { STORE } from '../../core/cast.ts';
import { backdated, DAY, MINUTE, momentOf, now, today } from '../../core/clock.ts';
import { at } from '../../core/queue.ts';
import { staffOf } from '../../core/staff.ts';
import type { Store } from '../../core/stores.ts';
import { crewOf } from '../../history/clubs.ts';
import { customersOf, type Customer } from '../../history/customers.ts';
import { Luck, type PastDay } from '../../history/day.ts';
import { areCourtsFree, seat, someOf, takeRoll } from '../../history/seating.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { COURSE, lessonIdOf } from '../../platform/course/cast.ts';
import { completeLesson, lessonOfCoachDuring, placeLesson } from '../../platform/course/planning.ts';
import { courses, lessons } from '../../platform/course/records.ts';
import { TIMETABLE, type Slot } from '../../platform/course/timetable.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { dayOfSession } from '../../platform/signup/records.ts';
import { callRoll } from '../../platform/signup/signups.ts';
import { openGrowthsOf } from '../../platform/training/records.ts';
import { followUpLesson } from '../coaching/past.ts';
import { receiveGuests } from '../trials/past.ts';
import { PLAN_COURSE } from './cast.ts';

/** By course; 0 is Sunday. Any other met on Wednesdays and Saturdays. */
const WEEKDAYS: Record<number, number[]> = {
  [COURSE.beginners]: [2, 6, 0],
  [COURSE.improvers]: [1, 2, 3, 4, 5],
  [COURSE.doubles]: [3, 5],
  [COURSE.juniors]: [4, 6, 0],
  [COURSE.taster]: [],
  6: [1, 4],
  7: [2, 5, 0],
  8: [1, 3, 6],
  9: [4, 0],
  10: [2, 4, 6],
  12: [0],
};

/**
 * Timetable meetings bring an id derived from course and day; private hours have none.
 */
type Meeting = Pick<Slot, 'courseId' | 'coaches' | 'courts' | 'hours'> & { id?: number };

/**
 * Plays one past lesson from planning to follow-up, each step depending on the one before.
 */
function hold(
  store: Store,
  day: PastDay,
  { id, courseId, coaches, courts, hours }: Meeting,
  students: Customer[],
  luck: Luck,
): void {
  const course = courses.need(courseId);
  const coachIds = coaches.map((coach) => staffOf(coach, store.businessId).id);
  const time = {
    courtIds: courts.map((number) => courtIdOf(store.id, number)),
    startsAt: momentOf(day.date, hours[0] * 60),
    endsAt: momentOf(day.date, hours[1] * 60),
  };
  // Drops the meeting before anything is recorded. Meetings are held one after another, so the
  // earlier one keeps the court or the coach.
  if (
    students.length === 0 ||
    !areCourtsFree(store, day, time) ||
    coachIds.some((coachId) => lessonOfCoachDuring(coachId, time))
  ) {
    return;
  }

  const { places, trialPrice, unitsPerSeat, unitsPerCoach, takesWaitlist, hidden } = course;
  const createdBy = crewOf(store).deskId;
  // The plan is recorded as made a week before a moment of that day, and copies its terms from the
  // course.
  const lesson = backdated(luck.moment(day, 10, 17) - 7 * DAY, () =>
    placeLesson({
      id,
      course,
      storeId: store.id,
      ...time,
      places,
      trialPrice,
      unitsPerSeat,
      unitsPerCoach,
      takesWaitlist,
      hidden,
      coachIds,
      createdBy,
    }),
  );
  // A meeting without coaches is signed and completed by the desk.
  const [coachId = createdBy] = coachIds;
  // Seats must exist before the roll is taken, and the follow-up comes after completion. Private
  // lessons receive no guests.
  const seats = seat(store, day, lesson, students, luck);
  if (!course.isPrivate) receiveGuests(lesson, luck);
  takeRoll(lesson, seats, coachId, luck);
  backdated(lesson.endsAt + 4 * MINUTE, () => completeLesson(lesson, coachId));
  followUpLesson(lesson, seats, luck);
}

/**
 * Fills one day of one store: first the timetable, then perhaps a private hour that has to fit
 * around it.
 */
export function pastDay(store: Store, day: PastDay): void {
  const luck = new Luck(store, day, 4);
  const students = customersOf(store).lessons;
  const slots = TIMETABLE.filter(({ storeId }) => storeId === store.id);

  for (const slot of slots) {
    // Days past count as negative: three days ago gives `lessonIdOf(courseId, -3)`.
    const id = lessonIdOf(slot.courseId, -day.ago);
    // A lesson already on record under this id is left as it is. An empty weekday list means the
    // course never met.
    if (!(WEEKDAYS[slot.courseId] ?? [3, 6]).includes(day.weekday) || lessons.get(id)) continue;
    // The wish is 80% of the places but at most 4, scaled by growth. With 10 places and a growth
    // of 0.5 that is min(8, 4) * 0.5 = 2. The outer `min` keeps the draw within the places.
    const count = Math.min(slot.places, luck.count(Math.min(slot.places * 0.8, 4) * day.growth));
    hold(store, day, { ...slot, id }, someOf(students, count, luck), luck);
  }

  if (store.id === STORE.chaoyang && luck.chance(0.7 * day.growth)) {
    const hour = luck.pick([8, 12, 15, 18]);
    // Takes the first coach of a random timetable slot of this store. The court is fixed, so
    // `hold` drops the hour when that court or the coach is taken.
    const meeting: Meeting = {
      courseId: PLAN_COURSE.private,
      coaches: luck.pick(slots).coaches.slice(0, 1),
      courts: [4],
      hours: [hour, hour + 1],
    };
    hold(store, day, meeting, someOf(students, 1, luck), luck);
  }
}

/** From today on the coaches do the same: late in the evening they close what nobody else did. */
export function closeLessonsToCome(): void {
  // Covers the lessons on record at the time of the call.
  for (const lesson of lessons.where((each) => dayOfSession(each) >= today())) {
    const [coachId] = lesson.coachIds;
    const evening = momentOf(dayOfSession(lesson), 23 * 60 + 30);
    // Without a coach there is nobody to sign the roll, so the lesson is not closed here.
    if (!coachId) continue;
    at(evening, () => {
      // Read at 23:30 rather than when the task is set, because by then the lesson may have been
      // moved, completed or cancelled.
      if (lesson.endsAt > now() || lesson.state === 'completed' || lesson.state === 'cancelled') return;
      // Answers already given stand; only seats without one are called present.
      for (const each of enrolledIn(lesson)) if (!each.rollCall) callRoll(each, 'present', coachId);
      completeLesson(lesson, coachId);
      openGrowthsOf(lesson, coachId);
    });
  }
}
