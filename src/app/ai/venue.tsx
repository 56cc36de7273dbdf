/*
 * Lists nearby venues with bookable times and lets the user narrow them by sport and day. Both
 * choices live here and go three ways: into the search, into the key that makes NearbyList reload,
 * and into the link to the detailed matching form, which thereby opens with the same sport and
 * day.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { AIMatchBanner } from '@/components/match/AIMatchBanner';
import { DayStrip } from '@/components/match/DayStrip';
import { NearbyList } from '@/components/match/NearbyList';
import { VenueSlotCard } from '@/components/match/VenueSlotCard';
import { qs } from '@/lib/http/qs';
import { useComingDay } from '@/lib/load/useComingDay';
import { useToday } from '@/lib/load/useNow';
import { useArea, useLocationStore } from '@/lib/location/store';
import { searchAvailableSpaces } from '@/lib/venue/api';

export default function VenueScreen() {
  const { cityCode, lat, lon, hydrated } = useArea();
  // A district counts only when the location was set by hand; otherwise it is an empty string. It
  // takes part in reloadKey, while the search receives the city and the coordinates.
  const district = useLocationStore((state) => (state.manual ? state.districtCode : ''));
  const [sport, setSport] = useState<number>();
  const today = useToday();
  // With no day chosen the value is undefined, which join writes as an empty piece of reloadKey. A
  // missing sport is written there as 0.
  const [date, setDate] = useComingDay<string | undefined>(undefined);

  return (
    <NearbyList
      title="AI 订场"
      subtitle="附近可订时段"
      banner={
        <AIMatchBanner
          subtitle="点进去填写偏好，AI 再帮你缩小到合适场地"
          onPress={() => router.push(`/ai/venue-match${qs({ sport, date })}`)}
        />
      }
      filters={{ sport, onSport: setSport, below: <DayStrip value={date} onChange={setDate} /> }}
      cacheKey="ai_venue_v3"
      reloadKey={[cityCode, district, lat, lon, sport ?? 0, date].join('-')}
      waiting={!hydrated}
      fetcher={(page) =>
        searchAvailableSpaces({ mode: 'recommend', cityCode, lat, lon, sportTypeId: sport, date, page })
      }
      keyExtractor={(venue) => String(venue.stadiumId)}
      renderItem={(venue) => <VenueSlotCard v={venue} today={today} userLat={lat} userLon={lon} />}
      emptyTitle="附近暂无可预订时段"
      emptyText="换个运动项目，或稍后再来看看"
    />
  );
}
