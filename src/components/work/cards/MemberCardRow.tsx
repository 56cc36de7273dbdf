/*
 * Draws one member card as a list row: whose it is, what it is, how much was bought, used and
 * left, and what still waits for payment. The texts and figures come from the helpers in
 * `cardTexts`, and the row only decides what to show and where. The `show` flags let one component
 * serve different lists, with and without the holder, the card number and the channel. The only
 * state is outside, in `item`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, radius, showAlert, spacing, textStyles } from '@/components/ui';
import { KV, Pill } from '@/components/work/kit';
import { awaitedText } from '@/lib/cards/labels';
import {
  awaitsPayment,
  cardChannelText,
  cardFigures,
  cardKindText,
  cardStatusPill,
  cardValidityRangeText,
  hasOpened,
} from '@/lib/work/cards/cardTexts';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import { formatCents } from '@/lib/work/kit/money';

interface MemberCardRowProps {
  item: WorkMemberCard;
  onPress?: () => void;
  /**
   * Puts the holder's name and phone on top. The status then moves up to that line, and the card's
   * name drops from title to body size so that the holder stands out.
   */
  showMember?: boolean;
  showId?: boolean;
  /** Adds the source channel. */
  showPurchase?: boolean;
}

/**
 * The middle figure has its own press target inside the card, because a number worked out by
 * subtraction also counts worth that was moved away and not just classes taken.
 */
const explainUsed = () =>
  showAlert('已用口径', '按总量减剩余计算，包含转出等权益扣减；实际扣课请查看使用记录。');

export function MemberCardRow({ item, onPress, showMember, showId, showPurchase }: MemberCardRowProps) {
  const pill = cardStatusPill(item);
  // `share` is a fraction that becomes the width of the bar, so 0.25 gives 25%. Null leaves out
  // the bar and its track, while 0 still draws an empty track.
  const { total, used, remaining, remainingLabel, share } = cardFigures(item);
  // Built once because it has two possible places: the holder's line with `showMember`, otherwise
  // the line of the card's name. The two conditions exclude each other, so it is drawn once.
  const status = pill ? <Pill {...pill} /> : <Text style={textStyles.captionFaint}>状态未知</Text>;

  return (
    <Card padded onPress={onPress} style={styles.card}>
      {showMember && (
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.holder}>
            {item.memberName || '未记录姓名'}
          </Text>
          <Text selectable style={styles.phone}>
            {item.memberPhone}
          </Text>
          {status}
        </View>
      )}
      <View style={styles.line}>
        <Text numberOfLines={2} style={[showMember ? textStyles.body : textStyles.title, styles.fill]}>
          {item.name}
        </Text>
        {!showMember && status}
      </View>
      <Text numberOfLines={2} style={textStyles.captionMuted}>
        {cardKindText(item)}
      </Text>
      {showId && <Text selectable style={textStyles.captionFaint}>{`卡号：${item.id}`}</Text>}

      <View style={styles.figures}>
        <Figure label="总量" value={total} />
        <Pressable role="button" aria-label="已用口径" onPress={explainUsed} style={styles.fill}>
          <Figure label="已用 ⓘ" value={used} />
        </Pressable>
        <Figure strong label={remainingLabel} value={remaining} />
      </View>
      {share !== null && (
        <View style={styles.track}>
          <View style={[styles.bar, { width: `${share * 100}%` }]} />
        </View>
      )}

      {item.awaitedWorth > 0 && <Text style={styles.warning}>{awaitedText(item.awaitedWorth)}</Text>}
      {awaitsPayment(item) && <Text style={styles.warning}>请在下单后24小时内付款，超时自动取消</Text>}
      <View>
        {hasOpened(item) && <KV k="有效期" v={cardValidityRangeText(item)} />}
        <KV k="购买价格" v={formatCents(item.salesAmount)} />
        {showPurchase && item.channelSource !== undefined && (
          <KV k="来源渠道" v={cardChannelText(item, '未记录')} />
        )}
      </View>
    </Card>
  );
}

/**
 * Takes an equal share of the row's width through `flex: 1`. The used figure sits in a Pressable,
 * which needs the `fill` style to get the same third. A long value shrinks to stay on one line.
 */
function Figure({ label, value, strong }: { label: string; value: string; strong?: boolean }) {
  return (
    <View style={styles.figure}>
      <Text style={textStyles.captionFaint}>{label}</Text>
      <Text numberOfLines={1} adjustsFontSizeToFit style={strong ? styles.remaining : textStyles.label}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
  holder: { ...textStyles.title, flexShrink: 1 },
  phone: { ...textStyles.captionMuted, flexGrow: 1 },
  figures: {
    flexDirection: 'row',
    marginTop: 2,
    paddingVertical: 10,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  figure: { flex: 1, alignItems: 'center', gap: spacing.xs },
  remaining: { ...textStyles.labelBold, color: colors.primary },
  track: { height: 4, borderRadius: radius.pill, backgroundColor: colors.surfaceAlt, overflow: 'hidden' },
  bar: { height: 4, backgroundColor: colors.primary },
  warning: { ...textStyles.caption, color: colors.accent },
});
