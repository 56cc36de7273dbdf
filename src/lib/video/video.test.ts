/*
 * Checks the player pool, the position rule and the search through a member's pages. The pool runs
 * on player doubles, which collect in `made.videos`, so a test can read what plays and report a
 * status as the system would. The search runs as a real hook against a fake server whose pages
 * never end, so that only its own rules can stop it.
 */
import { renderHook, waitFor } from '@testing-library/react-native';

import { parsePost } from '@/lib/community/parse';
import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';
import { made } from '@/testing/mediaDoubles';

import { createPlayerPool } from './playerPool';
import { indexAt } from './rules';
import { useMemberVideos } from './sources';

jest.mock('@/lib/device/notifications', () => require('@/lib/device/notifications.web'));

/**
 * Post 6 has the clip `6.mp4`, so an address tells which post a player serves.
 */
const clips = (...ids: number[]) => ids.map((id) => parsePost({ id, video_url: `${id}.mp4` }));
const TEN = clips(1, 2, 3, 4, 5, 6, 7, 8, 9, 10);

const alive = () => made.videos.filter((player) => !player.released);
const sounding = () => alive().flatMap((player) => (player.playing ? [player.source.uri] : []));

// Emptied in place, because the doubles add to this same array.
beforeEach(() => void (made.videos.length = 0));

test('however the member swipes and jumps, three players serve and only the one in view plays', () => {
  const pool = createPlayerPool(() => {});
  for (const index of [0, 1, 2, 3, 2, 7, 9, 0, 5]) {
    pool.show(TEN, index, true);
    expect(sounding()).toEqual([`${index + 1}.mp4`]);
  }
  // Index 5 is post 6, and the other two players hold its neighbours. Released players would be
  // listed here too, so this also proves that no more than three were ever made.
  expect(made.videos.map((player) => player.source.uri).sort()).toEqual(['5.mp4', '6.mp4', '7.mp4']);

  pool.show(TEN, 5, false);
  // A clip that becomes ready must not start by itself after `show` was told not to play.
  for (const player of made.videos) player.report('statusChange', { status: 'readyToPlay' });
  expect(sounding()).toEqual([]);
});

test('a feed above another takes over its share of players, and gives it back', () => {
  const below = createPlayerPool(() => {});
  const above = createPlayerPool(() => {});
  below.show(TEN, 1, true);
  above.show(TEN, 7, true);
  // Three is the total for both pools together, not for each.
  expect([alive().length, sounding()]).toEqual([3, ['8.mp4']]);
  above.release();
  // The pool below gets its players back at its next `show`.
  below.show(TEN, 1, true);
  expect([alive().length, sounding()]).toEqual([3, ['2.mp4']]);
});

test('a clip that fails while it waits is known to have, until its player is ready', () => {
  const pool = createPlayerPool(() => {});
  pool.show(TEN, 0, true);
  // The second player holds post 2, which waits while post 1 is in view.
  made.videos[1]?.report('statusChange', { status: 'error' });
  expect([...pool.state.getState().failed]).toEqual([2]);
  made.videos[1]?.report('statusChange', { status: 'readyToPlay' });
  expect([...pool.state.getState().failed]).toEqual([]);
});

test('a clip that a call has stopped waits for a tap, one that the app has paused does not', () => {
  jest.useFakeTimers();
  const onStopped = jest.fn();
  const pool = createPlayerPool(onStopped);
  pool.show(TEN, 0, true);
  const [player] = made.videos;
  const stop = () => {
    Object.assign(player!, { playing: false, status: 'readyToPlay' });
    player!.report('playingChange', { isPlaying: false });
  };

  // The pause comes before the timers run, so this stop counts as the app's own. The second stop
  // has no pause after it and is reported.
  stop();
  pool.pause();
  jest.runAllTimers();
  expect(onStopped).not.toHaveBeenCalled();

  pool.show(TEN, 0, true);
  stop();
  jest.runAllTimers();
  expect(onStopped).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

// Post 2 is found at 3 in the first case. In the others its old index 1 is clamped to the list: it
// stays 1 among three posts, where post 3 has moved up, and becomes 0 when one is left.
test.each([
  ['posts came before it', clips(8, 9, 1, 2), 3],
  ['it is gone', clips(1, 3, 4), 1],
  ['it is gone and was the last', clips(1), 0],
])('the viewer of the second post, when %s', (_, videos, index) => {
  expect(indexAt(videos, { postId: 2, index: 1 })).toBe(index);
});

// Page 3 starts with id 3. Id 999 is on none of the pages read, so the search ends at 200 posts,
// which are 10 pages of 20. When page 3 fails, the two pages before it are shown.
test.each([
  ['on the third page', 3, 0, 3],
  ['nowhere', 999, 0, 10],
  ['behind a page that fails', 5, 3, 2],
])("a member's pages are read for a post that is %s", async (_, startId, failing, lastPage) => {
  fakeServer({
    '/v1/platform/community/members/7/posts'({ path }) {
      const page = Number(/page=(\d+)/.exec(path)?.[1]);
      const items = Array.from({ length: 20 }, (__, at) => ({ id: page + at * 100, video_url: 'clip.mp4' }));
      return page === failing ? gatewayError() : platformReply({ items, page: { has_more: true } });
    },
  });
  const { result } = await renderHook(() => useMemberVideos(7, startId));
  await waitFor(() =>
    expect(result.current).toMatchObject({ loading: false, videos: { length: lastPage * 20 } }),
  );
});
