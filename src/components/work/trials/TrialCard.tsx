import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, spacing, textStyles, useLines } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { halfText, lifecyclePill } from '@/lib/work/trials/labels';
import type { TrialListMode } from '@/lib/work/trials/listView';
import { awaitsCoachFeedback, trialWhen } from '@/lib/work/trials/rules';
import type { TrialRecord } from '@/lib/work/trials/types';

interface TrialCardProps {
  item: TrialRecord;
  today: Date;
  onPress: () => void;
  mode?: TrialListMode;
}

export function TrialCard({ item, today, onPress, mode = 'coach' }: TrialCardProps) {
  const { trialPhone, coachName, advisorName, coachFeedback, remark } = item;
  const name = item.trialNickname || '未填姓名';
  const lesson = joined([
    item.scheduleName || item.courseName || '未绑定课程',
    item.stadiumName || '未记录门店',
    item.isSecond && '二次体验',
    halfText(item.trialSegment),
  ]);
  const staff = joined([coachName && `教练 ${coachName}`, advisorName && `顾问 ${advisorName}`]);
  const notes =
    mode === 'coach'
      ? [coachFeedback && `反馈：${coachFeedback}`]
      : [remark && `备注：${remark}`, coachFeedback && `教练反馈：${coachFeedback}`];

  return (
    <Card padded role="group" aria-label={name} onPress={onPress} style={styles.card}>
      <View style={styles.top}>
        <View style={styles.who}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {!!trialPhone && (
            <Text selectable style={textStyles.captionMuted}>
              {trialPhone}
            </Text>
          )}
        </View>
        <View style={styles.state}>
          <View>
            <Pill {...lifecyclePill(item.lifecycle)} />
          </View>
          <Text numberOfLines={useLines(1)} style={[textStyles.captionMuted, styles.when]}>
            {trialWhen(item, today) || '未安排'}
          </Text>
        </View>
      </View>
      <Text numberOfLines={2} style={textStyles.detail}>
        {lesson}
      </Text>
      {!!staff && (
        <Text numberOfLines={1} style={textStyles.captionMuted}>
          {staff}
        </Text>
      )}
      {mode === 'coach' && awaitsCoachFeedback(item) && <Text style={styles.todo}>待写教练反馈</Text>}
      {notes.filter(Boolean).map((note) => (
        <Text key={note} numberOfLines={2} style={styles.note}>
          {note}
        </Text>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  top: { flexDirection: 'row', gap: spacing.md, marginBottom: spacing.xs },
  who: { flex: 1, gap: spacing.xs },
  name: { ...textStyles.title, lineHeight: 22 },
  state: { maxWidth: '55%', alignItems: 'flex-end', gap: spacing.xs },
  when: { textAlign: 'right' },
  todo: { ...textStyles.caption, fontWeight: font.weight.bold, color: colors.amber },
  note: { ...textStyles.captionFaint, lineHeight: 17 },
});
