/*
 * Plays one call recording from a pill-shaped button that toggles between play and pause. Player
 * takes its whole state from useRecording, and when that reports a failure it adds a link that
 * hands the same address to openLink.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, showAlert, spacing, TextAction, textStyles } from '@/components/ui';
import { openLink } from '@/lib/device/openLink';
import { joined } from '@/lib/format/text';
import { callClock, callRecordingClock } from '@/lib/work/calls/records';
import { useRecording } from '@/lib/work/calls/useRecording';

interface CallRecordingProps {
  url: string;
  /** The call's talk time in seconds, as it was reported. */
  duration?: unknown;
  label?: string;
}

/**
 * A false result from openLink leads to an alert pointing to the web back office, so the tap does
 * not end without a reply.
 */
async function openInBrowser(url: string) {
  if (!(await openLink(url))) await showAlert('打不开录音链接', '请到网页后台的呼叫记录里播放。');
}

/**
 * Keying Player by url remounts it when the recording changes, so a started flag or position held
 * for the old recording is not carried over to the new one.
 */
export function CallRecording(props: CallRecordingProps) {
  return <Player key={props.url} {...props} />;
}

function Player({ url, duration, label }: CallRecordingProps) {
  const { playing, started, position, failed, toggle } = useRecording(url);
  // The position clock joins the text once playback has started; before that its entry is false. A
  // missing duration is passed on as 0.
  const time = joined([started && callClock(position), callRecordingClock(duration ?? 0)], ' / ');
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        aria-label={`${label || '通话录音'}，${playing ? '正在播放，点击暂停' : '点击播放'}`}
        onPress={toggle}
        style={styles.button}
      >
        <Icon name={playing ? 'pause' : 'volume-high-outline'} size={16} color={colors.primary} />
        <Text style={styles.time}>{joined([label, time], ' ')}</Text>
      </Pressable>
      {failed && <TextAction label="打开录音链接" onPress={() => openInBrowser(url)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: spacing.sm,
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    minHeight: 32,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  time: { ...textStyles.link, fontVariant: ['tabular-nums'] },
});
