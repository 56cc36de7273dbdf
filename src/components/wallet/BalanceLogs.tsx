/*
 * Lists the entries of a wallet in the order in which they come, with a notice when there are
 * none. The type of an entry decides its wording, its sign and its colour; the remark and the fee
 * only add to the text.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, spacing, textStyles } from '@/components/ui';
import { balanceLogTypeText, yuan } from '@/lib/wallet/labels';
import { isIncomeLog } from '@/lib/wallet/rules';
import type { BalanceLog } from '@/lib/wallet/types';

/**
 * The rows are keyed by logId, so it has to be unique within the list.
 */
export function BalanceLogs({ logs }: { logs: BalanceLog[] }) {
  return (
    <Card style={styles.card}>
      <Text role="heading" style={styles.title}>
        收支明细
      </Text>
      {logs.length === 0 && <Text style={styles.empty}>暂无记录</Text>}
      {logs.map((log) => (
        <LogRow key={log.logId} log={log} />
      ))}
    </Card>
  );
}

/**
 * The sign is taken from the type and put before the amount, so the amount is expected without a
 * sign of its own. The fee is only mentioned, when above zero, and is not taken off the amount
 * shown.
 */
function LogRow({ log: { logType, remark, amount, feeAmount } }: { log: BalanceLog }) {
  // Stands in as the heading of a row without a remark, and is repeated on the line below in
  // either case.
  const kind = balanceLogTypeText(logType);
  const income = isIncomeLog(logType);
  return (
    <View style={styles.row}>
      <View style={styles.what}>
        <Text numberOfLines={1} style={textStyles.body}>
          {remark || kind}
        </Text>
        <Text style={textStyles.captionFaint}>
          {feeAmount > 0 ? `${kind} · 微信手续费 ¥${yuan(feeAmount)}` : kind}
        </Text>
      </View>
      <Text selectable style={[textStyles.title, income && styles.income]}>
        {(income ? '+' : '-') + yuan(amount)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: spacing.lg, paddingBottom: spacing.xs },
  title: { ...textStyles.title, paddingVertical: spacing.lg },
  empty: {
    ...textStyles.detailFaint,
    paddingTop: spacing.md,
    paddingBottom: spacing.xxxl,
    textAlign: 'center',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  what: { flex: 1, gap: spacing.xs },
  income: { color: colors.teal },
});
