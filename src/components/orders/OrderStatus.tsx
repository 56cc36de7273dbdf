import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { useNow } from '@/lib/load/useNow';
import type { CountdownState } from '@/lib/orders/countdown';
import { orderKindLabel, statusLook } from '@/lib/orders/labels';
import { redeemDaysLeft, redeemNotice } from '@/lib/orders/rules';
import type { PlatformOrderDetail } from '@/lib/orders/types';

import { OrderTag } from './OrderTag';

export function StatusCard({ order }: { order: PlatformOrderDetail }) {
  const { text, icon, color } = statusLook(order);
  return (
    <Card padded style={styles.card}>
      <Icon name={icon} size={30} color={color} />
      <Text role="heading" style={[styles.status, { color }]}>
        {text}
      </Text>
      <OrderTag label={orderKindLabel(order.orderType, 'full')} />
    </Card>
  );
}

export function PayNotice({ countdown }: { countdown: CountdownState }) {
  return (
    <View style={styles.notice}>
      {countdown.expired ? (
        <Text style={styles.text}>已超过支付时限，订单正在自动取消</Text>
      ) : (
        <Text style={styles.text}>
          请在 <Text style={styles.emphasis}>{countdown.text}</Text> 内完成支付，超时订单将自动取消
        </Text>
      )}
    </View>
  );
}

export function RedeemNotice({ order }: { order: PlatformOrderDetail }) {
  const now = useNow();
  return (
    <View style={styles.notice}>
      <Text style={styles.emphasis}>待确认兑换</Text>
      <Text style={styles.text}>{redeemNotice(redeemDaysLeft(order, now))}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  status: { ...textStyles.figure, flex: 1 },
  notice: {
    gap: spacing.xs,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    borderRadius: radius.lg,
    backgroundColor: colors.accentSoft,
  },
  text: { ...textStyles.detailMuted, lineHeight: 20 },
  emphasis: { ...textStyles.title, color: colors.accent, fontVariant: ['tabular-nums'] },
});
