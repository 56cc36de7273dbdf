/*
 * Calls the store and finance facades against a fake server, signed in as staff. The first table
 * pins the exact addresses that arguments and defaults produce; the second pins how differently
 * shaped replies become a page.
 */
import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import * as financeReportsApi from './financeReportsApi';
import * as storeApi from './storeApi';

beforeAll(() => signInAsStaff(account(1)));

// An empty `stadiumIds` leaves no trace in the address, while `[3, 5]` is joined by an encoded
// comma. `dailyReport` fills in `legacy` and `false` when the caller gives neither.
test.each<[string, () => Promise<unknown>]>([
  ['notifications/inbox?pageSize=50&page=2', () => storeApi.notifications({ page: 2, pageSize: 50 })],
  ['reports/operation-efficiency', () => storeApi.operationEfficiency({ stadiumIds: [] })],
  [
    'reports/operation-efficiency?dim=day&stadiumIds=3%2C5',
    () => storeApi.operationEfficiency({ stadiumIds: [3, 5], dim: 'day' }),
  ],
  [
    'finance/daily-report?type=payment&dateBasis=legacy&includeFee=false',
    () => financeReportsApi.dailyReport('payment', {}),
  ],
  [
    'finance/daily-report?type=refund&dateBasis=beijing&includeFee=true',
    () => financeReportsApi.dailyReport('refund', { dateBasis: 'beijing', includeFee: true }),
  ],
])('defaults and the fields of the caller make /api/%s', async (address, request) => {
  // The handler is registered under the path without its query; the query is compared below.
  const sent = fakeServer({ [`/api/${address.split('?')[0]}`]: () => merchantReply(null) });
  await request();
  // Comparing the whole list also fails the test if a call sends a second request.
  expect(sent.map(({ path }) => path)).toEqual([`/api/${address}`]);
});

// A bare array is its own total, a total sent as the text '7' becomes a number, and a null reply
// is an empty page.
test.each([
  [[{ id: 1 }, { id: 2 }], [1, 2], 2],
  [{ list: [{ id: 1 }], total: 31 }, [1], 31],
  [{ total: '7' }, [], 7],
  [null, [], 0],
])('the reply %j reads as a page', async (reply, ids, total) => {
  fakeServer({ '/api/finance/payments': () => merchantReply(reply) });
  const page = await financeReportsApi.payments({});
  expect([page.list.map(({ id }) => id), page.total]).toEqual([ids, total]);
});
