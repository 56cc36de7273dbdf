import { made } from '@/testing/mediaDoubles';

import { getVideoDurationSeconds } from './videoDuration';

jest.useFakeTimers();

test.each([
  ['ready', 'readyToPlay', 12.5, 0, 13],
  ['unreadable', 'error', 0, 0, 0],
  ['ready without a length', 'readyToPlay', 0, 5000, 0],
  ['still loading after five seconds', 'loading', 12.4, 5000, 12],
])('a video that is %s', async (_, status, duration, waitMs, expected) => {
  const seconds = getVideoDurationSeconds('file:///clip.mp4');
  const player = Object.assign(made.videos.at(-1)!, { duration });
  player.report('statusChange', { status });
  await jest.advanceTimersByTimeAsync(waitMs);
  expect([await seconds, player.released, jest.getTimerCount()]).toEqual([expected, true, 0]);
});
