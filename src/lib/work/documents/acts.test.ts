/*
 * Pins down what each act on a document posts, and that an incomplete one posts nothing. The acts
 * run through the real request functions down to workHttp.post, which is replaced by a spy, so
 * path and body are checked together without a network. Further cases cover the mentions of a
 * remark and which attachments can be opened.
 */
import { workHttp } from '@/lib/http/workClient';

import {
  decideDocument,
  NO_REMARK,
  NO_SIGNERS,
  sendPayout,
  sendRemark,
  sendSigners,
  sendSupplement,
  sendTransfer,
  withMentionToggled,
} from './acts';
import { financeFileRefusal } from './files';

const post = jest.spyOn(workHttp, 'post').mockResolvedValue(null);
// Clears the recorded calls but keeps the mocked answer, so each case sees only its own post.
beforeEach(() => post.mockClear());

const image = { name: '小票.png', url: 'data:image/png;base64,AA' };
/**
 * The blanks show who trims: supplements and signers send "好", while decisions and payouts send
 * the note as typed.
 */
const note = ' 好 ';
const plain = { note, images: [] };
const pictured = { note, images: [image] };
const blank = { note: '  ', images: [] };
/**
 * Five past midnight in China is 16:05 UTC on the day before, so the expected time also changes
 * the year.
 */
const payout = { paidAt: '2025-01-01 00:05', bankReference: ' 8273 ', receipt: image };

// prettier-ignore
test.each<[string, () => Promise<unknown>, object]>([
  ['review', () => decideDocument(7, 'approve', plain), { note, action: 'approve' }],
  ['review', () => decideDocument(7, 'reject', pictured), { note, action: 'reject', attachments: [image] }],
  ['return', () => decideDocument(7, 'return', pictured), { note, attachments: [image] }],
  ['withdraw', () => decideDocument(7, 'withdraw', pictured), { note }],
  ['cost', () => decideDocument(7, 'cost-revoke', pictured), { note, action: 'cost-revoke' }],
  ['supplement', () => sendSupplement(7, plain), { note: '好', attachments: [] }],
  ['payout', () => sendPayout(7, note, payout), { note, bankReference: '8273', paidAt: '2024-12-31T16:05:00.000Z', receipt: image.url }],
  ['add-signers', () => sendSigners(7, { ...NO_SIGNERS, assigneeIds: [3], note: ' ' }), { position: 'before', assigneeIds: [3] }],
  ['add-signers', () => sendSigners(7, { ...NO_SIGNERS, assigneeIds: [3, 2], note }), { position: 'before', assigneeIds: [3, 2], mode: 'seq', note: '好' }],
  ['transfer', () => sendTransfer(7, '3', ''), { assigneeId: 3 }],
])('%#: what goes to %s', async (path, act, body) => {
  await act();
  // The options given to post are left out of the comparison. toStrictEqual tells a missing key
  // from an undefined one, which matters for the single signer's absent `mode`.
  expect(post.mock.calls.map(([to, sent]) => [to, sent])).toStrictEqual([
    [`/api/approvals/financial/7/${path}`, body],
  ]);
});

test.each<[string, () => Promise<unknown>]>([
  ['请写明缺什么', () => decideDocument(7, 'return', blank)],
  ['请填写办理意见', () => decideDocument(7, 'approve', blank)],
  ['请写明补充的内容或上传附件', () => sendSupplement(7, blank)],
  ['请选择完整日期和时间', () => sendPayout(7, note, { ...payout, paidAt: '' })],
])('nothing is sent, and it says %s', async (words, act) => {
  // The acts are async, so even their checks made before sending show up as rejections.
  await expect(act()).rejects.toThrow(words);
  expect(post).not.toHaveBeenCalled();
});

test('a mention needs both its chip and its name in the text', async () => {
  // Ids run from 0, so 甲 also proves that an id of 0 is not taken for nobody.
  const people = ['甲', '乙', '丙', '丁'].map((name, id) => ({ id, name }));
  // Chooses 丁, 丙, 乙, 甲, then drops 乙. That leaves the ids [3, 2, 0] but all four names in the
  // text.
  const draft = [...people.toReversed(), { id: 1, name: '乙' }].reduce(withMentionToggled, NO_REMARK);
  expect(draft.note).toBe('@丁 @丙 @乙 @甲 ');
  // 丙 keeps the chip but loses the name, while 乙 has the name without the chip, so only 3 and 0
  // are mentioned.
  await sendRemark(7, { ...draft, note: draft.note.replace('@丙 ', '') }, people);
  expect(post.mock.calls[0]?.[1]).toEqual({ note: '@丁 @乙 @甲', mentions: [3, 0], attachments: [] });
});

test.each([
  ['0', '合同.pdf', ''],
  ['receipt', '付款凭证', ''],
  ['s1-0', '小票.JPG', ''],
  ['e2-0', '合同.pdf', '「合同.pdf」PDF、ZIP、Excel、Word 附件请在网页端下载'],
])('opening file %s, %s', (ref, name, refusal) => {
  // An empty refusal means the file may open. 合同.pdf passes as "0" and is refused as "e2-0", so
  // the name alone does not decide.
  expect(financeFileRefusal(ref, name)).toBe(refusal);
});
