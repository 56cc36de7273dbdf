import * as salesApi from '@/lib/work/facades/salesApi';
import { fakeServer, gatewayError } from '@/testing/fakeServer';
import { account, merchantRefusal, merchantReply, signInAsStaff } from '@/testing/merchant';

beforeAll(() => signInAsStaff(account(1)));

const page = (...ids: number[]) => merchantReply({ items: ids.map((id) => ({ id })), total: ids.length });

function serve(read: Response, ...searches: Response[]) {
  return fakeServer({
    '/api/crm/customers/7': () => read.clone(),
    '/api/crm/customers': () => searches.shift() ?? page(),
  });
}

test('a lead that cannot be read is searched for, its own scope first, past a search that fails', async () => {
  const sent = serve(gatewayError(), gatewayError(), page(6, 7));
  expect((await salesApi.customerDetail(7, '13800001111', 'public'))?.id).toBe(7);
  expect(sent.slice(1).map(({ path }) => /scope=(\w+)/.exec(path)?.[1])).toEqual(['public', 'mine']);
});

test('a lead is missing only when the server has said so everywhere', async () => {
  serve(merchantRefusal(404));
  expect([await salesApi.customerDetail(7), await salesApi.customerDetail(7, '13800001111')]).toEqual([
    null,
    null,
  ]);
  serve(gatewayError(500));
  await expect(salesApi.customerDetail(7)).rejects.toMatchObject({ status: 500 });
  serve(merchantRefusal(404), page(), gatewayError(503), gatewayError(502));
  await expect(salesApi.customerDetail(7, '13800001111')).rejects.toMatchObject({ status: 503 });
});

test('a claim that won nothing is no success', async () => {
  const replies = [{ claimed: 0 }, { claimed: 1 }, {}];
  fakeServer({ '/api/crm/customers/claim': () => merchantReply(replies.shift()) });
  await expect(salesApi.claimCustomers([3, 4])).rejects.toThrow('已被认领');
  expect([await salesApi.claimCustomers([3, 4]), await salesApi.claimCustomers([3, 4])]).toEqual([1, 2]);
});
