import { mainStoreFirst, validStoreId } from './storeChoice';

const MAIN = 3;

test.each([
  ['the main store comes first', [1, 2, 3], null, false, 3],
  ['unless it is not allowed', [1, 2], null, false, 1],
  ['an allowed store stays', [1, 2], 2, true, 2],
  ['a forbidden one gives way to the first', [1, 2], 3, false, 1],
  ['or to all stores', [1, 2], 3, true, null],
  ['an empty list allows none', [], 1, false, null],
])('%s', (_, allowedIds, value, allowAll, settled) => {
  const allowed = allowedIds.map((id) => ({ id, name: `门店 ${id}` }));
  expect(validStoreId(value, mainStoreFirst(allowed, MAIN), allowAll)).toBe(settled);
});
