/*
 * Feeds partial raw replies through the real parsers before asking the rules, so each case covers
 * the parser's defaults as well as the rule. The contract tables come first, then the template
 * rules for editing, saving and validating.
 */
import { canMerchantSign, esignContractState, esignSigned } from './contracts';
import {
  canEditEsignTemplate,
  esignTemplateBody,
  esignTemplateFormFromRow,
  validateEsignTemplateForm,
} from './templates';
import { parseContract, parseTemplate } from './types';

// Rows two and three differ only in the explicit `merchantSigned: false`, which outranks the seal
// image. Status 0 reads as waiting yet is not sealable, because sealing requires status 1.
test.each([
  [{ status: 1 }, '待签署', true],
  [{ status: 1, signImage: 'seal.png' }, '待签署', false],
  [{ status: 1, signImage: 'seal.png', merchantSigned: false }, '待签署', true],
  [{ status: 0, pdfStatus: 3 }, '待签署', false],
  [{ status: 2, pdfStatus: 1 }, '签章完成', false],
  [{ status: 2, pdfStatus: 4 }, '合同生成失败', false],
  [{ status: 3, pdfStatus: 3 }, '已作废', false],
])('the contract %j reads %s; sealable: %s', (raw, state, sealable) => {
  const contract = parseContract(raw);
  expect([esignContractState(contract).text, canMerchantSign(contract, true)]).toEqual([state, sealable]);
});

// The first row relies on `signedAt` standing in for a missing `customerSignedAt`; in the second,
// the flag overrules the date.
test.each([
  [{ signedAt: '2024-05-01' }, true],
  [{ customerSigned: false, customerSignedAt: '2024-05-01' }, false],
])('the customer of %j has signed: %s', (raw, signed) =>
  expect(esignSigned(parseContract(raw)).customer).toBe(signed),
);

// The editor stays at store 1 with permission, so only portal and template store vary.
test.each([
  ['hq', null, true],
  ['store', 1, true],
  ['store', 2, false],
  ['store', null, false],
  ['sales', 1, false],
] as const)('the %s portal at store 1 edits a template of store %s: %s', (portal, stadiumId, may) =>
  expect(
    canEditEsignTemplate(parseTemplate({ stadiumId }), { portal, stadiumId: 1, hasPermission: true }),
  ).toBe(may),
);

test('a form decides what its template leaves open, and checks only what it shows', () => {
  // `needSign` 3 is undecided and becomes 2, the absent `status` becomes 1, and the absent order
  // type becomes 0.
  const form = esignTemplateFormFromRow(parseTemplate({ name: ' 协议 ', needSign: 3 }));
  expect(esignTemplateBody(form, { staff: false })).toMatchObject({
    name: '协议',
    orderType: 0,
    needSign: 2,
    status: 1,
  });
  expect(esignTemplateBody(form, { staff: true })).not.toHaveProperty('orderType');
  // With `needSign` at 2 the undecided `needConfirm` is skipped; once it is 1, the same 0 is
  // reported.
  expect(validateEsignTemplateForm({ ...form, needConfirm: 0 })).toBe('');
  expect(validateEsignTemplateForm({ ...form, needConfirm: 0, needSign: 1 })).toBe('请选择是否需要确认');
});
