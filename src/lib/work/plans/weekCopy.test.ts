/*
 * Checks the two ways in which `copyEach` can fall short: a refused copy is listed and the rest go
 * on, while an error without an answer stops the run and still tells how many were made.
 */
import { NotSentAgain } from '@/lib/http/refusal';
import { copySchedule } from '@/lib/work/facades/scheduleCreateApi';

import { parsePlan } from './types';
import { copyEach } from './weekCopy';

jest.mock('@/lib/work/facades/scheduleCreateApi', () => ({ copySchedule: jest.fn() }));

test('a copy that does not get through says how much of it was made', async () => {
  const copying = jest.mocked(copySchedule).mockResolvedValue(undefined);
  const plans = [1, 2, 3].map((id) => parsePlan({ id, name: `${id}班`, date: '2025-03-10', startMin: 600 }));

  // The queued answers serve plans 1 and 2, and plan 3 gets the default, so two are copied.
  copying.mockResolvedValueOnce(undefined).mockRejectedValueOnce(new NotSentAgain());
  expect(await copyEach(plans)).toEqual(['复制了 2 节，1 节失败', '2班（03-10 10:00）：没有再次提交']);

  // Plan 2 fails without an answer, so plan 3 is never tried and the count stays at 1.
  copying.mockResolvedValueOnce(undefined).mockRejectedValueOnce(new Error('当前没有网络'));
  await expect(copyEach(plans)).rejects.toThrow('已复制 1 节。当前没有网络');
});
