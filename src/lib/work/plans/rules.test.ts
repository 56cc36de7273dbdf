/*
 * Checks the rules for confirming, filtering, permissions and the form of a plan against a fixed
 * clock. The list tests chain the functions of the view, each taking the view returned by the one
 * before, until planListQuery turns it into a request. The rights tests build a plan and an access
 * from raw values through the parsers, so they cover the conversion of ids as well. The form tests
 * vary one filled-in form by a few fields.
 */
import { parseAccess } from '@/lib/workSession/types';
import type { Portal } from '@/lib/workSession/workspaces';

import {
  joinSpaceNames,
  lessonCounts,
  openClassFormDefaults,
  scheduleFormError,
  typedSpaceNames,
  type ScheduleFormValues,
} from './formRules';
import { trialBookHref } from './links';
import { toggleCoachStatusFilter, toggleStatusFilter } from './listRules';
import { firstView, planListQuery, withRange, withSignups, withStatus } from './listView';
import { planRights } from './rights';
import { confirmHint, confirmTimeLabel } from './rules';
import { parsePlan } from './types';

/**
 * Months count from 0, so this is noon on 6 March 2025, local time.
 */
const NOW = new Date(2025, 2, 6, 12);
/**
 * A range of a single day, with the same text as key and label.
 */
const day = (date: string) => ({ key: date, label: date, start: date, end: date });

// A missing or negative time means the start of the lesson. Whole days and hours are shortened, so
// 4320 reads 3 days and 180 reads 3 hours, but 60 stays in minutes. 1441 fits neither and keeps
// its minutes.
test.each([
  [undefined, '开课时'],
  [-5, '开课时'],
  [60, '开课前60分钟'],
  [180, '开课前3小时'],
  [4320, '开课前3天'],
  [1441, '开课前1,441分钟'],
])('a confirm time of %s reads %s', (minutes, label) => expect(confirmTimeLabel(minutes)).toBe(label));

// The base plan has 4 of 6 people, hence 2 short. A plan already confirmed says so even with 4,
// and one in class has no hint.
test.each([
  [{}, '还差 2 人；到确认时间人数不足会自动取消并退费'],
  [{ useCount: 6 }, '人数已够，到确认时间自动确认开课'],
  [{ confirmStatus: 2 }, '已确认开课'],
  [{ status: 2 }, ''],
])('the confirm hint of a plan with %j', (more, hint) =>
  expect(confirmHint(parsePlan({ status: 1, confirmTime: 60, minUseCount: 6, useCount: 4, ...more }))).toBe(
    hint,
  ),
);

describe('the list', () => {
  // The first row shows that codes follow the table and not the click: 1 is added to '3' but
  // stands first. In the third row the coach's one chip takes away 1 and 2 together.
  test.each([
    [toggleStatusFilter, '3', 1, '1,3'],
    [toggleCoachStatusFilter, '', 1, '1,2'],
    [toggleCoachStatusFilter, '1,2,3', 1, '3'],
    [toggleCoachStatusFilter, '-1', 3, '3,-1'],
  ])('%#: a status chip toggles its codes', (toggle, filter, code, next) =>
    expect(toggle(filter, code)).toBe(next),
  );

  // The range moves back a day and the status becomes completed, then returns with the range.
  // After withStatus the chosen '-1' survives the same move.
  test('its status follows the days until it is chosen by hand', () => {
    const past = withRange(firstView('store', {}, NOW), day('2025-03-05'), 'store', '2025-03-06');
    expect(past.status).toBe('3');
    expect(withRange(past, day('2025-03-06'), 'store', '2025-03-06').status).toBe('1,2');
    expect(withRange(withStatus(past, '-1'), day('2025-03-06'), 'store', '2025-03-06').status).toBe('-1');
  });

  // A coach starts with all statuses, and "risk" narrows them to '1,2'. Going back to all keeps
  // "risk", since open plans are included; completed plans drop it.
  test('plans short of people are looked for only among open ones', () => {
    const risk = withSignups(firstView('coach', {}, NOW), 'risk');
    expect([risk.status, withStatus(risk, '').signups, withStatus(risk, '3').signups]).toEqual([
      '1,2',
      'risk',
      undefined,
    ]);
  });

  // toEqual skips keys that are undefined, so a row lists only what is really asked for. The
  // coming week is seven days with today as the first, 6 to 12 March. While picking, the day and
  // the open status replace the range.
  test.each<[Portal, object, boolean, object]>([
    [
      'store',
      { focus: 'risk', date: '2025-03-08' },
      false,
      { dateStart: '2025-03-08', dateEnd: '2025-03-08', status: '1,2', enrollmentFilter: 'risk' },
    ],
    ['coach', { focus: 'unsigned' }, false, { dateStart: '2025-03-06', dateEnd: '2025-03-12', status: '' }],
    ['sales', {}, true, { date: '2025-03-06', status: '1', availableForTrial: 1, stadiumId: 4 }],
  ])('%s with %j asks for the right plans', (portal, params, picking, query) =>
    expect(planListQuery(firstView(portal, params, NOW), portal, 4, picking)).toEqual(query),
  );

  test("the link from a picked plan to the trial's booking names the customer", () =>
    expect(trialBookHref('sales', 7, { phone: '13800000001', customerId: '3' })).toBe(
      '/work/sales/trial-book?scheduleId=7&customerId=3&phone=13800000001',
    ));
});

// The rights are listed in the order in which planRights returns them. Coach 5 is on the plan but
// may edit only when allowed to manage; having created it does not help once another coach gives
// it. The sales plan dated on the day of the clock loses its share, and a completed one in the
// store no longer lets enrollments change.
test.each<[Portal, object, string]>([
  ['coach', {}, 'share bookTrial rollCall complete'],
  ['coach', { coachCanManage: true }, 'edit copy cancel share bookTrial rollCall complete'],
  ['coach', { createdBy: '5', coachIds: [6], status: 2 }, 'share rollCall complete'],
  ['sales', { status: 2 }, 'share enroll collect cancelWaiter changeEnrollments'],
  ['sales', { date: '2025-03-06' }, 'bookTrial enroll collect cancelWaiter changeEnrollments'],
  ['store', { status: 3 }, 'feedbackList bookTrial enroll collect cancelWaiter rollCall'],
  ['hq', { status: -1 }, ''],
])('what the %s portal may do with a plan of %j', (portal, more, granted) => {
  // The far date keeps the lesson ahead of the clock, so that sharing is not ruled out by time.
  // The coach id is given as text and must be parsed to match staff id 5.
  const plan = parsePlan({ status: 1, date: '2125-03-06', coachIds: ['5'], ...more });
  const rights = planRights(
    plan,
    parseAccess({ staffId: 5, apiCodes: ['edu:access'] }),
    portal,
    NOW.getTime(),
  );
  expect(
    Object.entries(rights)
      .flatMap(([right, holds]) => (holds ? right : []))
      .join(' '),
  ).toBe(granted);
});

// A manager's flag replaces the codes for schedules, but not the one for trials.
test('a manager manages plans without their codes, but books no trial', () =>
  expect(planRights(parsePlan({ status: 1 }), parseAccess({ isManager: true }), 'store', 0)).toMatchObject({
    edit: true,
    bookTrial: false,
  }));

describe('the form', () => {
  // A valid form at its edges: a start of 0 is midnight and not a missing time, '007' counts as 7,
  // and the smallest number of people may stay empty.
  const form: ScheduleFormValues = {
    editing: false,
    needCoach: true,
    courseId: 1,
    stadiumId: 1,
    name: '入门班',
    date: '2025-03-06',
    startMin: 0,
    endMin: 60,
    totalCount: '007',
    minUseCount: '',
    consumeCount: '1.5',
    coachCount: '1',
    price: '12.5',
    experiencePrice: '0',
    coachIds: [5],
  };

  // An edit gets by without a course, and without coaches when none are needed. With several
  // faults the first in order is told, the course before the name. The minimum of 10 fails against
  // a maximum of 7.
  test.each<[Partial<ScheduleFormValues>, string | undefined]>([
    [{ editing: true, courseId: null, needCoach: false, coachIds: [] }, undefined],
    [{ courseId: null, name: '' }, '请选择课程类型'],
    [{ startMin: null }, '请输入上课时间'],
    [{ endMin: 0 }, '结束时间要大于开始时间'],
    [{ totalCount: '00' }, '满班人数必须大于 0'],
    [{ price: '12.345' }, '课程单价请填写正确金额'],
    [{ minUseCount: '10' }, '最小开课人数不能超过满班人数'],
  ])('%j is answered with %s', (more, message) =>
    expect(scheduleFormError({ ...form, ...more })).toBe(message),
  );

  // 90 minutes are 1.5 lessons, rounded up to 2 and then multiplied by the 2 units of the course;
  // an empty count stands for 1. For exact times the rounding comes last: 80 / 60 × 2 gives 2.67,
  // while rounding first would give 2.66.
  test('lesson units are rounded up for a new course and exact for new times', () => {
    const course = { name: '', courseMinute: 60, consumeCount: '2', coachCount: '' };
    expect(lessonCounts(course, 480, 570, 'ceil')).toEqual({ consumeCount: '4', coachCount: '2' });
    expect(lessonCounts(course, 480, 560, 'exact')).toEqual({ consumeCount: '2.67', coachCount: '1.33' });
  });

  test("a class's lesson falls on its next weekday, and keeps courts apart from typed places", () => {
    const spaceInfo = [
      { spaceId: 3, spaceName: '1号场' },
      { spaceId: 0, spaceName: ' 草地 ' },
    ];
    // Week 7 is Sunday, and the next one after Thursday 6 March is the 9th. A place with id 0 was
    // typed by hand, so it goes to the name, trimmed.
    const fixed = { id: 1, name: '', stadiumId: 1, courseId: 1, startMin: 0, endMin: 60, week: 7, spaceInfo };
    expect(openClassFormDefaults(fixed, '2025-03-06')).toMatchObject({
      date: '2025-03-09',
      spaceIds: [3],
      spaceName: '草地',
    });
    // The list of weekdays goes before the single one, and the search begins at the later start
    // date: the first Monday from Tuesday 1 April is the 7th.
    expect(openClassFormDefaults({ ...fixed, weeks: [1], startDate: '2025-04-01' }, '2025-03-06').date).toBe(
      '2025-04-07',
    );
    // Both kinds of comma and the trailing mark separate names, the repeated court is dropped, and
    // what belongs to a known court is taken out again.
    expect(typedSpaceNames(joinSpaceNames(['1号场'], '2号场，1号场, 草地、'), spaceInfo.slice(0, 1))).toBe(
      '2号场、草地',
    );
  });
});
