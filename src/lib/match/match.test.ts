/*
 * Checks the wording of cards and dates, and the rules that keep a chosen window of hours valid.
 * Most cases call a function with a fixed moment. The window hook is rendered under a fake clock
 * instead, because its result depends on the time passing between renders.
 */
import { act, renderHook } from '@testing-library/react-native';

import { parseCourseListing } from '@/lib/course/parse';
import { mapUGC } from '@/lib/groupplay/userPlayParse';
import { HOUR_MS, localDay } from '@/lib/format/time';

import { campusListing, campusOverview, creatorPlayRows, lessonRows, quotaText } from './cards';
import { courseDateLabel, playDateLabel, playTimeRange } from './dates';
import { minStartHourFor, withEnd, withStart } from './hours';
import { useHourWindow } from './useHourWindow';

// Puts the real clock back, so the fake one does not leak into later tests.
afterEach(() => jest.useRealTimers());

// Nearness goes by calendar day, not by elapsed hours: one minute to midnight is still today, and
// a minute past midnight on the eve is already tomorrow.
test.each([
  ['2025-06-01T23:59', '今天 周日', '6月1日(今天)'],
  ['2025-05-31T00:01', '明天 周日', '6月1日(明天)'],
  ['2025-06-02T08:00', '6月1日 周日', '6月1日'],
])('1 June, seen at %s', (now, course, play) => {
  const text = '2025-06-01 9:05:00';
  expect([courseDateLabel(text, new Date(now)), playDateLabel(text, new Date(now))]).toEqual([course, play]);
});

test('only a play that is free is called so', () => {
  const others = [{ fee_mode: 'free' }, { fee_mode: 'split' }, { fee_mode: 'fixed', fee_cent: 3000 }];
  // Ids start at 1 so that no row is taken for the play itself, which `creatorPlayRows` leaves
  // out.
  const creator_sessions = others.map((play, index) => ({ ...play, user_group_play_id: index + 1 }));
  const rows = creatorPlayRows(mapUGC({ creator_sessions }));
  // The mode `free` without a fee reads 免费; another mode without a fee falls through to the text
  // that `yuan` gives for nothing.
  expect(rows.map(({ price }) => price)).toEqual(['免费', '面议', '¥30.00']);
});

test('the hours of a play are padded', () => {
  expect(playTimeRange('2025-06-01 9:05:00', '2025-06-01 21:00:00')).toBe('09:05-21:00');
  expect(playTimeRange('2025-06-01 9:05:00', '')).toBe('09:05');
});

// At 00:30 the next hour, 1, is raised to 6. At 23:10 it would be 24 and is held at 22, which
// leaves room for one hour before 23.
test.each([
  ['2025-06-01T00:30', 6],
  ['2025-06-01T14:00', 15],
  ['2025-06-01T23:10', 22],
  ['2025-05-31T21:30', 6],
])('at %s, 1 June can start at %i', (now, hour) =>
  expect(minStartHourFor('2025-06-01', new Date(now))).toBe(hour),
);

test('a thumb stops an hour before the other, and at the ends', () => {
  expect([30, 0].map((hour) => withStart([15, 20], hour, 12))).toEqual([
    [19, 20],
    [12, 20],
  ]);
  expect([30, 0].map((hour) => withEnd([15, 20], hour))).toEqual([
    [15, 23],
    [15, 16],
  ]);
});

// At 18:30 the window 18 to 21 is lifted to 19 to 21. Three hours later the earliest start is 22,
// which pushes the end to 23. The hook stores each lifted window, so going back to the next day
// keeps 22 to 23 although that day allows a start from 6.
test('a window moves forward on switching to today, and as the evening passes', async () => {
  jest.useFakeTimers({ now: new Date('2025-06-01T18:30') });
  const today = localDay(new Date());
  const { result, rerender } = await renderHook((day: string) => useHourWindow(day, [9, 12]), {
    initialProps: '2025-06-02',
  });
  await act(() => result.current.onChange(18, 21));
  await rerender(today);
  expect(result.current).toMatchObject({ startHour: 19, endHour: 21, minStartHour: 19 });
  await act(async () => jest.advanceTimersByTime(3 * HOUR_MS));
  await rerender('2025-06-02');
  expect(result.current).toMatchObject({ startHour: 22, endHour: 23, minStartHour: 6 });
});

// More places left than the quota would give a negative count, so it stops at 0. Without a quota
// just the places left are shown.
test.each([
  [20, 5, '15/20'],
  [20, 25, '0/20'],
  [0, 3, '余3'],
])('of %i places %i are left', (maxQuota, remainingQuota, text) =>
  expect(quotaText({ maxQuota, remainingQuota })).toBe(text),
);

test('a campus folds its other lessons by day, and opens them under its own cover', () => {
  const blank = parseCourseListing({});
  const lesson = (scheduleId: number, date: string, sportType = '') => ({
    scheduleId,
    date,
    courseId: 1,
    name: `课 ${scheduleId}`,
    sportType,
    coachName: '',
    coachAvatar: '',
    startTime: '09:00',
    endTime: '',
    price: 0,
    maxQuota: 0,
    remainingQuota: 0,
  });
  const campusSessions = [
    lesson(1, '2020-03-02'),
    lesson(2, '2020-03-02'),
    lesson(3, '2020-03-02', '匹克球'),
    lesson(4, '待定'),
  ];
  const campus = {
    ...blank,
    scheduleId: 1,
    coverImage: 'cover',
    sportType: '网球',
    campusSessions,
    campusSessionTotal: 12,
  };

  const { summary, others, hidden } = campusOverview(campus);
  // The total of 12 less the 4 lessons that came with the record leaves 8 hidden.
  expect([summary, hidden]).toEqual(['12 个时段', 8]);
  // Lesson 1 is the featured one and drops out, so lesson 2 heads their shared day and lesson 3
  // goes without a heading. A text without a date serves as its own heading.
  expect(lessonRows(others, new Date()).map(({ id, heading }) => [id, heading])).toEqual([
    [2, '3月2日 周一'],
    [3, undefined],
    [4, '待定'],
  ]);
  expect(campusListing(campus, 3)).toMatchObject({
    scheduleId: 3,
    name: '课 3',
    coverImage: 'cover',
    sportType: '匹克球',
  });
});
