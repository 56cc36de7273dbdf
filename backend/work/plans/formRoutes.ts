/*
 * Creates, edits and copies lessons for the planning form. Creating and editing both read their
 * input through `readPlan`, while copying a week makes its drafts from standing lessons with
 * `copyOf`. New lessons are opened by `openLesson` and edits made by `changeLesson`, after this
 * code has tested what a class may have on one day. Where a request covers several students or
 * lessons, `refusalOf` turns a refusal into a message, so that the others go on.
 */
import { DAY, isDay, momentOf } from '../../core/clock.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { Input } from '../../http/Input.ts';
import { requireStore, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { courts } from '../../platform/booking/records.ts';
import { changeLesson } from '../../platform/course/changing.ts';
import { copyOf, openLesson } from '../../platform/course/planning.ts';
import { courses, isTaughtAt, type Lesson } from '../../platform/course/records.ts';
import { clockOf, dayOfSession } from '../../platform/signup/records.ts';
import { tellEnrolled } from '../../platform/signup/sessions.ts';
import { signUpByCard } from '../../platform/signup/signups.ts';
import { classes } from '../classes/records.ts';
import { refusalOf } from '../classes/tasks.ts';
import { readTerms } from '../classes/terms.ts';
import { checkClassDayFree, checkNotCalledOff, standingOn } from './classDay.ts';
import { readPeriod, requireManageable, requirePlanRight } from './finding.ts';
import { planToWire } from './wire.ts';

const WEEK = 7 * DAY;

/** Everything that can be changed. A coach has no say in who teaches: `coaching` stands then. */
function readPlan(input: Input, { portal }: Acting, coaching: Pick<Lesson, 'coachIds' | 'coachCanManage'>) {
  const courtIds = [...new Set(input.records('spaceInfo').map((place) => place.int('spaceId')))];
  // The names serve to take the chosen courts out of `spaceName` again: with court A chosen, `A、B`
  // leaves only `B` as the typed place.
  const courtNames = courtIds.map((id) => courts.need(id).name);
  const { coachIds, coachCanManage } =
    portal === 'coach'
      ? coaching
      : { coachIds: [...new Set(input.ints('coachIds'))], coachCanManage: input.flag('coachCanManage') };
  if (coachIds.length === 0) refuse('请输入教练老师');
  return {
    ...readTerms(input, 'totalCount'),
    ...readPeriod(input),
    coachIds,
    coachCanManage,
    courtIds,
    typedPlace: input
      .text('spaceName')
      .split('、')
      .filter((name) => !courtNames.includes(name))
      .join('、'),
  };
}

/**
 * A refusal in here is caught by `create`, so it costs this student the seat but not the lesson.
 */
function seatStudent(lesson: Lesson, student: Input, { business, staff }: Acting): void {
  const { memberId, advisorId, state } = requireFile(student.int('memberId'), business.id);
  if (state !== 'normal') refuse('该会员已停用或被拉黑，不能报名');
  const request = { memberId, staffId: staff.id, order: { credit: { advisorId } } };
  const seat = signUpByCard(lesson, request, student.int('cardId'));
  tellEnrolled(seat, '报名成功', '已由门店为你报名，请准时到场。');
}

function create(call: Call) {
  const acting = requirePlanRight(call, 'create');
  const storeId = requireStore(acting, call.int('stadiumId')).id;
  const students = call.records('students');
  // Seating students needs a second right, asked for before anything is opened. `NOT_IN` closes
  // that deed to coaches, so a coach can only create a lesson without students.
  if (students.length > 0) requirePlanRight(call, 'enroll');
  const course = courses.get(call.int('courseId'));
  if (!course || !isTaughtAt(course, storeId)) refuse('课程已停开或不在本门店使用');
  const classId = call.int('classId') || null;
  if (classId) {
    // Called for its refusal alone: the class must not be deleted, and must belong to this store
    // and this very course.
    classes.need(
      classId,
      (one) => one.state !== 'deleted' && one.storeId === storeId && one.course === course,
    );
  }

  const createdBy = acting.staff.id;
  // A coach who creates a lesson becomes its only teacher. `coachCanManage` can be false, since
  // `requireManageable` lets the maker in through `createdBy`.
  const plan = readPlan(call.body, acting, { coachIds: [createdBy], coachCanManage: false });
  const draft = { ...plan, course, storeId, classId, createdBy };
  checkClassDayFree(draft);
  const lesson = openLesson(draft);
  // The lesson is open by now and stays so. Students are seated in the order of the request, and
  // those refused are listed with the reason.
  const studentErrors = students.flatMap((student) => {
    const message = refusalOf(() => seatStudent(lesson, student, acting));
    return message ? { memberId: student.int('memberId'), message } : [];
  });
  return { id: lesson.id, studentErrors };
}

function update(call: Call): void {
  const acting = requirePlanRight(call, 'edit');
  const lesson = requireManageable(acting, call.int('id'));
  // The lesson's present values lie under those of the request, so a field that was not sent keeps
  // its value and `readPlan` can treat a partial edit as a full form.
  const changes = readPlan(new Input({ ...planToWire(lesson), ...call.body.values }), acting, lesson);
  // Days are compared, not moments: a move from 10:00 to 15:00 on one day needs no check. Passing
  // the lesson as `own` keeps it from being counted against itself.
  if (dayOfSession(changes) !== dayOfSession(lesson)) checkClassDayFree({ ...lesson, ...changes }, lesson);
  changeLesson(lesson, changes, acting.staff.id);
}

/**
 * A lesson counts as copied when its class has any standing lesson on the day a week later, or
 * when name, start and end all match. The null test matters: without it, all lessons without a
 * class would match one another.
 */
const isCopiedAlready = ({ storeId, startsAt, endsAt, name, classId }: Lesson) =>
  standingOn(storeId, startsAt + WEEK).some(
    (other) =>
      (classId !== null && other.classId === classId) ||
      (other.name === name && other.startsAt === startsAt + WEEK && other.endsAt === endsAt + WEEK),
  );

/** A lesson that cannot take place a week later is named, and does not hold up the others. */
function copyWeek(call: Call) {
  const acting = requirePlanRight(call, 'create');
  // `NOT_IN` lets coaches create single lessons, so copying a whole store's week has to be closed
  // to them here.
  if (acting.portal === 'coach') refuse('没有操作权限', 403);
  const storeId = requireStore(acting, call.int('stadiumId')).id;
  const monday = isDay(call.text('dateStart')) ? momentOf(call.text('dateStart')) : refuse('日期不正确');
  const week = [0, 1, 2, 3, 4, 5, 6].flatMap((days) => standingOn(storeId, monday + days * DAY));
  const missing = week.filter((lesson) => !isCopiedAlready(lesson));

  const failures = missing.flatMap((lesson) => {
    const fault = refusalOf(() => {
      const copy = copyOf(lesson, lesson.startsAt + WEEK, acting.staff.id);
      if (!isTaughtAt(lesson.course, storeId)) refuse('课程已停用');
      checkNotCalledOff(copy);
      // Comes last, so that a course no longer taught here or a day called off stops the copy
      // before it is opened.
      openLesson(copy);
    });
    return fault ? `${lesson.name}（${dayOfSession(lesson).slice(5)} ${clockOf(lesson)[0]}）：${fault}` : [];
  });
  // The numbers add up to the week: of 10 standing lessons, 3 already copied and 2 refused leave
  // `copied: 5` and `skipped: 3`, with two entries in `failures`.
  return { copied: missing.length - failures.length, skipped: week.length - missing.length, failures };
}

export const formRoutes: Routes = {
  'POST /api/schedules': create,
  'PATCH /api/schedules/:id': update,
  'POST /api/schedules/copy-week': copyWeek,
};
