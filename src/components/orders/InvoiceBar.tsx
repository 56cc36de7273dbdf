import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { BottomBar, Button, colors, font } from '@/components/ui';
import { formatCents } from '@/lib/format/money';
import { invoiceHref, totalAmount } from '@/lib/orders/invoicing';
import type { PlatformOrder } from '@/lib/orders/types';

export function InvoiceBar({ picked }: { picked: PlatformOrder[] }) {
  const [first, ...others] = picked;
  if (!first) return null;

  const openPickedInvoice = () => router.push(invoiceHref(first, ...others));

  return (
    <BottomBar row>
      <View style={styles.texts}>
        <Text style={styles.count}>已选 {picked.length} 笔</Text>
        <Text style={styles.total}>合计 {formatCents(totalAmount(picked))}</Text>
      </View>
      <Button
        title={others.length > 0 ? '合并开发票' : '开发票'}
        onPress={openPickedInvoice}
        style={styles.button}
      />
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1 },
  count: { fontSize: font.size.sm, color: colors.inkSecondary },
  total: { fontSize: font.size.lg, fontWeight: font.weight.heavy, color: colors.ink },
  button: { minWidth: 132 },
});
