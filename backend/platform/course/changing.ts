// Changing a lesson that people may have booked already.

import { today } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { enrolledIn, queueOf, standingOffersIn, takenOf } from '../signup/places.ts';
import { clockOf, courtNamesOf, dayOfSession, enrollmentsOf, orderOf } from '../signup/records.ts';
import { tellEnrolled } from '../signup/sessions.ts';
import { serveQueue, titleOf } from '../signup/signups.ts';
import { checkLesson, checkNotOver, confirmMomentOf, countAtConfirmTime } from './planning.ts';
import { coachNamesOf, lessons, type Lesson } from './records.ts';

/**
 * What is left out cannot be edited here: a lesson keeps its store, course and class, and its
 * state moves only through the functions in `planning.ts`.
 */
type LessonChanges = Partial<Omit<Lesson, 'id' | 'kind' | 'state' | 'course' | 'storeId' | 'classId'>>;

/** What those who attend have to know. */
const arrangementsOf = (lesson: Lesson) => [
  `时间改为 ${dayOfSession(lesson)} ${clockOf(lesson).join('-')}`,
  `场地改为 ${courtNamesOf(lesson).join('、') || '待定'}`,
  `教练改为 ${coachNamesOf(lesson) || '待安排'}`,
];

function checkChange(lesson: Lesson, next: Lesson): void {
  checkNotOver(lesson);
  const day = dayOfSession(next);
  const taken = takenOf(lesson);
  // `checkLesson` skips its own check of the date when it is given the present lesson, so this one
  // stands in for it. A lesson of yesterday can still be edited if it stays on that day.
  if (day !== dayOfSession(lesson) && day < today()) refuse(`不能在过去的日期排课：${day}`);
  if (next.places < taken) refuse(`满班人数不能小于同时在场人数（${taken} 人）`);
  if (next.unitsPerSeat !== lesson.unitsPerSeat && enrolledIn(lesson).length > 0) {
    refuse(`已有学员按 ${lesson.unitsPerSeat} 课时报名，课时消耗不能修改`);
  }
  // A place on offer counts like a wait, so either one keeps the waitlist open.
  if (!next.takesWaitlist && queueOf(lesson).length + standingOffersIn(lesson).length > 0) {
    refuse('还有候补或转让中的名额，不能关闭候补');
  }
  checkLesson(next, lesson);
}

/** Moves the orders' times along with the lesson. Waits and offers end as long before it as they did. */
function moveEnrollments(lesson: Lesson, { startsAt, endsAt }: Lesson): void {
  // The shift is taken from the old start, so this has to run before the lesson itself is updated.
  // Moved from 10:00 to 12:00, a wait that ended at 08:00 ends at 10:00.
  const shift = startsAt - lesson.startsAt;
  for (const { wait } of queueOf(lesson)) if (wait) wait.cutoff += shift;
  for (const offer of standingOffersIn(lesson)) offer.until += shift;
  for (const order of enrollmentsOf(lesson).map(orderOf)) {
    if (order) orders.update(order, { period: { startsAt, endsAt } });
  }
}

/** What was paid stays as it is: a new price holds for those who come later. */
export function changeLesson(lesson: Lesson, changes: LessonChanges, staffId: number): void {
  // A merged copy to check and compare with; the lesson stays untouched until everything has
  // passed.
  const next = { ...lesson, ...changes };
  checkChange(lesson, next);
  const before = arrangementsOf(lesson);
  // Only lines that differ are told. A change of price alone leaves this empty, and nobody gets a
  // notice.
  const news = arrangementsOf(next)
    .filter((line) => !before.includes(line))
    .join('，');
  const isCountedAnew = confirmMomentOf(next) !== confirmMomentOf(lesson);

  if (news) {
    for (const seat of [...enrolledIn(lesson), ...queueOf(lesson)]) {
      tellEnrolled(seat, '课程有调整', `有调整：${news}。`);
    }
  }
  moveEnrollments(lesson, next);
  for (const coachId of next.coachIds) {
    // Only coaches who are new to the lesson are told, and not the one who makes the change.
    if (lesson.coachIds.includes(coachId) || coachId === staffId) continue;
    notifyStaff(staffMembers.need(coachId), {
      title: '新的上课安排',
      content: `${titleOf(next)}由你上课。`,
    });
  }
  lessons.update(lesson, changes);
  logOperation('lesson', lesson.id, 'lesson.edit', { staffId, summary: news });
  // The count planned earlier sees that the moment has changed and does nothing, so a new one is
  // needed. It has to follow the update, as it reads the lesson's new times.
  if (isCountedAnew) countAtConfirmTime(lesson);
  serveQueue(lesson);
}
