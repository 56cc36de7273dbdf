import { StyleSheet, Text, View } from 'react-native';

import { BottomBar, Button, Card, colors, font, Screen, spacing, textStyles } from '@/components/ui';
import { formatCents } from '@/lib/format/money';
import type { CountdownState } from '@/lib/orders/countdown';
import { redeemCouponCode, removeOrderCoupon } from '@/lib/payment/api';
import { amountBeforeCoupon, cardAmountText, payTip } from '@/lib/payment/rules';
import type { PayMethod } from '@/lib/payment/types';
import { usePayment, type PayableOrder } from '@/lib/payment/usePayment';

import { AppliedCoupon, CouponField } from './Coupon';
import { PayMethods } from './PayMethods';
import { SignatureBanner } from './SignatureBanner';

interface Props extends PayableOrder {
  onMethod(method: PayMethod): void;
}

export function PayableView({ onMethod, ...order }: Props) {
  const { orderId, checkout } = order;
  const { info, needsSignature } = checkout;
  const { card, quote, quotes, quoteError, countdown, running, onPay, changeCoupon, goSign } =
    usePayment(order);
  const coupon = { loading: running === 'coupon', locked: running !== null };
  const pending = quoteError ? '—' : '计算中…';
  const charge = quote ? cardAmountText(quote.actualWorth, quote.unit) : pending;

  const bar = (
    <BottomBar row>
      <View style={styles.total}>
        <Text style={textStyles.captionMuted}>{card ? '本单扣减' : '实付'}</Text>
        <Text style={styles.totalValue}>{card ? charge : formatCents(info.amount)}</Text>
      </View>
      <Button
        title={needsSignature ? '去签署合同' : '确认支付'}
        size="lg"
        loading={running === 'pay'}
        disabled={running !== null}
        onPress={needsSignature ? goSign : onPay}
        style={styles.pay}
      />
    </BottomBar>
  );

  return (
    <Screen scroll footer={bar}>
      <AmountBox info={info} paidFor={checkout.paidFor} countdown={countdown} />
      {needsSignature && <SignatureBanner pendingCount={info.esignPendingCount} onPress={goSign} />}

      {(info.couponCodeEnabled || info.couponId > 0) && <Title>优惠码</Title>}
      {info.couponId > 0 && (
        <AppliedCoupon
          {...coupon}
          info={info}
          onRemove={() => changeCoupon(() => removeOrderCoupon(orderId))}
        />
      )}
      {info.couponId <= 0 && info.couponCodeEnabled && (
        <CouponField {...coupon} onRedeem={(code) => changeCoupon(() => redeemCouponCode(orderId, code))} />
      )}

      <Title>选择支付方式</Title>
      <PayMethods
        info={info}
        quotes={quotes}
        quoteError={quoteError}
        chosen={card}
        locked={running === 'pay'}
        onChoose={onMethod}
      />
      <Text style={styles.tip}>{payTip(info)}</Text>
    </Screen>
  );
}

interface AmountBoxProps extends Pick<PayableOrder['checkout'], 'info' | 'paidFor'> {
  countdown: CountdownState;
}

function AmountBox({ info, paidFor, countdown }: AmountBoxProps) {
  return (
    <Card style={styles.box}>
      <Text style={styles.name}>{info.name}</Text>
      {paidFor.map((line) => (
        <Text key={line} style={styles.paidFor}>
          {line}
        </Text>
      ))}
      <Text style={styles.amount}>{formatCents(info.amount)}</Text>
      {info.couponWorth > 0 && (
        <Text style={styles.before}>原价 {formatCents(amountBeforeCoupon(info))}</Text>
      )}
      {countdown.deadlineMs > 0 && (
        <Text style={styles.deadline}>
          请在 <Text style={styles.clock}>{countdown.text}</Text> 内完成支付，超时订单自动取消
        </Text>
      )}
    </Card>
  );
}

function Title({ children }: { children: string }) {
  return (
    <Text role="heading" style={styles.title}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: spacing.xs, paddingHorizontal: spacing.lg, paddingVertical: spacing.xxl },
  name: { ...textStyles.title, textAlign: 'center' },
  amount: { ...textStyles.display, marginTop: spacing.sm },
  paidFor: { ...textStyles.detailMuted, textAlign: 'center' },
  before: { ...textStyles.detailFaint, textDecorationLine: 'line-through' },
  deadline: { ...textStyles.detailMuted, marginTop: spacing.xs, textAlign: 'center' },
  clock: { fontWeight: font.weight.bold, color: colors.accent, fontVariant: ['tabular-nums'] },
  title: { ...textStyles.title, marginTop: spacing.sm, paddingHorizontal: spacing.xs },
  tip: { ...textStyles.captionFaint, paddingHorizontal: spacing.xs },
  total: { flexGrow: 1 },
  totalValue: { ...textStyles.figure, color: colors.accent },
  pay: { width: 168, flexShrink: 1 },
});
