// The life of a class day. Opening it or enrolling its students a second time changes nothing.

import { MINUTE, now, today } from '../../core/clock.ts';
import { memberFiles } from '../../core/memberFiles.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { at } from '../../core/queue.ts';
import { Refusal, refuse } from '../../core/refusal.ts';
import { cardsUsableFor } from '../../platform/cards/paying.ts';
import { cancelLesson, checkNotOver, openLesson } from '../../platform/course/planning.ts';
import { isTaughtAt, lessons, type Lesson } from '../../platform/course/records.ts';
import { enrolledIn, enrollmentOf, isSettled, queueOf } from '../../platform/signup/places.ts';
import { coversPlace, purchaseOf, signUp, signUpByCard, titleOf } from '../../platform/signup/signups.ts';
import {
  daysOf,
  meetsOn,
  periodOf,
  subscriptionsOf,
  tasks,
  tasksOf,
  type ClassTask,
  type Enrolling,
  type FixedClass,
  type Student,
} from './records.ts';
import { termsOf } from './terms.ts';

const become = (task: ClassTask, state: ClassTask['state'], lesson: Lesson | null, notice = '') =>
  tasks.update(task, { state, lesson, notice, enrolling: null });

/** Brings a task up to date: drops a lesson that was cancelled, and takes over one that was made for its day. */
export function settled(task: ClassTask): ClassTask {
  const { fixedClass, day } = task;
  if (task.lesson?.state === 'cancelled') become(task, 'cancelled', null, '教学计划已取消');
  if (task.lesson) return task;
  const made = lessons
    .onDay(fixedClass.storeId, day)
    .filter(({ classId, state }) => classId === fixedClass.id && state !== 'cancelled')
    .find((lesson) => !tasksOf(fixedClass.id).some((other) => other.lesson === lesson));
  return made ? become(task, 'created', made) : task;
}

/** Answers why `work` was refused; the empty text when it was not. */
export function refusalOf(work: () => unknown): string {
  try {
    work();
    return '';
  } catch (error) {
    if (error instanceof Refusal) return error.message;
    throw error;
  }
}

/** A day that cannot take place is refused, and its task keeps the reason. */
export function openTask(task: ClassTask, staffId: number): Lesson {
  const { fixedClass, day, lesson } = settled(task);
  const { id: classId, course, storeId, courtIds, typedPlace, coachIds } = fixedClass;
  if (lesson) return lesson;
  if (fixedClass.state === 'deleted') refuse('班级已删除，不能再开课');
  if (day < today()) refuse('上课日期已过，不能再开课');

  const fault = refusalOf(() => {
    if (!isTaughtAt(course, storeId)) refuse(`课程「${course.name}」已停开或不在本门店使用`);
    const where = { storeId, courtIds, typedPlace, ...periodOf(fixedClass, day) };
    const draft = { ...termsOf(fixedClass), ...where, course, classId, coachIds, createdBy: staffId };
    become(task, 'created', openLesson(draft));
  });
  if (fault) become(task, 'error', null, fault);
  return task.lesson ?? refuse(fault, 409);
}

/** Their own card while it can pay, or the only one that can: they may have bought the next. */
function payingCardOf(lesson: Lesson, memberId: number, cardId: number): number {
  const able = cardsUsableFor(purchaseOf(lesson, memberId)).filter(({ id }) =>
    coversPlace(lesson, memberId, id),
  );
  return (able.length === 1 && able[0]?.id) || cardId;
}

function enrol(
  lesson: Lesson,
  { fileId, cardId, automatic }: Student & { automatic: boolean },
  staffId: number,
) {
  const { memberId, state } = memberFiles.need(fileId);
  const held = enrollmentOf(lesson, memberId);
  if (held && isSettled(held)) return 'enrolled';
  if (state !== 'normal') refuse('会员已停用或删除');
  if (!automatic) {
    const content = `${titleOf(lesson)}已开课，请确认是否报名。`;
    const link = `/course/${lesson.id}?sid=${lesson.storeId}`;
    notifyMember(memberId, { title: '订阅的班级已开课', content, link });
    return 'pendingConfirm';
  }
  const request = { memberId, staffId };
  const seat =
    cardId === null
      ? signUp(lesson, request)
      : signUpByCard(lesson, request, payingCardOf(lesson, memberId, cardId));
  return isSettled(seat) ? 'enrolled' : 'pendingPayment';
}

/** Enrolls the fixed students and the subscribers. A second call tries only those who were refused, and names them. */
export function orderTask(task: ClassTask, staffId: number): Enrolling {
  const { fixedClass, state, lesson, enrolling } = settled(task);
  if (state === 'locked' && enrolling) return enrolling;
  if (!lesson) refuse('这一天还没开课，请先开课');
  checkNotOver(lesson);

  const known: Enrolling['done'] = enrolling?.done ?? new Map();
  const done: Enrolling['done'] = new Map();
  const faults = new Map<number, string>();
  const fixed = fixedClass.students.map((student) => ({ ...student, automatic: true }));
  for (const student of [...fixed, ...subscriptionsOf(fixedClass.id)]) {
    const { fileId } = student;
    if (known.has(fileId) || done.has(fileId)) continue;
    const fault = refusalOf(() => done.set(fileId, enrol(lesson, student, staffId)));
    if (fault) faults.set(fileId, `${memberFiles.need(fileId).name}：${fault}`);
    else faults.delete(fileId);
  }
  const errors = [...faults.values()];
  tasks.update(task, {
    state: errors.length > 0 ? 'warning' : 'locked',
    notice: errors.join('；'),
    enrolling: { done: new Map([...known, ...done]), errors },
  });
  return { done, errors };
}

export function cancelTask(task: ClassTask, staffId: number): void {
  const { lesson } = settled(task);
  if (lesson && enrolledIn(lesson).length + queueOf(lesson).length > 0) refuse('已有学员报名，请先取消报名');
  if (lesson) cancelLesson(lesson, { staffId, remark: '班级本次不开课' });
  become(task, 'cancelled', null);
}

const dueOf = ({ fixedClass, day }: ClassTask) =>
  periodOf(fixedClass, day).startsAt - fixedClass.leadMinutes * MINUTE;

function openWhenDue(task: ClassTask): void {
  const { fixedClass, day } = task;
  at(Math.max(now(), dueOf(task)), () => {
    const isCalledFor = tasks.get(task.id) && fixedClass.automatic && settled(task).state === 'waiting';
    if (!isCalledFor || now() < dueOf(task) || periodOf(fixedClass, day).endsAt <= now()) return;
    // A refusal stays on the task, for staff to find.
    refusalOf(() => {
      openTask(task, fixedClass.createdBy);
      orderTask(task, fixedClass.createdBy);
    });
  });
}

/** Brings the tasks in line with the class. Days that have a lesson, or were called off, stay as they are. */
export function planTasks(fixedClass: FixedClass): void {
  const { id, state } = fixedClass;
  for (const task of tasksOf(id).map(settled)) {
    if (task.lesson || task.state === 'cancelled') continue;
    if (state === 'deleted') become(task, 'cancelled', null);
    else if (!meetsOn(fixedClass, task.day) || state === 'stopped') tasks.remove(task.id);
  }
  if (state !== 'active') return;

  const planned = new Set(tasksOf(id).map(({ day }) => day));
  for (const day of daysOf(fixedClass, today())) {
    if (!planned.has(day)) {
      tasks.add({ fixedClass, day, state: 'waiting', notice: '', lesson: null, enrolling: null });
    }
  }
  if (fixedClass.automatic) {
    tasksOf(id)
      .filter((task) => task.state === 'waiting')
      .forEach(openWhenDue);
  }
}
