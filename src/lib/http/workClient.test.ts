import { getAccounts } from '@/lib/workSession/savedWorkSession';
import { useWorkStore } from '@/lib/workSession/workStore';
import { deferred } from '@/testing/deferred';
import { fakeServer, gatewayError, jsonReply, settle, type SentRequest } from '@/testing/fakeServer';
import { account, exchangeReply, merchantRefusal, merchantReply, signInAsStaff } from '@/testing/merchant';

import { workHttp } from './workClient';

const work = useWorkStore.getState;
const renewedPair = () => merchantReply({ accessToken: 'renewed', refreshToken: 'renewed-refresh' });
const onlyRenewed = ({ token }: SentRequest) =>
  token === 'renewed' ? merchantReply('done') : merchantRefusal(401);
const count = (log: SentRequest[], path: string) => log.filter((sent) => sent.path === path).length;

beforeEach(() => signInAsStaff(account(1), account(2)));
afterEach(() => jest.useRealTimers());

it.each<[string, Response, object]>([
  ['a gateway page', gatewayError(), { status: 502, message: '请求失败 (502)' }],
  ['an unknown route', gatewayError(404), { status: 404, message: '功能暂不可用，请更新到最新版本' }],
  ['a missing record', merchantRefusal(404), { status: 404, message: '请求失败 (404)' }],
  [
    'a refusal inside a 200',
    jsonReply({ ok: false, error: { code: 'FULL', message: '名额已满', details: [3] } }),
    { status: 200, code: 'FULL', message: '名额已满', details: [3] },
  ],
])('words %s', async (_, reply, error) => {
  fakeServer({ '/api/x': () => reply });
  await expect(workHttp.get('/api/x')).rejects.toMatchObject(error);
});

it('names the scope that each workspace needs, and no other', async () => {
  await signInAsStaff(
    account(1, { allowedPortals: ['hq', 'store'], allowedWorkspaces: ['finance', 'operations', 'manager'] }),
  );
  work().setHqScope([10, 11]);
  const log = fakeServer({ '/api/x': () => merchantReply() });
  for (const workspace of ['manager', 'finance', 'operations'] as const) {
    await work().selectWorkspace(workspace);
    await workHttp.get('/api/x');
  }
  const names = ['x-portal', 'x-stadium-id', 'x-role-workspace', 'x-operations-stadium'];
  expect(log.map(({ headers }) => names.map((name) => headers.get(name)))).toEqual([
    ['store', '10', null, null],
    ['hq', null, null, null],
    ['hq', null, 'operations', '10,11'],
  ]);
});

it('gives up on a read that hangs, and on a receipt whose second half never comes', async () => {
  jest.useFakeTimers();
  fakeServer({
    '/api/x': () => deferred<Response>().promise,
    '/api/file': () => Object.assign(new Response(), { blob: () => deferred<Blob>().promise }),
  });
  const failure = workHttp.get('/api/x').catch((error: unknown) => error);
  const noReceipt = workHttp.fileData('/api/file').catch((error: unknown) => error);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(await failure).toMatchObject({ status: 408, code: 'READ_TIMEOUT' });
  await jest.advanceTimersByTimeAsync(150_000);
  expect(await noReceipt).toMatchObject({ name: 'TimeLimitError' });
});

describe('a refused token', () => {
  it('is renewed once for all requests, those refused late included', async () => {
    const late = deferred();
    const log = fakeServer({
      '/api/x': onlyRenewed,
      '/api/slow': (sent) => late.promise.then(() => onlyRenewed(sent)),
      '/api/auth/refresh': renewedPair,
    });
    const slow = workHttp.get('/api/slow');
    expect(await Promise.all([workHttp.get('/api/x'), workHttp.post('/api/x')])).toEqual(['done', 'done']);
    late.resolve();
    expect(await slow).toBe('done');
    expect(count(log, '/api/auth/refresh')).toBe(1);
    expect(getAccounts().map(({ accessToken }) => accessToken)).toEqual(['renewed', 'access-2']);
  });

  it('is renewed only once for a request that is refused again', async () => {
    const log = fakeServer({ '/api/x': () => merchantRefusal(401), '/api/auth/refresh': renewedPair });
    await expect(workHttp.post('/api/x')).rejects.toMatchObject({ code: 'UNAUTHORIZED' });
    expect([count(log, '/api/x'), count(log, '/api/auth/refresh')]).toEqual([2, 1]);
  });

  it('waits for the exchange under way when it cannot be renewed', async () => {
    const exchange = deferred<Response>();
    fakeServer({
      '/api/x': onlyRenewed,
      '/api/auth/refresh': () => merchantRefusal(401),
      '/api/auth/app-exchange': () => exchange.promise,
    });
    void work().exchange({ force: true });
    const reply = workHttp.get('/api/x');
    await settle();
    exchange.resolve(exchangeReply(account(1, { accessToken: 'renewed' })));
    expect(await reply).toBe('done');
  });

  it.each([
    ['business', () => work().selectBusiness(2)],
    ['store', () => work().selectStadium(11)],
    ['workspace', () => work().selectWorkspace('advisor')],
  ])('never moves a write into the %s chosen meanwhile', async (_, switchAway) => {
    const log = fakeServer({ '/api/x': onlyRenewed, '/api/auth/refresh': renewedPair });
    const write = workHttp.post('/api/x');
    await switchAway();
    await write;
    const [, refresh, retry] = log;
    expect(refresh?.body).toEqual({ refreshToken: 'refresh-1' });
    expect([retry?.headers.get('x-portal'), retry?.headers.get('x-stadium-id')]).toEqual(['store', '10']);
  });

  it('neither lends its write nor its new pair to a colleague who signs in meanwhile', async () => {
    const refresh = deferred<Response>();
    fakeServer({ '/api/x': onlyRenewed, '/api/auth/refresh': () => refresh.promise });
    const write = workHttp.post('/api/x');
    await settle();
    const colleague = account(1, { staffId: 7, accessToken: 'colleague', refreshToken: 'colleague-refresh' });
    await signInAsStaff(colleague);

    const log = fakeServer({});
    refresh.resolve(renewedPair());
    await expect(write).rejects.toMatchObject({ name: 'SenderGone' });
    expect(log).toEqual([]);
    expect(getAccounts()).toEqual([colleague]);
  });
});

it('shows no receipt of another kind of file, or of a business that was left', async () => {
  fakeServer({ '/api/file': () => new Response('<script>', { headers: { 'content-type': 'text/html' } }) });
  await expect(workHttp.fileData('/api/file')).rejects.toThrow('凭证格式或大小不支持');
  const receipt = workHttp.fileData('/api/file');
  void work().selectBusiness(2);
  await expect(receipt).rejects.toThrow('工作身份已切换，请重新打开凭证');
});
