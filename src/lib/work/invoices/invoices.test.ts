/*
 * Checks the invoice helpers through their exported functions, without rendering or network calls.
 * Fixtures go through the real parsers, so a test names only the fields it cares about and the
 * parsers' defaults fill in the rest. The cases follow a request from the application form,
 * through payment choice and review, to the texts shown for it.
 */
import { afterFailure, canConfirm, confirmationBody, invoiceImageOf, newConfirmation } from './confirmation';
import { initialInvoiceFilter, invoiceQuery } from './filters';
import {
  buildInvoiceBody,
  creditCodeWording,
  defaultInvoiceForm,
  withTitleType,
  type InvoiceForm,
} from './form';
import { invoiceQuotaCents } from './quota';
import { cardInvoiceSummary, chosenPayment, mayHandleInvoice, visibleTitleSuggestions } from './rules';
import { invoiceDetailSections, invoiceFilesOf, invoiceRows, orderNoText } from './texts';
import { parseInvoiceablePayment, parseInvoiceRequest } from './types';

const payment = (fields = {}) =>
  parseInvoiceablePayment({
    paymentId: 7,
    memberId: 3,
    amount: 60_000,
    invoiceableAmount: 55_050,
    ...fields,
  });

/**
 * The untidy spacing, the hyphen and the lower-case letters are deliberate input for the cleaning
 * that the first test checks.
 */
const form = (fields: Partial<InvoiceForm> = {}): InvoiceForm => ({
  ...defaultInvoiceForm(payment()),
  title: ' 云杉　 数据公司 ',
  taxNo: '91110105-ma01k7xw2y',
  receiverEmail: ' a@b.cn ',
  ...fields,
});

test('an application starts at what is left, and goes out cleaned', () => {
  // The blank remark must be missing from the body altogether, since toEqual would fail on an
  // extra empty string.
  expect(buildInvoiceBody(payment(), form({ remark: '  ', bankName: ' 工行 ' }))).toEqual({
    ok: true,
    body: {
      memberId: 3,
      paymentId: 7,
      amount: 55_050,
      title: '云杉 数据公司',
      titleType: 'company',
      invoiceType: '增值税普通发票',
      goodsName: '体育培训服务',
      receiverEmail: 'a@b.cn',
      form: 'app',
      taxNo: '91110105MA01K7XW2Y',
      bankName: '工行',
    },
  });
  expect(buildInvoiceBody(payment(), form({ amount: ' 1.15 ' }), true)).toMatchObject({
    body: { amount: 115, titleConfirmed: true },
  });
  expect(withTitleType(form({ invoiceType: '增值税专用发票' }), 'personal').invoiceType).toBe(
    '增值税普通发票',
  );
});

// Each row breaks the valid form in one respect, except the first, which breaks two and shows that
// the party error is reported before the amount.
test.each<[Partial<InvoiceForm>, string]>([
  [{ taxNo: '', amount: 'x' }, '企业 / 单位抬头必须填写统一社会信用代码'],
  [{ taxNo: '123' }, '这里应填 18 位统一社会信用代码'],
  [{ amount: '12.345' }, '最多两位小数'],
  [{ amount: '1e3' }, '最多两位小数'],
  [{ amount: '0.00' }, '要大于 0'],
  [{ amount: '550.51' }, '可开的 ¥550.50'],
  [{ amount: '99999999999' }, '可开的 ¥550.50'],
  [{ receiverEmail: 'a@b' }, '收件邮箱格式不对'],
  [{ regPhone: '1'.repeat(33) }, '收票单位电话太长了，最多 32 个字'],
])('%j is not sent', (fields, message) => {
  const built = buildInvoiceBody(payment(), form(fields));
  // The built message is reworded before comparison because buildInvoiceBody returns the party
  // check's own wording. The ok test also narrows the union, and a body that was accepted yields
  // false and fails the expectation.
  expect(!built.ok && creditCodeWording(built.message)).toContain(message);
});

test('payments are summed up by their state, and only an open one is chosen', () => {
  const issued = payment({ paymentId: 1, block: 'issued' });
  // Status 3 is a rejected request, so this payment counts as open again.
  const again = payment({ paymentId: 2, invoice: { status: 3 } });
  const payments = [payment({ invoiceableAmount: 0 }), again, issued];
  // The three payments give one of each state. The two hidden ones are not counted in the text and
  // are mentioned only when the list is empty, as the next expectation shows.
  expect(cardInvoiceSummary({ payments, hiddenCount: 2 })).toEqual({
    text: '已开票 1 笔 · 可开票 1 笔 · 不能开票 1 笔',
    openCount: 1,
  });
  expect(cardInvoiceSummary({ payments: [], hiddenCount: 2 }).text).toContain('其他门店');
  // With several payments, no id means no choice, and id 1 is refused because that payment is
  // already issued. Only id 2 is open.
  expect([null, 1, 2].map((id) => chosenPayment(payments, id).payment)).toEqual([
    undefined,
    undefined,
    again,
  ]);
  // A single open payment is chosen without an id.
  expect(chosenPayment([again], null).payment).toBe(again);
  expect(chosenPayment([issued], 1).payment).toBeUndefined();
});

test.each([
  [' abc ', []],
  ['ab', ['ABC', 'ABCD']],
  ['91', ['ABCD']],
  ['ma', []],
  [' ', []],
])('typing %j suggests %j', (typed, titles) => {
  // Typing a whole title ends the suggestions, even for the longer ABCD. The tax number matches
  // from its start, so "91" finds it and "ma" does not.
  const known = [{ title: 'ABC' }, { title: 'ABCD', taxNo: '91MA' }];
  expect(visibleTitleSuggestions(typed, known).map(({ title }) => title)).toEqual(titles);
});

test.each([
  [{}, true],
  [{ status: 2 }, false],
  [{ reviewerId: 6 }, false],
  [{ handlingBlock: '退款中' }, false],
  [{ selfReviewBlocked: true }, false],
])('the reviewer may handle %j: %s', (fields, may) => {
  // The base request waits at status 1 for reviewer 5, who is also the viewer. Each later row
  // changes one field, and that alone is enough to refuse.
  expect(mayHandleInvoice(parseInvoiceRequest({ status: 1, reviewerId: 5, ...fields }), 5)).toBe(may);
});

test('a refusal that asks for a tick holds the confirmation back until it is given', () => {
  const request = parseInvoiceRequest({ sellerId: 2 });
  // 16:30 UTC is half past midnight on the next day in China, hence the 2025-02-01 expected below.
  const ready = { ...newConfirmation(request, Date.parse('2025-01-31T16:30:00Z')), image: 'data:' };
  const refused = (details: object) => afterFailure(Object.assign(new Error('超了'), { details }));
  // Both refusals are merged into one draft, so both doubts are open at once and each needs its
  // own tick.
  const doubted = {
    ...ready,
    ...refused({ code: 'INVOICE_QUOTA_EXCEEDED' }),
    ...refused({ code: 'INVOICE_TITLE_MISMATCH' }),
  };
  const answered = { ...doubted, forced: true, titleChecked: true };
  // In order: no doubts, the quota tick missing, the title tick missing, and both given.
  const drafts = [ready, { ...answered, forced: false }, { ...answered, titleChecked: false }, answered];
  expect(drafts.map((draft) => canConfirm(request, draft))).toEqual([true, false, false, true]);
  expect(canConfirm(parseInvoiceRequest({ titleCheck: { error: '税号有误' } }), answered)).toBe(false);
  // The blank invoice number is absent, while the unticked order check is sent as false.
  expect(confirmationBody(request, answered)).toEqual({
    invoiceUrl: 'data:',
    invoiceDate: '2025-02-01',
    sellerId: 2,
    orderAssociationConfirmed: false,
    titleConfirmed: true,
    ignoreQuota: true,
    invoiceRemark: '超月度额度强制开具',
  });
});

test('the picture of an invoice and a quota have their bounds', () => {
  // The prefix gets past the image type check, so only the length decides the outcome.
  const picture = (length: number) => () => invoiceImageOf({ base64: '/9j/'.padEnd(length, 'A') });
  // 13,981,013 × 3 / 4 is 10,485,759.75 bytes, just within 10,485,760. One more character gives
  // 10,485,760.5 and is refused.
  expect(picture(13_981_013)).not.toThrow();
  expect(picture(13_981_014)).toThrow('10MB');
  expect(() => invoiceImageOf({ base64: 'R0lGOD' })).toThrow('JPEG');
  // Amounts are typed in yuan and come back in cents, so a billion yuan is the highest accepted
  // and one cent more gives null. Zero is a real quota and must stay distinct from null.
  const quotas = ['0', '1000000000', '1000000000.01', '-1', ''].map(invoiceQuotaCents);
  expect(quotas).toEqual([0, 100_000_000_000, null, null, null]);
});

test('what waits for me is asked for whatever status was chosen before', () => {
  // The filter starts with allDates on, which is why both dates are expected to be empty.
  const query = invoiceQuery({ ...initialInvoiceFilter(new Date()), status: '3', mine: true });
  expect(query).toMatchObject({ status: '1', handler: 'me', dateStart: '', dateEnd: '' });
});

test('a request from an older backend is told as far as it goes', () => {
  const request = parseInvoiceRequest({
    status: 3,
    applySource: 'member',
    appliedByName: '小林',
    invoiceRemark: '抬头有误',
    invoiceUrl: ' ["a"]',
    reviewerUnavailable: true,
    order: null,
    payment: { id: 9 },
  });
  // With no order, the payment id 9 stands in as the order number and the amount stays empty.
  const sections = invoiceDetailSections(request);
  expect(sections).toHaveLength(3);
  expect(sections[1]?.rows).toEqual(
    expect.arrayContaining([
      { label: '订单编号', value: '9' },
      { label: '订单金额', value: '' },
      { label: '驳回原因', value: '抬头有误' },
    ]),
  );
  expect(invoiceRows(request, () => '').map(({ value }) => value)).toEqual([
    '财务办理（原指定审核人不可用）',
    '抬头有误',
  ]);
  expect(invoiceFilesOf(request)).toEqual([]);
  expect(orderNoText('vexr:123')).toBe('123（老系统订单号）');
});
