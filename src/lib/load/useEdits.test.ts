import { renderHook } from '@testing-library/react-native';
import { act } from 'react';

import { useEdits } from './useEdits';

test('follows the record in what was not edited, and in an edit that the record has taken over', async () => {
  const { result, rerender } = await renderHook(useEdits<{ name: string; phone: string }>, {
    initialProps: { name: '林', phone: '1' },
  });
  await act(async () => result.current[1]({ name: '林先生' }));
  await rerender({ name: '林', phone: '2' });
  expect(result.current[0]).toEqual({ name: '林先生', phone: '2' });
  expect(result.current[2]).toEqual({ name: '林先生' });

  await rerender({ name: '林先生', phone: '2' });
  await rerender({ name: '林女士', phone: '2' });
  expect(result.current[0]).toEqual({ name: '林女士', phone: '2' });
  expect(result.current[2]).toEqual({});
});
