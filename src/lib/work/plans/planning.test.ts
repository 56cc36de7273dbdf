/*
 * Checks the rules behind the plan form, the choice of coaches, the calendar and the lesson
 * records, with small inputs and no screen. The form tests share one draft, made by newDraft and
 * then withCourse, and spread it into variants. The calendar tests hand the result of
 * calendarBounds to layoutDay, as the layout needs the bounds first. The record tests start from
 * one paid record and override single fields before parseLessonRecord reads it.
 */
import { normalizeCourseRow } from '@/lib/work/classes/types';

import { calendarBounds, layoutDay, weekLabel, weekRange } from './calendar';
import { coachNames, fatiguedAmong } from './coachChoice';
import {
  createdText,
  draftOfPlan,
  newDraft,
  newPlanBody,
  planPatch,
  splitCoursesByProject,
  timeFields,
  withCourse,
  withStore,
} from './form';
import { recordActions, recordDetailSections } from './recordRules';
import { parseLessonRecord, parsePlan, parseRecommendation } from './types';

const courts = [
  { id: 1, name: '1号场' },
  { id: 2, name: '2号场' },
];

describe('the form', () => {
  const course = normalizeCourseRow({ id: 5, name: '入门班', courseMinute: 60, courseCount: 6, price: 1250 });
  // The marks arrive as text, as in an address. Court 9 is not among the courts above, so it must
  // not reach the body that is sent.
  const marked = { stadiumId: '3', startMin: '480', endMin: '570', spaceIds: '2,9' };
  const draft = withCourse(newDraft(marked, 1, '2025-03-09'), course);

  test('sends the marked courts that the store has, and forgets them with the store', () => {
    const setting = { courts, asCoach: false, coachName: '' };
    // The store is the marked 3, not the 1 given to newDraft. The lesson lasts 90 minutes against
    // a course of 60, and 1.5 units are rounded up to 2.
    expect(newPlanBody(draft, setting, course)).toMatchObject({
      stadiumId: 3,
      consumeCount: '2',
      price: 1250,
      spaceInfo: [{ spaceId: 2, spaceName: '2号场' }],
      students: undefined,
    });
    expect(withStore(draft, 4)).toMatchObject({ courseId: null, courtIds: [], totalCount: '6' });
  });

  // Choosing a course sets the end from its length: 900 to 1020 shrinks to 960 for 60 minutes.
  // Without a start there is nothing to set, and a length of 0 leaves the end alone. Marked courts
  // keep their 480 to 570, which rounds up to 2 units.
  test.each([
    ['without a time', {}, 60, [null, null, '']],
    ['whose time was chosen first', { startMin: 900, endMin: 1020 }, 60, [900, 960, '1']],
    ['of another course', { startMin: 900, endMin: 960 }, 90, [900, 990, '1']],
    ['of a course without a length', { startMin: 900, endMin: 960 }, 0, [900, 960, '1']],
    ['on marked courts', newDraft(marked, 1, ''), 60, [480, 570, '2']],
  ])('a new lesson %s has its end and units', (_, time, courseMinute, [startMin, endMin, consumeCount]) =>
    expect(withCourse({ ...newDraft({}, 1, ''), ...time }, { ...course, courseMinute })).toMatchObject({
      startMin,
      endMin,
      consumeCount,
    }),
  );

  // These units differ from what the length would give, so a row shows whether they were kept or
  // worked out anew.
  const set = { ...draft, consumeCount: '1', coachCount: '2' };
  // A saved lesson keeps its units while its length stays at 90 minutes; at 120 minutes both
  // become 2. A new lesson is counted again once it moves, exactly this time: 90 / 60 is 1.5. Left
  // in place, it keeps its units and its mark.
  test.each([
    ['saved and moved', true, 510, 600, { consumeCount: '1', coachCount: '2' }],
    ['saved and made longer', true, 480, 600, { consumeCount: '2', coachCount: '2' }],
    ['new and moved', false, 510, 600, { consumeCount: '1.5', coachCount: '1.5' }],
    ['new and left where it is', false, 480, 570, { consumeCount: '1', coachCount: '2', timeMarked: true }],
  ])('a lesson that is %s has its units', (_, isSaved, startMin, endMin, units) =>
    expect({ ...set, ...timeFields(set, course, startMin, endMin, isSaved) }).toEqual({
      ...set,
      startMin,
      endMin,
      timeMarked: false,
      ...units,
    }),
  );

  test("an edit leaves out courts that were not changed, and a coach's edit leaves out the coaches", () => {
    // The name holds a court and a typed place, but only the court has an id. Clearing the courts
    // must therefore still send the typed place.
    const plan = parsePlan({ spaceName: '1号场、草地', spaceInfo: [{ spaceId: 1, spaceName: '1号场' }] });
    const setting = { plan, courts, asCoach: true, coachName: '' };
    const keys = Object.keys(planPatch(draftOfPlan(plan), setting));
    expect(keys.filter((key) => /^(space|coach)/.test(key))).toEqual(['coachCount']);
    expect(planPatch({ ...draftOfPlan(plan), courtIds: [], courtsEdited: true }, setting)).toMatchObject({
      spaceName: '草地',
      spaceInfo: [],
    });
  });

  // The refusal is matched to the student by member id 7, and the nickname stands in for the empty
  // real name.
  test('counts nobody as enrolled who was refused', () => {
    const students = [{ member: { id: 7, phone: '', nickname: '小林', realName: '' }, cardId: 1 }];
    const body = newPlanBody({ ...draft, students }, { courts, asCoach: false, coachName: '' }, course);
    expect(createdText(body, students, [{ memberId: 7, message: '余额不足' }])).toBe(
      '入门班 · 2025-03-09 08:00-09:30\n以下学员没有报上名，请到详情里「添加报名」：\n小林：余额不足',
    );
  });

  // Courses without a project count as the store's own, next to those of project 1. When none
  // match, as with projects 2 and 3, all are own, and so they are when the store's projects are
  // unknown.
  test.each([
    [[null, 1, 2], [1], 2],
    [[2, 3], [1], 2],
    [[null, 1, 2], null, 3],
  ])('of courses of the projects %j, a store of %j owns %i', (projects, ids, own) => {
    const courses = projects.map((projectTypeId) => ({ projectTypeId }));
    expect(splitCoursesByProject(courses, ids).own).toHaveLength(own);
  });

  test('names coaches who are no candidates, and warns of the tired, not the busy', () => {
    const { candidates } = parseRecommendation({
      candidates: [
        { id: 1, name: '甲', conflict: true, months: [{ level: 'normal' }] },
        { id: 2, name: '乙', months: [{ level: 'normal' }, { level: 'orange' }] },
      ],
    });
    // Each name has its own source: 2 is a candidate, 8 takes the second name of the plan because
    // it is the second id there, and 9 is found nowhere and falls back to its number.
    expect(coachNames([2, 8, 9], candidates, { coachIds: [1, 8], coachName: '甲，丙' })).toBe(
      '乙、丙、教练9',
    );
    // One orange month is enough, even after a normal one. A conflict alone does not count as
    // tired.
    expect(fatiguedAmong(candidates, [1, 2]).map(({ id }) => id)).toEqual([2]);
  });
});

describe('the calendar', () => {
  // Weeks run from Monday to Sunday, so the 3rd and the 9th share one. The last week starts in the
  // year before its end, and its label writes that year out.
  test.each([
    ['2024-06-09', '06-03 ~ 06-09'],
    ['2024-06-03', '06-03 ~ 06-09'],
    ['2025-01-01', '2024-12-30 ~ 01-05'],
  ])('%s lies in %s', (day, label) => expect(weekLabel(weekRange(day), '2024-06-01', true)).toBe(label));

  // prettier-ignore
  test.each([
    [[[540, 600], [570, 630]], ['0 0/2', '1 1/2']],
    [[[540, 600], [600, 660]], ['0 0/1', '1 0/1']],
    [[[540, 660], [540, 600], [600, 660], [660, 670], [700, 700]], ['1 0/2', '0 1/2', '2 0/2', '3 0/1']],
  ])('%j stand in the lanes %j', (spans, lanes) => {
    // The id is the place in the row. In the third row the shorter of two lessons starting at 540
    // comes first, lane 0 is used again at 600, and 660 opens a new group with one lane, since
    // touching ends do not overlap. The lesson of no length at 700 is left out.
    const plans = spans.map(([startMin = 0, endMin = 0], id) => ({ id, startMin, endMin }));
    const blocks = layoutDay(plans, calendarBounds(plans));
    expect(blocks.map((block) => `${block.lesson.id} ${block.lane}/${block.lanes}`)).toEqual(lanes);
  });

  test('widens to whole hours, and cuts at midnight', () => {
    const plans = [
      { id: 1, startMin: 330, endMin: 340 },
      { id: 2, startMin: 1380, endMin: 1500 },
    ];
    // The units are half hours. The day begins at 300, so 330 stands at 1 and 1380 at 36; the
    // ten-minute lesson still gets height 1, and the late one is cut at 1440, which leaves 2.
    expect(layoutDay(plans, calendarBounds(plans))).toMatchObject([
      { top: 1, height: 1 },
      { top: 36, height: 2 },
    ]);
  });
});

describe('a lesson record', () => {
  const paid = { status: 2, scheduleStatus: 1, enrollmentStatus: 1, orderId: 1, scheduleIsAlternate: true };

  // Each row changes one step of the decision: a trial loses the transfer, a running transfer can
  // only be withdrawn, and after the lesson only an open payment remains. A cancelled plan offers
  // nothing, even when unpaid.
  test.each([
    [{}, ['transfer', 'cancelOrder']],
    [{ isTrial: true }, ['cancelOrder']],
    [{ transferAlternateId: 3 }, ['cancelTransfer', 'cancelOrder']],
    [{ status: 1 }, ['pay', 'cancelOrder']],
    [{ status: 5, enrollmentStatus: 2 }, ['cancelWaitlist']],
    [{ status: 3 }, []],
    [{ scheduleStatus: 3 }, []],
    [{ scheduleStatus: 3, enrollmentStatus: 4, status: 1 }, ['pay']],
    [{ scheduleStatus: -1, status: 1 }, []],
  ])('with %j offers %j', (more, offered) =>
    expect(recordActions(parseLessonRecord({ ...paid, ...more }), { readOnly: false })).toEqual(offered),
  );

  // Amounts are in cents. A card shows paidAmount, 12,850; without a card paymentAmount, 100, goes
  // first. A payment still pending shows no amount.
  test.each([
    [{ paymentStatus: 2, cardId: 4 }, '128.50元'],
    [{ paymentStatus: 3 }, '1.00元'],
    [{ paymentStatus: 1 }, undefined],
  ])('with %j has paid %s', (more, shown) => {
    const record = parseLessonRecord({ ...paid, paymentAmount: 100, paidAmount: 12_850, ...more });
    const rows = recordDetailSections(record, {}).flatMap((section) => section.rows);
    expect(rows.find(({ label }) => label === '支付金额')?.value).toBe(shown);
  });
});
