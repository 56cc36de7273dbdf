/*
 * Shows the lessons of one store on one day and opens the page of the lesson that is tapped. The
 * screen component holds both choices, the store and the day, and passes them down to Timetable,
 * which loads the matching lessons and ranks them against a running clock. A tap leaves a handoff
 * under the lesson's id before the route changes. The whole screen is exported behind the sign-in
 * wrapper, so the store choice is made for a member.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { BookingDayStrip } from '@/components/booking/BookingDayStrip';
import { CoachAvatars } from '@/components/booking/CoachAvatars';
import { SessionCard } from '@/components/booking/SessionCard';
import { withSignIn } from '@/components/session/withSignIn';
import { StoreChips } from '@/components/training/StoreChips';
import {
  AppHeader,
  Button,
  colors,
  InfoLine,
  LoadFace,
  readableColumn,
  RefreshArea,
  Screen,
  spacing,
} from '@/components/ui';
import { getScheduleList } from '@/lib/booking/api';
import { nextDays } from '@/lib/booking/days';
import { lessonHandoff, lessonState, rankLessons } from '@/lib/booking/services';
import type { ScheduleListItem } from '@/lib/booking/types';
import { useClock } from '@/lib/booking/useClock';
import { lessonPrice } from '@/lib/course/labels';
import { joined } from '@/lib/format/text';
import { localDay, timeSpanText } from '@/lib/format/time';
import { useComingDay } from '@/lib/load/useComingDay';
import { useLoad } from '@/lib/load/useLoad';
import { useToday } from '@/lib/load/useNow';
import { setHandoff } from '@/lib/navigation/handoff';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import type { TrainingStore } from '@/lib/training/types';
import { useStoreChoice } from '@/lib/training/useStoreChoice';

const TITLE = '约课课表';
const DAYS_SHOWN = 7;

function CourseBrowseScreen() {
  const choice = useStoreChoice(num(useScreenParams().sid));
  const { stores, store } = choice;
  const today = useToday();
  // The strip's seven days and the starting selection are both derived from the one `today`, not
  // from two clock readings that could fall on either side of midnight.
  const days = nextDays(DAYS_SHOWN, today);
  const [day, setDay] = useComingDay(localDay(today));
  const stroll = <Button title="去逛逛门店" onPress={() => router.push('/venue-directory')} />;

  // `store` can be absent even where LoadFace calls its child, so the guard keeps Timetable from
  // being rendered without one. Chips appear from two stores upwards. With a single store there is
  // nothing to choose, and its stadiumName is shown as plain text, or its businessName where the
  // first is empty.
  return (
    <Screen fullWidth header={<AppHeader back title={TITLE} />}>
      <LoadFace
        load={choice}
        empty={{
          icon: 'school-outline',
          title: '还没有可约课的门店',
          text: '在门店购卡或体验后即可在此约课',
          children: stroll,
        }}
      >
        {() =>
          store && (
            <>
              <View style={styles.filters}>
                <View style={readableColumn}>
                  <View style={styles.stores}>
                    {stores.length > 1 ? (
                      <StoreChips choice={choice} />
                    ) : (
                      <InfoLine icon="location-outline" text={store.stadiumName || store.businessName} />
                    )}
                  </View>
                  <View style={styles.days}>
                    <BookingDayStrip days={days} value={day} onChange={setDay} />
                  </View>
                </View>
              </View>
              <Timetable store={store} day={day} />
            </>
          )
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, CourseBrowseScreen);

function Timetable({ store: { stadiumId, stadiumName }, day }: { store: TrainingStore; day: string }) {
  // The request reads both values, so both belong in the dependency list. Leave out `day`, and
  // picking another day would not ask for its lessons.
  const load = useLoad(() => getScheduleList(stadiumId, day), [stadiumId, day]);
  const clock = useClock();

  // The handoff is set before the push so that it is in place when the next page first renders.
  // Lesson 31 of store 8 is kept under `course:31` and opens `/course/31?sid=8`; the key and the
  // path must go on using the same scheduleId.
  function open(lesson: ScheduleListItem) {
    setHandoff(`course:${lesson.scheduleId}`, lessonHandoff(lesson, { id: stadiumId, name: stadiumName }));
    router.push(`/course/${lesson.scheduleId}?sid=${stadiumId}`);
  }

  return (
    <LoadFace load={load} empty={{ icon: 'calendar-outline', title: '该日暂无课程' }}>
      {(lessons) => (
        <RefreshArea
          refreshing={load.refreshing}
          onRefresh={load.refresh}
          contentContainerStyle={styles.cards}
        >
          {rankLessons(lessons, clock).map((lesson) => {
            // Ranking and state use the same clock value, so a lesson's place in the list and its
            // state are judged at one moment. In the card's second line, a useCount of 12 and a
            // totalCount of 20 read `12/20 名额`, while a totalCount of zero gives an empty line
            // instead of a fraction over nothing.
            const state = lessonState(lesson, clock);
            return (
              <SessionCard
                key={lesson.scheduleId}
                picture={<CoachAvatars coaches={lesson.coaches} />}
                name={lesson.name}
                lines={[
                  joined([timeSpanText(lesson.startMin, lesson.endMin), lesson.coachName]),
                  lesson.totalCount ? `${lesson.useCount}/${lesson.totalCount} 名额` : '',
                ]}
                price={lessonPrice(lesson.price)}
                state={state}
                dimmed={state.kind === 'closed'}
                waitlistFill={colors.amber}
                onPress={() => open(lesson)}
              />
            );
          })}
        </RefreshArea>
      )}
    </LoadFace>
  );
}

/**
 * In `cards` the shared column style is spread first, so the gap and padding named after it win
 * over the same keys in it.
 */
const styles = StyleSheet.create({
  filters: { backgroundColor: colors.surface },
  stores: { paddingHorizontal: spacing.lg, paddingTop: spacing.md },
  // With the strip's own inset, its days stand flush with the stores and the cards.
  days: { paddingHorizontal: spacing.lg - spacing.md },
  cards: { ...readableColumn, gap: spacing.md, padding: spacing.lg },
});
