import { Table } from '../../core/table.ts';
import { clockOf, type Session } from '../signup/records.ts';
import { resaleToWire } from '../signup/resale.ts';
import { defineSignupKind } from '../signup/signups.ts';

export interface Teacher {
  name: string;
  avatar: string;
  intro: string;
}

export interface Course {
  id: number;
  cover: string;
  introduction: string;
  /** What a lesson covers, a line each. */
  topics: string[];
}

/** One meeting of a course: a "schedule" on the wire. */
export interface Lesson extends Session {
  kind: 'schedule';
  course: Course;
  teachers: [Teacher, ...Teacher[]];
}

export const lessons = new Table<Lesson>('课程不存在或已下架');

export const teacherNamesOf = (lesson: Lesson) => lesson.teachers.map(({ name }) => name).join('、');

export const lessonOrders = defineSignupKind<Lesson>('schedule', {
  describe({ detail: { session } }) {
    const [start, end] = clockOf(session);
    return {
      schedule_name: session.name,
      coach_name: teacherNamesOf(session),
      coach_avatar: session.teachers[0].avatar,
      space_name: session.courts.join('、'),
      start_time: start,
      end_time: end,
    };
  },
  topFields: resaleToWire,
});
