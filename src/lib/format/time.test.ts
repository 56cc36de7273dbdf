/**
 * @jest-environment ./src/testing/zoneEnvironment.js
 * @timeZone America/Los_Angeles
 */
import { chinaClock, chinaDay, chinaMoment, daysFrom, hhmmToMin, localDay, parseDay } from './time';

test("China's clock holds on a device in another zone", () => {
  const moment = Date.parse('2025-12-31T16:30:00Z');
  expect(new Date(moment).getHours()).toBe(8);
  expect(localDay(new Date(moment))).toBe('2025-12-31');
  expect([chinaDay(moment), chinaClock(moment)]).toEqual(['2026-01-01', '00:30']);
  expect(chinaMoment('2026-01-01', 30)).toBe(moment);
});

test('no day is skipped when the clocks go forward', () => {
  const days = daysFrom(new Date(2026, 2, 7, 23, 30), 3).map(({ day, label }) => `${day} ${label}`);
  expect(days).toEqual(['2026-03-07 今天', '2026-03-08 明天', '2026-03-09 周一']);
});

test('days and clocks that do not exist are refused', () => {
  expect(parseDay('2024-02-29')).toEqual(new Date(2024, 1, 29));
  expect(['2026-02-30', '2026-13-01', '2026-1-1'].map(parseDay)).toEqual([null, null, null]);
  expect(['9:30', '24:00', '24:01', '10:60', ''].map(hhmmToMin)).toEqual([570, 1440, null, null, null]);
});
