import { StyleSheet, Text, View } from 'react-native';

import { BottomBar, Button, font, textStyles } from '@/components/ui';
import { formatCents } from '@/lib/format/money';
import { requestInvoice, totalAmount } from '@/lib/orders/invoicing';
import type { PlatformOrder } from '@/lib/orders/types';

export function InvoiceBar({ picked }: { picked: PlatformOrder[] }) {
  const [first, ...others] = picked;
  if (!first) return null;

  return (
    <BottomBar row>
      <View style={styles.texts}>
        <Text style={textStyles.captionMuted}>已选 {picked.length} 笔</Text>
        <Text style={styles.total}>合计 {formatCents(totalAmount(picked))}</Text>
      </View>
      <Button
        title={others.length > 0 ? '合并开发票' : '开发票'}
        onPress={() => requestInvoice(first, ...others)}
        style={styles.button}
      />
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1 },
  total: { ...textStyles.heading, fontWeight: font.weight.heavy },
  button: { minWidth: 132 },
});
