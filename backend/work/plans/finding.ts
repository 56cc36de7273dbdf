// Which lessons a staff member reaches, and what they may do with them.

import { isDay, momentOf } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import { lessonScopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { lessons, type Lesson } from '../../platform/course/records.ts';
import { LESSON_STATUS } from '../../platform/course/wire.ts';
import { enrolledIn, hasVacancy, isUpcoming, takenOf } from '../../platform/signup/places.ts';
import { enrollments, type Enrollment } from '../../platform/signup/records.ts';

type Deed = 'view' | 'create' | 'edit' | 'delete' | 'enroll' | 'cancel' | 'signin';

/** The portal in which a deed is never done, whatever the rights. */
const NOT_IN: Partial<Record<Deed, Acting['portal']>> = {
  create: 'sales',
  edit: 'sales',
  delete: 'sales',
  signin: 'sales',
  enroll: 'coach',
  cancel: 'coach',
};

const PAGES = '/schedules /schedule-calendar /class-records /training-waitlist';

const PRIVATE = 1;
const DAY_MINUTES = 1440;

export function requirePlanRight(call: Call, deed: Deed): Acting {
  // Viewing is tied to the four pages above, the other deeds to a key made from their own name:
  // `enroll` asks for `schedules.edu_schedule_enroll`. Renaming a `Deed` therefore changes the
  // right that is asked for.
  const key = deed === 'view' ? PAGES : `schedules.edu_schedule_${deed}`;
  const acting = requireRight(call, key, `edu:schedule:${deed}`);
  // Holding the right is not enough: a coach with the right to enroll still gets 403. `view` has
  // no entry in `NOT_IN`, so no portal is shut out of it.
  return acting.portal === NOT_IN[deed] ? refuse('没有操作权限', 403) : acting;
}

/** A coach reaches the lessons that they teach, anybody else those of their stores. */
export const reaches = ({ portal, staff }: Acting, lesson: Lesson) =>
  portal === 'coach' ? lesson.coachIds.includes(staff.id) : storeIdsOf(staff).includes(lesson.storeId);

/**
 * Reach is part of the lookup, so callers need no check of their own for store or coach.
 */
export const requireLesson = (acting: Acting, id: number) =>
  lessons.need(id, (lesson) => reaches(acting, lesson));

export function requireManageable(acting: Acting, id: number): Lesson {
  const lesson = requireLesson(acting, id);
  // `requireLesson` has already made sure that a coach teaches this lesson. To manage it they must
  // also have made it, or find it opened to coaches; in other portals reach is enough.
  const isTheirs = lesson.createdBy === acting.staff.id || lesson.coachCanManage;
  return acting.portal !== 'coach' || isTheirs ? lesson : refuse('该计划未开放给教练管理', 403);
}

export function readPeriod(input: Input): Pick<Lesson, 'startsAt' | 'endsAt'> {
  const day = input.text('date');
  const start = input.int('startMin', -1);
  const end = input.int('endMin');
  if (!isDay(day)) refuse('开课日期不正确');
  // A missing start falls back to -1 and is refused, while 0 is a true start at midnight. The end
  // may be 1440, so 1380 to 1440 passes, but a lesson cannot run into the next day.
  if (start < 0 || end > DAY_MINUTES || end <= start) refuse('上课时间不正确');
  return { startsAt: momentOf(day, start), endsAt: momentOf(day, end) };
}

export const isLessonSeat = (seat: Enrollment): seat is Enrollment<Lesson> =>
  seat.session.kind === 'schedule';

/**
 * The cast rests on `isLessonSeat` in the condition; without it, seats of other kinds of session
 * would pass as lesson seats.
 */
export const requireSeat = (acting: Acting, id: number) =>
  enrollments.need(id, (seat) => isLessonSeat(seat) && reaches(acting, seat.session)) as Enrollment<Lesson>;

export const isShortOfPeople = (lesson: Lesson) => isUpcoming(lesson) && takenOf(lesson) < lesson.minPlaces;

/** The lessons of the request's stores and days, the earliest first. */
export function lessonsInScope(acting: Acting, call: Call): Lesson[] {
  const { storeIds, from, to, days, covers } = lessonScopeOf(call);
  // With both ends of the span known, lessons are fetched day by day; otherwise the store's whole
  // list is taken. `covers` and `reaches` are applied either way. Lessons that start together are
  // ordered by id, which keeps the order stable.
  return storeIds
    .flatMap((id) => (from && to ? days().flatMap((day) => lessons.onDay(id, day)) : lessons.ofStore(id)))
    .filter((lesson) => covers(lesson.storeId, lesson.startsAt) && reaches(acting, lesson))
    .sort((a, b) => a.startsAt - b.startsAt || a.id - b.id);
}

export function listLessons(acting: Acting, call: Call): Lesson[] {
  // A filter that the request leaves out lets every lesson pass. One that is there needs a single
  // match: `coachId` 3 and 5 keeps a lesson taught by 5 and 8. Different filters must all agree.
  const isAsked = (name: string, ...own: (number | null)[]) =>
    !call.has(name) || call.ints(name).some((id) => own.includes(id));
  const signups = call.text('enrollmentFilter');
  return lessonsInScope(acting, call).filter(
    (lesson) =>
      isAsked('status', LESSON_STATUS[lesson.state]) &&
      isAsked('classId', lesson.classId) &&
      isAsked('courseId', lesson.course.id) &&
      isAsked('coachId', ...lesson.coachIds) &&
      isAsked('spaceId', ...lesson.courtIds) &&
      (!call.has('isPrivate') || lesson.course.isPrivate === (call.int('isPrivate') === PRIVATE)) &&
      (!call.flag('availableForTrial') || hasVacancy(lesson)) &&
      (signups !== 'enrolled' || enrolledIn(lesson).length > 0) &&
      (signups !== 'risk' || isShortOfPeople(lesson)),
  );
}
