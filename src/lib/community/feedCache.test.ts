import { keyValueStore } from '@/lib/device/storage';
import { DAY_MS } from '@/lib/format/time';

import { coordScope, readFeedCache, readFeedCacheAny, writeFeedCache } from './feedCache';

afterEach(() => jest.useRealTimers());

test('the first twenty items are kept for their scope for a day, and an empty page leaves them', async () => {
  jest.useFakeTimers();
  const items = Array.from({ length: 25 }, (_, id) => ({ id }));
  await writeFeedCache('feed', 'tennis', items);
  await writeFeedCache('feed', 'golf', []);

  jest.advanceTimersByTime(DAY_MS);
  expect(await readFeedCache('feed', 'tennis')).toEqual(items.slice(0, 20));
  expect(await readFeedCache('feed', 'golf')).toBeNull();
  jest.advanceTimersByTime(1);
  expect(await readFeedCacheAny('feed')).toBeNull();
});

test.each(['{"items":', '[1]', '{"items":[1]}', `{"savedAt":${Date.now()},"items":"text"}`])(
  '%s counts as no cache',
  async (stored) => {
    await keyValueStore.set('feed', stored);
    expect(await readFeedCacheAny('feed')).toBeNull();
  },
);

test('a scope rounds a position, and knows half a position as none', () => {
  expect([coordScope(39.9042, 116.4074), coordScope(0, 116.4)]).toEqual(['39.90,116.41', 'na']);
});
