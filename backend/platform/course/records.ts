import { staffMembers } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { clockOf, courtNamesOf, type Session } from '../signup/records.ts';
import { resaleToWire } from '../signup/resale.ts';
import { SessionTable } from '../signup/SessionTable.ts';
import { defineSignupKind } from '../signup/signups.ts';

/** What a business teaches. Its name and price are what a new lesson starts with. */
export interface Course {
  id: number;
  businessId: number;
  sportId: number;
  name: string;
  price: number;
  isPrivate: boolean;
  cover: string;
  introduction: string;
  /** What a lesson covers, a line each. */
  topics: string[];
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

export const coachesOf = (lesson: Lesson) => lesson.coachIds.map((id) => staffMembers.need(id));

export const coachNamesOf = (lesson: Lesson) =>
  coachesOf(lesson)
    .map(({ name }) => name)
    .join('、');

export const coachAvatarOf = (lesson: Lesson) => coachesOf(lesson)[0]?.avatar ?? '';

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
  topFields: resaleToWire,
});
