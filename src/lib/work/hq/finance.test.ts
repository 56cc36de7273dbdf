import { act, renderHook } from '@testing-library/react-native';

import { parseBusinessReport } from '@/lib/work/reports/types';

import { orderTypeShares, receiptCountOf } from './finance';
import { useSummedPages } from './useSummedPages';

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

test('the sums are those of the newest first page, whichever reply comes last', async () => {
  const answers: ((total: number) => void)[] = [];
  const request = () =>
    new Promise<{ list: []; total: number }>((resolve) =>
      answers.push((total) => resolve({ list: [], total })),
    );
  const { result } = await renderHook(() => useSummedPages(request));

  const pages = [1, 1, 2].map((page) => result.current.fetcher(page));
  await act(async () => {
    answers[1]?.(41);
    answers[0]?.(7);
    answers[2]?.(40);
  });
  expect(result.current.firstPage?.total).toBe(41);
  expect((await Promise.all(pages)).map(({ hasMore }) => hasMore)).toEqual([false, true, false]);
});
