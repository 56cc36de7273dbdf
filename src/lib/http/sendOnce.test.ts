import { fakeServer, gatewayError, jsonReply } from '@/testing/fakeServer';

import { http } from './client';
import { sendOnce, watchList } from './sendOnce';

const leave = (id: number) => ({ id, title: '事假一天' });
const refusal = () => jsonReply({ status: 1, msg: '不能重复申请' });

beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate'] }));
afterEach(() => jest.useRealTimers());

/** The outcome of work that may pause in between. */
async function outcomeOf(work: Promise<unknown>) {
  const outcome = work.catch((error: Error) => `${error.name}: ${error.message}`);
  await jest.runAllTimersAsync();
  return outcome;
}

test.each([
  ['its reply was lost', () => gatewayError(), [leave(1), leave(2)], leave(2)],
  ['it failed, though an equal one stands', () => gatewayError(), [leave(1)], 'ApiError: 请求失败 (502)'],
  ['it was refused', refusal, [leave(1), leave(2)], 'ApiError: 不能重复申请'],
])('an addition is told from an equal earlier one when %s', async (_when, reply, after, outcome) => {
  fakeServer({ '/leave': reply });
  const list = jest
    .fn()
    .mockResolvedValue(after)
    .mockResolvedValueOnce([leave(1)]);
  const findNew = await watchList<ReturnType<typeof leave>>(list);
  const sent = sendOnce(http.post('/leave'), () => findNew(({ title }) => title === '事假一天'));
  expect(await outcomeOf(sent)).toEqual(outcome);
});
