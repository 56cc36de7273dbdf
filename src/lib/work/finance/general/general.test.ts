/*
 * Checks the rules for collecting and cancelling general receipts, and the helper that cuts pages
 * out of a whole list. The form cases start from one shared form, and each overrides only the
 * fields it is about. The receipt cases run raw records through the parser first, so that they
 * cover parsing and rule together.
 */
import { wholeListPages } from '@/lib/work/kit/wholeListPages';

import {
  applyGeneralType,
  emptyGeneralForm,
  generalFormContext,
  generalReceiptBody,
  validateGeneralForm,
} from './form';
import { cancelKindOf } from './rules';
import { parseGeneralReceipt, parseGeneralType } from './types';

/**
 * The price is in cents, and the expected bodies below give back the same 1050 although the form
 * holds its amount as text.
 */
const type = parseGeneralType({ id: 1, name: '穿线', price: 1050, allowEditPrice: 1 });
const form = { ...applyGeneralType(emptyGeneralForm(2), type), advisorId: 9 };

// 21474836.47 is 2147483647 cents, the largest signed 32-bit integer, and one cent more is
// refused. The case with both a blank title and an empty amount expects the title's message, which
// fixes the order of the checks.
test.each([
  [{}, ''],
  [{ amount: '21474836.47' }, ''],
  [{ amount: '21474836.48' }, '金额格式不对，最多保留两位小数'],
  [{ amount: '0.00' }, '金额要大于 0'],
  [{ amount: '', amountLocked: true }, '这个收款类别没有设置价格，不能收款，请到网页后台补上价格'],
  [{ title: ' ', amount: '' }, '收款名称不能为空'],
  [{ stadiumId: null }, '请选择销售门店'],
])('head office enters %j', (changes, fault) => {
  expect(validateGeneralForm({ ...form, ...changes }, generalFormContext('hq'))).toBe(fault);
});

test.each([
  ['store', { advisorId: 9 }],
  ['sales', { stadiumId: 2 }],
] as const)('the %s portal sends only what it asks for', (portal, asked) => {
  const body = generalReceiptBody(form, generalFormContext(portal));
  expect(body).toEqual({ generalTypeId: 1, title: '穿线', amount: 1050, ...asked });
});

// A refused or failed refund (3) may be asked for again, while one awaiting review (4) blocks
// cancelling.
test.each([
  [{ status: 0 }, 'revoke'],
  [{ status: 1 }, 'revoke'],
  [{ status: 1, paymentId: 5, refundStatus: 3 }, 'refund'],
  [{ status: 1, paymentId: 5, refundStatus: 4 }, null],
  [{ status: 2 }, null],
])('cancelling %j means %s', (raw, kind) => {
  expect(cancelKindOf(parseGeneralReceipt(raw))).toBe(kind);
});

// With 23 rows and pages of 10, page 3 holds rows 20 to 22.
test('turning pages asks nothing; the same page again, or another filter, does', async () => {
  const request = jest.fn(async () => Array.from({ length: 23 }, (_, n) => n));
  const pageOf = wholeListPages<number>(10);
  await pageOf('a', 1, request);
  expect(await pageOf('a', 3, request)).toEqual({ items: [20, 21, 22], hasMore: false, total: 23 });
  expect(request).toHaveBeenCalledTimes(1);
  await pageOf('a', 3, request);
  await pageOf('b', 1, request);
  expect(request).toHaveBeenCalledTimes(3);
});
