/*
 * Pins down which statuses may print, which stored printer ids are accepted and which notice a
 * reply gives.
 */
import { parseRememberedPrinter, receiptPrintable, receiptPrintNotice, type ReceiptKind } from './receipts';

test.each<[ReceiptKind, number | undefined, boolean, boolean]>([
  ['general', 0, true, true],
  ['general', 1, true, false],
  ['general', 2, false, false],
  ['space', 1, true, true],
  ['card', 2, true, false],
  ['play', 3, false, false],
  ['general', undefined, false, false],
])('a receipt of kind %s in status %p', (kind, status, show, pending) =>
  expect(receiptPrintable(kind, status)).toEqual({ show, pending }),
);

// '' and null both turn into 0 and fail the check for above 0; the long number lies beyond the
// safe integers.
test('only a whole number above 0 is remembered as a printer', () => {
  const stored = ['12', '', '0', '-1', '1.5', 'x', '9007199254740993', null];
  expect(stored.map(parseRememberedPrinter).filter((id) => id !== null)).toEqual([12]);
});

// The first row also has status 2, which shows that an unconnected printer outranks "printed".
test.each([
  [{ providerConfigured: false, status: 2 }, '还打印不出来'],
  [{ status: 2 }, '已打印'],
  [null, '已发送'],
])('the reply %j reads %s', (reply, title) => expect(receiptPrintNotice(reply).title).toBe(title));
