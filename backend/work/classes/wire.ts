/*
 * Turns classes, class days, enrolling results and subscriptions into the objects that go over the
 * wire, with their own field names and number codes. Nothing here changes a record or settles a
 * task, so a caller who needs the current state must call `settled` first.
 */
import { endMinutesOf, minutesOf } from '../../core/clock.ts';
import { memberFiles } from '../../core/memberFiles.ts';
import { courts } from '../../platform/booking/records.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { phoneOf } from '../members/records.ts';
import type { ClassTask, Enrolling, FixedClass, Subscription } from './records.ts';
import { STATUS_CODE, termsToWire } from './terms.ts';

export const TASK_STATUS = { waiting: 1, created: 2, locked: 3, cancelled: 4, error: 5, warning: 6 } as const;

export const OPEN_MODE = { manual: 1, auto: 2 } as const;

const openModeOf = ({ automatic }: FixedClass) => (automatic ? OPEN_MODE.auto : OPEN_MODE.manual);

/**
 * A typed place is listed after the courts with `spaceId` 0, as it has no court record. `week`
 * carries just the first weekday and `weeks` all of them; `memberId` is a file id.
 */
export const classToWire = (fixedClass: FixedClass) => ({
  ...termsToWire(fixedClass),
  id: fixedClass.id,
  stadiumId: fixedClass.storeId,
  courseId: fixedClass.course.id,
  status: STATUS_CODE[fixedClass.state],
  spaceInfo: [
    ...fixedClass.courtIds.map((id) => ({ spaceId: id, spaceName: courts.need(id).name })),
    ...(fixedClass.typedPlace ? [{ spaceId: 0, spaceName: fixedClass.typedPlace }] : []),
  ],
  startDate: fixedClass.firstDay,
  endDate: fixedClass.lastDay,
  week: fixedClass.weekdays[0],
  weeks: fixedClass.weekdays,
  startMin: fixedClass.startMin,
  endMin: fixedClass.endMin,
  totalNumber: fixedClass.places,
  coachIds: fixedClass.coachIds,
  memberCards: fixedClass.students.map(({ fileId, cardId }) => ({ memberId: fileId, cardId })),
  openMode: openModeOf(fixedClass),
  beforeTime: fixedClass.leadMinutes,
  classLabel: fixedClass.label || null,
});

/** A day that was opened keeps its lesson's time, whatever becomes of the class. */
export function timesOf({ fixedClass, lesson }: ClassTask) {
  if (!lesson) return { startMin: fixedClass.startMin, endMin: fixedClass.endMin };
  return { startMin: minutesOf(lesson.startsAt), endMin: endMinutesOf(lesson.endsAt) };
}

/**
 * `scheduleId` is 0 while the day has no lesson.
 */
export const taskToWire = (task: ClassTask) => ({
  ...timesOf(task),
  id: task.id,
  classId: task.fixedClass.id,
  className: task.fixedClass.name,
  classStatus: STATUS_CODE[task.fixedClass.state],
  stadiumId: task.fixedClass.storeId,
  scheduleDate: task.day,
  openMode: openModeOf(task.fixedClass),
  status: TASK_STATUS[task.state],
  scheduleId: task.lesson?.id ?? 0,
  noticeInfo: task.notice,
});

export function enrollingToWire({ done, errors }: Enrolling) {
  // Starting from zero keeps all three counts in the answer even when nobody had that outcome.
  // Refused students are not counted; they appear in `errors`.
  const counts = { enrolled: 0, pendingConfirm: 0, pendingPayment: 0 };
  for (const outcome of done.values()) counts[outcome] += 1;
  return { ...counts, errors };
}

export function subscriptionToWire({ id, fixedClass, fileId, cardId, automatic }: Subscription) {
  const file = memberFiles.need(fileId);
  // A subscriber without a card gets an empty card name, since there is no card to look up.
  // `enrollMode` is 1 for automatic enrolling and 2 for being asked.
  return {
    id,
    classId: fixedClass.id,
    memberId: fileId,
    memberName: file.name,
    memberPhone: phoneOf(file),
    cardId,
    cardName: cardId === null ? '' : heldCards.need(cardId).terms.name,
    enrollMode: automatic ? 1 : 2,
  };
}
