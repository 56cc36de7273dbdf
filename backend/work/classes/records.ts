import { DAY, dayOf, momentOf, weekdayOf } from '../../core/clock.ts';
import { Table } from '../../core/table.ts';
import type { Course, Lesson } from '../../platform/course/records.ts';
import type { Terms } from './terms.ts';

/** When a class meets. */
export interface Timetable {
  firstDay: string;
  lastDay: string;
  /** From 1, Monday, to 7. */
  weekdays: number[];
  startMin: number;
  endMin: number;
}

export interface Student {
  fileId: number;
  /** Null for a subscriber who pays each lesson by itself. */
  cardId: number | null;
}

/** A weekly series of lessons with the same people. */
export interface FixedClass extends Terms, Timetable, Pick<Lesson, 'courtIds' | 'typedPlace' | 'coachIds'> {
  id: number;
  course: Course;
  storeId: number;
  state: Course['state'];
  students: Student[];
  /** Opens each day by itself, `leadMinutes` before the lesson, and enrolls its students. */
  automatic: boolean;
  leadMinutes: number;
  label: string;
  createdBy: number;
}

export interface Subscription extends Student {
  id: number;
  fixedClass: FixedClass;
  /** Otherwise the member is asked about each lesson. */
  automatic: boolean;
}

export interface Enrolling {
  /** What became of each student, by file id. They are not tried again, even if they have left the lesson since. */
  done: Map<number, 'enrolled' | 'pendingConfirm' | 'pendingPayment'>;
  errors: string[];
}

/** One class day. Read its state through `settled`: its lesson can be made and cancelled elsewhere too. */
export interface ClassTask {
  id: number;
  fixedClass: FixedClass;
  day: string;
  state: 'waiting' | 'created' | 'locked' | 'cancelled' | 'error' | 'warning';
  notice: string;
  lesson: Lesson | null;
  enrolling: Enrolling | null;
}

export const classes = new Table<FixedClass>('班级不存在或已删除');
export const subscriptions = new Table<Subscription>('订阅不存在');
export const tasks = new Table<ClassTask>('班级任务不存在，请刷新');

export const classesOfStore = classes.index(({ storeId }) => storeId);
export const subscriptionsOf = subscriptions.index(({ fixedClass }) => fixedClass.id);
export const tasksOf = tasks.index(({ fixedClass }) => fixedClass.id);

/** Passes one member's places in classes to another, who is in no class twice. */
export function moveStudent(from: number, to: number): void {
  const moved = (student: Student) => (student.fileId === from ? { ...student, fileId: to } : student);
  for (const fixedClass of classes.where(({ students }) => students.some(({ fileId }) => fileId === from))) {
    const students = new Map(fixedClass.students.map((student) => [moved(student).fileId, moved(student)]));
    classes.update(fixedClass, { students: [...students.values()] });
  }
  for (const own of subscriptions.where(({ fileId }) => fileId === from)) {
    subscriptions.update(own, { fileId: to });
  }
}

export const meetsOn = ({ firstDay, lastDay, weekdays }: Timetable, day: string) =>
  firstDay <= day && day <= lastDay && weekdays.includes(weekdayOf(day) || 7);

/** Its days from `from` on. */
export function daysOf(timetable: Timetable, from: string): string[] {
  const start = momentOf(from > timetable.firstDay ? from : timetable.firstDay);
  const length = (momentOf(timetable.lastDay) - start) / DAY + 1;
  return Array.from({ length }, (_, index) => dayOf(start + index * DAY)).filter((day) =>
    meetsOn(timetable, day),
  );
}

export const periodOf = ({ startMin, endMin }: Timetable, day: string) => ({
  startsAt: momentOf(day, startMin),
  endsAt: momentOf(day, endMin),
});
