import { ApiError } from '@/lib/http/refusal';
import { WorkApiError } from '@/lib/http/workReply';

import {
  checkInvoiceParty,
  INVOICE_TITLE_LOOKS_LIKE_ORGANIZATION as ORGANIZATION,
  INVOICE_TITLE_MISMATCH,
  invoiceEmailError,
  isMemberTitleMismatch,
  titleMismatchLines,
  titleMismatchOf,
  type InvoiceParty,
} from './party';
import { taxNoError } from './taxNo';
import { sameInvoiceTitle } from './title';

const saying = (words: string | null) => words && expect.stringContaining(words);

it.each([
  ['91350100M000100Y43', null],
  ['９１３５０１００－m000 100y４３', null],
  ['0'.repeat(18), null],
  ['91350100M000100Y44', '校验未通过'],
  ['91350100M00010OY43', '校验未通过'],
  ['110105ABCDEFGHI', null],
  ['A'.repeat(16) + '1', null],
  ['1'.repeat(19) + 'Z', null],
  ['11010AABCDEFGHI', '前 6 位应是数字'],
  ['A'.repeat(15), '同一个字符重复'],
  ['1234567890123456', '当前 16 位'],
  ['91350100_000100Y43', '只能包含数字和大写字母'],
  [' - ', '请填写纳税人识别号'],
])('judges the tax number %s', (taxNo, fault) => {
  expect(taxNoError(taxNo)).toEqual(saying(fault));
});

const person = (title: string, more?: InvoiceParty) => ({ titleType: 'personal', title, ...more });

it.each<[InvoiceParty, string | null]>([
  [{ title: '\u3000' }, '请填写发票抬头'],
  [{ title: '云杉' }, '必须填写纳税人识别号'],
  [{ title: '云杉', taxNo: '123' }, '当前 3 位'],
  [person(` ${'林'.repeat(200)} `), null],
  [person('林'.repeat(201)), '不能超过 200 个字'],
  [person('林晓雨', { taxNo: '随便' }), null],
  [person('林晓雨', { taxNo: '1'.repeat(65) }), '过长'],
  [person('云杉有限', { invoiceType: '增值税专用发票' }), '只能开给企业'],
  [person('云杉（有限）'), ORGANIZATION],
  [person('飞羽羽球馆 （朝阳）'), ORGANIZATION],
  [person('飞羽·羽球馆'), null],
  [person('飞羽(朝阳)球馆'), null],
])('judges the party %#', (party, fault) => {
  expect(checkInvoiceParty(party).error).toEqual(saying(fault));
});

it('compares titles whatever their brackets, blanks and case', () => {
  expect(sameInvoiceTitle(' Ace 体育 （ 北京 ）公司', 'ACE体育(北京)公司')).toBe(true);
  expect(sameInvoiceTitle('体育(北京)公司', '体育北京公司')).toBe(false);
});

it.each([
  [' lin@example.cn ', null],
  [' ', '请填写收件邮箱'],
  ['lin.xy@example', '格式不对'],
  ['lin@@example.cn', '格式不对'],
  [`${'a'.repeat(124)}@b.cn`, '太长了'],
])('judges the e-mail address %#', (email, fault) => {
  expect(invoiceEmailError(email)).toEqual(saying(fault));
});

it('reads the refusal of a title that differs from earlier invoices', () => {
  const refusal = (code: string) =>
    new WorkApiError('不一致', 409, 'CONFLICT', {
      code,
      historyTitles: ['甲', '', 7, '乙'],
      historyTaxNos: 'x',
    });
  expect(titleMismatchLines(titleMismatchOf(refusal(INVOICE_TITLE_MISMATCH))!)).toEqual([
    '这个税号以前登记的抬头是：甲、乙',
  ]);
  expect(titleMismatchOf(refusal('OTHER'))).toBeNull();
  expect([409, 200].map((status) => isMemberTitleMismatch(new ApiError('与历史记录不一致', status)))).toEqual(
    [true, false],
  );
});
