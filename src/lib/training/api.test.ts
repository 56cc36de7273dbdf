import { http } from '@/lib/http/client';

import { getEduCancelHours } from './api';

test('cancellation hours are kept for the whole business, but a failure to read them is not', async () => {
  const settings = [1, 2].map((id) => ({ stadium_id: id, edu_setting: { online_cancel_time: id * 12 } }));
  const get = jest.spyOn(http, 'get').mockRejectedValueOnce(new Error('offline')).mockResolvedValue(settings);

  expect(await getEduCancelHours(1)).toBe(0);
  expect(await getEduCancelHours(1)).toBe(12);
  expect(await getEduCancelHours(2)).toBe(24);
  expect(get).toHaveBeenCalledTimes(2);
});
