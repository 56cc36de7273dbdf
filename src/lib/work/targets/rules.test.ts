/*
 * Checks the share of a month that has passed, today included, and who is behind it.
 */
import { isBehind, timeProgressOf } from './rules';

// 15 of 30 days are 50 percent, 1 of 31 is 3.2.
test.each([
  ['2026-04', '2026-04-15', 50, true],
  ['2026-05', '2026-05-01', 3.2, true],
  ['2025-12', '2026-01-01', 100, true],
  ['2027-01', '2026-12-31', 0, false],
])('of %s on %s, %s percent have passed', (month, today, percent, nothingIsBehind) => {
  const progress = timeProgressOf(month, new Date(`${today}T00:05`));
  expect([progress, isBehind(0, progress), isBehind(null, progress)]).toEqual([
    percent,
    nothingIsBehind,
    false,
  ]);
});
