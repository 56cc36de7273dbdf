/*
 * Presents one notice in two modes: confirm it, which unlocks after a reading time, or write
 * feedback on it. Both modes end in send, which passes the request to one shared action together
 * with onDone and an error handler. The card does not hide itself; the caller decides what follows
 * onDone. Its state belongs to a single notice, so the caller must give the card a new key for the
 * next one.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { Button, colors, ErrorLine, radius, spacing, TextField, textStyles } from '@/components/ui';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useNow } from '@/lib/load/useNow';
import {
  MUST_CONFIRM_FEEDBACK_MAX,
  MUST_CONFIRM_SECONDS,
  mustConfirmButtonLabel,
  mustConfirmFeedbackError,
  mustConfirmSecondsLeft,
  mustConfirmTypeLabel,
  type MustConfirmItem,
} from '@/lib/work/hr/mustConfirm';
import { mustConfirmApi } from '@/lib/work/hr/mustConfirmApi';
import { humanDateTime } from '@/lib/work/kit/dates';

interface NoticeCardProps {
  notice: MustConfirmItem;
  queueLabel: string;
  /** The notice was confirmed, or feedback on it was sent. */
  onDone: () => void;
}

export function NoticeCard({ notice, queueLabel, onDone }: NoticeCardProps) {
  // Caps the card at 88% of the window height, so a window 800 high allows 704. The content sits
  // in a ScrollView and scrolls within that limit.
  const maxHeight = useWindowDimensions().height * 0.88;
  const secondsLeft = useReadLock();
  const [writing, setWriting] = useState(false);
  // Survives a switch back to the confirm mode, since switchMode touches only the mode and the
  // error.
  const [feedback, setFeedback] = useState('');
  const [error, setError] = useState('');
  const { busy, run } = useAction();
  const title = notice.title || '通知';

  // Clears the old error first, so that a retry doesn't run beneath the message of the last
  // attempt. The request comes as a function, so building it sends nothing. The fallback is the
  // text handed to errorText along with the failure.
  function send(request: () => Promise<unknown>, fallback: string) {
    setError('');
    void run({ request, onDone, onError: (failure) => setError(errorText(failure, fallback)) });
  }

  const confirm = () => send(() => mustConfirmApi.confirm(notice.id), '确认没有成功，请检查网络后再试');

  // A fault ends here before any request is made. The check sees the text as typed, while the
  // request carries it trimmed.
  function sendFeedback() {
    const fault = mustConfirmFeedbackError(feedback);
    if (fault) return setError(fault);
    send(() => mustConfirmApi.feedback(notice.id, feedback.trim()), '反馈没有提交成功，请检查网络后再试');
  }

  // The error is dropped because it belongs to the mode being left.
  function switchMode() {
    setWriting(!writing);
    setError('');
  }

  // The reading time holds back only the confirm button; feedback can be opened at once. Going
  // there and back does not restart the time, because the lock lives in the card and not in either
  // branch. While a request runs, busy also disables the buttons that switch modes.
  return (
    <View role="alertdialog" aria-modal aria-label={title} style={[styles.card, { maxHeight }]}>
      <View style={styles.head}>
        <Text style={textStyles.link}>{mustConfirmTypeLabel(notice.type)} · 需要你确认</Text>
        {!!queueLabel && <Text style={textStyles.captionFaint}>{queueLabel}</Text>}
      </View>
      <View style={styles.heading}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Text style={textStyles.captionFaint}>{humanDateTime(notice.createdAt)}</Text>
      </View>
      <ScrollView style={styles.body}>
        <Text selectable style={styles.content}>
          {notice.content}
        </Text>
      </ScrollView>

      {writing ? (
        <>
          <TextField
            multiline
            autoFocus
            accessibilityLabel="反馈内容"
            placeholder={`哪里有问题，写给人事（最多 ${MUST_CONFIRM_FEEDBACK_MAX} 字）`}
            maxLength={MUST_CONFIRM_FEEDBACK_MAX}
            value={feedback}
            onChangeText={setFeedback}
            style={styles.input}
          />
          <View style={styles.pair}>
            <Button title="返回" variant="outline" disabled={busy} onPress={switchMode} style={styles.half} />
            <Button
              title="提交反馈"
              disabled={!feedback.trim()}
              loading={busy}
              onPress={sendFeedback}
              style={styles.half}
            />
          </View>
        </>
      ) : (
        <View style={styles.stack}>
          <Button
            title={mustConfirmButtonLabel(secondsLeft)}
            disabled={secondsLeft > 0}
            loading={busy}
            onPress={confirm}
          />
          <Button title="有问题，去反馈" variant="ghost" disabled={busy} onPress={switchMode} />
        </View>
      )}
      <ErrorLine centered text={error} />
    </View>
  );
}

/** The seconds that are left of the time for reading, which begins when the card first shows. */
function useReadLock(): number {
  // Date.now is passed uncalled, so React uses it as the initializer and later renders keep the
  // first value.
  const [shownAt] = useState(Date.now);
  // The constant is in seconds and the clock in milliseconds, hence the factor: if it were 5, a
  // card shown at 10,000 would unlock at 15,000.
  const now = useNow(250, shownAt + MUST_CONFIRM_SECONDS * 1000, Date.now);
  return mustConfirmSecondsLeft(shownAt, now);
}

/**
 * A ScrollView grows by default in React Native; flexGrow 0 on the body keeps the card compact for
 * a short notice.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 460,
    gap: spacing.md,
    padding: spacing.xl,
    paddingBottom: spacing.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  heading: { gap: spacing.xs },
  title: { ...textStyles.heading, lineHeight: 24 },
  body: { minHeight: 80, flexGrow: 0 },
  content: { ...textStyles.body, lineHeight: 24 },
  input: { maxHeight: 120 },
  stack: { gap: spacing.xs },
  pair: { flexDirection: 'row', gap: spacing.md },
  half: { flex: 1 },
});
