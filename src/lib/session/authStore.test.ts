/*
 * Runs the session store against a fake backend and checks who counts as signed in, and what stays
 * on the phone, through start, sign-in, refresh, profile save and sign-out. Every test begins with
 * `startApp`, which seeds the storage of a signed-in member and loads the modules anew; the store
 * stays unhydrated until the test calls `hydrate`. Work that `hydrate` leaves running, such as the
 * profile request, is given time by `settle`. `log` lists the requests in the order they were
 * sent.
 */
import { deferred } from '@/testing/deferred';
import { fakeServer, jsonReply, noNetwork, platformReply, settle, unauthorized } from '@/testing/fakeServer';

// Compiled here, so that the first test does not spend its time limit on it.
import './authStore';

jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));

const PROFILE = '/v1/platform/member/profile';
const LOGIN = '/v1/platform/auth/login';
const REFRESH = '/v1/platform/auth/refresh';

/**
 * A function, because the body of a `Response` can be read only once.
 */
const newPair = () => platformReply({ token: 'new', refresh_token: 'new-refresh' });

/** A fresh process on a phone where member 1 is signed in, by a version that kept its tokens unprotected. */
async function startApp(handlers: Parameters<typeof fakeServer>[0] = {}) {
  // Modules required from here on are new instances with empty memory. Handles taken before a
  // second `startApp`, mocks included, belong to the earlier run, which is why tests require
  // `expo-secure-store` again after it.
  jest.resetModules();
  const { storage }: typeof import('@/lib/device/storage') = require('@/lib/device/storage');
  await storage.setText('auth_token', 'old');
  await storage.setText('auth_refresh_token', 'old-refresh');
  await storage.setJson('auth_user', { userId: 1, nickname: '林晓雨', phone: '13800000001' });
  const { useAuthStore, requireAuth }: typeof import('./authStore') = require('./authStore');
  const { http }: typeof import('@/lib/http/client') = require('@/lib/http/client');
  const { router } = require('expo-router');
  return { auth: useAuthStore.getState, log: fakeServer(handlers), requireAuth, http, storage, router };
}

test('a member is not taken for a guest before the stored session has been read', async () => {
  const { auth, requireAuth, http, router, storage, log } = await startApp({
    [PROFILE]: () => platformReply({ nickname: '晓雨' }),
  });
  // Asked before `hydrate`, so `requireAuth` can only subscribe and wait. Once the member is read
  // it runs again and finds them signed in, hence no push to the login screen.
  requireAuth();
  await Promise.all([http.get('/early'), auth().hydrate()]);
  await settle();
  // The request was made while the tokens were still being read, yet carries the stored one: it
  // has to wait for them.
  expect(log[0]).toMatchObject({ path: '/early', token: 'old' });
  expect(router.push).not.toHaveBeenCalled();
  // The reply names no phone, so the stored number must survive the newer record.
  expect(auth().user).toMatchObject({ userId: 1, nickname: '晓雨', phone: '13800000001' });
  expect(await storage.getText('auth_token')).toBeNull();
});

test('protected storage that fails is asked again, and if it stays shut nothing is deleted', async () => {
  const first = await startApp({ [PROFILE]: () => platformReply({}) });
  const glitch = new Error('keystore');
  // Four rejections over two keys make two failed rounds; the reads after them succeed, and the
  // member must still be found.
  const read = require('expo-secure-store').getItemAsync;
  // Two keys are read side by side.
  for (let count = 0; count < 4; count++) read.mockRejectedValueOnce(glitch);
  await first.auth().hydrate();
  expect(first.auth().user).toMatchObject({ nickname: '林晓雨' });

  const { auth, requireAuth, router, storage } = await startApp();
  require('expo-secure-store').getItemAsync.mockRejectedValue(glitch);
  await storage.setText('work_active', 'chosen');
  // Waits as above, but ends with no user, so the login screen is opened, and exactly once.
  requireAuth();
  await auth().hydrate();
  expect(auth()).toMatchObject({ hydrated: true, user: null });
  expect(router.push.mock.calls).toEqual([['/login']]);
  // `hydrate` forgets a member without tokens only if the session could be read. Here it could
  // not, so the old token and the member must remain for a later start.
  const left = ['auth_token', 'auth_user', 'work_active'].map((key) => storage.getText(key));
  expect(await Promise.all(left)).toEqual(['old', expect.stringContaining('林晓雨'), 'chosen']);
});

test('staff accounts are asked for with the renewed token when the stored one has run out', async () => {
  const { auth, log } = await startApp({
    // The old token gets a 401, which leads to a refresh and a second attempt with the new token.
    // Only after that does `hydrate` present the token for the staff accounts, so the one exchange
    // must carry `new`.
    [PROFILE]: ({ token }) => (token === 'old' ? unauthorized() : platformReply({})),
    [REFRESH]: newPair,
  });
  await auth().hydrate();
  await settle();
  expect(log.filter(({ path }) => path.includes('exchange'))).toMatchObject([{ body: { token: 'new' } }]);
});

test('a profile reply that is nonsense leaves the member their name', async () => {
  // The reply is a bare text, which `getProfile` turns into null, and `fetchUser` then leaves the
  // member as they are.
  const { auth } = await startApp({ [PROFILE]: () => platformReply('busy') });
  await auth().hydrate();
  await settle();
  expect(auth().user).toMatchObject({ nickname: '林晓雨' });
});

test('a profile that was asked for before a save does not undo it', async () => {
  // Holds back the profile that `hydrate` asks for. The save raises `saves` from 0 to 1 meanwhile,
  // so `fetchUser` sees that its reply is older than the save and drops it.
  const late = deferred<Response>();
  const { auth } = await startApp({
    [PROFILE]: ({ method }) => (method === 'GET' ? late.promise : platformReply({})),
  });
  await auth().hydrate();
  await auth().updateProfile({ nickname: '晓雨' });
  late.resolve(platformReply({ nickname: '林晓雨' }));
  await settle();
  expect(auth().user).toMatchObject({ nickname: '晓雨' });
});

test('a refused refresh signs the member out', async () => {
  // The refresh is answered, but with a status that refuses it, so no renewed token can rescue the
  // request.
  const { auth, http } = await startApp({ '/x': unauthorized, [REFRESH]: () => jsonReply({ status: 1 }) });
  await auth().hydrate();
  await expect(http.get('/x')).rejects.toThrow('登录已过期');
  // No `settle` is needed: `forgetMember` empties `user` before it first waits for anything.
  expect(auth().user).toBeNull();
});

test.each([
  ['profile', () => platformReply({ id: 1, nickname: '林晓雨' })],
  ['401', unauthorized],
])('a late %s of the last member does not touch the next', async (_, reply) => {
  // Member 1's profile request stays open across the sign-out and the sign-in of member 42. By the
  // time it is answered the session number has changed, so neither a good reply may rename the new
  // member nor a 401 sign them out.
  const late = deferred<Response>();
  const { auth, storage } = await startApp({
    [PROFILE]: () => late.promise,
    // The reply holds no `user`, so the id comes from `user_id` and the phone from the login form.
    [LOGIN]: () => platformReply({ token: 'next', user_id: 42 }),
  });
  await auth().hydrate();
  await auth().logout();
  await auth().loginSms('13900000042', '123456');
  late.resolve(reply());
  await settle();
  expect(auth().user).toMatchObject({ userId: 42, nickname: '球友', phone: '13900000042' });
  expect(await storage.getJson('auth_user')).toEqual(auth().user);
});

test('a login that cannot be saved says so and leaves no token in use', async () => {
  const { auth, http, log } = await startApp({
    [LOGIN]: () => platformReply({ token: 'next', user_id: 42 }),
  });
  // Saving the tokens fails after the backend has accepted the login. `finishLogin` must then
  // forget the member again, which the empty token of the next request shows.
  require('expo-secure-store').setItemAsync.mockRejectedValue(new Error('keystore'));
  await expect(auth().loginSms('13900000042', '123456')).rejects.toThrow('无法保存登录状态');
  await http.get('/x');
  expect(log.at(-1)).toMatchObject({ path: '/x', token: '' });
});

test.each([
  ['cannot be reached', noNetwork],
  ['never answers', () => deferred<Response>().promise],
])("logout removes all that was the member's when the backend %s", async (_, reply) => {
  const { auth, storage, log } = await startApp({
    '/v1/platform/auth/logout': reply,
    '/v1/platform/push/unregister': reply,
  });
  await auth().hydrate();
  // The first two must go and the last must stay, because the login screen offers that number
  // again. The push token is also what the unregister request sends.
  for (const key of ['chat:7', 'push_expo_token', 'auth_last_phone']) await storage.setText(key, 'kept');
  jest.useFakeTimers();
  // Logout waits up to 3000 ms for the unregister request and then up to 3000 ms for the logout
  // request. Ten seconds of fake time cover both when neither is answered.
  await Promise.all([auth().logout(), jest.advanceTimersByTimeAsync(10_000)]);
  jest.useRealTimers();
  // The unregister request must go out while the session still has its token, so before anything
  // is forgotten.
  expect(log).toContainEqual(expect.objectContaining({ token: 'old', body: { expo_token: 'kept' } }));
  expect(auth().user).toBeNull();
  expect(await require('expo-secure-store').getItemAsync('auth_token')).toBeNull();
  const left = await Promise.all(
    ['auth_user', 'chat:7', 'push_expo_token', 'auth_last_phone'].map(storage.getText),
  );
  expect(left).toEqual([null, null, null, 'kept']);
});

describe('what a member leaves behind', () => {
  /** Stores a key as an earlier run did: in this one, nothing of its subject is loaded. */
  async function startWithBelongings(handlers?: Parameters<typeof startApp>[0]) {
    const app = await startApp(handlers);
    const { belongingsOf }: typeof import('./belongings') = require('./belongings');
    // This also writes the tag `owned_by_member:conversation`. Removal finds the key by that tag,
    // since no loaded code knows of it.
    await belongingsOf('member').storage.setText('conversation', '你好');
    await belongingsOf('business').storage.setText('half_filled_form', '王先生');
    const { onSignOut }: typeof import('./signOut') = require('./signOut');
    // One forgetter that throws must not keep the others from running.
    onSignOut(() => {
      throw new Error('a faulty subject');
    });
    const handoff: typeof import('@/lib/navigation/handoff') = require('@/lib/navigation/handoff');
    handoff.setHandoff('address:1', { name: '林晓雨' });
    // Collects what is still there, one entry from memory and two from storage. Missing ones are
    // filtered out, so three entries mean that nothing is gone and an empty list that everything
    // is.
    async function left() {
      await settle();
      const stored = await Promise.all(['conversation', 'half_filled_form'].map(app.storage.getText));
      return [handoff.takeHandoff('address:1'), ...stored].filter(Boolean);
    }
    return { ...app, left };
  }
  type App = Awaited<ReturnType<typeof startApp>>;

  test.each<[string, (app: App) => Promise<unknown>]>([
    ['a sign-out', ({ auth }) => auth().logout()],
    ['a session that the backend ended', ({ http }) => http.get('/x').catch(() => {})],
    ['a sign-in over theirs', ({ auth }) => auth().loginSms('13800000002', '1234')],
  ])('goes with %s', async (_, leave) => {
    const app = await startWithBelongings({
      '/x': unauthorized,
      [REFRESH]: unauthorized,
      // A different id, so that the third case really puts another member in place of the first.
      [LOGIN]: () => platformReply({ token: 'second', user_id: 2 }),
    });
    await app.auth().hydrate();
    expect(await app.left()).toHaveLength(3);
    await leave(app);
    expect(await app.left()).toEqual([]);
  });

  it('goes at the next start when the sign-out was cut short', async () => {
    const { auth, storage, left } = await startWithBelongings();
    // `forgetMember` removes `auth_user` last, so a member without a token is the state that an
    // interrupted sign-out leaves. `hydrate` recognises it and clears the rest.
    await storage.remove('auth_token');
    await auth().hydrate();
    expect(await left()).toEqual([]);
  });
});

test('a password change that needed a refresh names the renewed session as the one to keep', async () => {
  const { auth, log } = await startApp({
    '/v1/user/password': ({ token }) => (token === 'old' ? unauthorized() : platformReply()),
    [REFRESH]: newPair,
  });
  await auth().changePassword({ way: 'sms', oldPassword: 'x', code: ' 1234 ', password: 'p', confirm: 'p' });
  // Entry 0 is the refused attempt, 1 the refresh and 2 the repeat. Its body is built anew and so
  // names `new-refresh`; the code is trimmed, and the old password is left out for the `sms` way.
  expect(log[2]?.body).toEqual({ code: '1234', new_password: 'p', refresh_token: 'new-refresh' });
});
