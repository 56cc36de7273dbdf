/*
 * Serves the weekly classes, the tasks that stand for their single days, and the question which
 * coaches are free. A request is first narrowed to the classes that the caller reaches. Forms for
 * new and changed classes then go through the same reader, are checked against other classes, and
 * are stored before the tasks are planned again. Opening, enrolling and cancelling a day share one
 * helper that checks the right and finds the task.
 */
import { DAY, isDay, momentOf } from '../../core/clock.ts';
import { requireFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, storeIdsOf } from '../../core/staff.ts';
import { Input } from '../../http/Input.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight, requireStore, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { courts } from '../../platform/booking/records.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { courses, isTaughtAt } from '../../platform/course/records.ts';
import { recommendCoaches } from '../plans/recommending.ts';
import { busyCoachIds, checkNoOtherClass } from './clashes.ts';
import {
  classes,
  classesOfStore,
  subscriptionsOf,
  tasks,
  tasksOf,
  type ClassTask,
  type FixedClass,
  type Student,
  type Timetable,
} from './records.ts';
import { cancelTask, openTask, orderTask, planTasks, settled } from './tasks.ts';
import { readState, readTerms, requireCatalogRight } from './terms.ts';
import {
  classToWire,
  enrollingToWire,
  OPEN_MODE,
  subscriptionToWire,
  TASK_STATUS,
  taskToWire,
  timesOf,
} from './wire.ts';

/**
 * Compared with the distance between the first and the last day, so exactly 732 days still pass.
 */
const LONGEST = 2 * 366 * DAY;
const DAY_MINUTES = 1440;

/** The filters and the form of teaching plans read the classes too. */
const requireViewer = (call: Call) =>
  requireRight(call, '/courses /schedules', 'edu:class:view', 'edu:schedule:view');

/** A coach reaches the classes that they teach, anybody else those of their stores. */
const reaches = ({ staff, portal }: Acting, { storeId, coachIds }: FixedClass) =>
  storeIdsOf(staff).includes(storeId) && (portal !== 'coach' || coachIds.includes(staff.id));

/** Of the request's stores, or the one that `classId` names; the deleted ones too. */
function classesAsked(call: Call): FixedClass[] {
  const acting = requireViewer(call);
  // A named class is sought in all stores of the staff member, not just in those of the request.
  // One that is out of reach gives an empty list and no refusal.
  if (call.has('classId')) {
    return classes.where((one) => one.id === call.int('classId') && reaches(acting, one));
  }
  return acting.storeIds.flatMap(classesOfStore).filter((one) => reaches(acting, one));
}

/**
 * Lists and changes leave deleted classes out. The task routes do not use this, so the days of a
 * deleted class can still be read.
 */
const isKept = ({ state }: FixedClass) => state !== 'deleted';

/**
 * The deed names the right that is asked for, and the right of one deed does not cover another. A
 * task of a class that the caller does not reach is treated as if it did not exist.
 */
function onTask<T>(call: Call, deed: string, work: (task: ClassTask, staffId: number) => T): T {
  const acting = requireRight(call, `class_tasks.${deed}`, `edu:class:${deed}`);
  return work(
    tasks.need(call.int('id'), ({ fixedClass }) => reaches(acting, fixedClass)),
    acting.staff.id,
  );
}

function readTimetable(input: Input): Timetable {
  const firstDay = input.text('startDate');
  const lastDay = input.text('endDate');
  // Midnight, 0, is a valid start, so a missing one must become -1 to fail the check below.
  const startMin = input.int('startMin', -1);
  const endMin = input.int('endMin');
  // Going through the fixed list sorts the weekdays and drops doubles and strangers: `[7, 1, 1,
  // 9]` becomes `[1, 7]`.
  const weekdays = [1, 2, 3, 4, 5, 6, 7].filter((weekday) => input.ints('weeks').includes(weekday));
  // Both days must prove to be days before `momentOf` reads them.
  if (!isDay(firstDay) || !isDay(lastDay) || lastDay < firstDay) refuse('开课日期不正确');
  if (momentOf(lastDay) - momentOf(firstDay) > LONGEST) refuse('开课日期不能超过两年');
  if (weekdays.length === 0) refuse('请选择每周上课的星期');
  // A class may end at 1440, which is midnight, but cannot run past it, because the end must come
  // after the start within one day.
  if (startMin < 0 || endMin > DAY_MINUTES || endMin <= startMin) refuse('上课时间不正确');
  return { firstDay, lastDay, weekdays, startMin, endMin };
}

/**
 * The card must belong to the member behind the file, or one student's lessons could be charged to
 * another's card.
 */
function readStudents(input: Input, businessId: number, known: Student[]): Student[] {
  const students = input.records('memberCards').map((row) => {
    const fileId = row.int('memberId');
    const cardId = row.int('cardId');
    // Students who are in the class already are not checked again: a fault of their card must not block other changes.
    const kept = known.find((student) => student.fileId === fileId && student.cardId === cardId);
    if (kept) return kept;
    const { memberId } = requireFile(fileId, businessId);
    return { fileId, cardId: heldCards.need(cardId, (card) => card.memberId === memberId).id };
  });
  // Only the file counts, so the same student with two different cards is refused as well.
  if (new Set(students.map(({ fileId }) => fileId)).size < students.length) refuse('同一位学员不能重复添加');
  return students;
}

/** Everything that can be changed. `own` is the class as it stands, unless it is new. */
function readClass(input: Input, { business, portal, staff }: Acting, storeId: number, own?: FixedClass) {
  const terms = readTerms(input, 'totalNumber');
  const places = input.records('spaceInfo');
  // A place without a court has the id 0. It is dropped here, and its name is picked up as
  // `typedPlace` below.
  const courtIds = [...new Set(places.map((place) => place.int('spaceId')))].filter(Boolean);
  // A coach who sends the form is always added, since coaches reach only the classes that they
  // teach and would lose sight of this one otherwise.
  const coachIds = [...new Set([...input.ints('coachIds'), ...(portal === 'coach' ? [staff.id] : [])])];
  const students = readStudents(input, business.id, own?.students ?? []);
  for (const id of courtIds) courts.need(id, (court) => court.storeId === storeId);
  // Coaches who are in the class already are not checked again, so one who has become inactive
  // does not block other changes.
  for (const id of coachIds.filter((coachId) => !own?.coachIds.includes(coachId))) {
    staffMembers.need(id, (coach) => coach.businessId === business.id && isActive(coach));
  }
  if (coachIds.length === 0) refuse('请选择教练/老师');
  if (students.length > terms.places) refuse('固定学员不能多于满班人数');
  return {
    ...terms,
    ...readTimetable(input),
    state: readState(input),
    courtIds,
    typedPlace: places.find((place) => !place.int('spaceId'))?.text('spaceName') ?? '',
    coachIds,
    students,
    automatic: input.int('openMode') === OPEN_MODE.auto,
    leadMinutes: Math.max(0, input.int('beforeTime')),
    label: input.text('classLabel').trim(),
  } satisfies Partial<FixedClass>;
}

export const classRoutes: Routes = {
  'GET /api/classes': (call) => classesAsked(call).filter(isKept).map(classToWire),

  'GET /api/class-subscriptions': (call) =>
    classesAsked(call)
      .filter(isKept)
      .flatMap(({ id }) => subscriptionsOf(id).map(subscriptionToWire)),

  'POST /api/classes'(call) {
    const acting = requireCatalogRight(call, 'classes.create');
    const storeId = requireStore(acting, call.int('stadiumId')).id;
    const course = courses.get(call.int('courseId'));
    if (!course || !isTaughtAt(course, storeId)) refuse('课程已停开或不在本门店使用');
    const draft = { ...readClass(call.body, acting, storeId), course, storeId, createdBy: acting.staff.id };
    // This must come before the class is stored. Without an id to leave out, the class would clash
    // with itself.
    checkNoOtherClass(draft);
    const created = classes.add(draft);
    planTasks(created);
    return classToWire(created);
  },

  'PATCH /api/classes/:id'(call) {
    const acting = requireCatalogRight(call, 'classes.edit');
    const own = classes.need(call.int('id'), (one) => isKept(one) && reaches(acting, one));
    // What the request does not send is filled in from the class in its wire form. Each field that
    // `readClass` reads therefore has to be sent by `classToWire` under the same name, or a
    // partial change would lose it.
    const changes = readClass(
      new Input({ ...classToWire(own), ...call.body.values }),
      acting,
      own.storeId,
      own,
    );
    // Only active classes hold their time, so a stopped one may be saved over another and is
    // checked when it is started again.
    if (changes.state === 'active') checkNoOtherClass({ ...own, ...changes }, own.id);
    planTasks(classes.update(own, changes));
    return classToWire(own);
  },

  'DELETE /api/classes/:id'(call) {
    const acting = requireCatalogRight(call, 'classes.delete');
    const own = classes.need(call.int('id'), (one) => reaches(acting, one));
    // The class stays in the table as `deleted`, and planning then deals with the days that it
    // still had ahead.
    planTasks(classes.update(own, { state: 'deleted' }));
  },

  'GET /api/classes/tasks'(call) {
    const { from, to } = scopeOf(call);
    const statuses = call.ints('status');
    // Tasks are settled before the filter by status, so that the filter sees the state that is
    // sent. A missing `from` or `to` leaves that end open, and no status at all means every
    // status.
    const found = classesAsked(call)
      .flatMap(({ id }) => tasksOf(id))
      .filter(({ day }) => (from ?? day) <= day && day <= (to ?? day))
      .map(settled)
      .filter(({ state }) => statuses.length === 0 || statuses.includes(TASK_STATUS[state]))
      .sort((a, b) => a.day.localeCompare(b.day) || timesOf(a).startMin - timesOf(b).startMin || a.id - b.id);
    return call.has('page') ? listPage(call, found, taskToWire) : found.map(taskToWire);
  },

  'POST /api/classes/tasks/:id/open': (call) => ({ scheduleId: onTask(call, 'control', openTask).id }),

  'POST /api/classes/tasks/:id/order': (call) => enrollingToWire(onTask(call, 'create', orderTask)),

  'POST /api/classes/tasks/:id/cancel': (call) => onTask(call, 'cancel', cancelTask),

  'POST /api/schedules/coach-recommendations'(call) {
    const acting = requireViewer(call);
    const store = requireStore(acting, call.int('stadiumId'));
    // A single lesson gets a ranking; a weekly class only learns who is busy.
    if (!call.has('weeks')) return recommendCoaches(store, call.body);
    const { businessId } = store;
    // This form sends its first day as `date`, which the timetable expects as `startDate`.
    const timetable = readTimetable(new Input({ ...call.body.values, startDate: call.text('date') }));
    // The class that is being edited is left out, or its own coaches would show as busy.
    const busy = busyCoachIds(businessId, timetable, call.int('classId'));
    const coaches = staffMembers.where(
      (staff) => staff.businessId === businessId && isActive(staff) && staff.workspaces.includes('coach'),
    );
    return { candidates: coaches.map(({ id, name }) => ({ id, name, conflict: busy.has(id) })) };
  },
};
