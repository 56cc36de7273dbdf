import { useLocationStore } from '@/lib/location/store';
import { useAuthStore } from '@/lib/session/authStore';
import { parseUser } from '@/lib/session/user';
import { fakeServer, gatewayError, jsonReply, platformReply, type SentRequest } from '@/testing/fakeServer';

import { executeTool } from './executeTool';

const run = (name: string, args: object) => executeTool(name, JSON.stringify(args));
const page =
  (...items: object[]) =>
  () =>
    platformReply({ items });

const bodiesTo = (sent: SentRequest[], subject: string) =>
  sent.filter(({ path }) => path.includes(subject)).map(({ body }) => body);

const ONLINE = { stadium_id: 1, name: '晨光', address: '海淀区', min_price: 12_000, is_authorized: true };
const LISTED = { stadium_id: 2, name: '街角' };
const free = (...hours: string[]) => ({
  ...ONLINE,
  lat: 39.99,
  lon: 116.4,
  available_slots: hours.map((time) => {
    const [start_time, end_time] = time.split('-');
    return { date: '2026-12-31', start_time, end_time, price: 16_000 };
  }),
});

beforeEach(() => {
  jest.useFakeTimers({ now: new Date('2026-12-30T18:41'), doNotFake: ['nextTick', 'queueMicrotask'] });
  useLocationStore.setState({ city: '北京市', cityCode: '110000', lat: 39.9, lon: 116.4 });
});
afterEach(() => jest.useRealTimers());

test('the model hears what was searched for, and what each card says', async () => {
  fakeServer({
    '/v1/platform/space/search': page({ ...free('19:00-20:00', '20:00-21:00'), available_space_count: 3 }),
    '/v1/stadium/1': () => platformReply({ indoor_type: 1, tel: '010-1' }),
  });
  const { summary } = await run('recommend_venues', { sport: '网球', date: '明天', time_start: '19:00' });
  expect(summary).toBe(`找到 1 个场地，前几个：晨光(每小时 ¥160.00)（点卡片可直接选好时段下单）
查询条件：2026-12-31 周四 · 19:00 以后 · 网球 · 北京市
现在什么都还没订：用户点开卡片、确认并付款后才算数。
卡片编号：
1. 晨光 · 10.0km · 海淀区 · 室内 · 电话 010-1 · 明天 周四 有空场：19:00-20:00 每小时 ¥160.00、20:00-21:00 每小时 ¥160.00 · 3 片场地有空档，未必整段都空 · 开放 07:00-22:00 · 没有在售的会员卡`);
});

test.each<[object, object[], object[], number | undefined, RegExp]>([
  [{ date: '明天', time_start: '晚上' }, [free('18:00-19:00')], [], 1, /下单）\n/],
  [
    { date: '明天', time_start: '18:00', time_end: '22:00' },
    [free('19:00-20:00')],
    [],
    1,
    /下单）（.*连着打.*）\n/,
  ],
  [{ date: '明天', time_start: '20:00' }, [free('21:00-22:00')], [], 1, /⚠️ 这些要比 20:00 更晚才开始/],
  [
    { date: '明天', time_start: '19:00', time_end: '21:00' },
    [free('19:00-20:00')],
    [],
    1,
    /⚠️ 这些场馆没有符合「19:00-21:00」/,
  ],
  [{}, [], [LISTED, ONLINE], undefined, /^找到 1 个场地.*还没查空场/],
  [{ date: '今天' }, [], [LISTED], 0, /街角。⚠️ 这些场馆还没接入/],
  [
    { date: '今天' },
    [],
    [LISTED, ONLINE],
    0,
    /没有可以在线预订的空场[^]*1\. 晨光.*可在线预订 · 场地 ¥120.00起\n2\. 街角 · 不能/,
  ],
  [{ date: '明天', price_max: 150 }, [free('19:00-20:00')], [], 1, /⚠️ 150 元以内的没有，这些都更贵/],
  [{ date: '1月6日' }, [], [ONLINE], undefined, /现在最晚能订到 2027-01-05 周二/],
  [{ keyword: ' 某馆 ' }, [], [], undefined, /没有找到和「某馆」相关的场地/],
])('venues for %j (%#)', async (args, courts, venues, dateIndex, words) => {
  fakeServer({
    '/v1/platform/space/search': page(...courts),
    '/v1/platform/stadium/search': page(...venues),
  });
  const { group, summary } = await run('recommend_venues', args);
  expect(group?.kind === 'venues' ? group.book?.dateIndex : undefined).toBe(dateIndex);
  expect(summary).toMatch(words);
});

test.each<[object, Record<string, string>, object, RegExp]>([
  [{ hours: 2 }, { 1: '.x..', 2: 'x...' }, {}, /有空场：15:00-17:00 两小时共 ¥160.00、/],
  [
    { hours: 2 },
    { 1: '.x.x', 2: 'x.x.', 乒3: '....' },
    {},
    /没有符合「14:00 以后 · 连着打 2 小时」.*打短一点/,
  ],
  [
    { hours: 2 },
    { 1: '....', 2: '....', 3: '...x', 乒4: '....' },
    {},
    /14:00-16:00 整段都空的同类场地有 3 片/,
  ],
  [
    { hours: 2, courts: 2 },
    { 1: '....', 2: '.x..', 3: '....', 4: '....', 乒5: '....' },
    {},
    /有空场：14:00-16:00 2 片两小时共 ¥320.00（每片 ¥160.00）/,
  ],
  [{ courts: 2 }, { 1: '....', 乒2: '....' }, {}, /没有符合「14:00 以后 · 2 片场地」的空场/],
  [
    { hours: 1.5 },
    { 半场1: '....', 全场1: '....', 乒乓1: '....' },
    {},
    /^[^⚠]*14:00-16:00 两小时共 ¥160.00[^⚠]*还有：全场1 ¥160.00 [^⚠]*$/,
  ],
  [
    { hours: 4 },
    { 1: '....' },
    { online_max_time: 3 },
    /14:00-17:00 三小时共 ¥240.00.*打 4 小时超过一单的上限，要分 2 单订，卡片是第一单，共 ¥320.00/,
  ],
  [{ hours: 1 }, { 1: '....' }, { online_min_time: 2 }, /⚠️ 这些场馆没有符合.*1 小时」[^]*两小时共/],
])(
  'hours on end for %j are offered where one of the courts %j has them (%#)',
  async (args, courts, setting, words) => {
    const hour = (index: number) => `${14 + index}:00`;
    const names = Object.keys(courts);
    const slots = [0, 1, 2, 3].flatMap((index) => {
      const court = names.find((name) => !name.startsWith('乒') && courts[name]?.[index] === '.');
      const space_id = names.indexOf(court ?? '') + 1;
      return court
        ? { space_id, date: '2026-12-31', start_time: hour(index), end_time: hour(index + 1), price: 8000 }
        : [];
    });
    fakeServer({
      '/v1/platform/space/search': page({ ...ONLINE, available_slots: slots }),
      '/v1/platform/stadium/search': page(ONLINE),
      '/v1/platform/space/resources': () =>
        platformReply({
          spaces: names.map((space_name, index) => ({ space_id: index + 1, space_name })),
          resources: names.map((name) =>
            [...(courts[name] ?? '')].map((sign, index) => ({
              time: (14 + index) * 60,
              worth: 8000,
              status: sign === '.' ? 1 : 2,
            })),
          ),
          setting: { start_time: 14 * 60, end_time: 18 * 60, ...setting },
        }),
    });
    const { group, summary } = await run('recommend_venues', { date: '明天', time_start: '14:00', ...args });
    expect(summary).toMatch(words);
    if (names.length === 5) {
      expect(group).toMatchObject({ items: [{ availableSlots: [{ spaceIds: [3, 4] }, {}, {}] }] });
    }
  },
);

test('a venue that is named is shown, whatever it offers', async () => {
  fakeServer({
    '/v1/platform/stadium/search': ({ body }) =>
      page(...('sport_type_id' in (body as object) ? [] : [ONLINE]))(),
  });
  const { group, summary } = await run('recommend_venues', { sport: '网球', keyword: '晨光' });
  expect(group).toMatchObject({ items: [{ name: '晨光' }] });
  expect(summary).toContain('⚠️ 这里没有网球场地');
});

test('a hall that is only named after the place stands for the place, and a coach for where they teach', async () => {
  const hall = { ...LISTED, name: '燃点健身（国贸店）' };
  fakeServer({
    '/v1/platform/stadium/search': ({ body }) => {
      const { keyword = '', sport_type_id: sport } = body as Record<string, string>;
      if (keyword === '国贸') return page(...(sport ? [] : [hall]))();
      return page(...(['', '晨光'].includes(keyword) ? [ONLINE] : []))();
    },
    '/v1/platform/schedule/search': page({
      schedule_id: 1,
      coach: { name: '马骁' },
      stadium: { name: '晨光' },
    }),
  });
  const near = await run('recommend_venues', { sport: '羽毛球', keyword: '国贸' });
  expect(near.group).toMatchObject({ items: [{ name: '晨光' }] });
  expect(near.summary).toContain('「国贸」');
  const { group, summary } = await run('recommend_venues', { sport: '网球', keyword: '马骁' });
  expect(group).toMatchObject({ items: [{ name: '晨光' }] });
  expect(summary).toContain('「马骁」是教练');
});

test.each([
  ['明天想打室内的', ['街角'], false],
  ['室外的，室内也行', ['晨光', '街角'], false],
  ['中关村有没有？室外也行', ['晨光', '街角'], false],
  ['要室外的', ['晨光', '街角'], true],
  ['室外的啊 太冷了 换一个', ['街角'], false],
  ['那个场是室外的吧 下雪咋办', ['晨光', '街角'], false],
])('who says %s is shown %j', async (said, names, isMissed) => {
  fakeServer({
    '/v1/platform/stadium/search': page(ONLINE, { ...ONLINE, stadium_id: 2, name: '街角' }),
    '/v1/stadium/2': () => platformReply({ indoor_type: 1 }),
  });
  const { group, summary } = await executeTool('recommend_venues', '{"sport":"网球"}', [], [said]);
  expect(group).toMatchObject({ items: names.map((name) => ({ name })) });
  expect(summary.includes('⚠️ 没有查到室外的场地')).toBe(isMissed);
});

test.each([
  ['10个人打篮球 人均别超20', { price_max: 20 }, '10 人总共 200 元以内', 1],
  ['8个人打篮球 人均别超10', { price_max: 10 }, '⚠️ 8 人总共 80 元以内的没有', 1],
  ['打篮球 人均别超20', { price_max: 20 }, '⚠️ 价格是整片场地的，没有按每人 20 元筛选', 1],
  ['要投诉 灯坏了', { keyword: '晨光' }, '「投诉建议」', undefined],
  ['周四7点订一个 上次那场要退款', { keyword: '晨光', time_start: '19:00' }, '点卡片可直接选好时段下单', 1],
  ['周四那场去不了了 改到明天吧', {}, '⚠️ 已经订好的不会自动换', 1],
])('who says %s is searched for with %j as meant', async (said, args, words, dateIndex) => {
  fakeServer({
    '/v1/platform/space/search': page(free('19:00-20:00')),
    '/v1/platform/stadium/search': page(ONLINE),
  });
  const wish = JSON.stringify({ date: '明天', ...args });
  const { group, summary } = await executeTool('recommend_venues', wish, [], [said]);
  expect(summary).toContain(words);
  expect(group?.kind === 'venues' ? group.book?.dateIndex : null).toBe(dateIndex);
});

test('a city without a hall for the sport is said to have none, on any day', async () => {
  fakeServer({
    '/v1/platform/stadium/search': ({ body }) =>
      page(...((body as { sport_type_id?: number }).sport_type_id === 1 ? [ONLINE] : []))(),
  });
  const { summary } = await run('recommend_venues', { sport: '羽毛球', date: '明天' });
  expect(summary).toMatch(/⚠️ App 里北京市没有羽毛球场馆.*的项目是：网球。/);
});

test('a park with one hall has courts indoors, and is said to have others', async () => {
  fakeServer({
    '/v1/platform/space/search': page(free('19:00-20:00')),
    '/v1/stadium/1': () => platformReply({ indoor_type: 2, description: '3 个半场和 1 个室内全场' }),
  });
  const { summary } = await executeTool('recommend_venues', '{"date":"明天"}', [], ['明晚想打室内的']);
  expect(summary).toContain('⚠️ 晨光只有一部分场地在室内');
});

const OAK = { stadium_id: 3, name: '后沙峪橡树网球庄园', is_authorized: true };

test.each([
  ['橡树庄园', [LISTED, OAK], ['后沙峪橡树网球庄园'], /^找到 1 个场地[^⚠]*$/],
  ['某某馆', [ONLINE, OAK], ['晨光', '后沙峪橡树网球庄园'], /没有叫「某某馆」的场地，同条件下有这些/],
  ['某某馆', [], [], /没有找到和「某某馆」相关/],
])('no venue is called %s: of %j', async (keyword, venues, names, words) => {
  fakeServer({
    '/v1/platform/stadium/search': ({ body }) => {
      const { keyword: name = '' } = body as { keyword?: string };
      return page(...venues.filter((venue) => venue.name.includes(name)))();
    },
  });
  const { group, summary } = await run('recommend_venues', { sport: '网球', keyword });
  expect(group?.kind === 'venues' ? group.items.map(({ name }) => name) : []).toEqual(names);
  expect(summary).toMatch(words);
});

test('a hall nearby that takes no orders online is not passed over', async () => {
  fakeServer({
    '/v1/platform/map/search': () =>
      platformReply({ data: [{ title: '五道口', location: { lat: 40.05, lng: 116.3 } }] }),
    '/v1/platform/space/search': page(free('19:00-20:00')),
    '/v1/platform/stadium/search': page({ ...LISTED, lat: 40.06, lon: 116.3 }, ONLINE),
  });
  const { group, summary } = await run('recommend_venues', { near: '五道口', date: '明天' });
  expect(group).toMatchObject({ items: [{ name: '晨光' }, { name: '街角' }] });
  expect(summary).toMatch(
    /^找到 1 个场地.*⚠️ 街角更近，但在 App 里订不了；符合条件、能订的离「五道口」最近的也有 10/,
  );
});

test('a time between the hours finds the nearest that is let', async () => {
  const sent = fakeServer({
    '/v1/platform/space/search': ({ body }) =>
      page(
        ...((body as { time_start: string }).time_start === '14:00'
          ? [free('14:00-16:00', '15:00-17:00', '16:00-18:00')]
          : []),
      )(),
  });
  const { group, summary } = await run('recommend_venues', {
    date: '明天',
    time_start: '15:30',
    time_end: '17:30',
  });
  expect(bodiesTo(sent, 'space/search').at(-1)).toMatchObject({ time_start: '14:00', time_end: '19:00' });
  expect(group).toMatchObject({ items: [{ availableSlots: [{ startTime: '15:00' }, {}, {}] }] });
  expect(summary).toContain('⚠️ 这些场馆没有符合「15:30-17:30」');
});

test.each<[object | string, string]>([
  ['{"sport":', '参数不是完整的 JSON'],
  [{ sport: '飞盘' }, '没有「飞盘」这个运动项目'],
  [{ date: '过几天' }, '日期「过几天」看不懂'],
  [{ date: '除了周三' }, '日期「除了周三」看不懂'],
  [{ date: '2026-02-30' }, '看不懂'],
  [{ date: '12月29日' }, '2026-12-29 已经过去'],
  [{ time_start: '饭后' }, '时间「饭后」看不懂'],
  [{ time_start: '七点' }, '早上还是晚上'],
  [{ date: '今天', time_start: '09:00', time_end: '11:00' }, '现在已经 18:41'],
  [{ time_start: '20:00', time_end: '19:00' }, '不比开始时间'],
])('%j is not searched for', async (args, reason) => {
  const sent = fakeServer({});
  const json = typeof args === 'string' ? args : JSON.stringify(args);
  await expect(executeTool('recommend_courses', json)).rejects.toThrow(reason);
  expect(sent).toEqual([]);
});

test('coaches are searched around the place, which is looked up once', async () => {
  const sent = fakeServer({
    '/v1/platform/map/search': () =>
      platformReply({ data: [{ title: '国家体育场', location: { lat: 40, lng: 116.3 } }] }),
    '/v1/platform/tennis_coach/search': page(
      ...[...'甲乙丙丁戊己庚'].map((nickname, id) => ({ coach_id: id + 1, nickname, distance_km: 8 })),
    ),
  });
  await run('recommend_coaches', { near: '鸟巢附近', gender: '都行' });
  const { group, summary } = await run('recommend_coaches', {
    near: '鸟巢',
    gender: '女',
    price_max: '199.9元',
  });

  const around = { lat: 40, lon: 116.3, page: 1, page_size: 20 };
  expect(bodiesTo(sent, 'map')).toHaveLength(1);
  const asked = bodiesTo(sent, 'coach/search');
  expect([asked[0], asked.at(-1)]).toEqual([around, { ...around, gender: 2, price_max: 19_990 }]);
  expect(group).toMatchObject({ items: { length: 6 } });
  expect(summary).toMatch(
    /^找到 7 位教练，前几位：甲\(面议\/时\)、乙.*丙\(面议\/时\)（用户说的「鸟巢」已按地图上的「国家体育场」定位.*最近的也有 8.0km，不算附近/,
  );
  expect(summary).toContain('查询条件：女教练 · 199.9 元以内 · 离「国家体育场」近的在前 · 北京市');
});

test('a place that the map does not know leaves the search to the city, and is said to be unknown', async () => {
  const sent = fakeServer({
    '/v1/platform/map/geocode': () => gatewayError(),
    '/v1/platform/schedule/search': page(
      { schedule_id: 1, name: '甲班', remaining_quota: 0 },
      { schedule_id: 2, name: '乙班', remaining_quota: 1 },
    ),
  });
  const { summary } = await run('recommend_courses', { city: '上海', near: '某处' });
  expect(decodeURI(sent[0]?.path ?? '')).toBe('/v1/platform/map/geocode?address=上海市某处');
  expect(bodiesTo(sent, 'schedule')[0]).toEqual({ city_code: '310000', page: 1, page_size: 20 });
  expect(summary).toMatch(
    /地图上找不到「某处」，这些是上海市全城的[^]*1\. 乙班.*余 1 位.*\n2\. 甲班.*已满员/,
  );
  await run('recommend_courses', { city: '上海市某区' });
  expect(sent.map(({ path }) => decodeURI(path))).toContain('/v1/platform/map/geocode?address=上海市某区');
});

test('who names two skills means both, and is told what stands in the way', async () => {
  const coach = (nickname: string, ...skill_tags: string[]) => ({ nickname, skill_tags });
  const sent = fakeServer({
    '/v1/platform/tennis_coach/search': ({ body }) =>
      page(
        ...('price_max' in (body as object) ? [] : [coach('甲', '发球'), coach('乙', '发球', '成人入门')]),
      )(),
  });
  const wishes = { style_tags: '发球, 成人入门' };
  expect(await run('recommend_coaches', wishes)).toMatchObject({ group: { items: [{ nickname: '乙' }] } });
  expect(sent[0]?.body).toMatchObject({ tags: ['发球', '成人入门'] });
  const { summary } = await run('recommend_coaches', { ...wishes, price_max: 50 });
  expect(summary).toContain('⚠️ 不限价格（比如甲(面议/时)）就有');
  await expect(run('recommend_coaches', { gender: 'x' })).rejects.toThrow('教练性别「x」看不懂');
});

test('a play that the member has joined is told as such, and is none to join', async () => {
  const play = (id: number, current_count: number, distance: number) => ({
    id,
    title: `局${id}`,
    stadium_id: 1,
    current_count,
    max_count: 4,
    distance,
  });
  useAuthStore.setState({ user: parseUser({ user_id: 1 }) });
  fakeServer({
    '/v1/platform/group_play/search': page(play(1, 4, 9), play(2, 4, 9), play(3, 3, 1)),
    '/v1/platform/group_play/1': () => platformReply({ play: { play_id: 1 } }),
    '/v1/platform/group_play/2': () =>
      platformReply({ play: { play_id: 2, my_order: { platform_order_id: 7, status: 2 } } }),
  });
  const { summary } = await run('find_group_plays', { sport: '网球' });
  useAuthStore.setState({ user: null });
  expect(summary).toMatch(/^找到 1 个可加入的球局，前几个：局3\(缺1人\)\n/);
  expect(summary).toMatch(/1\. 局3.*缺1人[^]*局1.*已满员[^]*局2.*用户已报名/);
});

test('no full play is proposed in place of none', async () => {
  const plays = [
    { id: 1, title: '满员局', current_count: 4, max_count: 4, fee: 10 },
    { id: 2, title: '缺人局', current_count: 3, max_count: 4, fee: 20 },
  ];
  fakeServer({
    '/v1/platform/group_play/search': ({ body }) => page(...('date' in (body as object) ? [] : plays))(),
  });
  const { summary } = await run('find_group_plays', { sport: '网球', date: '明天' });
  expect(summary).toContain('⚠️ 换一天（比如缺人局(缺1人)）就有');
});

test.each([
  ['我跟朋友想找个网球局', [2, 1, 3], '要用另一个账号报，回复'],
  ['想找个人单打 就俩人那种', [3, 1, 2], ''],
  ['双打单打都行', [1, 2, 3], ''],
])('who says %s is first shown the plays that suit', async (said, ids, words) => {
  const play = (id: number, current_count: number, tags: string[]) => ({
    id,
    title: `局${id}`,
    current_count,
    max_count: 4,
    tags,
  });
  const plays = [play(1, 3, ['双打']), play(2, 2, ['双打']), play(3, 3, ['单打'])];
  fakeServer({ '/v1/platform/group_play/search': page(...plays) });
  const { group, summary } = await executeTool('find_group_plays', '{"sport":"网球"}', [], [said]);
  expect(group).toMatchObject({ items: ids.map((id) => ({ id })) });
  expect(/⚠️ (.*?)必须/.exec(summary)?.[1] ?? '').toContain(words);
  expect(summary.includes('⚠️')).toBe(words !== '');
});

test('where no day has a play, no other day is proposed', async () => {
  fakeServer({});
  const { summary } = await run('find_group_plays', { sport: '足球', date: '明天' });
  expect(summary).toMatch(/^⚠️ App 里北京市哪天都没有足球局/);
});

test('a play has room for all who come, on no day that is ruled out', async () => {
  const play = (id: number, day: number, current_count: number) => ({
    id,
    title: `局${id}`,
    start_time: `2027-01-0${day} 19:00`,
    current_count,
    max_count: 4,
  });
  fakeServer({ '/v1/platform/group_play/search': page(play(1, 6, 0), play(2, 7, 2)) });
  const said = ['我们3个同事想打球 周三不行'];
  const { group, summary } = await executeTool('find_group_plays', '{"sport":"网球"}', [], said);
  expect(group).toMatchObject({ items: [{ id: 2 }] });
  expect(summary).toContain('⚠️ 没有一局还够 3 个人');
});

test('who wants to play singles hears that no play is said to be one', async () => {
  fakeServer({ '/v1/platform/group_play/search': page({ id: 1, title: '双打局', max_count: 4 }) });
  const { summary } = await executeTool('find_group_plays', '{"sport":"网球"}', [], ['想打单打']);
  expect(summary).toContain('⚠️ 没有写明是单打的球局');
});

test('near a place the nearest play leads, one in the district is near, and a dearer one is not kept back', async () => {
  const play = (id: number, distance: number) => ({
    id,
    title: `局${id}`,
    stadium_id: 1,
    distance,
    max_count: 4,
    fee: 5500,
  });
  fakeServer({
    '/v1/platform/map/search': () =>
      platformReply({ data: [{ title: '望京', location: { lat: 40, lng: 116.4 } }] }),
    '/v1/platform/group_play/search': page(play(1, 9), play(2, 7)),
    '/v1/platform/group_play/1': () => platformReply({ play: { play_id: 1 } }),
    '/v1/stadium/1': () => platformReply({ address: '朝阳区望京西路' }),
  });
  const near = await run('find_group_plays', { sport: '羽毛球', near: '朝阳区', price_max: 50 });
  expect(near.group).toMatchObject({ items: [{ id: 2 }, { id: 1 }] });
  expect(near.summary).toContain('⚠️ 50 元以内的没有，这些都更贵');
  expect(near.summary).not.toContain('不算附近');
});

test('the plays that members run are found with those of the stores, unless they are not for this member', async () => {
  const own = (user_group_play_id: number, hour: number, more: object) => ({
    user_group_play_id,
    title: `自建${user_group_play_id}`,
    start_at: `2027-01-02 ${hour}:00:00`,
    end_at: `2027-01-02 ${hour + 2}:00:00`,
    current_players: 3,
    max_players: 4,
    missing_count: 1,
    fee_mode: 'split',
    join_pay_amount_cent: 8800,
    can_join: true,
    ...more,
  });
  fakeServer({
    '/v1/platform/user_group_play/list': page(
      own(1, 16, {}),
      own(2, 10, {}),
      own(3, 16, { can_join: false }),
      own(4, 16, { can_join: false, is_joined: true }),
    ),
  });
  const wish = { sport: '网球', date: '2027-01-02', time_start: '12:00', price_max: 100 };
  const { group, summary } = await run('find_group_plays', wish);
  expect(group).toMatchObject({ items: [{ byMember: { id: 1 } }, { byMember: { id: 4 } }] });
  expect(summary).toMatch(/找到 1 个.*1\. 自建1.*16:00-18:00.*球友自建.*缺1人.*AA ¥88.*2\. 自建4.*已报名/s);
});

test('where all cost more than was said, the cheapest lead', async () => {
  const lesson = (schedule_id: number, price: number) => ({
    schedule_id,
    name: `班${schedule_id}`,
    price,
    remaining_quota: 1,
  });
  fakeServer({ '/v1/platform/schedule/search': page(lesson(1, 30_000), lesson(2, 20_000)) });
  expect(await run('recommend_courses', { sport: '网球', price_max: 100 })).toMatchObject({
    group: { items: [{ scheduleId: 2 }, { scheduleId: 1 }] },
    summary: expect.stringContaining('⚠️ 100 元以内的没有'),
  });
});

test('trial lessons are asked for at the venues that teach', async () => {
  const sent = fakeServer({
    '/v1/platform/stadium/search': page(ONLINE, { ...ONLINE, stadium_id: 5, name: '只租场' }),
    '/v1/platform/schedule/search': page({ schedule_id: 1, stadium: { stadium_id: 1 }, name: '少儿班' }),
    '/v1/stadium/1': () => platformReply({ support_edu: 1 }),
  });
  const { group, summary } = await run('recommend_courses', { keyword: '少儿网球体验课', date: '明天' });
  expect(bodiesTo(sent, 'stadium/search')).toMatchObject([{ sport_type_id: 1 }]);
  expect(bodiesTo(sent, 'stadium/search')[0]).not.toHaveProperty('keyword');
  expect(group).toMatchObject({ kind: 'venues', items: [{ name: '晨光' }] });
  expect(summary).toMatch(/^找到 1 家.*「预约体验课」留下电话/);
});

test('a trial lesson that stands in the timetable is the one that is meant', async () => {
  fakeServer({ '/v1/platform/schedule/search': page({ schedule_id: 1, name: '公开体验课' }) });
  const { group } = await run('recommend_courses', { keyword: '体验', sport: '匹克球' });
  expect(group).toMatchObject({ kind: 'courses', items: [{ name: '公开体验课' }] });
});

test('who is too old for the class that was looked for is shown the others', async () => {
  const classes = [
    { schedule_id: 1, name: '青少年班', remaining_quota: 3 },
    { schedule_id: 2, name: '步法班', remaining_quota: 3 },
  ];
  fakeServer({
    '/v1/platform/schedule/search': page(...classes),
    '/v1/platform/schedule/1': () => platformReply({ course: { course_introduction: '8 至 15 岁' } }),
  });
  const { group, summary } = await executeTool(
    'recommend_courses',
    '{"keyword":"青少年"}',
    [],
    ['儿子16 想学球'],
  );
  expect(group).toMatchObject({ items: [{ name: '步法班' }] });
  expect(summary).toContain('⚠️ 「青少年班」不收这个年龄');
});

test('"all else the same" keeps what the last call had', async () => {
  const sent = fakeServer({ '/v1/platform/space/search': page(free('19:00-20:00')) });
  const before = '{"sport":"网球","date":"2026-12-31","time_start":"19:00"}';
  await executeTool('recommend_venues', '{"date":"2027-01-01"}', [], ['改到周五 别的一样'], [], before);
  expect(bodiesTo(sent, 'space/search')[0]).toMatchObject({
    date: '2027-01-01',
    time_start: '19:00',
    sport_type_id: 1,
  });
});

test('a class for two has two places, and an age is for children', async () => {
  const lesson = { name: '少儿班', schedule_date: '2026-12-31', remaining_quota: 1 };
  const later = { ...lesson, schedule_id: 2, schedule_date: '2027-01-02', remaining_quota: 2 };
  const find = (...lessons: object[]) => {
    fakeServer({
      '/v1/platform/schedule/search': ({ body }) => page(...('keyword' in (body as object) ? [] : lessons))(),
    });
    return executeTool('recommend_courses', '{"keyword":"6岁"}', [], ['两个娃想学球']);
  };
  expect((await find(lesson, later)).group).toMatchObject({ items: [{ scheduleId: 2 }] });
  expect((await find(lesson)).summary).toContain('⚠️ 「少儿班」只余 1 位');
});

test('a full class says when it has a place, whom it takes, and where the member is in already', async () => {
  const lesson = (schedule_id: number, date: string, remaining_quota: number) => ({
    schedule_id,
    stadium: { stadium_id: 1 },
    name: '少儿班',
    schedule_date: date,
    remaining_quota,
  });
  const [full, open, joined] = [
    lesson(1, '2026-12-31', 0),
    lesson(2, '2027-01-02', 3),
    lesson(3, '2027-01-03', 1),
  ];
  useAuthStore.setState({ user: parseUser({ user_id: 1 }) });
  fakeServer({
    '/v1/platform/schedule/search': ({ body }) =>
      page(...('date' in (body as object) ? [full] : [full, open, joined]))(),
    '/v1/platform/schedule/1': () =>
      platformReply({ course: { course_introduction: '8 至 15 岁分组教学' }, is_alternate: 1 }),
    '/v1/platform/card/list_all': () => platformReply({ groups: [{ stadium_id: 1, cards: [] }] }),
    '/v1/platform/schedule_order/list': () =>
      platformReply({ order: [{ order_id: 9, schedule_id: 3, order_status: 2 }] }),
  });
  const { group, summary } = await executeTool(
    'recommend_courses',
    '{"sport":"网球","date":"明天"}',
    [],
    ['我儿子6岁', '明天有课吗'],
  );
  useAuthStore.setState({ user: null });
  expect(summary).toMatch(/都满员了，最近有位的是 1月2日 周六.*余 3 位/);
  expect(summary).toMatch(/只收 8 至 15 岁，6 岁不合适.*1月3日 周日那节用户已报名.*加入候补/);
  expect(group?.caveats).toEqual([
    expect.stringMatching(/^这些课都满员了/),
    expect.stringMatching(/6 岁不合适$/),
  ]);
});

test('members of a venue are sent elsewhere for a trial lesson', async () => {
  useAuthStore.setState({ user: parseUser({ user_id: 1 }) });
  fakeServer({
    '/v1/platform/stadium/search': page(ONLINE, { ...ONLINE, stadium_id: 5, name: '新馆' }),
    '/v1/platform/schedule/search': page(
      { schedule_id: 1, stadium: { stadium_id: 1 }, name: '入门班' },
      { schedule_id: 2, stadium: { stadium_id: 5 }, name: '入门班' },
    ),
    '/v1/stadium/1': () => platformReply({ support_edu: 1 }),
    '/v1/stadium/5': () => platformReply({ support_edu: 1 }),
    '/v1/platform/card/list_all': () =>
      platformReply({ groups: [{ stadium_id: 1, cards: [{ status: 2 }] }] }),
  });
  const { group, summary } = await run('recommend_courses', { keyword: '体验', sport: '网球' });
  useAuthStore.setState({ user: null });
  expect(group).toMatchObject({ items: [{ name: '新馆' }], offer: '预约体验课' });
  expect(summary).toContain('⚠️ 用户已经是晨光的会员');
});

test('classes for children are found by any of their names', async () => {
  const names = ['少儿足球班', '青少年羽毛球班', '成人班'];
  fakeServer({
    '/v1/platform/schedule/search': ({ body }) => {
      const { keyword = '' } = body as { keyword?: string };
      return page(
        ...names.filter((name) => name.includes(keyword)).map((name, id) => ({ schedule_id: id + 1, name })),
      )();
    },
  });
  const { group } = await run('recommend_courses', { keyword: '少儿' });
  expect(group).toMatchObject({ items: [{ name: '少儿足球班' }, { name: '青少年羽毛球班' }] });
});

test('a play that comes every day leaves room for the others', async () => {
  const plays = ['晨间', '晨间', '夜场'].map((title, id) => ({ id, title, max_count: 4 }));
  fakeServer({ '/v1/platform/group_play/search': page(...plays) });
  expect(await run('find_group_plays', { sport: '网球' })).toMatchObject({
    group: { items: [{ id: 0 }, { id: 2 }, { id: 1 }] },
  });
});

const LESSON = { schedule_id: 1, name: '入门班', remaining_quota: 2 };

test.each<[string, object, (request: SentRequest) => object[], object[], string, string]>([
  ['recommend_coaches', { sport: '羽毛球' }, () => [LESSON], [{ nickname: '江屿' }], 'courses', '只教网球'],
  ['recommend_coaches', { keyword: '马骁教练' }, () => [LESSON], [], 'courses', '相关的班课'],
  [
    'recommend_coaches',
    { keyword: '江屿', sport: '羽毛球' },
    () => [],
    [{ nickname: '江屿' }],
    'coaches',
    'TA 教网球',
  ],
  [
    'recommend_coaches',
    { keyword: '陪练', sport: '羽毛球' },
    ({ body }) => ('keyword' in (body as object) ? [] : [LESSON]),
    [{ nickname: '小柯', teaching_styles: ['陪练'] }],
    'courses',
    '没有按「陪练」筛选',
  ],
  ['recommend_courses', { keyword: '江屿' }, () => [], [{ nickname: '江屿' }], 'coaches', '可以按小时约'],
  [
    'recommend_courses',
    { keyword: '发球', sport: '羽毛球' },
    ({ body }) => ('keyword' in (body as object) ? [] : [LESSON]),
    [{ nickname: '江屿' }],
    'courses',
    '没有叫「发球」的课',
  ],
  [
    'recommend_courses',
    { keyword: '马骁', date: '明天' },
    ({ body }) => ('date' in (body as object) ? [] : [LESSON]),
    [],
    'courses',
    '没有「马骁」的课',
  ],
  [
    'recommend_courses',
    { keyword: '成人入门', sport: '网球', price_max: 200 },
    ({ body }) =>
      'keyword' in (body as object)
        ? []
        : [
            { ...LESSON, name: '少儿班', price: 18_000 },
            { ...LESSON, name: '成人网球入门班', price: 22_000 },
          ],
    [],
    'courses',
    '成人网球入门班(¥220.00)。⚠️ 200 元以内的没有',
  ],
])('%s for %j', async (tool, args, lessons, coaches, kind, words) => {
  fakeServer({
    '/v1/platform/schedule/search': (request) => platformReply({ items: lessons(request) }),
    '/v1/platform/tennis_coach/search': page(...coaches),
  });
  const { group, summary } = await run(tool, args);
  expect(group).toMatchObject({ kind, items: [{}] });
  expect(summary).toContain(words);
});

test.each([
  [{ keyword: '正手' }, '站内找到 2 条教学内容（关键词：正手）：图文、视频。'],
  [{ keyword: '正手', sport: '羽毛球', video_only: true }, '站内找到 1 条羽毛球教学视频'],
  [{ keyword: '正手', sport: '网球', video_only: true }, '站内没有关于「正手」的网球教学视频'],
  [{ keyword: '正手', sport: '网球', video_only: true }, '有 1 条图文'],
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

// It is Wednesday, 30 December.
test.each<[string, object, RegExp]>([
  ['下周二晚上', { date: '2027-01-05' }, /：2027-01-05 周二 · /],
  ['下周二晚上', { date: '2026-12-31' }, /⚠️ 这里是周四（12月31日）的，不是用户说的「下周二」2027-01-05/],
  ['下周二晚上', { date: '下周二' }, /：2027-01-05 周二 · /],
  ['明后天都行', { date: '明天' }, /：2026-12-31 周四 · /],
  ['周日下午', { date: '周日', time_start: '下午' }, /13:00-18:00/],
  ['明天不行，周五呢', { date: '2027-01-08' }, /：2027-01-08 周五 · /],
  ['2号场 后天有吗', { date: '2026-12-31' }, /「后天」2027-01-01/],
  ['3号那家有课吗', { date: '明天' }, /：2026-12-31 周四 · 北京/],
  ['3号那天有课吗', {}, /：2027-01-03 周日 · 北京/],
  ['周末想学', { date: '2027-1-2' }, /：2027-01-02 周六、2027-01-03 周日 · /],
  ['周三或者周六想学', { date: '周六或周三' }, /：2027-01-02 周六、2027-01-06 周三 · /],
  ['周末想学', { date: '2027-01-03' }, /：2027-01-03 周日 · /],
  ['晚上7点以后', { time_start: '七点半' }, /：19:30 以后/],
  ['今晚还是明早', { date: '今晚', time_start: '12点' }, /12:00 以后/],
  ['今晚想打球 8点到10点', { date: '2026-12-30', time_start: '8', time_end: '10' }, /20:00-22:00/],
  ['今晚想打球 八点到十点', { date: '2026-12-31', time_start: '08:00-10:00' }, /20:00-22:00/],
  ['今晚下班早，问下明天 9点的课', { date: '明天', time_start: '09:00' }, /09:00 以后/],
  ['改成明晚吧', { date: '明晚', time_start: '9' }, /21:00 以后/],
  ['明晚有课吗', { date: '2026-12-31' }, /18:00 以后/],
  ['晚上好，明天有课吗', { date: '2026-12-31' }, /：2026-12-31 周四 · 北京/],
  ['打球', { date: '今晚', time_start: '7点', time_end: '22:00' }, /19:00-22:00/],
  ['打球', { date: '周二到周四' }, /：2027-01-05 周二、2027-01-06 周三、2027-01-07 周四 · /],
  ['打球', { date: '明天', time_start: '晚上9点前' }, /周四 · 21:00 前结束/],
  ['打球', { date: '周六下午' }, /周六 · 13:00-18:00/],
  ['打球', { date: '周六下午3点到5点' }, /2027-01-02 周六 · 15:00-17:00/],
  ['周六晚上请客 八点到十点', { date: '周六', time_start: '晚上' }, /周六 · 20:00-22:00/],
  ['周六9点～11点', { date: '周六', time_start: '09:00' }, /周六 · 09:00-11:00/],
  ['早上8点下班 周六晚上打', { date: '周六', time_start: '晚上' }, /周六 · 18:00 以后/],
  ['周六下午两小时', { date: '2027-01-02' }, /周六 · 13:00-18:00/],
  ['周六下午不行，上午也行', { date: '2027-01-02' }, /周六 · 北京/],
  ['下午刚打完 明天还想打', { date: '明天' }, /周四 · 北京/],
  ['周六下午也可以', { date: '2027-01-02' }, /周六 · 北京/],
  ['住天河，人在广州', { near: '' }, /广州市/],
  ['从上海来，苏州桥附近', { near: '' }, /北京市/],
])('who says %s and is searched for by %j hears what was searched', async (said, args, words) => {
  fakeServer({ '/v1/platform/schedule/search': page() });
  const { summary } = await executeTool('recommend_courses', JSON.stringify(args), [], [said]);
  expect(summary).toMatch(words);
});

test.each<[string, object, RegExp]>([
  ['那周六呢', { date: '周六' }, /周六 · 20:00-22:00/],
  ['那周六下午呢', { date: '周六', time_start: '下午' }, /周六 · 13:00-18:00/],
  ['有没有便宜点的', { date: '周五', time_start: '晚上' }, /周五 · 18:00 以后 · 北京/],
  ['怎么是六点 我说的八点到十点', { date: '周五', time_start: '八点' }, /周五 · 20:00-22:00/],
  ['打三个小时吧', { date: '周五', time_start: '20:00' }, /周五 · 20:00 以后/],
  ['元旦放假可以', { date: '元旦' }, /2027-01-01 周五 · /],
  ['周六随便几点', { date: '周六' }, /周六 · 北京/],
  ['下周三以后 哪天都行', {}, /2027-01-06 周三 至 2027-01-19 周二/],
  ['工作日只有晚上，周末都可以', { date: '周六' }, /周六、2027-01-03 周日 · 北京/],
  ['工作日只有晚上，周末都可以', { time_start: '18:30' }, /：18:30 以后/],
])('what stood before %s stands until it is changed', async (said, args, words) => {
  fakeServer({ '/v1/platform/schedule/search': page() });
  const talk = ['周五晚上招待客户 八点到十点', said];
  const { summary } = await executeTool('recommend_courses', JSON.stringify(args), [], talk);
  expect(summary).toMatch(words);
});

test('a venue that is named is looked up as the call has it, unless the latest message names a time', async () => {
  const sent = fakeServer({ '/v1/platform/space/search': page(), '/v1/platform/stadium/search': page() });
  const call = JSON.stringify({ keyword: '晨光' });
  const lookUp = (said: string) =>
    executeTool('recommend_venues', call, [], ['周六下午四点半 一节别超300', said], [call]);
  for (const said of ['想投诉', '换一个吧', '有停车场吗']) await lookUp(said);
  expect(bodiesTo(sent, 'space/search')).toEqual([]);
  await lookUp('周日晚上有空场吗');
  expect(bodiesTo(sent, 'space/search')[0]).toMatchObject({ date: '2027-01-03', time_start: '18:00' });
});

test('a coach is not taken on a day whose hours are not open yet', async () => {
  fakeServer({
    '/v1/platform/tennis_coach/search': page({ coach_id: 1, nickname: '苏禾' }),
    '/v1/platform/tennis_coach/1/slots': () => platformReply([]),
  });
  const { summary } = await run('recommend_coaches', { date: '2027-01-16' });
  expect(summary).toMatch(/⚠️ 教练1月16日的时间还没开放预约，现在最晚能约到 2027-01-12/);
});

test('a court keeps its hours while the talk is about something else, and loses them when asked for without', async () => {
  const sent = fakeServer({
    '/v1/platform/stadium/space/search': page(),
    '/v1/platform/stadium/search': page(),
  });
  const talk = ['周五晚上8点到10点', '在望京 便宜点的'];
  const call = JSON.stringify({ date: '2027-01-01' });
  await executeTool('recommend_venues', call, [], talk, [call]);
  expect(bodiesTo(sent, 'space/search')[0]).toMatchObject({ time_start: '20:00', time_end: '22:00' });
  sent.length = 0;
  await executeTool('recommend_venues', call, [], talk, ['{"time_start":"20:00"}', call]);
  expect(bodiesTo(sent, 'space/search')[0]).not.toHaveProperty('time_start');
});

test.each([
  ['周末想打球', '2027-01-02', '2027-01-02', /⚠️ 这里只是周六（1月2日）的.*再查一次周日 2027-01-03/],
  ['周末想打球', '2027-01-02', '2027-01-03', /：2027-01-02 周六 · /],
  ['后天有场吗', '2026-12-31', '2027-01-01', /不是用户说的「后天」2027-01-01，回复时必须说清楚）/],
])('%s: on %s no reminder stands of %s, which is looked up too', async (said, date, other, words) => {
  fakeServer({ '/v1/platform/space/search': page() });
  const [args = '', ...others] = [date, other].map((day) => JSON.stringify({ date: day }));
  const { summary } = await executeTool('recommend_venues', args, [], [said], [args, ...others]);
  expect(summary).toMatch(words);
});

test('a coach is found for two hours on end, and otherwise offered on the nearest ones', async () => {
  const slot = (hour: number) => ({
    slot_id: hour,
    date: '2026-12-31',
    start_min: hour * 60,
    end_min: hour * 60 + 60,
  });
  fakeServer({
    '/v1/platform/tennis_coach/search': ({ body }) =>
      page(...((body as { gender?: number }).gender === 2 ? [] : [{ coach_id: 1, nickname: '小柯' }]))(),
    '/v1/platform/tennis_coach/1': () => platformReply({ coach: { self_intro: '场地请自己订好' } }),
    '/v1/platform/tennis_coach/1/slots': () => platformReply([slot(9), slot(18), slot(19)]),
  });
  const wish = { date: '明天', hours: 2 };
  const { group } = await run('recommend_coaches', { ...wish, time_start: '18:00' });
  expect(group).toMatchObject({ free: { 1: [{ endMin: 1200, slotIds: [18, 19] }] } });
  const later = JSON.stringify({ ...wish, time_start: '19:00', time_end: '21:00' });
  const { summary } = await executeTool('recommend_coaches', later, [], ['小柯是女教练吗']);
  expect(summary).toMatch(
    /都没有连着 2 小时的空.*男教练 · 场地请自己订好.*没有连着 2 小时的空，明天 周四 有空：18:00-20:00/s,
  );
});

test('coaches are asked for the hours that suit, and who has none is shown only if nobody has', async () => {
  const slot = (start_min: number, status: number) => ({
    slot_id: start_min,
    date: '2026-12-31',
    start_min,
    end_min: start_min + 60,
    status,
  });
  const sent = fakeServer({
    '/v1/platform/tennis_coach/search': page(
      { coach_id: 1, nickname: '江屿' },
      { coach_id: 2, nickname: '苏禾' },
    ),
    '/v1/platform/tennis_coach/1/slots': () => platformReply([slot(540, 0), slot(900, 1)]),
    '/v1/platform/tennis_coach/2/slots': () => platformReply([slot(840, 0), slot(900, 0)]),
  });
  const afternoon = await run('recommend_coaches', { date: '明天', time_start: '13:00' });
  expect(sent[1]?.path).toContain('from=2026-12-31&to=2026-12-31');
  expect(afternoon.group).toMatchObject({ items: [{ nickname: '苏禾' }] });
  expect(afternoon.summary).toMatch(/^找到 1 位教练.*明天 周四 有空：14:00-15:00、15:00-16:00$/s);

  const evening = await run('recommend_coaches', { date: '明天', time_start: '18:00' });
  expect(evening.summary).toMatch(
    /⚠️ 这几位教练在这个时间都没空.*江屿.*这个时间没空，明天 周四 有空：09:00.*苏禾.*有空：15:00-16:00、14:00/s,
  );
});

test.each<[string, string, object[]]>([
  [
    'find_group_plays',
    '/v1/platform/group_play/search',
    [
      { id: 1, title: '早局', start_time: '2027-01-02 17:00', end_time: '2027-01-02 19:00', max_count: 4 },
      { id: 2, title: '晚局', start_time: '2027-01-02 19:00', end_time: '2027-01-02 22:00', max_count: 4 },
      { id: 3, title: '夜局', start_time: '2027-01-02 19:00', end_time: '2027-01-03 01:00', max_count: 4 },
    ],
  ],
  [
    'recommend_courses',
    '/v1/platform/schedule/search',
    [
      { schedule_id: 1, name: '早局', start_time: '17:00', end_time: '19:00' },
      { schedule_id: 2, name: '晚局', start_time: '19:00', end_time: '20:30' },
    ],
  ],
])('%s finds only what ends in time, on both days of the weekend', async (tool, path, items) => {
  fakeServer({
    [path]: ({ body }) => page(...((body as { date: string }).date === '2027-01-03' ? items : []))(),
  });
  const wish = { sport: '羽毛球', date: '周末', time_start: '14:00', time_end: '19:30' };
  const { group, summary } = await run(tool, wish);
  expect(group).toMatchObject({ items: { length: 1 } });
  expect(summary).toMatch(/早局[^]*2027-01-02 周六、2027-01-03 周日/);
});

test.each(['recommend_courses', 'recommend_coaches'])(
  '%s says that a city has no lessons of a sport, and leads to its venues',
  async (tool) => {
    fakeServer({
      '/v1/platform/schedule/search': ({ body }) =>
        page(...('sport_type_id' in (body as object) ? [] : [{ schedule_id: 1, name: '篮球班' }]))(),
      '/v1/platform/tennis_coach/search': page(),
      '/v1/platform/stadium/search': page({ ...LISTED, name: '蓝湾游泳馆' }),
      '/v1/stadium/2': () => platformReply({ tel: '010-2' }),
    });
    const { group, summary } = await run(tool, { sport: '游泳', price_max: 200, time_start: '18:30' });
    expect(group).toMatchObject({ kind: 'venues', items: [{ name: '蓝湾游泳馆' }] });
    expect(summary).toMatch(/「App 里北京市没有游泳课」[^]*1\. 蓝湾游泳馆.*电话 010-2/);
    expect(summary).not.toContain('篮球');
  },
);

test('who looks for a class among the coaches is sent to the classes', async () => {
  fakeServer({
    '/v1/platform/schedule/search': page(),
    '/v1/platform/tennis_coach/search': ({ body }) =>
      page(...('keyword' in (body as object) ? [] : [{ coach_id: 1, nickname: '江屿' }]))(),
  });
  const { group, summary } = await run('recommend_coaches', { sport: '网球', keyword: '少儿网球班' });
  expect(group).toMatchObject({ items: [{ nickname: '江屿' }] });
  expect(summary).toContain('班课再用 recommend_courses 查');
});

test('a venue’s cards are named size by size, and courts beyond one order as several', async () => {
  const sizes = [
    { item_name: '10 次', item_sales_price: 138_000, valid_days: 180 },
    { item_name: '20 次', item_sales_price: 256_000, valid_days: 365 },
  ];
  fakeServer({
    '/v1/platform/space/search': page(free('19:00-21:00')),
    '/v1/platform/card_type/list': () =>
      platformReply({
        list: [{ stored_card_type_name: '场地次卡', items: sizes }],
      }),
    '/v1/platform/space/resources': () =>
      platformReply({
        spaces: [0, 1, 2, 3].map((space_id) => ({ space_id, space_name: `${space_id}号场` })),
        resources: [0, 1, 2, 3].map(() => [1140, 1200].map((time) => ({ time, worth: 8000, status: 1 }))),
        setting: { start_time: 420, end_time: 1320, online_max_time: 4 },
      }),
  });
  const { summary } = await run('recommend_venues', {
    date: '明天',
    time_start: '19:00',
    time_end: '21:00',
    courts: 4,
  });
  expect(summary).toContain('通用卡「场地次卡」10 次/180 天 ¥1,380.00、20 次/365 天 ¥2,560.00');
  expect(summary).toMatch(
    /2 片两小时共 ¥320.00（每片 ¥160.00）.*⚠️ 晨光：4 片场地超过一单的上限，要分 2 单订，4 片共 ¥640.00/,
  );
});

test('a class stands once, with its next lessons, for whom it is, and the lowest price', async () => {
  const lesson = (
    schedule_id: number,
    name: string,
    day: number,
    remaining_quota: number,
    price: number,
  ) => ({
    schedule_id,
    name,
    remaining_quota,
    price,
    schedule_date: `2027-01-0${day}`,
    start_time: '10:00',
  });
  const sent = fakeServer({
    '/v1/platform/schedule/search': page(
      lesson(1, '少儿班', 1, 0, 18_000),
      lesson(2, '成人班', 1, 3, 22_000),
      lesson(3, '少儿班', 2, 5, 18_000),
      lesson(4, '私教班', 2, 5, 60_000),
    ),
    '/v1/platform/schedule/3': () => platformReply({ course: { course_introduction: '5 至 9 岁' } }),
  });
  const { group, summary } = await run('recommend_courses', { sport: '网球', price_max: 300, level: '3.5' });
  expect(bodiesTo(sent, 'search')).toHaveLength(1);
  expect(group).toMatchObject({
    items: [{ scheduleId: 3, campusSessions: { length: 2 } }, { scheduleId: 2 }],
  });
  expect(summary).toMatch(/^找到 3 节课.*⚠️ 没有用上 level「3.5」/s);
  expect(summary).toMatch(
    /最便宜的是「少儿班」，¥180.00[^]*1\. 少儿班.*10:00 1月2日 周六 余 5 位.*5 至 9 岁\n2\. 成人班/,
  );
});

test('a city without any venue is said to have none, and others are named', async () => {
  const regions = [
    [
      { id: '230000', name: '黑龙江', cidx: [0, 0] },
      { id: '310000', name: '上海', cidx: [1, 1] },
    ],
    [
      { id: '230100', fullname: '哈尔滨市' },
      { id: '310000', fullname: '上海市' },
    ],
  ];
  fakeServer({
    '/ws/district/v1/list': () => jsonReply({ status: 0, result: regions }),
    '/v1/platform/stadium/location-counts': ({ path }) =>
      platformReply({
        city_count: 0,
        provinces: [{ province_code: '310000', count: 3 }],
        ...(path.includes('province_code') && { cities: [{ city_code: '310000', count: 3 }] }),
      }),
  });
  const { group, summary } = await run('find_group_plays', { sport: '匹克球', city: '哈尔滨' });
  expect(group).toBeNull();
  expect(summary).toMatch(/哈尔滨市还没有开通.*有场馆的城市是：上海。/);
});
