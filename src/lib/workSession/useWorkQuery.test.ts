import { act, renderHook } from '@testing-library/react-native';

import { deferred } from '@/testing/deferred';
import { account, signInAsStaff } from '@/testing/merchant';

import { cachedResult, cacheWriter, clearWorkQueryCache } from './queryCache';
import { useWorkQuery } from './useWorkQuery';
import { useWorkStore } from './workStore';

const work = useWorkStore.getState;

let replies: ReturnType<typeof deferred<string>>[] = [];
function readFigures() {
  replies.push(deferred<string>());
  return replies.at(-1)!.promise;
}

async function openScreen() {
  replies = [];
  const hook = await renderHook(() => useWorkQuery(readFigures, [], { cached: true }));
  return {
    ...hook,
    answer: (n: number, value: string) => act(async () => replies[n]!.resolve(value)),
  };
}

beforeEach(() => signInAsStaff(account(1)));
afterEach(() => jest.restoreAllMocks());

it('neither shows nor caches the late reply of another store', async () => {
  const { result, answer } = await openScreen();
  await act(() => work().selectStadium(11));
  await answer(0, 'store 10');
  expect(result.current).toMatchObject({ data: null, loading: true });
  await answer(1, 'store 11');
  await act(() => work().selectStadium(10));
  expect(result.current.data).toBeNull();
  await act(async () => work().setHqScope(null, null, [2]));
  await answer(2, 'every region');
  expect(result.current.data).toBeNull();
});

const LOADED_STORES = {
  scopeLoaded: true,
  regions: [1, 2].map((id) => ({ id, name: `${id}区` })),
  stadiums: [10, 20].map((id) => ({ id, name: '', status: 1, regionId: id / 10, projectTypeId: null })),
};

it('asks once, whenever the stores load', async () => {
  const { result, answer } = await openScreen();
  await act(async () => useWorkStore.setState(LOADED_STORES));
  await answer(0, 'first reply');
  expect(result.current.data).toBe('first reply');
  expect(replies).toHaveLength(1);
});

it('keeps what it shows while it loads again because the loaded stores have changed the query', async () => {
  await signInAsStaff(account(2, { defaultPortal: 'hq', allowedPortals: ['hq'] }));
  const { result, answer } = await openScreen();
  await answer(0, 'every store, under a form');
  await act(async () => useWorkStore.setState(LOADED_STORES));
  expect(result.current).toMatchObject({ data: 'every store, under a form', loading: false });
  await answer(1, 'the home region');
  expect(result.current.data).toBe('the home region');

  await act(async () => work().setHqScope([10]));
  expect(result.current.data).toBeNull();
  expect(replies).toHaveLength(3);
});

it('shows a recent result at once while it asks again, but not an old one', async () => {
  await (await openScreen()).answer(0, 'earlier');
  const { result } = await openScreen();
  expect(result.current).toMatchObject({ data: 'earlier', loading: false });

  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 300_000);
  expect((await openScreen()).result.current).toMatchObject({ data: null, loading: true });
});

it('caches nothing of a load that began before the cache was emptied', async () => {
  const { answer } = await openScreen();
  clearWorkQueryCache();
  await answer(0, 'of the last member');
  expect((await openScreen()).result.current.data).toBeNull();
});

it('drops the oldest of too many results', () => {
  for (const arg of [...Array(200).keys(), 200]) cacheWriter(readFigures, String(arg))(arg);
  expect(['0', '1', '200'].map((arg) => cachedResult(readFigures, arg))).toEqual([undefined, 1, 200]);
});
