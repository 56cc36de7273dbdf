import { allowedStores, validStoreId } from './storeChoice';

const stores = [1, 2, 3].map((id) => ({ id, name: `门店 ${id}` }));
const MAIN = 3;

test.each([
  ['the main store comes first', undefined, null, false, 3],
  ['unless it is not allowed', [2, 1], null, false, 1],
  ['an allowed store stays', [1, 2], 2, true, 2],
  ['a forbidden one gives way to the first', [1, 2], 3, false, 1],
  ['or to all stores', [1, 2], 3, true, null],
  ['an empty list allows none', [], 1, false, null],
])('%s', (_, stadiumIds, value, allowAll, settled) => {
  expect(validStoreId(value, allowedStores(stores, { stadiumIds }, MAIN), allowAll)).toBe(settled);
});
