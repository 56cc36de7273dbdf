/*
 * Checks the pure logic behind the advisor's home: target progress, report figures, detail rows,
 * the menu, today's sales, row targets with their invitations, and contracts to sign. Most inputs
 * pass through the real parsers first, so the tests cover reply and rule together, including how
 * missing fields are read. Expected texts are written out in full, so a change of wording fails
 * here as well.
 */
import { visibleMenu } from '@/lib/work/core/menu';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { parseContract } from '@/lib/work/esign/types';
import { parseSalesToday } from '@/lib/work/home/today';
import { symbolFirst } from '@/lib/work/kit/money';
import { parseAccess } from '@/lib/workSession/types';

import { contractToSign } from './contract';
import { advisorGroups } from './menu';
import {
  businessAmount,
  detailTexts,
  retailOf,
  signedYuanText,
  storeBusinesses,
  storeFacts,
  targetProgress,
} from './results';
import { rowInviteContent, rowTarget, salesByKind } from './sections';
import { parseAdvisorDetailRow, parseAdvisorReport } from './types';

/**
 * Wraps loose rows in a reply with one section keyed `sales`, the key that salesByKind looks for.
 */
const sectionsOf = (...rows: object[]) => parseSalesToday({ sections: [{ key: 'sales', rows }] }).sections;
/**
 * The section key is lost here, which does no harm: rowTarget and rowInviteContent take the key as
 * an argument of their own. One row goes in, so the first one exists.
 */
const rowOf = (row: object) => sectionsOf(row).flatMap(({ rows }) => rows)[0]!;

// The columns are target and completed cents, then the badge, rate text, bar percent and
// remainder. The second case is the subtle one: 9996 of 10000 is 99.96%, which rounds to 100% in
// the text, yet the badge stays 进行中 because 4 cents are still lacking.
test.each([
  [100_000, 87_500, '进行中', '87.5%', 87.5, '还差 ¥125.00'],
  [10_000, 9996, '进行中', '100%', 99.96, '还差 ¥0.04'],
  [10_000, 10_000, '已达成', '100%', 100, '超额 ¥0.00'],
  [10_000, 12_000, '已达成', '120%', 100, '超额 ¥20.00'],
  [10_000, -500, '进行中', '0%', 0, '还差 ¥105.00'],
  [0, 500, '零目标', '—', 0, '不计算完成率'],
  [0, null, '待更新', '—', 0, ''],
])(
  'a target of %d with %s done is %s',
  (targetAmount, completedAmount, badge, rateText, percent, remainder) => {
    expect(targetProgress({ id: 1, stadiumName: '', targetAmount, completedAmount })).toMatchObject({
      badge,
      rateText,
      percent,
      remainder,
    });
  },
);

test('a report falls back on older names, and takes the businesses from one object only', () => {
  // The keys space and tournament are left out on purpose and count as 0, so retail is 100 + 200 =
  // 300.
  const businessSales = { card: 500, schedule: 100, play: 200 };
  const older = parseAdvisorReport({ cardSales: -1500, grossSales: 2, refundAmount: 3, businessSales });
  expect(older).toMatchObject({ netSales: -1500, salesAmount: 2, totalRefundAmount: 3 });
  expect([retailOf(older.businessSales), retailOf(null), businessAmount(older, 'play')]).toEqual([
    300,
    null,
    200,
  ]);
  // An empty businessNetSales is still present, so it is the one object read: play gives 0 and not
  // the 200 of businessSales.
  expect(businessAmount(parseAdvisorReport({ businessSales, businessNetSales: {} }), 'play')).toBe(0);
  expect([storeFacts(older.businessSales), storeBusinesses(older.businessSales), storeFacts(null)]).toEqual([
    ['会员 5.00', '零售 3.00'],
    ['会员 ¥5.00', '课程 ¥1.00', '约球 ¥2.00'],
    ['本期无业绩'],
  ]);
  // symbolFirst puts the minus after the currency sign, signedYuanText before it.
  expect([symbolFirst(-1500), signedYuanText(-1500, '+'), signedYuanText(1500, '+')]).toEqual([
    '¥-15.00',
    '-¥15.00',
    '+¥15.00',
  ]);
});

// A channel without a label shows its raw key. The last column tells whether the phone is repeated
// in `meta`, which happens only when a name has already taken its place in `who`.
test.each([
  [{ memberName: '林', memberPhone: '138', shared: true, channel: 'moments' }, '林', '分享·朋友圈', true],
  [{ memberPhone: '138', shared: true, channel: 'sms' }, '138', '分享·sms', false],
  [{ shared: true }, '未登记会员', '分享成交', false],
])('a detail row of %j', (raw, who, share, repeatsPhone) => {
  const texts = detailTexts(parseAdvisorDetailRow(raw));
  expect([texts.who, texts.share, texts.meta.includes('138')]).toEqual([who, share, repeatsPhone]);
});

test.each([
  [['overdue', 'today', 'today'], '待跟进（逾期）', 1],
  [['today', 'today'], '待跟进', 2],
])('leads due as %j make the entry %s', (types, label, badge) => {
  const due = types.map((todoType) => ({ todoType }));
  const leads = advisorGroups(null, due).find(({ title }) => title === '客资与跟进');
  // The first two items show both the badge and the position: the follow-up entry stands directly
  // before `mine`.
  expect(leads?.items.slice(0, 2)).toMatchObject([{ label, badge }, { key: 'mine' }]);
});

test('the home shows all functions of the advisor but three, and no leads due without leads', () => {
  const keysOf = (access: MaybeAccess) =>
    advisorGroups(access, []).flatMap(({ items }) => items.map(({ key }) => key));
  const menu = visibleMenu('advisor', null).map(({ key }) => key);
  expect(new Set([...keysOf(null), 'referrals', 'support'])).toEqual(new Set(['todo', ...menu]));
  expect(keysOf(parseAccess({ permissionMode: 'configured' }))).toEqual(['salary', 'approvals']);
});

test("today's sales are split only once a row has a kind", () => {
  // A lone row without a kind gives no split at all, rather than five zeros.
  expect(salesByKind(sectionsOf({ amount: 5 }))).toEqual([]);
  const rows = [
    { amount: 5 },
    { saleKind: 'renewal', amount: 7 },
    { saleKind: 'renewal' },
    { saleKind: 'refund', amount: -2 },
  ];
  // The results follow the fixed order of SALE_KINDS. The renewals are 7 plus a row without an
  // amount, which adds 0; the row of 5 has no kind and appears in no sum.
  expect(salesByKind(sectionsOf(...rows)).map(({ cents }) => cents)).toEqual([0, 7, 0, 0, -2]);
});

test('a row is forwarded with its token and visited without', () => {
  const shareUrl = 'https://x.test/p?invite_token=abc&b=2';
  const row = rowOf({
    id: 7,
    title: '入门班',
    detail: '10:00-11:30 · 余 2 位',
    stadiumId: 3,
    count: 2,
    shareUrl,
  });
  expect(rowTarget('plays', row)).toEqual({ kind: 'page', url: 'https://x.test/p?b=2' });
  // The invitation keeps the token that rowTarget removes. Its time is the part of `detail` before
  // the separator, and the vacancy comes from `count`.
  expect(rowInviteContent('courses', row, '2024-05-03')).toMatchObject({
    url: shareUrl,
    text: '5月3日 周五 10:00-11:30，入门班还有空余学位，欢迎联系我预约上课（名额以报名时为准）。',
    target: { type: 'course', id: 7, stadiumId: 3 },
    facts: { when: '2024-05-03 10:00-11:30', vacancy: 2 },
  });
  // Without a stadium there is no target to record, but the invitation itself is still made.
  expect(rowInviteContent('spaces', { ...row, stadiumId: null }, '')).toMatchObject({
    target: undefined,
    facts: { kind: 'venue' },
  });
});

test.each([
  [
    { status: 1, publicToken: 't', needLoginSnapshot: 1 },
    { signPath: '/esign/sign/t', requiresLogin: true },
  ],
  [{ status: 1 }, { signPath: '', requiresLogin: false }],
  [{ status: 1, customerSignedAt: '2024-05-03T10:00:00+08:00' }, null],
  [{ status: 2 }, null],
])('the contract %j is offered for signing as %j', (raw, offered) => {
  // For a null expectation `&&` passes null on, so the result must be exactly null; otherwise only
  // the listed fields are compared.
  expect(contractToSign(parseContract(raw))).toEqual(offered && expect.objectContaining(offered));
});
