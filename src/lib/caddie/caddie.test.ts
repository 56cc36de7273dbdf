/*
 * Runs the device-only caddie bookings through their life with a fake clock: booked, confirmed,
 * paid or lapsed. Each test starts from empty storage at noon on 18 May 2026 and moves time by
 * hand. As orders change state when they are read, the tests control both how long they wait and
 * when they look.
 */
import { keyValueStore } from '@/lib/device/storage';
import { DAY_MS, MINUTE_MS } from '@/lib/format/time';

import { caddieRemainingText } from './labels';
import { dayToShow, defaultSlotsForCaddie, findCaddies } from './rules';
import { createCaddieOrder, getCaddieOrder, listCaddieSlots, payCaddieOrder } from './store';

jest.mock('@/lib/session/authStore', () => ({ currentUserId: () => 1 }));

const KEY = 'mock_caddie_orders';
const START = new Date(2026, 4, 18, 12).getTime();
/** Works 09:00 to 12:00 on days 2, 4 and 6, at 7800 cents an hour. */
const CADDIE = 91_002;

/**
 * Builds the id as the rules do: `slot(2, 0)` is caddie 91002, date 20260520, hour 0, thus
 * 91002202605200.
 */
const slot = (day: number, hour: number) => Number(`${CADDIE}202605${18 + day}${hour}`);
const pass = (ms: number) => jest.setSystemTime(Date.now() + ms);
const book = async (...ids: number[]) => (await createCaddieOrder(CADDIE, ids, ''))?.orderId ?? 0;
/**
 * Lists the slots that are not open as date, starting hour and status, where 2 is locked and 3 is
 * booked.
 */
const held = async () =>
  (await listCaddieSlots(CADDIE)).flatMap(({ date, startMin, status }) =>
    status === 1 ? [] : `${date} ${startMin / 60} ${status}`,
  );

beforeEach(async () => {
  // Date is faked, but the listed timers stay real so that awaited storage calls can still finish.
  jest.useFakeTimers({
    now: START,
    advanceTimers: false,
    doNotFake: ['nextTick', 'setImmediate', 'setTimeout'],
  });
  await keyValueStore.remove(KEY);
});
afterEach(() => jest.useRealTimers());

// An odd id starts at 16:00 and an even one at 09:00. The remainder by 3 picks the days: 91003
// leaves 1, so days 1, 3, 5 and 7.
test.each([
  [91_003, ['19', '21', '23', '25'], [960, 1020, 1080]],
  [91_002, ['20', '22', '24'], [540, 600, 660]],
])('caddie %i works on May %j from %j', (id, days, starts) => {
  expect(
    defaultSlotsForCaddie(id, new Date(START)).map(({ date, startMin }) => [date.slice(8), startMin]),
  ).toEqual(days.flatMap((day) => starts.map((start) => [day, start])));
});

test.each<[string, number[], number, boolean]>([
  ['is not confirmed early', [7999], 10, false],
  ['is confirmed after eight seconds', [8000], 20, true],
  ['lapses unconfirmed when nobody looks for five minutes', [5 * MINUTE_MS], 42, false],
  ['has half an hour from the read that confirms', [4 * MINUTE_MS, 30 * MINUTE_MS - 1], 20, true],
  ['lapses on the dot', [8000, 30 * MINUTE_MS], 42, false],
])('a booking %s', async (_, waits, status, payable) => {
  const orderId = await book(slot(2, 0));
  // The read after each wait matters: confirmation takes place at a read, and half an hour to pay
  // runs from there. Four minutes plus 30 minutes less 1 ms is thus still payable.
  for (const ms of waits) {
    pass(ms);
    await getCaddieOrder(orderId);
  }
  expect((await getCaddieOrder(orderId))?.status).toBe(status);
  expect(await payCaddieOrder(orderId)).toBe(payable);
  expect(await held()).toEqual(status === 42 ? [] : [`2026-05-20 9 ${payable ? 3 : 2}`]);
});

test('a booking takes the open hours of one day, and charges for no gap', async () => {
  await keyValueStore.set(KEY, '{}');
  expect(await book(slot(2, 0), slot(4, 0))).toBe(0);
  await book(slot(2, 1));
  // Order ids are the time in milliseconds, so the clock must move for the second order to get its
  // own.
  pass(1);
  // Hour 1 is taken, so hours 0 and 2 remain. The order spans 180 minutes but charges 120: 7800 ×
  // 2 = 15600.
  expect(await createCaddieOrder(CADDIE, [slot(2, 2), slot(2, 1), slot(2, 0)], '')).toMatchObject({
    slotIds: [slot(2, 0), slot(2, 2)],
    startMin: 540,
    endMin: 720,
    payAmount: 15_600,
  });
  expect(await book(slot(2, 0))).toBe(0);
});

test('a read that overlaps the payment does not undo it, and days later it holds the same date', async () => {
  const orderId = await book(slot(4, 0));
  pass(8000);
  // The payment is queued first, so the reads after it must see the paid order and not write the
  // older one back.
  await Promise.all([payCaddieOrder(orderId), getCaddieOrder(orderId), listCaddieSlots(CADDIE)]);
  expect((await getCaddieOrder(orderId))?.status).toBe(25);
  pass(2 * DAY_MS);
  expect(await held()).toEqual(['2026-05-22 9 3']);
});

test('an hour chosen before midnight is never booked on another day', async () => {
  const [chosen] = await listCaddieSlots(CADDIE);
  // Midnight moves the working days from 20, 22 and 24 May to 21, 23 and 25, so the chosen id
  // matches no slot.
  pass(DAY_MS / 2);
  expect(await book(chosen!.slotId)).toBe(0);
});

test('a day without an open hour gives way to the first with one, if there is any', () => {
  const slots = defaultSlotsForCaddie(CADDIE, new Date(START));
  const days = slots.map(({ date }) => date);
  const taken = slots.map((each) => ({ ...each, status: 3 }));
  expect(dayToShow(slots, '2026-05-18', days)).toBe('2026-05-20');
  expect(dayToShow(slots, '2026-05-22', days)).toBe('2026-05-22');
  expect(dayToShow(taken, '2026-05-18', days)).toBe('2026-05-18');
  // The member's own booking can still be pressed, so its day is kept although nothing on it is
  // open.
  const own = slots.map((each) =>
    each.date === '2026-05-22' ? { ...each, status: 3, ownOrderId: 1 } : each,
  );
  expect(dayToShow(own, '2026-05-22', days)).toBe('2026-05-22');
});

test.each([
  ['all', ' 赛事计分 ', [91_005, 91_001, 91_004]],
  ['430100', ' ', [91_003, 91_004]],
  ['430100', '上海', []],
])('city %s and "%s" find %j', (city, keyword, ids) => {
  expect(findCaddies(city, keyword).map(({ id }) => id)).toEqual(ids);
});

// A started minute counts as a whole one, so 1 ms still reads as a minute.
test.each([
  [0, '已超时'],
  [1, '1分钟'],
  [60 * MINUTE_MS, '1小时'],
  [90 * MINUTE_MS, '1小时30分钟'],
])('%i ms left read %s', (left, text) => {
  expect(caddieRemainingText(START + left, START)).toBe(text);
});
