import { act, renderHook } from '@testing-library/react-native';

import { storage } from '@/lib/device/storage';
import { useWorkStore } from '@/lib/workSession/workStore';
import { deferred } from '@/testing/deferred';
import { fakeServer, settle } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import {
  commonMenuPendingKey,
  parseCommonKeys,
  saveCommonKeys,
  syncCommonKeys,
  type CommonMenuRemote,
} from './commonMenuSync';
import { useCommonMenuKeys } from './useCommonMenuKeys';

const LIST = 'work_common_menu:1:100:manager';
const PENDING = commonMenuPendingKey(LIST);

const offline = () => Promise.reject(new Error('offline'));
const holding = (manager: unknown) => ({ workspaces: { manager } });
const sync = (remote: CommonMenuRemote) => syncCommonKeys(storage, remote, LIST, 'manager');
const save = (remote: CommonMenuRemote, keys: string[]) =>
  saveCommonKeys(storage, remote, LIST, 'manager', keys);
const onDevice = async () => [await storage.getJson(LIST), await storage.getText(PENDING)];

beforeEach(() => storage.removeByPrefix('work_common_menu:'));

it('reads only distinct keys out of what is stored', () => {
  expect(['["a",1,"","b","a"]', '{}', '[', null].map(parseCommonKeys)).toEqual([
    ['a', 'b'],
    null,
    null,
    null,
  ]);
});

it.each([
  { device: null, pending: false, server: null, keys: null, pushed: false },
  { device: null, pending: true, server: ['s'], keys: ['s'], pushed: false },
  { device: ['d'], pending: false, server: [], keys: [], pushed: false },
  { device: ['d'], pending: true, server: ['s'], keys: ['d'], pushed: true },
  { device: ['d'], pending: false, server: 'no list', keys: ['d'], pushed: true },
])('settles %j', async ({ device, pending, server, keys, pushed }) => {
  if (device) await storage.setJson(LIST, device);
  if (pending) await storage.setText(PENDING, '1');
  const put = jest.fn(async () => {});

  expect(await sync({ get: async () => holding(server), save: put })).toEqual({ keys, synced: true });
  expect(put.mock.calls).toEqual(pushed ? [['manager', device]] : []);
  expect(await onDevice()).toEqual([keys, pending && !pushed ? '1' : null]);
});

it.each(['its request', 'its push of an earlier edit'])(
  'keeps an offline edit that was made while a sync waited for %s',
  async (stage) => {
    const late = deferred<unknown>();
    const pushes = stage !== 'its request';
    if (pushes) await save({ get: offline, save: offline }, ['old']);
    const syncing = sync(
      pushes
        ? { get: async () => holding(null), save: () => late.promise }
        : { get: () => late.promise, save: offline },
    );
    await settle();

    const saving = save({ get: offline, save: offline }, ['new']);
    await settle();
    expect(await onDevice()).toEqual([['new'], '1']);

    late.resolve(holding(['old']));
    await syncing;
    expect(await saving).toBe(false);
    expect(await onDevice()).toEqual([['new'], '1']);
  },
);

it('never sends a list to a business that was chosen while it waited', async () => {
  await signInAsStaff(account(1), account(2));
  const late = deferred<Response>();
  const replies = [late.promise];
  const log = fakeServer({ '/api/staff/me/common-menu': () => replies.shift() ?? merchantReply({}) });
  const { result } = await renderHook(() => useCommonMenuKeys('manager'));
  await act(settle);

  await act(async () => {
    const saving = result.current.save(['members']);
    await useWorkStore.getState().selectBusiness(2);
    late.resolve(merchantReply({}));
    expect(await saving).toBe(false);
  });
  await act(settle);

  expect(log.filter(({ body }) => body)).toEqual([]);
  expect(await onDevice()).toEqual([['members'], '1']);
  expect(result.current).toMatchObject({ loaded: true, keys: null });
});
