/*
 * Checks the pure functions of the form and rules modules: time arithmetic, the publish and edit
 * forms, permissions, date filtering and dialable numbers. Most cases start from one open
 * tournament in store 3 and override single fields. Tournaments and entries go through the real
 * parsers, so these tests also depend on the defaults that parsing gives to omitted fields.
 */
import type { WorkAccess } from '@/lib/workSession/types';

import {
  beijingInstant,
  beijingText,
  buildTournamentPatch,
  endKeepingLength,
  endTimeAfterStartChange,
  endTimeOptions,
  newPublishForm,
  nextLevelRange,
  publishBody,
  signupModeOf,
  tournamentEditForm,
  validateTournamentEdit,
  type TournamentForm,
} from './form';
import {
  entryDialable,
  mustSwitchStore,
  shownTournaments,
  TOURNAMENT_TAB_OPTIONS,
  tournamentActions,
} from './rules';
import { parseWorkTournament, parseWorkTournamentEntry } from './types';

/**
 * The close at 14:00 is five hours before the start, a distance that is not on offer, so the edit
 * form starts with 'keep'. Several expectations below rest on this.
 */
const tournament = (more = {}) =>
  parseWorkTournament({
    id: 1,
    name: '夜场单打',
    status: 2,
    stadiumId: 3,
    matchDate: '2025-01-08',
    startTime: '19:00',
    endTime: '21:00',
    drawSize: 4,
    entryFee: 1234,
    courtNo: '3号场',
    coverImage: '/poster.webp',
    signupTo: '2025-01-08T14:00:00+08:00',
    ...more,
  });

/**
 * Starts from the unedited form, so a patch can contain nothing but the given changes and what
 * follows from them.
 */
const edited = (changes: Partial<TournamentForm>) => ({ ...tournamentEditForm(tournament()), ...changes });

/**
 * The empty publishing list is needed because the rules read its contents without a check. The
 * cast allows the other fields to be left out.
 */
const access = (more: Partial<WorkAccess>) =>
  ({ permissionKeys: [], apiCodes: [], tournamentPublishStadiumIds: [], ...more }) as WorkAccess;

test("hours are China's, and the close is recognised only at one of the offered distances", () => {
  // Seven in the morning in China is 23:00 UTC on the day before; month 11 is December in
  // Date.UTC.
  expect(beijingInstant('2025-01-01', '07:00')).toBe(Date.UTC(2024, 11, 31, 23));
  expect(beijingText(Date.UTC(2024, 11, 31, 23))).toBe('2025-01-01 07:00');
  // These closes are 13:00 and 14:00 in China, six and five hours before the start, and one that
  // is missing.
  const modes = ['2025-01-08T05:00:00Z', '2025-01-08T06:00:00Z', ''].map((signupTo) =>
    signupModeOf(tournament({ signupTo })),
  );
  expect(modes).toEqual([6, 'keep', 'keep']);
});

test('the end follows the start up to the end of the day', () => {
  expect(endTimeOptions('22:00', '21:00')).toEqual(['23:00', '23:59']);
  expect([endTimeAfterStartChange('21:00', '21:00'), endTimeAfterStartChange('22:00', '22:00')]).toEqual([
    '23:00',
    '23:59',
  ]);
  // The new form runs from 19:00 to 21:00. Its two hours fit after 08:00, while a 22:00 start
  // reaches midnight and is written as 23:59.
  expect(['08:00', '22:00'].map((start) => endKeepingLength(newPublishForm(''), start))).toEqual([
    '10:00',
    '23:59',
  ]);
});

test('taps grow, shift, shrink and clear the level range', () => {
  let range = { levelMin: 0, levelMax: 0 };
  // Each tap works on the range that the previous one left, so the order of the levels matters.
  const seen = [30, 40, 35, 40, 35, 45].map((level) =>
    Object.values((range = nextLevelRange(range.levelMin, range.levelMax, level))),
  );
  expect(seen).toEqual([[30, 35], [30, 40], [35, 40], [35, 35], [0, 0], [45, 45]]); // prettier-ignore
});

// The rows cover surrounding spaces, cleared fields, a moved date with a kept close, a new close,
// and a locked edit. Two hours before 19:00 in China is 09:00 UTC. In the last row the draw size
// and fee are dropped because they are frozen.
test.each<[Partial<TournamentForm>, boolean, object]>([
  [{ name: ' 夜场单打 ' }, false, {}],
  [{ courtNo: ' ', coverImage: '', fee: '12.5' }, false, { coverImage: '', entryFee: 1250, courtNo: null }],
  [{ matchDate: '2025-01-09' }, false, { matchDate: '2025-01-09' }],
  [{ signupMode: 2 }, true, { signupTo: '2025-01-08T09:00:00.000Z' }],
  [{ rulesText: '一盘定胜负', drawSize: 8, fee: '' }, true, { rulesText: '一盘定胜负' }],
])('the edit %j (locked: %s) sends %j', (changes, locked, patch) => {
  expect(buildTournamentPatch(tournament(), edited(changes), locked)).toEqual(patch);
});

// The stored close stays at 14:00 here: a start moved to 13:00 falls before it, while a start at
// exactly 14:00 is accepted.
test.each<[Partial<TournamentForm>, string]>([
  [{ fee: '五十' }, '报名费请填写不小于 0 的金额'],
  [{ endTime: '19:00' }, '结束时间要晚于开始时间'],
  [{ startTime: '13:00' }, '报名截止时间不能晚于开赛时间，请重新选择报名截止'],
  [{ startTime: '14:00' }, ''],
])('the edit %j is answered "%s"', (changes, fault) => {
  expect(validateTournamentEdit(tournament(), edited(changes))).toBe(fault);
});

test('a new tournament leaves out what was not chosen', () => {
  const body = publishBody({ ...newPublishForm('2025-01-08'), name: ' 夜场 ', fee: '88.8' }, null);
  // Comparing the JSON text proves that unset fields are absent, which toEqual would not, as it
  // ignores undefined members.
  expect(JSON.stringify(body)).toBe(
    '{"coverImage":"","name":"夜场","matchDate":"2025-01-08","startTime":"19:00","endTime":"21:00","category":1,"drawSize":4,"entryFee":8880}',
  );
});

test('a manager may publish outside the publishing stores', () => {
  // Store 3 is outside the publishing list, so a manager may stay there and others have to switch.
  const sentAway = (isManager: boolean) =>
    mustSwitchStore(access({ isManager, tournamentPublishStadiumIds: [9] }), 3);
  expect([sentAway(true), sentAway(false)]).toEqual([false, true]);
});

// The tournament belongs to store 3. The rows show a publishing store outweighing the scope, full
// rights stopped by another store's scope, a code that does not grant cancelling, a running
// tournament whose entries are fixed, and a cancelled one where just the paid entry can still be
// cancelled for its refund.
test.each<[number, Partial<WorkAccess>, boolean[]]>([
  [2, { tournamentPublishStadiumIds: [3], stadiumIds: [9] }, [true, true, true, true]],
  [2, { full: true, stadiumIds: [9] }, [false, false, false, false]],
  [2, { apiCodes: ['tournament:access'] }, [false, false, false, false]],
  [3, { full: true }, [true, false, false, false]],
  [-1, { full: true }, [false, false, true, false]],
])('in status %i, %j may cancel, edit, cancel a paid and an unpaid entry: %j', (status, rights, offered) => {
  const { cancel, edit, cancelEntry } = tournamentActions(tournament({ status }), access(rights), 'store');
  const entries = ['已支付', '在线待支付'].map((paymentStatus) =>
    parseWorkTournamentEntry({ status: 1, paymentStatus }),
  );
  expect([cancel, edit, ...entries.map(cancelEntry)]).toEqual(offered);
});

test('a range shows the tournaments that overlap it', () => {
  // The ids 0, 1 and 2 stand for no dates, a single day before the range, and two days that reach
  // into it.
  const spans = [{}, { startDate: '2025-01-07' }, { startDate: '2025-01-07', endDate: '2025-01-08' }];
  const all = [
    tournament({ id: 9 }),
    ...spans.map((config, id) => tournament({ id, matchDate: '', config })),
  ];
  const shown = shownTournaments(all, TOURNAMENT_TAB_OPTIONS[0], { start: '2025-01-08', end: '2025-01-08' });
  expect(shown.map(({ id }) => id)).toEqual([9, 2]);
});

test('a number is offered once, and never when it is masked', () => {
  // Both players share one number, and no names are given, so the default name appears in the
  // result.
  const pair = { contactPhone: '13800000001', partnerPhone: '13800000001' };
  expect(entryDialable(parseWorkTournamentEntry(pair))).toEqual([{ name: '选手', phone: '13800000001' }]);
  expect(entryDialable(parseWorkTournamentEntry({ ...pair, phoneMasked: true }))).toEqual([]);
});
