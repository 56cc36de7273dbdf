/*
 * Shows how far a target has come, with the time left and a list of details that can be opened.
 * `card.main` always gets a section, and `card.consume` gets one only if `hasConsumeTarget`
 * accepts the metric. Both are drawn by `Side`, which writes amounts in the manner of the metric
 * it is given. Whether the details are open is up to the parent.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, font, ProgressBar, spacing, textStyles } from '@/components/ui';
import { Figure, KV, Pill, SectionTitle } from '@/components/work/kit';
import { FigureCells } from '@/components/work/operations/FigureCells';
import { clamp, formatNumber } from '@/lib/format/number';
import {
  amountText,
  cardTitle,
  detailRows,
  hasConsumeTarget,
  historicalNote,
  TARGET_METRIC_LABEL,
  updateText,
  type TargetProgressCard,
} from '@/lib/work/targets/dashboard';

interface ProgressCardProps {
  card: TargetProgressCard;
  /** Whether the targets that make it up are listed. */
  open: boolean;
  /**
   * The button only calls this; the parent must pass a new `open` for the list to appear or go.
   */
  onToggle: () => void;
}

/**
 * `detailRows` runs only while the card is open. The `!!` before the name matters: an empty name
 * would otherwise be rendered as a bare string outside a Text, which React Native does not allow.
 */
export function ProgressCard({ card, open, onToggle }: ProgressCardProps) {
  const { name, metric, responsibleName, timeProgress, remainDays } = card;
  // A single historical target is enough to mark the whole card with the pill and the note. The
  // comparison also gives a boolean, so a count of 0 is never rendered as a number.
  const isHistorical = card.historicalCount > 0;
  return (
    <Card padded role="group" aria-label={name} style={styles.card}>
      <SectionTitle
        title={cardTitle(card)}
        titleLines={2}
        hint={`更新时间 : ${updateText(card)}`}
        right={isHistorical && <Pill text="历史数据" tint={colors.amber} />}
      />
      {isHistorical && <Text style={styles.historical}>{historicalNote(card)}</Text>}
      {!!responsibleName && <Text style={textStyles.captionMuted}>{`责任人：${responsibleName}`}</Text>}
      <Side
        label={TARGET_METRIC_LABEL[metric] ?? '目标'}
        metric={metric}
        tint={colors.primary}
        {...card.main}
      />
      {hasConsumeTarget(metric) && (
        <Side label="确消目标" metric="revenue" tint={colors.amber} {...card.consume} />
      )}
      <Text style={styles.time}>
        {`时间进度：${timeProgress}%\u3000\u3000剩余时间：${formatNumber(remainDays)}天`}
      </Text>
      <Button title={open ? '收起详情' : '详情'} variant="soft" size="sm" onPress={onToggle} />
      {open && detailRows(card).map(({ id, k, v }) => <KV key={id} k={k} v={v} />)}
    </Card>
  );
}

/**
 * Built on the type of `card.main` so that a section can be spread straight in; `card.consume` has
 * to fit the same shape.
 */
type SideProps = TargetProgressCard['main'] & { label: string; metric: string; tint: string };

/**
 * The consume section passes 'revenue' and not the card's own metric, so its amounts are written
 * as revenue is. The bar is clamped but the text is not: a rate of 135 reads "135%" over a full
 * bar, and a negative one leaves it empty.
 */
function Side({ label, metric, tint, done, goal, rate, combo, rest }: SideProps) {
  // All amounts of a section go through here, so that done, goal and rest are written alike.
  const amount = (value: number) => amountText(metric, value);
  return (
    <View style={styles.side}>
      <View style={styles.head}>
        <Text style={textStyles.label}>{label}</Text>
        <Text style={textStyles.link}>{`${rate}%`}</Text>
      </View>
      <Figure text={`${amount(done)} \\ ${amount(goal)}`} size={font.size.lg} color={colors.ink} />
      <ProgressBar percent={clamp(rate, 0, 100)} style={styles.track} barStyle={{ backgroundColor: tint }} />
      <FigureCells
        cells={[
          { label: '综合进度', text: `${combo}%` },
          { label: '已完成', text: amount(done) },
          { label: '待完成', text: amount(rest) },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  historical: { ...textStyles.caption, lineHeight: 17, color: colors.amber },
  side: {
    gap: spacing.sm,
    paddingTop: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  track: { height: 6 },
  time: { ...textStyles.captionMuted, paddingVertical: spacing.xs, textAlign: 'center' },
});
