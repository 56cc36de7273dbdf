import { refuse } from '../../core/refusal.ts';
import type { LessonDraft } from '../../platform/course/planning.ts';
import { lessons, type Lesson } from '../../platform/course/records.ts';
import { dayOfSession } from '../../platform/signup/records.ts';
import { tasksOf } from '../classes/records.ts';
import { settled } from '../classes/tasks.ts';

export const standingOn = (storeId: number, startsAt: number) =>
  lessons.onDay(storeId, dayOfSession({ startsAt })).filter(({ state }) => state !== 'cancelled');

/** A class has one lesson a day, be it made in the form, moved there or copied. */
export function checkClassDayFree(
  { classId, storeId, startsAt }: Pick<LessonDraft, 'classId' | 'storeId' | 'startsAt'>,
  own?: Lesson,
): void {
  if (classId && standingOn(storeId, startsAt).some((other) => other !== own && other.classId === classId)) {
    refuse(`这个班级在 ${dayOfSession({ startsAt })} 已经开过课了`, 409);
  }
}

/** A lesson cannot be copied to a day that was called off, as for a holiday. The class's own task can open it again. */
export function checkNotCalledOff({ classId, startsAt }: Pick<LessonDraft, 'classId' | 'startsAt'>): void {
  const day = dayOfSession({ startsAt });
  const task = classId && tasksOf(classId).find((one) => one.day === day);
  if (task && settled(task).state === 'cancelled') refuse(`这个班级在 ${day} 已取消开课`, 409);
}
