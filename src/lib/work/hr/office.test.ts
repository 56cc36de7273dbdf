/*
 * Checks the rule functions behind HR's supplies, referrals, attendance, dossiers and notices
 * without rendering or requesting anything. Raw records mostly go through the parsers first, so
 * the defaults for missing fields are tested along with the rules. The results are request bodies,
 * labels, or action names joined into one string, which makes their order count too. Tables vary
 * one condition at a time around a valid draft or record, so a changed rule shows up as a single
 * failing row.
 */
import type { Raw } from '@/lib/read/fields';
import { parseAccess } from '@/lib/workSession/types';

import { clockedLine, handlingBody, handlingDraft, shiftActions } from './attendance/rules';
import { parseAttendanceRow } from './attendance/types';
import { DEFAULT_FILTERS, filterEmployees, regionsOf, roleCounts } from './dossiers/filters';
import { timelineOf } from './dossiers/texts';
import { parseDossier } from './dossiers/types';
import { EMPTY_NOTICE_FORM, noticeBody, noticeDraftPoints, noticeReach } from './notices/form';
import {
  noticeEveryoneEverywhere,
  noticeEveryonePicked,
  noticeRecipientIds,
  toggleNoticeCampus,
  toggleNoticeEveryone,
  toggleNoticePerson,
} from './notices/recipients';
import { posterLinkUsable, referralLink } from './referrals/links';
import { rewardActions, rewardBody } from './referrals/rewards';
import { jobStatsTitle, referralMetrics, rewardHeading } from './referrals/texts';
import { parseFunnel, parseJobStats, parseReward, parseStaffStats } from './referrals/types';
import { alertLine, firstQuantity, purchaseBody, purchaseOptions } from './supplies/rules';
import { parsePurchase } from './supplies/types';
import { parseEmployee } from './types';

/**
 * The viewer's own staff id. A row that puts it in `referrerId`, `hiredStaffId`, `submittedBy` or
 * `staffId` makes the viewer a party to the record.
 */
const ME = 7;
/**
 * `more` is spread last, so a row with its own `apiCodes` replaces `staff:access` instead of
 * adding to it.
 */
const viewer = (baseRole: string, more: Raw = {}) =>
  parseAccess({ baseRole, staffId: ME, apiCodes: ['staff:access'], ...more });
/**
 * The round trip through JSON drops keys that hold undefined, which leaves the body as it would be
 * sent.
 */
const asSent = (body: object) => JSON.parse(JSON.stringify(body));

describe('supplies', () => {
  // Valid as it stands, so each row below fails through the one field it replaces.
  const draft = { purchaseId: '', quantity: '3', amount: '0.01', reason: '补货' };

  // Covers a third decimal, a negative and a zero amount, a zero and a fractional quantity, and a
  // reason of blanks only.
  test.each([
    { amount: '12.345' },
    { amount: '-5' },
    { amount: '0' },
    { quantity: '0' },
    { quantity: '1.5' },
    { reason: ' ' },
  ])('a request with %j is refused', (fault) => {
    expect(() => purchaseBody({ ...draft, ...fault })).toThrow('请填写有效数量、采购总额和说明');
  });

  test('a request carries cents, a delivery no amount', () => {
    // 0.01 yuan times 100 is 1 cent, the smallest amount that passes.
    expect(purchaseBody(draft).amount).toBe(1);
    // With a purchase chosen the amount is not even read: 'x' would otherwise be refused.
    expect(asSent(purchaseBody({ ...draft, purchaseId: '4', amount: 'x' }))).toEqual({
      quantity: 3,
      reason: '补货',
    });
  });

  test('only an approved purchase with something to come can be received', () => {
    // The index becomes the id, so these are purchases 0, 1 and 2. Purchase 0 still lacks 10 − 4 =
    // 6, purchase 1 is complete, and purchase 2 has another status. Id 0 also proves that a zero
    // id is not taken for no purchase.
    const purchases = [
      [2, 4],
      [2, 10],
      [1, 0],
    ].map(([status, received], id) => parsePurchase({ id, status, received, quantity: 10, amount: 500 }));
    expect(purchaseOptions(purchases, false, true)).toEqual([
      { value: '0', label: '验收入库 · 待收 6 · ¥5.00' },
    ]);
    // With the two flags swapped, the one option left has the empty value, which is no purchase at
    // all.
    expect(purchaseOptions(purchases, true, false).map(({ value }) => value)).toEqual(['']);
    // A chosen purchase suggests what is still to come, 6; without one the quantity starts at 1.
    expect(['0', ''].map((id) => firstQuantity(purchases, id))).toEqual(['6', '1']);
  });

  test('an alert line is a whole number up to a million', () => {
    // Both ends of the range are allowed.
    expect(['0', '1000000'].map(alertLine)).toEqual([0, 1_000_000]);
    // An empty field is refused too, not read as 0.
    for (const typed of ['1000001', '12a', '-1', '']) expect(() => alertLine(typed)).toThrow('预警线应为');
  });
});

describe('referrals', () => {
  // Each row gives the role, changes to the viewer, the reward and the actions expected. A lead in
  // HR decides on a pending reward but loses that when `apiCodes` holds only the viewing right;
  // the owner pays an approved one. In the last two rows the viewer is the referrer or the person
  // hired, and gets nothing.
  test.each<[string, Raw, Raw, string]>([
    ['hr', { isLead: true }, { status: 'pending' }, 'approve reject'],
    ['hr', {}, { status: 'pending' }, ''],
    ['hr', { isLead: true, apiCodes: ['staff:staff:view'] }, { status: 'pending' }, ''],
    ['hr', { isLead: true }, { status: 'approved' }, ''],
    ['owner', {}, { status: 'approved' }, 'paid'],
    ['owner', {}, { status: 'paid' }, ''],
    ['owner', {}, { status: 'pending', referrerId: ME }, ''],
    ['owner', {}, { status: 'pending', hiredStaffId: ME }, ''],
  ])('%s %j on the reward %j may: %s', (role, more, reward, actions) => {
    expect(rewardActions(viewer(role, more), parseReward(reward)).join(' ')).toBe(actions);
  });

  test('an approval needs an amount, which may be nothing', () => {
    // '0' is a stated amount and passes, while the empty string below is refused.
    expect(rewardBody('approve', '0', '').amount).toBe(0);
    // A rejection ignores the amount: three decimals would otherwise throw.
    expect(rewardBody('reject', '1.234', '').amount).toBeUndefined();
    expect(() => rewardBody('approve', '', '')).toThrow('金额最多保留两位小数');
  });

  // The first row passes because it equals our own link, once the slashes that end the base are
  // cut, although its host is a private address over http. The others must be https on a public
  // host, without a port, with exactly this code and job. 'AB 12' appears encoded as AB%2012.
  test.each([
    [referralLink('http://10.0.0.2:81//', 'AB 12', 7), true],
    ['https://jobs.example.com/referral/AB%2012?job=7', true],
    ['https://jobs.example.com/referral/AB%2012?job=8', false],
    ['https://jobs.example.com/referral/OTHER?job=7', false],
    ['https://jobs.example.com/referral/AB%2012?job=7&x=1', false],
    ['https://jobs.example.com:8443/referral/AB%2012?job=7', false],
    ['http://jobs.example.com/referral/AB%2012?job=7', false],
    ['https://10.0.0.3/referral/AB%2012?job=7', false],
    ['https://office.LAN/referral/AB%2012?job=7', false],
    ['https://office/referral/AB%2012?job=7', false],
  ])('a poster with %s may be shown: %s', (link, usable) => {
    expect(posterLinkUsable(link, 'http://10.0.0.2:81', 'AB 12', 7)).toBe(usable);
  });

  test('figures are named and counted also where a job, a store or the totals are missing', () => {
    // Without a request id the figures belong to the general link; with id 3 but no store name,
    // the store counts as closed to referrals.
    expect([{}, { hiringRequestId: 3, roleName: '教练' }].map(parseJobStats).map(jobStatsTitle)).toEqual([
      '通用链接 / 未指定岗位',
      '门店已停用 · 教练（已停止内推）',
    ]);
    // The heading finds job 3 and staff member 5 here by id. Candidate 2 has no name in the
    // reward, so the number is shown.
    const stats = {
      totals: parseFunnel({}),
      staff: [parseStaffStats({ staffId: 5, name: '马骁' })],
      jobs: [parseJobStats({ hiringRequestId: 3, stadiumName: '一店', roleName: '教练' })],
    };
    const reward = parseReward({ hiringRequestId: 3, referrerId: 5, candidateId: 2 });
    expect(rewardHeading(reward, stats)).toEqual({
      title: '一店 · 教练',
      subtitle: '推荐员工 马骁 · 候选人 #2',
    });
    // Until the figures are loaded, the title falls back to the request's number.
    expect(rewardHeading(reward, null).title).toBe('招聘需求 #3');
    const rows = ['withdrawn', 'hired', 'offer'].map((stage) => ({ stage }));
    // The first figure counts all three rows, the other two one row each.
    expect(referralMetrics(rows).map(({ value }) => value)).toEqual(['3', '1', '1']);
  });
});

describe('attendance', () => {
  const END = '2024-05-06T10:00:00Z';
  // The parser expects the shift nested under `record`; `more` can override its end as well.
  const shift = (more: Raw) => parseAttendanceRow({ record: { expectedEnd: END, ...more } }).record;

  // The number is an offset from the shift's end in milliseconds. Observing opens exactly at the
  // end, so −1 refuses it and 0 allows it, while an anomaly can be resolved earlier. A shift under
  // review offers nothing to whoever submitted it or worked it.
  test.each<[Raw, number, string]>([
    [{ status: 'planned' }, -1, ''],
    [{ status: 'planned' }, 0, 'observe'],
    [{ status: 'anomaly' }, -1, 'resolve'],
    [{ status: 'anomaly' }, 0, 'observe resolve'],
    [{ status: 'review' }, 0, 'approve reject'],
    [{ status: 'review', submittedBy: ME }, 0, ''],
    [{ status: 'review', staffId: ME }, 0, ''],
    [{ status: 'cancelled' }, 0, ''],
  ])('%j, %d ms after its end, offers: %s', (more, ms, actions) => {
    expect(shiftActions(viewer('hr'), shift(more), Date.parse(END) + ms).join(' ')).toBe(actions);
    // Infinity puts the clock past any end, so what is missing here is the right, not the time.
    expect(
      shiftActions(viewer('manager', { apiCodes: ['staff:staff:view'] }), shift(more), Infinity),
    ).toEqual([]);
  });

  // Before the start there is nothing to say unless someone has clocked in already. From 01:00 a
  // missing start is reported, and at 10:00 'not yet over' turns into a missing end. 00:55 UTC
  // shows as 08:55, eight hours on.
  test.each<[Raw, string, string]>([
    [{}, '00:59', ''],
    [{ status: 'cancelled' }, '11:00', ''],
    [{}, '01:00', '实际 缺上班记录 — 未到下班时间'],
    [{ actualStart: '2024-05-06T00:55:00Z' }, '00:59', '实际 2024年5月6日 08:55 — 未到下班时间'],
    [{ actualStart: '2024-05-06T00:55:00Z' }, '10:00', '实际 2024年5月6日 08:55 — 缺下班记录'],
  ])('of %j it says at %s, of a shift from 01:00 to 10:00: %s', (more, clock, line) => {
    const record = shift({ expectedStart: '2024-05-06T01:00:00Z', ...more });
    expect(clockedLine(record, Date.parse(`2024-05-06T${clock}:00Z`))).toBe(line);
  });

  test("times are edited in China's clock, and a missing one goes back as null", () => {
    const draft = handlingDraft(shift({ actualStart: '2024-05-06T01:00:00Z' }));
    expect(draft.actualStart).toBe('2024-05-06 09:00');
    expect(handlingBody('observe', draft)).toMatchObject({
      actualStart: '2024-05-06T01:00:00.000Z',
      actualEnd: null,
    });
    // Resolving sends no times, although the draft holds a start.
    expect(handlingBody('resolve', draft)).toEqual({ action: 'resolve', note: '' });
  });
});

describe('dossiers', () => {
  // Employee 1 has no store or region and a role the labels don't know, 3 is disabled, and 4 is
  // disabled but has also left.
  const employees = [
    { id: 1, name: 'zhao', role: 'stringer', tags: ['导师'] },
    { id: 2, role: 'coach', stadiumId: 3, regionName: '浙江' },
    { id: 3, role: 'coach', enabled: false, regionName: '北京' },
    { id: 4, role: 'hr', enabled: false, leftAt: '2024-01-01' },
  ].map(parseEmployee);

  // By default only 1 and 2 show. The keyword is trimmed and also searches tags, but case counts:
  // 'Zh' does not find 'zhao'. 'disabled' leaves out 4, who has left.
  test.each<[object, string, number[]]>([
    [{}, '', [1, 2]],
    [{}, ' 导师 ', [1]],
    [{}, 'Zh', []],
    [{ state: 'disabled' }, '', [3]],
    [{ state: 'all', role: 'coach', store: '3' }, '', [2]],
    [{ state: 'all', region: '未划片区' }, '', [1, 4]],
  ])('%j and "%s" show %j', (filters, keyword, ids) => {
    const { shown } = filterEmployees(employees, { ...DEFAULT_FILTERS, ...filters }, keyword);
    expect(shown.map(({ id }) => id)).toEqual(ids);
  });

  test('unknown roles and the missing region come last', () => {
    expect(roleCounts(employees).at(-1)).toEqual({
      role: 'stringer',
      label: 'stringer',
      known: false,
      count: 1,
    });
    expect(regionsOf(employees)).toEqual(['北京', '浙江', '未划片区']);
  });

  test('the three histories interleave by instant, whatever their zone', () => {
    // 09:00 at +08:00 is 01:00 UTC, the earliest of the three though its text reads as the latest.
    // Sorting the strings would put 'first' on top, where the newest belongs.
    const dossier = parseDossier({
      profile: { profileEvents: [{ at: '2024-05-06T09:00:00+08:00', note: 'first' }] },
      cases: [{ events: [{ at: '2024-05-06T03:00:00Z', note: 'third' }] }],
      candidates: [{ events: [{ at: '2024-05-06T02:00:00Z', note: 'second' }] }],
    });
    expect(timelineOf(dossier).map(({ note }) => note)).toEqual(['third', 'second', 'first']);
  });
});

describe('notices', () => {
  const stores = [1, 2, 3].map((id) => ({ id, name: `${id}` }));
  const person = (id: number, stadiumId: number | null) => ({ id, name: '', stadiumId });
  // Person 11 belongs to stores 1 and 2 and must be counted once, person 13 belongs to none, and
  // store 3 has nobody.
  const people = [person(10, 1), person(11, 1), person(11, 2), person(12, 2), person(13, null)];
  const everyone = noticeEveryoneEverywhere([3, 2, 1]);
  const form = { ...EMPTY_NOTICE_FORM, title: '标题', content: '内容' };

  test('unticking one person keeps the others, also while their store is left out', () => {
    // Without 10 there remain 11 and 12. Leaving out store 2 drops 12 but keeps 11, who is also in
    // store 1. Ticking store 2 again brings back 12 and not 10, so the unticked person is
    // remembered throughout.
    const allButOne = toggleNoticePerson(everyone, people, 10);
    const withoutStore = toggleNoticeCampus(allButOne, 2);
    const picks = [
      everyone,
      allButOne,
      withoutStore,
      toggleNoticeCampus(withoutStore, 2),
      toggleNoticeEveryone(everyone, people),
    ];
    expect(picks.map((pick) => noticeRecipientIds(pick, people))).toEqual([
      [10, 11, 12],
      [11, 12],
      [11],
      [11, 12],
      [],
    ]);
    expect([everyone, allButOne].map((pick) => noticeEveryonePicked(pick, people))).toEqual([true, false]);
  });

  test('the body names the stores that hold a recipient, or all staff and nothing else', () => {
    const sent = (more: object) =>
      asSent(noticeBody({ ...form, ...everyone, ...more }, { stores, people, allStaffCount: 5 }));
    const text = { category: 'business', title: '标题', content: '内容' };
    // Store 3 is picked but holds no recipient, so it is not named.
    expect(sent({})).toEqual({ ...text, stadiumIds: [1, 2], staffIds: [10, 11, 12] });
    // The picks are still in the form, yet neither list of ids is sent with `allStaff`.
    expect(sent({ allStaff: true, mustConfirm: true })).toEqual({
      ...text,
      allStaff: true,
      mustConfirm: true,
    });
  });

  // Picked people are limited to 2000. All staff have no such limit at 5000, but there must be
  // somebody.
  test.each([
    [2000, false, true],
    [2001, false, false],
    [5000, true, true],
    [0, true, false],
  ])('%d people, all staff %s: ready %s', (count, allStaff, ready) => {
    // Ids start at 0, and 0 is a person like the others: were it dropped, 2001 people would give
    // 2000 recipients and pass.
    const crowd = Array.from({ length: count }, (_, id) => person(id, 1));
    expect(
      noticeReach({ ...form, ...everyone, allStaff }, { stores, people: crowd, allStaffCount: count }).ready,
    ).toBe(ready);
  });

  test("a second draft starts from the writer's points until they change the AI's text", () => {
    const last = { points: '要点', text: '全文' };
    // White space around the text is no change, so the points come back. An added full stop is
    // one, and then the trimmed text itself is the starting point.
    expect([' 全文\n', '全文。 '].map((content) => noticeDraftPoints(content, last))).toEqual([
      '要点',
      '全文。',
    ]);
  });
});
