/*
 * Pins what staff decisions on payments and refunds send to the backend, what the two lists ask
 * for first, and the texts and files shown beside them. Most cases send raw replies through the
 * real parsers and then through the draft, body or text builders, so a changed parser default can
 * fail here too. Expected bodies are compared with toEqual, which fails on an extra field that has
 * a value but passes over undefined ones.
 */
import { approvalQuery, initialApprovalFilter, refundButtons } from '@/lib/work/approvals/refunds';

import { parseFinanceCard, parseRefundCalculation } from './details';
import { boughtNote, boughtText, calculationNote } from './detailTexts';
import { evidenceOf, isInvoiceImage, parseEvidenceFiles } from './evidence';
import { initialPaymentFilter, paymentQuery } from './listQueries';
import { parsePayment, parseReviewOptions } from './payment';
import { newReviewDraft, reviewBody, withMethod } from './paymentReview';
import { parseRefund } from './refund';
import { approvalBody, newPayoutDraft } from './refundDecision';

describe('confirming a payment', () => {
  const payment = parsePayment({ amount: 123_450, provider: 'bank' });
  // The payment now has type 1 and seller 41 on the bank channel, the one channel in
  // sellerChannels. Method 2 keeps the channel but brings seller 45; method 3 leaves that channel.
  const options = parseReviewOptions({
    current: { paymentTypeId: 1, sellerId: 41, provider: 'bank' },
    methods: [
      { id: 1, channel: 'bank' },
      { id: 2, channel: 'bank', sellerId: 45 },
      { id: 3, channel: 'wechat_offline' },
    ],
    sellerChannels: ['bank'],
  });
  const draft = newReviewDraft(payment);

  // The last column holds just the fields that the change adds to the body. Type 2 goes out
  // without its seller 45, and type 3 drops the typed seller 42 because wechat_offline offers no
  // choice of seller. With null options the typeId is ignored and the provider is sent.
  test.each([
    ['nothing', draft, options, {}],
    ['the amount, even to 0', { ...draft, amount: '0' }, options, { amount: 0 }],
    ['an amount that is booked', { ...draft, amount: '1' }, { ...options, amountEditable: false }, {}],
    ['the seller', { ...draft, sellerId: '42' }, options, { sellerId: 42 }],
    ['to a type with its own seller', withMethod(draft, options, '2'), options, { paymentTypeId: 2 }],
    [
      'to a channel without a choice',
      { ...draft, sellerId: '42', typeId: '3' },
      options,
      { paymentTypeId: 3 },
    ],
    ['the channel, without options', { ...draft, provider: 'pos', typeId: '3' }, null, { provider: 'pos' }],
  ])('changing %s', (_, changed, given, sent) => {
    expect(reviewBody(changed, payment, given)).toEqual({ remark: '', attachments: [], ...sent });
  });
});

describe('approving a refund', () => {
  const offline = { offline: true, channel: '现金', date: '2026-01-31' };
  const none = { requestedPayout: { route: 'none' } };

  // Switching offline on turns method 1 into method 2 and adds channel and date. A requested route
  // of 'none' also gives method 2, but the draft's channel and date then stay out of the body.
  test.each([
    [{}, { ...offline, offline: false }, { method: 1 }],
    [{}, offline, { method: 2, refundChannel: '现金', refundDate: '2026-01-31' }],
    [none, { ...offline, offline: false }, { method: 2 }],
  ])('%j with %j', (raw, draft, body) => {
    expect(approvalBody(parseRefund(raw), draft, '好')).toEqual({ ...body, auditRemark: '好' });
  });

  // The draft starts with offline off for each provider here; the channel is filled in ahead for a
  // switch to paying by hand. toMatchObject leaves the draft's other fields unchecked.
  test.each([
    ['wechat', '微信'],
    ['alipay', '支付宝'],
    ['cash', '现金'],
    ['bank', '银行转账'],
  ])('money that came by %s goes back the way it came, or by hand through %s', (paymentProvider, channel) => {
    expect(newPayoutDraft({ paymentProvider })).toMatchObject({ offline: false, channel });
  });

  test('stops at a bank transfer and at a bad date', () => {
    // A bank path is refused whether or not the route is 'none', although the draft itself is
    // complete.
    for (const raw of [{ refundPath: 'bank' }, { ...none, refundPath: 'bank' }]) {
      expect(() => approvalBody(parseRefund(raw), offline, '好')).toThrow('打款凭证');
    }
    // The month must have two digits: 2026-1-31 is refused where 2026-01-31 passes.
    expect(() => approvalBody(parseRefund({}), { ...offline, date: '2026-1-31' }, '好')).toThrow('退款日期');
  });

  // Status 4 is split by the pending flag: the store decides first, and finance is offered its
  // buttons only once the flag is off. An empty string means that no button is offered.
  test.each([
    [4, true, 'manager', '门店驳回 门店通过'],
    [4, true, 'finance', ''],
    [4, false, 'finance', '拒绝 通过并退款'],
    [3, false, 'finance', '重试退款'],
    [1, false, 'owner', ''],
  ])('in status %i, store pending %s, a %s is offered %j', (status, pending, role, titles) => {
    const buttons = refundButtons(parseRefund({ status, managerReview: { pending } }), role);
    expect(buttons.map(([, title]) => title).join(' ')).toBe(titles);
  });
});

test('a link decides what the lists ask for first', () => {
  const now = new Date();
  const days = { dateStart: '2026-01-01', dateEnd: '2026-01-31' };
  // Dates alone give a query without a status, while a link with a review status and no dates asks
  // for status 2.
  expect(paymentQuery(initialPaymentFilter(days, now), true)).toEqual(days);
  expect(paymentQuery(initialPaymentFilter({ reviewStatus: '1' }, now), true)).toEqual({
    reviewStatus: '1',
    status: '2',
  });
  // A status of 9 and a start without an end are both dropped, which leaves the default: status 4
  // on the legacy date basis.
  const waiting = { dateBasis: 'legacy', status: 4 };
  expect(approvalQuery(initialApprovalFilter({ status: '9', dateStart: days.dateStart }, now))).toEqual(
    waiting,
  );
  // Even with the basis set to review, a query for status 4 keeps the legacy basis; the completed
  // basis below survives with status 2.
  expect(approvalQuery({ ...initialApprovalFilter(days, now), basis: 'review' })).toEqual({
    ...waiting,
    ...days,
  });
  expect(approvalQuery(initialApprovalFilter({ status: '2', dateBasis: 'completed', ...days }, now))).toEqual(
    {
      dateBasis: 'completed',
      status: 2,
      ...days,
    },
  );
});

// A missing purchaseWorth falls back to worth, so 8 is shown; an explicit null shows nothing and
// explains why. The text '12.50' is read as the number 12.5.
test.each([
  [{ worth: 8 }, '8', /^$/],
  [{ worth: 8, purchaseWorth: null }, '', /算不出来.*总量是 8。/],
  [{ worth: 8, purchaseWorth: '12.50', refundedWorth: 4.5 }, '12.5', /已退卡 4.5。/],
])('what was bought on the card %j', (raw, bought, note) => {
  expect(boughtText(parseFinanceCard(raw))).toBe(bought);
  expect(boughtNote(parseFinanceCard(raw))).toMatch(note);
});

// With 5 left on the card, handing back 5 is within the limit and 6 is over it; without a quantity
// the remark is left out. A missing rate counts as 20%, 0.125 rounds to 13%, and 0 stays 0.
test.each([
  [{ originalWorth: 5 }, /（本次未超过）.*扣20%/],
  [{ originalWorth: 6, penaltyRate: 0.125 }, /（本次超过了，请核对）.*扣13%/],
  [{ penaltyRate: 0 }, /剩余储值量；.*扣0%/],
])('the working of the card refund %j', (snapshot, note) => {
  const calc = parseRefundCalculation({ snapshot: { ...snapshot, sourceCardSnapshot: { surplusWorth: 5 } } });
  expect(calc && calculationNote(calc, '')).toMatch(note);
});

test('files are named, judged by their content, and told from images', () => {
  expect(evidenceOf({ fileName: null, base64: '/9j/AA' }, [])).toEqual({
    name: '凭证.jpg',
    url: 'data:image/jpeg;base64,/9j/AA',
  });
  expect(() => evidenceOf({ fileName: 'a.png', base64: 'R0lGOD' }, [])).toThrow('请选择 PNG');
  // Names are numbered before entries without a URL are dropped, so the two files left are 2 and
  // 3. The image check ignores letter case and the query after the question mark.
  const files = parseEvidenceFiles(['', 'https://a.test/1.JPG?v=2', { url: 'https://a.test/2.pdf' }]);
  expect(files.map((file) => [file.name, isInvoiceImage(file)])).toEqual([
    ['附件2', true],
    ['附件3', false],
  ]);
});
