/*
 * Offers the way out of an order that needs no payment, and a way on to the next unpaid one of its
 * batch. The second button needs the right to collect; without it the unpaid rest is still told.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, textStyles } from '@/components/ui';
import { batchUnpaidText, leavesUnpaid } from '@/lib/work/courts/orderTexts';

import { leaveDesk, useNextOrder, type Desk } from './useDesk';

/** Under an order that needs no payment. It tells what is still unpaid of the same weekly booking. */
export function SettledBar({ desk }: { desk: Desk }) {
  const { view, may } = desk;
  // Has to stay above the early return, because React needs the same hooks to run on every render.
  const { busy, openNext } = useNextOrder(desk);
  if (!leavesUnpaid(view)) return <Button title="返回" variant="outline" fullWidth onPress={leaveDesk} />;
  return (
    <View style={styles.bar}>
      <Text style={textStyles.label}>{`同批待支付 ${batchUnpaidText(view)}`}</Text>
      <View style={styles.buttons}>
        <Button title="返回" variant="outline" onPress={leaveDesk} style={styles.button} />
        {may.collect && <Button title="收下一笔" loading={busy} onPress={openNext} style={styles.button} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: spacing.sm },
  buttons: { flexDirection: 'row', gap: spacing.md },
  button: { flex: 1 },
});
