import { secureStorage } from '@/lib/device/secureStorage';
import { useAlertQueue } from '@/lib/dialog/alerts';
import { clearSession, setSession } from '@/lib/http/tokens';
import { workHttp } from '@/lib/http/workClient';
import { deferred } from '@/testing/deferred';
import { fakeServer, noNetwork, platformReply, settle } from '@/testing/fakeServer';
import { account, exchangeReply, merchantRefusal, merchantReply, signInAsStaff } from '@/testing/merchant';

import { onLeaveBusiness } from './leaveBusiness';
import { getAccounts } from './savedWorkSession';
import { useWorkStore } from './workStore';

const work = useWorkStore.getState;
const EXCHANGE = '/api/auth/app-exchange';
const ACCESS = '/api/rbac/my-access';

beforeEach(() => signInAsStaff(account(1), account(2)));

/** A fresh process on a phone where a version that kept its tokens unprotected left these accounts. */
async function startApp(savedAccounts: string) {
  jest.resetModules();
  const { storage }: typeof import('@/lib/device/storage') = require('@/lib/device/storage');
  const { workHttp }: typeof import('@/lib/http/workClient') = require('@/lib/http/workClient');
  const { useWorkStore: store }: typeof import('./workStore') = require('./workStore');
  await storage.setText('work_accounts', savedAccounts);
  await storage.setJson('work_active', {
    businessId: 2,
    workspace: 'advisor',
    portal: 'sales',
    stadiumId: 21,
  });
  return { storage, workHttp, started: store.getState };
}

it('reopens the saved choice, moving tokens out of the key-value store and dropping unusable accounts', async () => {
  const accounts = [account(1), account(2), account(3, { refreshToken: '' })];
  const { storage, workHttp, started } = await startApp(JSON.stringify(accounts));
  fakeServer({ '/api/early': () => merchantReply('answered') });
  // As from a screen that is opened by its address.
  const early = [workHttp.post('/api/early'), workHttp.get('/api/early')];
  expect(await Promise.all(early)).toEqual(['answered', 'answered']);
  await started().hydrate();
  expect(started()).toMatchObject({ hydrated: true, businessId: 2, workspace: 'advisor', stadiumId: 21 });
  expect(started().accounts).toHaveLength(2);
  expect(await storage.getText('work_accounts')).toBeNull();
});

it('starts without accounts when the saved ones cannot be read, or when the member signs out meanwhile', async () => {
  const broken = await startApp('{broken');
  await broken.started().hydrate();
  expect(broken.started()).toMatchObject({ accounts: [], businessId: null });

  const { started } = await startApp(JSON.stringify([account(2)]));
  await Promise.all([started().hydrate(), started().clear()]);
  expect(started()).toMatchObject({ accounts: [], businessId: null });
});

describe('exchange', () => {
  it('rests after a verdict, keeps the accounts without a network, and shares one request', async () => {
    const log = fakeServer({ [EXCHANGE]: noNetwork });
    expect(await work().exchange()).toBe(true);
    expect(log).toHaveLength(0);
    const forced = [work().exchange({ force: true }), work().exchange({ force: true })];
    expect(await Promise.all(forced)).toEqual([true, true]);
    expect(log).toHaveLength(1);
  });

  it('renews a member token that ran out, and ends the accounts only when the new one is refused too', async () => {
    const refresh = () => platformReply({ token: 'renewed', refresh_token: 'next' });
    const replies = [merchantRefusal(401), exchangeReply(account(2))];
    const log = fakeServer({
      [EXCHANGE]: () => replies.shift() ?? merchantRefusal(401),
      '/v1/platform/auth/refresh': refresh,
    });
    expect(await work().exchange({ force: true })).toBe(true);
    expect(log.at(-1)?.body).toEqual({ token: 'renewed' });
    expect(work()).toMatchObject({ businessId: 2, stadiumId: 20 });

    expect(await work().exchange({ force: true })).toBe(false);
    expect(getAccounts()).toEqual([]);
  });

  it.each([
    ['accounts', exchangeReply(account(1))],
    ['refusal', merchantRefusal(401)],
  ])("gives the next member their own accounts, not the last one's late %s", async (_, lateReply) => {
    const late = deferred<Response>();
    fakeServer({ [EXCHANGE]: () => late.promise });
    const first = work().exchange({ force: true });
    await settle();
    await Promise.all([work().clear(), clearSession()]);

    await signInAsStaff(account(3));
    late.resolve(lateReply);
    await first;
    expect(work()).toMatchObject({ accounts: [account(3)], checking: false });
    expect(getAccounts()).toEqual([account(3)]);
  });

  it('leaves nothing to a member who signs in over another, even when their exchange fails', async () => {
    fakeServer({ [EXCHANGE]: noNetwork });
    await setSession('other', 'other-refresh');
    expect(await work().exchange({ force: true })).toBe(false);
  });
});

it('revokes every account at sign-out and stores nothing of an exchange begun before', async () => {
  const late = deferred<Response>();
  const log = fakeServer({ [EXCHANGE]: () => late.promise, '/api/auth/logout': noNetwork });
  const exchange = work().exchange({ force: true });
  await settle();
  await work().clear({ revoke: true });
  late.resolve(exchangeReply(account(1)));
  expect(await exchange).toBe(false);
  expect(log.slice(1).map(({ body }) => body)).toEqual([
    { refreshToken: 'refresh-1' },
    { refreshToken: 'refresh-2' },
  ]);
  expect(await secureStorage.get('work_accounts')).toBeNull();
});

describe('the access record', () => {
  it('is asked for once in a context, and dropped when that has changed', async () => {
    const log = fakeServer({ [ACCESS]: () => merchantReply({ allowedPortals: ['store'] }) });
    const loads = [work().loadAccess(), work().loadAccess()];
    void work().selectBusiness(2);
    expect(await Promise.all(loads)).toEqual([null, null]);
    expect(work().access).toBeNull();
    expect(log).toHaveLength(1);
  });

  it('leads back to the default portal when the chosen one was withdrawn', async () => {
    await work().selectWorkspace('advisor');
    fakeServer({
      [ACCESS]: ({ headers }) =>
        headers.get('x-portal') === 'sales'
          ? merchantRefusal(403)
          : merchantReply({ allowedPortals: ['store'] }),
    });
    await work().loadAccess();
    expect(work()).toMatchObject({ workspace: 'manager', access: { allowedPortals: ['store'] } });
  });

  it.each(['store', 'hq'] as const)(
    'fails when the default portal (%s) is no way out',
    async (defaultPortal) => {
      await signInAsStaff(account(1, { defaultPortal }));
      fakeServer({ [ACCESS]: () => merchantRefusal(403) });
      await expect(work().loadAccess()).rejects.toMatchObject({ status: 403 });
    },
  );
});

it('reads the rights again when something is refused, at most once a minute, and tells of a store that is gone', async () => {
  let stadiumIds = [10, 12];
  const log = fakeServer({
    '/api/x': () => merchantRefusal(403),
    '/api/stadiums': () => merchantReply([{ id: 10 }, { id: 12, name: '中关村店' }]),
    [ACCESS]: () => merchantReply({ allowedPortals: ['store'], stadiumIds }),
  });
  await work().loadAccess();
  await work().loadStadiums();
  stadiumIds = [12];
  for (let attempt = 0; attempt < 3; attempt++) {
    await expect(workHttp.get('/api/x')).rejects.toMatchObject({ status: 403 });
    await settle();
  }
  expect(log.filter(({ path }) => path === ACCESS)).toHaveLength(2);
  expect(useAlertQueue.getState().at(-1)).toMatchObject({ message: '已切换到「中关村店」。' });
});

describe('the stores', () => {
  const stores = () => merchantReply([{ id: 11, status: 2 }, { id: 12 }]);

  it('come from the staff options when their own route is refused, and settle the chosen one', async () => {
    fakeServer({
      '/api/stadiums': () => merchantRefusal(403),
      '/api/staff/stadium-options': stores,
      '/api/catalog/regions': noNetwork,
    });
    await work().loadStadiums();
    expect(work()).toMatchObject({ scopeLoaded: true, regions: [], stadiumId: 12 });
  });

  it('of a business that was left meanwhile are dropped', async () => {
    fakeServer({ '/api/stadiums': stores });
    const load = work().loadStadiums();
    await work().selectBusiness(2);
    await load;
    expect(work()).toMatchObject({ stadiums: [], scopeLoaded: false, stadiumId: 20 });
  });
});

it('keeps the head-office scope through a change of workspace, not of business', async () => {
  work().setHqScope([3, 3, 5], [1], [2]);
  await work().selectWorkspace('advisor');
  expect(work()).toMatchObject({ hqStadiumIds: [3, 5], hqProjectTypeIds: [1], hqStadiumId: null });
  work().setHqStadium(7);
  expect(work()).toMatchObject({ hqStadiumId: 7, hqProjectTypeIds: null, hqRegions: [2] });
  await work().selectBusiness(2);
  expect(work()).toMatchObject({ hqStadiumIds: null, hqStadiumId: null, hqRegions: null });
});

it('forgets what it holds of a business when that is left, not at a change of store or workspace', async () => {
  const forget = jest.fn();
  onLeaveBusiness(forget);
  await work().selectStadium(11);
  await work().selectWorkspace('advisor');
  expect(forget).not.toHaveBeenCalled();
  await work().selectBusiness(2);
  expect(forget).toHaveBeenCalledTimes(1);
});
