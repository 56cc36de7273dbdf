// The parts of the sheet that puts a member on a plan.
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Chip, colors, Icon, radius, RetryLine, spacing, Stepper, textStyles } from '@/components/ui';
import { FieldLabel, FilterRow, Hint } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { timeSpanText } from '@/lib/format/time';
import type { Load } from '@/lib/load/useLoad';
import { spaceCardText } from '@/lib/work/courts/orderTexts';
import { formatCents } from '@/lib/work/kit/money';
import { MOST_SEATS, seatsHint, type EnrollDraft, type EnrollTerms } from '@/lib/work/plans/enrollForm';
import { SCHEDULE_STATUS } from '@/lib/work/plans/labels';
import type { PaymentCard, TeachingPlan } from '@/lib/work/plans/types';

/**
 * `terms` is what is in force and the draft is what was asked for, and they differ in places: a
 * press sets `payChoice`, but the chip lights up by `payMethod`. The parts keep no state of their
 * own, so a press shows only once it has come back through `terms`.
 */
interface PartProps {
  terms: EnrollTerms;
  change: (changes: Partial<EnrollDraft>) => void;
}

/**
 * Stands alone and also opens the longer text for the waiting list, so it has to end without a
 * full stop.
 */
const NO_CARD = '该会员没有可用于本课程的培训卡 / 通用卡（正在退款的卡暂不能扣课）';

/**
 * Not the component of the same name in calendarSheets.tsx, which is a sheet of its own; mind
 * which one is imported.
 */
export function PlanSummary({ plan, remaining }: { plan: TeachingPlan; remaining: number }) {
  // Each line also serves as its own key. The differing labels in front keep them distinct even
  // where the values are equal.
  const lines = [
    `开课场地：${plan.spaceName || '未排场地'}`,
    `开课时间：${plan.date} ${timeSpanText(plan.startMin, plan.endMin)}`,
    `价格：${formatCents(plan.price)} · 体验价格：${formatCents(plan.experiencePrice)}`,
    `状态：${SCHEDULE_STATUS[plan.status]?.text ?? '—'}`,
  ];
  return (
    <View style={styles.summary}>
      <Text style={textStyles.label}>{seatsHint(plan, remaining)}</Text>
      {lines.map((line) => (
        <Text key={line} style={textStyles.captionMuted}>
          {line}
        </Text>
      ))}
    </View>
  );
}

/**
 * Paying another way puts the seats back to 1 in the same change, so the draft never passes
 * through a state with `cash` and the old count. Going back to the card leaves the seats as they
 * are.
 */
export function PayChoice({ terms: { payMethod }, change }: PartProps) {
  return (
    <FilterRow>
      <Chip
        label="会员卡立即扣费"
        selected={payMethod === 'card'}
        onPress={() => change({ payChoice: 'card' })}
      />
      <Chip
        label="其他方式（待支付订单）"
        selected={payMethod === 'cash'}
        onPress={() => change({ payChoice: 'cash', seats: 1 })}
      />
    </FilterRow>
  );
}

/**
 * The order of the checks matters: a failed load may have no data either, and would show the
 * loading text for good if the error were not looked at first. An empty list is an answer of its
 * own and comes after both.
 */
export function CardChoice({ cards, terms, change }: PartProps & { cards: Load<PaymentCard[]> }) {
  if (cards.error) return <RetryLine error={cards.error} onRetry={cards.reload} />;
  if (!cards.data) return <Hint>加载会员卡…</Hint>;
  // For the waiting list the text says more, because a card is required there: it is charged when
  // a place comes up.
  if (cards.data.length === 0) {
    return (
      <Hint tone="warn" lines={0}>
        {terms.waitlist
          ? `${NO_CARD}，不能候补。候补需要先选择一张可用的会员卡，排到名额后自动扣卡；请先为会员办卡或充值。`
          : NO_CARD}
      </Hint>
    );
  }
  // Cards are compared as objects, not by id, so `terms.card` has to be the very entry of
  // `cards.data`; a copy would leave nothing marked. A card limited to one seat per lesson resets
  // the seats in the same change. For others the spread of a false value adds nothing, and the
  // count stays.
  return cards.data.map((card) => (
    <Pressable
      key={card.id}
      role="radio"
      aria-checked={card === terms.card}
      onPress={() => change({ cardId: card.id, ...(card.singleSeatPerSchedule && { seats: 1 }) })}
      style={[styles.card, card === terms.card && styles.chosenCard]}
    >
      <View style={styles.fill}>
        <Text style={textStyles.label}>{card.name}</Text>
        <Text style={textStyles.captionMuted}>
          {joined([spaceCardText(card), card.singleSeatPerSchedule && '每节限一个名额'])}
        </Text>
      </View>
      {card === terms.card && <Icon name="checkmark-circle" color={colors.primary} />}
    </Pressable>
  ));
}

/**
 * Close to the start there may be no cutoff left to choose. The chips then disappear and the hint
 * says that the queue still moves up until the lesson begins. The words about the later charge are
 * added only once there is a card.
 */
export function Cutoffs({ terms: { cutoffs, cutoff, card }, change }: PartProps) {
  return (
    <>
      <FieldLabel text="候补承接截止" />
      {cutoffs.length > 0 && (
        <FilterRow>
          {cutoffs.map(({ minutes, label }) => (
            <Chip
              key={minutes}
              label={label}
              selected={minutes === cutoff}
              onPress={() => change({ cutoff: minutes })}
            />
          ))}
        </FilterRow>
      )}
      <Hint lines={0}>
        {cutoffs.length > 0
          ? '过了这个时间，正式学员再释放的名额不会自动分给这位候补，也不会自动扣课时。'
          : '距开课已不足 30 分钟，来不及再设承接截止：有名额时仍按排队顺序递补，直到开课。'}
        {card && '\n排到名额后将自动从这张卡扣除，候补期间不扣费。'}
      </Hint>
    </>
  );
}

/**
 * Offers up to `MOST_SEATS`, whichever card is chosen.
 */
export function Seats({ terms: { seats }, change }: PartProps) {
  return (
    <View style={styles.seats}>
      <View style={styles.fill}>
        <FieldLabel text="报名名额" />
      </View>
      <Stepper of="名额" value={seats} max={MOST_SEATS} onChange={(count) => change({ seats: count })} />
    </View>
  );
}

/**
 * `fill` pushes what follows it to the right edge: the tick of a chosen card and the stepper of
 * the seats.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, gap: 2 },
  summary: { gap: spacing.xs, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
  },
  chosenCard: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  seats: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
