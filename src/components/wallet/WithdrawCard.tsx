/*
 * Draws the form that withdraws wallet balance to WeChat. The typed amount, the balance, the
 * submitting flag and the submit action all live in the `wallet` object, and this component only
 * reads and calls them. Typing and the withdraw-all link both write the same `amountText`, so the
 * field shows whichever came last.
 */
import { StyleSheet, Text, View } from 'react-native';

import { BareInput, Button, Card, colors, font, spacing, TextAction, textStyles } from '@/components/ui';
import { yuan } from '@/lib/wallet/labels';
import { wholeAmountText } from '@/lib/wallet/rules';
import type { Wallet } from '@/lib/wallet/useWallet';

const TERMS =
  '平台不收取任何费用，到账金额已扣除微信收款手续费。提现后需在微信中确认收款，24 小时未确认将自动退回余额。';

/**
 * The button depends on the available balance alone: at 0 or below it is disabled, whatever is
 * typed. An empty amount or one above `balance.maxWithdraw` leaves it enabled, since this
 * component does not check the text; the maximum appears here as a note. Withdraw-all hands over
 * the whole balance object, so `wholeAmountText` can see both the available sum and the maximum.
 */
export function WithdrawCard({ wallet }: { wallet: Wallet }) {
  const { balance, amountText, setAmountText, submitting, submit } = wallet;
  return (
    <Card padded style={styles.card}>
      <Text role="heading" style={textStyles.title}>
        提现到微信零钱
      </Text>
      <View style={styles.entry}>
        <Text style={styles.sign}>¥</Text>
        <BareInput
          aria-label="提现金额"
          placeholder="0.00"
          placeholderTextColor={colors.inkDisabled}
          keyboardType="decimal-pad"
          returnKeyType="done"
          value={amountText}
          onChangeText={setAmountText}
          style={styles.amount}
        />
        <TextAction label="全部提现" onPress={() => setAmountText(wholeAmountText(balance))} />
      </View>
      <Text style={styles.note}>{`单笔最高 ${yuan(balance.maxWithdraw)} 元，超出请分多次提现`}</Text>
      <Button
        title="提现"
        size="lg"
        fullWidth
        disabled={balance.available <= 0}
        loading={submitting}
        onPress={submit}
      />
      <Text style={styles.note}>{TERMS}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingBottom: spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: colors.border,
  },
  sign: { fontSize: font.size.xxl, fontWeight: font.weight.bold, color: colors.ink },
  amount: { ...textStyles.display, flex: 1, height: 48, fontWeight: font.weight.bold },
  note: { ...textStyles.captionFaint, lineHeight: 18 },
});
