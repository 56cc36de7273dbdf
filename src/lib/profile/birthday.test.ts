import { birthdayColumns, birthdayParts } from './birthday';

test.each([
  ['', '2000-01-01'],
  ['2023-02-31', '2023-02-28'],
  ['2024-02-31', '2024-02-29'],
  ['2026-11-30', '2026-06-15'],
  ['2026-05-31', '2026-05-31'],
  ['1850-07-04', '1850-07-04'],
])('on 15 June 2026, the columns at "%s" confirm %s', (chosen, confirmed) => {
  expect(birthdayColumns(birthdayParts(chosen), new Date(2026, 5, 15)).birthday).toBe(confirmed);
});
