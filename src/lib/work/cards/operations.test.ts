/*
 * Pins down the rules for changing, transferring, refunding and offering cards. Records are built
 * from sparse raw data through the parsers, so a case names just the fields that matter to it.
 * Where a rule depends on today, the day is passed in, which keeps the results the same whenever
 * the tests run. The card `uses` is shared, and cases that need another one spread it into a copy.
 */
import { cardActions, recordLinks } from './detail';
import { appliesToStadium, cardPackageOptions, cardTypesInSelection, stadiumCardProjectIds } from './offer';
import {
  extendedExpiry,
  paidExtensionArgs,
  remarkWithNote,
  stopCardInitial,
  stopCardPayload,
} from './operationForms';
import { NO_BANK_INFO, refundArgs, type RefundForm } from './refundForm';
import { targetChoices } from './targetChoice';
import {
  checkedTarget,
  settledTransfer,
  transferFigures,
  transferInitial,
  typedTransfer,
} from './transferForm';
import {
  parseCardDetail,
  parseCardItem,
  parseCardPackage,
  parseConsumeLog,
  parseMemberCard,
  parseRefundQuote,
} from './types';
import { filterUsageLogs, usageFiltersInitial, usageTakenText, usageWhenText } from './usage';

/**
 * Ten uses left for 100,000 cents make each worth 100.00 yuan; the transfer figures below rest on
 * that.
 */
const uses = parseMemberCard({ itemType: 1, category: 2, surplusWorth: 10, surplusAmount: 100_000 });

test.each([
  ['2024-12-31T23:59:59', '2025-01-30'],
  ['2024-05-01', '2024-07-01'],
  ['', '2024-07-01'],
])('30 days more for a card that ends %j', (expireAt, day) => {
  // Months count from 0, so today is 2024-06-01. The past end and the missing one both reach
  // 2024-07-01 from there.
  expect(extendedExpiry({ ...uses, expireAt }, 30, new Date(2024, 5, 1))).toBe(day);
});

// The worth of '9' must vanish from the free extension, and 12.5 yuan must come out as 1250 cents.
test.each([
  [{ days: '007', paidType: 1, worth: '9' }, { value: { extensionDays: 7, paidType: 1 } }],
  [
    { days: '30', paidType: 2, worth: '12.5' },
    { value: { extensionDays: 30, paidType: 2, paidWorth: 1250 } },
  ],
  [{ days: '30.5', paidType: 1, worth: '' }, { message: '请填写延期天数' }],
  [{ days: '30', paidType: 2, worth: '12.345' }, { message: '请填写要扣的储值量（元）' }],
])('a paid extension of %j', (form, outcome) => {
  expect(paidExtensionArgs(form, { ...uses, itemType: 2 })).toEqual({ ok: 'value' in outcome, ...outcome });
});

test('a long remark is cut so that the note of the fee fits', () => {
  // The note has 12 characters, which leaves 255 - 12 = 243 for the remark.
  expect(remarkWithNote('长'.repeat(255), '；转卡手续费50.00元')).toMatch(/^长{243}；转卡手续费50\.00元$/);
});

// Today is 2024-06-01 in each case. A card without an opening day and one that opens in July both
// start with no switch chosen, so the form is refused until staff choose.
test.each([
  ['in use', { status: 2, openAt: '2024-05-01' }, { value: { operate: 2, remark: '出国' } }],
  ['stopped', { status: 4, openAt: '2024-05-01', openMethod: 1 }, { value: { operate: 1, openMethod: 1 } }],
  ['never opened', { status: 2, openMethod: 2 }, { message: '请选择是否启用' }],
  ['to open later', { status: 2, openAt: '2024-07-01', openMethod: 3 }, { message: '请选择是否启用' }],
])('the switch of a card %s, where nothing else is chosen', (_, card, outcome) => {
  const form = stopCardInitial(parseMemberCard(card), '2024-06-01');
  expect(stopCardPayload(form, '出国', '2024-06-01')).toMatchObject(outcome);
});

// Each row drops the stronger match to show the next one. The name picks item 4 although its size
// differs; without a known name the size 5000 picks item 3; with neither, the first item of the
// same kind is taken, then the first of the same category, and at last the first item of all.
test.each([
  ['name', { category: 2, itemType: 2, name: '订场卡', worth: 5000 }, 4],
  ['size', { category: 2, itemType: 2, name: '亲子卡', worth: 5000 }, 3],
  ['kind', { category: 2, itemType: 2, worth: 1 }, 3],
  ['category', { category: 2, itemType: 3 }, 2],
  ['nothing, as it has no tab', { category: 9, itemType: 1, worth: 10 }, 1],
])('a card is transferred to what it was by its %s', (_, card, id) => {
  const items = [
    { id: 1, category: 1, itemType: 1, faceWorth: 10 },
    { id: 2, category: 2, itemType: 1, faceWorth: 10 },
    { id: 3, category: 2, itemType: 2, faceWorth: 5000 },
    { id: 4, category: 2, itemType: 2, faceWorth: 9000, packageId: 12, name: '订场卡' },
    { id: 5, category: 9, itemType: 1, faceWorth: 10 },
  ].map((item) => parseCardItem({ ...item, status: 1 }));
  // Nothing is tapped, so the choice comes from the card alone.
  const tapped = { category: null, packageId: null };
  const { chosen } = targetChoices({ items, packages: [] }, null, parseMemberCard(card), tapped, null);
  expect(chosen?.id).toBe(id);
});

test('a transfer follows what is typed, and warns only when a field is left', () => {
  const target = parseCardItem({ itemType: 1, guidePrice: 12_000, faceWorth: 10, unitPrice: 1500 });
  // Four of ten uses are worth 400 yuan. The target costs 12,000 cents for 10, or 1200 each, and
  // 40,000 / 1200 is cut to 33.
  const four = typedTransfer({ form: { ...transferInitial(), target }, warning: '' }, '4', uses);
  expect(four.form).toMatchObject({ targetAmount: '400', targetWorth: '33' });
  // Paying 350 into the target out of a value of 400 leaves 50 yuan, or 5000 cents, as the fee.
  expect(transferFigures({ ...four.form, targetAmount: '350' }, uses)).toEqual({ value: 40_000, fee: 5000 });
  // At the unit price of 1500 cents, 33 uses would come to 495.00 yuan. The check clears the field
  // and names the 400.00 in its warning.
  expect(checkedTarget(four)).toMatchObject({
    form: { targetWorth: '' },
    warning: expect.stringContaining('¥400.00'),
  });

  // Eleven is more than the card holds, but the text stays and no warning shows while it is being
  // typed. Only settling the field clears it.
  const eleven = typedTransfer(four, '11', uses);
  expect(eleven).toMatchObject({ form: { originalWorth: '11' }, warning: '' });
  const emptied = settledTransfer(eleven, uses);
  expect(emptied).toMatchObject({
    form: { originalWorth: '', targetAmount: '' },
    warning: '转出数量不能超过卡内剩余的 10 次，请重新填写。',
  });
  // Settling twice must change nothing, so that leaving the emptied field again keeps the warning.
  expect(settledTransfer(emptied, uses)).toEqual(emptied);
});

describe('a refund', () => {
  // In cents: the part handed back is worth 100 yuan, the rule grants 80, and a special refund may
  // reach 150.
  const quote = parseRefundQuote({
    originalAmount: 10_000,
    ruleRefundAmount: 8000,
    specialRefundCap: 15_000,
  });
  // Passes every check as it stands, since 80 yuan is just what the rule grants; each case then
  // breaks it with its own changes.
  const form: RefundForm = {
    amount: '80',
    kind: 'actual',
    path: 'original',
    bankInfo: NO_BANK_INFO,
    remark: '搬家',
  };
  // The worth is given as already checked, so these cases exercise only the later steps of
  // refundArgs.
  const checked = (changes: Partial<RefundForm>) =>
    refundArgs({ state: 'ok', worth: 1 }, { ...form, ...changes }, quote);

  // The amount of 80.01 is one cent above the rule, and it is held back because the remark has
  // only two characters where four are needed.
  test.each<[Partial<RefundForm>, string]>([
    [{ remark: ' ' }, '请输入备注'],
    [{ amount: '100.01' }, '实际退款不能超过退款价值'],
    [{ amount: 'abc' }, '请填写实际退款'],
    [{ amount: '' }, '请填写实际退款'],
    [{ amount: '151', kind: 'special' }, '特殊退费不能超过这张卡实际收款中还没退的部分（¥150.00）'],
    [{ amount: '80.01' }, '高于规则退款额'],
    [{ path: 'bank' }, '请填写收款人姓名、联系电话、开户行、支行和银行卡号'],
  ])('with %j is held back', (changes, title) => {
    // A fault may carry a second text, so only its title is looked for.
    expect(checked(changes)).toEqual({ fault: expect.arrayContaining([title]) });
  });

  test('sends a path only when the member is paid, and a payee only for money', () => {
    // A transfer pays no member, so the bank path drops out and the blank bank fields do no harm.
    // A refund of 0 keeps its path but needs no payee.
    expect(checked({ kind: 'transfer_stadium', path: 'bank' })).not.toHaveProperty('args.refundPath');
    expect(checked({ amount: '0', path: 'bank' })).toHaveProperty('args.refundPath', 'bank');
    expect(checked({ amount: '0', path: 'bank' })).not.toHaveProperty('args.bankInfo');
  });
});

test('a store offers by its list before its region, and names its project before a dot', () => {
  const store = { id: 7, regionId: 2 };
  // The first list lacks store 7. A list of [0] counts as no list, so region 2 decides and fits,
  // while region 4 in the last case does not.
  expect([
    appliesToStadium([3], 2, store),
    appliesToStadium([0], 2, store),
    appliesToStadium([], 4, store),
  ]).toEqual([false, true, false]);
  const projects = [{ id: 4, name: '东区' }];
  // The name must stand before the dot: without a dot, or with nothing in front of it, no project
  // is found.
  expect(['东区•网球中心', '东区', '•东区'].map((name) => stadiumCardProjectIds({ name }, projects))).toEqual(
    [[4], null, null],
  );
});

test('items without a package stand in one of their own', () => {
  const packages = [parseCardPackage({ id: 12, name: '季卡', projectTypeId: 1 })];
  const items = [
    { id: 1, status: 2, category: 1 },
    { id: 2, status: 1, category: 9 },
    { id: 3, status: 1, category: 2, packageId: 12 },
    { id: 4, status: 3, category: 2, projectTypeId: 1 },
  ].map(parseCardItem);
  // Item 4 has project 1 and no package, which brings in the extra package; items 1 and 2 have no
  // package either, but not that project.
  expect(cardPackageOptions(packages, items, 1, 2).map(({ name }) => name)).toEqual(['季卡', '其他卡项']);
  expect(cardTypesInSelection(items, true, 0, 1)).toMatchObject([{ id: 4 }]);
  const tapped = { category: null, packageId: 0 };
  // The packages are empty here, yet item 3 still yields a chip worded from its package id, 12.
  // Items 1 and 2 add no tab of their own.
  expect(targetChoices({ items, packages: [] }, null, uses, tapped, null)).toMatchObject({
    tabs: [{ label: '场地卡' }],
    chips: [{ name: '卡类型 12' }, { name: '其他卡项' }],
    tiles: [{ id: 4 }],
  });
});

// The used-up amount card in the sales row can still be topped up but not refunded. In the last
// row the order has status 1, and finishing the signing is all that is offered.
test.each([
  ['store', { status: 2, itemType: 2, category: 2 }, 2, '申请退卡 卡异动申请 充值', '场地记录 操作记录'],
  ['sales', { status: 3, itemType: 2, category: 1 }, 2, '卡异动申请 充值', '操作记录'],
  ['coach', { status: 4, category: 3 }, 2, '申请退卡 查看会员', ''],
  ['store', { status: 1, category: 1 }, 1, '继续签约 / 完成办卡', ''],
] as const)('in the %s portal a card %j offers', (portal, card, status, actions, links) => {
  const detail = parseCardDetail({ card, member: { id: 1 }, order: { status } });
  expect(
    cardActions(detail, portal, portal !== 'coach')
      .map(({ title }) => title)
      .join(' '),
  ).toBe(actions);
  expect(
    recordLinks(detail.card, portal)
      .map(({ label }) => label)
      .join(' '),
  ).toBe(links);
});

test('uses are worded in their unit, and filtered by status, course and the day of use', () => {
  // Minutes are counted from midnight: 540 is 09:00 and 630 is 10:30.
  const booking = { date: '2023-03-08', startMin: 540, endMin: 630, courseId: 5 };
  const lesson = parseConsumeLog({ orderStatus: 2, itemType: 1, category: 1, worth: 1.5, booking });
  // The two statuses differ on purpose: the order status is the same as the lesson's, so only
  // effectiveStatus can keep this use out of the usual filter.
  const court = parseConsumeLog({
    orderStatus: 2,
    effectiveStatus: 4,
    itemType: 2,
    worth: 1250,
    reserveDate: '2023-03-09',
  });
  expect([lesson, court].map(usageTakenText)).toEqual(['-1.5 课时', '-12.50 元']);
  expect(usageWhenText(lesson, new Date(2024, 0))).toBe('2023年3月8日 周三 09:00-10:30');

  const passing = (changes: object) =>
    filterUsageLogs([lesson, court], { ...usageFiltersInitial(), ...changes });
  // The usual statuses let only the lesson through. An empty list of statuses lifts that limit, so
  // the next two cases test the course and the day alone.
  expect(passing({})).toEqual([lesson]);
  expect(passing({ statuses: [], courseId: 5 })).toEqual([lesson]);
  // The lesson was used on the 8th and falls before the start; the court's day comes from
  // reserveDate, as it has no booking.
  expect(passing({ statuses: [], dateStart: '2023-03-09' })).toEqual([court]);
});
