import { venuePicture } from '../../core/pictures.ts';
import { staffMembers } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import {
  clockOf,
  courtNamesOf,
  enrollmentsOfMember,
  type Enrollment,
  type Session,
} from '../signup/records.ts';
import { resaleToWire } from '../signup/resale.ts';
import { SessionTable } from '../signup/SessionTable.ts';
import { defineSignupKind } from '../signup/signups.ts';

/** What a business teaches. Its name, prices and counts are what a new class or lesson starts with. */
export interface Course extends Pick<
  Lesson,
  | 'sportId'
  | 'name'
  | 'price'
  | 'trialPrice'
  | 'places'
  | 'minPlaces'
  | 'confirmMinutes'
  | 'unitsPerSeat'
  | 'unitsPerCoach'
  | 'takesWaitlist'
  | 'hidden'
> {
  id: number;
  businessId: number;
  state: 'active' | 'stopped' | 'deleted';
  /** Where it may be taught; without any, nowhere. */
  storeIds: number[];
  /** The larger, the earlier in the catalogue. */
  sequence: number;
  minutes: number;
  isPrivate: boolean;
  /** The first is its cover. */
  images: string[];
  introduction: string;
  /** HTML. */
  detail: string;
}

/** One meeting of a course: a "schedule" on the wire, a "teaching plan" to staff. */
export interface Lesson extends Session {
  kind: 'schedule';
  course: Course;
  /** The fixed class from which it was opened. */
  classId: number | null;
  /** Staff ids; there may be none yet. */
  coachIds: number[];
  /** Its coaches may change it, though somebody else made it. */
  coachCanManage: boolean;
  /** The lesson units with which each coach is credited. */
  unitsPerCoach: number;
  trialPrice: number;
}

export const courses = new Table<Course>('课程不存在');
export const lessons = new SessionTable<Lesson>('lesson', '课程不存在或已下架');

export const isTaughtAt = (course: Course, storeId: number) =>
  course.state === 'active' && course.storeIds.includes(storeId);

export const courseCoverOf = (course: Course) => course.images[0] ?? venuePicture(course.sportId, course.id);

export const coachesOf = (lesson: Lesson) => lesson.coachIds.map((id) => staffMembers.need(id));

export const coachNamesOf = (lesson: Lesson) =>
  coachesOf(lesson)
    .map(({ name }) => name)
    .join('、');

export const coachAvatarOf = (lesson: Lesson) => coachesOf(lesson)[0]?.avatar ?? '';

/** A member's seats and waits in the lessons of one store, in every state, the latest lesson first. */
export const lessonSeatsOf = (memberId: number, storeId: number) =>
  enrollmentsOfMember(memberId)
    .filter((seat): seat is Enrollment<Lesson> => seat.session.kind === 'schedule')
    .filter(({ session }) => session.storeId === storeId)
    .sort((a, b) => b.session.startsAt - a.session.startsAt || b.id - a.id);

const FIRST_ROW = 90_000_000;

/** A store numbers its seats and waits on its own. The platform's order of a seat has another number. */
export const rowIdOf = (seat: Enrollment) => FIRST_ROW + seat.id;

export const lessonSeatIn = (memberId: number, storeId: number, rowId: number) =>
  lessonSeatsOf(memberId, storeId).find((seat) => rowIdOf(seat) === rowId);

export const lessonOrders = defineSignupKind<Lesson>('schedule', {
  describe({ detail: { session } }) {
    const [start, end] = clockOf(session);
    return {
      schedule_name: session.name,
      coach_name: coachNamesOf(session),
      coach_avatar: coachAvatarOf(session),
      space_name: courtNamesOf(session).join('、'),
      start_time: start,
      end_time: end,
    };
  },
  topFields: (order) => ({ ...resaleToWire(order), saas_order_id: rowIdOf(order.detail) }),
});
