/*
 * Checks the booking rules of the court grid, from a drawn day to what is proposed, shown and
 * confirmed. Small drawings of courts go through gridOf and parseGrid, so that the functions under
 * test get a parsed grid and not a handmade one. The query parameters go through parseWishes, and
 * afterLoad answers them with picks and a target to bring into view. Clocks and dates are passed
 * in as fixed values, so the results do not depend on when the tests run.
 */
import { hasPassed, initialDay, nextDays, type Clock } from './days';
import { cellView, targetPoint, timeRows } from './grid';
import { parseGrid } from './parse';
import { afterLoad, parseWishes } from './presets';
import { confirmGroups, limitFault, orderedPicks, selectionOf } from './selection';
import type { GridCell } from './types';

const DAY = '2026-05-01';
/**
 * Hours may be fractions: at(19.5) stands for 1170 minutes, half past seven in the evening.
 */
const at = (hours: number, today = DAY): Clock => ({ today, minutes: hours * 60 });

/** Hourly cells from 18:00, a sign each: "." is free, "x" is held, "m" by the member. Courts are numbered from 1. */
const gridOf = (courts: Record<string, string>, setting = {}) =>
  parseGrid({
    spaces: Object.keys(courts).map((name, index) => ({ space_id: index + 1, space_name: name })),
    resources: Object.values(courts).map((signs) =>
      signs.split('').map((sign, row) => ({
        time: (18 + row) * 60,
        status: sign === '.' ? 1 : 2,
        mine: Number(sign === 'm'),
      })),
    ),
    setting: { start_time: 18 * 60, end_time: 22 * 60, ...setting },
  });

test('the strip rolls over the month, and opens on the date, else on the index, else today', () => {
  // Months count from 0, so this is 30 April, and the seven days run to 6 May.
  const days = nextDays(7, new Date(2026, 3, 30));
  expect(days.slice(0, 3).map(({ label, wd }) => label + wd)).toEqual(['今天周四', '明天周五', '5/2周六']);
  const opens = (date?: string, index?: string) => initialDay(days, date, index).slice(5);
  // A known date beats the index. An unknown one leaves it to the index, where 3 is 3 May and 9 is
  // cut to the last day. Neither -1 nor "x", which becomes NaN, finds a day, so the first one
  // opens.
  expect([
    opens(DAY, '3'),
    opens('2026-06-01', '3'),
    opens('', '9'),
    opens('', '-1'),
    opens('', 'x'),
  ]).toEqual(['05-01', '05-03', '05-06', '04-30', '04-30']);
});

test('a time has passed from its very minute on, and stays so after midnight', () => {
  // The evening before, half an hour early, the exact minute, and the midnight after. The last has
  // 0 minutes against 1200, so only the comparison of dates can make it pass.
  const clocks = [at(23, '2026-04-30'), at(19.5), at(20), at(0, '2026-05-02')];
  expect(clocks.map((clock) => hasPassed(DAY, 20 * 60, clock))).toEqual([false, false, true, true]);
});

// Each row gives the fields laid over a free cell, or null for no cell at all, then the words for
// its state, then the look, text and press that are expected.
test.each<[string, Partial<GridCell> | null, string, string]>([
  ['free', {}, '', 'free ¥81 toggle'],
  ['chosen', {}, 'selected', 'selected ¥81 toggle'],
  ['chosen, then run out', {}, 'selected past', 'selected ¥81 toggle'],
  ['past', {}, 'past', 'taken 已过 null'],
  ['held', { status: 2 }, 'past', 'taken 已订 null'],
  ['missing', null, '', 'taken  null'],
  ['mine', { status: 2, mine: true, orderId: 7 }, '', 'mine ✓ open-order'],
  ['mine though free', { mine: true, orderId: 7 }, '', 'mine ✓ open-order'],
  ['mine without an order', { status: 2, mine: true }, '', 'mine ✓ null'],
  ['mine in focus', { status: 2, mine: true, orderId: 7 }, 'focus', 'selected ✓ open-order'],
  ['in focus, but held by somebody else', { status: 2 }, 'focus', 'taken 已订 null'],
  ['in focus, but free again', {}, 'focus', 'free ¥81 toggle'],
])('a cell that is %s', (_, fields, state, expected) => {
  // The price is in hundredths: 8050 is 80.5, which is shown rounded as ¥81.
  const cell = { timeMinutes: 0, price: 8050, status: 1, resourceId: '', mine: false, orderId: 0, ...fields };
  const { look, checked, text, press } = cellView(fields ? cell : undefined, {
    selected: state.includes('selected'),
    past: state.includes('past'),
    focus: state.includes('focus'),
  });
  // An empty text leaves two spaces in a row, and a press of null is printed as the word, so the
  // expected strings contain both.
  expect(`${look} ${checked ? '✓' : text} ${press}`).toBe(expected);
});

// Each row gives the courts, the link's parameters, the hour on the clock, the cells chosen and
// the target in view. Signs count from 18:00, so in "..x." the 20:00 cell is held. The target can
// differ from the choice: a refused court is still brought into view, and "19" without a letter is
// a time with no court.
test.each<[string, Record<string, string>, Record<string, string>, number, string, string | null]>([
  [
    'the preferred court',
    { A: '....', B: '....' },
    { pre: '19:00-21:00', preSpace: '2' },
    8,
    'B19 B20',
    'B19',
  ],
  [
    'nothing where the court that was named is not free throughout',
    { A: '....', B: '....', C: '..x.', D: '....' },
    { pre: '19:00-21:00', preSpace: '3' },
    8,
    '',
    'C19',
  ],
  [
    'all courts that were named',
    { A: '....', B: '....', C: '....' },
    { pre: '19:00-20:00', preSpace: '2,3' },
    8,
    'B19 C19',
    'B19',
  ],
  [
    'nothing where one of them is taken',
    { A: '....', B: '.x..' },
    { pre: '19:00-20:00', preSpace: '1,2' },
    8,
    '',
    'A19',
  ],
  ['nothing for a court that is gone', { A: '....' }, { pre: '19:00', preSpace: '9' }, 8, '', '19'],
  ['the first beginning, not the longest', { A: '..x.', B: '...x' }, { pre: '19:00-22:00' }, 8, 'A19', 'A19'],
  [
    'the first free cell when the start is gone',
    { A: 'xx..', B: '.x..' },
    { pre: '19:00-21:00' },
    8,
    'B18',
    'B18',
  ],
  ['up to the next boundary', { A: '....' }, { pre: '19:00-20:30' }, 8, 'A19 A20', 'A19'],
  ['one cell for a range backwards', { A: '....' }, { pre: '21:00-19:00' }, 8, 'A21', 'A21'],
  ['no cell off the rows', { A: '....' }, { pre: '19:30' }, 8, 'A18', 'A18'],
  ['a cell that has begun, none that has ended', { A: '....' }, { pre: '18:00-20:00' }, 19.5, 'A19', 'A19'],
  ['nothing unasked', { A: 'xx..', B: 'x...' }, {}, 8, '', 'B19'],
  ['nothing after closing', { A: '....' }, { pre: '19:00' }, 22, '', '19'],
  [
    'nothing beside a focus',
    { A: '....' },
    { pre: '18:00', focusSpace: ' A', focusTimes: 'x, 20:00,21:00' },
    8,
    '',
    'A20',
  ],
])('an arriving grid proposes %s', (_, courts, params, hour, chosen, inView) => {
  const { picks, target } = afterLoad(gridOf(courts), DAY, at(hour), parseWishes(params));
  expect(picks.map((pick) => pick.spaceName + pick.timeMinutes / 60).join(' ')).toBe(chosen);
  expect(target && target.spaceName + (target.time ?? 0) / 60).toBe(inView);
});

// Both offers ask for 19:00, when A costs 18,000 fen and B 9000. The price picks B in the first
// row and matches no court in the second.
test.each([
  ['9000', 'B'],
  ['7000', undefined],
])('of courts for 180 and for 90 an offer for %s fen chooses %s', (price, chosen) => {
  const grid = gridOf({ A: '....', B: '....' });
  grid.spaces.forEach(({ cells }, index) => cells.forEach((cell) => (cell.price = index ? 9000 : 18_000)));
  const { picks, target } = afterLoad(grid, DAY, at(8), parseWishes({ pre: '19:00-20:00', price }));
  // Even without a matching court the target keeps its time, so the grid still moves to 19:00.
  expect([picks[0]?.spaceName, target?.time]).toEqual([chosen, 19 * 60]);
});

// The wish covers the second and third signs. Only when both are the member's own does the text
// say that they are booked already; one own cell beside a held one counts as unavailable.
test.each([
  ['.xx.', 'A 19:00-21:00 订不了'],
  ['.mx.', 'A 19:00-21:00 订不了'],
  ['.mm.', 'A 19:00-21:00 你已订好'],
])('why a named court with %s is not chosen', (cells, missed) => {
  const wishes = parseWishes({ pre: '19:00-21:00', preSpace: '1' });
  expect(afterLoad(gridOf({ A: cells, B: '....' }), DAY, at(8), wishes).missed).toBe(missed);
});

test('a target moves the grid only along the axes that it names', () => {
  // Courts without cells are enough here, because the point follows from the names, the start and
  // the duration.
  const grid = gridOf({ A: '', 中心球场: '' });
  // A's width is raised to 66, and the four characters give 36 + 14 * 4 = 92, of which half is 46.
  // Half past seven falls in the second row, whose middle is 10 + 48 + 24.
  expect(targetPoint(grid, { spaceName: '中心球场', time: 19.5 * 60 })).toEqual({
    x: 66 + 46,
    y: 10 + 48 + 24,
  });
  expect(targetPoint(grid, { spaceName: 'A' })).toEqual({ x: 33, y: null });
  // No court is called Z, and 01:00 lies before the first row, so neither axis moves.
  expect(targetPoint(grid, { spaceName: 'Z', time: 60 })).toEqual({ x: null, y: null });
});

// A negative duration would count rows backwards, and an end at 01:00 lies before the start at
// 18:00. Neither may give a row or throw.
test.each([{ duration: -30 }, { end_time: 60 }])('a grid with %j has no rows', (setting) => {
  expect(timeRows(gridOf({ A: '....' }, setting))).toEqual([]);
});

// Limits are inclusive. The member's maximum of 4 replaces the general 2 only when its switch is
// on, and without settings 99 cells pass.
test.each([
  [{ online_min_time: 3 }, 2, '单次至少预订 3 个时段'],
  [{ online_max_time: 2, member_online_max_time: 4 }, 3, '单次最多预订 2 个时段'],
  [{ online_max_time: 2, member_online_max_time: 4, open_member_setting: 1 }, 4, null],
  [{ online_max_time: 2, member_online_max_time: 4, open_member_setting: 1 }, 5, '单次最多预订 4 个时段'],
  [{}, 99, null],
])('limits %j with %i cells', (setting, count, fault) => {
  expect(limitFault(gridOf({}, setting), count)).toBe(fault);
});

test('the choice is confirmed by court and time, whatever the order of the taps', () => {
  const pick = (spaceId: number, hour: number) => ({
    spaceId,
    spaceName: `${spaceId}号场`,
    timeMinutes: hour * 60,
    resourceId: '',
    price: 0,
  });
  // Court 3 at 8:00 is tapped twice, which takes it out again. Court 5 is tapped first, yet comes
  // last.
  const taps = [pick(5, 9), pick(3, 20), pick(3, 8), pick(3, 19), pick(3, 8)];
  // The 60 is the length of a cell in minutes and gives each range its end. Neighbouring hours
  // stay two ranges and are not merged.
  expect(confirmGroups(orderedPicks(selectionOf(taps)), 60)).toEqual([
    { spaceName: '3号场', ranges: '19:00-20:00、20:00-21:00' },
    { spaceName: '5号场', ranges: '09:00-10:00' },
  ]);
});
