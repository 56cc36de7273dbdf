import { router } from 'expo-router';
import { useState } from 'react';

import { AIMatchBanner } from '@/components/match/AIMatchBanner';
import { CoachCard } from '@/components/match/CoachCard';
import { NearbyList } from '@/components/match/NearbyList';
import { Chip, ChipRow, spacing } from '@/components/ui';
import { searchCoaches } from '@/lib/coach/api';
import { useArea } from '@/lib/location/store';
import { COACH_SORT_OPTIONS } from '@/lib/match/coachForm';

export default function CoachScreen() {
  const { hydrated, ...area } = useArea();
  const [sort, setSort] = useState('default');

  const sorts = (
    <ChipRow inset={spacing.lg} role="group" aria-label="排序">
      {COACH_SORT_OPTIONS.map(({ label, value }) => (
        <Chip key={value} size="sm" label={label} selected={value === sort} onPress={() => setSort(value)} />
      ))}
    </ChipRow>
  );

  return (
    <NearbyList
      title="AI 约教练"
      subtitle="按水平预算匹配教练"
      banner={
        <AIMatchBanner
          subtitle="填时间预算，AI 帮你精准约教练"
          onPress={() => router.push('/ai/coach-match')}
        />
      }
      filters={{ showSport: false, note: '智能匹配附近教练', below: sorts }}
      cacheKey="coach_list_v1"
      reloadKey={[area.cityCode, area.lat, area.lon, sort].join('-')}
      waiting={!hydrated}
      fetcher={(page) => searchCoaches({ ...area, sort, page })}
      keyExtractor={(coach) => String(coach.coachId)}
      renderItem={(coach) => <CoachCard listed c={coach} />}
      emptyTitle="附近暂无教练"
    />
  );
}
