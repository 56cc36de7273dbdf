/*
 * Checks the tournament helpers, from the requests they send to the words on screen. Raw
 * snake_case replies pass through the real parsers first, so the label, button and form cases
 * depend on the parsers' defaults too. The request tests each set up a fake server and read back
 * what it recorded or answered. The tables further down call plain functions and compare what they
 * return.
 */
import { fakeServer, platformReply } from '@/testing/fakeServer';

import { createEntry, getDraw, getTournament, getTournaments } from './api';
import { parseMatch } from './drawParse';
import { entryCancelResultText, pickActiveEntry, snapshotNotice } from './entries';
import { blankEntry, entryInput, maskBirthDate, validateEntry } from './entryForm';
import { listQuery, NO_FILTERS, withStatus } from './filters';
import { dateRangeText, feeText, matchStatusText, matchTimeText, ratingRangeText } from './labels';
import { draftOf, organizeInput } from './organizeForm';
import { parseDetail, parseEntry, parseEntryCancelResult } from './parse';
import { bannerSize, eventGate, signupGate } from './rules';

const BASE = '/v1/platform/tournament';
/**
 * Sends one raw event through parseDetail, so a case names just the fields it is about and the
 * parser fills in the rest. One event in gives one out, which the `!` relies on.
 */
const eventOf = (raw: object) => parseDetail({ events: [raw] }).events[0]!;

describe('requests', () => {
  test('queries leave out what is 0 or blank, but for the gender limit', async () => {
    const sent = fakeServer({});
    await getTournaments({ ...listQuery(NO_FILTERS), keyword: '  ', lat: 0, page: 1 });
    // Picking status 5 on the signup tab puts the query back on the recommend tab, and mixed
    // becomes category 2 with gender limit 3.
    await getTournaments(listQuery(withStatus({ ...NO_FILTERS, tab: 'signup', project: 'mixed' }, 5)));
    // A gender limit of 0 is sent because it is a value of its own, EventGender.Any. No page size
    // is given here, so the 20 in the path does not depend on listQuery.
    await getTournaments({ category: 0, genderLimit: 0, keyword: ' a ' });
    await getDraw(3, 7, '', 0);
    expect(sent.map(({ path }) => path.replace(BASE, ''))).toEqual([
      '/list?tab=recommend&page=1&page_size=20',
      '/list?tab=recommend&status=5&category=2&gender_limit=3&page_size=20',
      '/list?gender_limit=0&keyword=a&page_size=20',
      '/3/draw?event_id=7',
    ]);
  });

  test('a payment method travels only where there is a choice', async () => {
    const sent = fakeServer({});
    // Mode 1 leaves nothing to choose, mode 3 also allows paying on arrival. Awaiting each call
    // keeps sent[0] and sent[1] in the order of the modes.
    for (const fee_mode of [1, 3]) {
      await createEntry(1, entryInput(blankEntry('网球'), eventOf({ fee_mode })));
    }
    expect(sent[0]?.body).not.toHaveProperty('payment_method');
    expect(sent[1]?.body).toMatchObject({
      payment_method: 'online',
      use_athlete_profile: true,
      save_entrant: false,
    });
  });

  test('odd values are coerced, and missing ones take their defaults', async () => {
    // Non-empty text counts as true, even 'no'. A null day becomes '' instead of being dropped, so
    // the list keeps its length.
    const reply = { tournament_id: ' 12 ', status: true, title: 7, is_brand: 'no', match_dates: [3, null] };
    fakeServer({ [`${BASE}/12`]: () => platformReply(reply) });
    expect(await getTournament(12)).toMatchObject({
      tournamentId: 12,
      status: 1,
      title: '7',
      isBrand: true,
      matchDates: ['3', ''],
      events: [],
      lat: 0,
    });
  });
});

// Consecutive days join into a range, even across a year's end; days with a gap or in falling
// order are listed as they come. The start and end days step in when there are no match days, and
// without a start the text is empty.
test.each([
  [['2024-05-01', '2024-05-02', '2024-05-03'], '', '', '2024-05-01（周三） ~ 05-03（周五）'],
  [['2024-12-31', '2025-01-01'], '', '', '2024-12-31（周二） ~ 01-01（周三）'],
  [['2024-05-01', '2024-05-03'], '', '', '2024-05-01（周三）、05-03（周五）'],
  [['2024-05-02', '2024-05-01'], '', '', '2024-05-02（周四）、05-01（周三）'],
  [['待定'], '', '', '待定（周）'],
  [[], '2024-05-01', '2024-05-03', '2024-05-01（周三） ~ 05-03（周五）'],
  [[], '2024-05-01', '2024-05-01', '2024-05-01（周三）'],
  [[], '', '2024-05-01', ''],
])('the days %j from %j to %j', (days, start, end, text) =>
  expect(dateRangeText(days, start, end)).toBe(text),
);

test.each([
  [ratingRangeText(eventOf({ rating_min: 350 })), '评级 ≥ 3.50'],
  [
    ratingRangeText(eventOf({ rating_system: 'NTRP', rating_min: 300, rating_max: 450 })),
    '3.00 ≤ NTRP ≤ 4.50',
  ],
  [feeText(eventOf({ fee_mode: 3, fee_cent: 0 })), '免费/线下收取'],
  [feeText(eventOf({ fee_mode: 3, fee_cent: 12_000 })), '¥120.00 · 在线或到店付款'],
  [matchTimeText(parseMatch({ start_at: '2024-05-01 09:30:00', follows_prev: true })), '开始时间 09:30:00'],
  [matchTimeText(parseMatch({ start_at: '2024-05-01' })), '开始时间 2024-05-01'],
  [matchStatusText(parseMatch({ walkover: 2, side_a_name: '甲' })), '一方弃赛'],
  [matchStatusText(parseMatch({ walkover: 1, bye: true })), '轮空晋级'],
  [maskBirthDate('20120'), '2012-0'],
  [maskBirthDate('2012/03/159'), '2012-03-15'],
  [maskBirthDate('2012--12'), '2012--12'],
])('%s', (text, expected) => expect(text).toBe(expected));

// An external sign-up is decided before the status, so a finished tournament with a link still has
// a live button. For events the member's own entry comes first: status 3 blocks another sign-up,
// while the cancelled status 5 gives way to signup_open.
test.each([
  [
    signupGate(parseDetail({ signup_mode: 2, status: 6, external_signup_url: 'https://a.cn' })),
    '站外报名',
    true,
  ],
  [signupGate(parseDetail({ signup_mode: 2, status: 2 })), '站外报名', false],
  [signupGate(parseDetail({ signup_mode: 3, status: 2 })), '线下报名', false],
  [signupGate(parseDetail({ status: 4 })), '报名已截止', false],
  [eventGate(eventOf({ signup_open: true, my_entry_id: 1, my_entry_status: 3 })), '已报名', false],
  [eventGate(eventOf({ signup_open: true, my_entry_id: 1, my_entry_status: 5 })), '报名', true],
  [eventGate(eventOf({ signup_closed: true, my_entry_id: 1, my_entry_status: 3 })), '已报名', false],
  [eventGate(eventOf({})), '未开始报名', false],
])('the button %j', (gate, label, enabled) => expect(gate).toMatchObject({ label, enabled }));

test('banners grow with a wide frame', () => {
  // At 440 the frame is still narrow and gets the fixed size. At 600 a single banner takes 600 - 2
  // * 8 = 584, and one of two takes 600 * 0.86 = 516; the heights follow from 176 / 360, rounded.
  expect([bannerSize(440, 2), bannerSize(600, 1), bannerSize(600, 2)]).toEqual([
    { width: 360, height: 176 },
    { width: 584, height: 286 },
    { width: 516, height: 252 },
  ]);
});

test('the page tells of the live entry with most to tell', () => {
  const snapshot = {
    fields: [
      { key: 'fee', label: '报名费' },
      { label: '无键', changed: true },
    ],
  };
  // Entry 1 is cancelled and entry 2 names no change but blanks, so entry 3 wins with its
  // snapshot. Its field marked as changed has no key and must not count, hence the notice that
  // nothing changed.
  const entries = [
    { entry_id: 1, status: 5, changed_fields: ['比赛地址'] },
    { entry_id: 2, status: 3, changed_fields: ['', null] },
    { entry_id: 3, status: 2, snapshot },
  ].map(parseEntry);
  const picked = pickActiveEntry(entries)!;
  expect([picked.entryId, snapshotNotice(picked)?.text]).toEqual([3, '赛事信息和规程之后没有变更']);
  expect(pickActiveEntry(entries.slice(0, 1))).toBeNull();
});

// The snake_case flag wins even when it is false; null lets the camelCase one through. Amounts are
// cents, also as text: '500' reads ¥5.00.
test.each([
  [null, '已取消报名', /^$/],
  [
    { refund_pending: false, refundPending: true, refundAmount: '500' },
    '已取消报名',
    /^报名费 ¥5.00 已原路退回。$/,
  ],
  [{ refund_pending: null, refundPending: true }, '已提交退款申请', /^报名费的退款申请已提交，退款到账/],
  [
    { refund_pending: true, refund_amount: 12_000, alreadyRequested: true },
    '退款正在处理',
    /报名费 ¥120.00退款申请之前/,
  ],
])('a cancellation answered by %j', (reply, title, message) => {
  expect(entryCancelResultText(parseEntryCancelResult(reply))).toEqual({
    title,
    message: expect.stringMatching(message),
  });
});

// The first fault found is the one reported: a blank name comes before a missing phone. 2012-02-30
// has the right shape but is no real day. A gender that does not match the event's limit passes
// here.
test.each([
  [{ name: ' ', phone: '' }, {}, '请填写参赛者实名'],
  [{ phone: '1380000000' }, {}, '请填写正确的手机号'],
  [{ gender: 0 }, {}, '请选择性别'],
  [{}, { birth_to: '2012-12-31' }, '该项目有年龄限制，请填写完整的出生日期'],
  [{ birthDate: '2012-02-30' }, {}, '出生日期格式应为 1999-01-01'],
  [{}, { pair_signup: true }, '该项目需要两人一起报名，请填写搭档姓名'],
  [{}, { gender_limit: 1 }, null],
])('the entrant %j in the event %j', (fields, event, fault) => {
  const blank = blankEntry('');
  // These values pass by themselves, so the fault comes from what a row overrides; `fields` has to
  // be spread last.
  const entrant = { ...blank.entrant, name: '许安然', phone: '13800000003', gender: 2, ...fields };
  expect(validateEntry({ ...blank, entrant }, eventOf(event))).toBe(fault);
});

describe('organising', () => {
  const elsewhere = { city: '上海市', cityCode: '310000', lat: 31.2, lon: 121.5 };

  test('a new tournament takes the city, but not where the organiser stands', () => {
    const input = organizeInput({ ...draftOf(null), deadline: '2030-05-01' }, null, elsewhere);
    expect(input).toMatchObject({ cityCode: '310000', cityName: '上海市', signupTo: '2030-05-01 23:59' });
    expect(input.lat).toBeUndefined();
  });

  test('an edit from another city changes only what the form shows', () => {
    const opens = '2030-04-01 10:00';
    const loaded = parseDetail({
      city_name: '北京市',
      address: '朝阳公园',
      lat: 39.9,
      series_code: 'CLUB',
      signup_from: opens,
      events: [{ signup_from: opens }],
    });
    // The reply holds no city code, so 110000 has to come from the city's name and not from the
    // organiser's 310000.
    const input = organizeInput(draftOf(loaded), loaded, elsewhere);
    expect(input).toMatchObject({
      cityName: '北京市',
      cityCode: '110000',
      lat: 39.9,
      seriesCode: 'CLUB',
      signupFrom: opens,
      events: [{ signupFrom: opens }],
    });
    // The old coordinates belong to the old address, so a new address drops them.
    expect(organizeInput({ ...draftOf(loaded), address: '五棵松' }, loaded, elsewhere).lat).toBeUndefined();
  });

  test("a tournament in a city whose code the app does not know takes the member's", () => {
    const loaded = parseDetail({ city_name: '洛阳市' });
    const here = { city: '洛阳市', cityCode: '410300' };
    expect(organizeInput(draftOf(loaded), loaded, here)).toMatchObject({
      cityName: '洛阳市',
      cityCode: '410300',
    });
    // With no code for the tournament's city and the member in another one, name and code are both
    // replaced, so that the two still match.
    expect(organizeInput(draftOf(loaded), loaded, elsewhere)).toMatchObject({
      cityName: '上海市',
      cityCode: '310000',
    });
  });
});
