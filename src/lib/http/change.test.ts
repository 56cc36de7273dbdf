import { isOffline } from '@/lib/device/network';
import { useAlertQueue } from '@/lib/dialog/alerts';
import { fakeServer, gatewayError, jsonReply, noNetwork, platformReply } from '@/testing/fakeServer';

import { http } from './client';
import { sendOnce } from './sendOnce';

jest.mock('@/lib/device/network', () => ({ isOffline: jest.fn(async () => false) }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** How a request ends, with every pause and every time limit on the way run out. */
async function outcomeOf(work: Promise<unknown>) {
  const outcome = work.then(
    (reply) => reply,
    (error: Error) => `${error.name}: ${error.message}`,
  );
  await jest.runAllTimersAsync();
  return outcome;
}

const LOST = 'Unconfirmed: 没有收到答复，可能已经生效。请先查看结果，再决定是否重试。';

test.each([
  ['no answer', noNetwork, LOST],
  ["a gateway's page", () => gatewayError(), LOST],
  ['a connection that hangs', () => new Promise<Response>(() => {}), LOST],
  [
    "the backend's own trouble",
    () => jsonReply({ status: 1, msg: '系统繁忙' }, 500),
    /^Unconfirmed: 系统繁忙，可能/,
  ],
  ['a refusal', () => jsonReply({ status: 1, msg: '余额不足' }), 'ApiError: 余额不足'],
])('a change that meets %s', async (_, reply, outcome) => {
  fakeServer({ '/buy': reply });
  expect(await outcomeOf(http.post('/buy', { id: Math.random() }))).toMatch(outcome);
});

test('an unanswered order is sent again only if its user says so', async () => {
  let answer: () => Response | Promise<Response> = noNetwork;
  const log = fakeServer({ '/order': () => answer() });
  const order = (court: number) => outcomeOf(http.post('/order', { court }));
  await order(1);
  answer = () => platformReply('made');
  expect(await order(2)).toBe('made');

  const again = http.post('/order', { court: 1 }).catch((error: Error) => error.name);
  await jest.runAllTimersAsync();
  useAlertQueue.getState()[0]!.answer();
  expect(await again).toBe('NotSentAgain');

  const meant = http.post('/order', { court: 1 });
  await jest.runAllTimersAsync();
  const [question] = useAlertQueue.getState();
  question!.answer(question!.buttons[1]);
  expect(await meant).toBe('made');
  expect(await order(1)).toBe('made');
  expect(log.map(({ body }) => body)).toEqual([1, 2, 1, 1].map((court) => ({ court })));
});

test('a request with a key of its own is sent until it is answered', async () => {
  const replies = [noNetwork, gatewayError, () => platformReply('made')];
  const log = fakeServer({ '/top-up': () => replies.shift()!() });
  expect(await outcomeOf(http.post('/top-up', { amount: 1000, requestKey: 'a' }))).toBe('made');
  expect(log).toHaveLength(3);
});

test.each([
  ['finds it once the network is back', [null, { orderId: 7 }], { orderId: 7 }],
  ['finds nothing', [false], 'NetworkError: 网络连接失败，请检查网络后重试'],
  ['cannot look', [null, null, null], LOST],
])('the look for an unanswered change %s', async (_, looks, outcome) => {
  fakeServer({ '/card': noNetwork });
  async function find() {
    const found = looks.shift();
    if (found === null) throw new Error('离线');
    return found;
  }
  expect(await outcomeOf(sendOnce(http.post('/card', { id: Math.random() }), find))).toEqual(outcome);
});

test('a phone that knows it is offline sends nothing', async () => {
  jest.mocked(isOffline).mockResolvedValueOnce(true);
  const log = fakeServer({});
  expect(await outcomeOf(http.del('/note'))).toBe('Error: 当前没有网络，请联网后重试');
  expect(log).toEqual([]);
});
