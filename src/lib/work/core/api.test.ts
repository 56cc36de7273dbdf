import { workHttp } from '@/lib/http/workClient';
import { financeReportsApi } from '@/lib/work/finance/api';

import { storeApi } from './api';

const get = jest.spyOn(workHttp, 'get');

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
    () => financeReportsApi.dailyReport('refund', { dateBasis: 'beijing', includeFee: 1 }),
  ],
])('defaults and the fields of the caller make /api/%s', async (address, request) => {
  get.mockResolvedValue(null);
  await request();
  expect(get).toHaveBeenLastCalledWith(`/api/${address}`);
});

test.each([
  [[{ id: 1 }, { id: 2 }], [1, 2], 2],
  [{ list: [{ id: 1 }], total: 31 }, [1], 31],
  [{ total: '7' }, [], 7],
  [null, [], 0],
])('the reply %j reads as a page', async (reply, ids, total) => {
  get.mockResolvedValue(reply);
  const page = await financeReportsApi.payments({});
  expect([page.list.map(({ id }) => id), page.total]).toEqual([ids, total]);
});
