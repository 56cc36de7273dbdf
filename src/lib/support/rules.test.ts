import { parseTicketDetail } from './parse';
import { previewUri, submittedText, updatedText } from './rules';

const ticket = (fields: object) => parseTicketDetail({ ticket: fields }).ticket;

test.each([
  [{ lastMessageAt: '2026-05-03T14:07:00', createdAt: '2026-01-01T00:00:00' }, '05/03 14:07 更新'],
  [{ createdAt: '2023-12-30T09:05:00' }, '2023/12/30 09:05 更新'],
  [{ createdAt: 'soon' }, ' 更新'],
])('a ticket with %j reads "%s"', (fields, text) =>
  expect(updatedText(ticket(fields), new Date(2026, 5, 1))).toBe(text),
);

test.each([
  [{ appVersion: '1.0' }, '提交于 05/03 14:07'],
  [{ platform: 'android' }, '提交于 05/03 14:07 · android'],
])('a ticket from %j reads "%s"', (fields, text) =>
  expect(submittedText(ticket({ createdAt: '2026-05-03T14:07:00', ...fields }))).toBe(text),
);

test.each([
  ['a.HEIC?v=1', 'a.HEIC?v=1&imageMogr2/format/jpg'],
  ['a.heif', 'a.heif?imageMogr2/format/jpg'],
  ['a.heic?imageMogr2/thumbnail', 'a.heic?imageMogr2/thumbnail'],
  ['a.heic.png', 'a.heic.png'],
])('%s is shown as %s', (url, shown) => expect(previewUri(url)).toBe(shown));
