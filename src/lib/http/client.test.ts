/*
 * These tests run the member's client against a fake server whose log shows which requests left,
 * in what order and with which token. Each starts with the pair 'old' and 'old-refresh'. Where
 * '/x' refuses only the old token, one call passes through the whole recovery: a 401, a refresh,
 * and a second attempt with 'new'. Replies held back by `deferred` fix the order in which a
 * refusal, a refresh and a change of member meet.
 */
import { deferred } from '@/testing/deferred';
import {
  fakeServer,
  gatewayError,
  jsonReply,
  noNetwork,
  platformReply,
  settle,
  unauthorized,
  type SentRequest,
} from '@/testing/fakeServer';

import { API_BASE } from './apiBase';
import { http } from './client';
import { qs } from './qs';
import { getRefreshToken, getToken, setSession } from './tokens';

const REFRESH = '/v1/platform/auth/refresh';
const EXPIRED = { name: 'ApiError', status: 401, message: '登录已过期，请重新登录' };

/**
 * Matched by name alone, since its message is taken from whatever made the refresh fail.
 */
const NOT_LET_IN = { name: 'NotLetIn' };

const newPair = () => platformReply({ token: 'new', refresh_token: 'new-refresh' });
/**
 * Echoes the token it was sent, so a result of 'new' proves that the request was repeated after
 * the refresh.
 */
const refusesOldToken = ({ token }: SentRequest) => (token === 'old' ? unauthorized() : platformReply(token));

beforeEach(() => setSession('old', 'old-refresh'));

test('a query keeps 0 and false, and drops what is empty', () => {
  // A value is dropped if its text is empty: 0 becomes '0' and stays, while [] becomes '' and
  // goes.
  expect(qs({ a: 0, b: '', c: null, d: 'x y', e: false, f: [1, 2], g: [] })).toBe(
    '?a=0&d=x%20y&e=false&f=1%2C2',
  );
  expect(qs({ a: undefined })).toBe('');
});

test.each([
  [() => jsonReply({ status: 3, msg: '', message: '场地已满' }), 'ApiError', '场地已满'],
  [() => jsonReply({ status: 3 }), 'ApiError', '请求失败 (200)'],
  [() => jsonReply(null), 'ApiError', '请求失败 (200)'],
  [() => gatewayError(), 'ApiError', '请求失败 (502)'],
  [() => gatewayError(404), 'ApiError', '功能暂不可用，请稍后再试或更新到最新版本'],
  [noNetwork, 'NetworkError', '网络连接失败，请检查网络后重试'],
])('a failure is put into words (%#)', async (reply, name, message) => {
  fakeServer({ '/x': reply });
  await expect(http.get('/x')).rejects.toMatchObject({ name, message });
});

test('requests refused together, or a little later, share one refresh', async () => {
  const late = deferred<Response>();
  // The refusal of '/slow' is held back until the refresh is over. By then the stored token
  // differs from the refused one, so `recoverSession` repeats the request without a second
  // refresh.
  const log = fakeServer({
    '/x': refusesOldToken,
    '/slow': ({ token }) => (token === 'old' ? late.promise : platformReply(token)),
    [REFRESH]: newPair,
  });
  const slow = http.get('/slow');
  expect(await Promise.all([http.get('/x'), http.post('/x')])).toEqual(['new', 'new']);
  late.resolve(unauthorized());
  expect(await slow).toBe('new');
  expect(log.filter(({ path }) => path === REFRESH)).toMatchObject([
    { path: REFRESH, method: 'POST', token: '', body: { refresh_token: 'old-refresh' } },
  ]);
});

test('in a browser on the site of the backend each change that leaves has a key of its own, and nothing else has', async () => {
  const keys = [];
  for (const origin of [undefined, 'https://elsewhere.example', new URL(API_BASE).origin]) {
    Object.assign(globalThis, { location: origin && { origin } });
    // The round before has left 'new' behind, with which '/x' would not refuse and the log would
    // be shorter.
    setSession('old', 'old-refresh');
    const log = fakeServer({ '/x': refusesOldToken, [REFRESH]: newPair });
    await http.post('/x');
    await http.get('/x');
    keys.push(log.map(({ headers }) => headers.get('idempotency-key')));
  }
  const none = [null, null, null, null];
  // Each round logs the refused POST, the refresh, the repeated POST and the GET. Only the two
  // POSTs go through `sendOnce`.
  expect(keys).toEqual([none, none, [expect.any(String), null, expect.any(String), null]]);
  expect(keys[2]?.[0]).not.toBe(keys[2]?.[2]);
});

test.each([
  [{}, ['/x', REFRESH, '/x']],
  [{ noRetry: true }, ['/x']],
])('a lasting 401 with %j ends after %j', async (options, paths) => {
  const log = fakeServer({ '/x': unauthorized, [REFRESH]: newPair });
  await expect(http.get('/x', options)).rejects.toMatchObject(EXPIRED);
  expect(log.map(({ path }) => path)).toEqual(paths);
});

// Only an answer of the backend ends the session. Where `buyPair` throws instead, the refresh
// token is kept, so a later request can try again.
test.each([
  ['is refused', () => jsonReply({ status: 1 }), EXPIRED, ''],
  ['brings half a pair', () => platformReply({ token: 'new' }), EXPIRED, ''],
  ['finds no network', noNetwork, NOT_LET_IN, 'old-refresh'],
  ['meets a gateway error', () => gatewayError(), NOT_LET_IN, 'old-refresh'],
  ["meets a hotspot's login page", () => gatewayError(200), NOT_LET_IN, 'old-refresh'],
])('a refresh that %s', async (_, reply, error, kept) => {
  fakeServer({ '/x': unauthorized, [REFRESH]: reply });
  await expect(http.get('/x')).rejects.toMatchObject(error);
  expect(getRefreshToken()).toBe(kept);
});

test.each([
  ['a new pair', REFRESH, newPair],
  ['a refused refresh', REFRESH, () => jsonReply({ status: 1 })],
  ['a 401', '/x', unauthorized],
])("%s for the last member leaves the next one's session alone", async (_, path, reply) => {
  const late = deferred<Response>();
  // In the last case `path` is '/x' itself, and the later key replaces `refusesOldToken`.
  const log = fakeServer({ '/x': refusesOldToken, [path]: () => late.promise });
  const order = http.post('/x');
  // The order must be waiting for the held reply before the next member signs in.
  await settle();
  await setSession('next', 'next-refresh');
  late.resolve(reply());
  await expect(order).rejects.toMatchObject({ name: 'SenderGone' });
  expect(getToken()).toBe('next');
  expect(log.map(({ token }) => token)).not.toContain('next');
});
