import {
  blankPlay,
  changePlay,
  datedPlay,
  feeHint,
  playBody,
  playSummary,
  usualDeadline,
  wishedPlay,
  type GroupCreateForm,
} from './playDraft';

const HERE = { city: '北京市', cityCode: '110000', lat: 39.9, lon: 116.4 };
const CITY = { name: '上海', cityCode: '310104', cityName: '上海市' };
const HALL = { ...CITY, name: '万体馆', lat: 31.2, lon: 121.4 };

const filled = (...changes: Partial<GroupCreateForm>[]) => changes.reduce(changePlay, blankPlay());

test.each([
  ['17:59', {}, '2025-06-01 18:00'],
  ['18:00', {}, '2025-06-02 18:00'],
  ['19:00', { start: '20:00' }, '2025-06-01 20:00'],
  ['19:00', { start: '07:30' }, '2025-06-02 07:30'],
  ['19:00', { start: '07:30', date: '2025-06-09' }, '2025-06-09 07:30'],
  ['17:59', { date: '2025-06-01' }, '2025-06-01 18:00'],
  ['21:30', { date: '2025-06-01' }, '2025-06-01 22:00'],
  ['23:30', { date: '2025-06-01' }, '2025-06-02 18:00'],
  ['23:30', { date: '2025-06-07' }, '2025-06-07 18:00'],
  ['10:00', { date: '2025-05-31' }, '2025-06-01 18:00'],
])('at %s a form for %j proposes hours that lie ahead', (clock, wish, start) => {
  const now = new Date(`2025-06-01T${clock}`);
  expect(playBody(datedPlay(changePlay(blankPlay(), wishedPlay(wish, now)), now), HERE).start_at).toBe(start);
});

test.each([
  ['none', '', null, ['北京市', '110000', 0, 0]],
  ['typed', ' 体育中心 ', null, ['体育中心', '110000', 0, 0]],
  ['picked', '万体馆', HALL, ['万体馆', '310000', 31.2, 121.4]],
  ['a whole city', '上海', CITY, ['上海', '310000', 0, 0]],
  ['typed over a pick', '源深体育馆', HALL, ['源深体育馆', '310000', 0, 0]],
  ['cleared after a pick', '', HALL, ['北京市', '110000', 0, 0]],
])('the place that is sent: %s', (_case, place, picked, sent) => {
  const body = playBody(filled({ place, picked }), HERE);
  expect([body.location_name, body.city_code, body.lat, body.lon]).toEqual(sent);
});

test.each([
  ['fixed', '12.345', [0, 1235], '一口价 ¥12.35/人'],
  ['fixed', '1.005', [0, 101], '一口价 ¥1.01/人'],
  ['split', '19.99', [1999, 0], 'AA 均摊，总计 ¥19.99'],
  ['split', 'abc', [0, 0], 'AA 均摊，总计 面议'],
  ['free', '88', [0, 0], '免费'],
] as const)('a %s fee of "%s"', (feeMode, fee, cents, value) => {
  const form = filled({ feeMode, fee });
  const body = playBody(form, HERE);
  expect([body.total_fee_cent, body.fixed_fee_cent]).toEqual(cents);
  expect(playSummary(form, '')).toContainEqual({ label: '费用', value });
});

test('a split fee is shown for a full play and for the least one', () => {
  expect(feeHint(filled({ feeMode: 'split', fee: '100', maxPlayers: 3 }))).toMatch(
    /3 人时人均 ¥33\.33.*2 人成局时人均 ¥50\.00/,
  );
});

test.each([
  [[{ levelMax: 3 }, { levelMin: 5 }], { levelMin: 5, levelMax: 5 }],
  [[{ levelMax: 1 }], { levelMin: 1, levelMax: 1 }],
  [[{ minPlayers: 4 }, { maxPlayers: 3 }, { maxPlayers: 6 }], { minPlayers: 3, maxPlayers: 6 }],
])('after %j the bounds stay in order', (changes, bounds) =>
  expect(filled(...changes)).toMatchObject(bounds),
);

test.each([
  ['双打，轻松局、 双打', true, ['双打', '轻松局', '网球', '智能召集']],
  ['网球 新手', false, ['网球', '新手']],
])('the tags of "%s"', (tags, recruits, sent) =>
  expect(playBody(filled({ tags, recruits }), HERE).tags).toEqual(sent),
);

test.each([
  [{ date: '2027-01-09', start: '20:15' }, '22:15', '2027-01-09 20:00'],
  [{ date: '2027-01-09', start: '19:30' }, '20:00', '2027-01-09 19:30'],
  [{ date: '2027-01-09', end: '17:00' }, '17:00', '2027-01-09 18:00'],
])('a play changed by %j ends at %s and can be joined until %s', (change, end, deadline) => {
  expect(filled(change).end).toBe(end);
  expect(usualDeadline(filled(change))).toBe(deadline);
});

test.each([
  ['2025-06-07 18:00', { date: '2025-06-08' }, '2025-06-08 18:00'],
  ['2025-06-07 18:00', { start: '07:30' }, '2025-06-07 07:30'],
  ['2025-06-07 12:00', { start: '20:00' }, '2025-06-07 12:00'],
  ['2025-06-06 22:00', { date: '2025-07-01' }, '2025-06-30 22:00'],
  ['2025-06-08 12:00', { date: '2025-06-08' }, '2025-06-08 12:00'],
  ['', { date: '2025-06-08' }, ''],
])('the deadline "%s" of a play on June 7 that is changed by %j becomes "%s"', (deadline, change, moved) =>
  expect(filled({ date: '2025-06-07', deadline }, change).deadline).toBe(moved),
);
