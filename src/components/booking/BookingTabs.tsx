import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, spacing } from '@/components/ui';
import { offeredTabs, type BookableServices, type BookingTab } from '@/lib/booking/services';

interface Props {
  services: BookableServices;
  value: BookingTab;
  onChange: (tab: BookingTab) => void;
}

export function BookingTabs({ services, value, onChange }: Props) {
  const tabs = offeredTabs(services);
  if (tabs.length < 2) return null;
  return (
    <View role="tablist" style={styles.bar}>
      {tabs.map(({ key, label }) => (
        <Pressable
          key={key}
          role="tab"
          aria-selected={key === value}
          onPress={() => onChange(key)}
          style={styles.tab}
        >
          <Text style={[styles.label, key === value && styles.current]}>{label}</Text>
          <View style={[styles.underline, key === value && styles.underlineShown]} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', paddingHorizontal: spacing.lg },
  tab: { flex: 1, alignItems: 'center', gap: 6, paddingTop: spacing.sm, paddingBottom: spacing.xs },
  label: { fontSize: font.size.base, lineHeight: 22, color: colors.inkSecondary },
  current: { fontWeight: font.weight.heavy, color: colors.ink },
  underline: { width: 22, height: 3, borderRadius: 2 },
  underlineShown: { backgroundColor: colors.primary },
});
