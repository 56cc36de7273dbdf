/*
 * Checks that an error shown by the record editor outlives a reload of the record and goes away
 * with the next edit.
 */
import { renderHook } from '@testing-library/react-native';
import { act } from 'react';

import { useRecordEditor } from './useRecordEditor';

test('says why a figure was refused, though a colleague has saved the same one, until its user types again', async () => {
  const { result, rerender } = await renderHook(
    (record: { revenue: string }) => useRecordEditor(record, jest.fn(), jest.fn()),
    { initialProps: { revenue: '1' } },
  );
  await act(async () => result.current.edit({ revenue: '2' }));
  await act(async () => result.current.save(() => Promise.reject(new Error('目标已被他人修改'))));
  // The record now equals what was typed, so the form has no difference left, yet the refusal must
  // stay.
  await rerender({ revenue: '2' });
  expect(result.current.error).toBe('目标已被他人修改');
  await act(async () => result.current.edit({ revenue: '3' }));
  expect(result.current.error).toBe('');
});
