/*
 * Checks the card texts, filters and operation forms against small raw records. The records pass
 * through the real parsers, so a change in parsing can break these cases as well. Two cards are
 * shared: `lessons` counts units and `stored` holds money in cents. Form fields are typed as
 * strings in yuan, while the expected results are in cents.
 */
import { cardFigures, cardStatusPill, cardValidityRangeText, consumeTexts, purchaseTexts } from './cardTexts';
import { cardFilterCount, cardFiltersInitial, cardListQuery, type CardFilters } from './filters';
import {
  levelingArgs,
  limitArgs,
  refundWorthCheck,
  statFieldsForPortal,
  statisticsArgs,
  statisticsInitial,
  stopCardPayload,
} from './operationForms';
import {
  transferArgs,
  transferDefaultWorth,
  transferInitial,
  transferOriginalAmount,
  transferRecalc,
} from './transferForm';
import { parseCardItem, parseConsumeLog, parseMemberCard as card } from './types';

/**
 * A quarter is left, 2.5 of 10. No sales amount is given, which makes it a gift below, and advisor
 * 3 is the value that the statistics case changes.
 */
const lessons = card({ itemType: 1, category: 1, worth: 10, surplusWorth: 2.5, advisorId: 3, isNew: 1 });
/**
 * ¥200 are left of ¥500, but they are valued at ¥150, so each yuan moved out is worth 0.75. The
 * transfer cases rest on that ratio.
 */
const stored = card({ memberId: 8, itemType: 2, worth: 50_000, surplusWorth: 20_000, surplusAmount: 15_000 });

// The effective surplus goes before the stored one: 12345 is shown, not 20000. The last two rows
// cover a card with more left than bought and one that never held anything.
it.each([
  [lessons, { total: '10 课时', used: '7.5 课时', remaining: '2.5 课时', share: 0.25 }],
  [
    { ...stored, effectiveSurplusWorth: 12_345 },
    { remaining: '¥123.45', remainingLabel: '余额' },
  ],
  [
    { ...stored, effectiveSurplusWorth: 12_345, awaitedWorth: 7655 },
    { used: '¥300.00', remaining: '¥123.45' },
  ],
  [card({ itemType: 3, worth: 30, surplusWorth: 45 }), { used: '0 天', share: 1 }],
  [card({ category: 3 }), { total: '0 次', share: null }],
])('a card is counted in its own unit: %#', (one, figures) =>
  expect(cardFigures(one)).toMatchObject(figures),
);

// Status 7 is unknown and gives no pill, hence the optional chaining.
it.each([
  [{ status: 1, orderStatus: 1 }, '待支付'],
  [{ status: 1, orderStatus: 2, paymentReviewStatus: 1 }, '待财务核验'],
  [{ status: 1, orderStatus: 2, paymentReviewStatus: 2 }, '待生效'],
  [{ status: 7 }, undefined],
])('the pill of %j', (fields, text) => expect(cardStatusPill(card(fields))?.text).toBe(text));

it('words validity, gifts and uses', () => {
  expect(cardValidityRangeText(card({ openAt: '2026-01-02 12:00:00' }))).toBe('2026-01-02 起长期有效');
  expect(cardValidityRangeText(card({ openMethod: 2, validDays: 30 }))).toBe('首用后 30 天有效');
  expect(cardValidityRangeText(card({ openMethod: 3, validDays: 180 }))).toBe('开卡后计算');
  expect(purchaseTexts(lessons).amount).toBe('赠 10 课时');
  expect(purchaseTexts(card({ status: 1, orderStatus: 1 })).pill?.text).toBe('待支付');
  const taken = (fields: object) =>
    consumeTexts(parseConsumeLog({ itemType: 2, worth: 1500, ...fields }), new Date()).quantity;
  // The effective status 3 has to win over the order's 2, which alone would read as paid.
  const cancelled = { effectiveStatus: 3, orderStatus: 2 };
  expect([{}, { migrationReadOnly: true }, cancelled, { itemType: 3, worth: 0 }].map(taken)).toEqual([
    '-1,500.00 元',
    '-15.00 元',
    '已取消',
    '有效期内使用',
  ]);
});

describe('a transfer', () => {
  // The lowest price is 150 cents a lesson, the usual one 1000 / 10 = 100.
  const target = parseCardItem({ id: 4, itemType: 1, faceWorth: 10, salesPrice: 1000, unitPrice: 150 });
  // Worth is money here, so the lowest price of 90 means 0.90 yuan paid for each yuan received.
  const ofYuan = parseCardItem({ id: 5, itemType: 2, faceWorth: 100_000, salesPrice: 90_000, unitPrice: 90 });
  // Moving ¥100 out at 0.75 gives ¥75, and 50 lessons for it cost exactly the lowest price of
  // ¥1.50.
  const filled = {
    ...transferInitial(),
    target,
    originalWorth: '100',
    targetWorth: '50',
    targetAmount: '75',
    expiredAt: '2026-12-31',
  };

  it('loses no cent and no unit to rounding', () => {
    // In floating point 0.57 * 100 falls just short of 57, so cutting off the decimals would lose
    // a cent.
    expect(transferOriginalAmount(card({ surplusWorth: 100, surplusAmount: 100 }), 57)).toBe(57);
    expect(transferOriginalAmount(card({ surplusWorth: 1, surplusAmount: 100 }), 0.57)).toBe(57);
    expect(transferDefaultWorth(500, parseCardItem({ faceWorth: 15, salesPrice: 500 }))).toBe(15);
  });

  it('suggests what the worth buys, and clears more than the card holds', () => {
    // ¥75 at the usual ¥1 a lesson suggests 75 lessons in place of the 50 typed.
    expect(transferRecalc(filled, stored).form).toMatchObject({ targetAmount: '75', targetWorth: '75' });
    expect(transferRecalc({ ...filled, originalWorth: '250' }, stored)).toMatchObject({
      cleared: true,
      form: { originalWorth: '' },
    });
  });

  // For ¥75, 60 lessons come to ¥1.25 each, below ¥1.50. With the money card 84 gives about 0.893
  // and fails, 83 gives 0.904 and passes, and 0.99 for 1.1 is exactly 0.90. Handing over ¥70 of
  // the ¥75 leaves a fee of 500 cents.
  it.each([
    [{ originalWorth: '200.01' }, { message: '转出金额不能超过卡内剩余金额' }],
    [{ isMy: 2 }, { message: '请选择会员' }],
    [{ targetAmount: '75.01' }, { message: '转入价值不能超过转出价值' }],
    [{ targetWorth: '60' }, { message: '转入数量过多，低于该卡项允许的最低单价' }],
    [{ target: ofYuan, targetWorth: '84' }, { message: '转入金额过多，低于该卡项允许的最低单价' }],
    [{ target: ofYuan, targetWorth: '83' }, { value: { targetWorth: 8300 } }],
    [{ target: ofYuan, targetWorth: '1.1', targetAmount: '0.99' }, { value: { targetWorth: 110 } }],
    [
      { targetWorth: '40', targetAmount: '70' },
      { value: { toMemberId: 8, originalWorth: 10_000, handlingFee: 500 } },
    ],
  ])('with %j', (fields, result) =>
    expect(transferArgs({ ...filled, ...fields }, stored)).toMatchObject(result),
  );
});

// 1.15 * 100 is slightly under 115 in floating point, so the last row guards the rounding.
it.each([
  ['2.555', lessons, { message: '退款数量最多保留两位小数' }],
  ['2.555', stored, { message: '退款金额请填数字，最多两位小数' }],
  ['3', lessons, { state: 'exceeds', message: '退款数量不能超过卡内剩余的 2.5 课时，请重新填写。' }],
  ['1.15', stored, { state: 'ok', worth: 115 }],
])('a refund of %s', (typed, one, result) => expect(refundWorthCheck(typed, one)).toMatchObject(result));

it('the other forms send only what was asked for', () => {
  // A typed 0 is a limit and is sent, whereas a blank is left out. The stores are not sent either.
  const limits = { daily: '0', weekly: '3', monthly: ' ', stadium: [1] };
  expect(limitArgs(limits, false)).toEqual({ ok: true, value: { new: { daily: 0, weekly: 3 } } });

  const credit = { ...statisticsInitial(lessons), advisorId: 4 };
  expect(statisticsArgs(credit, lessons, statFieldsForPortal('store'))).toEqual({
    ok: true,
    value: { new: { advisorId: 4 } },
  });
  // The same change is refused with the fields of the sales portal.
  expect(statisticsArgs(credit, lessons, statFieldsForPortal('sales')).ok).toBe(false);

  const resumes = (openAt: string) =>
    stopCardPayload({ operate: 1, openMethod: 3, openAt }, '伤愈', '2026-05-02').ok;
  // Opening today is allowed; yesterday or no date is not.
  expect(['2026-05-01', '2026-05-02', ''].map(resumes)).toEqual([false, true, false]);

  expect(levelingArgs({ surplusAmount: '1', worth: '2', surplusWorth: '3' }, lessons).ok).toBe(false);
});

// The untouched filters count as 0 although they send statuses. Both pending choices share status
// 1 and count once. For an advisor the keyword, the advisor and the expiry date are dropped, and a
// lone start date also serves as the end.
it.each<[Partial<CardFilters>, object, number]>([
  [{}, { status: '1,2,3,4,5,6,-2' }, 0],
  [{ statuses: ['unpaid', 'review'] }, { status: '1', pendingStates: 'unpaid,review' }, 1],
  [{ statuses: [], memberId: 5, keyword: '林', advisorId: 3 }, { memberId: 5 }, 0],
  [
    { statuses: [], buyStart: '2026-05-01', expireEnd: '2026-06-01' },
    { dateStart: '2026-05-01', dateEnd: '2026-05-01' },
    1,
  ],
])('an advisor filters cards by %j', (fields, query, count) => {
  const filters = { ...cardFiltersInitial(), ...fields };
  expect([cardListQuery(filters, 'sales'), cardFilterCount(filters, 'sales')]).toEqual([query, count]);
});
