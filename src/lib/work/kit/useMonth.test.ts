import { act, renderHook } from '@testing-library/react-native';

import { followServerClock } from '@/lib/http/serverClock';

import { useMonth } from './useMonth';

jest.mock('@/lib/device/appState', () => ({ onForeground: () => () => {} }));

afterEach(() => jest.useRealTimers());

test('a month is right once the backend has answered, and stays what it was at midnight', async () => {
  jest.useFakeTimers({ now: Date.parse('2032-06-10T04:00:00Z') });
  const { result } = await renderHook(() => useMonth('2032-13')[0]);
  await act(async () => followServerClock('Wed, 31 Dec 2031 15:58:00 GMT', Date.now()));
  expect(result.current).toBe('2031-12');
  await act(async () => jest.advanceTimersByTime(5 * 60_000));
  expect(result.current).toBe('2031-12');
});

test.each([
  ['2024-05', '2024-05'],
  ['', '2031-12'],
])(
  'wages open on the month that "%s" in the address names, or else on the last one',
  async (named, opened) => {
    jest.useFakeTimers({ now: Date.parse('2031-12-31T16:01:00Z') });
    followServerClock('Wed, 31 Dec 2031 16:01:00 GMT', Date.now());
    const { result } = await renderHook(() => useMonth(named, -1)[0]);
    expect(result.current).toBe(opened);
  },
);
