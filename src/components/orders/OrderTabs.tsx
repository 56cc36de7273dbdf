import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, READABLE_WIDTH, spacing } from '@/components/ui';
import { ORDER_TAB_OPTIONS, type OrderTab } from '@/lib/orders/labels';

export function OrderTabs({ tab, onChange }: { tab: OrderTab; onChange(tab: OrderTab): void }) {
  return (
    <View style={styles.band}>
      <View role="tablist" style={styles.tabs}>
        {ORDER_TAB_OPTIONS.map(({ label, value }) => (
          <Pressable
            key={value}
            role="tab"
            aria-selected={value === tab}
            onPress={() => onChange(value)}
            style={styles.tab}
          >
            <Text numberOfLines={1} style={[styles.label, value === tab && styles.labelChosen]}>
              {label}
            </Text>
            <View style={[styles.mark, value === tab && styles.markChosen]} />
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  tabs: { width: '100%', maxWidth: READABLE_WIDTH, flexDirection: 'row', paddingHorizontal: spacing.sm },
  tab: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'flex-end', gap: spacing.sm },
  label: { fontSize: font.size.base, color: colors.inkSecondary },
  labelChosen: { fontWeight: font.weight.bold, color: colors.ink },
  mark: { width: 20, height: 3, borderRadius: radius.pill },
  markChosen: { backgroundColor: colors.primary },
});
