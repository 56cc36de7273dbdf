import { autoEnd, joinMinutes, minuteOptions, rangeDuration, validRange } from './timeRange';

test.each([
  [480, undefined, 600],
  [1380, undefined, 1440],
  [1410, 90, 1440],
  [480, 0, 485],
])('a start of %i and a length of %p end at %i', (start, duration, end) => {
  expect(autoEnd(start, duration)).toBe(end);
});

test('a length that is no positive number is two hours', () => {
  expect([0, '', 'abc', null, 45.6].map((value) => rangeDuration(value))).toEqual([120, 120, 120, 120, 46]);
});

test('a range ends after its start, at midnight at the latest', () => {
  expect(validRange(0, joinMinutes(24, 30))).toBe(true);
  expect([validRange(600, 600), validRange(600, 1441), validRange(null, 600)]).not.toContain(true);
});

test('an odd minute is offered only while it is the chosen one', () => {
  expect(minuteOptions(15)).toEqual([0, 15, 30]);
  expect(minuteOptions(30)).toEqual([0, 30]);
});
