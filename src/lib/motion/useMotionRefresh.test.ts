import { followLoad } from './useMotionRefresh';

const mockApp = { foreground: true, returned: () => {} };
jest.mock('@/lib/device/appState', () => ({
  isForeground: () => mockApp.foreground,
  onForeground(listener: () => void) {
    mockApp.returned = listener;
    return () => {};
  },
}));

beforeEach(() => {
  jest.useFakeTimers();
  mockApp.foreground = true;
});
afterEach(() => jest.useRealTimers());

function follow() {
  const load = jest.fn<Promise<string>, []>().mockResolvedValue('pending');
  const show = jest.fn();
  const stop = followLoad(load, (state) => state === 'pending', show);
  return { load, stop, shown: () => show.mock.lastCall[0] };
}

test('asks again while pending and after a failure, which keeps the data, and rests once done', async () => {
  const { load, shown } = follow();
  load.mockRejectedValueOnce(new Error('忙')).mockResolvedValue('done');
  await jest.advanceTimersByTimeAsync(5000);
  expect(shown()).toMatchObject({ data: 'pending', error: '忙' });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(shown()).toMatchObject({ data: 'done', error: '' });
  expect(load).toHaveBeenCalledTimes(3);
});

test('drops a reply in the background, asks at once on return, and never after it was stopped', async () => {
  const { load, stop, shown } = follow();
  mockApp.foreground = false;
  await jest.advanceTimersByTimeAsync(60_000);
  expect(shown()).toMatchObject({ data: null, loading: true });

  mockApp.foreground = true;
  mockApp.returned();
  await jest.advanceTimersByTimeAsync(0);
  expect(shown()).toMatchObject({ data: 'pending', loading: false });
  stop();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(load).toHaveBeenCalledTimes(2);
});
