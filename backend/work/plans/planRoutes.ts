/*
 * Answers staff requests to list, read, copy, start, complete and cancel lessons. A handler first
 * settles the caller's right with `requirePlanRight` and passes the result to the lookup, so a
 * lesson is found on behalf of that caller. Copying and cancelling look it up with
 * `requireManageable`, the other single-lesson routes with `requireLesson`. Business rules are
 * checked next, and the planning functions change the lesson last.
 */
import { isDay, minutesOf, momentOf } from '../../core/clock.ts';
import { openRefundOf } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { refuse } from '../../core/refusal.ts';
import { listPage } from '../../http/paging.ts';
import type { Routes } from '../../http/subject.ts';
import {
  cancelLesson,
  checkLesson,
  checkNotOver,
  completeLesson,
  copyOf,
  placeLesson,
  startLesson,
} from '../../platform/course/planning.ts';
import { isTaughtAt, type Lesson } from '../../platform/course/records.ts';
import { enrolledIn, queueOf } from '../../platform/signup/places.ts';
import { dayOfSession, orderOf } from '../../platform/signup/records.ts';
import { openGrowthsOf } from '../../platform/training/records.ts';
import { checkClassDayFree, checkNotCalledOff, standingOn } from './classDay.ts';
import { listLessons, requireLesson, requireManageable, requirePlanRight } from './finding.ts';
import { lessonLogToWire } from './log.ts';
import { planDetailToWire, planToWire } from './wire.ts';

/**
 * Counted after the copy route has dropped repeated days.
 */
const MOST_COPIES = 61;

/** Whether the lesson's copy for that start exists already. */
const hasTwinAt = ({ storeId, course, name, coachIds }: Lesson, startsAt: number) =>
  standingOn(storeId, startsAt)
    .filter((other) => other.startsAt === startsAt && other.course === course)
    .some((other) => other.name === name && other.coachIds.join() === coachIds.join());

/** To every one of the days, or to none. */
function copyLesson(lesson: Lesson, days: string[], staffId: number): Lesson[] {
  if (days.length === 0) refuse('请选择日期');
  // The days must be proven real before `momentOf` turns them into times below.
  if (days.length > MOST_COPIES || !days.every(isDay)) refuse('日期不正确');
  if (!isTaughtAt(lesson.course, lesson.storeId)) refuse('课程已停用或不适用于该门店，不能复制');
  // The time of day is kept: a lesson at 10:00 is copied to 10:00 on each day.
  const drafts = days.map((day) => copyOf(lesson, momentOf(day, minutesOf(lesson.startsAt)), staffId));
  // Nothing is placed until every draft has passed, so a refusal on the last day leaves no copies
  // behind. The drafts are not compared with one another, which relies on the days being distinct.
  for (const draft of drafts) {
    // Comes first so that copying twice is reported as a repeat with 409, not as a clash with the
    // earlier copy.
    if (hasTwinAt(lesson, draft.startsAt)) refuse(`${dayOfSession(draft)} 已有相同的计划`, 409);
    checkClassDayFree(draft);
    checkNotCalledOff(draft);
    checkLesson(draft);
  }
  // Logged once, on the lesson copied from, with all days in the summary.
  logOperation('lesson', lesson.id, 'lesson.copy', { staffId, summary: days.join('、') });
  return drafts.map(placeLesson);
}

export const planRoutes: Routes = {
  'GET /api/schedules'(call) {
    // Without `page` or `pageSize` the answer is a plain array of everything found.
    const found = listLessons(requirePlanRight(call, 'view'), call);
    return call.has('page') || call.has('pageSize')
      ? listPage(call, found, planToWire)
      : found.map(planToWire);
  },

  // Digits only: other subjects have named routes beside it.
  'GET /api/schedules/:id{[0-9]+}': (call) =>
    planDetailToWire(requireLesson(requirePlanRight(call, 'view'), call.int('id'))),

  'GET /api/schedules/:id/logs': (call) =>
    lessonLogToWire(requireLesson(requirePlanRight(call, 'view'), call.int('id'))),

  'POST /api/schedules/:id/copy'(call) {
    const acting = requirePlanRight(call, 'create');
    // A day sent twice would otherwise pass the twin check both times and be placed twice.
    const days = [...new Set(call.list('dates').map(String))];
    return {
      ids: copyLesson(requireManageable(acting, call.int('id')), days, acting.staff.id).map(({ id }) => id),
    };
  },

  'POST /api/schedules/:id/status'(call) {
    const acting = requirePlanRight(call, 'signin');
    const lesson = requireLesson(acting, call.int('id'));
    const action = call.text('action');
    // Only `start` and `complete` are known. Completion also opens the growth records, after the
    // lesson itself is completed.
    if (action === 'start') return startLesson(lesson, acting.staff.id);
    if (action !== 'complete') refuse('不支持的操作');
    completeLesson(lesson, acting.staff.id);
    openGrowthsOf(lesson, acting.staff.id);
  },

  'POST /api/schedules/:id/cancel'(call) {
    const acting = requirePlanRight(call, 'delete');
    const lesson = requireManageable(acting, call.int('id'));
    // Spaces alone do not count as a remark.
    const remark = call.text('remark').trim() || refuse('请输入备注');
    checkNotOver(lesson);
    // Members who are being refunded are leaving already: this need not wait for finance.
    const staying = enrolledIn(lesson).filter((seat) => {
      // A seat without an order always counts as staying. With two enrolled, one of them under
      // refund, one still stays and the cancellation is refused.
      const order = orderOf(seat);
      return !order || !openRefundOf(order);
    });
    // People waiting block the cancellation just as enrolled ones do.
    if (staying.length + queueOf(lesson).length > 0) refuse('有人报名或候补，需先逐条取消报名');
    cancelLesson(lesson, { staffId: acting.staff.id, remark });
  },
};
