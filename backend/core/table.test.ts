/*
 * Checks that an index stays in step with its table.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { Table } from './table.ts';

test('an index knows earlier rows, and follows what is added, changed and removed', () => {
  const table = new Table<{ id: number; owner: string | null; note?: string }>('不存在');
  const first = table.add({ owner: 'a' });
  const ownedBy = table.index((row) => row.owner);
  const second = table.add({ owner: 'a' });
  const third = table.add({ owner: null });
  const ids = () => ['a', 'b'].map((owner) => ownedBy(owner).map((row) => row.id));

  // This first call builds the index, so the changes below test its upkeep, not a fresh build.
  assert.deepEqual(ids(), [[1, 2], []]);
  table.update(first, { note: 'keeps its place' });
  assert.deepEqual(ids(), [[1, 2], []]);
  table.update(first, { owner: 'b' });
  table.update(third, { owner: 'b' });
  table.remove(second.id);
  // Row 3 follows row 1 because it got the key later.
  assert.deepEqual(ids(), [[], [1, 3]]);
});
