import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, textStyles } from '@/components/ui';
import type { DeliveryAddress } from '@/lib/mall/types';

/** `brief` keeps the address to one line and leaves out the default's tag. */
export function AddressLines({ address, brief }: { address: DeliveryAddress; brief?: boolean }) {
  return (
    <View style={styles.lines}>
      <View style={styles.person}>
        <Text numberOfLines={1} style={styles.name}>
          {address.name}
        </Text>
        <Text style={styles.quiet}>{address.phone}</Text>
        {address.isDefault && !brief && <Text style={styles.tag}>默认</Text>}
      </View>
      <Text numberOfLines={brief ? 1 : 2} style={styles.quiet}>
        {address.address}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { flex: 1, gap: spacing.xs },
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.title, flexShrink: 1 },
  quiet: { ...textStyles.detailMuted, lineHeight: 19 },
  tag: {
    ...textStyles.micro,
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderRadius: 4,
    color: colors.primary,
    backgroundColor: colors.primarySoft,
  },
});
