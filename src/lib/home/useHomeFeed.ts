import { useEffect, useRef } from 'react';

import { postsChanged, readerChanged } from '@/lib/community/changes';
import { coordScope, readFeedCacheAny, writeFeedCache } from '@/lib/community/feedCache';
import { sleep } from '@/lib/load/sleep';
import { usePagedList } from '@/lib/load/usePagedList';
import { useArea } from '@/lib/location/store';

import { getHomeFeed } from './api';
import { feedKeyOf, reviewOf } from './feedCard';
import type { HomeFeedItem, HomeFeedQuery } from './types';
import { learnLikes } from './useReviewLike';

const CACHE_KEY = 'home_feed_cache_v1';
const SECOND_TRY_MS = 1200;

const homeFeedScope = (cityCode: string, lat: number, lon: number) => `${cityCode}:${coordScope(lat, lon)}`;

const getPage = (query: HomeFeedQuery) =>
  learnLikes(
    () => getHomeFeed(query),
    ({ items }) => items.flatMap((item) => reviewOf(item) ?? []),
  );

/** The first page is requested a second time if it is empty. */
async function loadHomePage(query: HomeFeedQuery) {
  const reply = await getPage(query);
  if (query.page > 1 || reply.items.length > 0) return reply;
  await sleep(SECOND_TRY_MS);
  return getPage(query);
}

/** The cached page is shown until the first page arrives, even if it was for another place or sport. */
export function useHomeFeed(sportTypeId: number | undefined, today: string) {
  const { cityCode, lat, lon, hydrated } = useArea();
  const feed = usePagedList(
    (page) => loadHomePage({ cityCode, lat, lon, sportTypeId, page }),
    [cityCode, lat, lon, sportTypeId],
    {
      keyOf: feedKeyOf,
      enabled: hydrated,
      keepPrevious: true,
      // A reload would move the cards while somebody reads them.
      reloadOnFocus: false,
      // The feed depends on its reader: it shows their likes, and leaves out members whom they have blocked.
      reloadOn: [readerChanged, postsChanged],
      restore: async () => (await readFeedCacheAny<HomeFeedItem>(CACHE_KEY))?.items ?? null,
      onFirstPage: (items) => void writeFeedCache(CACHE_KEY, homeFeedScope(cityCode, lat, lon), items),
    },
  );

  // It offers the lessons and courts of its day. The day is no key of the list, whose reader would lose their place.
  const { reload } = feed;
  const loadedOn = useRef(today);
  useEffect(() => {
    if (loadedOn.current === today) return;
    loadedOn.current = today;
    void reload();
  }, [today, reload]);
  return feed;
}
