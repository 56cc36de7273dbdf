/*
 * Checks the court grid from its measurements to the lesson that is opened from it. Slots are
 * built by one helper and run through the real parser, then handed to the functions for layout,
 * occupancy, drawing, selection and prefill. Most of these are compared by plain return values.
 * The current selection is the exception: it is kept outside the test, so the test that sets it
 * also clears it.
 */
import { classPrefillFromSlots, classRouteParams, parseClassPrefill } from './classPrefill';
import { gridBlockText, gridColWidth, gridFitHourHeight } from './geometry';
import { cellState, cellTexts, gridDay, sharedOccupiedVariants } from './grid';
import { mergeOccupied, spaceBusyReason } from './occupancy';
import {
  clearSpaceSelection,
  createPickedSlots,
  getSpaceSelection,
  selectionSummary,
  setSpaceSelection,
} from './selection';
import { parseSpace, parseSpaceSlot } from './types';

/**
 * A free one-hour slot for 120.00 unless `more` says otherwise. The id is made of court and hour,
 * so court 1 at 9:00 is 109.
 */
const slot = (spaceId: number, hour: number, more: object = {}) =>
  parseSpaceSlot({
    id: spaceId * 100 + hour,
    spaceId,
    startMin: hour * 60,
    endMin: hour * 60 + 60,
    price: 12_000,
    status: 1,
    ...more,
  });

const booked = (orderNo: string) => ({ status: 2, occupancyDetails: { orderNo, memberName: '林晓雨' } });
/**
 * The lesson and the game share status 5 and plan number 7 on purpose: only their details tell
 * them apart.
 */
const lesson = { status: 5, scheduleId: 7, scheduleDetails: { name: '入门班', useCount: 3, totalCount: 6 } };
const play = { status: 5, scheduleId: 7, playDetails: { name: '双打局', useCount: 2, totalCount: 4 } };
const fullCourt = { spaceName: '全场', startMin: 600, endMin: 660, reason: '已被预订' };

// One court may be wider than 170 but not narrower than 96; no courts at all give the minimum.
test.each([
  [300, 0, 96],
  [300, 1, 300],
  [80, 1, 96],
  [1000, 3, 170],
  [200, 3, 96],
])('%i points for %i courts make columns of %i', (width, count, expected) => {
  expect(gridColWidth(width, count)).toBe(expected);
});

// 500 points give 50 an hour, while 300 give 30, below the least 34, so the grid does not fit.
// Half-hour slots raise the least to 48. The gap follows the height of the slot: 48 an hour makes
// 24 for half an hour, hence 2.
test.each([
  [1000, 60, 64, 3, true],
  [500, 60, 50, 3, true],
  [300, 60, 34, 2, false],
  [0, 60, 34, 2, false],
  [300, 30, 48, 2, false],
  [1000, 30, 90.35, 3, true],
])(
  'ten hours in %i points, with slots of %i minutes',
  (boxHeight, shortestSlotMinutes, hourHeight, gap, fits) => {
    expect(gridFitHourHeight({ boxHeight, chromeHeight: 0, hourCount: 10, shortestSlotMinutes })).toEqual({
      hourHeight,
      gap,
      fits,
    });
  },
);

// At a height of 33 the largest size has room for 1 row and the tightest for 3, so all three lines
// stay at size 10. At 22 only 2 rows are left and the shorter wording is taken. A width of 12
// holds one wide character a row, so nothing fits whole.
test.each([
  ['the richest words at the largest size', 83, 60, 12, ['共用场地', '全场已占用', '已被预订'], true],
  ['richer words before a larger size', 83, 33, 10, ['共用场地', '全场已占用', '已被预订'], true],
  ['fewer words when no size holds them', 83, 22, 10, ['共用场地', '全场已占用'], true],
  ['the best-ranked lines when nothing fits', 12, 22, 10, ['共用·全场'], false],
])('a block shows %s', (_, width, height, fontSize, texts, full) => {
  const fit = gridBlockText({ width, height, variants: sharedOccupiedVariants(fullCourt) });
  expect([fit.fontSize, fit.lines.map(({ text }) => text), fit.full]).toEqual([fontSize, texts, full]);
});

test('only back-to-back slots of one order or plan make one block', () => {
  // Given out of order. The block keeps the id of its first slot; order B is split by the free
  // hour at 11, and the free slots at 13 and 14 stay apart.
  const slots = [
    slot(1, 9, booked('A')),
    slot(1, 8, booked('A')),
    slot(1, 10, booked('B')),
    slot(1, 12, booked('B')),
    slot(1, 13),
    slot(1, 14),
    slot(1, 15, lesson),
    slot(1, 16, lesson),
  ];
  expect(mergeOccupied(slots).map(({ id, endMin }) => `${id} to ${endMin / 60}`)).toEqual([
    '108 to 10',
    '110 to 11',
    '112 to 13',
    '113 to 14',
    '114 to 15',
    '115 to 17',
  ]);
});

// The reason names the whole block, so half an hour from 19:00 reports 18:00-20:00. Leaving out
// plan 7 skips the lesson but not the game with the same number. The fourth row ends at 18:00,
// where the lesson begins, which is no overlap, and the lesson at 17:00 is on another court.
test.each([
  [1140, 1170, undefined, '18:00-20:00 入门班占用'],
  [1140, 1260, 7, '20:00-21:00 已锁定'],
  [1260, 1320, 7, '21:00-22:00 双打局占用'],
  [1020, 1080, undefined, ''],
  [1140, 1140, undefined, ''],
])('from minute %i to %i, leaving out plan %s, the court is: "%s"', (start, end, ignored, reason) => {
  const slots = [
    slot(1, 17),
    slot(2, 17, lesson),
    slot(1, 18, lesson),
    slot(1, 19, lesson),
    slot(1, 20, { status: 4 }),
    slot(1, 21, { ...play, status: 8 }),
  ];
  expect(spaceBusyReason(slots, 1, start, end, ignored)).toBe(reason);
});

// The state is not simply the status: the lesson and the game share status 5 but are drawn in 5
// and 8, and a free slot under a shared court gets 9. A remark of blanks counts as missing.
test.each([
  [{ sharedOccupied: fullCourt }, 9, '120.00元'],
  [play, 8, '双打局 报名：2/4'],
  [lesson, 5, '入门班 教练：待定 报名：3/6'],
  [booked('A'), 2, '林晓雨 支付：待核对'],
  [{ status: 4, remark: ' ' }, 4, '锁定 原因：未填写锁场原因 操作：历史记录未登记'],
  [{ status: 9 }, 7, '未定价'],
])('%j is drawn in state %i', (more, state, words) => {
  const block = slot(1, 10, more);
  expect([cellState(block), cellTexts(block).join(' ')]).toEqual([state, words]);
});

test('the free count leaves out hidden courts and floors that another court occupies', () => {
  // Court 3 is hidden by its status, and `sequence` puts court 2 before court 1. Court 2's only
  // slot is taken through the full court, so it counts 0 free.
  const spaces = [
    { id: 1, sequence: 2, status: 1 },
    { id: 2, sequence: 1, status: 1 },
    { id: 3, status: 2 },
  ].map(parseSpace);
  const day = gridDay(spaces, [
    slot(1, 10),
    slot(1, 11),
    slot(2, 10, { sharedOccupied: fullCourt }),
    slot(3, 10),
  ]);
  expect(day.columns.map(({ space, freeCount }) => [space.id, freeCount])).toEqual([
    [2, 0],
    [1, 2],
  ]);
  expect([day.freeCount, day.legend.at(-1)]).toEqual([2, 9]);
  // With no slots the day falls back to fixed hours and one-hour slots.
  expect(gridDay(spaces, [])).toMatchObject({ firstHour: 6, lastHour: 23, shortestSlot: 60 });
});

test('a selection is summed up in runs, and reaches only the screen of its store and day', () => {
  // 8:00 and 9:00 on court 2 join into one run although their statuses differ. Runs are ordered by
  // court and then time, not by the order of picking.
  const slots = [slot(2, 11), slot(2, 8, { status: 6 }), slot(2, 9), slot(1, 10)];
  expect(selectionSummary(slots, (id) => `${id}号场`)).toBe(
    '已选 4 段（含补录 1） · ¥480.00 · 1号场 10:00-11:00、2号场 08:00-10:00、2号场 11:00-12:00',
  );

  // A reader gets the selection only if each field it asks for matches, and null otherwise.
  setSpaceSelection({ stadiumId: 1, stadiumName: '', day: '2025-03-03', slots, spaceNames: {} });
  expect(getSpaceSelection({ stadiumId: 1, day: '2025-03-03' })?.slots).toEqual(slots);
  expect(getSpaceSelection({ stadiumId: 2 })).toBeNull();
  expect(getSpaceSelection({ day: '2025-03-04' })).toBeNull();
  clearSpaceSelection();
  expect(getSpaceSelection()).toBeNull();
});

test('a reload keeps the picked slots that are still free', () => {
  const picked = createPickedSlots();
  for (const hour of [9, 10, 11]) picked.toggle(slot(1, hour));
  // 10:00 is booked by now and drops out, 11:00 takes the new price, and court 2 is not added
  // because it was never picked.
  picked.keepFree([slot(1, 9), slot(1, 10, { status: 2 }), slot(1, 11, { price: 9_000 }), slot(2, 9)]);
  const kept = [...picked.store.getState().values()];
  expect(kept.map(({ startMin, price }) => [startMin / 60, price])).toEqual([
    [9, 12_000],
    [11, 9_000],
  ]);
});

// In the third row court 2 also differs from court 1 in time, but its gap is found first.
test.each([
  [[], '请先选中'],
  [[slot(1, 18, { status: 6 })], '已经过期'],
  [[slot(1, 18), slot(2, 18), slot(2, 20)], '中间有间隔'],
  [[slot(1, 18), slot(2, 19)], '时间不一样'],
])('no lesson is opened on selection %#', (slots, reason) => {
  expect(classPrefillFromSlots(slots)).toEqual({ ok: false, reason: expect.stringContaining(reason) });
});

test('a lesson survives its way through the address, and nonsense there does not', () => {
  const lessonPlace = { startMin: 1080, endMin: 1200, spaceIds: [1, 2] };
  // The slots are mixed up on purpose: the result must still have one span and sorted courts.
  expect(classPrefillFromSlots([slot(2, 19), slot(1, 18), slot(2, 18), slot(1, 19)])).toEqual({
    ok: true,
    ...lessonPlace,
  });
  expect(parseClassPrefill(classRouteParams({ ...lessonPlace, stadiumId: 3, date: '' }))).toEqual({
    ...lessonPlace,
    stadiumId: 3,
  });
  // toEqual ignores undefined fields, so the dropped stadium and times need not be listed.
  expect(parseClassPrefill({ stadiumId: '0', startMin: '1200', endMin: '1500', spaceIds: '3,x,5' })).toEqual({
    spaceIds: [3, 5],
  });
});
