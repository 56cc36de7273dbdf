import { renderHook } from '@testing-library/react-native';

import { useChangedFields } from './useChangedFields';

test('sends what was changed, what belongs to it, and again what was sent before', async () => {
  const saved = { date: '2025-03-09', startMin: 540, coachIds: [1], price: 100 };
  const { result } = await renderHook(() => useChangedFields<typeof saved>([['date', 'startMin']]));
  expect(result.current({ ...saved, coachIds: [1] }, saved)).toEqual({});
  expect(result.current({ ...saved, startMin: 600 }, saved)).toEqual({ date: saved.date, startMin: 600 });
  expect(result.current({ ...saved, price: 90 }, saved)).toEqual({
    date: saved.date,
    startMin: 540,
    price: 90,
  });
});
