/*
 * Pins which address parameters `routeId` turns into a number and which become null.
 */
import { routeId } from './ids';

test('only digits above 0 are the id of a record', () => {
  expect(['7', '012', ['5', '9']].map(routeId)).toEqual([7, 12, 5]);
  // Twenty nines are all digits but exceed the largest safe integer.
  for (const other of [undefined, '', '0', '-3', '1.5', '7/follows', '9'.repeat(20)]) {
    expect(routeId(other)).toBeNull();
  }
});
