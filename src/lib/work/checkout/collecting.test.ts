/*
 * Pins the rules for taking money at the desk: offers and coupons, ways to pay, receipts, voucher
 * steps, contract links and the polling of a payment. Most cases are tables of plain input and
 * expected output, with raw objects sent through the real parsers so that their defaults are
 * tested too. Only the last group depends on time passing, and it runs on fake timers.
 */
import { voucherRequired } from './channels';
import { normalVoucherCode, voucherStep } from './codes';
import { contractSignUrl, paymentContracts } from './contracts';
import {
  couponLabel,
  couponUsable,
  isOfferDirty,
  manualOfferAmount,
  offerDraftOf,
  offerError,
} from './offers';
import { mergeWayError, orderCountdownText, payWayError, type PayWay } from './rules';
import { readScreenshot } from './screenshots';
import { offlineSellerOptions } from './sellers';
import { offlineReceipt } from './paymentEntry';
import { parseOrderCoupon, parseVoucherCheckout, parseWorkOrder } from './types';
import { watchPayment } from './watchPayment';

/**
 * A fixed instant with its own offset, so the results depend on neither the clock nor the time
 * zone of the machine.
 */
const NOW = Date.parse('2026-05-01T10:00:00+08:00');

// A rate is the share that is paid, and fractions of a cent are dropped: 85 on 999 gives 999 × 15
// / 100 = 149.85, so 149 off. An empty text counts as 0 and falls below the lowest rate of 1, as
// does 0.85.
test.each([
  ['reduce', ' 12.5 ', 5000, 1250, ''],
  ['reduce', '0', 5000, 0, ''],
  ['reduce', '12.345', 5000, null, '请输入优惠金额'],
  ['reduce', '1234.56', 123456, 123456, '优惠金额要小于应收 1,234.56元'],
  ['rate', '85', 999, 149, ''],
  ['rate', '16.4', 100000, 83600, ''],
  ['rate', '80', 0, 0, ''],
  ['rate', '', 1000, null, '折扣请填 1 到 100 之间的数（按百分之几收款）'],
  ['rate', '0.85', 1000, null, '折扣请填 1 到 100 之间的数（按百分之几收款）'],
  ['rate', '100.5', 1000, null, '折扣请填 1 到 100 之间的数（按百分之几收款）'],
] as const)('%s "%s" on %i cents', (mode, typed, base, amount, error) => {
  // An amount can come together with an error: 123456 off 123456 is a valid number but leaves
  // nothing to pay. A number alone therefore does not mean that the offer may be applied.
  expect([manualOfferAmount(mode, typed, base), offerError(mode, typed, base)]).toEqual([amount, error]);
});

// Both time limits are tried at exactly `NOW`: a coupon already works at its start and no longer
// works at its expiry. An unreadable time is replaced by `NOW`, which is why "soon" passes and
// "later" does not.
test.each([
  [{}, true],
  [{ orderType: 'play' }, false],
  [{ stadiumId: 2 }, false],
  [{ minAmount: 5001 }, false],
  [{ effectiveAt: '2026-05-01T10:00:00+08:00' }, true],
  [{ effectiveAt: 'soon' }, true],
  [{ expireAt: '2026-05-01T10:00:00+08:00' }, false],
  [{ expireAt: 'later' }, false],
])('a coupon with %j is usable: %p', (raw, usable) => {
  expect(couponUsable(parseOrderCoupon(raw), { kind: 'space', stadiumId: 1, base: 5000, now: NOW })).toBe(
    usable,
  );
});

test('coupons read as a rate or an amount', () => {
  // The value of a rate coupon is a percentage, so 85 reads as 8.5折. Without that type the value
  // is in cents, as `minAmount` is in both kinds: 1050 reads as 10.5 and 20000 as 200.
  const coupons = [
    { discountType: 2, value: 85 },
    { discountType: 2, value: 80, minAmount: 10000 },
    { value: 1050, minAmount: 20000 },
  ];
  expect(coupons.map((raw) => couponLabel(parseOrderCoupon(raw)))).toEqual([
    '8.5折',
    '8折 · 满100可用',
    '满200减10.5',
  ]);
});

// Without the right to discount, the draft opens in coupon mode and compares only coupons, so an
// existing manual discount does not make it dirty. Switching from coupon 3 to an empty reduction
// is dirty even though both amounts are 0, because the coupon still has to come off.
test.each([
  [{ manualDiscountAmount: 2000 }, true, {}, false],
  [{ manualDiscountAmount: 2000 }, true, { mode: 'rate', typed: '80' }, false],
  [{ manualDiscountAmount: 2000 }, true, { on: false }, true],
  [{ manualDiscountAmount: 2000 }, false, {}, false],
  [{ manualDiscountAmount: 2000 }, false, { couponId: 3 }, true],
  [{ couponId: 3 }, true, { mode: 'reduce' }, true],
  [{}, true, { on: true, typed: '0' }, false],
  [{}, true, { on: true, typed: 'x' }, true],
] as const)(
  'an order with %j (may discount: %p) edited by %j awaits applying: %p',
  (raw, may, edit, dirty) => {
    // `cashAmount` is what remains after the offer. With 2000 off, the base is 8000 + 2000 =
    // 10000, and a typed rate of 80 gives the same 2000, so nothing has changed.
    const order = parseWorkOrder({ cashAmount: 8000, ...raw });
    expect(isOfferDirty({ ...offerDraftOf(order, may), ...edit }, order)).toBe(dirty);
  },
);

test.each<[PayWay | null, string, string]>([
  [null, '请选择收款方式', '请选择收款方式'],
  [{ type: 'union', paymentTypeId: null }, '请选择扫码收款方式', '扫码支付不能合并收款'],
  [{ type: 'channel', paymentTypeId: 1, channel: 'wechat' }, '', '扫码支付不能合并收款'],
  [{ type: 'arrival' }, '', '到店支付不能合并'],
  [{ type: 'card', cardId: 4 }, '', ''],
])('the way %j', (way, alone, merged) => {
  // Only the part before the first "，" of the merge message is compared; what follows it is not
  // pinned here.
  expect([payWayError(way, {}), mergeWayError(way).split('，')[0]]).toEqual([alone, merged]);
});

test('only an advisor needs a screenshot, and neither for cash nor for courts', () => {
  expect(voucherRequired('play', 'sales', 'bank')).toBe(true);
  // Each case changes one argument of the passing case above, so each condition is shown to be
  // enough to lift the duty.
  expect([
    voucherRequired('space', 'sales', 'bank'),
    voucherRequired('play', 'store', 'bank'),
    voucherRequired('play', 'sales', 'cash'),
  ]).not.toContain(true);
});

test('the countdown runs to zero and then says so', () => {
  // 3,725,000 ms are 1 h, 2 min and 5 s. Exactly 0 still shows as a time; one millisecond later
  // the order has expired.
  const left = [3_725_000, 0, -1].map((ms) => orderCountdownText(NOW + ms, NOW));
  expect([...left, orderCountdownText('never', NOW)]).toEqual(['01:02:05', '00:00:00', '订单已经过期', '']);
});

test.each([
  ['bank', { sellerId: 7, providerTxnId: 'T1' }],
  ['cash', { sellerId: 7 }],
  ['wechat_offline', { providerTxnId: 'T1' }],
])('a receipt by %s carries only what goes with its channel', (channel, fields) => {
  const draft = { serial: ' T1 ', sellerId: 7, remark: '  ', images: [] };
  // `toEqual` treats a key holding undefined like an absent one, so this does not tell the two
  // apart. The blank remark and the empty image list must not appear as values.
  expect(offlineReceipt(draft, { id: 1, channel })).toEqual({ paymentTypeId: 1, ...fields });
});

// A missing status counts as active. A blank short name gives way to the full name, which is then
// not repeated as `sub`.
test('active companies are offered by their short names', () => {
  expect(
    offlineSellerOptions([
      { id: 1, name: '晨光体育有限公司', shortName: ' 晨光 ' },
      { id: 2, name: '飞羽', shortName: ' ', status: 1 },
      { id: 3, name: '停用', shortName: null, status: 2 },
    ]),
  ).toEqual([
    { value: 1, label: '晨光', sub: '晨光体育有限公司' },
    { value: 2, label: '飞羽' },
  ]);
});

// The chosen channel is "meituan" throughout, and "dianping" belongs to it. "verified" wins over
// both an unknown state and another platform, since the voucher is already used.
test.each([
  [null, true, 'prepare'],
  [{ state: 'prepared', platform: 'dianping' }, true, 'consume'],
  [{ state: 'prepared', platform: 'meituan' }, false, 'query'],
  [{ state: 'pending', platform: 'meituan' }, true, 'query'],
  [{ state: 'prepared', platform: 'douyin' }, true, null],
  [{ state: 'verified', platform: 'douyin' }, false, 'finish'],
])('the voucher %j (known: %p) offers %s', (raw, known, step) => {
  expect(voucherStep(raw && parseVoucherCheckout(raw), known, 'meituan')).toBe(step);
});

test('only a code of digits is joined', () => {
  // Full-width digits are turned into plain ones before joining. The link keeps its hyphen and
  // underscore, as removing them would change where it leads.
  const typed = [' 12 34 ', '１２-34', ' A1 B2 ', ' https://v.example.com/iR-N_a/ '];
  expect(typed.map(normalVoucherCode)).toEqual(['1234', '1234', 'A1 B2', 'https://v.example.com/iR-N_a/']);
});

test('a screenshot is told by its content, and has a largest size', () => {
  // `length` counts the whole data URI with its prefix, so the first two images lie exactly on the
  // limit and one character over it.
  const jpeg = (length: number) => '/9j/'.padEnd(length - 'data:image/jpeg;base64,'.length, 'A');
  const outcomes = [jpeg(2_700_000), jpeg(2_700_001), 'R0lGODlh'].map(readScreenshot);
  expect(outcomes.map((read) => ('url' in read ? 'taken' : read.fault[0]))).toEqual([
    'taken',
    '图片太大',
    '不支持的图片格式',
  ]);
});

test('only well-formed contracts are taken from a refusal', () => {
  const good = { id: 1, signPath: '', requiresLogin: false };
  const contracts = [
    good,
    null,
    { ...good, id: '2' },
    { ...good, requiresLogin: 'no' },
    { id: 3, requiresLogin: true },
  ];
  // `toMatchObject` allows the title and token that the parser adds, but still demands exactly one
  // contract. An empty `signPath` passes here because only its type is checked.
  expect(paymentContracts({ details: { reason: 'ESIGN_REQUIRED', contracts } })).toMatchObject([good]);
  expect([{ details: { contracts } }, new Error('x'), undefined].flatMap(paymentContracts)).toEqual([]);
});

// A well-formed token wins over the path, and "a.1" is not one because of its dot. Only scheme,
// host and port of the base are kept, so "/v2" is gone from the result.
test.each([
  ['a-1', '/elsewhere', 'https://api.test:8443/esign/sign/a-1'],
  ['a.1', '/esign/sign/b', 'https://api.test:8443/esign/sign/b'],
  ['', '/esign/sign/b?next=x', null],
  ['', 'https://evil.test/esign/sign/b', null],
])('token "%s" and path "%s" lead to %s', (publicToken, signPath, url) => {
  expect(
    contractSignUrl({ id: 1, publicToken, signPath, requiresLogin: false }, 'https://api.test:8443/v2'),
  ).toBe(url);
});

describe('watching a payment', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('goes on after failures and ends after a hundred checks', async () => {
    const isPaid = jest.fn(() => Promise.reject(new Error('offline')));
    watchPayment(isPaid, jest.fn());
    // The async variant lets promises settle between timers, so that each rejection is handled as
    // it would be in real time.
    await jest.advanceTimersByTimeAsync(600_000);
    expect(isPaid).toHaveBeenCalledTimes(100);
  });

  test('reports once although slow checks overlap, and never after it was stopped', async () => {
    const slowly = () => new Promise<boolean>((answer) => setTimeout(answer, 7000, true));
    const onPaid = jest.fn();
    const onLate = jest.fn();
    watchPayment(slowly, onPaid);
    // The second watch starts at once; only the stop function it returns waits 4 s. Its first
    // answer takes 7 s and so arrives after the stop, when it must be ignored.
    setTimeout(watchPayment(slowly, onLate), 4000);
    await jest.advanceTimersByTimeAsync(60_000);
    expect([onPaid.mock.calls.length, onLate.mock.calls.length]).toEqual([1, 0]);
  });
});
