/*
 * Renders the two end screens of a payment: one for success, one for an order that ran out of
 * time. The two exported views hold no state and only choose an icon, tint, title and button
 * label, which they hand to one shared layout, so a change there reaches both. The longer
 * explanation for a timed-out order travels as children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, font, Icon, Screen, spacing, textStyles, type IconName } from '@/components/ui';
import { goBack } from '@/lib/navigation/goBack';
import { showOrders } from '@/lib/payment/usePayment';

export function PaidView({ name }: { name: string }) {
  return <Outcome icon="checkmark-circle" tint={colors.teal} title="支付成功" name={name} backTitle="完成" />;
}

export function ClosedView({ name }: { name: string }) {
  return (
    <Outcome icon="time" tint={colors.inkDisabled} title="订单已超时取消" name={name} backTitle="重新预订">
      <View>
        <Text style={styles.reason}>超过支付时限未付款，订单已自动取消，场地/名额已释放。</Text>
        <Text style={styles.reason}>如需继续，请重新预订。</Text>
      </View>
    </Outcome>
  );
}

interface OutcomeProps {
  icon: IconName;
  tint: string;
  title: string;
  name: string;
  backTitle: string;
  /**
   * The paid view leaves this out, and then nothing stands between the name and the buttons.
   */
  children?: ReactNode;
}

/**
 * backTitle changes only the label: under either wording the right button calls goBack, and the
 * left one calls showOrders.
 */
function Outcome({ icon, tint, title, name, backTitle, children }: OutcomeProps) {
  return (
    <Screen scroll contentStyle={styles.page}>
      <Icon name={icon} size={80} color={tint} />
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.name}>{name}</Text>
      {children}
      <View style={styles.buttons}>
        <Button title="查看订单" variant="soft" onPress={showOrders} style={styles.button} />
        <Button title={backTitle} onPress={goBack} style={styles.button} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingTop: 3 * spacing.xxxl },
  title: { fontSize: font.size.xxl, fontWeight: font.weight.heavy, color: colors.ink },
  name: { ...textStyles.bodyMuted, textAlign: 'center' },
  reason: { ...textStyles.detailFaint, lineHeight: 20, textAlign: 'center' },
  buttons: { width: '100%', maxWidth: 320, flexDirection: 'row', gap: spacing.md, marginTop: spacing.xl },
  button: { flex: 1 },
});
