/*
 * Shows the balance that can be withdrawn in large figures, with the frozen amount and the two
 * totals in a row below. Nothing is added up here: each amount comes ready in the balance and is
 * turned into text by yuan as it is drawn.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';
import { yuan } from '@/lib/wallet/labels';
import type { WalletBalance } from '@/lib/wallet/types';

export function BalanceCard({ balance }: { balance: WalletBalance }) {
  return (
    <View style={styles.card}>
      <Text style={styles.label}>可提现余额（元）</Text>
      <Text selectable style={styles.available}>
        {yuan(balance.available)}
      </Text>
      <View style={styles.figures}>
        <MetaItem label="提现中" cents={balance.frozen} />
        <MetaItem label="累计收入" cents={balance.totalIn} />
        <MetaItem label="累计提现" cents={balance.totalOut} />
      </View>
    </View>
  );
}

/**
 * The amount is drawn above its label but read out after it: the group is one stop for a screen
 * reader, and its aria-label puts the label first.
 */
function MetaItem({ label, cents }: { label: string; cents: number }) {
  return (
    <View accessible role="group" aria-label={`${label} ${yuan(cents)}`} style={styles.figure}>
      <Text style={styles.value}>{yuan(cents)}</Text>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs, padding: spacing.xl, borderRadius: radius.xl, backgroundColor: colors.primary },
  label: { ...textStyles.detail, color: colors.white, opacity: 0.75 },
  available: { fontSize: 40, fontWeight: font.weight.heavy, color: colors.white },
  figures: { flexDirection: 'row', marginTop: spacing.lg },
  figure: { flex: 1, gap: 2 },
  value: { ...textStyles.heading, color: colors.white },
});
