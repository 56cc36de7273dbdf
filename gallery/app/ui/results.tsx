import { CampusCourseCard } from '@/components/match/CampusCourseCard';
import { CoachCard } from '@/components/match/CoachCard';
import { CourseCard } from '@/components/match/CourseCard';
import { MatchCard } from '@/components/match/MatchCard';
import { VenueCard } from '@/components/match/VenueCard';
import { VenueSlotCard } from '@/components/match/VenueSlotCard';
import { AppHeader, LoadFace, Screen } from '@/components/ui';
import { searchCoaches } from '@/lib/coach/api';
import { searchCourses } from '@/lib/course/api';
import { addDays, localDay } from '@/lib/format/time';
import { searchGroupPlays } from '@/lib/groupplay/api';
import { useLoad } from '@/lib/load/useLoad';
import { searchAvailableSpaces } from '@/lib/venue/api';

import { Specimen } from '../../Section';
import { useStoredSession } from '../../useStoredSession';

const HERE = { lat: 39.93, lon: 116.45 };

async function searchEverything() {
  const tomorrow = { ...HERE, date: localDay(addDays(new Date(), 1)) };
  const [venues, courses, campuses, plays, coaches] = await Promise.all([
    searchAvailableSpaces(tomorrow),
    searchCourses(tomorrow),
    searchCourses({ ...HERE, mode: 'campus' }),
    searchGroupPlays({ ...tomorrow, mode: 'venue' }),
    searchCoaches(HERE),
  ]);
  return { venues, courses, campuses, plays, coaches };
}

const few = <T,>({ items }: { items: readonly T[] }) => items.slice(0, 2);

export default function Results() {
  const load = useLoad(searchEverything, []);
  useStoredSession();

  return (
    <Screen scroll header={<AppHeader title="搜索结果卡片" back />}>
      <LoadFace load={load}>
        {({ venues, courses, campuses, plays, coaches }) => (
          <>
            <Specimen name="VenueCard">
              {few(venues).map((v) => (
                <VenueCard key={v.stadiumId} v={v} book={{ dateIndex: 1 }} />
              ))}
            </Specimen>
            <Specimen name="VenueSlotCard">
              {few(venues).map((v) => (
                <VenueSlotCard key={v.stadiumId} v={v} userLat={HERE.lat} userLon={HERE.lon} />
              ))}
            </Specimen>
            <Specimen name="CourseCard">
              {few(courses).map((c) => (
                <CourseCard key={c.scheduleId} c={c} />
              ))}
            </Specimen>
            <Specimen name="CampusCourseCard">
              {few(campuses).map((c) => (
                <CampusCourseCard key={c.stadiumId} c={c} />
              ))}
            </Specimen>
            <Specimen name="MatchCard">
              {few(plays).map((g) => (
                <MatchCard key={g.id} g={g} />
              ))}
            </Specimen>
            <Specimen name="CoachCard">
              {few(coaches).map((c) => (
                <CoachCard key={c.coachId} c={c} />
              ))}
            </Specimen>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}
