/*
 * Shows the amount to collect beside the buttons to cancel and to pay. In merged mode the sum and
 * count belong to the whole batch, otherwise to this order. The rights on the desk decide which
 * buttons exist, and the presses are handled by the caller.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, font, spacing, TextAction, textStyles } from '@/components/ui';
import { cardQuoteText, payButtonText } from '@/lib/work/checkout/rules';
import { formatCents } from '@/lib/work/kit/money';

import type { Desk } from './useDesk';
import type { Ways } from './useWays';

/** What this order costs: what the chosen card is charged once that is known, else the amount of money. */
export const orderTotalText = ({ order }: Desk, { quote }: Ways) =>
  cardQuoteText(quote.data) || formatCents(order.cashAmount);

interface PayBarProps {
  desk: Desk;
  ways: Ways;
  onCancel: () => void;
  onPay: () => void;
}

/**
 * The old price is struck through when it differs from the cash amount and no card is chosen,
 * since a card charge need not be an amount of money to compare it with.
 */
export function PayBar({ desk, ways, onCancel, onPay }: PayBarProps) {
  const { view, order, may, busy } = desk;
  // Undefined until the batch is loaded. The merged sum then falls back in steps: the card charge,
  // the loaded cash amount, the pending amount in the view, and last this order's own amount. An
  // empty card text falls through, but a cash amount of 0 is shown.
  const batch = ways.batch.data;
  return (
    <View style={styles.bar}>
      {ways.merging ? (
        <View style={styles.sums}>
          <Text style={styles.total}>
            {cardQuoteText(batch?.card) ||
              formatCents(batch?.cashAmount ?? view.batchPendingCashAmount ?? order.cashAmount)}
          </Text>
          <Text style={textStyles.captionFaint}>
            {`合并收款 · 共 ${batch?.count ?? view.batchPendingCount} 笔`}
          </Text>
        </View>
      ) : (
        <Text style={[styles.sums, styles.total]}>
          {orderTotalText(desk, ways)}
          {!ways.card && order.amount !== order.cashAmount && (
            <>
              {'  '}
              <Text style={styles.listPrice}>{formatCents(order.amount)}</Text>
            </>
          )}
        </Text>
      )}
      {may.cancel && <TextAction label="取消订单" disabled={busy} onPress={onCancel} />}
      {may.collect && (
        <Button
          title={ways.flow === 'voucher' ? '扫码或输入券码' : payButtonText(ways.way)}
          loading={busy}
          onPress={onPay}
          style={styles.pay}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 42, flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  sums: { flex: 1 },
  total: { ...textStyles.heading, color: colors.accent },
  listPrice: {
    ...textStyles.captionFaint,
    fontWeight: font.weight.regular,
    textDecorationLine: 'line-through',
  },
  pay: { minWidth: 112 },
});
