/*
 * Draws one teaching plan as a card that can be pressed: its times at the left, then its name,
 * place, coach and the counts of enrolment. The wording and tints of pill, queue and roll call
 * come from the plan rules, partly by the portal held in the work store, so the row itself mostly
 * lays them out. The caller decides on the rest: the store's name, the day and the share button
 * appear only as the props say.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, HIT_SLOP_TEXT, Icon, Pressable, spacing, textStyles, useLines } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { minToHm } from '@/lib/work/plans/labels';
import { planDayText, planPill, queueText, rollCallState } from '@/lib/work/plans/rules';
import { PLAN_STATUS, type TeachingPlan } from '@/lib/work/plans/types';
import { useWorkStore } from '@/lib/workSession/workStore';

interface ScheduleRowProps {
  item: TeachingPlan;
  today: Date;
  onPress: () => void;
  /**
   * Given or left out plan by plan: without it the row has no share button.
   */
  onShare?: () => void;
  /**
   * When false, the second line goes without the day and keeps the store and the place.
   */
  showDate?: boolean;
  stadiumName?: string;
}

export function ScheduleRow({
  item,
  today,
  onPress,
  onShare,
  showDate = true,
  stadiumName,
}: ScheduleRowProps) {
  const portal = useWorkStore((s) => s.portal);
  // A status that has no pill in this portal borrows the one of an open plan. If that is lacking
  // too, the corner stays empty.
  const pill = planPill(portal, item.status) ?? planPill(portal, PLAN_STATUS.open);
  const queue = queueText(item.alternateCount);
  // May be empty. Otherwise its text ends the line of counts, after a dot and in its own tint,
  // within the same text so that both wrap together.
  const rollCall = rollCallState(item);

  return (
    <Card
      padded
      role="group"
      aria-label={`${item.name} ${item.date} ${minToHm(item.startMin)}`}
      onPress={onPress}
      style={styles.card}
    >
      <View style={styles.time}>
        <Text style={textStyles.title}>{minToHm(item.startMin)}</Text>
        <Text style={textStyles.captionFaint}>{minToHm(item.endMin)}</Text>
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {item.name}
          </Text>
          {item.isPrivate && (
            <View>
              <Pill text="私教" tint={colors.violet} />
            </View>
          )}
          <View style={styles.side}>{pill && <Pill {...pill} />}</View>
        </View>
        <Text numberOfLines={useLines(1)} style={textStyles.captionMuted}>
          {joined([stadiumName, showDate && planDayText(item.date, today), item.spaceName || '未排场地'])}
        </Text>
        <Text numberOfLines={1} style={textStyles.captionMuted}>{`教练：${item.coachName || '待安排'}`}</Text>
        <View style={styles.line}>
          <Icon name="people-outline" size={14} color={colors.inkTertiary} />
          <Text style={styles.counts}>
            {joined([`报名 ${item.useCount}/${item.totalCount}`, queue])}
            {rollCall && <Text style={{ color: rollCall.tint }}>{` · ${rollCall.text}`}</Text>}
          </Text>
          {onShare && (
            <Pressable
              role="button"
              aria-label="转发"
              hitSlop={HIT_SLOP_TEXT}
              onPress={() => onShare()}
              style={styles.line}
            >
              <Icon name="share-social-outline" size={14} color={colors.primary} />
              <Text style={styles.share}>转发</Text>
            </Pressable>
          )}
        </View>
      </View>
    </Card>
  );
}

/**
 * `name` may shrink and `side` takes up the free space before it, so a long name is cut instead of
 * pushing the pill out, and a short one still leaves the pill at the right edge.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: spacing.md },
  time: { minWidth: 44, alignItems: 'center', gap: 2 },
  texts: { flex: 1, gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  name: { ...textStyles.title, flexShrink: 1 },
  side: { marginLeft: 'auto' },
  counts: { ...textStyles.captionMuted, flex: 1 },
  share: { ...textStyles.caption, color: colors.primary },
});
