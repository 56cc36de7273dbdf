/*
 * Runs hrApi against a fake server and looks at the requests that reach it. The first table fixes
 * the exact address of a filtered list, query order included: empty strings drop out, while false
 * stays in. The second fixes when the reading of a whole list stops.
 */
import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import { hrApi } from './hrApi';
import { extraQuery, NO_FILTERS, type HrFilters } from './list';
import type { HrSection } from './sections';

beforeAll(() => signInAsStaff(account(1)));

test.each<[HrSection, Partial<HrFilters>, string]>([
  ['hiring', { status: '5', mine: true }, '/api/hiring-requests/page?page=1&status=5'],
  ['cases', {}, '/api/hr/cases/page?page=1&mine=false&overdue=false'],
  [
    'candidates',
    { positions: ['a', 'b'], campus: '3' },
    '/api/hr/candidates/page?page=1&position=a%2Cb&stadiumId=3',
  ],
])('the %s list filtered by %j asks %s', async (section, chosen, address) => {
  // NO_FILTERS has no archive, so it is set here to make a complete HrFilters.
  const filters: HrFilters = { ...NO_FILTERS, archive: '', ...chosen };
  // The fake server's routes are named by path alone, so the query is cut off.
  const sent = fakeServer({ [address.replace(/\?.*/, '')]: () => merchantReply({}) });
  await hrApi.page(section, 1, filters.keyword, filters.status, extraQuery(section, filters));
  expect(sent.map(({ path }) => path)).toEqual([address]);
});

// With 250 held the pages bring 100, 100 and 50 rows, and the total ends the loop. With 200 and no
// total, a third, empty page has to end it. With 9000 the limit of 50 pages leaves 5000 read.
test.each([
  { held: 0, total: 0, requests: 1, read: 0 },
  { held: 250, total: 250, requests: 3, read: 250 },
  { held: 200, total: undefined, requests: 3, read: 200 },
  { held: 9000, total: undefined, requests: 50, read: 5000 },
])(
  '$held employees with the total $total take $requests requests',
  async ({ held, total, requests, read }) => {
    // Shared by the requests of one case: each reply takes up to 100 from it.
    let left = held;
    const sent = fakeServer({
      '/api/hr/employees'() {
        const length = Math.min(100, left);
        left -= length;
        return merchantReply({ list: Array.from({ length }, () => ({})), total });
      },
    });
    expect(await hrApi.employees()).toHaveLength(read);
    expect(sent).toHaveLength(requests);
  },
);
