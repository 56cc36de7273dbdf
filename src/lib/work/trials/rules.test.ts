/*
 * Checks the trial rules as plain functions, without rendering or network calls: booking, editing,
 * list queries, times, logs and payment codes. Most cases are tables whose rows hold the input and
 * the expected result. Records are built with `parseTrial` from a few raw fields, so these tests
 * also lean on its defaults. Several rows break two rules at once in order to pin which message
 * comes first.
 */
import type { MaybeAccess } from '@/lib/work/core/permissions';

import { trialImageName } from './attachments';
import {
  defaultSettleMode,
  lessonCoachOptions,
  trialBookDefaults,
  trialSettlement,
  trialVoucherUnavailable,
  validateTrialBook,
  type TrialBookForm,
} from './bookRules';
import { trialEditDraft, trialEditPatch, trialEditPlan } from './editForm';
import { trialBookDoneTarget } from './links';
import { firstTrialView, trialListQuery } from './listView';
import { trialDateTime, trialLogLines } from './rules';
import { parseTrial, paymentQrText } from './types';

describe('booking', () => {
  // A form that passes as it stands; each row below changes a few fields. The spaces around the
  // price show that padding is accepted, and the blank code makes the external row fail.
  const FORM: TrialBookForm = {
    memberChosen: true,
    isSecond: false,
    priceText: ' 19.9 ',
    advisorId: 1,
    mode: 'store',
    paymentTypeId: 7,
    externalCode: ' ',
  };

  // The row without an advisor also has a zero price, which pins the advisor check before the
  // amount. Likewise, zero with no payment type must complain about the amount. 12.345 has more
  // decimals than cents can hold, so it is no price.
  test.each<[Partial<TrialBookForm>, string | null]>([
    [{}, null],
    [{ priceText: '12.345', mode: 'free' }, '请输入体验价格'],
    [{ advisorId: null, priceText: '0' }, '请选择销售顾问'],
    [{ priceText: '0', paymentTypeId: null }, '门店收款要填大于 0 的体验价格'],
    [{ priceText: '0', mode: 'wechat' }, '微信扫码收款要填大于 0 的体验价格'],
    [{ isSecond: true }, '这节课还没设置单次原价，二次预约没法收款，请先到教学计划里补上价格'],
    [{ isSecond: true, priceText: '', mode: 'free' }, null],
    [{ mode: 'external' }, '请填写平台核对码'],
  ])('%j: %s', (changes, fault) => {
    // The schedule's price of 0 makes each second booking cost nothing: refused in store mode,
    // accepted as free.
    const context = { fields: { advisor: true }, advisorCount: 2, schedule: { price: 0 } };
    expect(validateTrialBook({ ...FORM, ...changes }, context)).toBe(fault);
  });

  test("only a plan's single coach is chosen ahead, and its coaches are named without the staff list", () => {
    // Three coaches but two names, so each source of a name is used once: the plan for 4, the
    // staff list for 5, and role with id for 6.
    const plan = { coachIds: [4, 5, 6], coachName: '甲、乙', experiencePrice: 1990 };
    const names = lessonCoachOptions(plan, [{ id: 5, name: '丙' }]).map(({ name }) => name);
    expect(names).toEqual(['甲', '丙', '教练 #6']);
    // The person booking, 9, is not among the advisors, so no advisor is preselected.
    const staff = { selfId: 9, advisorIds: [8] };
    expect(trialBookDefaults(plan, staff)).toMatchObject({ price: '19.9', coachId: null, advisorId: null });
    // The 0 is filtered out, which leaves 4 as the only coach.
    expect(trialBookDefaults({ ...plan, coachIds: [0, 4] }, staff).coachId).toBe(4);
  });

  // Owner 8 is a listed advisor and wins. Owner 7 is not listed and null is nobody, so both fall
  // back to 9.
  test.each([
    [8, 8],
    [7, 9],
    [null, 9],
  ])('a customer of %p is booked for %p, when advisor 9 books', (ownerId, advisorId) =>
    expect(trialBookDefaults(null, { ownerId, selfId: 9, advisorIds: [8, 9] }).advisorId).toBe(advisorId),
  );

  // The casts are enough because `canCollectTrialFee` reads only these two fields.
  const collector = { full: false, apiCodes: ['finance:access'] } as unknown as MaybeAccess;
  const coach = { full: false, apiCodes: [] } as unknown as MaybeAccess;
  // Null stands for not yet decided. With no access loaded it stays null even when WeChat is
  // ready, since the user might turn out to be a collector. The collector's row needs no WeChat
  // answer.
  test.each<[number, MaybeAccess, boolean | undefined, string | null]>([
    [0, null, undefined, 'free'],
    [9900, null, true, null],
    [9900, coach, undefined, null],
    [9900, coach, true, 'wechat'],
    [9900, coach, false, 'free'],
    [9900, collector, undefined, 'store'],
  ])('a fee of %i is not waived while it is unknown how to collect it', (fee, access, wechatReady, mode) => {
    expect(defaultSettleMode(fee, access, wechatReady)).toBe(mode);
  });

  test('a settlement carries only what belongs to its mode', () => {
    const entered = {
      paymentTypeId: 7,
      sellerId: 3,
      platform: '其他',
      code: ' A1 ',
    } as const;
    // The payment type and seller were entered too, but must not leak into a WeChat settlement.
    expect(trialSettlement('wechat', entered)).toEqual({ mode: 'wechat' });
    expect(trialSettlement('external', entered)).toMatchObject({ externalCode: 'A1', verified: true });
    // A platform with its own check leaves the voucher unverified, while "其他" counts as verified
    // by hand.
    expect(trialSettlement('external', { ...entered, platform: '美团' }).verified).toBe(false);
  });

  // Dianping is refused through the Meituan flag. An `error` does not matter for "其他", which needs
  // no store setup.
  test.each([
    ['抖音', {}, /^null$/],
    ['大众点评', {}, /尚未开通美团/],
    ['抖音', { stadiumId: 2 }, /正在检查/],
    ['抖音', { error: true }, /加载失败/],
    ['其他', { error: true }, /^null$/],
  ] as const)('vouchers of %s with %j', (platform, changes, answer) => {
    const readiness = { stadiumId: 1, douyinReady: true, meituanReady: false, error: false, ...changes };
    // `String` turns null into "null", so that one regular expression check serves both outcomes.
    expect(String(trialVoucherUnavailable(platform, 1, readiness))).toMatch(answer);
  });

  test("it goes back only to its own plan's detail", () => {
    // The route id is text and the plan id the number 7, so this also pins the comparison across
    // types.
    const from = (id: string) =>
      trialBookDoneTarget({ name: 'store/schedule/[id]', params: { id } }, 'hq', 7);
    expect([from('7'), from('8')]).toEqual(['back', { replace: '/work/store/schedule/7' }]);
  });

  test('a picture is judged by its type and size', () => {
    // 5,242,880 bytes is exactly 5 × 1024 × 1024, so the limit itself is still allowed and one
    // byte more is refused. With no MIME type, the ending of the address decides, in lower case.
    const picture = { uri: 'a.PNG', mimeType: null, fileSize: 5_242_880 };
    expect(trialImageName(picture)).toBe('trial.png');
    expect(() => trialImageName({ ...picture, fileSize: 5_242_881 })).toThrow('不能超过 5MB');
    // A declared type outweighs the file's ending: the address still says PNG, yet the GIF is
    // refused.
    expect(() => trialImageName({ ...picture, mimeType: 'image/gif' })).toThrow('请选择 JPEG');
  });
});

// The second column lists the options left enabled. A record's own status stays open, which is why
// the failed trial still allows "booked". "converted" is missing from each row because it cannot
// be set by hand. The last trial is both cancelled and converted, and only the cancellation is
// explained.
test.each([
  [{ status: 1, lifecycle: 'booked' }, 'booked completed failed canceled', ''],
  [
    { status: 2, lifecycle: 'completed' },
    'completed failed',
    '不可以直接将状态修改为预约；不可以直接将状态修改为取消',
  ],
  [{ status: 1, lifecycle: 'failed' }, 'booked failed', '体验失败的记录状态不能再改'],
  [{ status: 2, lifecycle: 'converted', isConverted: true }, 'completed', '已成单的体验状态不能再改'],
  [
    { status: 3, lifecycle: 'canceled', isConverted: true },
    'canceled',
    '已取消的体验不能恢复，需要的话请重新预约',
  ],
])('%j may be set to %s', (raw, open, reasons) => {
  const plan = trialEditPlan('store', parseTrial(raw));
  const keys = plan.statusOptions.flatMap(({ key, disabled }) => (disabled ? [] : key));
  expect([keys.join(' '), plan.reasons]).toEqual([open, reasons]);
});

// A trial that has already failed sends no second mark, and a cleared coach is not sent at all.
test.each([
  ['booked', { status: 'failed' }, { markFailed: true }],
  ['failed', { status: 'failed' }, {}],
  ['booked', { status: 2, coachId: null }, { status: 2 }],
  ['booked', { coachId: 5, advisorId: 6 }, { coachId: 5, coachName: '乙', advisorId: 6 }],
] as const)('editing a %s trial by %j sends %j', (lifecycle, changes, sent) => {
  const trial = parseTrial({ status: 1, lifecycle, coachId: 4, remark: ' 注 ' });
  // The coach's name is passed in each case but may appear only where the coach changes from 4 to
  // 5. The remark is trimmed and always present.
  expect(trialEditPatch(trial, { ...trialEditDraft(trial), ...changes }, '乙')).toEqual({
    remark: '注',
    ...sent,
  });
});

test('a list sends only the filters that its portal and mode show', () => {
  // The `scheduleId` leaves the range null, so the expected queries hold no dates. The states are
  // given in reverse to show that the option order wins.
  const view = {
    ...firstTrialView({ scheduleId: '3' }, new Date()),
    states: ['canceled', 'booked'],
    payStates: ['paid'],
    coachIds: [1],
    advisorIds: [2, 3],
  };
  const lifecycle = 'booked,canceled';
  // `toEqual` ignores undefined properties, so filters left undefined need no mention. The coach
  // portal drops the coach filter, and coach mode drops pay state and sort.
  expect(trialListQuery(view, 'coach', 'coach')).toEqual({ lifecycle, advisorIds: '2,3' });
  // The sales portal drops the advisor filter instead, and the single coach goes out as `coachId`.
  expect(trialListQuery(view, 'sales', 'sales')).toEqual({
    lifecycle,
    payState: 'paid',
    coachId: 1,
    sort: 'time',
  });
});

// Minutes count from midnight: 540 is 09:00 and 600 is 10:00. A start of 0 is a real time, not a
// missing one, and a missing end shows the start alone. Text that is no date is passed on whole as
// the date.
test.each([
  [{ scheduleDate: '2024-05-01T00:00:00Z', startMin: 0, endMin: 600 }, '2024-05-01', '00:00-10:00'],
  [{ scheduleDate: '2024-05-01', startMin: 540 }, '2024-05-01', '09:00'],
  [{ appointAt: ' 2024-05-01T14:30' }, '2024-05-01', '14:30'],
  [{ appointAt: '周末上午' }, '周末上午', ''],
])('the time of %j', (raw, date, time) => expect(trialDateTime(parseTrial(raw))).toEqual({ date, time }));

test('a log gains the lines that no entry tells of, in the order of time', () => {
  const keysWith = (entry: object) => {
    // The entry's time is later than both the creation and the completion, so any added lines must
    // sort before it.
    const logs = [{ id: 9, createdAt: '2024-05-01 12:00', ...entry }];
    const trial = parseTrial({ createdAt: '2024-05-01 09:00', completedAt: '2024-05-01 11:00', logs });
    return trialLogLines(trial.logs, trial).map(({ key }) => key);
  };
  expect(keysWith({})).toEqual(['created', 'completed', '9']);
  // This one entry accounts for both events, by its action and by its summary, so neither line is
  // added.
  expect(keysWith({ action: 'trial.book', summary: '已预约 → 体验完成' })).toEqual(['9']);
});

// The first row pins precedence and trimming: the nested code wins over the outer 'b'. A number is
// not accepted as a code, and a null payment gives empty text instead of throwing.
test.each([
  [{ prepay: { clientParams: { code_url: ' a ' } }, codeUrl: 'b' }, 'a'],
  [{ providerPrepayPayload: { codeUrl: 'a' } }, 'a'],
  [{ codeUrl: 'a' }, 'a'],
  [{ code_url: 7 }, ''],
  [null, ''],
])('the code of the payment %j', (payment, code) => expect(paymentQrText(payment)).toBe(code));
