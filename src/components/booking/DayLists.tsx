import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { LoadFace, readableColumn, RefreshArea, spacing } from '@/components/ui';
import { getScheduleList, getStadiumGroupPlays } from '@/lib/booking/api';
import {
  lessonCountText,
  lessonHandoff,
  lessonState,
  playCountText,
  playHandoff,
  playState,
  playPrice,
  rankLessons,
  type BookedVenue,
} from '@/lib/booking/services';
import { useClock } from '@/lib/booking/useClock';
import { lessonPrice } from '@/lib/course/labels';
import { joined } from '@/lib/format/text';
import { timeSpanText } from '@/lib/format/time';
import { useLoad } from '@/lib/load/useLoad';
import { setHandoff } from '@/lib/navigation/handoff';

import { CoachAvatars } from './CoachAvatars';
import { SessionCard } from './SessionCard';

interface Props {
  venue: BookedVenue;
  day: string;
}

function opener(kind: 'course' | 'groupplay', id: number, venue: BookedVenue, record: object) {
  return () => {
    setHandoff(`${kind}:${id}`, record);
    router.push(`/${kind}/${id}?sid=${venue.id}`);
  };
}

export function DayLessons({ venue, day }: Props) {
  const clock = useClock();
  const load = useLoad(() => getScheduleList(venue.id, day), [venue.id, day]);

  return (
    <LoadFace load={load} empty={{ icon: 'school-outline', title: '该日暂无课程' }}>
      {(lessons) => (
        <Cards>
          {rankLessons(lessons, clock).map((lesson) => {
            const state = lessonState(lesson, clock);
            const closed = state.kind === 'closed';
            const when = joined([timeSpanText(lesson.startMin, lesson.endMin), lesson.coachName]);
            return (
              <SessionCard
                key={lesson.scheduleId}
                picture={<CoachAvatars coaches={lesson.coaches} />}
                name={lesson.name}
                lines={[when, lessonCountText(lesson)]}
                price={lessonPrice(lesson.price)}
                state={state}
                dimmed={closed}
                onPress={
                  closed
                    ? undefined
                    : opener('course', lesson.scheduleId, venue, lessonHandoff(lesson, venue))
                }
              />
            );
          })}
        </Cards>
      )}
    </LoadFace>
  );
}

export function DayPlays({ venue, day }: Props) {
  const load = useLoad(() => getStadiumGroupPlays(venue.id, day), [venue.id, day]);

  return (
    <LoadFace load={load} empty={{ icon: 'people-outline', title: '该日暂无球局' }}>
      {(plays) => (
        <Cards>
          {plays.map((play) => (
            <SessionCard
              key={play.playId}
              name={play.name}
              lines={[
                timeSpanText(play.startMin, play.endMin),
                `场地 · ${play.spaceNames.join('、') || '待安排'}`,
                playCountText(play),
              ]}
              price={playPrice(play.price)}
              state={playState(play)}
              onPress={opener('groupplay', play.playId, venue, playHandoff(play, venue))}
            />
          ))}
        </Cards>
      )}
    </LoadFace>
  );
}

function Cards({ children }: { children: ReactNode }) {
  return <RefreshArea contentContainerStyle={styles.cards}>{children}</RefreshArea>;
}

const styles = StyleSheet.create({
  cards: {
    ...readableColumn,
    gap: spacing.md,
    padding: spacing.lg,
    paddingBottom: spacing.xxl,
  },
});
