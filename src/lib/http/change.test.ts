import {
  fakeServer,
  gatewayError,
  jsonReply,
  noNetwork,
  platformReply,
  unauthorized,
} from '@/testing/fakeServer';

const mockStored = new Map<string, string>();
let mockIsFull = false;
let mockIsOffline = false;

jest.mock('@/lib/device/network', () => ({ isOffline: async () => mockIsOffline }));
jest.mock('@react-native-async-storage/async-storage', () => ({
  __esModule: true,
  default: {
    getItem: async (key: string) => mockStored.get(key) ?? null,
    async setItem(key: string, value: string) {
      if (mockIsFull) throw new Error('full');
      mockStored.set(key, value);
    },
    removeItem: async (key: string) => void mockStored.delete(key),
  },
}));

let http: typeof import('./client').http;
let alerts: typeof import('@/lib/dialog/alerts').useAlertQueue;
let session: typeof import('./tokens');
let member: number | undefined;

/** What the device stores is left, and nothing else. */
function startApp() {
  jest.resetModules();
  const client = require('./client') as typeof import('./client');
  http = client.http;
  client.onAskForMember(() => member);
  alerts = (require('@/lib/dialog/alerts') as typeof import('@/lib/dialog/alerts')).useAlertQueue;
  session = require('./tokens') as typeof import('./tokens');
}

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  mockStored.clear();
  mockIsFull = false;
  member = 1;
  startApp();
});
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

/** Lets the request come to its question, if it has one, and presses that button. */
async function answer(button: string) {
  await jest.advanceTimersByTimeAsync(10);
  const [question] = alerts.getState();
  question?.answer(question.buttons.find(({ text }) => text === button));
  return !!question;
}

const LOST = 'Unconfirmed: 没有收到答复，可能已经生效。请先查看结果，再决定是否重新提交。';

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
  ['a backend without that route', () => gatewayError(404), /^ApiError: 功能暂不可用/],
])('a change that meets %s', async (_, reply, outcome) => {
  fakeServer({ '/buy': reply });
  expect(await outcomeOf(http.post('/buy'))).toMatch(outcome);
});

/** A backend that carries everything out. Its answers get lost while the line is bad. */
function world() {
  const made = new Set<string>();
  const line = { lost: noNetwork as (() => Promise<Response>) | null };
  const reply = () => line.lost?.() ?? platformReply('made');
  fakeServer({
    '/top-up'({ body }) {
      made.add((body as { key: string }).key);
      return reply();
    },
    '/name'() {
      made.add('the name');
      return reply();
    },
    '/order'() {
      made.add(`order ${made.size}`);
      return reply();
    },
  });
  return { made, line };
}

const hangs = () => new Promise<Response>(() => {});

const KINDS: Record<string, () => Promise<unknown>> = {
  'a request key': () => http.post('/top-up', { amount: 50 }, { withKey: (key) => ({ amount: 50, key }) }),
  'a harmless repeat': () => http.put('/name', { name: '小林' }),
  'a plain change': () => http.post('/order', { court: 3, picture: `https://files.test/${Math.random()}` }),
};

const MEANWHILE: Record<string, () => unknown> = {
  'its answer was lost': () => {},
  'the app was started again': startApp,
  'its member signed out and in': async () => {
    await session.clearSession();
    await session.setSession('b', 'b');
  },
};

describe.each(Object.keys(KINDS))('%s is made once', (kind) => {
  const send = () => KINDS[kind]!();
  const asks = kind !== 'a harmless repeat';

  async function sendAgain() {
    const second = outcomeOf(send());
    expect(await answer('取消')).toBe(asks);
    expect(await second).toMatch(asks ? 'NotSentAgain' : 'made');
  }

  test.each(Object.keys(MEANWHILE))('though %s', async (event) => {
    const { made, line } = world();
    expect(await outcomeOf(send())).toMatch('Unconfirmed: 没有收到答复，可能已经生效');
    await MEANWHILE[event]!();
    line.lost = null;
    await sendAgain();
    expect(made.size).toBe(1);
  });

  test('though the device is full', async () => {
    mockIsFull = true;
    const { made, line } = world();
    await outcomeOf(send());
    line.lost = null;
    await sendAgain();
    expect(made.size).toBe(1);
  });

  test('though its screen was left while it was slow', async () => {
    const { made, line } = world();
    line.lost = hangs;
    const first = send().catch((error: Error) => error.name);
    await jest.advanceTimersByTimeAsync(5000);
    line.lost = null;
    const second = send().catch((error: Error) => error.name);
    expect(await answer('取消')).toBe(asks);
    expect(await second).toBe(asks ? 'NotSentAgain' : 'made');
    await jest.runAllTimersAsync();
    await first;
    expect(made.size).toBe(1);
  });
});

test.each([
  ['breaks off', noNetwork, 20_000],
  ['hangs', hangs, 31_000],
])('what may arrive twice is sent again until a line that %s is back', async (_, lost, backAfterMs) => {
  const { made, line } = world();
  line.lost = lost;
  setTimeout(() => (line.lost = null), backAfterMs);
  expect(await outcomeOf(KINDS['a request key']!())).toBe('made');
  expect(made.size).toBe(1);
});

test('an older value is not sent again after a newer one', async () => {
  const LIGHT = { repeatable: true, sets: 'light 5' };
  let isBad = true;
  const log = fakeServer({
    '/me': () => (isBad ? noNetwork() : platformReply()),
    '/lights/5/on': noNetwork,
    '/lights/5/off': () => platformReply(),
  });
  const earlier = [http.put('/me', { name: '小林' }), http.post('/lights/5/on', {}, LIGHT)];
  const outcomes = earlier.map((sent) => sent.catch((error: Error) => error.name));
  await jest.advanceTimersByTimeAsync(1000);
  isBad = false;
  await http.put('/me', { name: '小李' });
  await http.post('/lights/5/off', {}, LIGHT);
  await jest.runAllTimersAsync();
  expect(await Promise.all(outcomes)).toEqual(['Unconfirmed', 'Unconfirmed']);
  const changes = log.filter(({ method }) => method !== 'HEAD');
  expect(changes.map(({ path }) => path)).toEqual(['/me', '/lights/5/on', '/me', '/lights/5/off']);
  expect(changes[2]?.body).toEqual({ name: '小李' });
});

test.each([
  ['a plain change', '再次提交', 2],
  ['a request key', '接着上次的办', 1],
  ['a request key', '新办一笔', 2],
])('%s is sent again by「%s」, and the next one unasked', async (kind, button, times) => {
  const { made, line } = world();
  await outcomeOf(KINDS[kind]!());
  line.lost = null;
  const again = outcomeOf(KINDS[kind]!());
  await answer(button);
  expect(await again).toBe('made');
  expect(made.size).toBe(times);
  expect(await outcomeOf(KINDS[kind]!())).toBe('made');
});

test('a change that is answered while its user is asked about it is not made again', async () => {
  const { made, line } = world();
  line.lost = () => new Promise((resolve) => setTimeout(() => resolve(platformReply('made')), 5000));
  const first = KINDS['a plain change']!();
  await jest.advanceTimersByTimeAsync(1000);
  const second = outcomeOf(KINDS['a plain change']!());
  expect(await first).toBe('made');
  await answer('再次提交');
  expect(await second).toMatch('NotSentAgain');
  expect(made.size).toBe(1);
});

test('only with the same content can the user go on with the last one', async () => {
  const { line } = world();
  const topUp = (remark: string) =>
    http.post('/top-up', { amount: 50, remark }, { withKey: (key) => ({ amount: 50, remark, key }) });
  await outcomeOf(topUp('电费'));
  line.lost = null;
  const another = outcomeOf(topUp('水费'));
  expect(await answer('接着上次的办')).toBe(true);
  expect(await another).toMatch('NotSentAgain');
});

test('what is answered after its member has signed out stays open', async () => {
  const { made, line } = world();
  line.lost = () => new Promise((resolve) => setTimeout(() => resolve(platformReply('made')), 5000));
  const first = KINDS['a plain change']!().catch((error: Error) => error.name);
  await jest.advanceTimersByTimeAsync(1000);
  await session.clearSession();
  await jest.runAllTimersAsync();
  expect(await first).toBe('SenderGone');
  await session.setSession('b', 'b');
  const second = outcomeOf(KINDS['a plain change']!());
  expect(await answer('取消')).toBe(true);
  expect(await second).toMatch('NotSentAgain');
  expect(made.size).toBe(1);
});

test('another amount, phone number, member and day are not asked about', async () => {
  fakeServer({ '/buy': noNetwork });
  const buy = (amount: number, phone = '13800000001') => http.post('/buy', { amount, phone });
  expect(await outcomeOf(buy(1))).toBe(LOST);
  expect(await outcomeOf(buy(2))).toBe(LOST);
  expect(await outcomeOf(buy(1, '13800000002'))).toBe(LOST);
  member = 2;
  expect(await outcomeOf(buy(1))).toBe(LOST);
  member = 1;
  jest.setSystemTime(Date.now() + 25 * 3_600_000);
  expect(await outcomeOf(buy(1))).toBe(LOST);
});

test('a repeat that is refused leaves open what became of the first', async () => {
  const replies = [noNetwork, () => jsonReply({ status: 1, msg: '已经取消' })];
  fakeServer({ '/cancel': () => replies.shift()!() });
  const outcome = await outcomeOf(http.post('/cancel', {}, { repeatable: true }));
  expect(outcome).toMatch('Unconfirmed: 上次提交没有收到答复，可能已经生效；重发后的答复是「已经取消」');
});

test('a member who signs in meanwhile neither sends nor is told of what the last one began', async () => {
  await session.setSession('a', 'a');
  const log = fakeServer({ '/name': noNetwork });
  const renaming = http.put('/name').catch((error: Error) => error.name);
  await jest.advanceTimersByTimeAsync(1000);
  await session.clearSession();
  await session.setSession('b', 'b');
  await jest.runAllTimersAsync();
  expect(await renaming).toBe('SenderGone');
  expect(log.filter(({ path }) => path === '/name')).toMatchObject([{ token: 'a' }]);
});

test('a phone that knows it is offline sends nothing', async () => {
  mockIsOffline = true;
  const log = fakeServer({});
  expect(await outcomeOf(http.del('/note'))).toBe('Error: 当前没有网络，请联网后重试');
  expect(log).toEqual([]);
  mockIsOffline = false;
});

test('a change is not made by a session that cannot be renewed for want of a network', async () => {
  await session.setSession('old', 'old');
  fakeServer({ '/buy': unauthorized, '/v1/platform/auth/refresh': noNetwork });
  expect(await outcomeOf(http.post('/buy'))).toBe('NotLetIn: 网络连接失败，请检查网络后重试');
});
