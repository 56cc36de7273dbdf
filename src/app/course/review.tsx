/*
 * Collects scores, a text and the anonymity choice for one lesson and submits them as a review.
 * The route's two ids say which lesson is meant, while the handoff supplies just the name and time
 * shown at the top. All input is held in one draft object, changed field by field, and a
 * successful submission announces ordersChanged so that the order lists reload.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Stars } from '@/components/course/Stars';
import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  CheckRow,
  InfoLine,
  Screen,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import type { ReviewedLesson } from '@/lib/course/handOver';
import { REVIEW_DIMENSIONS } from '@/lib/course/labels';
import { submitCourseReview } from '@/lib/course/reviewsApi';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { goBack } from '@/lib/navigation/goBack';
import { takeHandoff } from '@/lib/navigation/handoff';
import { useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { num } from '@/lib/read/fields';

const TITLE = '课程评价';

function CourseReviewScreen() {
  const params = useScreenParams();
  const stadiumId = num(params.sid);
  const scheduleOrderId = num(params.orderId);
  // The key is built from the same two ids as the request. A missing handoff does not stop the
  // review: the heading and the time line are left out and the form still works.
  const lesson = takeHandoff<ReviewedLesson>(`lesson:${stadiumId}-${scheduleOrderId}`);
  // Scores start at five, so a form sent untouched gives five stars in all three. The score names
  // must match the keys of REVIEW_DIMENSIONS, which index this object below.
  const [draft, setDraft] = useState({
    collectivity: 5,
    service: 5,
    lesson: 5,
    content: '',
    anonymous: false,
  });
  // Merging into the earlier state, not the rendered `draft`, keeps both of two changes made
  // before the next render.
  const change = (fields: Partial<typeof draft>) => setDraft((earlier) => ({ ...earlier, ...fields }));
  const { busy, run } = useAction();

  // An id of zero stops here with a message, before any request. In the request, `content` must
  // come after the spread, or the untrimmed text of the draft would replace the trimmed one.
  function submit() {
    if (!stadiumId || !scheduleOrderId) return void showAlert('提示', '订单信息缺失');
    void run({
      request: () =>
        submitCourseReview({ ...draft, stadiumId, scheduleOrderId, content: draft.content.trim() }),
      announces: ordersChanged,
      onMade: () => showAlert('已提交', '感谢你的评价！', [{ text: '好的' }]),
      onDone: goBack,
      onError: '提交失败',
    });
  }

  // The 500-character limit applies while typing, and trimming can just shorten the text, so what
  // is sent stays within it.
  return (
    <Screen
      scroll
      header={<AppHeader back title={TITLE} />}
      footer={
        <BottomBar>
          <Button title="提交评价" loading={busy} onPress={submit} />
        </BottomBar>
      }
    >
      <Card padded style={styles.card}>
        {lesson && <Text style={textStyles.headline}>{lesson.name}</Text>}
        {lesson && <InfoLine icon="calendar-outline" text={joined([lesson.date, lesson.timesText], ' ')} />}
        {REVIEW_DIMENSIONS.map(({ key, label }) => (
          <Stars
            key={key}
            label={label}
            size={26}
            value={draft[key]}
            onChange={(stars) => change({ [key]: stars })}
          />
        ))}
      </Card>
      <Card padded style={styles.card}>
        <TextField
          multiline
          accessibilityLabel="评价内容"
          placeholder="说说这节课的体验，帮助更多球友～"
          maxLength={500}
          value={draft.content}
          onChangeText={(content) => change({ content })}
        />
        <CheckRow
          label="匿名评价"
          checked={draft.anonymous}
          onPress={() => change({ anonymous: !draft.anonymous })}
        />
      </Card>
    </Screen>
  );
}

export default withSignIn(TITLE, CourseReviewScreen);

const styles = StyleSheet.create({ card: { gap: spacing.md } });
