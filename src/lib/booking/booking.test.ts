import { HOUR_MS } from '@/lib/format/time';
import { parseStadiumDetail } from '@/lib/venue/parse';
import { offeredServices } from '@/lib/venue/rules';

import { cancelTerms, noticeBody } from './notice';
import { parseBookResult, parseGrid, parseScheduleListItem, parseWaitlistCard } from './parse';
import { lessonState, openingTab, rankLessons } from './services';
import { courseStartAtMs, waitlistCardBalanceText, waitlistCardState, waitlistCutoffHours } from './waitlist';

test.each([
  ['for every court', [100, 200, 300]],
  ['for the online courts only', [100, 300]],
])('courts keep their own cells when those are sent %s', (_, prices) => {
  const { spaces } = parseGrid({
    spaces: [{ id: 1 }, { id: 2, online_status: 0 }, { id: 3, online_status: '1' }],
    resources: prices.map((worth) => [{ worth }, { time: -30 }, { time: 'noon' }]),
  });
  expect(
    spaces.map(({ spaceId, spaceName, cells }) => [spaceId, spaceName, cells.map((c) => c.price)]),
  ).toEqual([
    [1, '场地1', [100]],
    [3, '场地2', [300]],
  ]);
});

test.each([
  [{ order: { order_id: 88 }, is_alternate: 1 }, 88, false],
  [{ order: { platform_order_id: 0, order_id: 88 } }, 0, false],
  [{ order: {}, platform_order_id: '9' }, 9, false],
  [{ is_alternate: true }, 0, true],
  [null, 0, false],
])('the booking reply %j', (reply, orderId, waitlisted) => {
  expect(parseBookResult(reply)).toMatchObject({ orderId, waitlisted });
});

test.each([
  [{ support_space: 1, support_edu: 1 }, 'course', 'course'],
  [{ support_space: 1, support_edu: 1, bookable_at: '2026-01-01', bookable_space: 1 }, 'course', 'space'],
  [{ support_space: 1, support_play: 1, bookable_at: '2026-01-01' }, undefined, 'play'],
  [{}, 'play', 'space'],
])('a venue with %j, asked for %s, opens on %s', (stadium, asked, tab) => {
  expect(openingTab(offeredServices(parseStadiumDetail(stadium, 1)), asked)).toBe(tab);
});

test('open lessons come first, then full ones, then those that are over', () => {
  const clock = { today: '2026-05-01', minutes: 12 * 60 };
  const lesson = (hour: number, fields = {}) =>
    parseScheduleListItem(
      { schedule_start_time: hour * 60, schedule_end_time: hour * 60 + 60, ...fields },
      clock.today,
    );
  const full = { use_count: 6, total_count: 6 };
  const lessons = [
    lesson(11),
    lesson(15, { ...full, is_alternate: 1 }),
    lesson(14, full),
    lesson(20, { schedule_status: 3 }),
    lesson(19),
    lesson(16, { use_count: 3 }),
  ];
  expect(
    rankLessons(lessons, clock).map((each) => each.startMin / 60 + lessonState(each, clock).text),
  ).toEqual(['16报名', '19报名', '14已满', '15候补', '11已结束', '20已结束']);
});

test("a store's notice keeps its line breaks, and general rules stand in for one without words", () => {
  expect(
    noticeBody({ notice: '<p>甲<BR />乙</p><p>丙</p>', cancelHours: 2, minTime: 2, maxTime: 4 }),
  ).toEqual({
    paragraph: '甲\n乙丙',
    lines: [
      '开场前 24 小时以上取消直接退款，之后需商家审核，最晚可在开场前 2 小时取消。',
      '每次至少预订 2 个时段。',
      '每次最多预订 4 个时段。',
    ],
  });
  expect(noticeBody({ notice: '<p> <br></p>', minTime: 1 }).lines).toHaveLength(3);
});

test('a member who books too late to cancel is told so', () => {
  const inHours = (hours: number) => cancelTerms(4, Date.now() + hours * HOUR_MS);
  expect([inHours(3), inHours(5)]).toEqual([
    '离开场不到 4 小时，付款后不能取消',
    expect.stringContaining('最晚可在开场前 4 小时取消'),
  ]);
});

test("a waitlist offers the cut-offs that lie ahead by China's clock", () => {
  const start = courseStartAtMs('2024-05-01', '9:30');
  expect(start).toBe(Date.UTC(2024, 4, 1, 1, 30));
  expect([0.5, 2, 13].map((hours) => waitlistCutoffHours(start, start - hours * HOUR_MS))).toEqual([
    [],
    [1],
    [1, 2, 4, 12],
  ]);
  const malformed = [
    ['2024-5-1', '09:30'],
    ['2024-13-01', '09:30'],
    ['2024-05-01', '09:30:00'],
    ['2024-05-01', '09:61'],
  ] as const;
  expect(malformed.map(([date, time]) => courseStartAtMs(date, time))).toEqual([0, 0, 0, 0]);
  expect(waitlistCutoffHours(0, start)).toEqual([1, 2, 4, 12]);
});

test('a waitlist entry needs a chosen card that can pay', () => {
  const cards = [
    { card_id: 7, card_type: 2, balance: 1250 },
    { card_id: 8, card_type: 3, balance: 2.6, usable: false },
    { card_id: 9, card_type: 1, balance: 5, usable: false },
  ].map(parseWaitlistCard);
  expect(cards.map(waitlistCardBalanceText)).toEqual(['余额 ¥12.50', '剩余 3 天', '剩余 5 次']);
  expect([
    waitlistCardState(cards, true, 7),
    waitlistCardState(null, false, 7),
    waitlistCardState(cards, false, 7),
    waitlistCardState(cards, false, 8),
    waitlistCardState(cards.slice(1), false, 8),
  ]).toEqual(['failed', 'loading', 'ready', 'choose', 'none']);
});
