import { StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import {
  Button,
  Card,
  CheckMark,
  colors,
  FactLines,
  font,
  HIT_SLOP_TEXT,
  Icon,
  Pressable,
  spacing,
  textStyles,
} from '@/components/ui';
import { useNow } from '@/lib/load/useNow';
import { dayCardPriceOf, orderAmountView } from '@/lib/orders/amounts';
import { useCountdown } from '@/lib/orders/countdown';
import { canBePicked } from '@/lib/orders/invoicing';
import { orderKindLabel, payLabel, statusTint } from '@/lib/orders/labels';
import { orderTitle, summaryLines } from '@/lib/orders/lines';
import { payDeadlineOf, redeemDaysLeft, redeemHint, rowOffer, type RowAction } from '@/lib/orders/rules';
import type { PlatformOrder, SpaceDeduction } from '@/lib/orders/types';

import { OrderTag } from './OrderTag';

const ACTION_TITLES = {
  cancel: '取消',
  refund: '申请退款',
  redeem: '确认兑换',
  invoice: '开发票',
  delete: '删除',
};

interface Props {
  order: PlatformOrder;
  /** Undefined while it is not known yet. */
  deduction: SpaceDeduction | null | undefined;
  /** Among the completed orders, which can be picked for an invoice. */
  completed: boolean;
  picked: boolean;
  isRunning(order: PlatformOrder, action: RowAction): boolean;
  onOpen(order: PlatformOrder): void;
  onPick(order: PlatformOrder): void;
  onAction(order: PlatformOrder, action: RowAction): void;
}

export function OrderRow({
  order,
  deduction,
  completed,
  picked,
  isRunning,
  onOpen,
  onPick,
  onAction,
}: Props) {
  const outline = useSplitSelectStyle('/orders/[id]', order.orderId);
  const dayCardPrice = dayCardPriceOf(order.cardItemType, order.originalAmount);
  const { mainText, noteText } = orderAmountView(order.amount, deduction, dayCardPrice, order.orderType);
  const { note, actions } = rowOffer(order, completed);
  const deadline = payDeadlineOf(order);
  const status = order.needRedeem
    ? { text: '待确认兑换', color: colors.accent }
    : { text: completed ? '已完成' : order.statusText, color: statusTint(order.status) };

  return (
    <Card padded role="listitem" onPress={() => onOpen(order)} style={[styles.card, outline]}>
      <View style={styles.row}>
        {completed && <PickBox live={canBePicked(order)} picked={picked} onPress={() => onPick(order)} />}
        <OrderTag label={orderKindLabel(order.orderType, 'short')} />
        {order.isAlternate && <OrderTag label="候补" tint={colors.violet} />}
        <Text numberOfLines={1} style={styles.title}>
          {orderTitle(order)}
        </Text>
        <Text style={[textStyles.label, { color: status.color }]}>{status.text}</Text>
      </View>
      {order.needRedeem && <RedeemHint order={order} />}
      {!!deadline && <PayHint key={deadline} deadline={deadline} />}

      <FactLines lines={summaryLines(order)} numberOfLines={2} />

      <View style={[styles.row, styles.foot]}>
        <View style={styles.price}>
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
            {mainText || ' '}
          </Text>
          {!!noteText && <Text style={textStyles.captionFaint}>{noteText}</Text>}
        </View>
        {!!note && <Text style={textStyles.captionFaint}>{note}</Text>}
        {actions.map((action) => (
          <Button
            key={action}
            title={action === 'pay' ? payLabel(order.orderType) : ACTION_TITLES[action]}
            variant={action === 'pay' || action === 'redeem' ? 'primary' : 'outline'}
            size="sm"
            loading={isRunning(order, action)}
            onPress={() => onAction(order, action)}
            style={styles.button}
          />
        ))}
      </View>
    </Card>
  );
}

function PickBox({ live, picked, onPress }: { live: boolean; picked: boolean; onPress(): void }) {
  if (!live) return <Icon name="square" size={22} color={colors.border} />;
  return (
    <Pressable
      role="checkbox"
      aria-label="勾选开发票"
      aria-checked={picked}
      hitSlop={HIT_SLOP_TEXT}
      onPress={onPress}
    >
      <CheckMark checked={picked} size={22} />
    </Pressable>
  );
}

// The hints keep their own clocks, so that a tick redraws one line and not the list.

function PayHint({ deadline }: { deadline: string }) {
  const { deadlineMs, expired, text } = useCountdown(deadline);
  if (deadlineMs === 0) return null;
  return <Hint text={expired ? '已超过支付时限，订单将自动取消' : `剩余 ${text} 未支付将自动取消`} />;
}

function RedeemHint({ order }: { order: PlatformOrder }) {
  const daysLeft = redeemDaysLeft(order, useNow());
  return daysLeft !== null && <Hint text={redeemHint(daysLeft)} />;
}

function Hint({ text }: { text: string }) {
  return (
    <View style={styles.hint}>
      <Icon name="time-outline" size={14} color={colors.accent} />
      <Text style={styles.hintText}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { ...textStyles.title, flex: 1 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  hintText: { ...textStyles.caption, color: colors.accent, fontVariant: ['tabular-nums'] },
  foot: {
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  price: { flex: 1, minWidth: 84 },
  amount: { ...textStyles.heading, fontWeight: font.weight.heavy },
  button: { minWidth: 78 },
});
