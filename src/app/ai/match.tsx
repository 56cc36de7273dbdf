import { router } from 'expo-router';
import { useState } from 'react';

import { UGCPlayCard } from '@/components/groupplay/UGCPlayCard';
import type { AIListPage } from '@/components/match/AIListView';
import { AIMatchBanner } from '@/components/match/AIMatchBanner';
import { DayStrip } from '@/components/match/DayStrip';
import { MatchCard } from '@/components/match/MatchCard';
import { NearbyList } from '@/components/match/NearbyList';
import { Segmented } from '@/components/ui';
import { searchGroupPlays } from '@/lib/groupplay/api';
import type { GroupPlayListing, UserGroupPlay } from '@/lib/groupplay/types';
import { listUserGroupPlays } from '@/lib/groupplay/userPlayApi';
import { qs } from '@/lib/http/qs';
import { useComingDay } from '@/lib/load/useComingDay';
import { useToday } from '@/lib/load/useNow';
import { useArea } from '@/lib/location/store';

type MatchListEntry = { kind: 'merchant'; g: GroupPlayListing } | { kind: 'ugc'; p: UserGroupPlay };

const SEGMENTS = [
  { value: 'merchant', label: '商家畅打' },
  { value: 'ugc', label: '球友自建' },
] as const;

const TEXTS = {
  merchant: {
    note: '定位用于展示附近商家球局',
    empty: '换个运动，或看看「球友自建」',
    banner: { subtitle: '点进去填写时段、人数和距离，AI 再帮你优先找补位球局' },
    href: '/ai/match-search',
  },
  ugc: {
    note: '定位用于展示附近球友自建的局',
    empty: '换个运动，或自己发起一个吧',
    banner: { title: '发起一个球局', subtitle: '找不到合适的？自己发起，AI 帮你召集球友', cta: '发起' },
    href: '/ai/group',
  },
};

// The ids of the two kinds of play can be the same.
const keyOf = (entry: MatchListEntry) => (entry.kind === 'merchant' ? `m${entry.g.id}` : `u${entry.p.id}`);

export default function MatchScreen() {
  const { cityCode, lat, lon, hydrated } = useArea();
  const [segment, setSegment] = useState<MatchListEntry['kind']>('merchant');
  const [sportTypeId, setSport] = useState<number>();
  const [date, setDate] = useComingDay<string | undefined>(undefined);
  const today = useToday();
  const texts = TEXTS[segment];

  async function loadPage(page: number): Promise<AIListPage<MatchListEntry>> {
    const query = { cityCode, sportTypeId, date, page };
    if (segment === 'ugc') {
      const { items, hasMore } = await listUserGroupPlays({ ...query, fold: true });
      return { items: items.map((p) => ({ kind: 'ugc', p })), hasMore };
    }
    const { items, hasMore } = await searchGroupPlays({ ...query, lat, lon, mode: 'venue' });
    return { items: items.map((g) => ({ kind: 'merchant', g })), hasMore };
  }

  return (
    <NearbyList
      title="AI 找局"
      subtitle="商家畅打 · 球友自建"
      above={<Segmented options={SEGMENTS} value={segment} onChange={setSegment} />}
      banner={
        <AIMatchBanner
          {...texts.banner}
          onPress={() => router.push(texts.href + qs({ sport: sportTypeId, date }))}
        />
      }
      filters={{
        note: texts.note,
        sport: sportTypeId,
        onSport: setSport,
        below: <DayStrip value={date} onChange={setDate} />,
      }}
      cacheKey="ai_match_v3"
      reloadKey={[segment, cityCode, lat, lon, sportTypeId ?? 0, date ?? ''].join('-')}
      waiting={!hydrated}
      fetcher={loadPage}
      keyExtractor={keyOf}
      renderItem={(entry) =>
        entry.kind === 'merchant' ? (
          <MatchCard g={entry.g} today={today} />
        ) : (
          <UGCPlayCard item={entry.p} userLat={lat} userLon={lon} />
        )
      }
      emptyTitle="附近暂无球局"
      emptyText={texts.empty}
    />
  );
}
