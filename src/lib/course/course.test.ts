import { lessonButton, lessonPriceText, lessonView } from './lessonView';
import { parseAlternate, parseCourseOrder } from './orderParse';
import { parseScheduleDetail } from './parse';
import { courseActions, courseCountdown } from './rules';
import type { CourseOrder } from './types';

const store = { stadiumId: 7, stadiumName: '城东店' };
const HOUR = 3600;
const MIDNIGHT = 1_800_000_000;
const START = MIDNIGHT + 10 * HOUR;

const schedule = {
  schedule_date: MIDNIGHT,
  schedule_start_time: 600,
  schedule_end_time: 660,
  is_alternate: 1,
};
const booked = parseCourseOrder({ order_id: 1, order_status: 2, sign_status: 1, schedule }, store, 24);

test.each<[number, Partial<CourseOrder>, string]>([
  [-24 * HOUR - 1, {}, 'canCancel'],
  [-24 * HOUR, {}, 'canTransfer'],
  [-24 * HOUR, { isAlternate: false }, ''],
  [-HOUR, { cancelHours: 0 }, 'canCancel'],
  [-1800, {}, 'canTransfer'],
  [-1799, {}, 'canSign canTransfer'],
  [-1799, { alternateStatus: 2 }, 'canSign transferring'],
  [0, { signStatus: 4 }, ''],
  [HOUR, {}, 'canSign'],
  [HOUR + 1, {}, 'canSign canReview'],
  [HOUR + 1800, {}, 'canReview'],
  [HOUR + 1800, { reviewId: 3 }, ''],
  [14 * 24 * HOUR, {}, ''],
  [-60, { status: 3 }, ''],
  [-60, { startUnix: 0, endUnix: 0 }, ''],
  [-60, { status: 5, startUnix: 0 }, 'queuing canQuitAlternate'],
])('%i seconds from the start, an order with %j allows "%s"', (seconds, fields, allowed) => {
  const flags = Object.entries(courseActions({ ...booked, ...fields }, START + seconds));
  expect(flags.flatMap(([name, set]) => (set ? name : [])).join(' ')).toBe(allowed);
});

test.each([
  [-25 * HOUR, '1 天后开课'],
  [-1.5 * HOUR, '1 小时后开课'],
  [-30, '1 分钟后开课'],
  [0, '上课中'],
  [HOUR, '上课中'],
  [HOUR + 1, '已结课'],
])('%i seconds from the start the countdown reads %s', (seconds, words) => {
  expect(courseCountdown(booked, START + seconds)).toBe(words);
});

test("an order takes its day from the info, its minutes from the schedule, and no other store's name", () => {
  const info = { schedule_date_unix: MIDNIGHT + 24 * HOUR, schedule_start_time: 0, stadium_id: 8 };
  expect(parseCourseOrder({ schedule, schedule_info: info }, store, 0)).toMatchObject({
    startUnix: START + 24 * HOUR,
    stadiumName: '',
  });
});

test.each([
  [{ group_play: { play_date: '周六', end_time: 90 } }, ['球局', '周六', '00:00-01:30']],
  [{ alternate_category: 3 }, ['畅打候补', '', '']],
  [{ alternate_category: 9 }, ['候补', '', '']],
])('the wait %j reads %j', (row, expected) => {
  const { name, dateText, timeText } = parseAlternate(row, store);
  expect([name, dateText, timeText]).toEqual(expected);
});

test('a full lesson offers its waitlist until the detail says that it keeps none', () => {
  const listed = { maxQuota: 4, remainingQuota: 0, date: '2027-01-02', startTime: '10:00', endTime: '11:00' };
  const detail = parseScheduleDetail({ total_count: 4, times: ['10:00'], ai_introduction: ['热身'] }, 1);
  expect(lessonView(listed, null)).toMatchObject({ waitlistMode: true, soldOut: false });
  expect(lessonView(listed, detail)).toMatchObject({
    waitlistMode: false,
    soldOut: true,
    whenText: '2027-01-02 10:00-11:00',
    isAiIntro: true,
  });
});

test.each([
  [{}, ' '],
  [{ price: 0 }, '免费'],
  [{ price: 22000 }, '¥220.00'],
])('a lesson of which %j is known costs "%s"', (listed, price) =>
  expect(lessonPriceText(lessonView(listed, null))).toBe(price),
);

test.each([
  [{ maxQuota: 4, remainingQuota: 1 }, 9, { title: '立即报名' }],
  [{ maxQuota: 4, remainingQuota: 0 }, 9, { title: '加入候补' }],
  [{ maxQuota: 4, remainingQuota: 1 }, 10, { title: '已开课', disabled: true }],
  [{ startTime: '' }, 10, { title: '立即报名' }],
])('a lesson at ten with %j, opened at %i', (fields, hour, button) => {
  const lesson = lessonView({ date: '2027-01-02', startTime: '10:00', ...fields }, null);
  expect(lessonButton(lesson, Date.parse('2027-01-02T00:00+08:00') + hour * HOUR * 1000)).toEqual(button);
});
