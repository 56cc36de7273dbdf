import { StyleSheet, Text } from 'react-native';

import { BottomBar, Button, spacing, textStyles, type ButtonProps } from '@/components/ui';
import { formatCents } from '@/lib/format/money';
import { payLabel } from '@/lib/orders/labels';
import { barOffer, type BarAction } from '@/lib/orders/rules';
import type { PlatformOrderDetail } from '@/lib/orders/types';
import { openPayment, useOrderActions } from '@/lib/orders/useOrderActions';

const REDEEM_WORDS = {
  question: '确认后本单即完成核销，且不可撤销。请在实际到店消费后再确认。',
  failure: '确认失败',
};

export function OrderBar({ order, expired }: { order: PlatformOrderDetail; expired: boolean }) {
  const { cancel, redeem, transfer, withdraw, isRunning } = useOrderActions();
  const { note, actions } = barOffer(order);
  if (!note && actions.length === 0) return null;

  const buttons: Record<BarAction, ButtonProps> = {
    cancel: { title: '取消订单', variant: 'outline', onPress: () => cancel(order) },
    pay: {
      title: expired ? '已超时' : `${payLabel(order.orderType)} ${formatCents(order.actualAmount)}`,
      disabled: expired,
      onPress: () => openPayment(order.orderId),
      style: styles.wide,
    },
    refund: { title: '申请退款', variant: 'outline', onPress: () => cancel(order) },
    redeem: { title: '确认兑换', onPress: () => redeem(order, REDEEM_WORDS) },
    transfer: { title: '申请代卖', variant: 'soft', onPress: () => transfer(order) },
    withdraw: { title: '取消代卖', variant: 'outline', onPress: () => withdraw(order) },
  };

  return (
    <BottomBar row>
      {!!note && <Text style={[styles.wide, styles.note, actions.length === 0 && styles.alone]}>{note}</Text>}
      {actions.map((action) => (
        <Button key={action} style={styles.button} loading={isRunning(order, action)} {...buttons[action]} />
      ))}
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  button: { flex: 1 },
  wide: { flex: 2 },
  note: { ...textStyles.bodyMuted, paddingVertical: spacing.md },
  alone: { textAlign: 'center' },
});
