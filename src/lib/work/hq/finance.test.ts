/*
 * Two things are tested here: the finance figures, fed with raw order types that go through
 * parseBusinessReport first, and the useSummedPages hook. The hook gets a request function whose
 * promises stay open until the test settles them, so answers can arrive in any order or fail.
 */
import { act, renderHook } from '@testing-library/react-native';

import { parseBusinessReport } from '@/lib/work/reports/types';

import { orderTypeShares, receiptCountOf } from './finance';
import { useSummedPages } from './useSummedPages';

// Of 2000 in all, 1997 is 99.85%, shown as 99.9%, and 3 is 0.15%, shown as 0.2% with its bar
// raised to 2. Rounded shares may thus add up to more than 100%.
test.each([
  [undefined, undefined, []],
  [[], 0, []],
  [[{ amount: 0 }], 0, [['0%', 2]]],
  [
    [
      { count: 2, amount: 1997 },
      { count: 1, amount: 3 },
    ],
    3,
    [
      ['99.9%', 100],
      ['0.2%', 2],
    ],
  ],
])('the order types %j are %s receipts', (byOrderType, count, shares) => {
  const report = parseBusinessReport({ byOrderType });
  expect(receiptCountOf(report)).toBe(count);
  expect(orderTypeShares(report).map(({ shareText, barPercent }) => [shareText, barPercent])).toEqual(shares);
});

test('the sums are those of the newest first page, and stay if a reload fails, but not for other filters', async () => {
  const answers: ((total: number) => void)[] = [];
  // A negative total makes the request fail.
  const request = () =>
    new Promise<{ list: []; total: number }>((resolve, reject) =>
      answers.push((total) => (total < 0 ? reject(new Error()) : resolve({ list: [], total }))),
    );
  const { result, rerender } = await renderHook((filters: string) => useSummedPages(filters, request), {
    initialProps: 'one day',
  });
  const sumsAfter = async (answer: () => unknown) => {
    await act(async () => void answer());
    return result.current.firstPage?.total;
  };

  const pages = [1, 1, 2].map((page) => result.current.fetcher(page));
  // The second request for page 1 is answered first with 41; the older one (7) and page 2 (40)
  // come later and must not replace it.
  const newest = await sumsAfter(() => [41, 7, 40].forEach((total, at) => answers[[1, 0, 2][at]!]?.(total)));
  expect(newest).toBe(41);
  expect((await Promise.all(pages)).map(({ hasMore }) => hasMore)).toEqual([false, true, false]);

  const fail = () => {
    // The catch keeps the expected rejection from surfacing as an unhandled one.
    result.current.fetcher(1).catch(() => {});
    answers.at(-1)?.(-1);
  };
  expect(await sumsAfter(fail)).toBe(41);
  await rerender('another');
  expect(await sumsAfter(fail)).toBeUndefined();
});
