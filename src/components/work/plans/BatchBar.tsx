import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, textStyles } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { SIGN } from '@/lib/work/plans/types';
import type { RollCall } from '@/lib/work/plans/useRollCall';

/** Shown in the footer, because above a long list it would scroll away while somebody ticks rows. */
export function BatchBar({ rollCall: { selection, busy, signSelected } }: { rollCall: RollCall }) {
  const count = selection?.length ?? 0;
  const button = { disabled: busy || count === 0, style: styles.button };
  return (
    <View style={styles.bar}>
      <Text style={styles.count}>{`已勾选 ${formatNumber(count)} 人`}</Text>
      <Button
        {...button}
        title="未到"
        accessibilityLabel="勾选的学员标为未到"
        variant="danger"
        onPress={() => signSelected(SIGN.absent)}
      />
      <Button
        {...button}
        title="已到"
        accessibilityLabel="勾选的学员标为已到"
        onPress={() => signSelected(SIGN.present)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  count: { ...textStyles.captionMuted, flex: 1 },
  button: { flex: 1 },
});
