/*
 * Tests the member's merged list of bookings against a fake server, and the wording of days and
 * durations. serve() sets the answer of each of the four sources: a list, a promise that holds the
 * answer back, or a failure. The cache belongs to a member and outlasts a single call, so the
 * tests depend on who is signed in and on the order of the refreshes.
 */
import { addDays, localDay } from '@/lib/format/time';
import { useAuthStore } from '@/lib/session/authStore';
import { parseUser } from '@/lib/session/user';
import { deferred } from '@/testing/deferred';
import { fakeServer, gatewayError, platformReply, settle } from '@/testing/fakeServer';

import { cachedMyBookings, loadMyBookingHistory, loadMyBookings, refreshMyBookings } from './myBookings';
import { dayLabel, durationText } from './myBookingTexts';

jest.mock('@/lib/session/push', () => ({}));

type Source = object[] | Promise<object[]> | 'fails';

/**
 * Sources that are not named answer with an empty list, which counts as a success and not as a
 * failure.
 */
function serve({ orders = [], plays = [], entries = [], organized = [] }: Record<string, Source>) {
  const answer = (source: Source) => async () =>
    source === 'fails' ? gatewayError() : platformReply({ items: await source });
  fakeServer({
    '/v1/platform/order/upcoming': answer(orders),
    '/v1/platform/user_group_play/list': answer(plays),
    '/v1/platform/tournament/my/entries': answer(entries),
    '/v1/platform/tournament/my/organized': answer(organized),
  });
}

const signIn = (userId: number | null) =>
  useAuthStore.setState({ user: userId === null ? null : { ...parseUser({}), userId } });

const day = (daysAhead: number) => localDay(addDays(new Date(), daysAhead));
const order = (id: number, more = {}) => ({
  platform_order_id: id,
  order_type: 'space',
  date: day(0),
  start_time: '19:00',
  ...more,
});
/**
 * Starts at 23:59, so that today's play is still to come at nearly any hour the tests run.
 */
const play = (id: number, more = {}) => ({
  user_group_play_id: id,
  start_at: `${day(0)} 23:59:00`,
  is_joined: 1,
  ...more,
});
const keysOf = (bookings: { key: string }[] | null) => bookings?.map(({ key }) => key);

// Jest keeps modules between the tests of one file, so a cached list could reach the next test. A
// refresh while nobody is signed in comes first, and only then does member 1 sign in.
beforeEach(async () => {
  signIn(null);
  await refreshMyBookings();
  signIn(1);
});

test('lists what is still to come by its start, the undated last', async () => {
  serve({
    orders: [
      order(1),
      order(2, { order_type: 'user_group_play' }),
      order(3, { start_time: '08:30', order_type: 'schedule' }),
    ],
    plays: [
      play(1, { missing_count: 2 }),
      play(2, { status: 3 }),
      play(3, { is_joined: 0 }),
      play(4, { start_at: `${day(-1)} 19:00:00`, end_at: `${day(-1)} 21:00:00` }),
    ],
    entries: [
      { entry_id: 1, status: 2 },
      { entry_id: 2, status: 3, start_date: day(-1) },
      { entry_id: 3, status: 4, start_date: day(1) },
      { entry_id: 4, status: 1, start_date: day(0) },
    ],
    organized: [
      { tournament_id: 1, status: 5, start_date: day(-1), end_date: day(1), entry_count: 7 },
      { tournament_id: 2, status: 7, start_date: day(2), end_date: day(2) },
      { tournament_id: 3, status: 5, start_date: day(-2), end_date: day(-1) },
    ],
  });
  // to1 began yesterday and t4 has a day but no time, so both precede 08:30; t1 has no date and
  // goes last. Left out are o2 for its type, p3 as not joined, p4, t2 and to3 as past, and p2, t3
  // and to2 for their status.
  expect((await loadMyBookings()).map(({ key, status }) => `${key} ${status}`)).toEqual([
    'to1 我组织的 · 7 人报名',
    't4 待支付',
    'o3 待上课',
    'o1 已订场',
    'p1 还缺 2 人',
    't1 待审核',
  ]);
  // Loading alone does not fill the cache; refreshing does.
  expect(cachedMyBookings()).toBeNull();
});

// Each row gives the order's fields, its status among the upcoming, its status in the history, and
// the page it opens.
test.each([
  [{ status: 1, refund_pending: true }, '退款处理中', '退款处理中', '/payment'],
  [{ status: 1, ended: true }, '待支付', '待支付', '/payment'],
  [{ need_redeem: true, ended: true }, '待确认兑换', '已结束', '/orders/[id]'],
])('an order with %j', async (fields, status, statusInHistory, pathname) => {
  serve({ orders: [order(1, fields)] });
  expect(await loadMyBookings()).toMatchObject([{ status, warn: true, route: { pathname } }]);
  expect(await loadMyBookingHistory(day(-1), day(1))).toMatchObject([{ status: statusInHistory }]);
});

test('the cache takes only complete lists, and stands in for a source that fails', async () => {
  // One failed source still leaves the others' bookings to show, but a partial list must not be
  // cached.
  serve({ orders: [order(1)], entries: 'fails' });
  expect(keysOf(await refreshMyBookings())).toEqual(['o1']);
  expect(cachedMyBookings()).toBeNull();

  serve({ orders: [order(1)], plays: [play(1)] });
  await refreshMyBookings();
  // The plays fail now, so p1 comes from the cache. With that the list is complete again and is
  // cached together with the new o2.
  serve({ orders: [order(2)], plays: 'fails' });
  expect(keysOf(await refreshMyBookings())).toEqual(['o2', 'p1']);
  expect(keysOf(cachedMyBookings())).toEqual(['o2', 'p1']);

  // The plays still fail, but p1 was cached for member 1 and must not turn up for member 2.
  signIn(2);
  expect(cachedMyBookings()).toBeNull();
  expect(keysOf(await refreshMyBookings())).toEqual(['o2']);
});

// The last column is the cache afterwards: the later refresh's o2 stays, while a change of member
// leaves nothing, which keysOf turns into undefined.
test.each([
  ['a later refresh began', refreshMyBookings, ['o2']],
  ['another member signed in', () => signIn(2), undefined],
])('a slow refresh leaves the cache alone once %s', async (_, meanwhile, cached) => {
  const slow = deferred<object[]>();
  serve({ orders: slow.promise });
  const first = refreshMyBookings();
  // Lets the first refresh reach the slow server before serve() puts another in its place.
  await settle();
  serve({ orders: [order(2)] });
  await meanwhile();
  slow.resolve([order(1)]);
  await first;
  // Back to member 1, since member 2 would see an empty cache even if the slow answer had been
  // stored.
  signIn(1);
  expect(keysOf(cachedMyBookings())).toEqual(cached);
});

// Days are counted by the calendar: at 23:30 the 3rd is only 24.5 hours away, yet it is the day
// after tomorrow.
test.each([
  ['2024-05-01', '5月1日 周三 · 今天'],
  ['2024-05-03', '5月3日 周五 · 后天'],
  ['2024-05-04', '5月4日 周六'],
  ['2024-04-30', '4月30日 周二'],
  ['', '时间待定'],
])('late on the 1st of May, "%s" is %s', (date, label) => {
  expect(dayLabel(date, new Date(2024, 4, 1, 23, 30).getTime())).toBe(label);
});

// An end at 00:00 comes out before the start, so no length is given.
test.each([
  ['19:00', '20:00', '1 小时'],
  ['19:00', '20:15', '1.3 小时'],
  ['20:00', '20:45', '45 分钟'],
  ['23:00', '00:00', ''],
  ['', '20:00', ''],
])('%s to %s lasts "%s"', (start, end, duration) => {
  expect(durationText(start, end)).toBe(duration);
});
