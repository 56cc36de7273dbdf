import { addDays, localDay } from '@/lib/format/time';
import { useLocationStore } from '@/lib/location/store';
import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';

import { executeTool } from './executeTool';

const run = (name: string, args: object) => executeTool(name, JSON.stringify(args));
const page =
  (...items: object[]) =>
  () =>
    platformReply({ items });
const inDays = (days: number) => localDay(addDays(new Date(), days));

const ONLINE = { stadium_id: 1, name: '晨光', min_price: 12_000, is_authorized: true };
const LISTED = { stadium_id: 2, name: '街角' };

beforeEach(() => useLocationStore.setState({ cityCode: '110000', lat: 39.9, lon: 116.4 }));

test.each([
  [
    { date: '明天' },
    [ONLINE],
    [],
    { dateIndex: 1 },
    /^找到 1 个场地，前几个：晨光\(¥120.00起\)（点卡片可直接选好时段下单）$/,
  ],
  [{ time_start: '晚上' }, [ONLINE], [], { dateIndex: 0 }, /下单）$/],
  [{ date: inDays(7) }, [ONLINE], [], undefined, /起\)$/],
  [{ time_end: '20:00' }, [], [LISTED, ONLINE], undefined, /^找到 1 个场地.*起\)$/],
  [{ date: '今天' }, [], [LISTED], { dateIndex: 0 }, /街角。⚠️ 这些场馆还没接入/],
  [{ date: '今天' }, [], [ONLINE], { dateIndex: 0 }, /没有可以在线预订的空场/],
  [{ date: inDays(7) }, [], [ONLINE], undefined, /还没开放预订，最多能提前 7 天/],
  [{ keyword: ' 某馆 ' }, [], [], undefined, /没有找到和「某馆」相关的场地/],
])('venues for %j (%#)', async (args, free, venues, book, words) => {
  fakeServer({ '/v1/platform/space/search': page(...free), '/v1/platform/stadium/search': page(...venues) });
  const { group, summary } = await run('recommend_venues', args);
  expect(group?.kind === 'venues' ? group.book : undefined).toEqual(book);
  expect(summary).toMatch(words);
});

test('coaches are searched around the place, which is looked up once', async () => {
  const sent = fakeServer({
    '/v1/platform/map/search': () =>
      platformReply({ data: [{ title: '国家体育场', location: { lat: 40, lng: 116.3 } }] }),
    '/v1/platform/tennis_coach/search': page(...[...'甲乙丙丁戊己庚'].map((nickname) => ({ nickname }))),
  });
  await run('recommend_coaches', { near: '鸟巢', gender: '都行', price_max: '300' });
  const { group, summary } = await run('recommend_coaches', { near: '鸟巢', gender: '女', price_max: 199.9 });

  const around = { lat: 40, lon: 116.3, page: 1, page_size: 20 };
  expect(sent.map(({ body }) => body)).toEqual([
    undefined,
    around,
    { ...around, gender: 2, price_max: 19_990 },
  ]);
  expect(group).toMatchObject({ items: { length: 6 } });
  expect(summary).toMatch(
    /^找到 7 位教练，前几位：甲\(面议\/时\)、乙.*丙\(面议\/时\)（用户说的「鸟巢」已按地图上的「国家体育场」定位/,
  );
});

test('in another city, a place that the map does not know leaves the search to that city', async () => {
  const sent = fakeServer({ '/v1/platform/map/geocode': () => gatewayError() });
  const { summary } = await run('recommend_courses', { city: '上海', near: '某处' });
  expect(decodeURI(sent[0]?.path ?? '')).toBe('/v1/platform/map/geocode?address=上海某处');
  expect(sent[1]?.body).toEqual({ city_code: '310000', page: 1, page_size: 20 });
  expect(summary).toContain('「某处附近这个时段没有」');
});

test.each([
  [{ keyword: '正手' }, '站内找到 2 条教学内容（关键词：正手）：图文、视频。'],
  [{ keyword: '正手', sport: '羽毛球', video_only: true }, '站内找到 1 条羽毛球教学视频'],
  [{ keyword: '正手', sport: '网球', video_only: true }, '站内没有「网球」的教学视频'],
  [{ keyword: ' ' }, '没有找到符合条件的教学内容'],
])('posts for %j', async (args, words) => {
  fakeServer({
    '/v1/platform/community/feed': page(
      { post_id: 1, title: '图文', sport_type_id: 1 },
      { post_id: 2, content: '视频', sport_type_id: 2, video_url: 'https://a.cn/v.mp4' },
    ),
  });
  expect((await run('find_videos', args)).summary).toContain(words);
});
