import assert from 'node:assert/strict';
import { test } from 'node:test';

import { refuse } from './refusal.ts';
import { once } from './requestKeys.ts';

test('a key makes one record for its owner, and a refusal does not use it up', () => {
  let made = 0;
  const make = () => (made += 1);
  assert.throws(() => once([1], 'a', () => refuse('请填写金额')));
  assert.deepEqual(
    [
      once([1], 'a', make),
      once([1], 'a', make),
      once([2], 'a', make),
      once([1], '', make),
      once([1], '', make),
    ],
    [1, 1, 2, 3, 4],
  );
});
