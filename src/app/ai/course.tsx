import { router } from 'expo-router';
import { useState } from 'react';

import { AIMatchBanner } from '@/components/match/AIMatchBanner';
import { CampusCourseCard } from '@/components/match/CampusCourseCard';
import { DayStrip } from '@/components/match/DayStrip';
import { NearbyList } from '@/components/match/NearbyList';
import { searchCourses } from '@/lib/course/api';
import { qs } from '@/lib/http/qs';
import { useComingDay } from '@/lib/load/useComingDay';
import { useToday } from '@/lib/load/useNow';
import { useArea } from '@/lib/location/store';

export default function CourseScreen() {
  const { hydrated, ...area } = useArea();
  const [sport, setSport] = useState<number>();
  const today = useToday();
  const [date, setDate] = useComingDay<string | undefined>(undefined);

  return (
    <NearbyList
      title="AI 约课"
      subtitle="附近可约班课"
      banner={
        <AIMatchBanner
          subtitle="点进去填写偏好，AI 再帮你筛出合适课程"
          onPress={() => router.push(`/ai/course-match${qs({ sport, date })}`)}
        />
      }
      filters={{ sport, onSport: setSport, below: <DayStrip value={date} onChange={setDate} /> }}
      cacheKey="ai_course_v3"
      reloadKey={[area.cityCode, area.lat, area.lon, sport ?? 0, date].join('-')}
      waiting={!hydrated}
      fetcher={(page) =>
        searchCourses({ ...area, sportTypeId: sport, date, sortBy: 'distance', mode: 'campus', page })
      }
      keyExtractor={(campus) => String(campus.stadiumId)}
      renderItem={(campus) => <CampusCourseCard c={campus} today={today} />}
      emptyTitle="附近暂无可约班课"
      emptyText="换个运动项目，或稍后再来看看"
    />
  );
}
