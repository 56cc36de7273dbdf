import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { createStore } from 'zustand';

import { useAlertQueue } from '@/lib/dialog/alerts';
import { localDay } from '@/lib/format/time';
import { API_BASE } from '@/lib/http/apiBase';
import { noteMade } from '@/lib/http/made';
import { ReplyError, Unconfirmed } from '@/lib/http/refusal';
import { send } from '@/lib/http/send';
import { followServerClock, serverDate } from '@/lib/http/serverClock';
import { deferred } from '@/testing/deferred';
import { fakeServer, noNetwork, platformReply } from '@/testing/fakeServer';

import { OnTopContext } from './shown';
import { createSignal } from './signal';
import { singleFlight } from './singleFlight';
import { useAction, type Change } from './useAction';
import { useLoad } from './useLoad';
import { useToday } from './useNow';
import { useOptimistic } from './useOptimistic';
import { usePagedList, type ListPage, type PagedListOptions } from './usePagedList';
import { startPolling } from './usePolling';
import { useReload } from './useReload';

jest.mock('@/lib/device/appState', () => ({ isForeground: () => true, onForeground: () => () => {} }));

/** A backend whose replies the test sends by hand, in any order. */
function slowBackend<T>() {
  const replies: ReturnType<typeof deferred<T>>[] = [];
  const request = jest.fn((_?: number) => {
    replies.push(deferred<T>());
    return replies.at(-1)!.promise;
  });
  return {
    request,
    answer: (n: number, value: T) => act(async () => replies[n]!.resolve(value)),
    fail: (n: number, message: string) => act(async () => replies[n]!.reject(new Error(message))),
  };
}

const start = (work: () => unknown) => act(async () => void work());

beforeEach(() => useAlertQueue.setState([], true));

describe('useLoad', () => {
  async function setUp() {
    const backend = slowBackend<string>();
    const hook = await renderHook((id: number) => useLoad(backend.request, [id]), { initialProps: 1 });
    return { ...backend, ...hook };
  }

  it('never shows the reply of another key or of an older request', async () => {
    const { result, rerender, answer } = await setUp();
    await answer(0, 'one');
    await start(result.current.reload);
    await rerender(2);
    expect(result.current).toMatchObject({ data: null, loading: true });
    await start(result.current.reload);
    await answer(3, 'two');
    await answer(2, 'two, older');
    await answer(1, 'one, late');
    expect(result.current).toMatchObject({ data: 'two', loading: false });
  });

  it('lets no reply that was under way undo `setData`', async () => {
    const { result, answer } = await setUp();
    await answer(0, 'unsigned');
    await start(result.current.reload);
    await start(() => result.current.setData('signed'));
    await answer(1, 'unsigned');
    expect(result.current.data).toBe('signed');
    await answer(2, 'signed, with its date');
    expect(result.current.data).toBe('signed, with its date');
  });

  it('loads again after a failure and keeps its data when a reload fails', async () => {
    const { result, answer, fail } = await setUp();
    await fail(0, '');
    expect(result.current).toMatchObject({ loading: false, error: '加载失败' });
    await start(result.current.reload);
    expect(result.current).toMatchObject({ loading: true, error: '' });
    await answer(1, 'one');
    await start(result.current.refresh);
    await fail(2, '网络异常');
    expect(result.current).toMatchObject({ data: 'one', error: '网络异常', refreshing: false });
  });
});

describe('usePagedList', () => {
  async function setUp(options: Partial<PagedListOptions<string>> = {}) {
    const backend = slowBackend<ListPage<string>>();
    const hook = await renderHook(
      (filter: number) => usePagedList(backend.request, [filter], { keyOf: (item) => item, ...options }),
      { initialProps: 1 },
    );
    return { ...backend, ...hook };
  }

  it('appends without repeats and asks for a failed page again, once at a time', async () => {
    const { result, request, answer, fail } = await setUp();
    await answer(0, { items: ['a', 'b'], hasMore: true });
    await start(result.current.loadMore);
    await start(result.current.loadMore);
    await fail(1, '超时');
    await start(result.current.loadMore);
    await answer(2, { items: ['b', 'c'], hasMore: false });
    await start(result.current.loadMore);
    expect(result.current.items).toEqual(['a', 'b', 'c']);
    expect(request.mock.calls.flat()).toEqual([1, 2, 2]);
  });

  it('lets no page overtake a refresh, even when an older page answers meanwhile', async () => {
    const { result, request, answer } = await setUp();
    await answer(0, { items: ['a'], hasMore: true });
    await start(result.current.loadMore);
    await start(result.current.refresh);
    await answer(1, { items: ['stale'], hasMore: true });
    await start(result.current.loadMore);
    await answer(2, { items: ['fresh'], hasMore: true });
    expect(result.current.items).toEqual(['fresh']);
    expect(request.mock.calls.flat()).toEqual([1, 2, 1]);
  });

  it('is renewed as far as it was read', async () => {
    const { result, answer } = await setUp();
    await answer(0, { items: ['a'], hasMore: true });
    await start(result.current.loadMore);
    await answer(1, { items: ['b'], hasMore: true });
    await start(result.current.reload);
    await answer(2, { items: ['new'], hasMore: true });
    await answer(3, { items: ['a'], hasMore: true });
    expect(result.current.items).toEqual(['new', 'a']);
  });

  it('goes on to the page that was asked for during a renewal, or that a renewal overtook', async () => {
    const { result, request, answer } = await setUp();
    await answer(0, { items: ['a'], hasMore: true });
    await start(result.current.reload);
    await start(result.current.loadMore);
    await answer(1, { items: ['a'], hasMore: true });
    await start(result.current.reload);
    await answer(3, { items: ['a'], hasMore: true });
    await answer(4, { items: ['b'], hasMore: false });
    expect(result.current).toMatchObject({ items: ['a', 'b'], loadingMore: false });
    expect(request.mock.calls.flat()).toEqual([1, 1, 2, 1, 2]);
  });

  it('ends where a backend goes on promising more and brings nothing', async () => {
    const endless = jest.fn(async () => ({ items: ['a'], hasMore: true }));
    const { result } = await renderHook(() => usePagedList(endless, [], { keyOf: (item) => item }));
    await start(result.current.loadMore);
    expect(result.current).toMatchObject({ items: ['a'], hasMore: false });
  });

  it('keeps restored rows when the first page fails, and never appends that page under them', async () => {
    const { result, answer, fail } = await setUp({ restore: async () => ['kept'] });
    await fail(0, '离线');
    expect(result.current.items).toEqual(['kept']);
    await start(result.current.loadMore);
    await answer(1, { items: ['fresh'], hasMore: false });
    expect(result.current.items).toEqual(['fresh']);
  });

  it('starts anew for another key while a page of the old one is under way', async () => {
    const { result, rerender, answer } = await setUp();
    await rerender(2);
    await answer(1, { items: ['new'], hasMore: false });
    await answer(0, { items: ['old'], hasMore: true });
    expect(result.current).toMatchObject({ items: ['new'], hasMore: false });
  });

  it('lets no first page that was under way bring back a removed row', async () => {
    const { result, answer } = await setUp();
    await answer(0, { items: ['a', 'b'], hasMore: false });
    await start(result.current.reload);
    await start(() => result.current.setItems((items) => items.slice(1)));
    await answer(1, { items: ['a', 'b'], hasMore: false });
    expect(result.current.items).toEqual(['b']);
  });

  it('drops the rows of the previous filter when the new one fails', async () => {
    const { result, rerender, answer, fail } = await setUp({ keepPrevious: true });
    await answer(0, { items: ['a'], hasMore: false });
    await rerender(2);
    expect(result.current.items).toEqual(['a']);
    await fail(1, '离线');
    expect(result.current.items).toEqual([]);
  });
});

test('an action takes one of two quick presses, also while its question is open', async () => {
  const { request, fail } = slowBackend<void>();
  const { result } = await renderHook(useAction);
  const press = () => result.current.run({ confirm: { title: '提现？' }, request, onError: '提现失败' });
  await start(() => [press(), press()]);
  const [question, ...others] = useAlertQueue.getState();
  expect(others).toEqual([]);
  await start(() => question!.answer(question!.buttons[1]));
  await start(press);
  await fail(0, '余额不足');
  expect(request).toHaveBeenCalledTimes(1);
  expect(useAlertQueue.getState()).toMatchObject([{ title: '提现失败', message: '余额不足' }]);
  expect(result.current.busy).toBe(false);
});

test.each([
  ['a success', () => Promise.resolve(), 1],
  ['a refusal', () => Promise.reject(new ReplyError('该订单已取消', 200, true)), 1],
  ['a lost reply', () => Promise.reject(new Unconfirmed('没有收到答复')), 1],
  ['nothing sent', () => Promise.reject(new Error('当前没有网络')), 0],
])('after %s a change is announced if what is shown may be out of date', async (_, request, times) => {
  const announces = createSignal();
  const heard = jest.fn();
  announces.listen(heard);
  const { result } = await renderHook(useAction);
  await act(() => result.current.run({ request, announces, onError: jest.fn() }));
  expect(heard).toHaveBeenCalledTimes(times);
});

describe('a change that must not be made twice', () => {
  const request = async () => noteMade({ at: Date.parse('2026-05-01T04:00:00Z'), seenIn: '我的订单' });
  const told = () => useAlertQueue.getState().map(({ message }) => message);

  async function send(change: Partial<Change<void>>, { isShown = true, isOpen = true } = {}) {
    const onTop = createStore(() => isShown);
    const { result } = await renderHook(() => useAction(isOpen), {
      wrapper: ({ children }: { children: ReactNode }) =>
        createElement(OnTopContext, { value: onTop }, children),
    });
    await act(() => result.current.run({ request, onError: '提交失败', ...change }));
  }

  it.each([
    ['has left its screen', { isShown: false }],
    ['has closed its sheet', { isOpen: false }],
  ])('is told to whoever %s, once', async (_, place) => {
    await send({}, place);
    expect(told()).toEqual(['2026-05-01 12:00 提交的操作已经完成，可在「我的订单」查看，不用再次提交。']);
    await send({ onMade: jest.fn() }, place);
    expect(told()).toHaveLength(1);
  });

  it('is told as unpaid where its screen cannot lead on to the payment', async () => {
    await send({ isUnpaid: () => true, onMade: jest.fn() }, { isShown: false });
    expect(told()).toEqual([expect.stringContaining('还没有付款')]);
  });

  it('is not told where its screen shows it, nor is one that does no harm twice', async () => {
    await send({});
    await send({ request: async () => {} }, { isShown: false });
    expect(told()).toEqual([]);
  });
});

test('what is shown, or has failed to load, is read anew once the backend answers again', async () => {
  jest.useFakeTimers();
  let reply = noNetwork;
  fakeServer({ '/': () => reply() });
  const { signal } = new AbortController();
  const request = jest.fn(() => send(`${API_BASE}/`, { method: 'GET', signal }).then(() => 'read'));
  const { result } = await renderHook(() => useLoad(request, [], { reloadOnFocus: false }));
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(result.current.error).toBe('网络连接失败，请检查网络后重试');
  expect(request).toHaveBeenCalledTimes(1);
  reply = async () => platformReply();
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(result.current.data).toBe('read');
  jest.useRealTimers();
});

test('a request that never gets an answer, though all others do, is repeated less and less often', async () => {
  jest.useFakeTimers();
  fakeServer({ '/report': noNetwork });
  const { signal } = new AbortController();
  const request = jest.fn(() => send(`${API_BASE}/report`, { method: 'GET', signal }));
  const { unmount } = await renderHook(() => useLoad(request, []));
  await act(() => jest.advanceTimersByTimeAsync(5 * 60_000));
  expect(request.mock.calls.length).toBeLessThan(12);
  await unmount();
  jest.useRealTimers();
});

test('polling waits for a slow tick, but goes on after one that hangs', async () => {
  jest.useFakeTimers();
  const tick = jest.fn(() => new Promise(() => {}));
  const stop = startPolling(tick, 4000, true);
  await jest.advanceTimersByTimeAsync(29_000);
  expect(tick).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(4000);
  expect(tick).toHaveBeenCalledTimes(2);
  stop();
  jest.useRealTimers();
});

test('an optimistic change is shown at once and put back when it fails', async () => {
  const { request, fail } = slowBackend<void>();
  const show = jest.fn();
  const { result } = await renderHook(useOptimistic);
  void result.current({ from: false, to: true, show, request });
  void result.current({ from: true, to: false, show, request });
  await fail(0, '离线');
  expect(show.mock.calls.flat()).toEqual([true, false]);
});

test('a single flight is shared while it runs and not after it failed', async () => {
  const fly = singleFlight<void>();
  const work = jest.fn(() => Promise.reject(new Error('离线')));
  await Promise.allSettled([fly('a', work), fly('a', work), fly('b', work)]);
  await Promise.allSettled([fly('a', work)]);
  expect(work).toHaveBeenCalledTimes(3);
});

it.each([
  ['loads once on a screen that is shown as it opens', true, 0],
  ['asks again when a screen that was opened out of sight is shown', false, 1],
])('useReload %s', async (_, isShown, reloads) => {
  const onTop = createStore(() => isShown);
  const reload = jest.fn();
  await renderHook(() => useReload(reload, { reloadOnFocus: true }), {
    wrapper: ({ children }: { children: ReactNode }) =>
      createElement(OnTopContext, { value: onTop }, children),
  });
  await act(async () => onTop.setState(true, true));
  expect(reload).toHaveBeenCalledTimes(reloads);
});

test('a list for a day that a wrong phone clock gave is loaded again', async () => {
  const { result } = await renderHook(() => useLoad(async () => localDay(serverDate()), []));
  await act(async () => followServerClock('Fri, 02 Jan 2032 04:00:00 GMT', Date.now()));
  expect(result.current.data).toBe('2032-01-02');
  await act(async () => followServerClock(new Date().toUTCString(), Date.now()));
});

test('the first reply puts a day right that a wrong phone clock gave', async () => {
  const { result } = await renderHook(() => localDay(useToday()));
  await act(async () => followServerClock('Fri, 02 Jan 2032 04:00:00 GMT', Date.now()));
  expect(result.current).toBe('2032-01-02');
  await act(async () => followServerClock(new Date().toUTCString(), Date.now()));
  expect(result.current).toBe(localDay(new Date()));
});
