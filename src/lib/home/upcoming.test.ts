import { act, renderHook } from '@testing-library/react-native';

import { DAY_MS, localDay } from '@/lib/format/time';
import { mapUGC } from '@/lib/groupplay/userPlayParse';
import { followServerClock } from '@/lib/http/serverClock';
import { parseUpcomingOrder } from '@/lib/orders/parse';
import type { UpcomingOrder } from '@/lib/orders/types';
import { parseUser } from '@/lib/session/user';
import { useAuthStore } from '@/lib/session/authStore';
import { fakeServer, gatewayError, platformReply, settle } from '@/testing/fakeServer';

import { upcomingItems, whenText } from './upcoming';
import { useUpcoming } from './useUpcoming';

const NOW = new Date('2025-05-04T12:00');

const order = (orderId: number, date: string, more?: Partial<UpcomingOrder>) => ({
  ...parseUpcomingOrder({}),
  orderId,
  orderType: 'space',
  date,
  startTime: '19:00',
  ...more,
});

const play = (id: number, day: string, more = {}) =>
  mapUGC({
    user_group_play_id: id,
    start_at: `${day} 19:00`,
    end_at: `${day} 21:00`,
    is_joined: true,
    ...more,
  });

test.each([
  ['2025-05-05', '21:00', '明天 19:00-21:00'],
  ['2025-05-06', '19:00', '后天 19:00'],
  ['2025-05-09', '', '5月9日 19:00'],
  ['待定', '', '待定 19:00'],
])('%s from 19:00 to "%s"', (date, end, text) => expect(whenText(date, '19:00', end, NOW)).toBe(text));

test("the rail holds what is the member's own and not over, the soonest first", () => {
  const orders = [order(1, ''), order(2, '2025-05-06'), order(3, '2025-05-04', { orderType: 'card' })];
  const plays = [
    play(1, '2025-05-06'),
    play(2, '2025-05-03'),
    play(3, '2025-05-05', { status: 3 }),
    play(4, '2025-05-05', { is_joined: false }),
    play(5, '2025-05-04', { start_at: '2025-05-04 11:00' }),
  ];
  expect(upcomingItems(orders, plays, NOW).map(({ key }) => key)).toEqual(['p5', 'o2', 'p1', 'o1']);
});

test.each([
  [{}, '已订场'],
  [{ needRedeem: true }, '待确认兑换'],
  [{ needRedeem: true, refundPending: true }, '退款处理中'],
])('a court with %j reads %s', (fields, status) => {
  expect(upcomingItems([order(1, '2025-05-05', fields)], [], NOW)[0]?.status).toBe(status);
});

test.each([
  [{ endTime: '21:00', spaceNames: '1号场' }, '网球场地'],
  [{ spaceNames: '1号场 10:00-11:00、1号场 19:00-20:00' }, '1号场 10:00-11:00、1号场 19:00-20:00'],
  [{ orderType: 'schedule', spaceNames: '1号场' }, '网球场地'],
])('a court names its hours only where they are apart: %j', (fields, detail) => {
  const [item] = upcomingItems([order(1, '2025-05-05', { itemName: '网球场地', ...fields })], [], NOW);
  expect(item?.detail).toBe(detail);
});

test.each([
  [{ is_creator: true, missing_count: 2 }, '还缺 2 人', '05-05 19:00 · 朝阳公园'],
  [{ is_creator: true }, '已满员', undefined],
  [{ missing_count: 2 }, '还缺 2 人', undefined],
])('only a creator who is short of players recruits: %j', (fields, status, info) => {
  const [item] = upcomingItems([], [play(1, '2025-05-05', { location_name: '朝阳公园', ...fields })], NOW);
  expect([item?.status, item?.recruiting?.info]).toEqual([status, info]);
});

describe('a booking of tomorrow', () => {
  const tomorrow = new Date(Date.now() + DAY_MS);
  const booked = { platform_order_id: 1, order_type: 'space', date: localDay(tomorrow), start_time: '19:00' };

  beforeEach(() => {
    fakeServer({ '/v1/platform/order/upcoming': () => platformReply({ items: [booked] }) });
    useAuthStore.setState({ user: parseUser({ id: 1 }) });
  });

  test('stays when only the plays can be read on the next start', async () => {
    const { unmount } = await renderHook(useUpcoming);
    await act(settle);
    await unmount();
    fakeServer({
      '/v1/platform/order/upcoming': () => gatewayError(),
      '/v1/platform/user_group_play/list': () => platformReply({ items: [] }),
    });
    const { result } = await renderHook(useUpcoming);
    await act(settle);
    expect(result.current).toHaveLength(1);
  });

  test("is today's after midnight, without another reply", async () => {
    const { result } = await renderHook(useUpcoming);
    await act(settle);
    expect(result.current[0]?.when).toBe('明天 19:00');
    await act(async () => followServerClock(tomorrow.toUTCString(), Date.now()));
    expect(result.current[0]?.when).toBe('今天 19:00');
  });
});
