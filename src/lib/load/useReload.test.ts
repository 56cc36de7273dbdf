import { renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { MINUTE_MS } from '@/lib/format/time';

import { useReload } from './useReload';

test('a screen asks again when the app was away for minutes, not after a glance at a message', async () => {
  jest.useFakeTimers();
  const listen = jest.spyOn(AppState, 'addEventListener');
  const [onFocus, onForeground, never] = [jest.fn(), jest.fn(), jest.fn()];
  await renderHook(() => {
    useReload(onFocus, { reloadOnFocus: true });
    useReload(onForeground, { reloadOnForeground: true });
    useReload(never, {});
  });
  const turn = (state: AppStateStatus) => listen.mock.calls.forEach(([, listener]) => listener(state));

  for (const minutes of [1, 60]) {
    turn('background');
    jest.advanceTimersByTime(minutes * MINUTE_MS);
    turn('active');
  }
  expect([onFocus, onForeground, never].map(({ mock }) => mock.calls.length)).toEqual([1, 2, 0]);
});
