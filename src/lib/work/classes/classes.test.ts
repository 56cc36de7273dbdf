/*
 * Checks the class rules from raw server rows to the texts and request bodies that come out. Most
 * cases pass raw objects through the normalizers first, so they cover the reading of loosely typed
 * fields together with the rule itself. The groups cover the list, the tasks and the edit form,
 * with single tests for edit rights, confirm times and the loading of plans. The form tests share
 * one valid form and override a few fields per case, and only the last test goes through the fake
 * server.
 */
import type { Raw } from '@/lib/read/fields';
import * as classesApi from '@/lib/work/facades/classesApi';
import { parseMemberOption } from '@/lib/work/members/types';
import { parseAccess } from '@/lib/workSession/types';
import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import {
  applyCourse,
  classFormFromRow,
  classUpdateBody,
  emptyClassForm,
  typedClassSpaces,
  validateClassForm,
  type ClassForm,
  type ClassFormMember,
} from './classForm';
import { confirmTimeLabel } from './labels';
import {
  catalogCan,
  classMemberCount,
  classWeeks,
  EMPTY_CLASS_FILTER,
  filterClasses,
  pageOf,
  sortClasses,
  type ClassFilter,
} from './rules';
import { withMember, withNames } from './students';
import { nextOpenTask, orderOutcome, orderReport, orderTasks, taskButtons, toggleTaskStatus } from './tasks';
import { normalizeClassRow, normalizeClassSpaces, normalizeCourseRow, parseClassTask } from './types';

const ids = (rows: { id: number }[]) => rows.map(({ id }) => id);

describe('the list', () => {
  // The rows differ in shape on purpose: ids as text or number, a single week or a list, a
  // repeated weekday, a 9 outside the week, and one class with no weekday.
  const classes = [
    { id: 1, name: 'Kids A', weeks: [2], startMin: 540, courseId: 7, coachIds: ['5'], openMode: 2 },
    { id: 2, name: '晚班', week: 1, startMin: 1080, spaceInfo: [{ space_id: '9' }], openMode: 1 },
    { id: 3, name: '早班', weeks: [2, 1, 2, 9], startMin: 480, openMode: 1 },
    { id: 4, name: '未定', startMin: 0 },
  ].map(normalizeClassRow);

  // With a blank keyword all four rows stay. Class 3 leads on Monday at 480, class 2 follows on
  // Monday at 1080, class 1 is on Tuesday, and class 4 has no weekday and goes last.
  test.each<[Partial<ClassFilter>, number[]]>([
    [{ keyword: '  ' }, [3, 2, 1, 4]],
    [{ week: 2 }, [3, 1]],
    [{ keyword: ' KIDS' }, [1]],
    [{ courseId: 7, coachId: 5 }, [1]],
    [{ spaceId: 9 }, [2]],
    [{ openModes: [1] }, [3, 2]],
  ])('%j shows %j', (fields, shown) => {
    // The same week goes to the filter and to the sort. For week 2, classes 3 and 1 then compare
    // by start alone, 480 before 540, although class 3 also meets on Monday.
    const filter = { ...EMPTY_CLASS_FILTER, ...fields };
    expect(ids(sortClasses(filterClasses(classes, filter), filter.week))).toEqual(shown);
  });

  test('weekdays and places are read however they are sent', () => {
    expect(classes.map(classWeeks)).toEqual([[2], [1], [1, 2], []]);
    // The text id becomes a number and the name is trimmed. An entry with neither a usable id nor
    // a name is dropped, as are values that are not objects.
    const sent = [{ space_id: '7', space_name: ' 7号场 ' }, { spaceId: -1, spaceName: ' ' }, 'x', null];
    expect(normalizeClassSpaces(sent)).toEqual([{ spaceId: 7, spaceName: '7号场' }]);
  });

  test('a subscriber counts again only with another card, and a page past the end is the last', () => {
    const student = { memberId: 1, cardId: 8 };
    // The first subscription matches the student in both ids and adds nothing. The second has card
    // 0 instead of 8, so the total is 1 + 1.
    expect(classMemberCount([student], [student, { memberId: 1, cardId: 0 }])).toBe(2);
    // Three rows in pages of two make two pages. Page 7 is pulled back to 2, which holds the third
    // row alone.
    expect(pageOf([1, 2, 3], 7, 2)).toEqual({ rows: [3], page: 2, pageCount: 2 });
  });
});

// An owner passes before the configured keys are looked at. A manager passes by role only while
// the access is not configured; once it is, the exact key decides, so a manager without it is
// refused and a coach with it is allowed.
test.each<[Raw, boolean]>([
  [{ effectiveRole: 'owner', permissionMode: 'configured' }, true],
  [{ effectiveRole: 'manager' }, true],
  [{ effectiveRole: 'academic', full: true, apiCodes: ['edu:access'] }, false],
  [{ effectiveRole: 'manager', permissionMode: 'configured', permissionKeys: ['classes.create'] }, false],
  [{ effectiveRole: 'coach', permissionMode: 'configured', permissionKeys: ['classes.edit'] }, true],
])('%j may edit a class: %s', (access, allowed) => {
  expect(catalogCan(parseAccess(access), 'classes.edit')).toBe(allowed);
});

// 480 is 8 hours and 4320 is 3 days, while 1250 fits neither unit and stays in minutes. The text
// 'x' ends up with the label of option 0.
test('minutes that the app does not offer are named by their largest whole unit', () => {
  expect([45, 480, 4320, 1250, 'x'].map(confirmTimeLabel).join()).toBe(
    '开课前45分钟,开课前8小时,开课前3天,开课前1,250分钟,开课时',
  );
});

describe('tasks', () => {
  // A fixed day keeps the cases independent of the clock. Day 8 is past, day 9 is today and day 10
  // is to come.
  const TODAY = '2025-03-09';
  /** Statuses by day of the month, which is also the id. */
  const tasksOf = (statuses: Record<number, number>) =>
    Object.entries(statuses).map(([day, status]) =>
      parseClassTask({ id: day, scheduleDate: `2025-03-${day.padStart(2, '0')}T00:00:00Z`, status }),
    );

  // In the first case day 8 is over and day 10 is already created, so the failed task of day 11
  // comes before the waiting one of day 12. Without an open task the locked one of day 10 is
  // reported as opened, and a past task and a cancelled one together give none.
  test.each<[Record<number, number>, object]>([
    [
      { 8: 1, 10: 2, 11: 5, 12: 1 },
      { kind: 'open', task: { id: 11 } },
    ],
    [
      { 9: 4, 10: 3, 11: 4 },
      { kind: 'opened', task: { id: 10 } },
    ],
    [{ 8: 1, 9: 4 }, { kind: 'none' }],
  ])('among %j the next is %j', (statuses, next) => {
    expect(nextOpenTask(tasksOf(statuses), TODAY)).toMatchObject(next);
  });

  // From today on the order is ascending, 9 then 12; earlier days descend, 5 then 1. The helper
  // hands them over as 1, 5, 9, 12, since integer keys are listed in ascending order.
  test('coming days lead, and the past follows backwards', () => {
    expect(ids(orderTasks(tasksOf({ 1: 3, 5: 3, 9: 1, 12: 1 }), TODAY))).toEqual([9, 12, 5, 1]);
  });

  // All three rights are granted below, so the differences come from the task alone. A deleted
  // class, with classStatus -1, loses the manual opening but keeps the cancelling.
  test.each<[Raw, string]>([
    [{ status: 1 }, '手动开课,取消本次'],
    [{ status: 1, classStatus: -1 }, '取消本次'],
    [{ status: 2, scheduleId: 5 }, '生成订单,教学计划,取消本次'],
    [{ status: 3, scheduleId: 5 }, '教学计划'],
    [{ status: 4, scheduleId: 5 }, '手动开课'],
    [{ status: 5 }, '重试开课'],
    [{ status: 6, scheduleId: 5 }, '重试生成订单,教学计划'],
  ])('%j offers %s', (task, titles) => {
    const buttons = taskButtons(parseClassTask(task), { open: true, order: true, cancel: true });
    expect(Object.values(buttons).filter(Boolean).join()).toBe(titles);
  });

  // Adding 5 to '4,6' gives '5,6,4', because the cancelled chip stands last. Removing 1 from '1,9'
  // leaves an empty text, since 9 belongs to no chip.
  test('the status filter keeps the order of its chips', () => {
    expect([toggleTaskStatus('4,6', 5), toggleTaskStatus('1,9', 1)]).toEqual(['5,6,4', '']);
  });

  // The zero of enrolled shows in the outcome but not in the report, while the zero of
  // pendingConfirm shows in neither.
  test('students who were left out are named, and only the short report leaves out a zero', () => {
    const result = { enrolled: 0, pendingConfirm: 0, pendingPayment: 2, errors: ['甲：余额不足'] };
    expect(orderOutcome(result)).toEqual({
      title: '部分学员没报上',
      message: '已为 0 位学员报名\n2 位待支付\n甲：余额不足',
    });
    expect(orderReport(result)).toBe('2 位待支付\n没报上的：\n甲：余额不足');
  });
});

describe('the form', () => {
  // The base form must pass validation as it stands, so that each case below fails only through
  // the fields it overrides.
  const form = classFormFromRow(
    normalizeClassRow({
      name: '入门班',
      stadiumId: 1,
      courseId: 2,
      startDate: '2025-03-01',
      endDate: '2025-04-01',
      weeks: [1],
      startMin: 1380,
      endMin: 1410,
      coachIds: [5],
      totalNumber: 5,
      consumeCount: '1.50',
      coachCount: 1,
      price: 29,
      memberCards: [
        { memberId: 11, cardId: 21 },
        { memberId: 12, cardId: 22 },
      ],
    }),
  );
  // The two rows have different members and different cards, 21 and 22, which lets a case build a
  // duplicate by changing one field.
  const [first, second] = form.members as [ClassFormMember, ClassFormMember];

  // Null means that the form is accepted. Cases with two faults pin the order of the checks: a
  // missing course is told before an empty name, and a wrong coachCount before an empty
  // totalNumber.
  test.each<[Partial<ClassForm>, string | null]>([
    [{ minUseCount: ' ' }, null],
    [{ courseId: null, name: '' }, '请选择课程'],
    [{ endDate: '2025-02-28' }, '开课日期的结束日期不能早于开始日期'],
    [{ weeks: emptyClassForm().weeks }, '请选择每周上课的星期'],
    [{ endMin: 1380 }, '结束时间要大于开始时间'],
    [{ coachIds: [] }, '请选择教练/老师'],
    [{ coachCount: '1.255', totalNumber: '' }, '课时获得请填写正确数值'],
    [{ auto: true }, '请选择排课时间'],
    [{ auto: true, beforeTime: classFormFromRow(normalizeClassRow({ openMode: 2 })).beforeTime }, null],
    [{ totalNumber: '00' }, '满班人数必须大于 0'],
    [{ price: '12.' }, '课程单价请填写正确金额'],
    [{ minUseCount: '6' }, '最小开课人数不能超过满班人数'],
    [{ members: [{ ...first, cardId: null }] }, '学员错误：每位学员都要选好会员和会员卡，用不到的行请删除'],
    [{ members: [first, { ...second, cardId: 21 }] }, '学员错误：同一位学员或同一张会员卡不能重复添加'],
  ])('%j: %s', (fields, fault) => {
    expect(validateClassForm({ ...form, ...fields })).toBe(fault);
  });

  test('a change sends cents and sorted weekdays, and never the store or the course', () => {
    // The weekdays 5, 1, 5 become 1, 5, and the single week field takes the first of them. A blank
    // label is sent as null, and '1.50' loses its last zero.
    const body = classUpdateBody({ ...form, weeks: [5, 1, 5], classLabel: ' ' });
    expect(body).toMatchObject({ week: 1, weeks: [1, 5], price: 29, consumeCount: '1.5', classLabel: null });
    // The inner matcher holds when at least one key matches the pattern, so its negation demands
    // that no key does.
    expect(Object.keys(body)).not.toEqual(expect.arrayContaining([expect.stringMatching(/stadium|course/)]));
  });

  // Choosing course 2 again keeps both students, while course 3 empties the list. The start of
  // 1380 plus 90 minutes would be 1470, which is held at 1440.
  test('another course takes the students out, and its length moves the end up to midnight', () => {
    const course = (id: number) => normalizeCourseRow({ id, name: '进阶', courseMinute: 90 });
    expect(applyCourse(form, course(2)).members).toHaveLength(2);
    expect(applyCourse(form, course(3))).toMatchObject({ name: '进阶', members: [], endMin: 1440 });
  });

  // The spaces around ' 1号场 ' do not matter, and the court's id 9 is found. The text with two
  // names stays one entry with spaceId 0, so it is not split at the mark between them.
  test('only the exact name of a court holds it', () => {
    const typed = [' 1号场 ', '1号场、2号场'].flatMap((text) =>
      typedClassSpaces(text, [{ id: 9, name: '1号场' }]),
    );
    expect(typed.map(({ spaceId }) => spaceId)).toEqual([9, 0]);
  });

  // The replaced row now holds member 13, for whom nothing was found, so it keeps its new name and
  // stays without a card. The untouched row of member 11 takes both late names.
  test('names that arrive late reach the rows that still hold their member', () => {
    const found = form.members.map((row) => ({ ...row, memberName: '旧', cardName: '旧卡' }));
    const replaced = withMember(second, parseMemberOption({ id: 13, nickname: '新' }));
    expect(withNames([replaced, first], found)).toMatchObject([
      { memberName: '新', cardId: null, cardName: '' },
      { memberName: '旧', cardId: 21, cardName: '旧卡' },
    ]);
  });
});

// All plans share one date, so the start minute, equal to the id, decides which is newest: 649.
test('a long class keeps its newest plans, and they come first', async () => {
  await signInAsStaff(account(1));
  const plans = Array.from({ length: 650 }, (_, id) => ({ id, date: '2025-03-01', startMin: id }));
  // Counts the requests. The handler reads page * 100 before ++page, so the first answer holds
  // rows 0 to 99; 650 rows take six full answers and one of 50.
  let page = 0;
  fakeServer({
    '/api/schedules': () =>
      merchantReply({ list: plans.slice(page * 100, ++page * 100), total: plans.length }),
  });
  const read = await classesApi.classSchedules(1);
  expect([read.length, read[0]?.id, page]).toEqual([650, 649, 7]);
});
