/*
 * Calls the routes as an HR person and checks that open entries lead both lists, in exactly the
 * number that is counted for them.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../../core/cast.ts';
import { connectStaff } from '../../../testing/connect.ts';

type Page = { rows: { status: unknown }[]; metrics: { active: number } };

const hr = connectStaff(PEOPLE.hr);

test('the lists behind the home begin with what it counts', async () => {
  const cases = await hr<Page>('GET /api/hr/cases/page?pageSize=100');
  const hiring = await hr<Page>('GET /api/hiring-requests/page?pageSize=100');
  const { counts } = await hr<{ counts: { hiring: number } }>('GET /api/workbench/hr-today');

  for (const [{ rows }, count, open] of [
    [cases, cases.metrics.active, ['review', 'execution']],
    [hiring, counts.hiring, [1, 2, 5]],
  ] as [Page, number, unknown[]][]) {
    // Needs open and closed entries in each list, as otherwise any order would pass.
    assert.ok(count > 0 && count < rows.length);
    // With 2 open among 4 rows, the statuses must read true, true, false, false.
    assert.deepEqual(
      rows.map(({ status }) => open.includes(status)),
      rows.map((_, index) => index < count),
    );
  }
});
