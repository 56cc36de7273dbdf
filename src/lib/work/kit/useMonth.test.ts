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

test('the address may name the month', async () => {
  const { result } = await renderHook(() => useMonth('2024-05')[0]);
  expect(result.current).toBe('2024-05');
});
