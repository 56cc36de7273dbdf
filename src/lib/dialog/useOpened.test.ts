import { act, renderHook } from '@testing-library/react-native';

import { useOpened } from './useOpened';

test('the late answer of a sheet that was left closes no other', async () => {
  const { result } = await renderHook(() => useOpened<string | null>(null));
  const set = (value: string | null, by = result.current[1]) => act(async () => by(value));

  await set('取消拼团');
  const closeFirst = result.current[1];
  await set(null);
  await set('收款');
  await set(null, closeFirst);
  expect(result.current[0]).toBe('收款');
  await set(null);
  expect(result.current[0]).toBeNull();
});
