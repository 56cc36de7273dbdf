/*
 * Draws one refund as a card: the amount, its type and status, the order and payment, and the
 * stage it is waiting at. Nothing is decided here. `refundButtons` works out from the refund and
 * the viewer's role which actions to offer, and a press only reports the chosen action through
 * `onAction`. The stage and the list of buttons are independent of each other, and the explaining
 * hint appears just when there is a stage but no button.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, spacing, textStyles } from '@/components/ui';
import { FilterRow, Hint, humanDateTime, Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { refundButtons, waitingStage } from '@/lib/work/approvals/refunds';
import { ORDER_TYPE_TEXT, REFUND_STATUS } from '@/lib/work/core/labels';
import type { FinanceRefund } from '@/lib/work/finance/refund';
import { approves, type RefundAction } from '@/lib/work/finance/refundDecision';
import { storeReviewText } from '@/lib/work/finance/refundTexts';
import { formatCents } from '@/lib/work/kit/money';

interface RefundCardProps {
  refund: FinanceRefund;
  /** The viewer's. */
  role: string;
  onAction: (action: RefundAction) => void;
}

export function RefundCard({ refund, role, onAction }: RefundCardProps) {
  // Uses `||`, not `??`, so an empty refund type also falls back to the order's type. A type that
  // has no entry in `ORDER_TYPE_TEXT` is shown as its raw code, and if both fields are empty the
  // pill is left out.
  const type = refund.refundType || refund.orderType;
  // A status without an entry gives undefined, and then no status pill is drawn. An entry is
  // spread straight into `Pill`, so its fields have to be named like that component's props.
  const status = REFUND_STATUS[refund.status];
  // Any value other than `store` that is truthy is drawn as the second stage, the one of the
  // finance staff. A further stage would therefore need a branch of its own below.
  const stage = waitingStage(refund);
  // Pairs of an action and its title, drawn in the order given. The action is also the React key,
  // so it may occur only once in the list.
  const buttons = refundButtons(refund, role);
  // Name and phone are joined with a space first, so that they count as one part when the line
  // below joins them with the stadium by the default separator.
  const member = joined([refund.memberName, refund.memberPhone], ' ');

  return (
    <Card
      padded
      role="group"
      aria-label={joined([refund.memberName, refund.orderTitle], ' ')}
      style={styles.card}
    >
      <FilterRow>
        <Text style={styles.amount}>{formatCents(refund.amount)}</Text>
        {!!type && <Pill text={ORDER_TYPE_TEXT[type] ?? type} tint={colors.primary} />}
        {status && <Pill {...status} />}
      </FilterRow>
      <Text numberOfLines={1} style={textStyles.label}>
        {refund.orderTitle}
      </Text>
      <Text style={styles.line}>{joined([member, refund.stadiumName])}</Text>
      <Text style={styles.line}>
        {joined([
          `原支付 ${formatCents(refund.paymentAmount)}`,
          refund.paymentTypeName || refund.paymentProvider,
          `单号 ${refund.orderNo}`,
        ])}
      </Text>
      {!!refund.reason && <Text style={styles.line}>原因：{refund.reason}</Text>}
      <Hint lines={0}>
        {joined([
          humanDateTime(refund.createdAt),
          refund.reviewedByName && `审核 ${refund.reviewedByName}`,
          refund.result,
        ])}
      </Hint>
      {stage && (
        <FilterRow style={styles.stage}>
          {stage === 'store' ? (
            <Pill text="① 待门店审核" tint={colors.amber} />
          ) : (
            <Pill text="② 待财务执行" tint={colors.primary} />
          )}
          {refund.managerReview?.approve && <Text style={styles.line}>{storeReviewText(refund)}</Text>}
        </FilterRow>
      )}
      {stage && buttons.length === 0 && (
        <Hint lines={0}>等门店（店长 / 超级管理员）审核通过后，财务再执行退款</Hint>
      )}
      {buttons.length > 0 && (
        <View style={styles.buttons}>
          {buttons.map(([action, title]) => (
            <Button
              key={action}
              size="sm"
              title={title}
              variant={approves(action) ? 'primary' : 'outline'}
              onPress={() => onAction(action)}
            />
          ))}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  amount: { ...textStyles.heading, flexGrow: 1 },
  line: { ...textStyles.captionMuted, flexShrink: 1, lineHeight: 18 },
  stage: { marginTop: spacing.xs },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: spacing.sm, marginTop: spacing.xs },
});
