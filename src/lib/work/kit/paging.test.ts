import { existingPage, typedPage } from './paging';

test.each([
  { page: 3, items: ['row'], total: 15, shown: 3 },
  { page: 3, items: [], total: 15, shown: 2 },
  { page: 9, items: [], total: 0, shown: 1 },
  { page: 3, items: [], total: 45, shown: 3 },
  { page: 3, items: [], total: undefined, shown: 2 },
  { page: 1, items: [], total: undefined, shown: 1 },
])('page $page answered with $items of $total rows leads to page $shown', ({ page, shown, ...reply }) => {
  expect(existingPage(page, { ...reply, hasMore: false }, 10)).toBe(shown);
});

test('the jump box takes only the number of a page that exists', () => {
  expect(['1', ' 12 ', '007'].map((typed) => typedPage(typed, 12))).toEqual([1, 12, 7]);
  for (const typed of ['', '0', '13', '1.5', '-1', '1e1', '二']) expect(typedPage(typed, 12)).toBeNull();
});
