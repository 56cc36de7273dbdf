// The life of a lesson. Plans, classes and trials open and end one only through these.

import { MINUTE, now, today } from '../../core/clock.ts';
import { logOperation } from '../../core/log.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers } from '../../core/staff.ts';
import { stores, storesOf } from '../../core/stores.ts';
import { courts } from '../booking/records.ts';
import { checkCourtsFree } from '../signup/courtClash.ts';
import { takenOf, takesSignups } from '../signup/places.ts';
import { clockOf, dayOfSession } from '../signup/records.ts';
import { callOff, dismissQueue, type Cause } from '../signup/sessions.ts';
import { lessons, type Lesson } from './records.ts';

type Needed = 'course' | 'storeId' | 'startsAt' | 'endsAt' | 'places';

/** What it leaves out comes from the course, or is off. */
export type LessonDraft = Pick<Lesson, Needed> &
  Partial<Omit<Lesson, Needed | 'kind' | 'state' | 'holdsCourts'>>;

/** The lesson, in any store of their business, that keeps the coach busy at that time. */
export function lessonOfCoachDuring(
  coachId: number,
  period: Pick<Lesson, 'startsAt' | 'endsAt'>,
  own?: Lesson,
): Lesson | undefined {
  return storesOf(staffMembers.need(coachId).businessId)
    .flatMap((store) => lessons.onDay(store.id, dayOfSession(period)))
    .filter((lesson) => lesson !== own && lesson.state !== 'cancelled' && lesson.coachIds.includes(coachId))
    .find(({ startsAt, endsAt }) => startsAt < period.endsAt && period.startsAt < endsAt);
}

function checkCoachesFree(draft: LessonDraft, own?: Lesson): void {
  const { businessId } = stores.need(draft.storeId);
  for (const id of draft.coachIds ?? []) {
    const coach = staffMembers.need(id, (staff) => staff.businessId === businessId);
    // A coach who is already on the lesson stays, even if they have left the staff since.
    if (!isActive(coach) && !own?.coachIds.includes(id)) refuse(`教练${coach.name}已离职或停用`);
    const other = lessonOfCoachDuring(id, draft, own);
    if (!other) continue;
    const when = `${dayOfSession(other)} ${clockOf(other).join('-')}`;
    refuse(`教练时间冲突：${coach.name}在 ${when} 已有课程「${other.name}」`, 409);
  }
}

/** Refuses a lesson that cannot take place. `own` is the lesson that is being changed. */
export function checkLesson(draft: LessonDraft, own?: Lesson): void {
  const { course, storeId, startsAt, endsAt, places, minPlaces = 0, courtIds = [] } = draft;
  if (course.businessId !== stores.need(storeId).businessId) refuse('课程不存在', 404);
  if (!(startsAt < endsAt)) refuse('结束时间要大于开始时间');
  if (!own && dayOfSession(draft) < today()) refuse(`不能在过去的日期排课：${dayOfSession(draft)}`);
  if (!Number.isInteger(places) || places < 1) refuse('满班人数必须大于 0');
  if (minPlaces > places) refuse('最小开课人数不能超过满班人数');
  for (const id of courtIds) courts.need(id, (court) => court.storeId === storeId);
  if (courtIds.length > 0) {
    checkCourtsFree({ id: own?.id, kind: 'schedule', storeId, courtIds, startsAt, endsAt });
  }
  checkCoachesFree(draft, own);
}

const STANDING: Partial<Record<Lesson['state'], string>> = {
  running: '课程已开始',
  completed: '课程已完成',
  cancelled: '课程已取消',
};

export function checkNotOver({ state }: Lesson): void {
  if (state === 'completed' || state === 'cancelled') refuse(`${STANDING[state]}，请刷新`);
}

/** Frees its courts, gives everybody back what they paid, and tells them. */
export function cancelLesson(lesson: Lesson, cause: Cause): void {
  checkNotOver(lesson);
  callOff(lesson, '课程已取消', cause);
  logOperation('lesson', lesson.id, 'lesson.cancel', { ...cause });
}

export const confirmMomentOf = ({ startsAt, confirmMinutes }: Lesson) => startsAt - confirmMinutes * MINUTE;

/** Counts the lesson's people at its confirm time, if that is still to come. Call it again when its times change. */
export function countAtConfirmTime(lesson: Lesson): void {
  const moment = confirmMomentOf(lesson);
  if (lesson.confirmMinutes <= 0 || moment <= now()) return;
  at(moment, () => {
    if (lesson.state !== 'open' || confirmMomentOf(lesson) !== moment) return;
    if (takenOf(lesson) < lesson.minPlaces) return cancelLesson(lesson, { remark: '到确认时间人数不足' });
    lesson.state = 'confirmed';
    logOperation('lesson', lesson.id, 'lesson.confirm');
  });
}

/** Unchecked: for seeds, and for several lessons that have all passed `checkLesson`. */
export function placeLesson(draft: LessonDraft): Lesson {
  const { course } = draft;
  const lesson = lessons.add({
    ...draft,
    kind: 'schedule',
    state: 'open',
    holdsCourts: 'always',
    name: draft.name ?? course.name,
    sportId: draft.sportId ?? course.sportId,
    price: draft.price ?? course.price,
    trialPrice: draft.trialPrice ?? 0,
    classId: draft.classId ?? null,
    coachIds: [...(draft.coachIds ?? [])],
    coachCanManage: draft.coachCanManage ?? false,
    courtIds: [...(draft.courtIds ?? [])],
    typedPlace: draft.typedPlace ?? '',
    unitsPerSeat: draft.unitsPerSeat ?? 1,
    unitsPerCoach: draft.unitsPerCoach ?? 1,
    minPlaces: draft.minPlaces ?? 0,
    confirmMinutes: draft.confirmMinutes ?? 0,
    takesWaitlist: draft.takesWaitlist ?? false,
    hidden: draft.hidden ?? false,
    createdBy: draft.createdBy ?? null,
  });
  logOperation('lesson', lesson.id, 'lesson.create', { staffId: lesson.createdBy });
  countAtConfirmTime(lesson);
  return lesson;
}

/** Students are seated by `signUpByCard`; `dismiss` takes one off again. */
export function openLesson(draft: LessonDraft): Lesson {
  checkLesson(draft);
  return placeLesson(draft);
}

/** The same lesson, without its students, on another day. */
export function copyOf(lesson: Lesson, startsAt: number, staffId: number): LessonDraft {
  return {
    ...lesson,
    id: undefined,
    startsAt,
    endsAt: startsAt + lesson.endsAt - lesson.startsAt,
    createdBy: staffId,
  };
}

function moveOn(lesson: Lesson, state: 'running' | 'completed', staffId?: number): void {
  if (dayOfSession(lesson) > today()) refuse('还没到上课日期');
  lesson.state = state;
  dismissQueue(lesson, { remark: '课程已开始' });
  logOperation('lesson', lesson.id, state === 'running' ? 'lesson.start' : 'lesson.complete', { staffId });
}

export function startLesson(lesson: Lesson, staffId?: number): void {
  if (!takesSignups(lesson)) refuse(`${STANDING[lesson.state]}，请刷新`);
  moveOn(lesson, 'running', staffId);
}

export function completeLesson(lesson: Lesson, staffId?: number): void {
  checkNotOver(lesson);
  moveOn(lesson, 'completed', staffId);
}
