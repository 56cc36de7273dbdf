import assert from 'node:assert/strict';
import { test } from 'node:test';

import { DAY, moveClock, now } from './clock.ts';
import { at, runDueWork } from './queue.ts';

test('due work runs once, in order and as of its moment, with what it sets off', () => {
  const start = now();
  const done: string[] = [];
  const note = (name: string) => () => done.push(`${name} on day ${Math.round((now() - start) / DAY)}`);
  at(start + 9 * DAY, note('too late'));
  at(start + 3 * DAY, note('first'));
  at(start + 3 * DAY, note('second'));
  at(start + DAY, () => at(now() + DAY, note('set off')));

  moveClock(5 * DAY);
  runDueWork();
  runDueWork();
  assert.deepEqual(done, ['set off on day 2', 'first on day 3', 'second on day 3']);
});
