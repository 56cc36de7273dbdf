/*
 * Lists one store's finished lessons that still wait for a review and leads from a card to the
 * review form. The store comes from the route, and the list loads again when ordersChanged is
 * announced, which the form does on submitting, so a reviewed lesson can drop out. Before the
 * route changes, the card's lesson is handed over for the form to show.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import { AppHeader, Card, colors, LoadFace, Screen, spacing, TextPill, textStyles } from '@/components/ui';
import { handOverLesson } from '@/lib/course/handOver';
import { listPendingReviews } from '@/lib/course/reviewsApi';
import { joined } from '@/lib/format/text';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { num } from '@/lib/read/fields';
import { useVenueName } from '@/lib/venue/useVenueName';

const TITLE = '待评价课程';

function PendingReviewsScreen() {
  const stadiumId = num(useScreenParams().sid);
  const storeName = useVenueName(stadiumId);
  // Without a store id above zero the answer is an empty list and no request is sent. The `async`
  // makes both branches a promise.
  const load = useLoad(async () => (stadiumId > 0 ? listPendingReviews(stadiumId) : []), [stadiumId], {
    reloadOn: ordersChanged,
  });

  // On each card the date and times are trimmed after being put together, so a lesson without
  // times shows its date with no trailing space.
  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace
        load={load}
        empty={{
          icon: 'checkmark-done-outline',
          title: joined([storeName, '课程都评价过啦'], '的'),
          text: '完成课程后即可在此评价',
        }}
      >
        {(lessons) =>
          lessons.map(({ scheduleOrderId, name, date, times, coachName, stadiumName }) => (
            <Card
              key={scheduleOrderId}
              padded
              role="button"
              onPress={() => {
                // Start and end become one text here: `['19:00', '20:30']` turns into
                // `19:00-20:30`.
                const lesson = { name, date, timesText: times.join('-') };
                // The argument is evaluated first, so the handover has happened by the time the
                // push begins.
                router.push(handOverLesson(stadiumId, scheduleOrderId, lesson));
              }}
              style={styles.card}
            >
              <View style={styles.texts}>
                <Text numberOfLines={1} style={textStyles.title}>
                  {name}
                </Text>
                <Text style={textStyles.captionMuted}>
                  {joined([`${date} ${times.join('-')}`.trim(), coachName])}
                </Text>
                {!!stadiumName && <Text style={textStyles.captionFaint}>{stadiumName}</Text>}
              </View>
              <TextPill text="去评价" tint={colors.primary} />
            </Card>
          ))
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, PendingReviewsScreen);

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: spacing.xs },
});
